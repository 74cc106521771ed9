using static Pell2.BaseSkill.DamageType;
using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Gear with fixed values. All other gear is random.</summary>
static class EquipmentItems
{
    // isGenerated lets gear use its own values, sockets and upgrades instead of those in the catalogue.
    public static Item[] Rows() =>
    [
        // Test items.
        new()
        {
            id = 1, name = "Melee weapon test", itemType = Weapon, rarity = LEGENDARY, level = 1, image = "Sword_v2_48", sellValue = 5, isGenerated = true,
            itemAttributeScale = Strength, itemDamages = [new(PHYSICAL, 100, 150), new(FIRE, 500, 900)],
            additionalAbilities = [Causes("Haste", 10, 3), CriticalDamage(22), Add(Strength, 20), Add(Luck, 15), Add(Constitution, 12), Add(Intelligence, 8)],
        },
        new()
        {
            id = 2, name = "Intelligence wand weapon test", itemType = WeaponWand, rarity = EPIC, level = 1, image = "Wand_v2_20", sellValue = 15, isGenerated = true,
            itemAttributeScale = Intelligence, itemDamages = [new(FIRE, 20, 30)], numberOfSockets = 1,
            additionalAbilities = [Percent(Strength, 10), Percent(Luck, 10), Percent(Constitution, 100), Add(AbilityType.Fire, 10), Percent(AbilityType.Water, 100)],
        },
        new()
        {
            id = 3, name = "BOW FOR DEXTERITY", itemType = WeaponBow, rarity = RARE, level = 1, image = "Bow_v2_01", sellValue = 15,
            itemAttributeScale = Strength, itemDamages = [new(PHYSICAL, 20, 30), new(POISON, 5, 15)], numberOfSockets = 3, socketIds = [60000, 60001],
            additionalAbilities = [Causes("Poisoned", 10, 3), Health(50), CriticalChance(50), CriticalChance(50)],
        },
        new()
        {
            id = 4, name = "Armor 1", itemType = ARMOR, rarity = RARE, level = 1, image = "Chest_04", sellValue = 15, isGenerated = true,
            armor = 10, resistances = new() { [FIRE] = 1, [WATER] = 2, [EARTH] = 3, [AIR] = 4, [POISON] = 5 },
            additionalAbilities = [Avoids("Stunned", 10), Avoids("Frozen", 10)],
        },
        new()
        {
            id = 5, name = "Armor 2", itemType = ARMOR, rarity = POOR, level = 1, image = "Chest_05", sellValue = 15,
            armor = 4, resistances = new() { [AIR] = 5, [FIRE] = 10 },
        },
        new()
        {
            id = 6, name = "TWO HANDED", itemType = WeaponTwoHanded, rarity = EPIC, level = 1, image = "Sword_27", sellValue = 15, isGenerated = true,
            itemAttributeScale = Intelligence, itemDamages = [new(FIRE, 20, 30)],
        },
        new()
        {
            id = 7, name = "SHIELD", itemType = SHIELD, rarity = EPIC, level = 1, image = "Shield_v2_11", sellValue = 15, isGenerated = true,
            itemAttributeScale = Intelligence,
        },

        // Gear of new heroes.
        Plain(50, "One handed sword", Weapon,          "Sword_51",   Strength,     new(PHYSICAL, 8, 12)),
        Plain(51, "Wand",             WeaponWand,      "Wand_v2_05", Intelligence, new(FIRE, 7, 8)),
        Plain(52, "Bow",              WeaponBow,       "Bow_v2_04",  Strength,     new(PHYSICAL, 6, 13)),
        new()
        {
            id = 53, name = "Worn shirt", itemType = ARMOR, rarity = UNCOMMON, image = "Chest_01", isGenerated = true,
            armor = 18, resistances = new() { [FIRE] = 0.5f, [EARTH] = 1.2f },
        },
        Plain(55, "Two handed sword", WeaponTwoHanded, "Sword_03",   Strength,     new(PHYSICAL, 12, 18)),
    ];

    static Item Plain(int id, string name, Item.ItemType kind, string image, CharacterAttribute scale, ItemDamage damage) => new()
    {
        id = id,
        name = name,
        itemType = kind,
        rarity = COMMON,
        level = 1,
        image = image,
        itemAttributeScale = scale,
        itemDamages = [damage],
        isGenerated = true,
    };
}
