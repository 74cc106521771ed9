namespace Pell2;

// Creation of a custom hero in five steps. All points of a step have to be spent before the next one.
public partial class MainMenuManagerUi
{
    const int AttributeStep = 1, AbilityStep = 2, SkillStep = 3, TalentStep = 4, LastStep = 5;

    static readonly string[] titles = ["UI/Attributes", "UI/Abilities", "UI/Skills", "UI/Talents", "UI/Name and face"];

    [NotSerialized] public NewHero characterCreating = new();
    int currentStep = AttributeStep;

    public Fader newGamePanelGo;
    public TitleBar stepTitleText;
    public Text stepDescriptionText, availablePointsText;
    public GameObject pointsAndDescGo;
    public StepMarks stepMarks;
    public List<GameObject> stepPanels = [];
    public Button footerPrevButton, footerNextButton, footerStartAdventureButton;
    public HeroLooks customLooks;

    public AttributesPage newGamePanelStep1Go;
    public AbilitiesPage newGamePanelStep2Go;

    void StartCharacterCreation()
    {
        mainButtonsContGo.SetActive(false);
        characterCreating = new();
        newGamePanelStep1Go.Open(characterCreating, UpdateCharacterUi);
        newGamePanelStep2Go.Open(characterCreating, UpdateCharacterUi);
        GoToStep(AttributeStep);
        newGamePanelGo.Appear();
    }

    // ---- Steps ----

    int PointsLeft => currentStep switch
    {
        AttributeStep => characterCreating.availableAttributePoints,
        AbilityStep => characterCreating.availableAbilityPoints,
        SkillStep => characterCreating.availableSkillPoints,
        TalentStep => characterCreating.availableTalentPoints,
        _ => 0,
    };

    void GoToStep(int step)
    {
        currentStep = step;
        HideSkillInfoPopup();
        if (step <= SkillStep)
            characterCreating.ResetAvailableSkillPoints();
        if (step <= TalentStep)
            characterCreating.ResetAvailableTalentPoints();

        for (int i = 0; i < stepPanels.Count; i++)
            stepPanels[i].SetActive(i == step - 1);
        stepMarks.Show(step);
        stepTitleText.term = titles[step - 1];
        stepDescriptionText.term = titles[step - 1] + "_DESC";
        pointsAndDescGo.SetActive(step != LastStep);
        footerPrevButton.isPressable = step != AttributeStep;
        footerNextButton.gameObject.SetActive(step != LastStep);
        footerStartAdventureButton.gameObject.SetActive(step == LastStep);
        if (step == SkillStep)
        {
            if (characterCreating.SkillPlaces(newGameSkillsFilterAbilityType) == 0)
                newGameSkillsFilterAbilityType = NewHero.Schools.First(school => characterCreating.SkillPlaces(school) > 0);
            FillSkills();
        }
        if (step == TalentStep)
            FillTalents();
        UpdateCharacterUi();
    }

    public void FooterNextButtonClick()
    {
        AudioManager2.UiCommonClick();
        bool canLeavePoints = currentStep == SkillStep && GetSelectableSkillCount() == 0;
        if (PointsLeft > 0 && !canLeavePoints)
            ShowInfoPopup(Texts.Get("UI/You must spend all available points."));
        else if (PointsLeft > 0)
            ConfirmDialog.Ask("UI/SKILL_LEFT_ASK", "UI/Next", () => GoToStep(currentStep + 1));
        else
            GoToStep(currentStep + 1);
    }

    public void FooterPrevButtonClick()
    {
        AudioManager2.UiCommonClick();
        GoToStep(currentStep - 1);
    }

    public void FooterStartButtonClick() =>
        Begin(characterCreating.Finish(customLooks.heroName, customLooks.sex, customLooks.avatarImage), "StartWithCustom");

    public void CloseNewGamePanelButtonClick() => ConfirmDialog.Ask("UI/GIVE_UP_HERO", "UI/Give up", () =>
    {
        HideSkillInfoPopup();
        newGamePanelGo.Vanish();
        mainButtonsContGo.SetActive(true);
    });

    void UpdateCharacterUi()
    {
        availablePointsText.text = $"{PointsLeft}";
        newGamePanelStep1Go.UpdateUi();
        newGamePanelStep2Go.UpdateUi();
    }
}
