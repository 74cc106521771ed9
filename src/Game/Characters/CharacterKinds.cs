namespace Pell2;

// Saves hold the numbers of these values: never reorder them.

public enum CharacterType { Player, Enemy, SummonPlayer, SummonEnemy }

/// <summary>Which member of the party somebody is.</summary>
public enum CharacterNpcType { Player, FirstFriend, SecondFriend, ThirdFriend }

/// <summary>The row in a fight. "All" only says that a skill reaches every row.</summary>
public enum CharacterPosition { None, Front, Middle, Back, All }

public enum SlotId
{
    SHIELD, WEAPON, HAT, ARMOR, BOOTS, RING1, RING2, NECKLACE1, NECKLACE2, CONSUMABLE1, CONSUMABLE2,
    CLOAK, BELT, GLOVES, BRACERS, PET,
}
