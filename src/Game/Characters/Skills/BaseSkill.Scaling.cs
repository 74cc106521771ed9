namespace Pell2;

/// <summary>Damage and healing of a skill, scaled by the values of its user.</summary>
public partial class BaseSkill
{
    /// <summary>Returns new objects, already scaled by the values of the user.</summary>
    public virtual List<SkillDamage> GetDamage() => [];

    public int GetScalesWithAttributeValue() => usingCharacter.GetCalculatedAttribute(
        abilityType == AbilityType.Warfare ? CharacterAttribute.Strength : CharacterAttribute.Intelligence);

    public int GetScalesWithAbilityValue() => abilityType == AbilityType.Support ? 0 : usingCharacter.GetCalculatedAbility(abilityType);

    /// <summary>
    /// Raises damage by skill level, then by attribute and school, then by status effects. Changes the objects in the list, and returns it.
    /// </summary>
    protected List<SkillDamage> ApplyScaleValues(List<SkillDamage> damages)
    {
        SkillLevelModifier? level = GetSkillLevelModifier(usingCharacter);
        int defaultBonus = 2 * GetSkillLevel(usingCharacter);
        int attribute = GetScalesWithAttributeValue() - 50;
        double schoolFactor = FactorOfSchool(GetScalesWithAbilityValue()) * WillpowerFactor;
        foreach (SkillDamage damage in damages)
        {
            damage.damageMin += level is { additionalMinDamage: not 0 } ? level.additionalMinDamage : defaultBonus;
            damage.damageMax += level is { additionalMaxDamage: not 0 } ? level.additionalMaxDamage : defaultBonus;
            damage.damageMin = (int)Math.Ceiling(Factor(attribute * 0.0065, 8.25) * damage.damageMin * schoolFactor);
            damage.damageMax = (int)Math.Ceiling(Factor(attribute * 0.0071, 8.25) * damage.damageMax * schoolFactor);
            usingCharacter.AddBoostedImpact(ref damage.damageMin, ref damage.damageMax);
        }
        return damages;
    }

    /// <summary>Damage factor for points in the school of a skill.</summary>
    public static double FactorOfSchool(int points) => Factor(points * 0.0022, 6.25);

    /// <summary>Scales a value of a status effect.</summary>
    protected int ApplyScaleValueForStatus(int value) => (int)Math.Ceiling(
        Factor((GetScalesWithAttributeValue() - 50) * 0.007, 3.25) * value * Factor(GetScalesWithAbilityValue() * 0.009, 3.25));

    /// <summary>Scales the damage or healing that a status effect applies each turn.</summary>
    public virtual SkillDamage GetStatusEffectDamageFromAbilities(SkillDamage baseDamage) => PerTick(baseDamage, 0.008, 0.012, 2.25);

    protected SkillDamage PerTick(SkillDamage baseDamage, double perAttribute, double perSchool, double maxFactor)
    {
        double attributeFactor = Factor((GetScalesWithAttributeValue() - 50) * perAttribute, maxFactor);
        double schoolFactor = Factor(GetScalesWithAbilityValue() * perSchool, maxFactor) * WillpowerFactor;
        return new(baseDamage.damageType,
            (int)Math.Ceiling(attributeFactor * baseDamage.damageMin * schoolFactor),
            (int)Math.Ceiling(attributeFactor * baseDamage.damageMax * schoolFactor));
    }

    /// <summary>Doesn't apply to skills that use the weapon.</summary>
    double WillpowerFactor => isRequiresEquippedWeapon ? 1 : 1 + usingCharacter.GetTalentBonus<WillpowerT1>() / 100.0;

    static double Factor(double bonus, double maxFactor) => Math.Clamp(1 + bonus, 0, maxFactor);
}
