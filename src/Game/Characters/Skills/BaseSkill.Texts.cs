namespace Pell2;

/// <summary>Texts about a skill. To get the values of a character's skill, call <see cref="For"/> first.</summary>
public partial class BaseSkill
{
    public string GetSkillName() => Texts.Get($"Skill/{className}");

    /// <summary>Values for the placeholders {0}, {1} in the description.</summary>
    protected virtual object[] DescribedValues() => [];
    public string GetDescription() => Texts.Get($"Skill/{className}Desc", DescribedValues());

    public string GetTierString() => Texts.Get($"UI/SKILL_TIER_{tier}");
    public string GetAbilityTypeString() => Texts.Get($"UI/ABILITY_TYPE_{(int)abilityType}");

    public virtual string GetCostsDescription()
    {
        string costs = $"{Texts.Get("UI/Action points")}: {GetActionCost()}\n{Texts.Get("UI/Cooldown")}: {Texts.Get("UI/Turn(s)", cooldown)}";
        return usingCharacter == null ? costs : $"{costs}\n{Texts.Get("UI/SKILL_LEVEL")}: {GetSkillLevel(usingCharacter)}";
    }

    public virtual string GetDamageDescription() => string.Concat(GetDamage().Select(damage => damage.damageType == DamageType.HEAL
        ? Texts.Get("UI/HEALS_X", $"{damage.damageMin} - {damage.damageMax}") + "\n"
        : DamageLine(damage.damageType, damage.damageMin, damage.damageMax)));

    protected static string DamageLine(DamageType type, int min, int max) => GlobalGameManager.GetDamageText(type, min, max) + "\n";

    /// <summary>The status effect that the skill causes, with its chance and duration.</summary>
    public virtual string GetStatusDescription() => "";

    protected static string StatusLine<T>(float chance, float turns) where T : StatusEffect.BaseStatusEffect =>
        StatusLine(chance, StatusEffect.BaseStatusEffect.NameOf(typeof(T).Name), turns);

    protected static string StatusLine(float chance, string effectName, float turns) =>
        Texts.Get("UI/X_CHANCE_TO_SET_STATUS", (int)chance, effectName, (int)turns);
}
