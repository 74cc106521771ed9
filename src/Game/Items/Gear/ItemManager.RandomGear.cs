/*
 * Generates random gear, its armour and damage, and random gold. GenerateItemForLevel draws a type
 * and a rarity, fills armour, image, name and damage from the matching row of gearKinds, and then
 * lets GearBonuses add the bonuses. Later steps read the type, rarity and level that earlier ones
 * stored in the item. The draws come from GameRandom, so an item can be repeated only by making
 * the same calls in the same order from the same seed.
 */
using static Pell2.BaseSkill.DamageType;
using static Pell2.GearNames;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;
using static Pell2.ItemPictures;

namespace Pell2;

// Loot and the stock of traders are generated again from saved seeds. Never change the number or order of random draws, even if a result isn't used.

public partial class ItemManager
{
    /// <summary>A type of random gear. Its armour is twice the item's level plus a random value from ArmorFrom to ArmorTo.</summary>
    sealed record GearKind(Item.ItemType Type, string[] Images, Func<Item.Rarity, string> Name, int ArmorFrom = 0, int ArmorTo = 0);

    /// <summary>
    /// GenerateItemForLevel picks a row by random index, so the order of rows counts. Rows without
    /// an armour range, which are jewellery and weapons, keep ArmorTo at 0 and skip the armour
    /// draw. Four of the 14 rows are weapons.
    /// </summary>
    static readonly GearKind[] gearKinds =
    [
        new(ARMOR,           chestImages,           GenerateChestName,    15, 29),
        new(BELT,            beltImages,            GenerateNecklaceName,  4,  9),
        new(BOOTS,           bootsImages,           GenerateBootsName,     4,  9),
        new(BRACERS,         bracersImages,         GenerateBracersName,   4,  9),
        new(CLOAK,           cloakImages,           GenerateNecklaceName,  4,  5),
        new(GLOVES,          glovesImages,          GenerateNecklaceName,  4,  9),
        new(HAT,             hatImages,             GenerateHatName,       4,  9),
        new(NECKLACE,        necklaceImages,        GenerateNecklaceName),
        new(RING,            ringImages,            GenerateRingName),
        new(SHIELD,          shieldImages,          GenerateShieldName,    5, 11),
        new(Weapon,          weaponImages,          _ => GenerateWeaponName()),
        new(WeaponBow,       bowImages,             _ => GenerateWeaponName()),
        new(WeaponTwoHanded, weaponTwoHandedImages, _ => GenerateWeaponName()),
        new(WeaponWand,      wandImages,            _ => GenerateWeaponName()),
    ];

    /// <summary>
    /// GearBonuses lists the same five types with POISON before WATER. Since picks go by position,
    /// neither list can be reordered to match the other.
    /// </summary>
    static readonly BaseSkill.DamageType[] elements = [AIR, EARTH, FIRE, WATER, POISON];

    /// <summary>Gear has no sockets before the party has learned about them.</summary>
    public Func<bool> areSocketsKnown = () => false;

    /// <summary>Creates random gear. Forced values are drawn as well, to keep the number of random draws.</summary>
    public Item GenerateItemForLevel(int level, Item.Rarity? forceRarity = null, Item.ItemType? forceItemType = null,
        bool allowSockets = true, bool forceSockets = false, bool isArenaItem = false)
    {
        Item.ItemType type = GameRandom.Pick(gearKinds).Type;
        type = forceItemType ?? type;
        // Gives 0 to 200. Of these 201 values, 41 are POOR, 140 COMMON, 10 UNCOMMON, 6 RARE, 3
        // EPIC and only 200 itself LEGENDARY. The roll is kept because DrawSockets uses it too,
        // even if the rarity is forced.
        int rarityRoll = GameRandom.Range(0, 201);
        Item.Rarity rarity = forceRarity ?? RarityFor(rarityRoll);
        var item = new Item
        {
            isGenerated = true,
            isArenaItem = isArenaItem,
            itemType = type,
            itemAttributeScale = type switch
            {
                Weapon or WeaponBow or WeaponTwoHanded => CharacterAttribute.Strength,
                WeaponWand => CharacterAttribute.Intelligence,
                _ => CharacterAttribute.None,
            },
            rarity = rarity,
            numberOfSockets = allowSockets && areSocketsKnown() ? DrawSockets(rarity, rarityRoll, forceSockets) : 0,
            level = level,
        };

        // A forced type without a row gets no armour, image, name or damage, but still receives
        // bonuses below.
        if (Array.Find(gearKinds, kind => kind.Type == type) is { } gear)
        {
            if (gear.ArmorTo > 0)
                item.armor = DrawArmor(gear, level, rarity);
            item.image = GameRandom.Pick(gear.Images);
            item.name = gear.Name(rarity);
            if (IsWeapon(type))
                item.itemDamages = GetDamageForGeneratedItem(item);
        }
        // This call must come first, as it creates the ability list that the special bonuses
        // extend.
        GearBonuses.AddAttributesToItem(item);
        GearBonuses.AddResistancesToItem(item);
        GearBonuses.AddSpecialAdditionalAttributesToItem(item);
        return item;
    }

    public static bool IsWeapon(Item.ItemType type) => type is Weapon or WeaponBow or WeaponWand or WeaponTwoHanded;

