namespace Pell2;

public class BoostedImpact : BaseSkill
{
    public BoostedImpact()
    {
        abilityType = AbilityType.Occultism;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 7;
        actionCost = 4;
        image = "OCCULT_43";
        sound = "skills/boosted impact";
        effect = "BoostedImpact";
        Levels((20, 2), (30, 3), (40, 3), (50, 3));   // percent, turns
    }

    protected override void Act() => targetCharacter.AddStatusEffect(new StatusEffect.BoostedImpact
    {
        remainingTurn = (int)Level.value2,
        value1 = (int)Level.value1,
    });

    protected override object[] DescribedValues() => [Level.value1];
    public override string GetStatusDescription() => StatusLine<StatusEffect.BoostedImpact>(100, Level.value2);
}
