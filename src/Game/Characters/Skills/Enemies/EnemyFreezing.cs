namespace Pell2;

public class EnemyFreezing : BaseSkill
{
    public EnemyFreezing()
    {
        isEnemyOnlySkill = true;
        abilityType = AbilityType.Water;
        cooldown = 5;
        actionCost = 3;
        image = "WATER_1";
        enemyAnimationUsed = "Attack02";
        effect = "FreezingTouch";
        Levels(1, 2, 3, 4);   // turns
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.WATER, 8, 10)]);

    protected override void Act()
    {
        targetCharacter.HurtBySKill(this);
        targetCharacter.AddStatusEffect(new StatusEffect.Frozen { remainingTurn = (int)Level.value1 });
    }
}
