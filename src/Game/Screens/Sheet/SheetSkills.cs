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

    static GuiManager Screen => GuiManager.instance!;

    public void SetSkill(BaseSkill shown)
    {
        skill = shown;
        gameObject.name = skill.className;
        skillImage.sprite = "Skills/" + skill.image;
        nameText.text = skill.GetSkillName();
        skillLevelText.text =
            $"{Texts.Get("UI/Requires level x", Screen.openedCharacterSheet!.GetSkillLevel(skill))}  {skill.GetAbilityTypeString()}";
        ShowButtons(isChosen: false);
    }

    /// <summary>The buttons are small icons until the skill is selected.</summary>
    public void ShowButtons(bool isChosen)
    {
        bool canGrow = Screen.openedCharacterSheet!.GetSkillLevel(skill) < skill.GetMaxLevel(), canBeForgotten = skill is not WeaponAttack;
        Get<Button>()!.isChosen = isChosen;
        upgradeButton.gameObject.SetActive(canGrow && isChosen);
        upgradeSign.gameObject.SetActive(canGrow && !isChosen);
        forgetButton.gameObject.SetActive(canBeForgotten && isChosen);
        forgetSign.gameObject.SetActive(canBeForgotten && !isChosen);
    }

    public void UpgradeButtonClick() => SkillUpgradeManagerUi.instance!.OpenPopup(skill);
    public void ForgetButtonClick() => SkillUpgradeManagerUi.instance!.OpenForgetAreYouSurePopup(skill);

    public void PointerClick(Vector2 point)
    {
        AudioManager2.InfoPopupOpen();
        foreach (CharacterSheetSkillElementUi row in Screen.characterSheetSkillsContainer.GetAllBelow<CharacterSheetSkillElementUi>())
            row.ShowButtons(isChosen: row == this);
        Screen.ShowSkillInfoPopup(skill, Screen.openedCharacterSheet!);
    }

    // ---- Dragging to the bar ----

    public bool DragBegin(Vector2 point)
    {
        Screen.HideSkillInfoPopup();
        Screen.characterSheetSelectedSkillForAssign = skill;
        Picture carried = Screen.characterSheetSkillDragElement;
        (carried.sprite, carried.isHidden) = (skillImage.sprite, false);
        DragMove(point, Vector2.Zero);
        return true;
    }

    public void DragMove(Vector2 point, Vector2 step) => Screen.characterSheetSkillDragElement.Get<Widget>()!.screenPosition = point;
    public void DragEnd(Vector2 point) => Screen.ClearCharacterSheetSkillDragElement();
}

/// <summary>A slot of the skill bar. It accepts no skills during a fight, and none that are too high for the member's school.</summary>
public class SkillDropzone : Component, IDropTarget
{
    public int slotIndex = 1;

    public void Drop(GameObject dragged, Vector2 point)
    {
        GuiManager screen = GuiManager.instance!;
        if (screen.characterSheetSelectedSkillForAssign is not { } skill)
            return;
        Character member = screen.openedCharacterSheet!;
        if (CombatManagerUi.IsInCombat())
            FloatingTextManager.Say("UI/SKILL_CHANGE_IN_COMBAT");
        else if (!member.IsSkillEquipable(skill))
            FloatingTextManager.SayText(Texts.Get("UI/ABILITY_LEVEL_NOT_ENOUGH",
                $"{member.GetAbilityTierLevels(skill.abilityType)[skill.tier]} {skill.GetTierString()}", skill.GetAbilityTypeString()), 1.5f);
        else
        {
            screen.CharacterSheetSkillBarSkillDropped(slotIndex);
            AudioManager2.UiSkillPositionChange();
        }
    }
}
