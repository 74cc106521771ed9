using Pell2;
using static MinigameClicker.ItemWords;
using static Pell2.GearWords;

namespace MinigameClicker;

/// <summary>Random names such as "Runed Ironbark Greathammer". Not translated.</summary>
static class ItemNames
{
    public static string GenerateSwordName() => WeaponName(SwordNames, WeaponAdjectives, WeaponMaterials, WeaponNouns);

    /// <summary>Also for axes.</summary>
    public static string GenerateHammerName() => WeaponName(HammerNames, HammerAdjectives, HammerMaterials, HammerNouns);

    public static string GenerateHelmetName() => GearNames.ArmourName(HatMaterials, HatBases);
    public static string GenerateGloveName() => GearNames.ArmourName(ArmourMaterials, GloveNouns);
    public static string GeneratePantName() => GearNames.ArmourName(ArmourMaterials, PantNouns);

    public static string GenerateBootName()
    {
        string suffix = GearNames.OfPhrase();
        return $"{GameRandom.Pick(BootsBases)} of {suffix}";
    }

    public static string GenerateRingName() => $"{GameRandom.Pick(RingNouns)} of {GameRandom.Pick(OfPhrases)}";

    static string WeaponName(string[] names, string[] adjectives, string[] materials, string[] nouns) => GameRandom.Range(0, 3) switch
    {
        0 => GameRandom.Pick(names),
        1 => $"{GameRandom.Pick(adjectives)} {GameRandom.Pick(nouns)}",
        _ => $"{GameRandom.Pick(adjectives)} {GameRandom.Pick(materials)} {GameRandom.Pick(nouns)}",
    };
}
