using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Ingredients, recipes and runestones for the magic forge.</summary>
static class ForgeItems
{
    public static Item[] Ingredients() =>
    [
        Ingredient(1000, "Red mushroom",               RARE, "Herbalism_22_poisonous_mushroom", 10),
        Ingredient(1001, "Empty potion bottle",        RARE, "Alchemy_29_big_flask",            10),
        Ingredient(1002, "Yellow magic dust",          RARE, "Enchantment_08_magicdust",        10),
        Ingredient(1003, "Tier upgrade rune",          RARE, "tierUpgradeRune",                 200, descId: 1003, isSellable: false),
        Ingredient(1004, "Blue magic dust",            RARE, "Enchantment_06_magicdust",        10),
        Ingredient(1005, "Rune of Melting",            RARE, "runeOfMelting",                   10, descId: 1005),
        Ingredient(1006, "Raw Materials",              EPIC, "rawMaterial",                     200, descId: 1003, isSellable: false),
        Ingredient(1007, "Enhanced tier upgrade rune", EPIC, "tierUpgradeRune2",                200, descId: 1003, isSellable: false),
        Ingredient(1008, "Socket rune",                EPIC, "socketCreatorRune",               200, descId: 1008, isSellable: false),
    ];

    public static Item[] FarmGoods() =>
    [
        FarmGood(7100, "Milk", "milk"),
        FarmGood(7101, "Egg",  "normal_egg"),
    ];

    public static Item[] Recipes() =>
    [
        Recipe(2000, "SmallHealthPotion"),
        Recipe(2001, "MediumHealthPotion"),
        Recipe(2002, "HealthPotion"),
        Recipe(2003, "LargeHealthPotion"),
        Recipe(2004, "HugeHealthPotion"),
        Recipe(2005, "TierUpgrade"),
        Recipe(2006, "EnhancedTierUpgrade"),
        Recipe(2007, "FourToOne"),
        Recipe(2008, "SkillUpgradeRune"),
    ];

    public static Item[] Runestones() =>
    [
        Runestone(60000, COMMON,    "runestone1", Add(Strength, 1)),
        Runestone(60001, UNCOMMON,  "runestone1", Add(Strength, 2), Add(Luck, 1)),
        Runestone(60002, RARE,      "runestone1", Add(Strength, 4), Add(Luck, 2)),
        Runestone(60003, EPIC,      "runestone1", Add(Strength, 6), Add(Luck, 4), Add(Constitution, 2)),
        Runestone(60004, LEGENDARY, "runestone1", Add(Strength, 8), Add(Luck, 5), Add(Constitution, 4)),
        Runestone(60005, COMMON,    "runestone2", PercentOfAllAttributes(0.5f)),
        Runestone(60006, RARE,      "runestone2", PercentOfAllAttributes(1)),
        Runestone(60007, EPIC,      "runestone2", PercentOfAllAttributes(1.5f)),
        Runestone(60008, LEGENDARY, "runestone2", PercentOfAllAttributes(2)),
    ];

    public static Item Ingredient(
        int id, string name, Item.Rarity rarity, string image, int price, int descId = 1000, bool isSellable = true) => new()
    {
        id = id,
        descId = descId,
        name = name,
        itemType = Item.ItemType.FORGE_INGREDIENT,
        rarity = rarity,
        image = image,
        sellValue = price,
        isSellable = isSellable,
        isStackable = true,
    };

    static Item FarmGood(int id, string name, string image)
    {
        Item item = Ingredient(id, name, COMMON, image, 20, descId: 0);
        item.isBuyable = false;
        return item;
    }

    static Item Recipe(int id, string recipe) => new()
    {
        id = id,
        descId = 2000,
        name = "Crafing Recipe",
        itemType = Item.ItemType.FORGE_RECIPE,
        rarity = RARE,
        image = "book_18",
        specialAbility = Item.SpecialAbility.FORGE_RECIPE,
        specialAbilityStringValue = recipe,
        isStackable = true,
    };

    /// <summary>Adds its bonuses to the gear in whose socket it is.</summary>
    static Item Runestone(int id, Item.Rarity rarity, string image, params List<AdditionalAbility> gives) => new()
    {
        id = id,
        descId = 60000,
        name = "Runestone",
        itemType = Item.ItemType.EQUIPMENT_SOCKET_GEM,
        rarity = rarity,
        image = image,
        sellValue = 10,
        additionalAbilities = gives,
        isBuyable = false,
        isStackable = true,
    };
}
