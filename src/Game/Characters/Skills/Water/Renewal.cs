namespace Pell2;

/// <summary>Heals immediately, and then every turn.</summary>
public class Renewal : BaseSkill
{
    readonly SkillDamage healBase = new(DamageType.HEAL, 1, 4);

    public Renewal()
    {
        abilityType = AbilityType.Water;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 4;
        actionCost = 4;
        image = "34";
        sound = "skills/renewal";
        enemyAnimationUsed = "Attack03";
        effect = "Renewal";
        Levels(2, 3, 4);   // turns
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.HEAL, 10, 11)]);
    public override SkillDamage GetStatusEffectDamageFromAbilities(SkillDamage baseDamage) => PerTick(baseDamage, 0.012, 0.016, 3.25);

    protected override void Act()
    {
        targetCharacter.AddStatusEffect(new StatusEffect.Renewal
        {
            remainingTurn = (int)Level.value1,
            healPerTurn = GetStatusEffectDamageFromAbilities(healBase),
        });
        targetCharacter.HealBySKill(this);
    }

    public override string GetStatusDescription() => StatusLine<StatusEffect.Renewal>(100, Level.value1);
}
