namespace Pell2;

/// <summary>Which skill sounds like what. Skills without a row are silent.</summary>
static class SkillSounds
{
    public const string EnemyBlow = "skills/enemy blow", TeleportBlast = "skills/fist";

    static readonly Dictionary<string, string> effects = Table(
        ("accurate",                "Accurate"),
        ("fire shield",             "FireShield"),
        ("burning touch",           "BurningTouch"),
        ("fireball",                "FireBlaze Fireball EnemyReaperFireball EnemyFireCaster"),
        ("heat",                    "Heat"),
        ("haste",                   "Haste"),
        ("water shield",            "WaterShield"),
        ("renewal",                 "Renewal"),
        ("freezing touch",          "FreezingTouch"),
        ("slow",                    "Slow"),
        ("insulate",                "Insulate"),
        ("frost lock",              "FrostLock"),
        ("thunderbolt",             "ThunderboltStrike"),
        ("shocking touch",          "ShockingTouch"),
        ("push",                    "SpatialShift StonePush"),
        ("cleansing",               "AeroCleansing"),
        ("poison shield",           "PoisonShield"),
        ("stone fall",              "StoneFall"),
        ("armored",                 "Armored"),
        ("elemental vulnerability", "ElementalVulnerability"),
        ("curse",                   "Curse"),
        ("boosted impact",          "BoostedImpact"),
        ("life leech",              "LifeLeech"),
        ("fist",                    "FistStrike"),
        ("earthshaker",             "EarthshakerBlow"),
        ("healing balm",            "HealingBalm"),
        ("boost",                   "Boost"),
        ("rescue touch",            "RescueTouch"),
        ("enemy blow",              "EnemyPoison EnemyFire EnemyWater"),
        ("water bolt",              "EnemyWaterCaster"));

    static readonly Dictionary<string, string> starts = Table(
        ("fire flies",  "Fireball EnemyReaperFireball EnemyFireCaster"),
        ("water flies", "EnemyWaterCaster"));

    static Dictionary<string, string> Table(params (string sound, string skills)[] rows) =>
        rows.SelectMany(row => row.skills.Split(' ').Select(skill => (skill, "skills/" + row.sound))).ToDictionary();

    public static string? Effect(string skillClassName) => effects.GetValueOrDefault(skillClassName);
    public static string? Start(string skillClassName) => starts.GetValueOrDefault(skillClassName);
}
