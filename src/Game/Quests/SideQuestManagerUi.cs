using static Pell2.SideQuestManagerUi.QuestPanelOpenType;

namespace Pell2;

/// <summary>
/// The quest book. The list on the left contains the party's quests or those that a character offers, the right side shows the selected
/// one. <see cref="SideQuestManager"/> handles goals and rewards.
/// </summary>
public partial class SideQuestManagerUi : Component
{
    public enum QuestPanelOpenType { NPC, LOG }
    public enum QuestPanelListType { Active, Completed }

    public static SideQuestManagerUi? instance;

    public QuestPanelOpenType panelOpenType;
    public QuestPanelListType questPanelListType;
    [NotSerialized] public SideQuest? selectedSideQuest;

    public Template SideQuestRow, SideQuestRewardSlot;

    public Fader npcSideQuestsPanelGo;
    public TitleBar npcSideQuestsPanelTitle;
    public GameObject filterButtonsContGo, questButtonsContainerTransform, noQuestsYetPanelGo;
    public Button activeButton, completedButton;

    public GameObject npcSideQuestsPanelRightGo, npcSideQuestsPanelRightSelectQuestGo;
    public Text selectedQuestNameText, selectedQuestDescriptionText, questStateText;
    public ScrollArea selectedQuestDescriptionTextScrollRect;
    public GameObject selectedQuestItemsRewardContainerTransform;
    public Button pinButton, acceptQuestButtonGo, collectRewardButtonGo;
    public Picture questStateImage;

    List<SideQuest> offeredQuests = [];
    double lastUpdateTime;

    static SideQuestManager Quests => Game.sideQuestManager;
    ScrollArea QuestList => questButtonsContainerTransform.GetInParents<ScrollArea>()!;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    // ---- Opening and closing ----

    /// <summary>Shows the quests of a character. They are accepted and rewarded here.</summary>
    public void OpenNpcSideQuestsPanel(string giver, List<SideQuest> quests)
    {
        offeredQuests = quests;
        npcSideQuestsPanelTitle.title = $"{Texts.Get("UI/Quests")} - {giver}";
        Open(NPC);
    }

    public void OpenSideQuestsPanelForLog()
    {
        npcSideQuestsPanelTitle.title = Texts.Get("UI/Quests");
        Open(LOG);
    }

    void Open(QuestPanelOpenType type)
    {
        panelOpenType = type;
        filterButtonsContGo.SetActive(type == LOG);
        LootOverlayManager.instance?.CloseAll();
        AudioManager2.UiBookOpen1();
        npcSideQuestsPanelGo.Appear();
        InitSideQuests(QuestPanelListType.Active);
    }

    public void OpenInvitations_Click() => InviteManager.instance!.OpenInvitePanel();

    public void CloseNpcSideQuestsPanel()
    {
        AudioManager2.UiBookClose1();
        Gui.HideItemInfo();
        npcSideQuestsPanelGo.Vanish();
    }

    // ---- The list ----

    public void ShowActiveQuest_Click() => SwitchList(QuestPanelListType.Active);
    public void ShowCompletedQuest_Click() => SwitchList(QuestPanelListType.Completed);

    void SwitchList(QuestPanelListType type)
    {
        AudioManager2.UiCommonClick();
        InitSideQuests(type);
    }

    void InitSideQuests(QuestPanelListType type)
    {
        questPanelListType = type;
        activeButton.isChosen = type == QuestPanelListType.Active;
        completedButton.isChosen = type == QuestPanelListType.Completed;

        List<SideQuest> quests = [.. ListedQuests().OrderByDescending(quest => quest.isRepeatable).ThenBy(quest => quest.isCompleted)];
        questButtonsContainerTransform.RemoveChildren();
        QuestList.position = 0;
        foreach (SideQuest quest in quests)
            SideQuestRow.Copy<SideQuestButtonUi>(questButtonsContainerTransform).Init(quest);
        bool isEmpty = panelOpenType == LOG && !Quests.sideQuests.Exists(quest => quest.isStarted);
        noQuestsYetPanelGo.SetActive(isEmpty);
        npcSideQuestsPanelRightSelectQuestGo.SetActive(!isEmpty && quests.Count == 0);
        npcSideQuestsPanelRightGo.SetActive(false);
        selectedSideQuest = null;
        if (quests.Count > 0)
            SelectQuest(quests[0]);
    }

    IEnumerable<SideQuest> ListedQuests() => panelOpenType == NPC ? offeredQuests
        : Quests.sideQuests.Where(quest => quest.isStarted && quest.isCompleted == (questPanelListType == QuestPanelListType.Completed));

    // ---- The chosen quest ----

    public void SelectQuest(SideQuest quest)
    {
        selectedSideQuest = quest;
        npcSideQuestsPanelRightGo.SetActive(true);
        selectedQuestNameText.text = quest.GetLocalizedName();
        selectedQuestDescriptionText.text = QuestJournal.Write(quest);
        selectedQuestDescriptionTextScrollRect.position = 0;
        selectedQuestItemsRewardContainerTransform.RemoveChildren();
        foreach (SideQuestReward reward in quest.rewards.Where(reward => reward.CanBePaid()))
            SideQuestRewardSlot.Copy<SideQuestItemRewardUi>(selectedQuestItemsRewardContainerTransform).Init(reward.GetItem(), reward.GetAmount());
        UpdateButtonStates();
    }

