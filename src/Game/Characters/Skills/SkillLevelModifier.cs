namespace Pell2;

/// <summary>Values for one level of a skill. Their meaning depends on the skill.</summary>
public class SkillLevelModifier(float value1, float value2 = 0, float value3 = 0)
{
    public readonly float value1 = value1;
    public readonly float value2 = value2;
    public readonly float value3 = value3;

    /// <summary>0 for the default, which is 2 per level.</summary>
    public int additionalMinDamage;
    public int additionalMaxDamage;

    public static implicit operator SkillLevelModifier(float value1) => new(value1);
    public static implicit operator SkillLevelModifier((float, float) values) => new(values.Item1, values.Item2);
    public static implicit operator SkillLevelModifier((float, float, float) values) => new(values.Item1, values.Item2, values.Item3);
}
