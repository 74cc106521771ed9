using static Pell2.BaseNpc.Npc;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>
/// What traders have. It is drawn anew at each visit, always the same until the hero has grown or somebody has paid for new wares. So
/// saves keep only a seed and what was bought.
/// </summary>
public static class VendorStock
{
    const int HighestLevel = 60;

    static readonly int[]
        skillBookIds =
        [
            300, 301, 302, 303, 304, 400, 401, 402, 403, 500, 501, 502, 503, 504, 505, 600, 601, 602, 603, 604,
            700, 701, 702, 703, 800, 801, 802, 803, 804,
        ],
        skillBookIdsTier2 = [305, 805],
        foods = [110, 112, 113, 115, 116, 118, 122],
        scrolls = [900, 901];

    /// <summary>Each line draws anew whenever it is read, one after the other. So a new line belongs to the end.</summary>
    static readonly Dictionary<BaseNpc.Npc, IEnumerable<LootItemWithAmount>[]> wares = new()
    {
        [UndeadMageAtForest] =
        [
            Some(9002), Some(71001), Some(71002), Pick(6, skillBookIds), Pick(3, scrolls), Pick(8, foods),
            Some(100, 10), Some(7000, 2), Some(7002), Gear(UNCOMMON, 5, 10), Gear(RARE, 0, 4), Gear(EPIC, 0, 2),
        ],
        [UndeadMageAtRuinedVillage] =
        [
            Pick(6, skillBookIds), Some(71003), Some(20000), Pick(8, foods),
            Some(100, 4), Some(7000, 2), Some(7002), Gear(UNCOMMON, 5, 10), Gear(RARE, 0, 4), Gear(EPIC, 0, 2),
        ],
        [OrcAtLevel9] =
        [
            Pick(6, skillBookIds, except: 801),   // he is looking for it himself
            Pick(2, skillBookIdsTier2), Pick(8, foods),
            Some(7000, 3), Some(7002, 2), Some(7003), Gear(UNCOMMON, 5, 10), Gear(EPIC, 3, 6),
        ],
        [NpcV2CirraneChild1] = [Some(110, 2)],
        [NpcV2CirraneTraderUndeadMage] =
        [
            Pick(12, skillBookIds), Pick(2, skillBookIdsTier2),
            Treasure(9017, (LEGENDARY, 2), (EPIC, 3)),
            Treasure(9018, (LEGENDARY, 2), (EPIC, 4)),
            Treasure(9019, (EPIC, 4), (EPIC, 4), (EPIC, 5), (EPIC, 3)),
            TreasureMap(71004), TreasureMap(71005), TreasureMap(71006), TreasureMap(71007), TreasureMap(71008), TreasureMap(71009), TreasureMap(71010),
            Gear(UNCOMMON, 2, 3, WeaponWand, sockets: true), Gear(RARE, 1, 2, WeaponWand, sockets: true), Gear(EPIC, 0, 2, WeaponWand, sockets: true),
            Gear(UNCOMMON, 2, 3, RING, sockets: true), Gear(RARE, 1, 2, RING, sockets: true), Gear(EPIC, 1, 2, RING, sockets: true),
            Gear(RARE, 1, 2, NECKLACE, sockets: true), Gear(EPIC, 1, 2, NECKLACE, sockets: true),
        ],
        [NpcV2CirraneTraderHiddenGear] = [Run(10, 25, HiddenGear)],
        [NpcV2CirraneTraderFood] = [Some(100, 10), Some(133, 2), Some(134, 3), Some(135, 2)],
        [NpcV2CirraneTraderDrink] = [Pick(10, foods), Some(7000, 2), Some(7002), Some(7003, 2), Some(7004)],
        [NpcV2CirraneTraderGear] = [Gear(UNCOMMON, 3, 7, isImproved: true), Gear(RARE, 3, 7, isImproved: true), Gear(EPIC, 2, 4)],
        [NpcV2CirraneTraderGearForged] =
        [
            Gear(RARE, 4, 6, sockets: true, isImproved: true),
            Gear(EPIC, 4, 6, sockets: true, forceSockets: true, isImproved: true),
            Gear(LEGENDARY, 1, 3, sockets: true, forceSockets: true, isImproved: true),
        ],
        [NpcV2CirraneTraderTavern] = [Some(138, 2), Some(139, 2), Some(140, 2)],
    };

    static NpcInventoryManager Stock => Game.npcInventoryManager;

    /// <summary>Whether there is anything new to pay for.</summary>
    public static bool HasWares(BaseNpc trader) => wares.ContainsKey(trader.npc);

    /// <summary>
    /// Everything is drawn and put in its place first. Only then goes what was bought before and what can't be had any more, or else the
    /// other wares would change their places.
    /// </summary>
    public static void SetupNpcInventory(BaseNpc trader)
    {
        BaseNpc.NpcData memory = trader.npcData;
        int seed = GetSeed(trader.npc, memory.numberOfNewWaresRequests);
        if (seed != memory.lastSeed)
        {
            memory.lastSeed = seed;
            memory.boughtItems.Clear();
        }

        Stock.RemoveAll();
        using (GameRandom.Seeded(seed))
            foreach (LootItemWithAmount ware in wares.GetValueOrDefault(trader.npc, []).SelectMany(line => line))
                Stock.AddItem(ware.item, ware.amount);
        foreach (BaseNpc.BoughtItem bought in memory.boughtItems)
            Stock.RemoveItemAtSlot(bought.currentNpcInventoryCategory, bought.slotId, bought.itemAmount);
        Stock.RemoveAll(IsGone);
    }

