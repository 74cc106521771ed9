namespace Pell2;

/// <summary>Heading of a skill tier, or a note that no skill of the tier is learned.</summary>
public class CharacterSheetSkillElementTierSeparatorUi : Component
{
    public Text tierText;
}

/// <summary>A learned skill. A tap shows its details and the buttons to upgrade or forget it. It can be dragged to the skill bar.</summary>
public class CharacterSheetSkillElementUi : Component, IPressable, IDraggable
{
    public Text nameText, skillLevelText;
    public Slot skillImage;
    public Button upgradeButton, forgetButton, upgradeSign, forgetSign;

    [NotSerialized] public BaseSkill skill;

    public void SetSkill(BaseSkill newSkill)
    {
        skill = newSkill;
        gameObject.name = skill.className;
        skillImage.sprite = "Skills/" + skill.image;
        nameText.text = skill.GetSkillName();
        skillLevelText.text =
            $"{Texts.Get("UI/Requires level x", Gui.openedCharacterSheet!.GetSkillLevel(skill))}  {skill.GetAbilityTypeString()}";
        ShowButtons(isChosen: false);
    }

    /// <summary>The buttons are small icons until the skill is selected.</summary>
    public void ShowButtons(bool isChosen)
    {
        bool canUpgrade = Gui.openedCharacterSheet!.GetSkillLevel(skill) < skill.GetMaxLevel(), canBeForgotten = skill is not WeaponAttack;
        Get<Button>()!.isChosen = isChosen;
        upgradeButton.gameObject.SetActive(canUpgrade && isChosen);
        upgradeSign.gameObject.SetActive(canUpgrade && !isChosen);
        forgetButton.gameObject.SetActive(canBeForgotten && isChosen);
        forgetSign.gameObject.SetActive(canBeForgotten && !isChosen);
    }

    public void UpgradeButtonClick() => SkillUpgradeManagerUi.instance!.OpenPopup(skill);
    public void ForgetButtonClick() => SkillUpgradeManagerUi.instance!.OpenForgetAreYouSurePopup(skill);

    public void PointerClick(Vector2 point)
    {
        AudioManager2.InfoPopupOpen();
        foreach (CharacterSheetSkillElementUi row in Gui.characterSheetSkillsContainer.GetAllBelow<CharacterSheetSkillElementUi>())
            row.ShowButtons(isChosen: row == this);
        Gui.ShowSkillInfoPopup(skill, Gui.openedCharacterSheet!);
    }

    // ---- Dragging to the bar ----

    public bool DragBegin(Vector2 point)
    {
        Gui.HideSkillInfoPopup();
        Gui.characterSheetSelectedSkillForAssign = skill;
        Picture dragPicture = Gui.characterSheetSkillDragElement;
        (dragPicture.sprite, dragPicture.isHidden) = (skillImage.sprite, false);
        DragMove(point, Vector2.Zero);
        return true;
    }

    public void DragMove(Vector2 point, Vector2 step) => Gui.characterSheetSkillDragElement.Get<Widget>()!.screenPosition = point;
    public void DragEnd(Vector2 point) => Gui.ClearCharacterSheetSkillDragElement();
}

/// <summary>A slot of the skill bar. It accepts no skills during a fight. Points in a school limit the number of skills per tier.</summary>
public class SkillDropzone : Component, IDropTarget
{
    public int slotIndex = 1;

    public void Drop(GameObject dragged, Vector2 point)
    {
        if (Gui.characterSheetSelectedSkillForAssign is not { } skill)
            return;
        Character member = Gui.openedCharacterSheet!;
        if (CombatManagerUi.IsInCombat())
            FloatingTextManager.Say("UI/SKILL_CHANGE_IN_COMBAT");
        else if (!member.IsSkillEquipable(skill))
            FloatingTextManager.SayText(Texts.Get("UI/ABILITY_LEVEL_NOT_ENOUGH",
                $"{member.GetAbilityTierLevels(skill.abilityType)[skill.tier]} {skill.GetTierString()}", skill.GetAbilityTypeString()), 1.5f);
        else
        {
            Gui.CharacterSheetSkillBarSkillDropped(slotIndex);
            AudioManager2.UiSkillPositionChange();
        }
    }
}
