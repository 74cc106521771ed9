namespace Pell2;

// The first skills and the first talent of a new hero.
public partial class MainMenuManagerUi
{
    /// <summary>The school whose skills are listed.</summary>
    AbilityType newGameSkillsFilterAbilityType = AbilityType.Fire;

    public List<SchoolTab> schoolTabs = [];
    public GameObject newGamePanelStep3SkillsContainerTransform, newGamePanelStep4TalentsContainerTransform;
    public Template NewHeroSkill, NewHeroTalent;

    public SkillInfoPopupUi skillInfoPopupGo;

    // ---- Skills ----

    void FillSkills()
    {
        newGamePanelStep3SkillsContainerTransform.RemoveChildren();
        foreach (BaseSkill skill in HeroInTheMaking.SkillsOf(newGameSkillsFilterAbilityType))
            NewHeroSkill.Copy<MainMenuSkillElementUi>(newGamePanelStep3SkillsContainerTransform).SetSkill(skill, characterCreating);
        UpdateSkills();
    }

    public void SelectAbilityTypeClick(int school)
    {
        AudioManager2.UiCommonClick();
        HideSkillInfoPopup();
        newGameSkillsFilterAbilityType = (AbilityType)school;
        FillSkills();
    }

    public void UpdateSkills()
    {
        foreach (MainMenuSkillElementUi row in newGamePanelStep3SkillsContainerTransform.GetAllBelow<MainMenuSkillElementUi>())
            row.UpdateUi();
        foreach (var (tab, school) in schoolTabs.Zip(HeroInTheMaking.Schools))
            tab.Show(school == newGameSkillsFilterAbilityType, characterCreating.FreeSkillPlaces(school), characterCreating.SkillPlaces(school));
        UpdateCharacterUi();
    }

    /// <summary>Of those in the list.</summary>
    int GetSelectableSkillCount() => HeroInTheMaking.SkillsOf(newGameSkillsFilterAbilityType)
        .Count(skill => !characterCreating.character.IsSkillLearned(skill) && characterCreating.character.IsSkillLearnable(skill));

    // ---- Talents ----

    void FillTalents()
    {
        newGamePanelStep4TalentsContainerTransform.RemoveChildren();
        foreach (BaseTalent talent in HeroInTheMaking.Talents)
            NewHeroTalent.Copy<MainMenuTalentElementUi>(newGamePanelStep4TalentsContainerTransform).SetTalent(talent, characterCreating);
    }

    // ---- About a skill ----

    public void ShowSkillInfoPopup(BaseSkill skill, Character forCharacter)
    {
        AudioManager2.InfoPopupOpen();
        skillInfoPopupGo.Init(skill, forCharacter);
    }

    public void HideSkillInfoPopup() => skillInfoPopupGo.Hide();
}

/// <summary>A school above the list of skills, with the places for skills that are still free.</summary>
public class SchoolTab : Component
{
    public void Show(bool isChosen, int free, int places) => (Get<Button>()!.isChosen, Get<Button>()!.text) = (isChosen, $"{free}/{places}");
}

/// <summary>A skill that can be chosen. Its picture tells more.</summary>
public class MainMenuSkillElementUi : Component
{
    public NewHeroSkillTile skillImage;
    public Text nameText, descText;
    public Picture selectedGo;

    HeroInTheMaking hero;
    BaseSkill skill;

    public void SetSkill(BaseSkill shown, HeroInTheMaking forHero)
    {
        (skill, hero) = (shown, forHero);
        skillImage.SetSkill(skill, hero.character);
        nameText.text = skill.GetSkillName();
        descText.text = skill.For(hero.character).GetDescription();
    }

    public void UpdateUi()
    {
        bool isChosen = hero.character.IsSkillLearned(skill);
        selectedGo.isHidden = !isChosen;
        (Get<Button>()!.isChosen, Get<Button>()!.isPressable) = (isChosen, isChosen || hero.character.IsSkillLearnable(skill));
    }

    public void Toggle_Click()
    {
        AudioManager2.UiCommonClick();
        if (hero.character.IsSkillLearned(skill))
            hero.Drop(skill);
        else
            hero.Choose(skill);
        MainMenuManagerUi.instance!.UpdateSkills();
    }
}

/// <summary>The picture of a skill. Whoever taps it reads all about it.</summary>
public class NewHeroSkillTile : Component, IPressable
{
    BaseSkill skill;
    Character hero;

    public void SetSkill(BaseSkill shown, Character forHero)
    {
        (skill, hero) = (shown, forHero);
        Get<Slot>()!.sprite = "Skills/" + skill.image;
    }

    public void PointerClick(Vector2 point) => MainMenuManagerUi.instance!.ShowSkillInfoPopup(skill, hero);
}

/// <summary>A talent that can be chosen.</summary>
public class MainMenuTalentElementUi : Component
{
    public Text nameText, descText;
    public Picture selectedGo;

    HeroInTheMaking hero;
    BaseTalent talent;

    public void SetTalent(BaseTalent shown, HeroInTheMaking forHero)
    {
        (talent, hero) = (shown, forHero);
        (nameText.text, descText.text) = (talent.name, talent.description);
        UpdateUi();
    }

    void UpdateUi()
    {
        bool isChosen = hero.character.IsTalentLearned(talent);
        selectedGo.isHidden = !isChosen;
        Get<Button>()!.isChosen = isChosen;
    }

    public void Toggle_Click()
    {
        AudioManager2.UiCommonClick();
        if (hero.character.IsTalentLearned(talent))
            hero.Drop(talent);
        else
            hero.Choose(talent);
        UpdateUi();
        MainMenuManagerUi.instance!.UpdateCharacterUi();
    }
}
