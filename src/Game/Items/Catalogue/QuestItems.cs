using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Items for quests, and materials that the party collects.</summary>
static class QuestItems
{
    public static Item[] Rows() =>
    [
        new()
        {
            id = 20000, name = "Shovel", itemType = Item.ItemType.PROPS, rarity = COMMON, image = "shovel", sellValue = 250, isStackable = true,
        },

        Wanted(20001,   "Ring",                    "44questRing", isStackable: false),
        Gathered(20002, "Red Flower",              COMMON, "10redFlower", 20, isTrashable: false),
        Wanted(20003,   "Necklace",                "necklace_28", isStackable: false),
        Wanted(20004,   "Twilight Shatterer",      "Hammer_v2_22", descId: 20004),
        Wanted(20005,   "Wooden play shield",      "BrokenShield"),
        Wanted(20006,   "Single-eyed wood statue", "TradingIcons_56_t"),
        Wanted(20007,   "The Serpent's Ring",      "Ring_b_07"),
        Wanted(20008,   "Token of Trust",          "SilverCoin"),
        Wanted(20009,   "Blue Crystal",            "WaterCrystal"),

        new()
        {
            id = 20010, descId = 20001, name = "Skull", itemType = Item.ItemType.KEY, rarity = UNIQUE, image = "42", sellValue = 50,
            isSellable = false, isTrashable = false, isStackable = true, isBuyableOnlyOnce = true,
        },

        Wanted(20011,   "Old Diary",               "book_27"),
        Wanted(20012,   "Special Silver Ore",      "Mining_12_silverore"),
        Gathered(20013, "Skeleton Bones",          COMMON, "36", 30),
        Gathered(20014, "Lizard Skin",             COMMON, "skinning_24_dragon_skin", 50),
        Wanted(20015,   "Ring",                    "Ring_33"),
        Wanted(20016,   "Amulet",                  "necklace_28"),
        Wanted(20017,   "Red hat",                 "Tailoring_27_hat"),
        Wanted(20018,   "Rare Perfume Vial",       "elixir_34"),
        Gathered(20019, "Celestial Daisy",         COMMON, "flowerWhite", 40),
        Gathered(20020, "Azure Petal",             COMMON, "flowerTeal", 40),
        Gathered(20021, "Gold Crystal",            COMMON, "Mining_40_great_yellow_crystal", 20),
        Gathered(20022, "Green Crystal",           COMMON, "Mining_41_great_green_crystal", 20),
        Gathered(20023, "Red Crystal",             COMMON, "Mining_42_great_red_crystal", 20),
        Gathered(20024, "Purple Crystal",          RARE,   "Mining_43_great_purple_crystal", 20),
        Gathered(20025, "Gold Ingot",              RARE,   "Mining_54_gold_ingot", 20),
        Gathered(20026, "Green Ingot",             RARE,   "Mining_57_green_ingot", 20),
        Gathered(20027, "Red Ingot",               RARE,   "Mining_56_demonic_ingot", 20),
        Gathered(20028, "Purple Ingot",            EPIC,   "Mining_58_space_ingot", 20),
        Wanted(20029,   "Blue Crystal",            "WaterCrystal"),
    ];

    /// <summary>Needed for a quest, so it can't be sold or thrown away.</summary>
    static Item Wanted(int id, string name, string image, int descId = 20001, bool isStackable = true) => new()
    {
        id = id,
        descId = descId,
        name = name,
        itemType = Item.ItemType.PROPS,
        rarity = UNIQUE,
        image = image,
        sellValue = 250,
        isSellable = false,
        isTrashable = false,
        isStackable = isStackable,
    };

    static Item Gathered(int id, string name, Item.Rarity rarity, string image, int price, bool isTrashable = true)
    {
        Item item = ForgeItems.Ingredient(id, name, rarity, image, price);
        item.isTrashable = isTrashable;
        return item;
    }
}
