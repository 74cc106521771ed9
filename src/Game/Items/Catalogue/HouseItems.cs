using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>The currency for decorations, and items that are harvested from some of them.</summary>
static class HouseItems
{
    public static Item BuildToken() => new()
    {
        id = 7107, descId = 7107, name = "Build token", itemType = Item.ItemType.PROPS, rarity = EPIC, image = "n_up_06_t", sellValue = 500,
        isSellable = false, isStackable = true,
    };

    public static Item[] Harvest() =>
    [
        Curiosity(10002, "Spider eye",       COMMON, "spiderEye",       40),
        Curiosity(10003, "Skeleton skull",   COMMON, "skeletonSkull",   40),
        Curiosity(10010, "Watcher eye",      COMMON, "watcherEye",      60),
        Curiosity(30008, "Book of power",    EPIC,   "bookOfPower",    400),
        Curiosity(30009, "Book of vitality", EPIC,   "bookOfVitality", 400),
        Curiosity(30011, "Book of Spirit",   RARE,   "bookOfSpirit",   150),
        Curiosity(30035, "Book of Defense",  RARE,   "bookOfDefense",  150),
        Curiosity(30036, "Book of Luck",     RARE,   "bookOfLuck",     150),
        Curiosity(30037, "Book of Dexterity", RARE,  "bookOfDexterity", 150),
        FoodItems.Meal(62000, "Vreonip",  RARE, "b_02",    500, 2, Percent(Strength, 5)),
        FoodItems.Meal(62001, "Brerlan",  RARE, "b_03",    500, 2, Percent(Dexterity, 5)),
        FoodItems.Meal(62002, "Iccoli",   RARE, "b_04",    500, 2, PercentOfAllAttributes(2)),
        FoodItems.Meal(62003, "Eango",    RARE, "b_05",    500, 2, Percent(Intelligence, 5)),
        FoodItems.Meal(62004, "Kreadine", RARE, "110_t",   500, 2, Percent(Constitution, 5)),
        FoodItems.Meal(62005, "Ople",     RARE, "h_28_t",  500, 2, Percent(Luck, 5)),
        FoodItems.Meal(62006, "Vreonip",  EPIC, "b_02",   2000, 3, Percent(Strength, 20)),
        FoodItems.Meal(62007, "Brerlan",  EPIC, "b_03",   2000, 3, Percent(Dexterity, 20)),
        FoodItems.Meal(62008, "Iccoli",   EPIC, "b_04",   2000, 3, PercentOfAllAttributes(8)),
        FoodItems.Meal(62009, "Eango",    EPIC, "b_05",   2000, 3, Percent(Intelligence, 20)),
        FoodItems.Meal(62010, "Kreadine", EPIC, "110_t",  2000, 3, Percent(Constitution, 20)),
        FoodItems.Meal(62011, "Ople",     EPIC, "h_28_t", 2000, 3, Percent(Luck, 20)),
    ];

    /// <summary>Can only be sold.</summary>
    static Item Curiosity(int id, string name, Item.Rarity rarity, string image, int price) => new()
    {
        id = id,
        descId = 10002,
        name = name,
        itemType = Item.ItemType.PROPS,
        rarity = rarity,
        image = image,
        sellValue = price,
        isStackable = true,
    };
}
