namespace Pell2;

/// <summary>Gives fire resistance to all allies, and unfreezes one of them.</summary>
public class Heat : BaseSkill
{
    public Heat()
    {
        abilityType = AbilityType.Fire;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 5;
        actionCost = 4;
        image = "7";
        sound = "skills/heat";
        enemyAnimationUsed = "Attack03";
        effect = "Heat";
        Levels((2, 30), (3, 35), (4, 40));   // turns, fire resistance
    }

    protected override void Act()
    {
        foreach (Character friend in Friends())
            friend.AddStatusEffect(new StatusEffect.FireResistance { remainingTurn = (int)Level.value1, value1 = (int)Level.value2 });
        targetCharacter.RemoveStatusEffect<StatusEffect.Frozen>();
    }

    protected override object[] DescribedValues() => [Level.value2];

    public override string GetStatusDescription() =>
        StatusLine(100, $"{StatusEffect.BaseStatusEffect.NameOf(nameof(StatusEffect.FireResistance))} {Texts.Percent(Level.value2)}", Level.value1);
}
