using static Pell2.BaseNpc.Npc;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>
/// Wares of all traders. They are generated at each visit from a seed, so save files only store the seed and the bought items. The seed
/// changes with the hero's level, when the player pays for new wares, and every day at the highest level.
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

    /// <summary>
    /// All lines generate their items from one random sequence. Add new lines at the end, or the items of the following lines change.
    /// </summary>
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
            Pick(6, skillBookIds, except: 801),   // he asks for this one in a quest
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
            TreasureMap(71004), TreasureMap(71005), TreasureMap(71006), TreasureMap(71007),
            TreasureMap(71008), TreasureMap(71009), TreasureMap(71010),
            Gear(UNCOMMON, 2, 3, WeaponWand, sockets: true), Gear(RARE, 1, 2, WeaponWand, sockets: true), Gear(EPIC, 0, 2, WeaponWand, sockets: true),
            Gear(UNCOMMON, 2, 3, RING, sockets: true), Gear(RARE, 1, 2, RING, sockets: true), Gear(EPIC, 1, 2, RING, sockets: true),
            Gear(RARE, 1, 2, NECKLACE, sockets: true), Gear(EPIC, 1, 2, NECKLACE, sockets: true),
        ],
        [NpcV2CirraneTraderHiddenGear] = [Several(10, 25, HiddenGear)],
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

    /// <summary>True if the trader has wares that can be renewed.</summary>
    public static bool HasWares(BaseNpc trader) => wares.ContainsKey(trader.npc);

    /// <summary>Fills all slots before it removes bought and unavailable items, or the other items would change their slots.</summary>
    public static void SetupNpcInventory(BaseNpc trader)
    {
        BaseNpc.NpcData data = trader.npcData;
        int seed = GetSeed(trader.npc, data.numberOfNewWaresRequests);
        if (seed != data.lastSeed)
        {
            data.lastSeed = seed;
            data.boughtItems.Clear();
        }

        Stock.RemoveAll();
        using (GameRandom.Seeded(seed))
            foreach (LootItemWithAmount ware in wares.GetValueOrDefault(trader.npc, []).SelectMany(line => line))
                Stock.AddItem(ware.item, ware.amount);
        foreach (BaseNpc.BoughtItem boughtItem in data.boughtItems)
            Stock.RemoveItemAtSlot(boughtItem.currentNpcInventoryCategory, boughtItem.slotId, boughtItem.itemAmount);
        Stock.RemoveAll(IsUnavailable);
    }

    /// <summary>
    /// Sets the prices of treasure maps, as opening the shop of their trader does. Otherwise, maps bought before a restart could be sold for the far
    /// higher value of the catalogue.
    /// </summary>
    public static void SetTreasurePrices()
    {
        BaseNpc trader = People.Find(NpcV2CirraneTraderUndeadMage);
        using (GameRandom.Seeded(GetSeed(trader.npc, trader.npcData.numberOfNewWaresRequests)))
            _ = wares[trader.npc].SelectMany(line => line).Count();
    }

    /// <summary>Items that the trader can have, found by generating the stock 30 times.</summary>
    public static HashSet<int> WaresOf(BaseNpc.Npc trader)
    {
        using (GameRandom.Seeded(0))
            return [.. Enumerable.Range(0, 30).SelectMany(_ => wares.GetValueOrDefault(trader, []))
                .SelectMany(line => line).Select(ware => ware.item.id)];
    }

    static bool IsUnavailable(Item ware) =>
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

    /// <summary>
    /// Between <paramref name="from"/> + 1 and <paramref name="to"/> items. The limit is drawn again before each item, so low numbers are likelier.
    /// </summary>
    static IEnumerable<LootItemWithAmount> Several(int from, int to, Func<Item> create)
    {
        for (int count = 0; count <= GameRandom.Range(from, to); count++)
            yield return new() { item = create() };
    }

    static IEnumerable<LootItemWithAmount> Gear(Item.Rarity rarity, int from, int to, Item.ItemType? type = null,
        bool sockets = false, bool forceSockets = false, bool isImproved = false) => Several(from, to, () =>
    {
        Item gear = Game.itemManager.GenerateItemForLevel(GetGeneratedItemLevel(), rarity, type, sockets, forceSockets);
        if (isImproved)
            gear.tier = GetRandomTierForNormalVendors();
        return gear;
    });

    /// <summary>Gear with hidden stats until it is bought.</summary>
    static Item HiddenGear()
    {
        Item.Rarity rarity = GameRandom.Range(0, 101) switch
            { > 85 => LEGENDARY, > 65 => EPIC, > 40 => RARE, > 30 => UNCOMMON, > 20 => COMMON, _ => POOR };
        Item gear = Game.itemManager.GenerateItemForLevel(GetGeneratedItemLevel(), rarity, allowSockets: true, forceSockets: true);
        gear.isStatsHidden = true;
        gear.tier = rarity < RARE ? 0 : GameRandom.Range(0, 101) switch { > 98 => 5, > 90 => 4, > 80 => 3, > 70 => 2, _ => 1 };
        return gear;
    }

    /// <summary>A key or map with a price that depends on the value of its treasure.</summary>
    static IEnumerable<LootItemWithAmount> Treasure(int key, params (Item.Rarity rarity, int tier)[] contents)
    {
        LootItemWithAmount ware = Ware(key);
        ware.item.sellValue = GetItemPriceForTreasure(contents);
        yield return ware;
    }

    static IEnumerable<LootItemWithAmount> TreasureMap(int map) => Treasure(map, (EPIC, 4), (EPIC, 4), (LEGENDARY, 2));

    // ---- Levels, tiers and prices ----

    /// <summary>Random level between the lowest and the highest in the party.</summary>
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
