namespace Pell2;

// Selection of a premade hero, for a quick start.
public partial class MainMenuManagerUi
{
    List<PremadeHero> premadeHeroes = [];
    int selectedPremadeCharacterIndex;

    public Fader newGamePremadePanelGo;
    public GameObject newGamePremadePanelStep1Go, newGamePremadePanelStep2Go;
    public TitleBar premadeCharacterClassText;
    public Picture premadeCharacterSilhouetteImage;
    public Text premadeCharacterNameText, premadeCharacterDescText, premadeCharacterStatsText, premadeCharacterStats2Text;
    public Text premadeCharacterTalentText, premadeCharacterTalentDescText;
    public GameObject premadeCharacterSkillsContTransform;
    public Template NewHeroSkillTile;
    public HeroLooks premadeLooks;

    Character GetSelectedPremadeCharacter() => premadeHeroes[selectedPremadeCharacterIndex].character;

    void OpenPremadePanel()
    {
        mainButtonsContGo.SetActive(false);
        (premadeHeroes, selectedPremadeCharacterIndex) = (PremadeHeroes.All(), 0);   // created again, because the names depend on the language
        UpdatePremadeCharacterElements();
        ShowPremadeStep(isFirst: true);
        newGamePremadePanelGo.Appear();
    }

    void ShowPremadeStep(bool isFirst)
    {
        HideSkillInfoPopup();
        newGamePremadePanelStep1Go.SetActive(isFirst);
        newGamePremadePanelStep2Go.SetActive(!isFirst);
    }

    void UpdatePremadeCharacterElements()
    {
        PremadeHero premadeHero = premadeHeroes[selectedPremadeCharacterIndex];
        Character hero = premadeHero.character;
        premadeCharacterClassText.term = premadeHero.classTerm;
        premadeCharacterSilhouetteImage.sprite = "Figures/" + premadeHero.silhouette;
        premadeCharacterNameText.text = hero.name;
        premadeLooks.Show(hero.name, hero.sex, hero.avatarImage, premadeHero.inHand);
        premadeCharacterDescText.term = premadeHero.classTerm + "_DESC";

        premadeCharacterStatsText.text = string.Join('\n',
        [
            .. NewHero.Attributes.Select(attribute => Texts.Get($"UI/{attribute}")), "",
            .. hero.abilities.Keys.Select(school => Texts.Get($"UI/{school}")),
        ]);
        premadeCharacterStats2Text.text = string.Join('\n',
        [
            .. NewHero.Attributes.Select(attribute => $"{hero.GetCalculatedAttribute(attribute)}"), "",
            .. hero.abilities.Values.Select(points => $"{points}"),
        ]);

        BaseTalent talent = SkillManager.Catalogue.GetTalentByClassName(hero.learnedTalents[0])!;
        (premadeCharacterTalentText.text, premadeCharacterTalentDescText.text) = (talent.name, talent.description);
        premadeCharacterSkillsContTransform.RemoveChildren();
        foreach (string skill in hero.learnedSkills.Keys)
            NewHeroSkillTile.Copy<NewHeroSkillTile>(premadeCharacterSkillsContTransform)
                .SetSkill(SkillManager.Catalogue.GetSkillByClassName(skill)!, hero);
    }

    public void PremadePanelRight_Click()
    {
        AudioManager2.SwitchPage();
        Browse(1);
    }

    public void PremadePanelLeft_Click()
    {
        AudioManager2.SwitchPage2();
        Browse(-1);
    }

    void Browse(int step)
    {
        HideSkillInfoPopup();
        selectedPremadeCharacterIndex = (selectedPremadeCharacterIndex + step + premadeHeroes.Count) % premadeHeroes.Count;
        UpdatePremadeCharacterElements();
    }

    public void PremadePanelNextButton_Click()
    {
        AudioManager2.UiCommonClick2();
        ShowPremadeStep(isFirst: false);
    }

    public void PremadePanelBackButton_Click()
    {
        AudioManager2.UiCommonClick2();
        ShowPremadeStep(isFirst: true);
    }

    /// <summary>From the second step back to the first, and from there to the menu.</summary>
    public void ClosePremadePanel_Click()
    {
        AudioManager2.UiCommonClick2();
        if (newGamePremadePanelStep2Go.activeSelf)
            ShowPremadeStep(isFirst: true);
        else
            ClosePremadePanel();
    }

    void ClosePremadePanel()
    {
        HideSkillInfoPopup();
        newGamePremadePanelGo.Vanish();
        mainButtonsContGo.SetActive(true);
    }

    public void CreateCustomButton_Click() => ConfirmDialog.Ask("UI/CUSTOM_HERO_WARNING", "UI/Create", () =>
    {
        ClosePremadePanel();
        StartCharacterCreation();
    });

    public void StartAdvenureWithPreamdeButton_Click()
    {
        Character hero = GetSelectedPremadeCharacter();
        (hero.name, hero.sex, hero.avatarImage) = (premadeLooks.heroName, premadeLooks.sex, premadeLooks.avatarImage);
        Begin(hero, "StartWithPremade");
    }
}
