namespace Pell2;

public class Slow : BaseSkill
{
    public Slow()
    {
        abilityType = AbilityType.Water;
        cooldown = 5;
        actionCost = 2;
        image = "skill_101";
        sound = "skills/slow";
        enemyAnimationUsed = "Attack03";
        effect = "Slow";
        Levels(2, 3, 4);   // turns
    }

    protected override void Act() => targetCharacter.AddStatusEffect(new StatusEffect.Slowed { remainingTurn = (int)Level.value1 });

    public override string GetStatusDescription() => StatusLine<StatusEffect.Slowed>(100, Level.value1);
}
