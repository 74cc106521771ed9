/*
 * Adds attribute and school points, resistances and special bonuses to an item whose type, rarity
 * and level are already set. The rarity selects a BonusLimits row, and the level selects a column
 * in its point arrays. Recipients are drawn from a pool without repetition, then a shrinking
 * budget is divided among them. AddAttributesToItem must run before
 * AddSpecialAdditionalAttributesToItem, because it replaces the ability list to which the latter
 * appends.
 */
using static Pell2.AbilityType;
using static Pell2.BaseSkill.DamageType;
using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>
/// Bonuses of random gear, in addition to armour or damage. The order of random draws must not change, as in <see cref="ItemManager"/>.
/// </summary>
static class GearBonuses
{
    /// <summary>Maximum number of bonuses for a rarity, and the points that they share. The points increase at level 3 and at level 5.</summary>
    sealed record BonusLimits(int Attributes, int[] AttributePoints, int Schools, int[] SchoolPoints,
        int Resistances, float ResistancePercent, int ExtraSpecials);

    /// <summary>
    /// The counts must not exceed the smallest pool they are used with, because PickSome takes
    /// entries without putting them back. The three attributes of LEGENDARY and RELIC use up the
    /// whole attribute pool of a wand.
    /// </summary>
    static readonly Dictionary<Item.Rarity, BonusLimits> limitsByRarity = new()
    {
        //               attributes    schools       resistances  specials
        [POOR]      = new(0, [0, 0,  0], 0, [0, 0, 0], 1, 0,    0),
        [COMMON]    = new(0, [0, 0,  0], 0, [0, 0, 0], 1, 0.4f, 0),
        [UNCOMMON]  = new(1, [1, 2,  4], 1, [1, 1, 1], 2, 0.6f, 0),
        [RARE]      = new(1, [2, 3,  6], 2, [1, 2, 2], 2, 0.8f, 1),
        [EPIC]      = new(2, [2, 4,  8], 2, [1, 2, 2], 2, 1,    2),
        [LEGENDARY] = new(3, [2, 4, 10], 3, [2, 2, 3], 3, 1.2f, 3),
        [RELIC]     = new(3, [2, 4, 12], 3, [2, 3, 3], 3, 1.5f, 3),
    };

    /// <summary>
    /// For rarities without a row, such as UNIQUE. It differs from POOR, which still picks one
    /// resistance and draws a value for it, although with a budget of 0.
    /// </summary>
    static readonly BonusLimits noBonuses = new(0, [0, 0, 0], 0, [0, 0, 0], 0, 0, 0);

    static BonusLimits LimitsOf(Item item) => limitsByRarity.GetValueOrDefault(item.rarity, noBonuses);

    // ---- Attributes and schools ----

    public static void AddAttributesToItem(Item item)
    {
        BonusLimits limits = LimitsOf(item);
        // Index into the point arrays: levels up to 2 give 0, levels 3 and 4 give 1, higher levels
        // give 2. A RARE item of level 4 thus has 3 attribute points and 2 school points.
        int stage = item.level <= 2 ? 0 : item.level <= 4 ? 1 : 2;
        // Starts a new list, so abilities added earlier are lost.
        item.additionalAbilities = [];
        // PickSome finishes its draws before the loop starts, while Split draws one part per step
        // of the loop. Attributes come before schools; swapping the two loops would change the
        // item that a seed gives.
        foreach (var (attribute, points) in Split(limits.AttributePoints[stage], PickSome(AttributesFor(item.itemType), limits.Attributes)))
            item.additionalAbilities.Add(Add(attribute, points));
        foreach (var (school, points) in Split(limits.SchoolPoints[stage], PickSome(SchoolsFor(item.itemType), limits.Schools)))
            item.additionalAbilities.Add(Add(school, points));
    }

    /// <summary>
    /// The order inside each pool matters, as TakeOne removes by random index.
    /// </summary>
    static CharacterAttribute[] AttributesFor(Item.ItemType type) => type switch
    {
        Weapon or WeaponBow or WeaponTwoHanded => [Strength, Dexterity, Constitution, Luck],
        WeaponWand => [Intelligence, Constitution, Luck],
        _ => [Strength, Dexterity, Intelligence, Constitution, Luck],
    };

    /// <summary>
    /// Wands can't get Warfare, so their pool has five schools instead of six.
    /// </summary>
    static AbilityType[] SchoolsFor(Item.ItemType type) =>
        type == WeaponWand ? [Air, Earth, Fire, Occultism, Water] : [Air, Earth, Fire, Occultism, Warfare, Water];

    /// <summary>
    /// Picks distinct entries in random order. The pool is copied, so the caller's collection keeps
    /// its entries. A count above the pool size ends in an exception when TakeOne indexes an empty
    /// list.
    /// </summary>
    static List<T> PickSome<T>(IEnumerable<T> pool, int count)
    {
        List<T> remaining = [.. pool], picked = [];
        while (picked.Count < count)
            picked.Add(TakeOne(remaining));
        return picked;
    }

    static T TakeOne<T>(List<T> from)
    {
        int index = GameRandom.Range(0, from.Count);
        T taken = from[index];
        from.RemoveAt(index);
        return taken;
    }

