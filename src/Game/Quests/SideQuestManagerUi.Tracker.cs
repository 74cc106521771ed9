namespace Pell2;

// List of tracked quests below the minimap, the newest on top. If there are too many, the others are only in the quest book.
public partial class SideQuestManagerUi
{
    const int TurnedOff = 7, MaxEntries = 3;
    const float TemporaryDisplaySeconds = 3.5f;

    public GameObject questTrackerContGo, questTrackerElementsContainerTransform, questTrackerFoot;
    public Widget questTrackerList, questTrackerColumn;
    public Button moreQuestsButton;

    /// <summary>Above all pages. Shows updates while a page covers the list.</summary>
    public Fader questTrackerElementOverRestPanelContainerTransform;
    public Text questNewsText;
    public GameObject questTrackerCloseButtonGo, questTrackerOpenButtonGo;
    public Template QuestTrackerElement;

    [NotSerialized] public bool isQuestTrackerMinimized;

    /// <summary>Ids of quests that changed since the game was loaded, the latest one last.</summary>
    readonly List<int> changedQuestIds = [];

    static bool IsQuestTrackerTurnedOff => PlayerSettings.questTrackerScale.value == TurnedOff;

    /// <summary>True if the list is turned off or covered by a page, which always fills the screen.</summary>
    static bool IsHidden => IsQuestTrackerTurnedOff || World.FindAll<Plate>().Exists(plate =>
        plate.skin == "page" && plate.gameObject.GetInParents<StopsTime>() is not { isAside: true });

    IEnumerable<QuestTrackerElementUi> Entries => questTrackerElementsContainerTransform.GetAllBelow<QuestTrackerElementUi>();
    QuestTrackerElementUi? FindEntry(SideQuest quest) => Entries.FirstOrDefault(entry => entry.sideQuest == quest);

    protected override void OnFirstFrame()
    {
        Quests.onStarted += ShowNewQuestAvailablePopup;
        Quests.onUpdated += ShowQuestUpdatedPopup;
        Quests.onCounterChanged += UpdateEntry;
        Bag.Changed += BagChanged;
        Texts.LanguageChanged += UpdateQuestTracker;
        UpdateQuestTracker();
    }

    protected override void OnRemoved() => Texts.LanguageChanged -= UpdateQuestTracker;

    /// <summary>Shows the quests of the world that the party has just entered.</summary>
    public void WorldChanged()
    {
        changedQuestIds.Clear();   // all worlds use the same ids
        UpdateQuestTracker();
    }

    /// <summary>Creates all entries again.</summary>
    public void UpdateQuestTracker()
    {
        questTrackerElementsContainerTransform.RemoveChildren();
        foreach (int id in Game.trackedQuestIds)
            if (Quests.GetById(id) is { } quest)
                AddEntry(quest);
        ChooseEntries();
        ShowEntries(!isQuestTrackerMinimized);
    }

    /// <summary>Shows the next quest of the main story and the ones that changed last.</summary>
    void ChooseEntries()
    {
        QuestTrackerElementUi? next = Entries.FirstOrDefault(entry => entry.sideQuest is { isMainStory: true } quest && !quest.IsGoalsReached());
        List<QuestTrackerElementUi> chosen =
            [.. Entries.OrderByDescending(entry => entry == next).ThenByDescending(entry => changedQuestIds.IndexOf(entry.sideQuest.id))
                .ThenByDescending(entry => entry.sideQuest.lastProgressAt).Take(MaxEntries)];
        foreach (QuestTrackerElementUi entry in Entries)
            entry.gameObject.SetActive(chosen.Contains(entry));
        int hiddenCount = Entries.Count() - chosen.Count;
        moreQuestsButton.text = hiddenCount > 0 ? Texts.Get("UI/X_MORE_QUESTS", hiddenCount) : Texts.Get("UI/Quests");
    }

    void MarkAsChanged(SideQuest quest)
    {
        changedQuestIds.Remove(quest.id);
        changedQuestIds.Add(quest.id);
        ChooseEntries();
    }

    QuestTrackerElementUi AddEntry(SideQuest quest)
    {
        var entry = QuestTrackerElement.Copy<QuestTrackerElementUi>(questTrackerElementsContainerTransform);
        entry.gameObject.siblingIndex = 0;
        entry.Init(quest);
        return entry;
    }

    void ShowNewQuestAvailablePopup(SideQuest quest)
    {
        AudioManager2.NewQuestAvailable();
        QuestTrackerElementUi entry = AddEntry(quest);
        MarkAsChanged(quest);
        entry.PopIn();
        Announce(quest);
    }

    void UpdateEntry(SideQuest quest)
    {
        MarkAsChanged(quest);
        FindEntry(quest)?.ShowUpdate();
    }

    void BagChanged()
    {
        foreach (QuestTrackerElementUi entry in Entries)
            entry.BagChanged();
    }

