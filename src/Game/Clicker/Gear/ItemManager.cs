using Pell2;
using static MinigameClicker.Item;

namespace MinigameClicker;

/// <summary>Items for companions: three unique ones, and random ones.</summary>
public class ItemManager
{
    /// <summary>An item type with its name generator and its pictures.</summary>
    sealed record Kind(ItemType Type, Func<string> Name, string[] Images);

    // The missing numbers are pictures of unique items.
    static readonly Kind[] kinds =
    [
        new(ItemType.SWORD,  ItemNames.GenerateSwordName,  [.. Series("sv_t_", 14, missing: 12)]),
        new(ItemType.HAMMER, ItemNames.GenerateHammerName, [.. Series("hm_t_", 11)]),
        new(ItemType.AXE,    ItemNames.GenerateHammerName, [.. Series("axe_t_", 13, missing: 12)]),
        new(ItemType.HELMET, ItemNames.GenerateHelmetName,
            ["horned_helmet_t_01", "leather_helmet_t_01", "leather_helmet_t_02", "Chain_Hood_t_01", "cowl_t_01",
             "steel_helmet_t_03", "steel_helmet_t_02", "steel_helmet_t_01", "nomad_helmet_t_01", "mythril_helmet_t_01"]),
        new(ItemType.RING,   ItemNames.GenerateRingName,   [.. Series("rn_t_", 7)]),
        new(ItemType.GLOVE,  ItemNames.GenerateGloveName,  [.. Series("gl_t_", 7)]),
        new(ItemType.PANT,   ItemNames.GeneratePantName,   [.. Series("p_t_", 7)]),
        new(ItemType.BOOT,   ItemNames.GenerateBootName,   [.. Series("bt_t_", 7)]),
    ];

    static IEnumerable<string> Series(string prefix, int last, int missing = 0) =>
        from number in Enumerable.Range(1, last) where number != missing select $"{prefix}{number:00}";

    public readonly List<Item> items =
    [
        new()
        {
            id = 3000, rarity = Rarity.LEGENDARY, image = "sv_t_15", isHidden = true, name = "Venom, Promise of the Sky",
            description = "Increases DPS by 300%, global DSP by 60% and gold drop by 60%",
            dpsModifier = 70, globalDpsModifier = 10, goldDropModifier = 10,
        },
        new()
        {
            id = 3001, rarity = Rarity.LEGENDARY, image = "hm_t_12", isHidden = true, name = "Winter's Bite, Prophecy of Giantslaying",
            description = "Increases gold drop by 120% and global DPS by 50%",
            globalDpsModifier = 50, goldDropModifier = 120,
        },
        new()
        {
            id = 3002, rarity = Rarity.EPIC, image = "sv_t_12", isHidden = true, name = "Knightfall",
            description = "Increases gold drop by 30%, global DPS by 6% and DPS by 200%",
            dpsModifier = 200, globalDpsModifier = 20, goldDropModifier = 30,
        },
    ];

    /// <summary>In the order in which they were found.</summary>
    [Saved] public List<Item> ownedItems = [];

    public void AddItemToOwned(Item item) => ownedItems.Add(item);
    public void DropItem(Item item) => ownedItems.Remove(item);

    public Item? GetItemById(int id) => items.Find(item => item.id == id);

    /// <summary>A copy with a new unique id.</summary>
    public Item GetItemWithGeneratedIdById(int id)
    {
        Item copy = GetItemById(id)!.Clone();
        copy.generatedId = NewId();
        return copy;
    }

    static string NewId() => Guid.NewGuid().ToString("N");

    // ---- Random items ----

    public Item GetRandomItem() => GetRandomItemWithRarity((Rarity)GameRandom.Range(0, 4));

    public Item GetRandomItemWithRarity(Rarity rarity)
    {
        Kind kind = GameRandom.Pick(kinds);
        var (tier, bonusPercent) = rarity switch
        {
            Rarity.COMMON => (GameRandom.Range(1, 5),  0),
            Rarity.RARE   => (GameRandom.Range(2, 8),  60),
            Rarity.EPIC   => (GameRandom.Range(5, 10), 110),
            _             => (GameRandom.Range(7, 10), 200),
        };
        string name = $"{kind.Name()} T{tier}";
        var item = new Item
        {
            isGenerated = true,
            generatedId = NewId(),
            itemType = kind.Type,
            rarity = rarity,
            name = name,
            image = new RandomSequence(TextHash.Of(name)).Pick(kind.Images),   // items with the same name look the same
        };
        AddStatsToItem(item, tier, bonusPercent);
        return item;
    }

    /// <summary>Always adds damage, then random bonuses up to a number that depends on the rarity.</summary>
    static void AddStatsToItem(Item item, int tier, int bonusPercent)
    {
        int bonusCount = 0, maxBonusCount = item.rarity switch { Rarity.COMMON => 1, Rarity.RARE => 2, Rarity.EPIC => 3, _ => 5 };

        float WithBonus(float value) => value + bonusPercent / 100f * value;
        int SmallRandomValue() => GameRandom.Range(tier / 3, tier / 2);
        bool RollsBonus(int chance = 30) => bonusCount < maxBonusCount && GameRandom.Range(0, 100) < chance && ++bonusCount > 0;

        item.dpsModifier = WithBonus(2 * tier + SmallRandomValue());
        if (item.rarity == Rarity.LEGENDARY && RollsBonus(chance: 40))
            item.globalDpsModifier = WithBonus(GameRandom.Range((float)(tier / 2), tier));
        if (RollsBonus())
            item.clickDamageModifier = WithBonus(GameRandom.Range(tier, 3 * tier));
        if (RollsBonus())
            item.criticalClickChanceModifier = WithBonus((int)GameRandom.Range(tier, 2.5f * tier));
        if (RollsBonus())
            item.goldDropModifier = WithBonus(tier + SmallRandomValue());
        if (RollsBonus())
            item.clickDamageModifier = WithBonus(2 * tier + SmallRandomValue());   // replaces the first bonus to tap damage
    }
}
