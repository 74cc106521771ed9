namespace Pell2;

/// <summary>Hits all characters in the target's row.</summary>
public class EnemyReaperFireball : BaseSkill
{
    readonly SkillDamage burningBaseDamage = new(DamageType.FIRE, 2, 5);

    public EnemyReaperFireball()
    {
        isEnemyOnlySkill = true;
        abilityType = AbilityType.Fire;
        tier = 2;
        cooldown = 3;
        actionCost = 5;
        image = "21";
        sound = "skills/fireball";
        startSound = "skills/fire flies";
        enemyAnimationUsed = "Attack03";
        effect = "Fireball";
        isProjectile = true;
        Levels((50, 2), (70, 3), (90, 4));   // chance to burn, turns
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.FIRE, 13, 19)]);

    protected override void Act() => HurtAndBurnRow(burningBaseDamage);
}
