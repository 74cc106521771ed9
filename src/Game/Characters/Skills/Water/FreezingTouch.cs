namespace Pell2;

public class FreezingTouch : BaseSkill
{
    public FreezingTouch()
    {
        abilityType = AbilityType.Water;
        allowedCharacterPositions = [CharacterPosition.Front];
        cooldown = 5;
        actionCost = 3;
        image = "WATER_1";
        sound = "skills/freezing touch";
        enemyAnimationUsed = "Attack03";
        effect = "FreezingTouch";
        Levels(   // chance to freeze, turns
            (40, 2),
            new(50, 2) { additionalMinDamage = 3, additionalMaxDamage = 5 },
            new(60, 3) { additionalMinDamage = 6, additionalMaxDamage = 9 },
            new(70, 3) { additionalMinDamage = 12, additionalMaxDamage = 18 });
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.WATER, 8, 10)]);

    protected override void Act()
    {
        targetCharacter.HurtBySKill(this);
        TryToSet(new StatusEffect.Frozen { remainingTurn = (int)Level.value2 }, Level.value1);
    }

    public override string GetStatusDescription() => StatusLine<StatusEffect.Frozen>(Level.value1, Level.value2);
}
