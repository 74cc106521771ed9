namespace Pell2;

/// <summary>Revives a dead party member. Has no effect on other characters.</summary>
public class Resurrect : BaseSkill
{
    public Resurrect()
    {
        abilityType = AbilityType.Occultism;
        tier = 4;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 12;
        actionCost = 4;
        image = "Occult_38";
        enemyAnimationUsed = "Attack03";
        effect = "Renewal";
        Levels(10, 30, 60, 100);   // percent of the maximum health
    }

    protected override string? GetRefusalFor(Character friend) => friend.IsDead() ? null : Texts.Get("UI/X_IS_ALIVE", Text.Escape(friend.name));

    protected override void Act()
    {
        if (targetCharacter.IsDead() && targetCharacter.IsInParty)
            targetCharacter.Resurrect((int)Level.value1);
    }

    protected override object[] DescribedValues() => [Level.value1];
}