    /// <summary>All that he may have on some day, as far as many days tell.</summary>
    public static HashSet<int> WaresOf(BaseNpc.Npc trader)
    {
        using (GameRandom.Seeded(0))
            return [.. Enumerable.Range(0, 30).SelectMany(_ => wares.GetValueOrDefault(trader, [])).SelectMany(line => line).Select(ware => ware.item.id)];
    }

    static bool IsGone(Item ware) =>
        !SpecialVariableManager.instance!.IsItemAvailableToBuy(ware.id)
        || ware.specialAbility == Item.SpecialAbility.DigTreasureMap && Game.digTreasuresManager.IsOpened((int)ware.specialAbilityValue);

    static int GetSeed(BaseNpc.Npc npc, int numberOfNewWaresRequests)
    {
        int level = Party.player1.level;
        long seed = long.Parse($"{(int)npc}{level}{numberOfNewWaresRequests}{Game.currentEliteModeLevel}") % int.MaxValue;
        return (int)seed + (level == HighestLevel ? GlobalGameManager.GetCurrentDateTime(isLocal: true).DayOfYear : 0);
    }

    // ---- Lines of the table ----

    static LootItemWithAmount Ware(int id, int amount = 1) => new() { item = Game.itemManager.GetItemById(id)!, amount = amount };

    static IEnumerable<LootItemWithAmount> Some(int id, int amount = 1)
    {
        yield return Ware(id, amount);
    }

    static IEnumerable<LootItemWithAmount> Pick(int count, int[] ids, int except = 0)
    {
        for (int i = 0; i < count; i++)
            if (GameRandom.Pick(ids) is var id && id != except)
                yield return Ware(id);
    }

    /// <summary>At least one more than <paramref name="from"/>, at most <paramref name="to"/>.</summary>
    static IEnumerable<LootItemWithAmount> Run(int from, int to, Func<Item> make)
    {
        for (int made = 0; made <= GameRandom.Range(from, to); made++)
            yield return new() { item = make() };
    }

    static IEnumerable<LootItemWithAmount> Gear(Item.Rarity rarity, int from, int to, Item.ItemType? type = null,
        bool sockets = false, bool forceSockets = false, bool isImproved = false) => Run(from, to, () =>
    {
        Item gear = Game.itemManager.GenerateItemForLevel(GetGeneratedItemLevel(), rarity, type, sockets, forceSockets);
        if (isImproved)
            gear.tier = GetRandomTierForNormalVendors();
        return gear;
    });

    /// <summary>Nobody can tell what it is before it is bought.</summary>
    static Item HiddenGear()
    {
        Item.Rarity rarity = GameRandom.Range(0, 101) switch { > 85 => LEGENDARY, > 65 => EPIC, > 40 => RARE, > 30 => UNCOMMON, > 20 => COMMON, _ => POOR };
        Item gear = Game.itemManager.GenerateItemForLevel(GetGeneratedItemLevel(), rarity, allowSockets: true, forceSockets: true);
        gear.isStatsHidden = true;
        gear.tier = rarity < RARE ? 0 : GameRandom.Range(0, 101) switch { > 98 => 5, > 90 => 4, > 80 => 3, > 70 => 2, _ => 1 };
        return gear;
    }

    /// <summary>A key that costs as much as what it leads to is worth.</summary>
    static IEnumerable<LootItemWithAmount> Treasure(int key, params (Item.Rarity rarity, int tier)[] contents)
    {
        LootItemWithAmount ware = Ware(key);
        ware.item.sellValue = GetItemPriceForTreasure(contents);
        yield return ware;
    }

    static IEnumerable<LootItemWithAmount> TreasureMap(int map) => Treasure(map, (EPIC, 4), (EPIC, 4), (LEGENDARY, 2));

    // ---- Levels, tiers and prices ----

    /// <summary>Something for everybody in the party.</summary>
    static int GetGeneratedItemLevel()
    {
        int[] levels = [.. Party.GetCharacters().Select(member => member.level)];
        return GameRandom.Range(levels.Min(), Math.Max(1, levels.Max()) + 1);
    }

    static int GetRandomTierForNormalVendors() => GameRandom.Range(0, 101) switch { > 98 => 4, > 90 => 3, > 80 => 2, > 70 => 1, _ => 0 };

    static int GetItemPriceForTreasure((Item.Rarity rarity, int tier)[] contents)
    {
        int price = 0;
        foreach (var (rarity, tier) in contents)
        {
            Item item = Game.itemManager.GenerateItemForLevel(GetGeneratedItemLevel(), rarity, allowSockets: true, forceSockets: true);
            item.tier = tier;
            price += (int)MathF.Ceiling(item.GetSellValue() * 0.25f);
        }
        return price;
    }
}
