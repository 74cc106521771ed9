namespace Pell2;

/// <summary>Helps a friend up.</summary>
public class RescueTouch : BaseSkill
{
    public RescueTouch()
    {
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 3;
        actionCost = 3;
        image = "WARFARE_23";
        sound = "skills/rescue touch";
        enemyAnimationUsed = "Attack03";
        effect = "RescueTouch";
    }

    protected override void Act() => targetCharacter.RemoveStatusEffect<StatusEffect.Knockdown>();
}
