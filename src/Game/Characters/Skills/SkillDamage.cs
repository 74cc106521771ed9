namespace Pell2;

/// <summary>One hit or heal, by a skill or by a status effect each turn. The maximum is exclusive.</summary>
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
