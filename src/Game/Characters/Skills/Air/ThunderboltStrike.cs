namespace Pell2;

public class ThunderboltStrike : BaseSkill
{
    public ThunderboltStrike()
    {
        abilityType = AbilityType.Air;
        cooldown = 5;
        actionCost = 5;
        image = "9";
        sound = "skills/thunderbolt";
        enemyAnimationUsed = "Attack03";
        effect = "ThunderboltStrike";
        Levels((30, 1), (35, 1), (40, 2));   // chance to stun, turns
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.AIR, 15, 18)]);

    protected override void Act()
    {
        targetCharacter.HurtBySKill(this);
        TryToSet(new StatusEffect.Stunned { remainingTurn = (int)Level.value2 }, Level.value1);
    }

    public override string GetStatusDescription() => StatusLine<StatusEffect.Stunned>(Level.value1, Level.value2);
}
