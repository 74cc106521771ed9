using static Pell2.BaseSkill.DamageType;
using static Pell2.CharacterPosition;
using static Pell2.EnemyClass;
using static Pell2.EnemyRace;
using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>
/// All kinds of enemies. The table sets their characteristics; their strength is calculated from the level. After a change, check the balance with
/// <c>./play --fights 1000</c>.
/// </summary>
public static class EnemyTemplates
{
    /// <summary>
    /// Strength increases weapon damage, intelligence spell damage, constitution health, and luck initiative. Each is a percentage of the attribute
    /// points for the level; together they are about 108. Weapon damage also grows with the level; 8 is average.
    /// </summary>
    sealed record Kind(EnemyClass Class, EnemyRace Race, CharacterPosition Row,
        int Strength, int Intelligence, int Constitution, int Luck, (BaseSkill.DamageType type, int damage)? Weapon, params string[] Skills)
    {
        /// <summary>
        /// In the order in which they are learned: two at level 1, and one more per level. Enemies with a weapon start with a weapon attack.
        /// </summary>
        public string[] Skills { get; } = Weapon == null ? Skills : [nameof(EnemyWeaponAttack), .. Skills];

        /// <summary>Factor for health, compared to other enemies of the same level.</summary>
        public float Toughness = 1;

        /// <summary>Also in percent. Usually 0, because dexterity gives more attacks per round, which is too much in elite worlds.</summary>
        public int Dexterity;

        public Dictionary<BaseSkill.DamageType, int> Resistances = [];
        public Item.AdditionalAbilityType[] Immunities = [];
    }

