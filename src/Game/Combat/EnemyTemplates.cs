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
    /// points for the level; together they are about 108. Weapon damage also grows with the level; 6 to 10 is average.
    /// </summary>
    sealed record Kind(EnemyClass Class, EnemyRace Race, CharacterPosition Row,
        int Strength, int Intelligence, int Constitution, int Luck, ItemDamage? Weapon, params string[] Skills)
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
        new(CultistFire,         Cultist,         Front,   28, 21, 33, 24, new(PHYSICAL, 6, 10),
            "EnemyFire", "EnemyFireCaster", "BurningTouch", "Heat") { Resistances = { [FIRE] = 25, [WATER] = -15 } },
        new(CultistWater,        Cultist,         Back,    14, 30, 34, 29, null,
            "EnemyWaterCaster", "EnemyWater", "Renewal", "Slow", "EnemyFreezing") { Resistances = { [WATER] = 25, [FIRE] = -15 } },
        new(ReaperWarrior,       Reaper,          Front,   34, 20, 24, 32, new(PHYSICAL, 8, 13),
            "EnemyWeaponAttack2", "Curse", "EnemyReaperFireball", "LifeLeech") { Toughness = 4.2f, Resistances = { [POISON] = 40, [FIRE] = -10 } },
        new(UndeadMageFire,      UndeadMage,      Back,     6, 42, 32, 27, null,
            "EnemyFireCaster", "EnemyFire", "BurningTouch", "FireBlaze", "EnemySummon")
            { Toughness = 1.65f, Resistances = { [FIRE] = 30, [POISON] = 50 } },
        new(UndeadMageWater,     UndeadMage,      Back,     6, 42, 32, 27, null,
            "EnemyWaterCaster", "EnemyWater", "EnemyFreezing", "Slow", "EnemySummon")
            { Toughness = 1.65f, Resistances = { [WATER] = 30, [POISON] = 50 } },

        new(SkeletonWarrior,     Skeleton,        Front,   36,  4, 44, 22, new(PHYSICAL, 5, 9),
            "EnemyWeaponAttack2", "RescueTouch", "FistStrike") { Resistances = { [POISON] = 50, [PHYSICAL] = 5 } },
        new(SkeletonArcherFire,  Skeleton,        Back,    30, 18, 24, 41, new(FIRE, 5, 8),
            "EnemyFire", "EnemyWeaponAttack2", "FireBlaze") { Resistances = { [POISON] = 50, [FIRE] = 20 } },
        new(SkeletonArcherWater, Skeleton,        Back,    30, 18, 24, 41, new(WATER, 5, 8),
            "EnemyWater", "EnemyWeaponAttack2", "EnemyFreezing") { Resistances = { [POISON] = 50, [WATER] = 20 } },
        new(SkeletonMage,        Skeleton,        Back,     4, 48, 32, 22, null,
            "EnemyPoisonCaster", "EnemyPoison", "Curse", "EnemySummon", "HealingBalm") { Toughness = 2.7f, Resistances = { [POISON] = 70 } },

        new(OrkWarrior,          Ork,             Front,   36,  4, 46, 19, new(PHYSICAL, 8, 12),
            "EnemyWeaponAttack2", "FistStrike", "EarthshakerBlow") { Toughness = 1.25f, Resistances = { [PHYSICAL] = 8 } },
        new(OrkMage,             Ork,             Middle,   8, 34, 38, 28, null,
            "StoneFall", "ThunderboltStrike", "HealingBalm", "EnemyPoisonCaster") { Resistances = { [EARTH] = 25 } },
        new(DemonGuardWarrior,   DemonGuard,      Front,   36, 10, 41, 18, new(AIR, 6, 10),
            "EnemyDemonGuardLegAttack", "ShockingTouch", "EnemyWeaponAttack2")
            { Toughness = 1.4f, Resistances = { [FIRE] = 40, [WATER] = -20 }, Immunities = [ImmuneToBurning] },
        new(GolemStone,          Golem,           Front,   32,  6, 44, 20, new(EARTH, 9, 14),
            "StoneFall", "EarthshakerBlow", "EnemyWeaponAttack2")
            { Toughness = 2, Resistances = { [EARTH] = 60, [PHYSICAL] = 15, [POISON] = 100, [AIR] = -25 },
                Immunities = [ImmuneToKnockdown, ImmuneToBurning] },

        new(ElementalFire,       Elemental,       Middle,   8, 36, 32, 35, null,
            "EnemyFireCaster", "BurningTouch", "EnemyFire", "EnemyReaperFireball")
            { Toughness = 1.2f, Resistances = { [FIRE] = 120, [WATER] = -40 }, Immunities = [ImmuneToBurning] },
        new(ElementalEarth,      Elemental,       Front,   24, 26, 38, 17, new(EARTH, 7, 11),
            "StoneFall", "EnemyWeaponAttack2", "EarthshakerBlow") { Resistances = { [EARTH] = 120, [AIR] = -40 }, Immunities = [ImmuneToKnockdown] },
        new(LizardRock,          Lizard,          Front,   34,  4, 42, 28, new(PHYSICAL, 6, 9),
            "EnemyWeaponAttack2", "StoneFall", "Boost") { Resistances = { [EARTH] = 30, [WATER] = -15 } },
        new(LizardThorny,        Lizard,          Front,   32,  8, 38, 32, new(POISON, 5, 8),
            "EnemyPoison", "EnemyWeaponAttack2", "EnemyPoisonCaster") { Resistances = { [POISON] = 60, [WATER] = -15 } },

        new(GhoulWarrior,        Ghoul,           Front,   36,  4, 34, 38, new(PHYSICAL, 6, 9),
            "EnemyPoison", "EnemyWeaponAttack2", "LifeLeech") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(GhoulMage,           Ghoul,           Back,     6, 42, 30, 32, null,
            "EnemyPoisonCaster", "Curse", "LifeLeech", "EnemyPoison", "ElementalVulnerability") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(GhoulArcher,         Ghoul,           Back,    34,  8, 34, 35, new(POISON, 5, 8),
            "EnemyPoisonCaster", "EnemyWeaponAttack2", "Accurate") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(EnemyClass.Mimic,    EnemyRace.Mimic, Front,   18,  4, 24,  6, new(PHYSICAL, 12, 18),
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

    /// <summary>Factors for the health, experience and damage of champions. The one for damage applies only against a party of four.</summary>
    const int ChampionToughness = 3, ChampionXpFactor = 3;
    const float ChampionDamageFactor = 1.15f;

    const int SchoolPointsPerLevel = 5;

    /// <summary>
    /// Level of skills that only deal damage. Skills with status effects stay at level 1. The first enemies are weaker, because two of them in a
    /// surprise attack could kill a single hero before the first turn.
    /// </summary>
    static int DamageSkillLevelAt(int level) => level < 3 && GameManager.instance is not { currentEliteModeLevel: > 0 } ? 2 : 5;

    /// <summary>Highest enemy level of the main story. Enemies above it are found in the arena, and get a bonus in levels.</summary>
    const int LastStoryLevel = 12;
    const float ArenaLevelBonus = 2.5f;

    /// <summary>Levels above the first, including the bonus in the arena.</summary>
    static float GrowthAt(int level) => level - 1 + (level > LastStoryLevel ? ArenaLevelBonus : 0);

    /// <summary>Level from which the party has four heroes.</summary>
    const int FullPartyLevel = 4;

    /// <summary>
    /// Balances enemies against the usual party at their level: factors for attribute points, health and damage. Fights should be short, so enemies
    /// have little health and deal much damage.
    /// </summary>
    static (float attributeFactor, float healthFactor, float damageFactor) BalanceFor(int level) => level switch
    {
        //                   points health   damage
        1                => (1,     0.45f,   1.05f),   // one hero
        < FullPartyLevel => (1,     0.2f,    0.9f),    // two or three heroes
        FullPartyLevel   => (1.15f, 0.5f,    1),       // four heroes for the first time
        _                => (1.3f,  0.56f,   1),
    };

    /// <summary>Strengthens enemies in small groups against a party of four: minimum toughness, and a factor for damage.</summary>
    static (float toughness, float damageFactor) SmallGroupBonus(int groupSize) => groupSize switch
    {
        1 => (2.7f,  1.95f),
        2 => (1.38f, 1.6f),
        3 => (1.1f,  1.15f),
        _ => (1.08f, 0.9f),   // in large groups, each enemy deals less damage
    };

    /// <summary>Experience points for defeating one enemy.</summary>
    static int XpAt(int level)
    {
        const int BeginnerBonusLevels = 6;   // lets players keep up who only follow the main story
        return 5 * level * level + 15 * level + 20 + 10 * Math.Min(level + 1, BeginnerBonusLevels);
    }

    /// <param name="groupSize">Number of enemies in the fight, including this one. A champion counts as two.</param>
    public static EnemyCharacterData Create(EnemyClass enemyClass, int level, EnemyRank rank = EnemyRank.Normal, int groupSize = 4)
    {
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
        float growth = GrowthAt(level);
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
            xp = XpAt(level) * (isChampion ? ChampionXpFactor : 1),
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
            weaponDamages = kind.Weapon is { } weapon ? [new(weapon.damageType, ScaleDamage(weapon.damageMin), ScaleDamage(weapon.damageMax))] : [],
            additionalAbilities = [.. kind.Immunities.Select(immunity => new AdditionalAbility { additionalAbilityType = immunity })],
            enemyCharacterLearnedSkills = [.. skills.Select(skill => new EnemyCharacterLearnedSkills
            {
                skillClassName = skill,
                skillLevel = SkillManager.Catalogue.GetSkillByClassName(skill) is EnemyStrike or StoneFall ? DamageSkillLevelAt(level) : 1,
            })],
            enemyCharacterAbilityLevels = [.. skills.Select(skill => SkillManager.Catalogue.GetSkillByClassName(skill)!.abilityType).Distinct()
                .Select(school => new EnemyCharacterAbilityLevels { abilityType = school, level = SchoolPointsPerLevel * level })],
            summonCharacterDatas = kind.Skills.Contains(nameof(EnemySummon)) ? [Create(SkeletonWarrior, Math.Max(1, level - 1))] : [],
        };

        int AttributePoints(int percent) => (int)MathF.Round(points * percent / 100f);
        int ScaleDamage(int damage) => (int)MathF.Round(damage * weaponFactor);
        int Resistance(BaseSkill.DamageType type) => kind.Resistances.GetValueOrDefault(type);
    }
}
