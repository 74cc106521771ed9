using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>Short functions for the bonuses in item tables: <c>Add(Luck, 3), Percent(Fire, 10)</c>.</summary>
static class Bonus
{
    public static AdditionalAbility Add(CharacterAttribute attribute, float points) => Create(AddAttribute, points, attribute.ToString());
    public static AdditionalAbility Add(AbilityType school, float points) => Create(AddAbility, points, school.ToString());
    public static AdditionalAbility Percent(CharacterAttribute attribute, float percent) => Create(AddAttributePercentage, percent, attribute.ToString());
    public static AdditionalAbility Percent(AbilityType school, float percent) => Create(AddAbilityPercentage, percent, school.ToString());
    public static AdditionalAbility PercentOfAllAttributes(float percent) => Create(AddAllAttributePercentage, percent);
    public static AdditionalAbility PercentOfAllSchools(float percent) => Create(AddAllAbilityPercentage, percent);
    public static AdditionalAbility Health(float points) => Create(AdditionalHealth, points);
    public static AdditionalAbility CriticalChance(float percent) => Create(CriticalHitChance, percent);
    public static AdditionalAbility CriticalDamage(float percent) => Create(CriticalHitDamage, percent);
    public static AdditionalAbility ExperiencePercent(float percent) => Create(AddExperiencePercentage, percent);
    public static AdditionalAbility ResurrectWith(float health) => Create(InstantResurrect, health);
    public static AdditionalAbility NoKnockdown() => Create(ImmuneToKnockdown, 0);
    public static AdditionalAbility Avoids(string statusEffect, float percent) => Create(ChanceForAvoidStatusEffect, percent, statusEffect);

    public static AdditionalAbility Causes(string statusEffect, float percent, int turns) =>
        new() { additionalAbilityType = ChanceForStatusEffect, value1 = percent, value2 = turns, valueString1 = statusEffect };

    static AdditionalAbility Create(Item.AdditionalAbilityType type, float value, string? name = null) =>
        new() { additionalAbilityType = type, value1 = value, valueString1 = name };
}