    static readonly Kind[] kinds =
    [
        //  class                race             row      str int con lck  weapon
        new(CultistFire,         Cultist,         Front,   25, 18, 41, 24, (PHYSICAL, 6),
            "EnemyFire", "EnemyFireCaster", "BurningTouch", "Heat") { Resistances = { [FIRE] = 25, [WATER] = -15 } },
        new(QuietElder,          Cultist,         Front,   25, 18, 41, 24, (PHYSICAL, 6),
            "EnemyFire", "EnemyFireCaster", "BurningTouch", "Heat") { Resistances = { [FIRE] = 25, [WATER] = -15 } },
        new(CultistWater,        Cultist,         Back,     6, 50, 20, 32, null,
            "EnemyWaterCaster", "Renewal", "EnemyWater", "Slow", "EnemyFreezing") { Resistances = { [WATER] = 25, [FIRE] = -15 } },
        new(ReaperWarrior,       Reaper,          Front,   34, 20, 24, 32, (PHYSICAL, 10),
            "Curse", "EnemyReaperFireball", "LifeLeech", "Whirlwind") { Toughness = 4.2f, Resistances = { [POISON] = 40, [FIRE] = -10 } },
        new(UndeadMageFire,      UndeadMage,      Back,     6, 52, 22, 28, null,
            "EnemyFireCaster", "EnemyFire", "BurningTouch", "FireBlaze", "EnemySummon") { Resistances = { [FIRE] = 30, [POISON] = 50 } },
        new(UndeadMageWater,     UndeadMage,      Back,     6, 52, 22, 28, null,
            "EnemyWaterCaster", "EnemyWater", "EnemyFreezing", "Slow", "EnemySummon") { Resistances = { [WATER] = 30, [POISON] = 50 } },

        new(SkeletonWarrior,     Skeleton,        Front,   36,  4, 44, 22, (PHYSICAL, 7),
            "EnemyWeaponAttack2", "RescueTouch", "FistStrike") { Resistances = { [POISON] = 50, [PHYSICAL] = 5 } },
        new(SkeletonArcherFire,  Skeleton,        Back,    30, 20, 20, 38, (FIRE, 8),
            "EnemyFire", "FireBlaze") { Resistances = { [POISON] = 50, [FIRE] = 20 } },
        new(SkeletonArcherWater, Skeleton,        Back,    30, 20, 20, 38, (WATER, 8),
            "EnemyWater", "EnemyFreezing") { Resistances = { [POISON] = 50, [WATER] = 20 } },
        new(SkeletonMage,        Skeleton,        Back,     4, 52, 28, 24, null,
            "EnemyPoisonCaster", "EnemyPoison", "Curse", "EnemySummon", "HealingBalm") { Toughness = 1.6f, Resistances = { [POISON] = 70 } },

        new(OrkWarrior,          Ork,             Front,   36,  4, 46, 19, (PHYSICAL, 9),
            "FistStrike", "Whirlwind") { Toughness = 1.1f, Resistances = { [PHYSICAL] = 8 } },
        new(OrkMage,             Ork,             Middle,   6, 54, 21, 27, null,
            "StoneFall", "ThunderboltStrike", "HealingBalm", "EnemyPoisonCaster") { Resistances = { [EARTH] = 25 } },
        new(DemonGuardWarrior,   DemonGuard,      Front,   36, 10, 41, 18, (AIR, 9),
            "EnemyDemonGuardLegAttack", "ShockingTouch")
            { Toughness = 1.25f, Resistances = { [FIRE] = 40, [WATER] = -20 }, Immunities = [ImmuneToBurning] },
        new(GolemStone,          Golem,           Front,   32,  6, 44, 20, (EARTH, 11),
            "StoneFall", "EarthshakerBlow", "EnemyWeaponAttack2")
            { Toughness = 2, Resistances = { [EARTH] = 60, [PHYSICAL] = 15, [POISON] = 100, [AIR] = -25 },
                Immunities = [ImmuneToKnockdown, ImmuneToBurning] },

        new(ElementalFire,       Elemental,       Middle,   6, 50, 24, 28, null,
            "EnemyFireCaster", "BurningTouch", "EnemyFire", "EnemyReaperFireball")
            { Resistances = { [FIRE] = 120, [WATER] = -40 }, Immunities = [ImmuneToBurning] },
        new(ElementalEarth,      Elemental,       Front,   24, 26, 38, 17, (EARTH, 9),
            "StoneFall", "FistStrike") { Resistances = { [EARTH] = 120, [AIR] = -40 }, Immunities = [ImmuneToKnockdown] },
        new(LizardRock,          Lizard,          Front,   34,  4, 42, 28, (PHYSICAL, 8),
            "StoneFall", "Boost") { Resistances = { [EARTH] = 30, [WATER] = -15 } },
        new(LizardThorny,        Lizard,          Front,   32,  8, 38, 32, (POISON, 7),
            "EnemyPoison", "EnemyPoisonCaster") { Resistances = { [POISON] = 60, [WATER] = -15 } },

        new(GhoulWarrior,        Ghoul,           Front,   36,  4, 34, 38, (PHYSICAL, 7),
            "EnemyPoison", "LifeLeech") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(GhoulMage,           Ghoul,           Back,     4, 54, 20, 30, null,
            "EnemyPoisonCaster", "Curse", "LifeLeech") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(GhoulArcher,         Ghoul,           Back,    34,  8, 20, 46, (POISON, 8),
            "EnemyPoisonCaster", "Accurate") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(EnemyClass.Mimic,    EnemyRace.Mimic, Front,   18,  4, 24,  6, (PHYSICAL, 14),
            "EnemyPoison", "Whirlwind")
            { Toughness = 4, Dexterity = 48, Resistances = { [PHYSICAL] = 10, [FIRE] = -25 }, Immunities = [ImmuneToKnockdown] },
    ];

    internal static IEnumerable<(EnemyClass kind, string[] skills)> Rows => kinds.Select(kind => (kind.Class, kind.Skills));

    static Kind Find(EnemyClass enemyClass) => Array.Find(kinds, kind => kind.Class == enemyClass)!;

