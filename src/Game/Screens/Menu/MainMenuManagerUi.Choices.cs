namespace Pell2;

// Selection of the first skills and the first talent of a new hero.
public partial class MainMenuManagerUi
{
    /// <summary>The school whose skills are listed.</summary>
    AbilityType newGameSkillsFilterAbilityType = AbilityType.Fire;

    public List<SchoolTab> schoolTabs = [];
    public GameObject newGamePanelStep3SkillsContainerTransform, newGamePanelStep4TalentsContainerTransform;
    public Template NewHeroSkill, TalentRow;

    public SkillInfoPopupUi skillInfoPopupGo;

    // ---- Skills ----

    void FillSkills()
    {
        newGamePanelStep3SkillsContainerTransform.RemoveChildren();
        foreach (BaseSkill skill in NewHero.SkillsOf(newGameSkillsFilterAbilityType))
        {
            MainMenuSkillElementUi row = NewHeroSkill.Copy<MainMenuSkillElementUi>(newGamePanelStep3SkillsContainerTransform);
            row.SetSkill(skill, characterCreating);
            row.whenChosen = UpdateChoices;
        }
        UpdateChoices();
    }

    public void SelectAbilityTypeClick(int school)
    {
        AudioManager2.UiCommonClick();
        HideSkillInfoPopup();
        newGameSkillsFilterAbilityType = (AbilityType)school;
        FillSkills();
        newGamePanelStep3SkillsContainerTransform.GetInParents<ScrollArea>()!.position = 0;
    }

    /// <summary>Updates all rows, because a choice can make others unavailable: each school has a limited number of skills.</summary>
    public void UpdateChoices()
    {
        foreach (ChoiceRow row in newGamePanelGo.gameObject.GetAllBelow<ChoiceRow>())
            row.UpdateUi();
        foreach (var (tab, school) in schoolTabs.Zip(NewHero.Schools))
            tab.Show(school, school == newGameSkillsFilterAbilityType, characterCreating.FreeSkillPlaces(school), characterCreating.SkillPlaces(school));
        UpdateCharacterUi();
    }

    /// <summary>Number of skills of the selected school that the hero can still learn. Other schools don't count.</summary>
    int GetSelectableSkillCount() => NewHero.SkillsOf(newGameSkillsFilterAbilityType)
        .Count(skill => !characterCreating.character.IsSkillLearned(skill) && characterCreating.character.IsSkillLearnable(skill));

    // ---- Talents ----

    void FillTalents()
    {
        newGamePanelStep4TalentsContainerTransform.RemoveChildren();
        foreach (BaseTalent talent in NewHero.Talents)
        {
            LevelUpTalentElementUi row = TalentRow.Copy<LevelUpTalentElementUi>(newGamePanelStep4TalentsContainerTransform);
            row.SetTalent(talent, characterCreating);
            row.whenChosen = UpdateChoices;
        }
        UpdateChoices();
    }

    // ---- Skill details ----

    public void ShowSkillInfoPopup(BaseSkill skill, Character character)
    {
        AudioManager2.InfoPopupOpen();
        skillInfoPopupGo.Init(skill, character);
    }

    public void HideSkillInfoPopup() => skillInfoPopupGo.Hide();
}

/// <summary>Tab of a school above the list of skills, with the number of skills that can still be learned.</summary>
public class SchoolTab : Component
{
    public void Show(AbilityType school, bool isChosen, int freeSlots, int slots)
    {
        (Get<Button>()!.isChosen, Get<Button>()!.text) = (isChosen, $"{freeSlots}/{slots}");
        Get<Widget>()!.tooltipText = Texts.Get("UI/SCHOOL_SKILLS_LEFT", Texts.Get($"UI/{school}"), freeSlots, slots);
    }
}

/// <summary>Row of a skill. Tapping its picture shows the details.</summary>
public class MainMenuSkillElementUi : ChoiceRow
{
    public NewHeroSkillTile skillImage;
    public Text damageText;

    BaseSkill skill;
    NewHero hero;

    public void SetSkill(BaseSkill newSkill, NewHero newHero)
    {
        (skill, hero) = (newSkill, newHero);
        skillImage.SetSkill(skill, hero.character);
        BaseSkill characterSkill = skill.For(hero.character.WithSkill(skill));
        (nameText.text, descText.text) = (skill.GetSkillName(), characterSkill.GetDescription());
        damageText.text = characterSkill.GetDamageDescription().TrimEnd().Replace("\n", ", ");
    }

    protected override bool isChosen => hero.character.IsSkillLearned(skill);
    protected override bool isPossible => isChosen || hero.character.IsSkillLearnable(skill);
    protected override void Choose() => hero.SkillSelected(skill);
    protected override void Drop() => hero.SkillDeselected(skill);
}

/// <summary>Picture of a skill. A tap shows the details.</summary>
public class NewHeroSkillTile : Component, IPressable
{
    BaseSkill skill;
    Character hero;

    public void SetSkill(BaseSkill newSkill, Character newHero)
    {
        (skill, hero) = (newSkill, newHero);
        Get<Slot>()!.ShowSkill(skill);
    }

    public void PointerClick(Vector2 point) => MainMenuManagerUi.instance!.ShowSkillInfoPopup(skill, hero);
}
