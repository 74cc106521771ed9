using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Reward chests that are opened in the bag.</summary>
public partial class InventoryManager
{
    sealed record Contents(int Gold, LootElement[] Loot);

    static readonly Dictionary<int, Contents> chests = new()
    {
        // Daily rewards: the first week, then all later weeks.
        [50501] = Holds(  0, Gear(RARE, Item.ItemType.WeaponTwoHanded), Gear(RARE, Item.ItemType.HAT), Gear(), Stack(2, 7002)),
        [50502] = Holds(200, Stack(1, 114), Gear(EPIC, Item.ItemType.WeaponBow), Gear(EPIC)),
        [50503] = Holds(  0, Gear(UNCOMMON), Stack(2, 1005), Stack(2, 1007), Stack(1, 1008)),
        [50504] = Holds(150, Gear(UNCOMMON), Gear(RARE)),
        [50505] = Holds(180, Stack(1, 1008), Stack(15, 1006), Stack(5, 1004)),
        [50506] = Holds(  0, Gear(UNCOMMON), Gear(RARE)),
        [50507] = Holds(  0, Gear(UNCOMMON), Gear(RARE), Stack(1, 60003)),
        [50511] = Holds(  0, Gear(RARE), Gear(UNCOMMON)),
        [50512] = Holds(  0, Stack(20, 1006), Stack(10, 1004), Stack(2, 1003)),
        [50513] = Holds(250, Gear(RARE), Gear(RARE)),
        [50514] = Holds(250, Gear(RARE), Gear(UNCOMMON)),
        [50515] = Holds(  0, Gear(UNCOMMON), Stack(15, 1006), Stack(12, 1004), Stack(3, 1003)),
        [50516] = Holds(  0, Gear(RARE), Gear(EPIC)),
        [50517] = Holds(250, Stack(1, 1007), Stack(15, 1006), Stack(8, 1004), Stack(2, 1003)),

        // Rewards for a complete map, a complete bestiary and a season.
        [50600] = Holds(  0, Gear(EPIC, Item.ItemType.Weapon), Gear(RARE), Stack(2, 1003), Stack(8, 1004)),
        [50601] = Holds(  0, Gear(EPIC), Gear(RARE), Stack(1, 1007), Stack(2, 1008)),
        [50602] = Holds(  0, Gear(EPIC), Gear(RARE), Stack(1, 1007), Stack(2, 1008)),
        [50603] = Holds(  0, Gear(RARE), Gear(RARE), Gear(UNCOMMON)),
        [50700] = Holds(  0, Gear(EPIC), Stack(5, 1004), Stack(2, 1007), Stack(3, 1008), Stack(2, 1002)),
        [50800] = Holds(  0, Gear(EPIC), Gear(EPIC), Stack(15, 1004), Stack(2, 1007), Stack(3, 1008)),
        [50801] = Holds(  0, Gear(LEGENDARY), Gear(LEGENDARY), Stack(30, 1004), Stack(5, 1007), Stack(6, 1008)),
        [80000] = Holds(  0, Stack(2, 60001), Stack(1, 60002), Stack(1, 60005)),
    };

    /// <summary>Nightmare chests have the same contents as the daily rewards of later weeks.</summary>
    const int FirstNightmareChest = 50550, FirstWeeklyChest = 50511;

    static Contents Holds(int gold, params LootElement[] loot) => new(gold, loot);

    // A chance of 0 means always.
    static LootElement Stack(int amount, int itemId) => new() { itemId = itemId, amount = amount, chanceToDrop = 0 };
    static LootElement Gear(Item.Rarity rarity = NONE, Item.ItemType kind = Item.ItemType.None) =>
        new() { randomGearRarity = rarity, randomGearType = kind, allowStockets = true, chanceToDrop = 0 };

    /// <summary>Returns false without enough room for all items. Random gear is generated for the given level.</summary>
    public bool OpenDailyRewardChest(Item chest, int heroLevel)
    {
        int id = chest.id is >= FirstNightmareChest and < FirstNightmareChest + 7 ? chest.id - FirstNightmareChest + FirstWeeklyChest : chest.id;
        if (!chests.TryGetValue(id, out Contents? contents) || !AddItemsWithAmount(LootRoll.Roll(contents.Loot, heroLevel)))
            return false;
        if (contents.Gold > 0)
            AddGold(contents.Gold, overlayMessage: true, GoldSource.Loot);
        RemoveItemById(chest.id, 1);
        UpdateInventory();
        return true;
    }
}
