namespace Pell2;

/// <summary>Details of a skill, with the values of one hero. A click closes it.</summary>
public class SkillInfoPopupUi : Component
{
    public Slot skillImage;
    public Text nameText, typeText, descText, damageText, costsText;

    public void Init(BaseSkill catalogueSkill, Character character)
    {
        BaseSkill skill = character.fight == null ? catalogueSkill.For(character.WithSkill(catalogueSkill))
            : CombatManagerUi.instance!.WithTarget(catalogueSkill, character);
        skillImage.sprite = "Skills/" + skill.image;
        nameText.text = skill.GetSkillName();
        typeText.text = Texts.Get("UI/X_TIER_ABILITY", skill.GetTierString(), skill.GetAbilityTypeString());
        descText.text = skill.GetDescription();
        damageText.ShowIfAny(skill.GetDamageDescription() + GetWeaponDamage(skill) + skill.GetStatusDescription());
        costsText.text = (character.IsSkillLearned(skill) ? skill : catalogueSkill).GetCostsDescription();
        gameObject.SetActive(true);
    }

    /// <summary>
    /// The damage that the hero deals with the equipped weapon. The skill's own text only names the damage of the weapon, or a share of it, which
    /// can't be compared with spells. Empty if the hero's attributes change nothing.
    /// </summary>
    static string GetWeaponDamage(BaseSkill skill)
    {
        if (!skill.isRequiresEquippedWeapon)
            return "";
        var lines = skill.GetDamage().ConvertAll(damage => GlobalGameManager.GetDamageText(damage.damageType, damage.damageMin, damage.damageMax) + "\n");
        return string.Concat(lines) == skill.GetDamageDescription() ? ""
            : string.Concat(lines.Select(line => $"{Text.Escape(skill.usingCharacter.name)}: {line}"));
    }

    public void Hide()
    {
        gameObject.SetActive(false);
        GuiManager.instance?.HideSkillEfficiencyPopup();
    }
}
