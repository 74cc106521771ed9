namespace Pell2;

// The quests that the player wants in view, below the map, newest on top.
public partial class SideQuestManagerUi
{
    const int TurnedOff = 7;
    const float ShownForNewsSeconds = 3.5f;

    public GameObject questTrackerContGo, questTrackerElementsContainerTransform;
    public Widget questTrackerList;

    /// <summary>Above all panels, for news that comes while one of them hides the list.</summary>
    public GameObject questTrackerElementOverRestPanelContainerTransform;
    public GameObject questTrackerCloseButtonGo, questTrackerOpenButtonGo;
    public Template QuestTrackerElement;

    [FilledByCode] public bool isQuestTrackerMinimized;

    static bool IsTurnedOff => PlayerSettings.questListSize.value == TurnedOff;

    /// <summary>Pages cover the whole screen.</summary>
    static bool IsHidden => IsTurnedOff || World.FindAll<Plate>().Exists(plate =>
        plate.skin == "page" && plate.gameObject.GetInParents<StopsTime>() is not { isAside: true });

    IEnumerable<QuestTrackerElementUi> Entries => questTrackerElementsContainerTransform.GetAllBelow<QuestTrackerElementUi>();
    QuestTrackerElementUi? EntryOf(SideQuest quest) => Entries.FirstOrDefault(entry => entry.sideQuest == quest);

    protected override void OnFirstFrame()
    {
        Quests.onStarted += ShowNewQuestAvailablePopup;
        Quests.onUpdated += ShowQuestUpdatedPopup;
        Quests.onCounted += quest => EntryOf(quest)?.ShowUpdate();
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
        ShowEntries(!isQuestTrackerMinimized);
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
        AddEntry(quest).PopIn();
        Announce(quest);
    }

    void ShowQuestUpdatedPopup(SideQuest quest)
    {
        AudioManager2.QuestUpdated();
        EntryOf(quest)?.ShowUpdate();
        Announce(quest);
    }

    /// <summary>One at a time: several steps often come together.</summary>
    void Announce(SideQuest quest)
    {
        ShowEntries(true);
        if (isQuestTrackerMinimized)
        {
            CancelCalls(nameof(MinimizeAgain));
            CallLater(MinimizeAgain, ShownForNewsSeconds);
        }
        if (!IsHidden)
            return;
        questTrackerElementOverRestPanelContainerTransform.RemoveChildren();
        var news = QuestTrackerElement.Copy<QuestTrackerElementUi>(questTrackerElementOverRestPanelContainerTransform);
        news.Init(quest);
        news.SlideThrough();
    }

    void MinimizeAgain() => ShowEntries(!isQuestTrackerMinimized);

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
        questTrackerCloseButtonGo.SetActive(!isQuestTrackerMinimized && Entries.Any());
        questTrackerOpenButtonGo.SetActive(isQuestTrackerMinimized && Entries.Any());
    }

    public void ShowQuestTracker(bool isShown) => questTrackerContGo.SetActive(isShown && !IsTurnedOff);

    /// <summary>A choice of the settings. The last one hides the list, and news come in their usual size.</summary>
    public void ChangeQuestTrackerScale(int choice)
    {
        const float UsualSize = 1.2f;
        float size = choice == TurnedOff ? UsualSize : 0.8f + 0.1f * choice;
        questTrackerList.scale = questTrackerElementOverRestPanelContainerTransform.Get<Widget>()!.scale = new(size);
        ShowQuestTracker(!CombatManagerUi.IsInCombat());
    }

    /// <summary>As high as what is in it, so that nobody's hand is stopped by empty air. Too many quests are scrolled.</summary>
    protected override void OnLateFrame()
    {
        const float DownToMenuButton = 666;
        float needed = questTrackerElementsContainerTransform.Get<Widget>()!.currentSize.Y, room = DownToMenuButton / questTrackerList.scale.Y;
        questTrackerList.size = questTrackerList.size with { Y = Math.Min(needed, room) };
        questTrackerList.clips = needed > room;
        if (questTrackerElementOverRestPanelContainerTransform.GetAllBelow<QuestTrackerElementUi>().Any() && !IsHidden)
            questTrackerElementOverRestPanelContainerTransform.RemoveChildren();   // the list says it again, and here it would lie on the walking buttons
    }
}
