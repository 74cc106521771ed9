using static MinigameClicker.Item;

namespace MinigameClicker;

/// <summary>Rarity of crafted and forged items.</summary>
public static class ForgeRules
{
    public enum Hammer { Plain = 1, Advanced, Superior }

    /// <param name="roll">From 1 to 99, plus the bonus of the Town Hall.</param>
    public static Rarity GetCraftedRarity(Hammer hammer, int roll) => hammer switch
    {
        Hammer.Plain when roll < 70    => Rarity.COMMON,
        Hammer.Plain when roll < 90    => Rarity.RARE,
        Hammer.Plain when roll < 91    => Rarity.EPIC,
        Hammer.Advanced when roll < 70 => Rarity.EPIC,
        _                              => Rarity.LEGENDARY,
    };

    /// <summary>Results of the forge, from this score on. If the roll fails, the item is rare.</summary>
    static readonly (int score, Rarity rarity, int percent)[] steps =
    [
        (0,  Rarity.RARE,      100),
        (8,  Rarity.EPIC,      40),
        (12, Rarity.EPIC,      70),
        (22, Rarity.LEGENDARY, 100),
    ];

    static int GetScore(IEnumerable<Rarity> rarities) => rarities.Sum(rarity => 1 << (int)rarity);

    /// <summary>Best possible rarity and its chance in percent.</summary>
    public static (Rarity rarity, int percent) GetForgeChance(IEnumerable<Rarity> rarities, int runes)
    {
        int score = GetScore(rarities) + runes / 2;
        var (_, rarity, percent) = steps.Last(step => step.score <= score);
        return (rarity, percent);
    }

    /// <summary>Number of runes that must be added for a better result, or null if there is none.</summary>
    public static int? GetMissingRunes(IEnumerable<Rarity> rarities, int runes)
    {
        int score = GetScore(rarities);
        int next = steps.FirstOrDefault(step => step.score > score + runes / 2).score;
        return next == 0 ? null : 2 * (next - score) - runes;
    }

    /// <param name="roll">From 0 to 99.</param>
    public static Rarity GetForgedRarity(IEnumerable<Rarity> rarities, int runes, int roll)
    {
        var (rarity, percent) = GetForgeChance(rarities, runes);
        return roll < percent ? rarity : Rarity.RARE;
    }
}
