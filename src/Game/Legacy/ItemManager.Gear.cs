using Pell2;
using static Pell2.GearWords;
using static Pell2.Item;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Legacy;

// Generates random gear. The order of random draws must not change.
public sealed partial class ItemManager
{
    static readonly ItemType[] kinds = [Weapon, HAT, ARMOR, BOOTS, RING, NECKLACE, SHIELD, CLOAK, BELT, GLOVES, BRACERS];

    /// <summary>Factors for defence and price, and the number of attributes with their range at level 5.</summary>
    sealed record Worth(float Defence, float Price, int Stats, int Low, int High);

    static Worth WorthOf(Rarity rarity) => rarity switch
    {
        POOR      => new(0.8f, 1,     0, 1,  2),
        COMMON    => new(1,    3.3f,  1, 1,  3),
        UNCOMMON  => new(1.1f, 5.1f,  2, 1,  3),
        RARE      => new(1.3f, 8.3f,  3, 2,  5),
        EPIC      => new(1.6f, 12.5f, 4, 2,  8),
        LEGENDARY => new(2,    15.6f, 6, 4,  11),
        RELIC     => new(2.5f, 41,    6, 11, 17),
        DIVINE or UNIQUE => new(1, 1, 0, 11, 17),
        _         => new(1,    1,     0, 0,  0),
    };

    public float GetAddedMultiplierForRarity(Rarity rarity) => WorthOf(rarity).Defence;
    public float GetSellValueMultiplierForRarity(Rarity rarity) => WorthOf(rarity).Price;
    public int GetStatCountForRarity(Rarity rarity) => WorthOf(rarity).Stats;

    public Item GenerateItemForLevel(int level, Rarity? forceRarity = null, ItemType? forceItemType = null, bool allowSockets = true,
        bool forceStockets = false)
    {
        ItemType kind = Pick(kinds);
        int roll = draw(0, 201);
        var item = new Item
        {
            isGenerated = true,
            itemType = forceItemType ?? kind,
            rarity = forceRarity ?? roll switch
                { >= 200 => LEGENDARY, >= 197 => EPIC, >= 191 => RARE, >= 181 => UNCOMMON, >= 41 => COMMON, _ => POOR },
            level = level,
        };
        if (allowSockets)
            item.numberOfSockets = DrawSockets(item.rarity, roll, forceStockets);
        DrawAppearance(item);
        AddStatsToItem(item, level);
        item.sellValue = level + (int)(WorthOf(item.rarity).Price * level) + (int)drawBetween(level, 2 * level)
            + item.addPower / 2 + item.addSpirit / 3 + item.addVitality / 3
            + (int)(item.addLuck / 1.5f) + (int)(item.addDexterity / 1.4f) + (int)(item.addDefense / 2.5f) + 5;
        return item;
    }

    int DrawSockets(Rarity rarity, int roll, bool isForced)
    {
        if (!isForced && draw(1, 101) < 91 || rarity == POOR)
            return 0;
        int luck = draw(1, 101);
        if (luck >= 96 && rarity is (EPIC or LEGENDARY))
            return 3;
        return roll >= 86 && rarity is (RARE or EPIC or LEGENDARY) ? 2 : 1;
    }

    /// <summary>Sets defence, picture and name in this order; for weapons picture, name and speed.</summary>
    void DrawAppearance(Item item)
    {
        int level = item.level;
        switch (item.itemType)
        {
            case Weapon:    Appearance(weaponImages, GenerateWeaponName); item.speed = 3.5f - drawBetween(0, 2); break;
            case HAT:       Armour(4, 10);  Appearance(hatImages, GenerateHatName);           break;
            case ARMOR:     Armour(15, 30); Appearance(chestImages, GenerateChestName);       break;
            case BOOTS:     Armour(4, 10);  Appearance(bootsImages, GenerateBootsName);       break;
            case RING:                      Appearance(ringImages, GenerateRingName);         break;
            case NECKLACE:                  Appearance(necklaceImages, GenerateNecklaceName); break;
            case SHIELD:    item.defense = draw(2 * level + 5, 2 * level + 12); Appearance(shieldImages, GenerateShieldName); break;
            case CLOAK:     Armour(4, 6);   Appearance(cloakImages, GenerateNecklaceName);    break;
            case BELT:      Armour(4, 10);  Appearance(beltImages, GenerateNecklaceName);     break;
            case GLOVES:    Armour(4, 10);  Appearance(glovesImages, GenerateNecklaceName);   break;
            case BRACERS:   Armour(4, 10);  Appearance(bracersImages, GenerateBracersName);   break;
        }

        void Armour(int from, int to) => item.defense = (int)(WorthOf(item.rarity).Defence * draw(2 * level + from, 2 * level + to));
        void Appearance(List<string> pictures, Func<string> name) => (item.image, item.name) = (Pick(pictures), name());
    }

    public Item AddStatsToItem(Item item, int level)
    {
        var (_, _, count, min, max) = WorthOf(item.rarity);
        (min, max) = ((int)MathF.Floor(level / 5f * min), (int)MathF.Ceiling(level / 5f * max));
        if (item.itemType is RING or NECKLACE)
            (count, min, max) = (Math.Max(1, count), Math.Max(1, min), Math.Max(1, max));

        List<Action<int>> pool =
        [
            value => item.addPower = value, value => item.addDexterity = value, value => item.addLuck = value,
            value => item.addDefense = value, value => item.addSpirit = value, value => item.addVitality = value,
        ];
        var chosen = new List<Action<int>>();
        for (int i = 0; i < count; i++)
        {
            Action<int> attribute = Pick(pool);
            chosen.Add(attribute);
            pool.Remove(attribute);
        }
        Action<int>? best = chosen.Count > 0 ? Pick(chosen) : null;
        foreach (Action<int> set in chosen)
        {
            int value = draw(min, max);
            set(set == best ? max + draw((int)(max * 0.3f), (int)(max * 0.5f)) : value - draw((int)(value * 0.2f), (int)(value * 0.3f)));
        }
        return item;
    }

    // ---- Names ----

    public string GenerateWeaponName() => $"{Pick(WeaponAdjectives)} {Pick(WeaponMaterials)} {Pick(WeaponNouns)}";

    public string GenerateHatName()
    {
        int pattern = draw(0, 3);
        if (pattern == 2)
            return $"{Pick(ArmourPrefixes)} {Pick(HatMaterials)} {Pick(HatBases)}";
        string suffix = PickSuffix();
        return pattern == 0 ? $"{Pick(HatBases)} of {suffix}" : $"{Pick(HatMaterials)} {Pick(HatBases)} of {suffix}";
    }

    public string GenerateChestName() => $"{Pick(ChestNouns)} of {Pick(OfPhrases)}";

    public string GenerateBootsName()
    {
        string suffix = PickSuffix();
        return $"{Pick(BootsBases)} of {suffix}";
    }

    public string GenerateRingName() => GenerateNecklaceName();
    public string GenerateNecklaceName() => $"{Pick(JewelleryNouns)} of {Pick(OfPhrases)}";
    public string GenerateShieldName() => $"{Pick(ShieldAdjectives)} {Pick(ShieldNouns)}";
    public string GenerateBracersName() => $"{Pick(ArmourPrefixes)} {Pick(BracersBases)} of {Pick(BracerOfPhrases)}";

    string PickSuffix() => $"{Pick(OfAdjectives)} {Pick(OfNouns)}";
}
