namespace Pell2;

// The quests that the player wants in view, below the map, newest on top. Of many, some wait in the book.
public partial class SideQuestManagerUi
{
    const int TurnedOff = 7, MostShown = 3;
    const float ShownForNewsSeconds = 3.5f;

    public GameObject questTrackerContGo, questTrackerElementsContainerTransform, questTrackerFoot;
    public Widget questTrackerList, questTrackerColumn;
    public Button moreQuestsButton;

    /// <summary>Above all pages, for news that comes while one of them hides the list.</summary>
    public Fader questTrackerElementOverRestPanelContainerTransform;
    public Text questNewsText;
    public GameObject questTrackerCloseButtonGo, questTrackerOpenButtonGo;
    public Template QuestTrackerElement;

    [FilledByCode] public bool isQuestTrackerMinimized;

    /// <summary>Quests in the order of their latest news since the game was loaded.</summary>
    readonly List<int> moved = [];

    static bool IsQuestTrackerTurnedOff => PlayerSettings.questTrackerScale.value == TurnedOff;

    /// <summary>Pages cover the whole screen.</summary>
    static bool IsHidden => IsQuestTrackerTurnedOff || World.FindAll<Plate>().Exists(plate =>
        plate.skin == "page" && plate.gameObject.GetInParents<StopsTime>() is not { isAside: true });

    IEnumerable<QuestTrackerElementUi> Entries => questTrackerElementsContainerTransform.GetAllBelow<QuestTrackerElementUi>();
    QuestTrackerElementUi? EntryOf(SideQuest quest) => Entries.FirstOrDefault(entry => entry.sideQuest == quest);

    protected override void OnFirstFrame()
    {
        Quests.onStarted += ShowNewQuestAvailablePopup;
        Quests.onUpdated += ShowQuestUpdatedPopup;
        Quests.onCounted += ShowCount;
        Texts.LanguageChanged += UpdateQuestTracker;
        UpdateQuestTracker();
    }

    protected override void OnRemoved() => Texts.LanguageChanged -= UpdateQuestTracker;

    /// <summary>Makes it anew from what is tracked.</summary>
    public void UpdateQuestTracker()
    {
        questTrackerElementsContainerTransform.RemoveChildren();
        foreach (int id in Game.trackedQuestIds)
            if (Quests.GetById(id) is { } quest)
                AddEntry(quest);
        ChooseEntries();
        ShowEntries(!isQuestTrackerMinimized);
    }

    /// <summary>The step that leads on, and what moved last.</summary>
    void ChooseEntries()
    {
        QuestTrackerElementUi? next = Entries.FirstOrDefault(entry => entry.sideQuest is { isOnTheRoad: true } quest && !quest.IsGoalsReached());
        List<QuestTrackerElementUi> chosen =
            [.. Entries.OrderByDescending(entry => entry == next).ThenByDescending(entry => moved.IndexOf(entry.sideQuest.id))
                .ThenByDescending(entry => entry.sideQuest.movedAt).Take(MostShown)];
        foreach (QuestTrackerElementUi entry in Entries)
            entry.gameObject.SetActive(chosen.Contains(entry));
        int more = Entries.Count() - chosen.Count;
        moreQuestsButton.text = more > 0 ? Texts.Get("UI/X_MORE_QUESTS", more) : Texts.Get("UI/Quests");
    }

    void HasMoved(SideQuest quest)
    {
        moved.Remove(quest.id);
        moved.Add(quest.id);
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
        HasMoved(quest);
        entry.PopIn();
        Announce(quest);
    }

    void ShowCount(SideQuest quest)
    {
        HasMoved(quest);
        EntryOf(quest)?.ShowUpdate();
    }

    void ShowQuestUpdatedPopup(SideQuest quest)
    {
        AudioManager2.QuestUpdated();
        ShowCount(quest);
        Announce(quest);
    }

    /// <summary>One at a time: several steps often come together.</summary>
    void Announce(SideQuest quest)
    {
        ShowEntries(true);
        if (isQuestTrackerMinimized)
        {
            CancelCalls(nameof(MinimizeQuestTrackerAfterTemporary));
            CallLater(MinimizeQuestTrackerAfterTemporary, ShownForNewsSeconds);
        }
        if (!IsHidden)
            return;
        string next = QuestTrackerElementUi.NextStepOf(quest).Replace('\n', ' ');
        questNewsText.text = $"<color=#F2C27A>{QuestTrackerElementUi.TitleOf(quest)}</color>   {next}";
        questTrackerElementOverRestPanelContainerTransform.Appear()
            .Then(() => questTrackerElementOverRestPanelContainerTransform.Vanish(after: ShownForNewsSeconds));
    }

    void MinimizeQuestTrackerAfterTemporary() => ShowEntries(!isQuestTrackerMinimized);

    // ---- What the player does with it ----

    public void MinimizeQuestTrackerPanel_Click() => SetMinimized(true);
    public void MaximizeQuestTrackerPanel_Click() => SetMinimized(false);

    void SetMinimized(bool isMinimized)
    {
        AudioManager2.UiCommonClick();
        isQuestTrackerMinimized = isMinimized;
        ShowEntries(!isMinimized);
    }

    void ShowEntries(bool areWhole)
    {
        foreach (QuestTrackerElementUi entry in Entries)
            entry.SetMinimized(!areWhole);
        questTrackerFoot.SetActive(Entries.Any());
        moreQuestsButton.gameObject.SetActive(areWhole);
        questTrackerCloseButtonGo.SetActive(!isQuestTrackerMinimized);
        questTrackerOpenButtonGo.SetActive(isQuestTrackerMinimized);
    }

    public void ShowQuestTracker(bool isShown) => questTrackerContGo.SetActive(isShown && !IsQuestTrackerTurnedOff);

    /// <summary>A choice of the settings. The last one hides the list.</summary>
    public void ChangeQuestTrackerScale(int choice)
    {
        if (choice != TurnedOff)
            questTrackerList.scale = new(0.8f + 0.1f * choice);
        ShowQuestTracker(!CombatManagerUi.IsInCombat());
    }

    /// <summary>As high as what is in it, so that nobody's hand is stopped by empty air. What was just found comes up from below.</summary>
    protected override void OnLateFrame()
    {
        const float DownToFinds = 636;
        float needed = questTrackerColumn.currentSize.Y;
        float room = Math.Max(0, DownToFinds - LootOverlayManager.instance!.currentHeight) / questTrackerList.scale.Y;
        questTrackerList.size = questTrackerList.size with { Y = needed > room ? WholeEntriesWithin(room) : needed };
        questTrackerList.clips = needed > room;
        if (questTrackerElementOverRestPanelContainerTransform.gameObject.activeSelf && !IsHidden)
            questTrackerElementOverRestPanelContainerTransform.gameObject.SetActive(false);   // the list says it again
    }

    /// <summary>Nothing cuts a quest in two, unless there is no room for the first one.</summary>
    float WholeEntriesWithin(float room)
    {
        const float Gap = 10;
        float whole = 0, end = 0;
        foreach (QuestTrackerElementUi entry in Entries.Where(entry => entry.gameObject.activeSelf))
        {
            end += entry.Get<Widget>()!.currentSize.Y;
            if (end > room)
                break;
            whole = end;
            end += Gap;
        }
        return whole > 0 ? whole : room;
    }
}
