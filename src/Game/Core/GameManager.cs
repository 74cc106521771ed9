namespace Pell2;

/// <summary>
/// The central object of a running game. Every level carries one; the first stays until the player leaves for the main menu,
/// and owns the managers that are not part of any scene.
/// </summary>
public partial class GameManager : Component
{
    public static GameManager? instance;

    [FilledByCode] public PlayerManager playerManager;
    [FilledByCode] public SkillManager skillManager;
    [FilledByCode] public ItemManager itemManager;
    [FilledByCode] public InventoryManager inventoryManager;
    [FilledByCode] public LevelManager levelManager;
    [FilledByCode] public SideQuestManager sideQuestManager;
    [FilledByCode] public DigTreasuresManager digTreasuresManager;
    [FilledByCode] public NpcManager npcManager;
    [FilledByCode] public NpcInventoryManager npcInventoryManager;
    [FilledByCode] public IAPElementManager iapElementManager;
    [FilledByCode] public DealsManager dealsManager;
    [FilledByCode] public PrimaryAdsManager adsManager;

    [Saved] public int gemAmount;
    [Saved] public bool isShopUnlocked, isSeasonUnlocked, isArenaUnlocked, isMinigameClickerUnlocked;
    [Saved] public int allTimeGemAmount;
    [Saved] public DateTime firstGameStart = Clock.LocalNow;
    [Saved] public DateTime lastGemPurchase;
    [Saved] public int numberOfGameStarts;
    [Saved] public List<StorePurchase> purchases = [];
    [Saved] public int favoursSpent;
    [Saved] public List<string> openedGemChests = [];
    [Saved] public Inventory storageInventory = new() { numberOfSlots = StorageChestManager.FewestSlots };
    [Saved] public MailboxManager.MailboxData mailboxData = new();

    /// <summary>The code with which this player came, and those of friends who answered, each with whether it was paid for.</summary>
    [Saved] public string invitedById = "";
    [Saved] public Dictionary<string, bool> recruitedPlayersDataV2 = [];
    [Saved] public bool isRecruitCodeShared, isRecruitGiftTaken;

    [Saved] public Season.SeasonsData seasonsData = new();
    [Saved] public MissionManager.MissionsData missionsData = new();
    public readonly Season season = new();
    public readonly MissionManager missionManager = new();

    /// <summary>Chests for levels of the clicker. Whatever profile took one, nobody is paid for it again.</summary>
    [Saved] public List<int> minigameCollectedRewardLevels = [];

    /// <summary>Quests that the player wants in view, in the order in which they came.</summary>
    [Saved] public List<int> trackedQuestIds = [];
    [Saved] public DialogsData dialogsData;
    [Saved] public TreasureGoblinManager.TreasureGoblinData treasureGoblinData = new();

    [Saved] public DateTime lastDailyRewardCollectedAt;
    [Saved] public int lastDailyRewardDay;
    [Saved] public List<BestiaryElement> bestiaryElements = Bestiary.Complete([]);

    /// <summary>What the player has been shown, and which features have opened.</summary>
    [Saved] public TutorialManager.TutorialData tutorialData = new();

    [Saved] public TrialsManager.TrialsData dailyBossData = new();
    [Saved] public TheContestManager.TheContestData theContestData = new();

    /// <summary>Seconds in real time, so paused ones count, too.</summary>
    [Saved] public float playtime;
    [Saved] public int currentEliteModeLevel;
    [Saved] public int maxEliteModeLevel;

    /// <summary>Meanwhile the party stands still, and nobody in the world notices it.</summary>
    public bool isLevelChangingInProgress;
    public List<string> pickedUpItemsOnFloorAtCurrentLevel = [];

    /// <summary>The object that walks, and carries the party's eyes.</summary>
    [FilledByCode] public GameObject playerObject;
    [FilledByCode] public Camera mainCamera;

    public static bool IsLevelChanging => instance is { isLevelChangingInProgress: true };
    public static bool IsPartyDead => instance is { } game && game.IsAllPlayerDead();

    /// <summary>Developer tools are on. Only then does the name below mean anything.</summary>
    public static bool isDeveloping;

    /// <summary>A hero of this name begins with a full bag.</summary>
    public const string GodModeName = "Tovik3861";

