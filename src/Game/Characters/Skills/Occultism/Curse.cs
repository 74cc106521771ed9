namespace Pell2;

public class Curse : BaseSkill
{
    public Curse()
    {
        abilityType = AbilityType.Occultism;
        cooldown = 5;
        actionCost = 3;
        image = "8";
        sound = "skills/curse";
        enemyAnimationUsed = "Attack03";
        effect = "Curse";
        Levels((2, StatusEffect.Cursed.Weakest), (3, -30), (4, -35));   // turns, change of the enemy's damage in percent
    }

    protected override void Act() => targetCharacter.AddStatusEffect(new StatusEffect.Cursed
    {
        remainingTurn = (int)Level.value1,
        value1 = (int)Level.value2,
    });

    protected override object[] DescribedValues() => [-Level.value2];
    public override string GetStatusDescription() => StatusLine<StatusEffect.Cursed>(100, Level.value1);
}
