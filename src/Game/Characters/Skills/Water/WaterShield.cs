namespace Pell2;

public class WaterShield : BaseSkill
{
    public WaterShield()
    {
        abilityType = AbilityType.Water;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 5;
        actionCost = 4;
        image = "30";
        sound = "skills/water shield";
        effect = "WaterShield";
        Levels(2, 3, 4);   // turns
    }

    protected override void Act() =>
        targetCharacter.AddStatusEffect(new StatusEffect.WaterShield { remainingTurn = (int)Level.value1 });

    public override string GetStatusDescription() => StatusLine<StatusEffect.WaterShield>(100, Level.value1);
}
