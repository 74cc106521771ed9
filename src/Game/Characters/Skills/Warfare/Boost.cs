namespace Pell2;

/// <summary>Strengthens all characters on the user's side.</summary>
public class Boost : BaseSkill
{
    public Boost()
    {
        skillTarget = SkillTarget.NoTargetNeeded;
        cooldown = 7;
        actionCost = 3;
        image = "WARFARE_32";
        sound = "skills/boost";
        enemyAnimationUsed = "Attack03";
        effect = "Boost";
        Levels((10, 2), (15, 3), (20, 4), (25, 4), (30, 4), (35, 4));   // percent, turns
    }

    protected override void Act()
    {
        foreach (Character friend in Friends())
            friend.AddStatusEffect(new StatusEffect.Boost { remainingTurn = (int)Level.value2, value1 = (int)Level.value1 });
    }

    protected override object[] DescribedValues() => [Level.value1];
    public override string GetStatusDescription() => StatusLine<StatusEffect.Boost>(100, Level.value2);
}
