/*
 * Composes a name for each kind of random gear from the lists in GearWords. Up to UNCOMMON, hats,
 * boots, rings, shields and bracers get a ready name or bare noun, while higher rarities combine
 * several words; weapons, chests and necklaces ignore rarity. Interpolated strings evaluate from
 * left to right, so the order of the words is also the order of draws, except where a phrase is
 * drawn beforehand.
 */
using static Pell2.GearWords;

namespace Pell2;

/// <summary>Names of random gear, such as "Frozen Helm of Broken Kings". They aren't translated.</summary>
static class GearNames
{
    // The number and order of random draws must not change: gear is generated again from saved seeds.

    public static string GenerateWeaponName()
    {
        // Gives 1 or 2, so about half the names lack a material: "Ancient Reaver" or "Ancient Iron
        // Reaver".
        bool isShort = GameRandom.Range(1, 3) == 1;
        string adjective = Pick(WeaponAdjectives);
        return isShort ? $"{adjective} {Pick(WeaponNouns)}" : $"{adjective} {Pick(WeaponMaterials)} {Pick(WeaponNouns)}";
    }

    public static string GenerateHatName(Item.Rarity rarity) => IsPlain(rarity) ? Pick(HatNames) : ArmourName(HatMaterials, HatBases);

    public static string ArmourName(string[] materials, string[] nouns)
    {
        int pattern = GameRandom.Range(0, 3);
        if (pattern == 2)
            return $"{Pick(ArmourPrefixes)} {Pick(materials)} {Pick(nouns)}";
        // Drawn before the material and noun, although it ends the name. Moving it into the string
        // would change the order of draws.
        string ofPhrase = OfPhrase();
        return pattern == 0 ? $"{Pick(nouns)} of {ofPhrase}" : $"{Pick(materials)} {Pick(nouns)} of {ofPhrase}";
    }

    public static string GenerateChestName(Item.Rarity rarity) => $"{Pick(ChestNouns)} of {Pick(OfPhrases)}";

    public static string GenerateBootsName(Item.Rarity rarity)
    {
        if (IsPlain(rarity))
            return Pick(BootsNames);
        string ofPhrase = OfPhrase();
        return $"{Pick(BootsBases)} of {ofPhrase}";
    }

    public static string GenerateRingName(Item.Rarity rarity) => IsPlain(rarity) ? Pick(RingNames) : GenerateNecklaceName(rarity);

    /// <summary>Also used for cloaks, belts and gloves.</summary>
    public static string GenerateNecklaceName(Item.Rarity rarity) => $"{Pick(JewelleryNouns)} of {Pick(OfPhrases)}";

    public static string GenerateShieldName(Item.Rarity rarity) =>
        IsPlain(rarity) ? Pick(ShieldNames) : $"{Pick(ShieldAdjectives)} {Pick(ShieldNouns)}";

    public static string GenerateBracersName(Item.Rarity rarity) =>
        IsPlain(rarity) ? Pick(BracersBases) : $"{Pick(ArmourPrefixes)} {Pick(BracersBases)} of {Pick(BracerOfPhrases)}";

    /// <summary>
    /// Compares the order of the enum, so inserting a rarity there can change which names are
    /// plain.
    /// </summary>
    static bool IsPlain(Item.Rarity rarity) => rarity <= Item.Rarity.UNCOMMON;
    public static string OfPhrase() => $"{Pick(OfAdjectives)} {Pick(OfNouns)}";
    static string Pick(string[] words) => GameRandom.Pick(words);
}
