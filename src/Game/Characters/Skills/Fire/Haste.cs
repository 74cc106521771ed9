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

    /// <summary>
    /// The effect lasts one turn longer if the target has yet to act in this round, because it adds action points only at the end of a round.
    /// </summary>
    protected override void Act()
    {
        int extraTurns = targetCharacter.fight?.IsStillToAct(targetCharacter) == true ? 1 : 0;
        targetCharacter.AddStatusEffect(new StatusEffect.Haste { remainingTurn = (int)Level.value1 + extraTurns });
    }

    public override string GetStatusDescription() => StatusLine<StatusEffect.Haste>(100, Level.value1);
}
