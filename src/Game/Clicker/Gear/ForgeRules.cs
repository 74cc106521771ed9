using static MinigameClicker.Item;

namespace MinigameClicker;

/// <summary>Rarity of crafted and forged items.</summary>
public static class ForgeRules
{
    public enum Hammer { Plain = 1, Advanced, Superior }

    /// <param name="roll">From 1 to 99.</param>
    public static Rarity GetCraftedRarity(Hammer hammer, int roll) => hammer switch
    {
        Hammer.Plain when roll < 70    => Rarity.COMMON,
        Hammer.Plain when roll < 90    => Rarity.RARE,
        Hammer.Plain when roll < 91    => Rarity.EPIC,
        Hammer.Advanced when roll < 70 => Rarity.EPIC,
        _                              => Rarity.LEGENDARY,
    };

    /// <param name="roll">From 0 to 99.</param>
    public static Rarity GetForgedRarity(IEnumerable<Rarity> rarities, int runes, int roll)
    {
        int score = rarities.Sum(rarity => 1 << (int)rarity) + runes / 2;
        return score switch
        {
            >= 22                => Rarity.LEGENDARY,
            >= 12 when roll < 70 => Rarity.EPIC,
            >= 8 when roll < 40  => Rarity.EPIC,
            _                    => Rarity.RARE,
        };
    }
}
