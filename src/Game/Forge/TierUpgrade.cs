namespace Pell2;

/// <summary>Prices for upgrading gear by one tier.</summary>
public static class TierUpgrade
{
    public const int MaximumTierLevelForEquipments = 15;

    public const int TierUpgradeRune = 1003, BlueDust = 1004, RawMaterial = 1006, EnhancedTierUpgradeRune = 1007;

    static readonly (int blueDust, int rawMaterial, int runes, int enhancedRunes)[] prices =
    [
        (  5,  10,   1, 0),   // from tier 0 to 1
        ( 15,  20,   1, 0),
        ( 22,  30,   5, 0),
        ( 30,  45,   5, 0),
        ( 38,  60,  10, 0),
        ( 45,  75,  10, 0),
        ( 58,  80,  20, 0),
        ( 70, 100,  20, 1),
        ( 85, 120,  40, 2),
        (105, 140,  40, 3),
        (125, 160,  60, 4),
        (140, 180,  60, 5),
        (170, 200,  80, 6),
        (200, 220,  80, 7),
        (240, 240, 100, 8),
    ];

    /// <summary>Item ids and amounts, in the order of display. Empty above the highest tier.</summary>
    public static List<(int itemId, int amount)> GetTierRequiredItems(int toTier)
    {
        if (toTier is < 1 or > MaximumTierLevelForEquipments)
            return [];
        var (blueDust, rawMaterial, runes, enhancedRunes) = prices[toTier - 1];
        List<(int itemId, int amount)> needed =
            [(BlueDust, blueDust), (RawMaterial, rawMaterial), (TierUpgradeRune, runes), (EnhancedTierUpgradeRune, enhancedRunes)];
        return needed.FindAll(row => row.amount > 0);
    }

    public static bool IsRareEnough(Item piece) => piece.rarity >= Item.Rarity.RARE;
}
