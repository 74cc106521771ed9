namespace Pell2;

/// <summary>Surrounds an ally with stones that stop damage.</summary>
public class Armored : BaseSkill
{
    public Armored()
    {
        abilityType = AbilityType.Earth;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 7;
        actionCost = 4;
        image = "31";
        sound = "skills/armored";
        effect = "Armored";
        Levels((3, 30), (4, 40), (5, 50));   // turns, number of stones before scaling
    }

    protected override void Act() => targetCharacter.AddStatusEffect(new StatusEffect.Armored
    {
        remainingTurn = (int)Level.value1,
        value1 = ApplyScaleValueForStatus((int)Level.value2),
    });

    protected override object[] DescribedValues() => [Level.value2];
    public override string GetStatusDescription() => StatusLine<StatusEffect.Armored>(100, Level.value1);
}
