using static Pell2.BaseSkill.DamageType;
using static Pell2.CharacterPosition;
using static Pell2.EnemyClass;
using static Pell2.EnemyRace;
using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>
/// Every kind of enemy. A row says what one is like; how strong it is follows from its level. After a change, see what
/// <c>./play --fights 1000</c> says.
/// </summary>
public static class EnemyTemplates
{
    /// <summary>
    /// Shares of its attributes in percent: strength, dexterity, intelligence, constitution, luck. What its weapon does at level 1. And its
    /// skills in the order in which it learns them: two at first, and one more each level.
    /// </summary>
    sealed record Kind(EnemyClass Class, EnemyRace Race, CharacterPosition Row,
        int Strength, int Dexterity, int Intelligence, int Constitution, int Luck, ItemDamage? Weapon, params string[] Skills)
    {
        /// <summary>How much more it can take than others of its level.</summary>
        public float Toughness = 1;
        public Dictionary<BaseSkill.DamageType, int> Resistances = [];
        public Item.AdditionalAbilityType[] Immunities = [];
        public EnemyClass? Summons;
    }

    static readonly Kind[] kinds =
    [
        //  class              race        row     str dex int con lck  weapon
        new(CultistFire,       Cultist,    Front,   28, 14, 26, 26,  6, new(PHYSICAL, 6, 10),
            "EnemyWeaponAttack", "EnemyFire", "EnemyFireCaster", "BurningTouch", "Heat") { Resistances = { [FIRE] = 25, [WATER] = -15 } },
        new(CultistWater,      Cultist,    Back,     8, 16, 40, 28,  8, null,
            "EnemyWaterCaster", "EnemyWater", "Renewal", "Slow", "EnemyFreezing") { Resistances = { [WATER] = 25, [FIRE] = -15 } },
        new(ReaperWarrior,     Reaper,     Front,   34, 16, 20, 24,  6, new(PHYSICAL, 8, 13),
            "EnemyWeaponAttack", "EnemyWeaponAttack2", "Curse", "EnemyReaperFireball", "LifeLeech") { Toughness = 3.5f, Resistances = { [POISON] = 40, [FIRE] = -10 } },
        new(UndeadMageFire,    UndeadMage, Back,     6, 16, 42, 28,  8, null,
            "EnemyFireCaster", "EnemyFire", "BurningTouch", "FireBlaze", "EnemySummon") { Toughness = 1.5f, Resistances = { [FIRE] = 30, [POISON] = 50 }, Summons = SkeletonWarrior },
        new(UndeadMageWater,   UndeadMage, Back,     6, 16, 42, 28,  8, null,
            "EnemyWaterCaster", "EnemyWater", "EnemyFreezing", "Slow", "EnemySummon") { Toughness = 1.5f, Resistances = { [WATER] = 30, [POISON] = 50 }, Summons = SkeletonWarrior },

        new(SkeletonWarrior,   Skeleton,   Front,   36, 14,  4, 40,  6, new(PHYSICAL, 5, 9),
            "EnemyWeaponAttack", "EnemyWeaponAttack2", "RescueTouch", "FistStrike") { Resistances = { [POISON] = 50, [PHYSICAL] = 5 } },
        new(SkeletonArcherFire, Skeleton,  Back,    30, 22, 18, 24,  6, new(FIRE, 5, 8),
            "EnemyWeaponAttack", "EnemyFire", "EnemyWeaponAttack2", "FireBlaze") { Resistances = { [POISON] = 50, [FIRE] = 20 } },
        new(SkeletonArcherWater, Skeleton, Back,    30, 22, 18, 24,  6, new(WATER, 5, 8),
            "EnemyWeaponAttack", "EnemyWater", "EnemyWeaponAttack2", "EnemyFreezing") { Resistances = { [POISON] = 50, [WATER] = 20 } },
        new(SkeletonMage,      Skeleton,   Back,     6, 16, 40, 32,  6, null,
            "EnemyPoisonCaster", "EnemyPoison", "Curse", "EnemySummon", "HealingBalm") { Resistances = { [POISON] = 70 }, Summons = SkeletonWarrior },

        new(OrkWarrior,        Ork,        Front,   36, 10,  4, 44,  6, new(PHYSICAL, 6, 10),
            "EnemyWeaponAttack", "EnemyWeaponAttack2", "FistStrike", "Boost", "Whirlwind") { Toughness = 1.3f, Resistances = { [PHYSICAL] = 8 } },
        new(OrkMage,           Ork,        Middle,   8, 14, 38, 34,  6, null,
            "StoneFall", "HealingBalm", "Boost", "EnemyPoisonCaster", "Curse") { Resistances = { [EARTH] = 25 } },
        new(DemonGuardWarrior, DemonGuard, Front,   36, 12, 10, 38,  4, new(PHYSICAL, 6, 10),
            "EnemyWeaponAttack", "EnemyDemonGuardLegAttack", "EnemyWeaponAttack2", "EarthshakerBlow") { Toughness = 1.4f, Resistances = { [FIRE] = 40, [WATER] = -20 }, Immunities = [ImmuneToBurning] },
        new(GolemStone,        Golem,      Front,   32,  6,  6, 42, 14, new(EARTH, 9, 14),
            "EnemyWeaponAttack", "StoneFall", "EarthshakerBlow", "EnemyWeaponAttack2")
            { Toughness = 2, Resistances = { [EARTH] = 60, [PHYSICAL] = 15, [POISON] = 100, [AIR] = -25 }, Immunities = [ImmuneToKnockdown, ImmuneToBurning] },

        new(ElementalFire,     Elemental,  Middle,   8, 18, 36, 32,  6, null,
            "EnemyFireCaster", "BurningTouch", "EnemyFire", "EnemyReaperFireball") { Resistances = { [FIRE] = 120, [WATER] = -40 }, Immunities = [ImmuneToBurning] },
        new(ElementalEarth,    Elemental,  Front,   24,  8, 26, 38,  4, new(EARTH, 6, 9),
            "EnemyWeaponAttack", "StoneFall", "Armored", "EarthshakerBlow") { Resistances = { [EARTH] = 120, [AIR] = -40 }, Immunities = [ImmuneToKnockdown] },
        new(LizardRock,        Lizard,     Front,   34, 18,  4, 38,  6, new(PHYSICAL, 6, 9),
            "EnemyWeaponAttack", "EnemyWeaponAttack2", "StoneFall", "Boost") { Resistances = { [EARTH] = 30, [WATER] = -15 } },
        new(LizardThorny,      Lizard,     Front,   32, 22,  8, 32,  6, new(POISON, 5, 8),
            "EnemyWeaponAttack", "EnemyPoison", "EnemyWeaponAttack2", "EnemyPoisonCaster") { Resistances = { [POISON] = 60, [WATER] = -15 } },

        new(GhoulWarrior,      Ghoul,      Front,   36, 20,  4, 34,  6, new(PHYSICAL, 6, 9),
            "EnemyWeaponAttack", "EnemyPoison", "EnemyWeaponAttack2", "LifeLeech") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(GhoulMage,         Ghoul,      Back,     6, 16, 42, 30,  6, null,
            "EnemyPoisonCaster", "Curse", "LifeLeech", "EnemyPoison", "ElementalVulnerability") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(GhoulArcher,       Ghoul,      Back,    34, 24,  8, 28,  6, new(POISON, 5, 9),
            "EnemyWeaponAttack", "EnemyPoisonCaster", "EnemyWeaponAttack2", "Accurate") { Resistances = { [POISON] = 60, [FIRE] = -20 } },
        new(EnemyClass.Mimic,  EnemyRace.Mimic, Front, 40, 20, 10, 24, 6, new(PHYSICAL, 20, 29),
            "EnemyWeaponAttack", "EnemyPoison", "EnemyWeaponAttack2", "FistStrike") { Toughness = 4.5f, Resistances = { [PHYSICAL] = 10, [FIRE] = -25 }, Immunities = [ImmuneToKnockdown] },
    ];

