namespace Pell2;

/// <summary>Removes stun and slow from an ally.</summary>
public class AeroCleansing : BaseSkill
{
    public AeroCleansing()
    {
        abilityType = AbilityType.Air;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 6;
        actionCost = 2;
        image = "3";
        sound = "skills/cleansing";
        effect = "Renewal";
    }

    protected override void Act()
    {
        targetCharacter.RemoveStatusEffect<StatusEffect.Stunned>();
        targetCharacter.RemoveStatusEffect<StatusEffect.Slowed>();
    }
}