    public static bool isGodModeSwitchedOn;

    /// <summary>Walls, locks and levels hold nobody up, and no score counts.</summary>
    public static bool IsGodModeActive => isDeveloping && (isGodModeSwitchedOn || instance?.playerManager.player1?.name == GodModeName);

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        Runtime.Current.mayClose = SaveBeforeClosing;
        CreateManagers();
        playerObject = World.Find("PlayerPrefab") ?? gameObject;
        mainCamera = World.Find("Main Camera")?.Get<Camera>() ?? new();
    }

    protected override void OnRemoved()
    {
        if (instance != this)
            return;
        Runtime.Current.mayClose = () => true;
        SaveManager.Leave();
        Deeds.Forget();
    }

    /// <summary>In this order: later ones ask earlier ones while they are built.</summary>
    void CreateManagers()
    {
        playerManager = new();
        skillManager = SkillManager.Catalogue;
        itemManager = ItemManager.Catalogue = new();
        inventoryManager = new();
        levelManager = new();
        levelManager.Init(SaveManager.GetCurrentSaveFile());
        sideQuestManager = new();
        Deeds.Done += sideQuestManager.Hear;
        Deeds.Done += AnalyticsManager.Hear;
        Deeds.Done += missionManager.Hear;
        Deeds.Done += Boards.Hear;
        itemManager.areSocketsKnown = () => currentEliteModeLevel > 0 || sideQuestManager.GetById(SideQuestManager.ArcaneBoxPart2) is { isStarted: true };
        digTreasuresManager = new();
        (npcManager, npcInventoryManager) = (new(), new());
        (iapElementManager, dealsManager, adsManager) = (new(), new(), new());
    }

    protected override void OnFirstFrame()
    {
        Pointer.dragThreshold = MathF.Max(6, MathF.Truncate(Screen.density * 6 / 160));
        if (!CombatManagerUi.IsInCombat())   // a saved fight has gone on by now, with music of its own
        {
            if (World.sceneName != "level1")
                AudioManager2.PlayAmbientSound();
            AudioManager2.PlayAmbientTorch();
        }
        StartRoutine(RecordPlaytimeRoutine());
        StartRoutine(SaveNowAndThen());
        if (playerManager.player1 == null)
            StartWithoutSave();
    }

    /// <summary>A level that was opened by itself, to look at it or to test it.</summary>
    void StartWithoutSave()
    {
        playerManager.player1 = PremadeHeroes.All()[1].character;   // the warrior
        tutorialData.LeaveChapelBehind();
        if (World.Find(StartPoint) is { } start)
            GridMovement.instance?.Place(start.transform.position, start.transform.yaw);
    }

    IEnumerator<Wait?> RecordPlaytimeRoutine()
    {
        while (true)
        {
            yield return Wait.UnscaledSeconds(1);
            playtime += 1;
        }
    }

    // ---- Small services ----

    public int GetCurrentGemAmount() => gemAmount;
    public int GetCurrentEliteModeLevel() => currentEliteModeLevel;
    public void RemoveGems(int gems) => AddGems(-gems, overlayMessage: false);

    public void AddGems(int gems, bool overlayMessage)
    {
        gemAmount += gems;
        inventoryManager.UpdateInventory();   // whoever shows money listens to the bag
        if (overlayMessage)
            LootOverlayManager.instance?.ShowLoot(itemManager.GetItemById(RewardItems.Gem)!, gems);
    }

    public void AddBoughtGems(int gems)
    {
        AddGems(gems, overlayMessage: false);
        (allTimeGemAmount, lastGemPurchase) = (allTimeGemAmount + gems, Clock.LocalNow);
    }

    /// <summary>Rolls loot rows. What only a first victory gives also needs the name of the enemy.</summary>
    public List<LootItemWithAmount> GetItemsFromLootElements(List<LootElement> rows, string enemyName = "") =>
        LootRoll.Roll(rows, playerManager.player1!.level, levelManager.GetCurrentLevel()?.levelData.killedEnemiesV2.ContainsKey(enemyName) == true);

    /// <summary>Nobody in the party who stands; also true without a party.</summary>
    public bool IsAllPlayerDead() => playerManager.GetCharacters().All(member => member.IsDead());
}
