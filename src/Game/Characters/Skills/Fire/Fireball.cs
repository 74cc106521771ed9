namespace Pell2;

/// <summary>Flies to one enemy and hits its whole row.</summary>
public class Fireball : BaseSkill
{
    readonly SkillDamage burningBaseDamage = new(DamageType.FIRE, 1, 4);

    public Fireball()
    {
        abilityType = AbilityType.Fire;
        tier = 2;
        cooldown = 10;
        actionCost = 7;
        image = "21";
        sound = "skills/fireball";
        startSound = "skills/fire flies";
        enemyAnimationUsed = "Attack03";
        effect = "Fireball";
        isProjectile = true;
        Levels((30, 2), (35, 2), (40, 3), (55, 3));   // chance to burn, turns
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.FIRE, 17, 22)]);

    protected override void Act() => HurtAndBurnRow(burningBaseDamage);

    public override string GetStatusDescription() => StatusLine<StatusEffect.Burning>(Level.value1, Level.value2);
}
