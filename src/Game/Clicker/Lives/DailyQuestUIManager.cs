namespace MinigameClicker;

/// <summary>Panel with the three goals, their progress and the reward.</summary>
public class DailyQuestUIManager : Component
{
    const int GemAmountToGetNewQuest = 20;

    public Fader dailyQuestsPanelGO;
    public Picture rewardChestImage;
    public Text rewardChestRarityText, nextQuestCountdownTimeText, nextDayCountdownTimeText, questCompletedCountText, gemAmountToGetNewQuestText;
    public GameObject questGoalsParentGO;
    public Template questGoal;
    public Button claimRewardButton;

    static DailyQuestManager Quests => Clicker.dailyQuestManager;

    protected override void OnFirstFrame()
    {
        foreach (int goal in DailyQuest.goals)
            questGoal.Copy<DailyQuestGoalUi>(questGoalsParentGO).goal = goal;
        gemAmountToGetNewQuestText.text = $"{GemAmountToGetNewQuest}";
    }

    protected override void OnFrame()
    {
        if (dailyQuestsPanelGO.gameObject.isActive)
            UpdateQuests();
    }

    public void UpdateQuests()
    {
        Quests.UpdateTimes();
        rewardChestImage.sprite = ChestReward.GetImageSprite(Quests.RewardRarity);
        rewardChestRarityText.text = ChestReward.GetColoredRarity(Quests.RewardRarity);
        nextQuestCountdownTimeText.text = Texts.Get("Minigame/NEXT_QUEST_X", $"{Quests.TimeLeftForQuest:hh\\:mm\\:ss}");
        nextDayCountdownTimeText.text = Texts.Get("Minigame/QUEST_DAY_X", $"{Quests.TimeLeftForDay:hh\\:mm\\:ss}");
        questCompletedCountText.text = Texts.Get("Minigame/QUESTS_COMPLETED_X", Quests.questsCompletedAtCurrentDay);
        foreach (GameObject row in questGoalsParentGO.Children)
            row.Get<DailyQuestGoalUi>()!.UpdateUI();
        claimRewardButton.isPressable = claimRewardButton.isBright = Quests.GetDailyQuests().IsCompleted();
    }

    public void ClaimReward()
    {
        AudioManager.Click();
        Quests.ClaimReward();
    }

    public void GetNewQuestForGems()
    {
        AudioManager.Click();
        if (Clicker.PayGems(GemAmountToGetNewQuest))
            Quests.GetNewQuest();
    }
}

/// <summary>One of the three goals.</summary>
public class DailyQuestGoalUi : Component
{
    const int GemsToComplete = 3;

    public Text questNameText, gemAmountToCompleteText;
    public Bar questBar;
    public GameObject completedGO, completeByGemsButton;

    [NotSerialized] public int goal;

    static DailyQuest Quest => Clicker.dailyQuestManager.GetDailyQuests();

    public void UpdateUI()
    {
        questNameText.text = Quest.GetQuestName(goal);
        questBar.SetImmediately(Quest.GetProgress(goal));
        questBar.text = Quest.IsCompleted(goal) ? "" : $"{Number(Quest.Collected(goal))}/{Number(Quest.Required(goal))}";
        completedGO.SetActive(Quest.IsCompleted(goal));
        completeByGemsButton.SetActive(!Quest.IsCompleted(goal));
        gemAmountToCompleteText.text = $"{GemsToComplete}";
    }

    static string Number(double amount) => GameManager.ToScientificString(amount, noDecimalPlaces: true);

    public void CompleteByGems()
    {
        AudioManager.Click();
        if (Clicker.PayGems(GemsToComplete))
            Quest.CompletedByGems(goal) = true;
    }
}
