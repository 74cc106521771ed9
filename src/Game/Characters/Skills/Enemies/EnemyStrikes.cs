namespace Pell2;

/// <summary>Enemy skills that only deal damage.</summary>
public abstract class EnemyStrike : BaseSkill
{
    protected EnemyStrike(int cooldown, int actionCost, string animation, string sound = "")
    {
        isEnemyOnlySkill = true;
        abilityType = AbilityType.Occultism;
        this.cooldown = cooldown;
        this.actionCost = actionCost;
        image = "SpellBook01_84";
        enemyAnimationUsed = animation;
        this.sound = sound;
    }

    protected override void Act() => targetCharacter.HurtBySKill(this);
}

public class EnemyPoison() : EnemyStrike(2, 2, "Attack03", EnemyBlow)
{
    /// <summary>Not scaled by the values of the user.</summary>
    public override List<SkillDamage> GetDamage() => [new(DamageType.POISON, 10, 15)];
}

public class EnemyFire() : EnemyStrike(2, 2, "Attack03", EnemyBlow)
{
    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.FIRE, 5, 7)]);
}

public class EnemyWater() : EnemyStrike(2, 2, "Attack02", EnemyBlow)
{
    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.WATER, 4, 9)]);
}

public class EnemyDemonGuardLegAttack() : EnemyStrike(3, 4, "Attack03")
{
    public override List<SkillDamage> GetDamage() =>
        ApplyScaleValues([new(DamageType.POISON, 6, 12), new(DamageType.PHYSICAL, 10, 15)]);
}

public class EnemyWaterCaster : EnemyStrike
{
    public EnemyWaterCaster() : base(0, 3, "Attack01", "skills/water bolt")
    {
        startSound = "skills/water flies";
        effect = "EnemyWaterCaster";
        isProjectile = true;
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.WATER, 4, 9)]);
}

public class EnemyFireCaster : EnemyStrike
{
    public EnemyFireCaster() : base(0, 3, "Attack01", "skills/fireball")
    {
        startSound = "skills/fire flies";
        abilityType = AbilityType.Fire;
        effect = "Fireball";
        isProjectile = true;
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.FIRE, 6, 9)]);
}
