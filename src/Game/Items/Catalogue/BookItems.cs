using static Pell2.Item.Rarity;
using static Pell2.Item.SpecialAbility;

namespace Pell2;

/// <summary>Books to read, books that teach a skill, and scrolls that cast one.</summary>
static class BookItems
{
    const int ArenaCopy = 850_000;

    public static Item[] ReadableBooks() =>
    [
        Readable(200, "Guidance and Reflection",     COMMON, "7796",    20),
        Readable(201, "Aged scroll",                 COMMON, "paper_1", 20),
        Readable(202, "Parchment",                   COMMON, "paper_2", 20, recipe: "MediumHealthPotion"),
        Readable(203, "Aged scroll",                 COMMON, "paper_1", 20),
        Readable(204, "Parchment",                   COMMON, "paper_2", 100),
        Readable(205, "Parchment",                   COMMON, "paper_2", 100),
        Readable(206, "Parchment",                   COMMON, "paper_2", 100),
        Readable(207, "Aged scroll",                 COMMON, "paper_1", 100),
        Readable(208, "Parchment",                   COMMON, "paper_2", 100),
        Readable(209, "Secrets of the Dark Rituals", COMMON, "7796",    20),
        Readable(210, "Parchment",                   EPIC,   "paper_2", 20, recipe: "TwilightShatterer"),
    ];

    public static Item[] SkillBooks() =>
    [
        SkillBook(300, "Fire Skill Book",      RARE, "book_28", 2000, "FireShield"),
        SkillBook(301, "Fire Skill Book",      RARE, "book_28", 6000, "BurningTouch"),
        SkillBook(302, "Fire Skill Book",      RARE, "book_28", 6000, "FireBlaze"),
        SkillBook(303, "Fire Skill Book",      RARE, "book_28", 3500, "Heat"),
        SkillBook(304, "Fire Skill Book",      RARE, "book_28", 2900, "Haste"),
        SkillBook(305, "Fire Skill Book",      EPIC, "book_28", 8000, "Fireball"),
        SkillBook(400, "Water Skill Book",     RARE, "book_12",  910, "WaterShield"),
        SkillBook(401, "Water Skill Book",     RARE, "book_12", 7000, "Renewal"),
        SkillBook(402, "Water Skill Book",     RARE, "book_12", 4800, "FreezingTouch"),
        SkillBook(403, "Water Skill Book",     RARE, "book_12", 1200, "Slow"),
        SkillBook(500, "Air Skill Book",       RARE, "book_26", 6000, "Insulate"),
        SkillBook(501, "Air Skill Book",       RARE, "book_26", 7200, "FrostLock"),
        SkillBook(502, "Air Skill Book",       RARE, "book_26", 7850, "ThunderboltStrike"),
        SkillBook(503, "Air Skill Book",       RARE, "book_26", 6500, "ShockingTouch"),
        SkillBook(504, "Air Skill Book",       RARE, "book_26",  700, "SpatialShift"),
        SkillBook(505, "Air Skill Book",       RARE, "book_26", 1550, "AeroCleansing"),
        SkillBook(600, "Earth Skill Book",     RARE, "book_1",   400, "PoisonShield"),
        SkillBook(601, "Earth Skill Book",     RARE, "book_1",  1300, "Accurate"),
        SkillBook(602, "Earth Skill Book",     RARE, "book_1",  6800, "StoneFall"),
        SkillBook(603, "Earth Skill Book",     RARE, "book_1",  1300, "Armored"),
        SkillBook(604, "Earth Skill Book",     RARE, "book_1",   820, "StonePush"),
        SkillBook(700, "Occultism Skill Book", RARE, "book_13", 1300, "ElementalVulnerability"),
        SkillBook(701, "Occultism Skill Book", RARE, "book_13", 1400, "Curse"),
        SkillBook(702, "Occultism Skill Book", RARE, "book_13", 2300, "BoostedImpact"),
        SkillBook(703, "Occultism Skill Book", RARE, "book_13", 8200, "LifeLeech"),
        SkillBook(800, "Warfare Skill Book",   RARE, "book_5",  6500, "FistStrike"),
        SkillBook(801, "Warfare Skill Book",   RARE, "book_5",  4900, "EarthshakerBlow"),
        SkillBook(802, "Warfare Skill Book",   RARE, "book_5",  8700, "HealingBalm"),
        SkillBook(803, "Warfare Skill Book",   RARE, "book_5",  1220, "Boost"),
        SkillBook(804, "Warfare Skill Book",   RARE, "book_5",   480, "RescueTouch"),
        SkillBook(805, "Warfare Skill Book",   EPIC, "book_5",  9500, "Whirlwind"),
    ];

    /// <summary>Copies for the arena, which have no sell value.</summary>
    public static IEnumerable<Item> ArenaSkillBooks()
    {
        foreach (Item book in SkillBooks())
        {
            book.id += ArenaCopy;
            book.sellValue = 0;
            book.isArenaItem = true;
            if (book.specialAbilityStringValue == "WaterShield")
                book.rarity = EPIC;
            yield return book;
        }
    }

    public static Item[] SkillScrolls() =>
    [
        Scroll(900, "SkillScrollHaste",        "Haste"),
        Scroll(901, "SkillScrollSpatialShift", "SpatialShift"),
        Scroll(902, "SkillScrollResurrect",    "Resurrect"),
    ];

    static Item Readable(int id, string name, Item.Rarity rarity, string image, int price, string recipe = "") => new()
    {
        id = id,
        name = name,
        itemType = Item.ItemType.PROPS,
        rarity = rarity,
        image = image,
        sellValue = price,
        specialAbility = recipe == "" ? READABLE_BOOK : READABLE_RECIPE_BOOK,
        specialAbilityStringValue = recipe,
        isBuyable = false,
        isStackable = true,
    };

    static Item SkillBook(int id, string name, Item.Rarity rarity, string image, int price, string skill) => new()
    {
        id = id,
        name = name,
        itemType = Item.ItemType.PROPS,
        rarity = rarity,
        image = image,
        sellValue = price,
        specialAbility = Item.SpecialAbility.SkillBook,
        specialAbilityStringValue = skill,
        isStackable = true,
    };

    static Item Scroll(int id, string image, string skill) => new()
    {
        id = id,
        name = "Skill Scroll",
        itemType = Item.ItemType.PROPS,
        rarity = EPIC,
        image = image,
        sellValue = 500,
        specialAbility = SkillScroll,
        specialAbilityStringValue = skill,
        isStackable = true,
    };
}
