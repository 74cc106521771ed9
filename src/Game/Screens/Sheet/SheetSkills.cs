namespace Pell2;

/// <summary>The name of a tier above its skills, or a line that says that there are none.</summary>
public class CharacterSheetSkillElementTierSeparatorUi : Component
{
    public Text tierText;
}

/// <summary>A learned skill: a tap tells about it and offers what can be done with it. It can be carried to the bar.</summary>
public class CharacterSheetSkillElementUi : Component, IPressable, IDraggable
{
    public Text nameText, skillLevelText;
    public Slot skillImage;
    public Button upgradeButton, forgetButton, upgradeSign, forgetSign;

    [FilledByCode] public BaseSkill skill;

    static GuiManager Screen => GuiManager.instance!;

    public void SetSkill(BaseSkill shown)
    {
        skill = shown;
        gameObject.name = skill.className;
        skillImage.sprite = "Skills/" + skill.image;
        nameText.text = skill.GetSkillName();
        skillLevelText.text = $"{Texts.Get("UI/Requires level x", Screen.openedCharacterSheet!.GetSkillLevel(skill))}  {skill.GetAbilityTypeString()}";
        ShowButtons(isChosen: false);
    }

    /// <summary>They are quiet signs until the skill is chosen.</summary>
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

    // ---- To the bar ----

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

/// <summary>A place on the skill bar. It takes no skill during a fight, and none that is beyond its owner's school.</summary>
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
