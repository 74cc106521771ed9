namespace Pell2;

public class FistStrike : BaseSkill
{
    public FistStrike()
    {
        cooldown = 4;
        actionCost = 5;
        image = "1";
        sound = "skills/fist";
        enemyAnimationUsed = "Attack03";
        effect = "FistStrike";
        strikesAfterSeconds = 0.13f;
        Levels((1, 8, 13), (1, 10, 14), (2, 12, 15), (2, 14, 17));   // turns of the knockdown, minimum and maximum damage
    }

    public override List<SkillDamage> GetDamage() =>
        ApplyScaleValues([new(DamageType.PHYSICAL, (int)Level.value2, (int)Level.value3)]);

    protected override void Act()
    {
        targetCharacter.HurtBySKill(this);
        targetCharacter.AddStatusEffect(new StatusEffect.Knockdown { remainingTurn = (int)Level.value1 });
    }

    public override string GetStatusDescription() => StatusLine<StatusEffect.Knockdown>(100, Level.value1);
}
