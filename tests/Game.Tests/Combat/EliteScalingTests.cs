namespace Game.Tests;

public class EliteScalingTests
{
    static EnemyCharacterData Template() => new()
    {
        strength = 50, dexterity = 30, intelligence = 10, constitution = 40, luck = 20, xp = 100, level = 55, resistanceFire = 190,
        enemyCharacterLearnedSkills = [new() { skillClassName = "EnemyPoisonCaster", skillLevel = 1 }],
        enemyCharacterAbilityLevels = [new() { abilityType = AbilityType.Fire, level = 5 }, new() { abilityType = AbilityType.Air }],
    };

    [TestCase(0, "50 30 10 40 20", 100, 55, 190, 1, 5)]
    [TestCase(1, "184 110 37 147 74", 120, 60, 195, 2, 15)]
    [TestCase(4, "550 330 111 441 221", 150, 60, 200, 1, 75)]
    [TestCase(10, "1550 930 311 1241 621", 210, 60, 200, 1, 225)]
    public void EnemiesGetStrongerInHarderWorlds(int tier, string attributes, int xp, int level, int fire, int skillLevel, int ability)
    {
        EnemyCharacterData template = Template(), scaled = new EliteScaling(tier).GetDifficultyDependentEnemyCharacterData(template);
        Assert.That($"{scaled.strength} {scaled.dexterity} {scaled.intelligence} {scaled.constitution} {scaled.luck}", Is.EqualTo(attributes));
        Assert.That((scaled.xp, scaled.level, scaled.resistanceFire), Is.EqualTo((xp, level, fire)));
        Assert.That(scaled.enemyCharacterLearnedSkills[0].skillLevel, Is.EqualTo(skillLevel));
        Assert.That(scaled.enemyCharacterAbilityLevels.Select(row => row.level), Is.EqualTo(new[] { ability, 0 }));
        Assert.That(template.enemyCharacterLearnedSkills[0].skillLevel, Is.EqualTo(1), "The template must not be changed.");
    }

    [TestCase(0, 10, 20, "11-22")]
    [TestCase(1, 100, 100, "200-221")]   // in single precision, 120 percent is slightly more
    public void WeaponDamageRisesInHarderWorlds(int tier, int min, int max, string expected)
    {
        SkillDamage damage = new EliteScaling(tier).GetDiffDepWeaponAttack([new(BaseSkill.DamageType.PHYSICAL, min, max)]).Single();
        Assert.That($"{damage.damageMin}-{damage.damageMax}", Is.EqualTo(expected));
    }

    [TestCase(2, 37, 49)]
    [TestCase(10, 250, 525)]
    public void ExperienceIsRoundedUp(int tier, int xp, int scaled) => Assert.That(new EliteScaling(tier).GetDiffDepXp(xp), Is.EqualTo(scaled));

    /// <summary>The list of elite worlds promises a percentage. There, beginners start from a higher level, and the strongest enemies from a lower one.</summary>
    [TestCase(1, 1)]
    [TestCase(9, 26)]
    public void EnemiesAndThoseTheySummonGiveThePromisedExperience(int world, int level)
    {
        var encounter = new CombatDataSo { enemyGroups = [new() { kind = EnemyClass.SkeletonMage, level = level }] };
        EnemyCharacterData normal = encounter.GetEnemyData(0)[0], elite = encounter.GetEnemyData(world)[0];
        Assert.That((PercentOf(normal, elite), PercentOf(normal.summonCharacterDatas[0], elite.summonCharacterDatas[0])),
            Is.EqualTo((100 + EliteScaling.GetDiffDepXpPercentage(world), 100 + EliteScaling.GetDiffDepXpPercentage(world))));

        int PercentOf(EnemyCharacterData normal, EnemyCharacterData elite) => new EliteScaling(world).GetDiffDepXp(elite.xp) * 100 / normal.xp;
    }
}
