using Pell2;

namespace MinigameClicker;

/// <summary>A companion's offer to search for runes and a chest, and its price.</summary>
public class CompanionQuest
{
    public required Companion companion;
    public required double questPrice;

    /// <summary>Runes that this quest brings without a tavern. They rise with the price, so that expensive quests are worth it.</summary>
    public required double baseRunes;

    /// <summary>The chest that he will bring. Null until the quest starts.</summary>
    public ChestReward? chest;

    /// <summary>The runes that he will bring. 0 until the quest starts.</summary>
    public double runes;
    public DateTime questStartedAt;

    public bool isOnQuest => chest != null;
    public TimeSpan TimeLeft => Cooldown.Remaining(ref questStartedAt, Clock.UtcNow, TimeSpan.FromSeconds(CompanionQuestUIManager.QuestSeconds));
}

/// <summary>Companions from a certain level offer to search for runes and chests if the player pays for it.</summary>
public class CompanionQuestUIManager : Component
{
    public const int QuestSeconds = 60;
    const int MaxQuestsCount = 3, MinCompanionLevelForQuest = 10, SecondsBetweenOffers = 300;

    public Fader companionQuestsPanelGO;
    public GameObject companionQuestsParentGO, noCompanionQuestsGO;
    public Template companionQuest;

    [NotSerialized] public List<CompanionQuest> companionQuests = [];

    protected override void OnFirstFrame() => CallRepeatedly(CompleteQuests, 1, 1);

    // ---- Offers ----

    /// <summary>The first offer comes at once, except after a short absence: leaving and returning must not bring more offers.</summary>
    public void BeginOffers(DateTime lastPlayed)
    {
        TimeSpan delay = Cooldown.Remaining(ref lastPlayed, Clock.UtcNow, TimeSpan.FromSeconds(SecondsBetweenOffers));
        CallRepeatedly(CheckQuests, (float)delay.TotalSeconds, SecondsBetweenOffers);
    }

    public void CheckQuests()
    {
        if (companionQuests.RemoveAll(quest => !IsReadyForQuest(quest.companion)) > 0)   // a rebirth has reset their levels
            ShowQuests();
        List<Companion> availableCompanions = Clicker.companions.FindAll(companion =>
            IsReadyForQuest(companion) && !companionQuests.Exists(quest => quest.companion == companion));
        if (companionQuests.Count >= MaxQuestsCount || availableCompanions.Count == 0)
            return;
        const float MinEnemies = 10, MaxEnemies = 50;   // whose gold is the price
        Companion companion = GameRandom.Pick(availableCompanions);
        double enemies = GameRandom.Range(MinEnemies, MaxEnemies);
        companionQuests.Add(new()
        {
            companion = companion,
            questPrice = Clicker.GetGoldForEnemyAtMaximumLevel() * enemies,
            baseRunes = Clicker.maximumLevelReached / 2.0 * enemies / ((MinEnemies + MaxEnemies) / 2),
        });
        ShowQuests();
    }

    static bool IsReadyForQuest(Companion companion) => companion.level >= MinCompanionLevelForQuest;

    /// <summary>Runes that a companion brings back if the quest starts now.</summary>
    public static double GetRunes(CompanionQuest quest) =>
        Math.Floor(Math.Max(1, quest.baseRunes) * (1 + Clicker.buildingManager.GetEffect(BuildingId.Tavern) / 100));

    public void StartQuest(CompanionQuest quest)
    {
        if (quest.isOnQuest || !Clicker.SpendGold(quest.questPrice))
            return;
        quest.chest = ChestRewardManager.GenerateReward(ChestReward.ChestRarity.COMMON, Clicker.currentLevel);
        quest.runes = GetRunes(quest);
        quest.questStartedAt = Clock.UtcNow;
    }

    void CompleteQuests()
    {
        foreach (CompanionQuest quest in companionQuests.FindAll(quest => quest.isOnQuest && quest.TimeLeft == TimeSpan.Zero))
        {
            companionQuests.Remove(quest);
            Clicker.EarnRune(quest.runes);
            Clicker.EarnChest(quest.chest!);
            Clicker.featuresUnlockManager.UnlockRewardsMenu();
            MenuUi.instance!.ShowBadge(ClickerMenu.Rewards);
            ShowQuests();
        }
    }

    /// <summary>Saves the rewards of running quests as found, because the player may leave before they end.</summary>
    public void WriteTo(SaveData save)
    {
        List<CompanionQuest> running = companionQuests.FindAll(quest => quest.isOnQuest);
        save.droppedChestRewards = [.. save.droppedChestRewards, .. running.Select(quest => quest.chest!)];
        save.allTimeChestAmount += running.Count;
        save.statDictionary[StatsManager.ChestAmount] += running.Count;
        double runes = running.Sum(quest => quest.runes);
        save.runeAmount += runes;
        save.allTimeRuneAmount += runes;
    }

    // ---- The panel ----

    public void OpenCompanionQuests_Click()
    {
        AudioManager.Click();
        companionQuestsPanelGO.Appear();
    }

    public void CloseCompanionQuests_Click()
    {
        AudioManager.Click();
        companionQuestsPanelGO.Vanish();
    }

    void ShowQuests()
    {
        companionQuestsParentGO.RemoveChildren();
        foreach (CompanionQuest quest in companionQuests)
            companionQuest.Copy<CompanionQuestUi>(companionQuestsParentGO).Init(quest);
        noCompanionQuestsGO.SetActive(companionQuests.Count == 0);
    }
}

/// <summary>A companion quest in the list: offered or running.</summary>
public class CompanionQuestUi : Component
{
    public Picture questPortrait;
    public Text questCompanionText, questPriceText, questRewardText;
    public Button setOutButton;
    public Bar questTimeBar;

    CompanionQuest quest;

    public void Init(CompanionQuest newQuest)
    {
        quest = newQuest;
        questPortrait.sprite = "Portraits/" + quest.companion.iconPath;
        questCompanionText.text = quest.companion.companionName;
        questPriceText.text = GameManager.ToScientificString(quest.questPrice, noDecimalPlaces: true);
        OnFrame();
    }

    protected override void OnFrame()
    {
        setOutButton.gameObject.SetActive(!quest.isOnQuest);
        setOutButton.isPressable = quest.questPrice <= Clicker.goldAmount;
        questRewardText.text = Texts.Get("Minigame/ERRAND", quest.isOnQuest ? quest.runes : CompanionQuestUIManager.GetRunes(quest));
        questTimeBar.gameObject.SetActive(quest.isOnQuest);
        if (!quest.isOnQuest)
            return;
        double secondsLeft = quest.TimeLeft.TotalSeconds;
        questTimeBar.SetImmediately(1 - (float)(secondsLeft / CompanionQuestUIManager.QuestSeconds));
        questTimeBar.text = $"{Math.Ceiling(secondsLeft)}";
    }

    public void SetOut_Click()
    {
        AudioManager.Click();
        Clicker.companionQuestUIManager.StartQuest(quest);
    }
}