    internal static IEnumerable<(EnemyClass kind, string[] skills)> Rows => kinds.Select(kind => (kind.Class, kind.Skills));

    static Kind Find(EnemyClass enemyClass) => Array.Find(kinds, kind => kind.Class == enemyClass)!;

    /// <summary>Whoever stands for a race in pictures.</summary>
    public static EnemyClass FirstOf(EnemyRace race) => Array.Find(kinds, kind => kind.Race == race)!.Class;

    public static EnemyRace RaceOf(EnemyClass enemyClass) => Find(enemyClass).Race;

    // ---- How strong one is ----

    /// <summary>At this level all four heroes have come together.</summary>
    const int FourHeroesFrom = 4;

    /// <summary>How much stronger enemies are from then on, and as much again a level later.</summary>
    const float MoreAgainstFour = 0.15f;

    /// <summary>So far the journey leads. In the arena there is more, and heroes who have seen all gear grow more slowly.</summary>
    const int LastOfTheRoad = 12;
    const float GrowthInTheArena = 0.8f;

    /// <summary>What the attributes share at level 1, and what each further level adds.</summary>
    const float FirstPoints = 140, PointsEachLevel = 45;

    /// <summary>What each further level adds to a weapon, as a share of its damage at level 1.</summary>
    const float WeaponEachLevel = 0.3f;

