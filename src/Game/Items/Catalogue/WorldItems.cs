/*
 * Builds the catalogue entries for items that do something in the world rather than serve as
 * ordinary gear. Each public method is a factory: a call creates new Item objects, alone or as an
 * array, and keeps no state. The private builders hold what a group has in common, so a row in a
 * table only gives the values that differ. What a soul, map or sweet stands for travels in
 * specialAbilityValue, whose meaning depends on the item type or the specialAbility next to it.
 */
using static Pell2.BaseSkill.DamageType;
using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Items with a function in the world: souls, treasure maps, the teleport rune, a rock.</summary>
static class WorldItems
{
    /// <summary>
    /// One soul for each race listed, with consecutive ids. The rows differ only in id and race, so
    /// the race can't be told from the name, image or descId.
    /// </summary>
    public static Item[] Souls() =>
    [
        Soul(70000, EnemyRace.Cultist),
        Soul(70001, EnemyRace.Reaper),
        Soul(70002, EnemyRace.UndeadMage),
        Soul(70003, EnemyRace.DemonGuard),
        Soul(70004, EnemyRace.Ork),
        Soul(70005, EnemyRace.Elemental),
        Soul(70006, EnemyRace.Lizard),
        Soul(70007, EnemyRace.Skeleton),
        Soul(70008, EnemyRace.Mimic),
    ];

    // Traders set their own prices.
    public static Item[] TreasureMaps() =>
    [
        TreasureMap(71001, RARE,         50, 1),
        TreasureMap(71002, RARE,        250, 2),
        TreasureMap(71003, RARE,        500, 3),
        TreasureMap(71004, RARE,        500, 4),
        TreasureMap(71005, EPIC,       4500, 5),
        TreasureMap(71006, EPIC,       5500, 6),
        TreasureMap(71007, LEGENDARY,  6500, 7),
        TreasureMap(71008, LEGENDARY,  8500, 8),
        TreasureMap(71009, LEGENDARY, 13000, 9),
        TreasureMap(71010, LEGENDARY, 25000, 10),
    ];

    /// <summary>
    /// The ability alone identifies the rune. It has no specialAbilityValue, unlike the treasure
    /// maps, which need a number to tell them apart.
    /// </summary>
    public static Item TeleportRune() => new()
    {
        id = 80500, descId = 80500, name = "Teleport Rune", itemType = Item.ItemType.PROPS, rarity = RARE, image = "45", sellValue = 10,
        specialAbility = Item.SpecialAbility.TeleportStone, isBuyable = false, isSellable = false, isStackable = true,
    };

    /// <summary>Can be thrown or placed on pressure plates.</summary>
    public static Item Rock() => new()
    {
        id = 7105, descId = 7105, name = "Heavy Rock", itemType = Item.ItemType.PROPS, image = "st_t_09", sellValue = 1,
        isBuyable = false, isSellable = false, isStackable = true,
    };

    /// <summary>Items that count in the contest.</summary>
    public static Item[] ContestItems() =>
    [
        Marble(80101, RARE, "christmasBall2"),
        Marble(80102, EPIC, "christmasBall3"),
        Sweet(80103, "christmasCandy", 30),
        Sweet(80105, "candy_t_06", 60),
    ];

    /// <summary>
    /// Both marbles use descId 80101, the id of the first one, so they share a descId while id,
    /// rarity and image differ.
    /// </summary>
    static Item Marble(int id, Item.Rarity rarity, string image) => new()
    {
        id = id, descId = 80101, name = "Christmas ball", itemType = Item.ItemType.FORGE_INGREDIENT, rarity = rarity, image = image, sellValue = 10,
        isBuyable = false, isStackable = true,
    };

    /// <summary>
    /// The health goes into specialAbilityValue, which HEAL gives its meaning: 30 for item 80103
    /// and 60 for item 80105. Both keep descId 80103.
    /// </summary>
    static Item Sweet(int id, string image, int health) => new()
    {
        id = id, descId = 80103, name = "Candy", itemType = Item.ItemType.CONSUMABLE, rarity = EPIC, image = image, sellValue = 10,
        specialAbility = Item.SpecialAbility.HEAL, specialAbilityValue = health, isBuyable = false, isStackable = true,
    };

    /// <summary>The only weapon that the forge doesn't accept.</summary>
    public static Item Staff() => new()
    {
        id = 70055, descId = 70055, name = "Staff of true sight", itemType = Item.ItemType.WeaponWand, rarity = UNIQUE, level = 20, image = "staff_05_t",
        sellValue = 5000, isSellable = false, isTrashable = false,
        itemAttributeScale = Intelligence, itemDamages = [new(AIR, 73, 127)], additionalAbilities = [Add(Intelligence, 10), CriticalChance(10)],
    };

    /// <summary>
    /// The race is stored as its number, so code that reads the soul has to cast
    /// specialAbilityValue back to EnemyRace. Changing the numeric values of that enum would turn
    /// existing souls into those of another race. No specialAbility is set; ENEMY_SOUL tells how to
    /// read the number.
    /// </summary>
    static Item Soul(int id, EnemyRace race) => new()
    {
        id = id,
        descId = 70000,
        name = "Enemy Soul",
        itemType = Item.ItemType.ENEMY_SOUL,
        rarity = LEGENDARY,
        image = "soul",
        specialAbilityValue = (int)race,
        isBuyable = false,
        isStackable = true,
    };

    /// <summary>
    /// The treasure number, 1 to 10 in the table, goes into specialAbilityValue and says which
    /// treasure the map belongs to. The price becomes sellValue only, since the map isn't buyable
    /// by default. The maps share descId 71001, the id of the first one.
    /// </summary>
    static Item TreasureMap(int id, Item.Rarity rarity, int price, int treasure) => new()
    {
        id = id,
        descId = 71001,
        name = "Treasure Map",
        itemType = Item.ItemType.PROPS,
        rarity = rarity,
        image = "digTreasureMap",
        sellValue = price,
        specialAbility = Item.SpecialAbility.DigTreasureMap,
        specialAbilityValue = treasure,
        isBuyable = false,
        isStackable = true,
    };
}
