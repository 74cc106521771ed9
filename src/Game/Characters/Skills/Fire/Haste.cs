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

    /// <summary>New points come when a round ends, so a turn that a friend has before that doesn't count.</summary>
    protected override void Act()
    {
        int turnBefore = targetCharacter.fight?.IsStillToAct(targetCharacter) == true ? 1 : 0;
        targetCharacter.AddStatusEffect(new StatusEffect.Haste { remainingTurn = (int)Level.value1 + turnBefore });
    }

    public override string GetStatusDescription() => StatusLine<StatusEffect.Haste>(100, Level.value1);
}
