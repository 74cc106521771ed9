using static Pell2.BaseSkill.DamageType;

namespace Pell2;

/// <summary>Current time, and colours and names that many screens share.</summary>
public static class GlobalGameManager
{
    public static readonly Dictionary<AbilityType, string> abilityColors = new()
    {
        [AbilityType.Fire]      = "FF0000",
        [AbilityType.Water]     = "478AC5",
        [AbilityType.Air]       = "635FE2",
        [AbilityType.Earth]     = "AD6139",
        [AbilityType.Occultism] = "AB3BFF",
        [AbilityType.Warfare]   = "B9B9B9",
    };

    public static readonly Dictionary<BaseSkill.DamageType, string> damageTypeColors = new()
    {
        [PHYSICAL] = "B9B9B9",
        [FIRE]     = "FF0000",
        [WATER]    = "478AC5",
        [EARTH]    = "AD6139",
        [AIR]      = "837FFF",
        [POISON]   = "AB3BFF",
        [HEAL]     = "B9B9B9",
    };

    /// <summary>Colours of attributes: green above the base value, brown otherwise.</summary>
    public static readonly Colour green = Colour.Parse("1BD69C"), brown = Colour.Parse("DD6F00");

    /// <summary>Timers that must not depend on the time zone use UTC; daily ones use the player's local time.</summary>
    public static DateTime GetCurrentDateTime(bool isLocal) => isLocal ? Clock.LocalNow : Clock.UtcNow;

    /// <summary>Formats the remaining time as "01:59:59"; never negative.</summary>
    public static string Countdown(TimeSpan remaining) =>
        remaining <= TimeSpan.Zero ? "00:00:00" : $"{(int)remaining.TotalHours:D2}:{remaining.Minutes:D2}:{remaining.Seconds:D2}";

    /// <summary>The colour of names in combat messages.</summary>
    public static string GetCombatMessageColorForCharacterType(CharacterType type) => type == CharacterType.Player ? "FF9900" : "FF0000";

    public static string GetDamageTypeColor(BaseSkill.DamageType type) => damageTypeColors[type];

    public static string GetDamageTypeString(BaseSkill.DamageType type) => type switch
    {
        PHYSICAL => Texts.Get("UI/Physical"),
        FIRE     => Texts.Get("UI/Fire"),
        WATER    => Texts.Get("UI/Water"),
        EARTH    => Texts.Get("UI/Earth"),
        AIR      => Texts.Get("UI/Air"),
        POISON   => Texts.Get("UI/Poison"),
        HEAL     => Texts.Get("UI/Heal"),
        _        => "n/a",
    };

    /// <summary>"3 - 7 Fire damage", with the kind in its colour.</summary>
    public static string GetDamageText(BaseSkill.DamageType type, int min, int max) =>
        Texts.Get("UI/X_ELEMENT_DAMAGE", $"{min} - {max}", $"<color=#{GetDamageTypeColor(type)}>{GetDamageTypeString(type)}</color>");

    public static string GetResistanceString(BaseSkill.DamageType type) => type switch
    {
        FIRE   => Texts.Get("UI/Fire Resistance"),
        WATER  => Texts.Get("UI/Water Resistance"),
        EARTH  => Texts.Get("UI/Earth Resistance"),
        AIR    => Texts.Get("UI/Air Resistance"),
        POISON => Texts.Get("UI/Poison Resistance"),
        _      => "n/a",
    };

    public static string GetEnemyRaceTextByRace(EnemyRace race) => Texts.Get($"Enemy/{race}");
    public static string GetEnemyClassTextByClass(EnemyClass enemyClass) => Texts.Get($"Enemy/{enemyClass}");

    /// <summary>The name of the portrait.</summary>
    public static string GetEnemyAvatarImageByRace(EnemyRace race) => race.ToString();
    public static string GetEnemyAvatarImageByClass(EnemyClass enemyClass) => enemyClass.ToString();
}