    /// <summary>Updates everything that depends on the state of the quest, in the list and on its page.</summary>
    void UpdateButtonStates()
    {
        SideQuest quest = selectedSideQuest!;
        foreach (SideQuestButtonUi row in questButtonsContainerTransform.GetAllBelow<SideQuestButtonUi>())
            row.UpdateState(isSelected: row.sideQuest == quest);

        SideQuestState state = quest.GetState();
        bool isOffered = panelOpenType == NPC && state == SideQuestState.Offered, isWaiting = isOffered && quest.IsWaitingForRepeat();
        bool canCollectReward = state == SideQuestState.GoalsReached && (panelOpenType == NPC || quest.giverNpc == BaseNpc.Npc.None);
        acceptQuestButtonGo.gameObject.SetActive(isOffered && !isWaiting);
        collectRewardButtonGo.gameObject.SetActive(canCollectReward);
        questStateImage.sprite = SideQuestButtonUi.SignOf(state);
        questStateImage.gameObject.SetActive(!canCollectReward && (!isOffered || isWaiting));
        questStateText.text = state switch
        {
            _ when canCollectReward     => "",
            SideQuestState.Locked       => Texts.Get("Dynamic/LOCKED"),
            SideQuestState.InProgress   => Texts.Get("UI/In progress"),
            SideQuestState.GoalsReached => Texts.Get("UI/QUEST_REPORT_BACK"),
            SideQuestState.Completed    => Texts.Get("UI/Quest completed"),
            _ when isWaiting            => $"{Texts.Get("UI/Asks again in")} {quest.GetNextAcceptableTime()}",
            _                           => "",
        };
        pinButton.gameObject.SetActive(quest is { isStarted: true, isCompleted: false });
        pinButton.text = Texts.Get(Game.trackedQuestIds.Contains(quest.id) ? "UI/Tracked" : "UI/Track");
    }

    /// <summary>Updates the time until a repeatable quest is available again.</summary>
    protected override void OnFrame()
    {
        if (!npcSideQuestsPanelGo.gameObject.activeSelf || selectedSideQuest == null || GameTime.unscaledNow < lastUpdateTime + 1)
            return;
        lastUpdateTime = GameTime.unscaledNow;
        UpdateButtonStates();
    }

    public void AcceptQuest()
    {
        SideQuest quest = selectedSideQuest!;
        if (quest.itemIdWhenAccepted != 0)
        {
            if (!Bag.AddItemById(quest.itemIdWhenAccepted))
                return;
            AudioManager2.DropPickup();
        }
        Quests.StartQuest(quest.id);
        SelectQuest(quest);
    }

    public void NpcSideQuestsCollectReward()
    {
        AudioManager2.UiCommonClick3();
        if (selectedSideQuest is not { } quest || quest.GetState() != SideQuestState.GoalsReached)
            return;
        if (!Quests.CollectReward(quest))
        {
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/Not enough space in inventory."));
            return;
        }
        AudioManager2.UiItemPositionChange();
        SelectQuest(quest);
        UpdateQuestTracker();
    }

    public void PinButtonAtQuestScreenButton_Click()
    {
        List<int> tracked = Game.trackedQuestIds;
        if (!tracked.Remove(selectedSideQuest!.id))
        {
            tracked.Add(selectedSideQuest.id);
            MarkAsChanged(selectedSideQuest);
        }
        UpdateButtonStates();
        UpdateQuestTracker();
    }
}

/// <summary>A quest in the list of the book.</summary>
public class SideQuestButtonUi : Component
{
    public Text stateText;
    [NotSerialized] public SideQuest sideQuest;

    public void Init(SideQuest quest)
    {
        sideQuest = quest;
        Get<Button>()!.click = () =>
        {
            AudioManager2.UiCommonClick();
            SideQuestManagerUi.instance!.SelectQuest(quest);
        };
        UpdateState(isSelected: false);
    }

    public void UpdateState(bool isSelected)
    {
        SideQuestState state = sideQuest.GetState();
        Button button = Get<Button>()!;
        (button.isChosen, button.isPressable, button.sign) = (isSelected, state != SideQuestState.Locked, SignOf(state));
        button.text = state == SideQuestState.Locked ? Texts.Get("UI/QUEST_LOCKED") : sideQuest.GetLocalizedName();
        stateText.text = state == SideQuestState.GoalsReached ? Texts.Get("UI/Reward") : "";
    }

    public static string SignOf(SideQuestState state) => "Signs/" + state switch
    {
        SideQuestState.Locked     => "locked",
        SideQuestState.Offered    => "quests",
        SideQuestState.InProgress => "inProgress",
        _                         => "done",
    };
}

/// <summary>A quest reward. Shows details while it is pressed.</summary>
public class SideQuestItemRewardUi : Component, IPressable
{
    Item item;

    public void Init(Item rewardItem, int amount)
    {
        item = rewardItem;
        Get<Slot>()!.Show(item, amount);
    }

    public void PointerDown(Vector2 point)
    {
        Gui.HideItemInfo();
        Gui.ShowItemInfo(Get<Slot>()!, item, ItemInfoPopupUi.ClickSource.SideQuestRewardUi);
    }

    public void PointerUp(Vector2 point) => Gui.HideItemInfo();
}
