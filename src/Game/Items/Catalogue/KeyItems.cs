using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Keys, and other items that open something. Doors refer to them by id.</summary>
static class KeyItems
{
    public static Item[] Rows() =>
    [
        Key(9000, "Key",             COMMON, "key_29",          100, "level1",  isBuyable: false),
        Key(9001, "Key",             COMMON, "key_29",          100, "level1",  isBuyable: false),
        Key(9002, "Key",             COMMON, "key_26",           40, "level2"),
        Key(9003, "Key",             COMMON, "key_27",          180, "level2"),
        Key(9004, "Key",             COMMON, "key_27",          180, "level2"),
        Key(9005, "Ghostshard Rune", EPIC,   "GhostshardRune",  180, "level2",  descId: 9005, isStackable: true),
        Key(9006, "Cellar Key",      COMMON, "Key1",            180, "level2",  isStackable: true),
        Key(9007, "Gate Key",        COMMON, "key_27",          180, "level2",  isStackable: true),
        SpecialWine(),
        Key(9009, "Gate Key",        COMMON, "key_27",          180, "level6",  isStackable: true),
        Key(9010, "Gate Key",        COMMON, "key_27",          180, "level7",  isStackable: true),
        Key(9011, "Key",             COMMON, "key_25",          180, "level8",  isStackable: true),
        Key(9012, "Key",             COMMON, "key_25",          180, "level8",  isStackable: true),
        Key(9013, "Key",             COMMON, "key_25",          180, "level6",  isStackable: true),
        Key(9014, "Key",             COMMON, "key_25",          180, "level9",  isStackable: true),
        Key(9015, "Ruby",            RARE,   "ruby",            180, "level10", descId: 9015, isStackable: true),
        Key(9016, "Saphire",         RARE,   "saphire",         250, "level10", descId: 9015, isStackable: true),
        Key(9017, "Key",             COMMON, "Loot_57_key",    3000, "level11", isBuyableOnlyOnce: true),
        Key(9018, "Key",             COMMON, "Loot_54_key",    5000, "level11", isBuyableOnlyOnce: true),
        Key(9019, "Key",             COMMON, "Loot_55_key",    5000, "level11", isBuyableOnlyOnce: true),
        Key(9020, "Key",             COMMON, "Loot_71_key",     500, "level11"),
        Key(9021, "Key",             COMMON, "Key1",            500, "levelCirrane"),
        Key(9022, "Key",             COMMON, "Loot_72_key",     500, "levelStoneheartPath"),
        Key(9023, "Key",             COMMON, "Loot_60_key",     500, "levelStoneheartPath"),
        Key(9024, "Key",             COMMON, "Loot_59_key",     500, "levelStoneheartPath"),
        Key(9025, "Key",             COMMON, "Loot_59_key",      50, "levelCirrane"),
        Key(9026, "Key",             COMMON, "Loot_56_key",      50, "levelCirrane"),
        Key(9027, "Key",             COMMON, "Loot_59_key",     500, "levelStoneheartPath"),
        Key(9028, "Key",             COMMON, "Loot_56_key",     500, "levelStoneheartPath"),
    ];

    // Not a key, but quests and saves refer to it by this id.
    static Item SpecialWine() => new()
    {
        id = 9008,
        descId = 20001,
        name = "Special Wine",
        itemType = Item.ItemType.PROPS,
        rarity = COMMON,
        image = "specialWine",
        sellValue = 180,
        isSellable = false,
        isTrashable = false,
        isStackable = true,
    };

    static Item Key(int id, string name, Item.Rarity rarity, string image, int price, string level,
        int descId = 9000, bool isBuyable = true, bool isStackable = false, bool isBuyableOnlyOnce = false) => new()
    {
        id = id,
        descId = descId,
        name = name,
        itemType = Item.ItemType.KEY,
        rarity = rarity,
        image = image,
        sellValue = price,
        specialAbility = Item.SpecialAbility.KEY,
        specialAbilityStringValue = level,
        isBuyable = isBuyable,
        isSellable = false,
        isTrashable = false,
        isStackable = isStackable,
        isBuyableOnlyOnce = isBuyableOnlyOnce,
    };
}
