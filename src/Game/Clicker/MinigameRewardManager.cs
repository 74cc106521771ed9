namespace Pell2;

/// <summary>The main game's panel for the clicker game: starts it, and gives reward chests for the levels reached there.</summary>
public class MinigameRewardManager : Component
{
    /// <summary>Reward chest for each level, as item ids. The seven chests repeat three times.</summary>
    public static readonly (int level, int item)[] rewards =
    [
        (5, 50550),   (10, 50551),  (20, 50552),  (30, 50553),  (40, 50554),  (60, 50555),  (80, 50556),
        (100, 50550), (120, 50551), (130, 50552), (140, 50553), (150, 50554), (160, 50555), (180, 50556),
        (200, 50550), (250, 50551), (300, 50552), (350, 50553), (400, 50554), (450, 50555), (500, 50556),
    ];

    public static MinigameRewardManager? instance;

    public Fader minigamePanelGo;
    public GameObject levelContainerTransform;
    public Template minigameReward;

    /// <summary>Highest level cleared in the clicker game.</summary>
    [NotSerialized] public int maximumLevelReached;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFirstFrame()
    {
        if (MinigameClicker.SaveManager.IsValidSave())
            maximumLevelReached = MinigameClicker.SaveManager.Load().maximumLevelReached;
    }

    /// <summary>Called when the party rests. Announces the clicker game once the hero has reached a certain level.</summary>
    public void ShowMinigameUnlocked()
    {
        const int MinHeroLevel = 5;
        if (Feature.Minigame.isKnown || Party.player1!.level < MinHeroLevel)
            return;
        RestPanelManagerUi.instance!.CloseRestPanel();
        Game.isMinigameClickerUnlocked = true;
        Feature.Minigame.Announce();
    }

    // ---- The panel ----

    public void MinigameOpen_Click()
    {
        levelContainerTransform.RemoveChildren();
        foreach (var (level, item) in rewards)
            minigameReward.Copy<MinigameRewardUi>(levelContainerTransform).Init(level, Game.itemManager.GetItemById(item)!);
        minigamePanelGo.Appear();
    }

    public void ClosePanel_Click()
    {
        AudioManager2.UiCommonClick();
        minigamePanelGo.Vanish();
    }

    public static bool IsLevelCollected(int level) => Game.minigameCollectedRewardLevels.Contains(level);
    public bool IsLevelCollectible(int level) => maximumLevelReached >= level && !IsLevelCollected(level);

    /// <summary>If the bag is full, it shows a message, and the chest stays available.</summary>
    public void CollectReward(int level, Item item)
    {
        if (!IsLevelCollectible(level) || !Bag.AddItem(item, chatMessage: true))
            return;
        AudioManager2.UiItemPositionChange();
        Game.minigameCollectedRewardLevels.Add(level);
    }

    // ---- Starting the clicker game ----

    /// <summary>Starts only if saving succeeds, because the main game later continues from this save.</summary>
    public void StartMinigameClickerButton_Click()
    {
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        if (!Game.SaveAndContinue())
            return;
        AnalyticsManager.CustomEvent("MinigameStarted");
        Game.EndGameAndLoad("minigameClicker");
    }
}

/// <summary>A reward chest in the list.</summary>
public class MinigameRewardUi : Component
{
    public Slot rewardImage;
    public Text levelText;
    public GameObject collectedGo, lockedGo;

    int level;
    Item item;

    static MinigameRewardManager Manager => MinigameRewardManager.instance!;

    public void Init(int newLevel, Item newItem)
    {
        (level, item) = (newLevel, newItem);
        gameObject.name = $"MinigameRewardChest_{level}";
        rewardImage.sprite = "Items/" + item.image;
        levelText.text = $"{level}";
        UpdateButtons();
    }

    void UpdateButtons()
    {
        bool isCollected = MinigameRewardManager.IsLevelCollected(level), isCollectible = Manager.IsLevelCollectible(level);
        collectedGo.SetActive(isCollected);
        lockedGo.SetActive(!isCollected && !isCollectible);
        (rewardImage.isDimmed, rewardImage.isChosen) = (!isCollectible, isCollectible);
    }

    public void Collect_Click()
    {
        Manager.CollectReward(level, item);
        UpdateButtons();
    }
}