    /// <summary>Each entry gets a random part of the remaining points. The first usually gets the most, and some get none.</summary>
    static IEnumerable<(T recipient, int points)> Split<T>(int points, List<T> recipients)
    {
        // With 4 points and two recipients, a first draw of 3 leaves 1, and the second gets 0 or
        // 1. Points left at the end are dropped. Being an iterator, it draws again if it is
        // enumerated twice.
        foreach (T recipient in recipients)
        {
            int part = GameRandom.Range(0, points + 1);
            points -= part;
            if (part > 0)
                yield return (recipient, part);
        }
    }

    // ---- Resistances ----

    public static void AddResistancesToItem(Item item)
    {
        // Weapons leave here before any draw, and their resistances aren't touched.
        if (ItemManager.IsWeapon(item.itemType))
            return;
        BonusLimits limits = LimitsOf(item);
        float remaining = limits.ResistancePercent;
        item.resistances = [];
        foreach (BaseSkill.DamageType type in PickSome([AIR, EARTH, FIRE, POISON, WATER], limits.Resistances))
        {
            float percent = GameRandom.Range(0f, remaining);
            // A share below 0.1 is dropped and isn't taken from the budget, so the next type still
            // draws from the full remainder. For LEGENDARY, 0.05 leaves 1.2, whereas 0.7 leaves
            // 0.5.
            if (percent < 0.1f)
                continue;
            item.resistances[type] = percent;
            remaining -= percent;
        }
    }

    // ---- Special bonuses ----

    public static void AddSpecialAdditionalAttributesToItem(Item item)
    {
        if (item.rarity < UNCOMMON)
            return;
        List<AdditionalAbility> candidates = ItemManager.IsWeapon(item.itemType) ? WeaponSpecials() : WornSpecials(item);
        // Belts, boots and bracers have no candidates at any rarity, nor do shields below
        // LEGENDARY.
        if (candidates.Count == 0)
            return;
        // The draws run from 0 to this number. For an EPIC ring it is 2: a second bonus needs a
        // draw of at least 1 (2 in 3), a third a draw of 2 (1 in 3), so three bonuses come in 2 of
        // 9 cases. The number of candidates left also caps the loop, which keeps TakeOne from an
        // empty list.
        int maxExtraSpecials = LimitsOf(item).ExtraSpecials;
        // One bonus is certain. The limit is drawn again before each further one, so many bonuses are rare. Saved seeds rely on these draws.
        for (int chosen = 0; chosen <= Math.Min(GameRandom.Range(0, maxExtraSpecials + 1), candidates.Count); chosen++)
            item.additionalAbilities.Add(TakeOne(candidates));
    }

    static List<AdditionalAbility> WeaponSpecials()
    {
        // The values of all five effects are drawn, though only one effect is kept. Drawing just
        // for the chosen one would shift the sequence.
        AdditionalAbility[] effects =
        [
            Causes("Burning", Between(2, 4), Between(1, 2)),
            Causes("Cursed",  Between(2, 5), Between(1, 2)),
            Causes("Frozen",  Between(2, 4), Between(1, 2)),
            Causes("Slowed",  Between(2, 4), Between(1, 2)),
            Causes("Stunned", Between(1, 3), Between(1, 2)),
        ];
        return [CriticalChance(Between(2, 9)), CriticalDamage(Between(5, 19)), GameRandom.Pick(effects)];
    }

    /// <summary>
    /// Collects what the type and rarity allow. Each candidate draws its value as it is added,
    /// chosen later or not, so the order of these blocks is part of the random sequence.
    /// </summary>
    static List<AdditionalAbility> WornSpecials(Item item)
    {
        var specials = new List<AdditionalAbility>();
        bool isJewellery = item.itemType is RING or NECKLACE;
        if (isJewellery && item.rarity is EPIC or LEGENDARY or RELIC)
            specials.AddRange([Avoids("Stunned", Between(1, 3)), Avoids("Frozen", Between(1, 3)), Avoids("Knockdown", Between(1, 3))]);
        if (isJewellery && item.rarity is RARE or EPIC or LEGENDARY or RELIC)
            specials.AddRange([Avoids("Slowed", Between(2, 4)), Avoids("Burning", Between(2, 4))]);
        if ((isJewellery || item.itemType is SHIELD or CLOAK) && item.rarity is LEGENDARY or RELIC)
            specials.AddRange([PercentOfAllAttributes(GameRandom.Range(0.2f, 1.5f)), PercentOfAllSchools(GameRandom.Range(0.2f, 1.5f))]);
        if (isJewellery && item.rarity is EPIC or LEGENDARY or RELIC)
        {
            foreach (CharacterAttribute attribute in (CharacterAttribute[])[Strength, Dexterity, Intelligence, Constitution, Luck])
                specials.Add(Percent(attribute, GameRandom.Range(0.6f, 2f)));
            foreach (AbilityType school in (AbilityType[])[Air, Earth, Fire, Occultism, Water, Warfare])
                specials.Add(Percent(school, GameRandom.Range(0.6f, 2f)));
        }
        // The range grows with the level: at level 5 it runs from 20 to 40. For hats, armour and
        // gloves this is the only candidate, so they get exactly one special bonus from UNCOMMON
        // upwards.
        if (isJewellery || item.itemType is HAT or ARMOR or CLOAK or GLOVES)
            specials.Add(Health(GameRandom.Range(4 * item.level, 8 * item.level)));
        return specials;
    }

    /// <summary>Both bounds are inclusive.</summary>
    static int Between(int from, int to) => GameRandom.Range(from, to + 1);
}
