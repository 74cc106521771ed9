namespace Pell2;

public class Accurate : BaseSkill
{
    public Accurate()
    {
        abilityType = AbilityType.Earth;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 7;
        actionCost = 3;
        image = "23";
        sound = "skills/accurate";
        effect = "Accurate";
        Levels((25, 3, 10), (35, 4, 15), (40, 5, 20));   // chance to hit, turns, chance of a critical hit
    }

    protected override void Act() => targetCharacter.AddStatusEffect(new StatusEffect.Accurate
    {
        remainingTurn = (int)Level.value2,
        value1 = (int)Level.value1,
        value2 = (int)Level.value3,
    });

    protected override object[] DescribedValues() => [Level.value1, Level.value3];
    public override string GetStatusDescription() => StatusLine<StatusEffect.Accurate>(100, Level.value2);
}
