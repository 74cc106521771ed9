using static Pell2.ItemSource;

namespace Pell2;

/// <summary>Where more of an item can be found.</summary>
[Flags]
public enum ItemSource
{
    None = 0, Enemies = 1, Wilds = 2, Traders = 4, Chests = 8, Shop = 16, Showman = 32, Salvage = 64, Forge = 128,

    Usual = Enemies | Wilds | Traders | Chests | Shop | Showman,
}

public static class ItemSources
{
    const int Food = ItemManager.ITEM_ID_FOOD;

    /// <summary>Exceptions from <c>Usual</c>: each matching row removes sources, or adds one that only few items have.</summary>
    static readonly (Func<Item, bool> matches, ItemSource removed, ItemSource added)[] rules =
    [
        (item => item.itemType == Item.ItemType.REST_CONSUMABLE,      Wilds,                               None),
        (item => IsSkill(item),                                       Wilds | Shop | Showman,              None),
        (item => item.id is Food,                                     Wilds,                               None),
        (item => item.id is 130 or 131 or 132,                        Wilds | Traders,                     None),      // resurrection elixirs
        (item => item.id is 1002,                                     Traders | Shop | Showman,            None),      // yellow magic dust
        (item => item.id is 1003 or 1004 or 1007,                     Traders,                             Salvage),   // upgrade runes, blue dust
        (item => item.id is 1005,                                     Wilds | Traders | Showman,           None),      // rune of melting
        (item => item.id is 1006,                                     Wilds | Traders,                     Salvage),   // raw materials
        (item => item.id is 1008,                                     Traders,                             None),      // socket rune
        (item => item.id is 7000 or 7002 or 7003 or 7004 or 7005,     Wilds,                               Forge),     // health potions
        (item => item.id is SkillRunes.Rune,                          Traders,                             Forge),
        (item => item.id is SkillRunes.Crystal,                       Traders,                             None),
        (item => item.id is RewardItems.Gem,                          Enemies | Wilds | Traders | Chests,  None),
    ];

    static readonly int[] itemIds =
        [Food, 130, 131, 132, 1002, 1003, 1004, 1005, 1006, 1007, 1008, SkillRunes.Rune, SkillRunes.Crystal, 7000, 7002, 7003, 7004, 7005];

    static bool IsSkill(Item item) => item.specialAbility is Item.SpecialAbility.SkillBook or Item.SpecialAbility.SkillScroll;

    /// <summary>Consumables that players often run out of. Their cards have a button that shows where to find more.</summary>
    public static bool IsGetMoreButtonNeeded(Item item) => itemIds.Contains(item.id)
        || IsSkill(item) || item.itemType == Item.ItemType.REST_CONSUMABLE;

    public static ItemSource Of(Item item) => rules.Where(rule => rule.matches(item))
        .Aggregate(Usual, (sources, rule) => sources & ~rule.removed | rule.added);
}
