namespace Pell2;

/// <summary>Catalogue of all skills and talents, which never change. Other classes refer to them by class name.</summary>
public class SkillManager
{
    public static readonly SkillManager Catalogue = new();

    readonly List<BaseSkill> allSkill =
    [
        new WeaponAttack(), new FireShield(), new BurningTouch(), new FireBlaze(), new Heat(), new Haste(), new Fireball(),
        new WaterShield(), new Renewal(), new FreezingTouch(), new Slow(), new Insulate(), new FrostLock(),
        new ThunderboltStrike(), new ShockingTouch(), new SpatialShift(), new AeroCleansing(), new PoisonShield(),
        new Accurate(), new StoneFall(), new Armored(), new StonePush(), new ElementalVulnerability(), new Curse(),
        new BoostedImpact(), new LifeLeech(), new Resurrect(), new FistStrike(), new EarthshakerBlow(), new HealingBalm(),
        new Boost(), new RescueTouch(), new Whirlwind(), new EnemyPoison(), new EnemyFire(), new EnemyWater(),
        new EnemyWaterCaster(), new EnemyReaperFireball(), new EnemyFreezing(), new EnemyFireCaster(),
        new EnemyDemonGuardLegAttack(), new EnemyPoisonCaster(), new EnemyWeaponAttack(), new EnemyWeaponAttack2(),
        new EnemySummon(), new StepForward(), new StepBack(),
    ];

    readonly List<BaseTalent> allTalents =
    [
        new FortuneT1(), new FortuneT2(), new GuidanceT1(), new GuidanceT2(), new ShieldOfNatureT1(), new ShieldOfNatureT2(),
        new WillpowerT1(), new WillpowerT2(), new WillpowerT3(), new ResilienceT1(), new ResilienceT2(), new ResilienceT3(),
        new MarksmanT1(), new MarksmanT2(), new MarksmanT3(), new SwordMasteryT1(), new SwordMasteryT2(), new SwordMasteryT3(),
        new WandMasteryT1(), new WandMasteryT2(), new WandMasteryT3(), new DemolisherT1(), new DemolisherT2(),
        new DemolisherT3(), new SecretSenseT1(), new SecretSenseT2(),
    ];

    /// <summary>In the order of display.</summary>
    public IReadOnlyList<BaseSkill> GetAllSkill() => allSkill;
    public IReadOnlyList<BaseTalent> GetAllTalents() => allTalents;
    public int GetNumberOfSkills() => allSkill.Count;

    /// <summary>The shared skill from the catalogue. Call <see cref="BaseSkill.For"/> to get the skill of a character.</summary>
    public BaseSkill? GetSkillByClassName(string skillClassName) => allSkill.Find(skill => skill.className == skillClassName);
    public BaseTalent? GetTalentByClassName(string talentClassName) => allTalents.Find(talent => talent.className == talentClassName);

    public static bool IsUseableOutsideOfCombat(string skillClassName) => skillClassName == nameof(Resurrect);
}
