namespace Pell2;

public class Haste : BaseSkill
{
    public Haste()
    {
        abilityType = AbilityType.Fire;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 7;
        actionCost = 4;
        image = "44";
        sound = "skills/haste";
        enemyAnimationUsed = "Attack03";
        effect = "Haste";
        Levels(1, 2, 3);   // turns
    }

    protected override void Act() => targetCharacter.AddStatusEffect(new StatusEffect.Haste { remainingTurn = (int)Level.value1 });

    public override string GetStatusDescription() => StatusLine<StatusEffect.Haste>(100, Level.value1);
}
