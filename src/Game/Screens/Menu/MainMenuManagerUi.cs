namespace Pell2;

/// <summary>The main menu: continues a game, starts a new one, and selects the profile.</summary>
public partial class MainMenuManagerUi : Component
{
    public static MainMenuManagerUi? instance;

    /// <summary>Title and main buttons. Hidden during the creation of a hero.</summary>
    public GameObject mainButtonsContGo;
    public Button continueButton, newGameButton, profilesButton;
    public Text continueHeroText, versionText;
    public GameObject nothingCanBeSavedGo;
    public Fader helpPanelGo;

    protected override void OnCreated()
    {
        Singleton.KeepFirst(this, ref instance);
        if (SaveManager.Preview(SaveManager.GetSaveProfiles().selectedProfileNumber) is { } save)
            Runtime.Current.Scenes.next.Add((SaveChecks.ExistingScene(save.GetWorldData(save.currentEliteModeLevel).currentLevelName), null));
        // Preloaded, because new players soon reach the forest.
        Runtime.Current.Scenes.next.AddRange([(LevelManager.FirstLevel, null), ("level2", null)]);
        _ = OnlineServicesManager.instance;   // starts loading the configuration, so that it is ready when a game begins
    }

    protected override void OnFirstFrame()
    {
        UpdateMainButtons();
        AudioManager2.PlayMainMenuMusic();
        versionText.text = "v" + Device.Version;
        nothingCanBeSavedGo.SetActive(DataFolder.Current.FindWriteError() != null);
        Texts.LanguageChanged += UpdateMainButtons;
        if (!SaveManager.IsSaveExists())   // new players will open the selection of heroes next
        {
            List<PremadeHero> heroes = PremadeHeroes.All();
            Pictures.Prepare(
                [.. heroes.Select(hero => $"Figures/{hero.silhouette}"), .. heroes.Select(hero => $"Portraits/{hero.character.avatarImage}")]);
        }
    }

    protected override void OnRemoved() => Texts.LanguageChanged -= UpdateMainButtons;

    /// <summary>Highlights the button that most players need next: "Continue", or "New game" if there is no save.</summary>
    public void UpdateMainButtons()
    {
        int profile = SaveManager.GetSaveProfiles().selectedProfileNumber;
        bool hasGame = SaveManager.IsSaveExists();
        continueButton.gameObject.SetActive(hasGame);
        continueHeroText.text = hasGame ? Describe(SaveManager.Preview(profile)) : "";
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
                ConfirmDialog.Ask("UI/SAVE_HAS_BACKUP", "UI/Continue", () => Continue(backup), errorMessage, Describe(backup));
            else
                ShowLoadError(errorMessage);
            return;
        }
        AudioManager2.UiCommonClick3();
        Continue();
    }

    static void Continue(SaveFile? backup = null)
    {
        SaveManager.Load(backup);
        AudioManager2.StopMainMenuMusic();
    }

    public void ShowLoadError(string errorMessage) => ShowInfoPopup($"{errorMessage}\n\n{Texts.Get("UI/Please contact the developer.")}");

    // ---- New game ----

    /// <summary>The old save stays on disk until the new game is saved.</summary>
    public void NewGameButtonClick()
    {
        if (SaveManager.IsSaveExists())
            ConfirmDialog.Ask("UI/NEW_GAME_OVERWRITES", "UI/Begin anew", OpenPremadePanel);
        else
        {
            AudioManager2.UiCommonClick3();
            OpenPremadePanel();
        }
    }

    void Begin(Character hero, string eventName)
    {
        AnalyticsManager.CustomEvent(eventName);
        AudioManager2.UiCommonClick3();
        AudioManager2.StopMainMenuMusic();
        SaveManager.NewGame(hero);
    }

    // ---- Other buttons ----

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

    // ---- Message popup ----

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
