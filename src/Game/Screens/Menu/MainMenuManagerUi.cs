namespace Pell2;

/// <summary>The title screen: goes on with a game, begins one, and chooses among the profiles.</summary>
public partial class MainMenuManagerUi : Component
{
    public static MainMenuManagerUi? instance;

    /// <summary>The game's name and what one can do next. New heroes take its place.</summary>
    public GameObject mainButtonsContGo;
    public Button continueButton, newGameButton, profilesButton;
    public Text continueHeroText, versionText;
    public GameObject nothingCanBeSavedGo;
    public Fader helpPanelGo;

    protected override void OnCreated()
    {
        SingleInstance.FirstWins(this, ref instance);
        if (SaveManager.Look(SaveManager.GetSaveProfiles().selectedProfileNumber) is { } save)
            Runtime.Current.Scenes.next.Add((SaveChecks.ExistingScene(save.World(save.currentEliteModeLevel).currentLevelName), null));
        Runtime.Current.Scenes.next.AddRange([(SaveChecks.FirstLevel, null), ("level2", null)]);   // whoever begins is soon in the forest
        _ = OnlineServicesManager.instance;   // has its answer by the time a game goes on
    }

    protected override void OnFirstFrame()
    {
        UpdateMainButtons();
        AudioManager2.PlayMainMenuMusic();
        versionText.text = "v" + Device.Version;
        nothingCanBeSavedGo.SetActive(DataFolder.Current.FindObstacle() != null);
        Texts.LanguageChanged += UpdateMainButtons;
        if (!SaveManager.IsSaveExists())   // newcomers go straight to the heroes
        {
            List<PremadeHero> heroes = PremadeHeroes.All();
            Pictures.Prepare([.. heroes.Select(hero => $"Figures/{hero.silhouette}"), .. heroes.Select(hero => $"Portraits/{hero.character.avatarImage}")]);
        }
    }

    protected override void OnRemoved() => Texts.LanguageChanged -= UpdateMainButtons;

    /// <summary>What most players want next shines: their game, or a new one if there is none.</summary>
    public void UpdateMainButtons()
    {
        int profile = SaveManager.GetSaveProfiles().selectedProfileNumber;
        bool hasGame = SaveManager.IsSaveExists();
        continueButton.gameObject.SetActive(hasGame);
        continueHeroText.text = hasGame ? Describe(SaveManager.Look(profile)) : "";
        (continueButton.isBright, newGameButton.isBright) = (hasGame, !hasGame);
        profilesButton.text = Texts.Get("UI/PROFILE_X", profile);
    }

    // ---- Continue ----

    public void ContinueButtonClick()
    {
        if (!SaveManager.IsSaveExists())
            return;
        if (!SaveManager.IsValidSave(out string errorMessage))
        {
            AnalyticsManager.CustomEvent("InvalidSaveFile", ("errorMessage", errorMessage));
            if (SaveManager.OpenBackup() is { } backup)
                Question.Ask("UI/SAVE_HAS_BACKUP", "UI/Continue", () => GoOn(backup), errorMessage, Describe(backup));
            else
                ShowLoadError(errorMessage);
            return;
        }
        AudioManager2.UiCommonClick3();
        GoOn();
    }

    static void GoOn(SaveFile? backup = null)
    {
        SaveManager.Load(backup);
        AudioManager2.StopMainMenuMusic();
    }

    public void ShowLoadError(string errorMessage) => ShowInfoPopup($"{errorMessage}\n\n{Texts.Get("UI/Please contact the developer.")}");

    // ---- New game ----

    /// <summary>The saved game itself stays until the new one is there.</summary>
    public void NewGameButtonClick()
    {
        if (SaveManager.IsSaveExists())
            Question.Ask("UI/NEW_GAME_OVERWRITES", "UI/Begin anew", OpenPremadePanel);
        else
        {
            AudioManager2.UiCommonClick3();
            OpenPremadePanel();
        }
    }

    void Begin(Character hero, string inTheDiary)
    {
        AnalyticsManager.CustomEvent(inTheDiary);
        AudioManager2.UiCommonClick3();
        AudioManager2.StopMainMenuMusic();
        SaveManager.NewGame(hero);
    }

    // ---- Others ----

    public void SettingsButtonClick() => SettingsManagerUi.instance!.OpenSettingsPanel_Click();
    public void ReportButtonClick() => SettingsManagerUi.instance!.ReportOpen_Click();
    public void QuitButtonClick() => Runtime.Current.Quit();

    public void OpenHelpPanel()
    {
        AudioManager2.UiCommonClick();
        helpPanelGo.Appear(0.15f);
    }

    public void CloseHelpButtonClick()
    {
        AudioManager2.UiCommonClick();
        helpPanelGo.Vanish(0.1f);
    }

    // ---- One sentence ----

    public Fader infoPopupGo;
    public Text infoPopupText;

    public void ShowInfoPopup(string text)
    {
        AudioManager2.InfoPopupOpen();
        infoPopupText.text = text;
        infoPopupGo.Appear();
    }

    public void HideInfoPopup() => infoPopupGo.Vanish();
}