    static Item.Rarity RarityFor(int roll) => roll switch
    {
        >= 200 => LEGENDARY,
        >= 197 => EPIC,
        >= 191 => RARE,
        >= 181 => UNCOMMON,
        >= 41 => COMMON,
        _ => POOR,
    };

    static int DrawSockets(Item.Rarity rarity, int rarityRoll, bool isForced)
    {
        // Without force, 10 of 100 draws go on. Force skips this draw but not the rarity
        // condition, so gear below RARE has no sockets either way.
        if (!isForced && GameRandom.Range(1, 101) < 91 || rarity < RARE)
            return 0;
        // The draw comes before the rarity check, so RARE gear uses it up as well. Three sockets
        // need 96 to 100.
        if (GameRandom.Range(1, 101) >= 96 && rarity is EPIC or LEGENDARY)
            return 3;
        // A rarity that was rolled as RARE or better implies a roll of at least 191, which gives
        // two sockets. One socket results if the rarity was forced and the roll is below 86, or
        // for a RELIC.
        return rarityRoll >= 86 && rarity is RARE or EPIC or LEGENDARY ? 2 : 1;
    }

    static int DrawArmor(GearKind gear, int level, Item.Rarity rarity)
    {
        // The upper bound is exclusive, hence the + 1. Chest armour of level 5 draws 25 to 39; as
        // RARE, 39 becomes 48.75 and is cut to 48. Shields keep the plain roll whatever their
        // rarity.
        int roll = GameRandom.Range(2 * level + gear.ArmorFrom, 2 * level + gear.ArmorTo + 1);
        return gear.Type == SHIELD ? roll : (int)MathF.Floor(GetAddedMultiplierForRarity(rarity) * roll);
    }

    /// <summary>
    /// COMMON has no arm of its own and gets the neutral 1, as do rarities not listed.
    /// </summary>
    public static float GetAddedMultiplierForRarity(Item.Rarity rarity) => rarity switch
    {
        POOR => 0.8f,
        UNCOMMON => 1.1f,
        RARE => 1.25f,
        EPIC => 1.45f,
        LEGENDARY => 1.65f,
        RELIC => 1.85f,
        _ => 1,
    };

    /// <summary>Damage of the weapon type, scaled by level and rarity. Some weapons have additional elemental damage.</summary>
    public static List<ItemDamage> GetDamageForGeneratedItem(Item item)
    {
        // These two results are dropped, but the draws advance the sequence for whatever follows.
        GameRandom.Range(7, 9);
        GameRandom.Range(11, 13);
        // Only the matching arm is evaluated, with two draws. The lower value of a wand is always
        // 6, yet its draw still counts.
        var (min, max) = item.itemType switch
        {
            WeaponBow       => (GameRandom.Range(8, 11), GameRandom.Range(12, 17)),
            WeaponWand      => (GameRandom.Range(6, 7),  GameRandom.Range(8, 10)),
            WeaponTwoHanded => (GameRandom.Range(9, 12), GameRandom.Range(13, 16)),
            _               => (GameRandom.Range(7, 9),  GameRandom.Range(11, 13)),
        };
        BaseSkill.DamageType type = item.itemType == WeaponWand ? GameRandom.Pick(elements) : PHYSICAL;

        float multiplier = GetAddedMultiplierForRarity(item.rarity);
        // At level 1 the scaled part is 0, so rarity has no effect yet. A RARE one-handed weapon
        // of level 10 with base 8 to 12 gets about 40.03 and 68.02, rounded up to 41 and 69.
        float exactMin = multiplier * ((item.level - 1) / 2.81f * min) + min;
        float exactMax = multiplier * ((item.level - 1) / 2.41f * max) + max;
        List<ItemDamage> damages = [new(type, (int)MathF.Ceiling(exactMin), (int)MathF.Ceiling(exactMax))];

        // True for 15 of 100 draws. The draw stands before the rarity check, so weapons below
        // UNCOMMON make it too.
        if (GameRandom.Range(0, 100) <= 14 && item.rarity >= UNCOMMON)
        {
            // Derived from the values before rounding: 40.03 and 68.02 give 4 and 7. The lower
            // limits 1 and 2 keep weak weapons from adding zero damage.
            int extraMin = Math.Max(1, (int)MathF.Floor(exactMin / 8.45f)), extraMax = Math.Max(2, (int)MathF.Floor(exactMax / 9.35f));
            damages.Add(new(GameRandom.Pick(elements), extraMin, extraMax));
        }
        return damages;
    }

    // ---- Random drops ----

    public List<Item> GenerateRandomDropsForLevel(int level, Item.Rarity? forceRarity = null) => [GenerateItemForLevel(level, forceRarity)];

    /// <summary>
    /// 21 of 100 draws give gold, and only then is the amount drawn. At level 3 it is 15 to 29.
    /// </summary>
    public int GenerateRandomGoldForLevel(int level) => GameRandom.Range(1, 101) >= 80 ? GameRandom.Range(5 * level, 10 * level) : 0;

    /// <summary>
    /// Always gives gold, but less than a lucky random drop: 9 to 17 at level 3.
    /// </summary>
    public int GetGoldForLevel(int level) => GameRandom.Range(3 * level, 6 * level);

    /// <summary>Any item from the catalogue, including keys and the items that only represent rewards.</summary>
    public Item GenerateDrop() => GameRandom.Pick(items);
}
