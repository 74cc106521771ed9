namespace Pell2;

/// <summary>
/// The menu of a running game, opened by the button in the corner or by Escape. The game is paused while it is open. Code that opens another panel
/// has to close the menu first.
/// </summary>
public class MenuManagerUi : Component
{
    /// <summary>Entries with something new that the player hasn't opened yet. Part of the save.</summary>
    public class MenuManagerData
    {
        public bool isBestiaryNotificationNeeded;
        public bool iSeasonsNotificationNeeded;
    }

    public static MenuManagerUi? instance;

    [NotSerialized] public MenuManagerData menuManagerData = new();

    public Fader menuPanelGo;
    public GameObject menuColumns;
    public MenuEntry seasonEntry;

    /// <summary>Badge on the button that opens the menu: an entry has something new.</summary>
    public GameObject menuNews;
    public MenuEntry bestiaryEntry;

    /// <summary>The save buttons, and what replaces them in fights, which save themselves except in the arena.</summary>
    public GameObject saveButtonsGo, fightSaveButtonsGo;
    public Text fightSavesText;
    public Button retreatButton;

    /// <summary>Shows the current world and opens the list of worlds. Hidden until the party has reached the last gate.</summary>
    public Button eliteModeButton;

    protected override void OnCreated()
    {
        if (Singleton.KeepFirst(this, ref instance))
            Texts.LanguageChanged += UpdateButtonStates;   // the settings open on top of this menu
    }

    protected override void OnRemoved() => Texts.LanguageChanged -= UpdateButtonStates;

    public void LoadDataFromSave(MenuManagerData? saved)
    {
        menuManagerData = saved ?? menuManagerData;
        UpdateNotifications();
    }

    public void Open_Click()
    {
        foreach (GameObject part in menuColumns.Children)
            part.SetActive(part.GetAllBelow<MenuEntry>().Any());
        UpdateButtonStates();
        menuPanelGo.blocksPointer = true;
        menuPanelGo.Appear();
        AudioManager2.OpenRestPanel();
        FloatingTextManager.HideText();
        Game.ResetMovementButtons();
    }

    public void UpdateButtonStates()
    {
        saveButtonsGo.SetActive(!CombatManagerUi.IsInCombat());
        fightSaveButtonsGo.SetActive(CombatManagerUi.IsInCombat());
        fightSavesText.text = Texts.Get(World.sceneName == TrialsManager.Arena ? "UI/TRIAL_NOT_SAVED" : "UI/FIGHT_SAVES_ITSELF");
        retreatButton.isPressable = CombatManagerUi.instance!.IsRetreatPossible;
        eliteModeButton.gameObject.SetActive(Game.tutorialData.isEliteModeCompleted || Game.currentEliteModeLevel > 0);
        eliteModeButton.text = EliteModeManagerUi.GetCurrentModeText();
    }

    /// <summary>Called with true if the reward of a mission can be claimed.</summary>
    public void SetSeasonNews(bool isNew)
    {
        menuManagerData.iSeasonsNotificationNeeded = isNew;
        UpdateNotifications();
    }

    public void UpdateNotifications()
    {
        bestiaryEntry.newsBadge.SetActive(menuManagerData.isBestiaryNotificationNeeded);
        seasonEntry.newsBadge.SetActive(menuManagerData.iSeasonsNotificationNeeded && !Game.season.IsCurrentSeasonEnded());
        menuNews.SetActive(menuColumns.GetAllBelow<MenuEntry>().Any(entry => entry.newsBadge.activeSelf));
    }

    public void Close_Click()
    {
        AudioManager2.CloseRestPanel();
        ReturnToGame();
    }

    Fader[] Pages => [menuPanelGo, Gui.needHelpPanelGo];

    /// <summary>Closes the menu at once, so that the next key already counts.</summary>
    void ReturnToGame()
    {
        foreach (Fader page in Pages)
        {
            Tween.StopAll(page);
            page.gameObject.SetActive(false);
        }
    }

    /// <summary>Fades the menu out while another panel opens. Otherwise the scene would flash up between them.</summary>
    public void CloseMenu()
    {
        foreach (Fader page in Pages)
            if (page.gameObject.isActive)
            {
                page.blocksPointer = false;   // the other panel has to react at once
                page.Vanish();
            }
    }

    /// <summary>Opens the settings on top of the menu: the game stays paused, and closing the settings returns here.</summary>
    public void SettingsOpen_Click() => SettingsManagerUi.instance!.OpenSettingsPanel_Click();

    public void EliteModeOpen_Click()
    {
        CloseMenu();
        EliteModeManagerUi.instance!.Open_Click();
    }

    // ---- Lessons and dialogs to read again ----

    static readonly string[] signs =
    [
        "Move", "Inventory", "Use items", "Equip", "Ambush", "Hidden", "Rest", "CombatStart", "CombatPortraits", "CombatSkills", "CombatLines",
        "CombatEndTurn", "CombatNotEnoughAp", "CombatDeath", "CombatSkillsMoreInfo", "Craft1", "Craft2", "Craft3", "Craft4", "Craft5", "Map",
    ];

    public void TutorialsOpen_Click() =>
        ReadingPanel.Show("UI/How to play", string.Join("\n\n", signs.Select(sign => Texts.Get($"TutorialSign/{sign}"))));

    public void DialoguesOpen_Click() => ReadingPanel.Show("UI/Dialogues", DialogueLog.GetAllText());

    // ---- Fights ----

    public void RetreatOpen_Click()
    {
        CloseMenu();
        CombatManagerUi.instance!.ShowCombatRetreatPanelButton_Click();
    }

    // ---- Saving and leaving ----

    public void SaveAndContinueButtonClick() => Game.AfterStep(() =>
    {
        ReturnToGame();
        if (Game.SaveAndContinue())
            FloatingTextManager.Say("UI/GAME_SAVED");
    });

    public void SaveAndExitButtonClick() => Game.AfterStep(Game.SaveAndExit);

    public void ExitUnsavedButtonClick() =>
        ConfirmDialog.Ask("UI/QUIT_LOSES_X", "UI/Quit unsaved", ExitButtonClick, (int)SaveManager.UnsavedSeconds / 60 + 1);

    public void ExitButtonClick()
    {
        ReturnToGame();
        Game.ExitToMainMenu();
    }
}
