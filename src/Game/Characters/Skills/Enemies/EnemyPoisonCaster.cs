namespace Pell2;

public class EnemyPoisonCaster : EnemyStrike
{
    readonly SkillDamage poisonedBaseDamage = new(DamageType.POISON, 2, 5);

    public EnemyPoisonCaster() : base(0, 3, "Attack01")
    {
        effect = "EnemyPoisonCaster";
        isProjectile = true;
        Levels((100, 2), (70, 3), (90, 4));   // chance to poison, turns
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.POISON, 6, 12)]);

    protected override void Act()
    {
        base.Act();
        if (Succeeds(Level.value1))
            targetCharacter.AddStatusEffect(new StatusEffect.Poisoned
            {
                remainingTurn = (int)Level.value2,
                damagePerTurn = GetStatusEffectDamageFromAbilities(poisonedBaseDamage),
            });
    }
}