    /// <summary>The class whose portrait represents a race.</summary>
    public static EnemyClass FirstOf(EnemyRace race) => Array.Find(kinds, kind => kind.Race == race)!.Class;

    public static EnemyRace RaceOf(EnemyClass enemyClass) => Find(enemyClass).Race;

    // ---- Strength by level ----

    /// <summary>Attribute points at level 1, and for each further level.</summary>
    const float BasePoints = 140, PointsPerLevel = 45;

    /// <summary>Factor for weapon damage at level 1, and its increase for each further level.</summary>
    const float BaseWeaponFactor = 1.88f, WeaponFactorPerLevel = 0.56f;

    /// <summary>Weapon damage varies by this share. It's small, so that players can tell whether a hero survives the next hit.</summary>
    const float WeaponSpread = 0.15f;

    /// <summary>Factors for the health, experience and damage of champions. The one for damage applies only against a party of four.</summary>
    const int ChampionXpFactor = 3;
    const float ChampionToughness = 2.5f, ChampionDamageFactor = 1.7f;

    const int SchoolPointsPerLevel = 5;

    /// <summary>
    /// Level of simple attacks and of <see cref="StoneFall"/>. Most other skills stay at level 1. The first enemies are weaker, because two of them
    /// in a surprise attack could kill a single hero before the first turn.
    /// </summary>
    static int DamageSkillLevelAt(int level) => level < 3 ? 2 : 5;

    /// <summary>Level of healing against a party of four. High enough that it pays to attack a healer first.</summary>
    const int HealingSkillLevel = 3;

    /// <summary>
    /// Makes Whirlwind the strongest attack of its users, so that their card names it. Because they have to save action points for it, the party can
    /// get ready.
    /// </summary>
    const int WhirlwindLevel = 2;

    /// <summary>Level from which the party has four heroes.</summary>
    const int FullPartyLevel = 4;

    /// <summary>
    /// Balances enemies against the usual party at their level: factors for attribute points, health and damage. With more damage, heroes would die
    /// before they can act; with more health, fights would take too long.
    /// </summary>
    static (float attributeFactor, float healthFactor, float damageFactor) BalanceFor(int level) => level switch
    {
        //                   points health   damage
        1                => (1,     0.5f,    0.6f),    // one or two heroes with hardly any gear
        < FullPartyLevel => (1,     0.3f,    0.95f),   // two or three heroes
        FullPartyLevel   => (1.15f, 0.76f,   1.1f),    // four heroes for the first time
        _                => (1.3f,  float.Lerp(0.76f, 1, FoundGearAt(level)), float.Lerp(1.1f, 1.25f, FoundGearAt(level))),
    };

    /// <summary>From 0 to 1: how far the party has replaced its common gear with what it has found and bought.</summary>
    static float FoundGearAt(int level) => Math.Clamp((level - 8) / 6f, 0, 1);

    /// <summary>Strengthens enemies in small groups against a party of four: minimum toughness, and a factor for damage.</summary>
    static (float toughness, float damageFactor) SmallGroupBonus(int groupSize) => groupSize switch
    {
        1 => (2.7f,  1.95f),
        2 => (1.38f, 1.6f),
        3 => (1.2f,  1.05f),
        _ => (1.15f, 0.85f),   // in large groups, enemies are tougher, but deal less damage
    };

    /// <summary>Experience points for defeating one enemy.</summary>
    static int XpAt(int level)
    {
        const int BeginnerBonusLevels = 6;   // lets players keep up who only follow the main story
        return 5 * level * level + 15 * level + 20 + 10 * Math.Min(level + 1, BeginnerBonusLevels);
    }

