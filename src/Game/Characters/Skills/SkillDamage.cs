namespace Pell2;

/// <summary>One hit or heal: of a skill, or of an effect at each of its ticks. The upper amount itself is never drawn.</summary>
public class SkillDamage
{
    public BaseSkill.DamageType damageType;
    public int damageMin;
    public int damageMax;

    public SkillDamage() { }

    public SkillDamage(BaseSkill.DamageType damageType, int damageMin, int damageMax)
    {
        this.damageType = damageType;
        this.damageMin = damageMin;
        this.damageMax = damageMax;
    }
}
