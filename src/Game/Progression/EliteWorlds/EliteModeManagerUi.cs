namespace Pell2;

/// <summary>The ending at the last gate, and the list of elite worlds. <see cref="GameManager"/> moves the party from one world to another.</summary>
public class EliteModeManagerUi : Component
{
    /// <summary>The normal world and nine harder ones.</summary>
    const int numberOfEliteModes = 10;

    public static EliteModeManagerUi? instance;

    /// <summary>The text of the ending.</summary>
    public Fader betaEndOverlayGo;
    public Text betaEndText, nextWorldText;

    public Fader eliteModeSelectorPanelGo;
    public GameObject elementsContTransform, currentDifficultyContGo, switchContGo;
    public Template EliteModeElement;

    [NotSerialized] public int selectedModeIndex;

    static bool HasNextWorld => Game.currentEliteModeLevel + 1 < numberOfEliteModes;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    // ---- The last gate ----

    public void OpenBetaEndPopup()
    {
        const int MaxMemories = 3;
        AnalyticsManager.CustomEvent("BetaEndPopupShow");
        Game.EliteModeUnlockedPlaceReached();
        AudioManager2.JoinedParty();
        AudioManager2.PlayLastSong();
        Game.ResetMovementButtons();
        Gui.ShowHud(false);
        betaEndText.text = Texts.Get("UI/BETA_END_DESC",
            string.Concat(Game.sideQuestManager.GetMemories().Take(MaxMemories).Select(memory => memory + ", ")));
        nextWorldText.gameObject.SetActive(HasNextWorld);
        betaEndOverlayGo.Appear();
    }

    void CloseBetaEndPopup()
    {
        if (!betaEndOverlayGo.gameObject.activeSelf)
            return;
        betaEndOverlayGo.Vanish();
        Gui.ShowHud(true);
    }

    public void CloseBetaEndPopupButtonClick()
    {
        AudioManager2.UiCommonClick2();
        CloseBetaEndPopup();
    }

    /// <summary>Opens the list with the next world selected.</summary>
    public void WakeUp_Click()
    {
        Open_Click();
        if (HasNextWorld)
            ElementSelected(Game.currentEliteModeLevel + 1);
    }

    // ---- The worlds ----

    public static string GetName(int tier) => tier == 0 ? Texts.Get("UI/ELITE_MODE_0") : Texts.Get("UI/ELITE_MODE_X", tier);
    public static string GetCurrentModeText() => GetName(Game.currentEliteModeLevel);

    public void Open_Click()
    {
        AudioManager2.UiCommonClick();
        CloseBetaEndPopup();
        Game.tutorialData.isEliteModeCompleted = true;
        elementsContTransform.RemoveChildren();
        for (int tier = 0; tier < numberOfEliteModes; tier++)
            EliteModeElement.Copy<EliteModeElementUi>(elementsContTransform).Init(tier);
        ElementSelected(Game.currentEliteModeLevel);
        eliteModeSelectorPanelGo.Appear();
    }

    public void Close_Click()
    {
        AudioManager2.UiCommonClick();
        eliteModeSelectorPanelGo.Vanish();
    }

    public void ElementSelected(int tier)
    {
        selectedModeIndex = tier;
        foreach (EliteModeElementUi row in elementsContTransform.GetAllBelow<EliteModeElementUi>())
            row.UpdateElements();
        bool isCurrent = tier == Game.currentEliteModeLevel;
        currentDifficultyContGo.SetActive(isCurrent);
        switchContGo.SetActive(!isCurrent);
    }

    public void Switch_Click()
    {
        bool isVisited = selectedModeIndex == 0 || SaveManager.GetCurrentSaveFile()?.FindEliteData(selectedModeIndex) != null;
        ConfirmDialog.Ask(isVisited ? "UI/ELITE_MODE_BACK" : "UI/ELITE_MODE_SURE", "UI/ELITE_MODE_GO", SwitchMode_Click).OrElse("UI/ELITE_MODE_STAY");
    }

    void SwitchMode_Click()
    {
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        int tier = selectedModeIndex;
        eliteModeSelectorPanelGo.Vanish();
        Game.AfterStep(() =>
        {
            if (GameManager.IsLevelChanging || SaveManager.SavePell2() == null)
                return;
            AnalyticsManager.CustomEvent("EliteModeChanged", ("currentEliteModeLevel", tier));
            Game.EliteModeChanged(tier);
        });
    }
}

/// <summary>A world in the list: how much harder it is, and whether it is unlocked.</summary>
public class EliteModeElementUi : Component
{
    public Text changedStatsText;
    public GameObject currentGo, unlockedContGo;

    int eliteModeIndex;

    public void Init(int tier)
    {
        eliteModeIndex = tier;
        Button row = Get<Button>()!;
        row.text = EliteModeManagerUi.GetName(tier);
        row.click = Select_Click;
        changedStatsText.text = tier == 0 ? ""
            : $"{Texts.Get("UI/Level")}: +{EliteScaling.GetDiffDepAdditionalLevel(tier)}\n"
            + $"{Texts.Get("UI/Experience")}: +{Texts.Percent(EliteScaling.GetDiffDepXpPercentage(tier))}";
    }

    public void UpdateElements()
    {
        bool isCurrent = eliteModeIndex == Game.currentEliteModeLevel, isLocked = eliteModeIndex > Game.maxEliteModeLevel;
        currentGo.SetActive(isCurrent);
        unlockedContGo.SetActive(!isCurrent && !isLocked);
        Button row = Get<Button>()!;
        row.isChosen = eliteModeIndex == EliteModeManagerUi.instance!.selectedModeIndex;
        row.isPressable = isCurrent || !isLocked;   // locked rows show a padlock by themselves
        Get<Widget>()!.tooltip = row.isPressable ? "" : "UI/ELITE_MODE_LOCKED";
    }

    void Select_Click()
    {
        AudioManager2.UiCommonClick();
        EliteModeManagerUi.instance!.ElementSelected(eliteModeIndex);
    }
}
