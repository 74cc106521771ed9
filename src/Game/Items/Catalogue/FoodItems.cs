using static Pell2.AbilityType;
using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Food and drinks for resting.</summary>
static class FoodItems
{
    public static Item[] Rows() =>
    [
        new()
        {
            id = ItemManager.ITEM_ID_FOOD, descId = 100, name = "Food", itemType = Item.ItemType.PROPS, rarity = COMMON, image = "food3",
            sellValue = 90, specialAbility = Item.SpecialAbility.FOOD, isBuyable = false, isSellable = false, isTrashable = false, isStackable = true,
        },

        Meal(110, "Apple",               COMMON,    "Cooking_04_apple",   20, 2, Add(Luck, 3), Add(Strength, 2)),
        Meal(111, "Rest Elixir",         LEGENDARY, "elixir_19",        6000, 2, ExperiencePercent(100)),
        Meal(112, "Rest Elixir",         UNCOMMON,  "elixir_19",        1500, 2, ExperiencePercent(20)),
        Meal(113, "Rest Elixir",         RARE,      "elixir_19",        2000, 2, ExperiencePercent(40)),
        Meal(114, "Rest Elixir",         EPIC,      "elixir_19",        3000, 2, ExperiencePercent(60)),
        Meal(115, "Rest Elixir",         RARE,      "elixir_1",          300, 2, Percent(Strength, 10)),
        Meal(116, "Rest Elixir",         EPIC,      "elixir_1",          900, 2, Percent(Strength, 20)),
        Meal(117, "Rest Elixir",         LEGENDARY, "elixir_1",         1200, 2, Percent(Strength, 40)),
        Meal(118, "Rest Elixir",         RARE,      "elixir_7",          500, 2, Percent(Fire, 10)),
        Meal(119, "Rest Elixir",         EPIC,      "elixir_7",          800, 2, Percent(Fire, 20)),
        Meal(120, "Rest Elixir",         LEGENDARY, "elixir_7",         3000, 2, Percent(Fire, 40)),
        Meal(121, "Strawberry",          COMMON,    "26",               1500, 2, Percent(Strength, 10), Percent(Constitution, 15)),
        Meal(122, "Rest Elixir",         UNCOMMON,  "elixir_2",         2000, 2, Percent(Constitution, 10)),
        Meal(123, "Rest Elixir",         RARE,      "elixir_2",         3000, 2, Percent(Constitution, 20)),
        Meal(124, "Rest Elixir",         EPIC,      "elixir_2",         3500, 2, Percent(Constitution, 35)),
        Meal(125, "Rest Elixir",         LEGENDARY, "elixir_2",         4000, 2, Percent(Constitution, 65)),
        Meal(126, "Rest Elixir",         UNCOMMON,  "elixir_49",        1500, 2, PercentOfAllAttributes(10)),
        Meal(127, "Rest Elixir",         RARE,      "elixir_49",        3500, 2, PercentOfAllAttributes(20)),
        Meal(128, "Rest Elixir",         EPIC,      "elixir_49",        4000, 2, PercentOfAllAttributes(30)),
        Meal(129, "Rest Elixir",         EPIC,      "elixir_49",        4200, 2, PercentOfAllAttributes(50)),
        Meal(130, "Resurrection Elixir", RARE,      "elixir_44",        2200, 2, ResurrectWith(20)),
        Meal(131, "Resurrection Elixir", EPIC,      "elixir_44",        2500, 2, ResurrectWith(50)),
        Meal(132, "Resurrection Elixir", LEGENDARY, "elixir_44",        3000, 2, ResurrectWith(100)),
        Meal(133, "Ham",                 UNCOMMON,  "26 1",              500, 1, Percent(Fire, 15), Percent(Air, 15), Percent(Warfare, 15)),
        Meal(134, "Grilled sausage",     UNCOMMON,  "18",                700, 1, Percent(Occultism, 15), Percent(Earth, 15), Percent(Water, 15)),
        Meal(135, "Fish steak",          UNCOMMON,  "food27",           2500, 1, Percent(Warfare, 30), Percent(Strength, 30)),
        Meal(136, "Rest Elixir",         EPIC,      "elixir_v2_31",     2500, 1, NoKnockdown()),
        Meal(137, "Rest Elixir",         LEGENDARY, "elixir_v2_31",     3500, 3, NoKnockdown()),
        Meal(138, "Beer",                UNCOMMON,  "beer",              450, 1, Percent(Strength, 10)),
        Meal(139, "Cheese",              UNCOMMON,  "Loot_93_Cheese",    800, 1, Percent(Constitution, 10)),
        Meal(140, "Wine",                UNCOMMON,  "Loot_105_vine",     800, 1, Percent(Strength, 10), Health(50)),
    ];

    /// <summary>The bonuses last for the given number of fights. Resurrection works immediately.</summary>
    public static Item Meal(
        int id, string name, Item.Rarity rarity, string image, int price, int fights, params List<AdditionalAbility> gives) => new()
    {
        id = id,
        descId = gives[0].additionalAbilityType == Item.AdditionalAbilityType.InstantResurrect ? 130 : 110,
        name = name,
        itemType = Item.ItemType.REST_CONSUMABLE,
        rarity = rarity,
        image = image,
        sellValue = price,
        specialAbilityValue = fights,
        additionalAbilities = gives,
        isSellable = false,
        isStackable = true,
    };
}
