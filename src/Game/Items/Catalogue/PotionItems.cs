using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Potions with an immediate effect, and the rebirth elixir.</summary>
static class PotionItems
{
    /// <summary>Potions have a different sound than food.</summary>
    public static bool IsBottle(Item item) => item.id is >= 7000 and <= 7005;

    public static Item[] Rows() =>
    [
        Heals(7000, "Small health potion",  "hp_small",  100, 40),
        // Only used to wake a companion.
        new()
        {
            id = 7001, descId = 7001, name = "Revive Elixir", itemType = PROPS, rarity = RARE, image = "Res_47", sellValue = 200, actionCost = 0,
            isSellable = false, isTrashable = false, isStackable = true,
        },
        Heals(7002, "Medium health potion", "hp_medium", 200, 110),
        Heals(7003, "Health potion",        "hp_normal", 300, 280),
        Heals(7004, "Large health potion",  "hp_large",  400, 660),
        Heals(7005, "Huge health potion",   "hp_huge",   500, 1380),
    ];

    public static Item RebirthElixir() => new()
    {
        id = 30000, descId = 30000, name = "Rebirth Elixir", itemType = PROPS, rarity = LEGENDARY, image = "1097", sellValue = 5000,
        specialAbility = Item.SpecialAbility.RebirthElixir, isSellable = false, isStackable = true,
    };

    static Item Heals(int id, string name, string image, int price, int health) => new()
    {
        id = id,
        name = name,
        itemType = CONSUMABLE,
        rarity = RARE,
        image = image,
        sellValue = price,
        specialAbility = Item.SpecialAbility.HEAL,
        specialAbilityValue = health,
        isStackable = true,
    };
}