    /// <param name="groupSize">Number of enemies in the fight, including this one. A champion counts as two.</param>
    /// <param name="normalLevel">
    /// Level in the normal world, if it is another one. Experience depends on it, because elite worlds promise a percentage of the normal amount.
    /// </param>
    public static EnemyCharacterData Create(EnemyClass enemyClass, int level, EnemyRank rank = EnemyRank.Normal, int groupSize = 4, int? normalLevel = null)
    {
        int xpLevel = normalLevel ?? level;
        Kind kind = Find(enemyClass);
        bool isChampion = rank != EnemyRank.Normal;
        float toughness = kind.Toughness * (isChampion ? ChampionToughness : 1);
        var (attributeFactor, healthFactor, damageFactor) = BalanceFor(level);
        if (level >= FullPartyLevel)
        {
            var groupBonus = SmallGroupBonus(groupSize);
            // Tough enemies need less extra damage.
            damageFactor *= groupBonus.damageFactor > 1 ? Math.Max(1, groupBonus.damageFactor / toughness) : groupBonus.damageFactor;
            damageFactor *= isChampion ? ChampionDamageFactor : 1;
            toughness = Math.Max(toughness, groupBonus.toughness);
        }
        int growth = level - 1;
        float points = (BasePoints + PointsPerLevel * growth) * attributeFactor;
        float weaponFactor = (BaseWeaponFactor + WeaponFactorPerLevel * growth) * attributeFactor * damageFactor;
        string[] skills = [.. kind.Skills.Take(level + 1)];
        return new()
        {
            enemyClass = enemyClass,
            enemyRace = kind.Race,
            enemyRank = rank,
            enemyModel = $"{enemyClass}",
            characterPosition = kind.Row,
            level = level,
            xp = XpAt(xpLevel) * (isChampion ? ChampionXpFactor : 1),
            strength = (int)(AttributePoints(kind.Strength) * damageFactor),
            dexterity = AttributePoints(kind.Dexterity),
            intelligence = (int)(AttributePoints(kind.Intelligence) * damageFactor),
            constitution = (int)(AttributePoints(kind.Constitution) * toughness * healthFactor),
            luck = AttributePoints(kind.Luck),
            resistanceFire = Resistance(FIRE),
            resistanceWater = Resistance(WATER),
            resistanceAir = Resistance(AIR),
            resistanceEarth = Resistance(EARTH),
            resistancePoison = Resistance(POISON),
            resistancePhysical = Resistance(PHYSICAL),
            weaponDamages = kind.Weapon is { } weapon
                ? [new(weapon.type, ScaleDamage(weapon.damage * (1 - WeaponSpread)), ScaleDamage(weapon.damage * (1 + WeaponSpread)))] : [],
            additionalAbilities = [.. kind.Immunities.Select(immunity => new AdditionalAbility { additionalAbilityType = immunity })],
            enemyCharacterLearnedSkills = [.. skills.Select(skill => new EnemyCharacterLearnedSkills
            {
                skillClassName = skill,
                skillLevel = SkillManager.Catalogue.GetSkillByClassName(skill) switch
                {
                    EnemyStrike or StoneFall => DamageSkillLevelAt(level),
                    HealingBalm or Renewal when level >= FullPartyLevel => HealingSkillLevel,
                    Whirlwind => WhirlwindLevel,
                    _ => 1,
                },
            })],
            enemyCharacterAbilityLevels = [.. skills.Select(skill => SkillManager.Catalogue.GetSkillByClassName(skill)!.abilityType).Distinct()
                .Select(school => new EnemyCharacterAbilityLevels { abilityType = school, level = SchoolPointsPerLevel * level })],
            summonCharacterDatas = kind.Skills.Contains(nameof(EnemySummon))
                ? [Create(SkeletonWarrior, Math.Max(1, level - 1), normalLevel: Math.Max(1, xpLevel - 1))] : [],
        };

        int AttributePoints(int percent) => (int)MathF.Round(points * percent / 100f);
        int ScaleDamage(float damage) => (int)MathF.Round(damage * weaponFactor);
        int Resistance(BaseSkill.DamageType type) => kind.Resistances.GetValueOrDefault(type);
    }
}