    void ShowQuestUpdatedPopup(SideQuest quest)
    {
        AudioManager2.QuestUpdated();
        UpdateEntry(quest);
        Announce(quest);
    }

    /// <summary>A new message replaces the previous one, as several goals are often reached together.</summary>
    void Announce(SideQuest quest)
    {
        ShowEntries(true);
        if (isQuestTrackerMinimized)
        {
            CancelCalls(nameof(MinimizeQuestTrackerAfterTemporary));
            CallLater(MinimizeQuestTrackerAfterTemporary, TemporaryDisplaySeconds);
        }
        if (!IsHidden)
            return;
        string nextStep = QuestTrackerElementUi.NextStepOf(quest).Replace('\n', ' ');
        questNewsText.text = $"<color=#F2C27A>{QuestTrackerElementUi.TitleOf(quest)}</color>   {nextStep}";
        questTrackerElementOverRestPanelContainerTransform.Appear()
            .Then(() => questTrackerElementOverRestPanelContainerTransform.Vanish(after: TemporaryDisplaySeconds));
    }

    void MinimizeQuestTrackerAfterTemporary() => ShowEntries(!isQuestTrackerMinimized);

    // ---- Player input ----

    /// <summary>Shows a quest in the log. The page of a character can stay open if it contains the quest.</summary>
    public void ShowTrackedQuest(SideQuest quest)
    {
        if (GameTime.stoppedBy.Count == 0 || panelOpenType == QuestPanelOpenType.NPC && !offeredQuests.Contains(quest))
            OpenSideQuestsPanelForLog();
        SelectQuest(quest);
        StartCoroutine(ScrollToSelectedQuest());
    }

    IEnumerator<Wait?> ScrollToSelectedQuest()
    {
        yield return Wait.EndOfFrame;   // a hidden list has no height
        if (questButtonsContainerTransform.GetAllBelow<SideQuestButtonUi>().FirstOrDefault(row => row.sideQuest == selectedSideQuest) is { } row)
            QuestList.Show(row.Get<Widget>()!);
    }

    public void MinimizeQuestTrackerPanel_Click() => SetMinimized(true);
    public void MaximizeQuestTrackerPanel_Click() => SetMinimized(false);

    void SetMinimized(bool isMinimized)
    {
        AudioManager2.UiCommonClick();
        isQuestTrackerMinimized = isMinimized;
        ShowEntries(!isMinimized);
    }

    void ShowEntries(bool areExpanded)
    {
        foreach (QuestTrackerElementUi entry in Entries)
            entry.SetMinimized(!areExpanded);
        questTrackerFoot.SetActive(Entries.Any());
        moreQuestsButton.gameObject.SetActive(areExpanded);
        questTrackerCloseButtonGo.SetActive(!isQuestTrackerMinimized);
        questTrackerOpenButtonGo.SetActive(isQuestTrackerMinimized);
    }

    public void ShowQuestTracker(bool isShown) => questTrackerContGo.SetActive(isShown && !IsQuestTrackerTurnedOff);

    /// <summary>Called by the settings. The last choice hides the list.</summary>
    public void ChangeQuestTrackerScale(int choice)
    {
        if (choice != TurnedOff)
            questTrackerList.scale = new(0.8f + 0.1f * choice);
        ShowQuestTracker(!CombatManagerUi.IsInCombat());
    }

    /// <summary>Fits the height to the entries, so that the list doesn't block clicks below, and leaves room for the loot messages.</summary>
    protected override void OnLateFrame()
    {
        const float HeightAboveLoot = 636;
        float neededHeight = questTrackerColumn.currentSize.Y;
        float availableHeight = Math.Max(0, HeightAboveLoot - LootOverlayManager.instance!.currentHeight) / questTrackerList.scale.Y;
        questTrackerList.size = questTrackerList.size with { Y = neededHeight > availableHeight ? GetFittingHeight(availableHeight) : neededHeight };
        questTrackerList.clips = neededHeight > availableHeight;
        if (questTrackerElementOverRestPanelContainerTransform.gameObject.activeSelf && !IsHidden)
            questTrackerElementOverRestPanelContainerTransform.gameObject.SetActive(false);   // the list is visible again
    }

    /// <summary>Height of all entries that fit completely, or the whole height if not even the first one fits.</summary>
    float GetFittingHeight(float availableHeight)
    {
        const float Gap = 10;
        float fittingHeight = 0, height = 0;
        foreach (QuestTrackerElementUi entry in Entries.Where(entry => entry.gameObject.activeSelf))
        {
            height += entry.Get<Widget>()!.currentSize.Y;
            if (height > availableHeight)
                break;
            fittingHeight = height;
            height += Gap;
        }
        return fittingHeight > 0 ? fittingHeight : availableHeight;
    }
}
