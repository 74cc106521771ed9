namespace Pell2;

/// <summary>Ends the knockdown of an ally.</summary>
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
