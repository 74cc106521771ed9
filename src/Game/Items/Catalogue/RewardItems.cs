using static Pell2.Item.Rarity;
using static Pell2.Item.SpecialAbility;

namespace Pell2;

/// <summary>Chests that are opened in the bag, and items that represent gold, gems and other rewards on the screen.</summary>
static class RewardItems
{
    public const int Gold = 50020, Gem = 50021, SeasonToken = 50022, ArenaToken = 50026, Experience = 50027;

    /// <summary>
    /// Items that show a reward on the screen. Only the last two are real items in the bag; gold, gems and the like are stored as numbers.
    /// </summary>
    public static Item[] RewardIcons() =>
    [
        RewardIcon(50020, "Gold",                  RARE,      "goldIcon",                  1, GOLD_FOR_SHOW_LOOT, descId: 50020),
        RewardIcon(50021, "Gem",                   LEGENDARY, "gem",                      10, GEM_FOR_SHOW_LOOT, descId: 50021),
        RewardIcon(50022, "Season Token",          LEGENDARY, "seasonsToken",            300, GEM_FOR_SHOW_LOOT),
        RewardIcon(50023, "Random equipment",      RARE,      "Chest_09",                300, GEM_FOR_SHOW_LOOT),
        RewardIcon(50024, "Random equipment",      EPIC,      "Chest_09",                300, GEM_FOR_SHOW_LOOT),
        RewardIcon(50025, "Random equipment",      LEGENDARY, "Chest_09",                300, GEM_FOR_SHOW_LOOT),
        RewardIcon(50026, "Arena Token",           RARE,      "arenaToken",              300, GEM_FOR_SHOW_LOOT, isOnlyShown: true),
        RewardIcon(50027, "Experience",            LEGENDARY, "xp",                       10, XP_FOR_SHOW_LOOT, descId: 50027),
        RewardIcon(50028, "Arena Ticket",          RARE,      "ArenaTicket",             300, GEM_FOR_SHOW_LOOT, isOnlyShown: true),
        RewardIcon(50030, "Skill Upgrade Rune",    LEGENDARY, "skillUpgradeRune",         10, Item.SpecialAbility.NONE, descId: 50030),
        RewardIcon(50031, "Skill Upgrade Crystal", LEGENDARY, "skillUpgradeRuneCrystal",  10, Item.SpecialAbility.NONE, descId: 50030),
    ];

    public static Item[] Chests() =>
    [
        .. Week(50501, "Daily Reward Chest",     EPIC),
        .. Week(50511, "Daily Reward Chest",     RARE),
        .. Week(50550, "Nightmare Reward Chest", RARE),
        Chest(50600, "Map completion reward", EPIC,      "treasure_chest_10", isStackable: false),
        Chest(50601, "Map completion reward", EPIC,      "treasure_chest_10", isStackable: false),
        Chest(50602, "Map completion reward", EPIC,      "treasure_chest_10", isStackable: false),
        Chest(50603, "Map completion reward", EPIC,      "treasure_chest_10", isStackable: false),
        Chest(50700, "Bestiary reward",       EPIC,      "treasure_chest_11", isStackable: false),
        Chest(50800, "Season reward chest",   EPIC,      "FantasyChests 70", price: 150, isSellable: true),
        Chest(50801, "Season reward chest",   LEGENDARY, "FantasyChests 9", price: 500, isSellable: true),
    ];

    public static Item RunestoneChest()
    {
        Item chest = Chest(80000, "Runestone Chest", RARE, "FantasyChests 24");
        chest.descId = 80000;
        chest.isBuyable = false;
        return chest;
    }

    /// <summary>Seven chests with consecutive ids, one for each day of a week.</summary>
    static IEnumerable<Item> Week(int firstId, string name, Item.Rarity rarity)
    {
        string[] images = ["dailyChest1", "dailyChest2", "dailyChest3", "dailyChest4", "dailyChest5", "dailyChest6", "dailyChest8"];
        return images.Select((image, day) => Chest(firstId + day, name, rarity, image));
    }

    static Item Chest(
        int id, string name, Item.Rarity rarity, string image, int price = 10, bool isSellable = false, bool isStackable = true) => new()
    {
        id = id,
        name = name,
        itemType = Item.ItemType.PROPS,
        rarity = rarity,
        image = image,
        sellValue = price,
        specialAbility = DAILY_CHEST,
        isSellable = isSellable,
        isStackable = isStackable,
    };

    static Item RewardIcon(int id, string name, Item.Rarity rarity, string image, int price, Item.SpecialAbility shows,
        int descId = 0, bool isOnlyShown = false) => new()
    {
        id = id,
        descId = descId,
        name = name,
        itemType = Item.ItemType.PROPS,
        rarity = rarity,
        image = image,
        sellValue = price,
        specialAbility = shows,
        isBuyable = !isOnlyShown,
        isSellable = false,
        isTrashable = !isOnlyShown,
        isStackable = !isOnlyShown,
    };
}
