namespace Pell2;

/// <summary>
/// A premade hero for a quick start: text and picture of the class, the weapon that the figure holds, and the character. The figure keeps this
/// weapon if the player chooses another portrait.
/// </summary>
public sealed record PremadeHero(string classTerm, string silhouette, string inHand, Character character);

/// <summary>Premade heroes have spent as many points as a custom hero.</summary>
public static class PremadeHeroes
{
    public static List<PremadeHero> All() =>
    [
        new("UI/CLASS_MAGE", "Mage_silhouette_woman", "staff", Companions.Create(Texts.Get("UI/CLASS_MAGE_NAME"), "f_18", sex: 1, level: 1, xp: 0,
            strength: 50, dexterity: 50, intelligence: 90, constitution: 50, luck: 60,
            new() { [AbilityType.Air] = 10, [AbilityType.Water] = 30 }, nameof(ShieldOfNatureT1),
            nameof(WeaponAttack), nameof(Renewal), nameof(FreezingTouch), nameof(SpatialShift))),

        new("UI/CLASS_WARRIOR", "berserk_silhouette_man", "great-axe", Companions.Create(
            Texts.Get("UI/CLASS_WARRIOR_NAME"), "m_5", sex: 0, level: 1, xp: 0,
            strength: 75, dexterity: 50, intelligence: 50, constitution: 75, luck: 50,
            new() { [AbilityType.Warfare] = 30, [AbilityType.Earth] = 10 }, nameof(GuidanceT1),
            nameof(WeaponAttack), nameof(FistStrike), nameof(Boost), nameof(Accurate))),

        new("UI/CLASS_SHADOWMAGE", "shadowmage_silhouette_woman", "wand", Companions.Create(
            Texts.Get("UI/CLASS_SHADOWMAGE_NAME"), "f_23", sex: 1, level: 1, xp: 0,
            strength: 50, dexterity: 50, intelligence: 80, constitution: 65, luck: 55,
            new() { [AbilityType.Fire] = 20, [AbilityType.Earth] = 10, [AbilityType.Occultism] = 10 }, nameof(FortuneT1),
            nameof(WeaponAttack), nameof(FireBlaze), nameof(StoneFall), nameof(LifeLeech))),
    ];
}