    /// <summary>How many times as much a champion takes, and is worth. Once there are four heroes, he also hits harder.</summary>
    const int ChampionToughness = 2, ChampionBounty = 3;
    const float ChampionFury = 1.4f;

    const int SchoolLevelsEachLevel = 5;

    /// <summary>Levels gained since the first, as far as they count.</summary>
    static float GrowthAt(int level) => Math.Min(level, LastOfTheRoad) - 1 + GrowthInTheArena * Math.Max(0, level - LastOfTheRoad);

    /// <summary>How much one can take at least that stands in for those who are missing.</summary>
    static float ToughnessIn(int company) => company switch { 1 => 2.2f, 2 => 1.6f, 3 => 1.15f, _ => 1 };

    /// <summary>The experience for defeating one.</summary>
    static int BountyAt(int level)
    {
        const int BeginnersLuck = 6;   // whoever only follows the main road would fall behind otherwise
        return 5 * level * level + 15 * level + 20 + 10 * Math.Min(level + 1, BeginnersLuck);
    }

    /// <param name="company">How many meet the party, itself included; a champion counts for two.</param>
    public static EnemyCharacterData Create(EnemyClass enemyClass, int level, EnemyRank rank = EnemyRank.Normal, int company = 4)
    {
        Kind kind = Find(enemyClass);
        bool isChampion = rank != EnemyRank.Normal;
        float toughness = kind.Toughness * (isChampion ? ChampionToughness : 1), fury = 1;
        if (level >= FourHeroesFrom)
        {
            float missing = Math.Max(1, ToughnessIn(company) / toughness);
            toughness *= missing;
            fury = isChampion ? ChampionFury * missing : missing;
        }
        float growth = GrowthAt(level), againstFour = 1 + MoreAgainstFour * Math.Clamp(level - FourHeroesFrom + 1, 0, 2);
        float points = (FirstPoints + PointsEachLevel * growth) * againstFour;
        float weaponGrowth = (1 + WeaponEachLevel * growth) * againstFour * fury;
        string[] skills = [.. kind.Skills.Take(level + 1)];
        return new()
        {
            enemyClass = enemyClass,
            enemyRace = kind.Race,
            enemyRank = rank,
            enemyModel = $"{enemyClass}",
            characterPosition = kind.Row,
            level = level,
            xp = BountyAt(level) * (isChampion ? ChampionBounty : 1),
            strength = (int)(Share(kind.Strength) * fury),
            dexterity = Share(kind.Dexterity),
            intelligence = (int)(Share(kind.Intelligence) * fury),
            constitution = (int)(Share(kind.Constitution) * againstFour * toughness),
            luck = Share(kind.Luck),
            resistanceFire = Resistance(FIRE),
            resistanceWater = Resistance(WATER),
            resistanceAir = Resistance(AIR),
            resistanceEarth = Resistance(EARTH),
            resistancePoison = Resistance(POISON),
            resistancePhysical = Resistance(PHYSICAL),
            weaponDamages = kind.Weapon is { } weapon ? [new(weapon.damageType, Grown(weapon.damageMin), Grown(weapon.damageMax))] : [],
            additionalAbilities = [.. kind.Immunities.Select(immunity => new AdditionalAbility { additionalAbilityType = immunity })],
            enemyCharacterLearnedSkills = [.. skills.Select(skill => new EnemyCharacterLearnedSkills { skillClassName = skill, skillLevel = 1 })],
            enemyCharacterAbilityLevels = [.. skills.Select(skill => SkillManager.Catalogue.GetSkillByClassName(skill)!.abilityType).Distinct()
                .Select(school => new EnemyCharacterAbilityLevels { abilityType = school, level = SchoolLevelsEachLevel * level })],
            summonCharacterDatas = kind.Summons is { } helper ? [Create(helper, Math.Max(1, level - 1))] : [],
        };

        int Share(int percent) => (int)MathF.Round(points * percent / 100f);
        int Grown(int damage) => (int)MathF.Round(damage * weaponGrowth);
        int Resistance(BaseSkill.DamageType type) => kind.Resistances.GetValueOrDefault(type);
    }
}
