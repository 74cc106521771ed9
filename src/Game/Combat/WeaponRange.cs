namespace Pell2;

/// <summary>Range of weapons.</summary>
public static class WeaponRange
{
    /// <summary>Factor for weapon damage against a target in this row.</summary>
    public static float GetPositionPenalityForRow(CharacterPosition row, Character usingCharacter) =>
        (usingCharacter.GetEquippedWeapon()?.itemType, row) switch
        {
            (Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded, CharacterPosition.Middle) => 0.6f,
            (Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded, CharacterPosition.Back) => 0.4f,
            (Item.ItemType.WeaponBow, CharacterPosition.Front) => 0.6f,
            (Item.ItemType.WeaponBow, CharacterPosition.Middle) => 0.9f,
            _ => 1,
        };

    public static CharacterPosition GetCharacterPositionByIndex(int positionIndex) =>
        positionIndex < 6 ? CharacterPosition.Front : positionIndex < 11 ? CharacterPosition.Middle : CharacterPosition.Back;
}
