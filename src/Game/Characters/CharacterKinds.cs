namespace Pell2;

// These values are saved as numbers: never reorder them.

public enum CharacterType { Player, Enemy, SummonPlayer, SummonEnemy }

/// <summary>Identifies a party member.</summary>
public enum CharacterNpcType { Player, FirstFriend, SecondFriend, ThirdFriend }

/// <summary>Row in a fight. "All" is only used for skills that reach every row.</summary>
public enum CharacterPosition { None, Front, Middle, Back, All }

public enum SlotId
{
    SHIELD, WEAPON, HAT, ARMOR, BOOTS, RING1, RING2, NECKLACE1, NECKLACE2, CONSUMABLE1, CONSUMABLE2,
    CLOAK, BELT, GLOVES, BRACERS, PET,
}
