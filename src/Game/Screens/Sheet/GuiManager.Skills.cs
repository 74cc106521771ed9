namespace Pell2;

// The skill page of the character sheet, and the skill bar for fights.
public partial class GuiManager
{
    /// <summary>Index of a school, or -1 for all.</summary>
    [NotSerialized] public int characterSheetSkillFilter = -1;

    /// <summary>The skill that is being dragged to the bar.</summary>
    [NotSerialized] public BaseSkill? characterSheetSelectedSkillForAssign;

    public Picture characterSheetSkillDragElement;
    public GameObject characterSheetSkillsContainer;
    public RadioGroup characterSheetSkillFilters;
    public Template SheetSkillTier, SheetSkillRow, SheetSkillNone, SheetSkillPair;
    public Text numberOsSkillUpgradeRunesText;
    public List<SkillDropzone> characterSheetSkillBar = [];

    public SkillInfoPopupUi skillInfoPopupGo;
    public GameObject skillEfficiencyPopupGo;
    public Text skillEfficiencyPopupFrontText, skillEfficiencyPopupMiddleText, skillEfficiencyPopupBackText;

    public int GetNumberOfSkillUpgradePoints() => Bag.inventory.GetItemCount(SkillRunes.Rune);

    public void CharacterSheetSkillFilterButtonClick(int filter)
    {
        AudioManager2.UiCommonClick();
        characterSheetSkillFilter = filter;
        HideSkillInfoPopup();
        CharacterSheetUpdateSkillsTab();
    }

    (Character member, int filter) listedSkills;

    public void CharacterSheetUpdateSkillsTab()
    {
        Character member = openedCharacterSheet!;
        if (listedSkills != (member, characterSheetSkillFilter))
            characterSheetSkillsContainer.GetInParents<ScrollArea>()!.position = 0;
        listedSkills = (member, characterSheetSkillFilter);
        numberOsSkillUpgradeRunesText.text = $"{GetNumberOfSkillUpgradePoints()}";
        characterSheetSkillFilters.Choose(characterSheetSkillFilters.gameObject.Children[characterSheetSkillFilter + 1].Get<Button>()!);

        List<BaseSkill> learned = member.learnedSkills.Keys.Select(Game.skillManager.GetSkillByClassName).OfType<BaseSkill>()
            .Where(skill => characterSheetSkillFilter == -1 || (int)skill.abilityType == characterSheetSkillFilter).ToList();
        characterSheetSkillsContainer.RemoveChildren();
        for (int tier = 1; tier <= 4; tier++)
        {
            SheetSkillTier.Copy<CharacterSheetSkillElementTierSeparatorUi>(characterSheetSkillsContainer).tierText.text = TierText(member, tier);
            List<BaseSkill> inTier = learned.FindAll(skill => skill.tier == tier);
            if (inTier.Count == 0)
                SheetSkillNone.Copy<CharacterSheetSkillElementTierSeparatorUi>(characterSheetSkillsContainer).tierText.text =
                    Texts.Get("UI/SKILL_NOT_LEARNED_X", Texts.Get($"UI/SKILL_TIER_{tier}"));
            foreach (BaseSkill[] pair in inTier.Chunk(2))
            {
                GameObject row = SheetSkillPair.Copy(characterSheetSkillsContainer);
                foreach (BaseSkill skill in pair)
                    SheetSkillRow.Copy<CharacterSheetSkillElementUi>(row).SetSkill(skill);
            }
        }
        UpdateCharacterSheetSkillBar();
    }

    string TierText(Character member, int tier)
    {
        string name = Texts.Get($"UI/SKILL_TIER_{tier}");
        var school = (AbilityType)characterSheetSkillFilter;
        return characterSheetSkillFilter == -1 ? name
            : $"{name} {member.GetLearnedSkillsCountFromTier(school, tier)}/{member.GetAbilityTierLevels(school)[tier]}";
    }

    public void SkillPanelSkillIconGetMore_Click() => GetMoreItemManagerUi.OpenPanel(SkillRunes.Rune);

    public void CharacterSheetSkillsTabHelpButton_Click() => ShowOverlayInfoWithBg(Texts.Get("TutorialSign/Skills"));

    // ---- The bar ----

    public void UpdateCharacterSheetSkillBar()
    {
        for (int position = 1; position <= characterSheetSkillBar.Count; position++)
        {
            Slot slot = characterSheetSkillBar[position - 1].Get<Slot>()!;
            slot.sprite = openedCharacterSheet!.GetSkillAtBarPosition(position) is { } skill ? "Skills/" + skill.image : "";
        }
    }

    /// <summary>
    /// Puts the dragged skill on the bar, where it can be only once. It replaces the skill in this place. An index outside 1 to 10 only removes it.
    /// </summary>
    public void CharacterSheetSkillBarSkillDropped(int index)
    {
        if (characterSheetSelectedSkillForAssign is not { } skill)
            return;
        Character member = openedCharacterSheet!;
        if (skill is WeaponAttack && member.GetEquippedWeapon() == null)
        {
            FloatingTextManager.Say("UI/NO_WEAPON_FOR_SKILL");
            return;
        }
        foreach (int position in member.skillBar.Where(entry => entry.Value == skill.className).Select(entry => entry.Key).ToArray())
            member.skillBar.Remove(position);
        if (index is >= 1 and <= 10)
            member.skillBar[index] = skill.className;
        ClearCharacterSheetSkillDragElement();
        UpdateCharacterSheetSkillBar();
    }

    public void ClearCharacterSheetSkillDragElement()
    {
        characterSheetSelectedSkillForAssign = null;
        characterSheetSkillDragElement.isHidden = true;
    }

    // ---- Skill details ----

    public void ShowSkillInfoPopup(BaseSkill skill, Character character) => skillInfoPopupGo.Init(skill, character);

    public void HideSkillInfoPopup() => skillInfoPopupGo.Hide();

    /// <summary>Damage of a weapon in each row of enemies, as a fraction of 1.</summary>
    public void ShowSkillEfficiencyPopup(float front, float middle, float back)
    {
        skillEfficiencyPopupFrontText.text = Texts.Percent((int)(front * 100));
        skillEfficiencyPopupMiddleText.text = Texts.Percent((int)(middle * 100));
        skillEfficiencyPopupBackText.text = Texts.Percent((int)(back * 100));
        skillEfficiencyPopupGo.SetActive(true);
    }

    public void HideSkillEfficiencyPopup() => skillEfficiencyPopupGo.SetActive(false);
}
