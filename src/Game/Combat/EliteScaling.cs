namespace Pell2;

/// <summary>How much stronger enemies are in an elite world. Level 0 is the normal world.</summary>
public class EliteScaling(int eliteModeLevel)
{
    record Tier(int XpPercentage, int AdditionalLevel, int AttributePool, int AbilityFactor, int Resistance, int WeaponMin, int WeaponMax,
        int MinBaseLevel, int MaxBaseLevel);

    static readonly Tier[] tiers =
    [
        //  xp % level attributes ability x resistance weapon min %, max %, base level from, to
        new(  0,   0,      0,      1,        0,          10,     10,      0,       60),
        new( 20,   8,    400,      3,        5,         100,    120,      8,       45),
        new( 30,  15,    750,      6,       10,         200,    220,      9,       36),
        new( 40,  20,   1000,      9,       15,         300,    320,      9,       34),
        new( 50,  30,   1500,     15,       20,         450,    480,      7,       26),
        new( 60,  40,   2000,     20,       25,         550,    580,      7,       16),
        new( 70,  50,   2500,     25,       26,         650,    680,      5,       13),
        new( 80,  60,   3000,     30,       27,         750,    780,      5,        9),
        new( 90,  70,   3500,     35,       28,         850,    880,      4,        8),
        new(100,  80,   4000,     40,       29,         950,    980,      4,        4),
        new(110,  90,   4500,     45,       30,        1050,   1080,      4,        4),
    ];

    static readonly Tier unknownTier = new(0, 0, 0, 10, 0, 0, 0, 0, 60);

    static Tier Get(int level) => level >= 0 && level < tiers.Length ? tiers[level] : unknownTier;

    public static int GetDiffDepXpPercentage(int eliteModeLevel) => Get(eliteModeLevel).XpPercentage;
    public static int GetDiffDepAdditionalLevel(int eliteModeLevel) => Get(eliteModeLevel).AdditionalLevel;

    readonly Tier tier = Get(eliteModeLevel);

    /// <summary>
    /// Level of an enemy before it is strengthened: spreads the levels 0 to 60 over the range of this world. The weakest enemies start from a higher
    /// level, because a party that has finished the story would defeat them with its first attacks. The strongest ones start from a lower level, or no
    /// party could survive their damage.
    /// </summary>
    public int GetBaseLevel(int level) => tier.MinBaseLevel + (tier.MaxBaseLevel - tier.MinBaseLevel) * level / 60;

    public int GetDiffDepXp(int baseXp) => (int)MathF.Ceiling(baseXp * (tier.XpPercentage / 100f) + baseXp);
    public int GetDiffDepLevel(int baseLevel) => Math.Min(60, baseLevel + tier.AdditionalLevel);
    public int GetDiffDepResistance(int baseResistance) => Math.Min(200, baseResistance + tier.Resistance);
    public int GetDiffDepAbility(int baseAbility) => baseAbility * tier.AbilityFactor;

    public List<SkillDamage> GetDiffDepWeaponAttack(List<SkillDamage> baseDamages) => baseDamages.ConvertAll(damage => new SkillDamage(
        damage.damageType,
        damage.damageMin + (int)MathF.Ceiling(tier.WeaponMin / 100f * damage.damageMin),
        damage.damageMax + (int)MathF.Ceiling(tier.WeaponMax / 100f * damage.damageMax)));

    /// <summary>A copy with the values of this elite level. Weapon damage is scaled later, when an attack hits.</summary>
    public EnemyCharacterData GetDifficultyDependentEnemyCharacterData(EnemyCharacterData enemy)
    {
        int sum = enemy.strength + enemy.dexterity + enemy.intelligence + enemy.constitution + enemy.luck;
        EnemyCharacterData copy = enemy.Copy();
        copy.xp = GetDiffDepXp(enemy.xp);
        copy.level = GetDiffDepLevel(enemy.level);
        copy.strength = RaiseAttribute(enemy.strength);
        copy.dexterity = RaiseAttribute(enemy.dexterity);
        copy.intelligence = RaiseAttribute(enemy.intelligence);
        copy.constitution = RaiseAttribute(enemy.constitution);
        copy.luck = RaiseAttribute(enemy.luck);
        copy.resistanceFire = GetDiffDepResistance(enemy.resistanceFire);
        copy.resistanceWater = GetDiffDepResistance(enemy.resistanceWater);
        copy.resistanceAir = GetDiffDepResistance(enemy.resistanceAir);
        copy.resistanceEarth = GetDiffDepResistance(enemy.resistanceEarth);
        copy.resistancePoison = GetDiffDepResistance(enemy.resistancePoison);
        copy.resistancePhysical = GetDiffDepResistance(enemy.resistancePhysical);
        copy.enemyCharacterLearnedSkills = enemy.enemyCharacterLearnedSkills.ConvertAll(skill => new EnemyCharacterLearnedSkills
        {
            skillClassName = skill.skillClassName,
            skillLevel = GetSkillLevel(skill),
        });
        copy.enemyCharacterAbilityLevels = enemy.enemyCharacterAbilityLevels.ConvertAll(ability => new EnemyCharacterAbilityLevels
        {
            abilityType = ability.abilityType,
            level = GetDiffDepAbility(ability.level),
        });
        return copy;

        // Distributes the attribute pool in the ratio of the enemy's own attributes.
        int RaiseAttribute(int attribute) => sum == 0 ? attribute : (int)MathF.Ceiling(tier.AttributePool * ((float)attribute / sum) + attribute);
    }

    int GetSkillLevel(EnemyCharacterLearnedSkills skill)
    {
        int raisedLevel = skill.skillLevel + eliteModeLevel;
        return raisedLevel < SkillManager.Catalogue.GetSkillByClassName(skill.skillClassName)?.GetMaxLevel() ? raisedLevel : skill.skillLevel;
    }
}
