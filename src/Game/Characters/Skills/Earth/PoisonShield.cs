namespace Pell2;

public class PoisonShield : BaseSkill
{
    public PoisonShield()
    {
        abilityType = AbilityType.Earth;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 5;
        actionCost = 3;
        image = "EARTH_31";
        sound = "skills/poison shield";
        effect = "PoisonShield";
        Levels(2, 3, 4);   // turns
    }

    protected override void Act() =>
        targetCharacter.AddStatusEffect(new StatusEffect.PoisonShield { remainingTurn = (int)Level.value1 });

    public override string GetStatusDescription() => StatusLine<StatusEffect.PoisonShield>(100, Level.value1);
}
