namespace Pell2;

/// <summary>
/// The central object of a running game. Every level contains one; the first stays until the player leaves for the main menu, and owns the managers
/// that are not part of any scene.
/// </summary>
public partial class GameManager : Component
{
    public static GameManager? instance;

    [NotSerialized] public PlayerManager playerManager;
    [NotSerialized] public SkillManager skillManager;
    [NotSerialized] public ItemManager itemManager;
    [NotSerialized] public InventoryManager inventoryManager;
    [NotSerialized] public LevelManager levelManager;
    [NotSerialized] public SideQuestManager sideQuestManager;
    [NotSerialized] public DigTreasuresManager digTreasuresManager;
    [NotSerialized] public NpcManager npcManager;
    [NotSerialized] public NpcInventoryManager npcInventoryManager;
    [NotSerialized] public IAPElementManager iapElementManager;
    [NotSerialized] public DealsManager dealsManager;
    [NotSerialized] public PrimaryAdsManager adsManager;

    [Saved] public int gemAmount;
    [Saved] public bool isShopUnlocked, isSeasonUnlocked, isArenaUnlocked, isMinigameClickerUnlocked;
    [Saved] public int allTimeGemAmount;
    [Saved] public DateTime firstGameStart = Clock.LocalNow;
    [Saved] public DateTime lastGemPurchase;
    [Saved] public int numberOfGameStarts;
    [Saved] public List<StorePurchase> purchases = [];
    [Saved] public int favoursSpent;
    [Saved] public List<string> openedGemChests = [];
    [Saved] public Inventory storageInventory = new() { numberOfSlots = StorageChestManager.MinSlots };
    [Saved] public MailboxManager.MailboxData mailboxData = new();

    /// <summary>Code of the invitation that this player accepted.</summary>
    [Saved] public string invitedById = "";

    /// <summary>Codes of recruited friends. The value is true if the reward for this friend was paid.</summary>
    [Saved] public Dictionary<string, bool> recruitedPlayersDataV2 = [];
    [Saved] public bool isRecruitCodeShared, isRecruitGiftTaken;

    [Saved] public Season.SeasonsData seasonsData = new();
    [Saved] public MissionManager.MissionsData missionsData = new();
    public readonly Season season = new();
    public readonly MissionManager missionManager = new();

    /// <summary>Clicker levels whose reward chest was taken. Shared by all profiles, so each chest can be taken only once.</summary>
    [Saved] public List<int> minigameCollectedRewardLevels = [];

    /// <summary>Quests in the tracker on the screen, in the order in which they were added.</summary>
    [Saved] public List<int> trackedQuestIds = [];
    [Saved] public DialogsData dialogsData;
    [Saved] public TreasureGoblinManager.TreasureGoblinData treasureGoblinData = new();

    [Saved] public DateTime lastDailyRewardCollectedAt;
    [Saved] public int lastDailyRewardDay;
    [Saved] public List<BestiaryElement> bestiaryElements = Bestiary.Complete([]);

    /// <summary>Shown lessons and unlocked features.</summary>
    [Saved] public TutorialManager.TutorialData tutorialData = new();

    [Saved] public TrialsManager.TrialsData dailyBossData = new();
    [Saved] public TheContestManager.TheContestData theContestData = new();

    /// <summary>In seconds of real time, including pauses.</summary>
    [Saved] public float playtime;
    [Saved] public int currentEliteModeLevel;
    [Saved] public int maxEliteModeLevel;

    /// <summary>While true, the party can't move and enemies ignore it.</summary>
    public bool isLevelChangingInProgress;
    public List<string> pickedUpItemsOnFloorAtCurrentLevel = [];

    /// <summary>The object that moves through the level and carries the camera.</summary>
    [NotSerialized] public GameObject playerObject;
    [NotSerialized] public Camera mainCamera;

    public static bool IsLevelChanging => instance is { isLevelChangingInProgress: true };
    public static bool IsPartyDead => instance is { } game && game.IsAllPlayerDead();

    /// <summary>True if developer tools are on. <see cref="GodModeName"/> has no effect otherwise.</summary>
    public static bool isDeveloping;

    /// <summary>A hero with this name is in god mode and starts with a full bag.</summary>
    public const string GodModeName = "Tovik3861";

    public static bool isGodModeSwitchedOn;

    /// <summary>True while walls, locks and level requirements are ignored. Scores don't count then.</summary>
    public static bool IsGodModeActive => isDeveloping && (isGodModeSwitchedOn || instance?.playerManager.player1?.name == GodModeName);

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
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
        SaveManager.EndSession();
        GameEvents.RemoveListeners();
    }

    /// <summary>The order matters: constructors of later managers use earlier ones.</summary>
    void CreateManagers()
    {
        playerManager = new();
        skillManager = SkillManager.Catalogue;
        itemManager = ItemManager.Catalogue = new();
        inventoryManager = new();
        levelManager = new();
        levelManager.Init(SaveManager.GetCurrentSaveFile());
        sideQuestManager = new();
        GameEvents.Raised += sideQuestManager.HandleEvent;
        GameEvents.Raised += AnalyticsManager.OnGameEvent;
        GameEvents.Raised += missionManager.OnGameEvent;
        GameEvents.Raised += Boards.OnGameEvent;
        itemManager.areSocketsKnown = () => currentEliteModeLevel > 0
            || sideQuestManager.GetById(SideQuestManager.ArcaneBoxPart2) is { isStarted: true };
        digTreasuresManager = new();
        (npcManager, npcInventoryManager) = (new(), new());
        (iapElementManager, dealsManager, adsManager) = (new(), new(), new());
    }

    protected override void OnFirstFrame()
    {
        Pointer.dragThreshold = MathF.Max(6, MathF.Truncate(Screen.density * 6 / 160));
        if (!CombatManagerUi.IsInCombat())   // a restored fight already plays its own music
        {
            if (World.sceneName != LevelManager.FirstLevel)
                AudioManager2.PlayAmbientSound();
            AudioManager2.PlayAmbientTorch();
        }
        StartCoroutine(RecordPlaytimeRoutine());
        StartCoroutine(AutosaveRoutine());
        if (playerManager.player1 == null)
            StartWithoutSave();
    }

    /// <summary>For a level that was started directly, for example with <c>--scene</c> or in a test.</summary>
    void StartWithoutSave()
    {
        playerManager.player1 = PremadeHeroes.All()[1].character;   // the warrior
        tutorialData.CompleteFirstLevel();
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

    // ---- Helpers ----

    public int GetCurrentGemAmount() => gemAmount;
    public int GetCurrentEliteModeLevel() => currentEliteModeLevel;
    public void RemoveGems(int gems) => AddGems(-gems, overlayMessage: false);

    public void AddGems(int gems, bool overlayMessage)
    {
        gemAmount = (int)Math.Min(int.MaxValue, (long)gemAmount + gems);
        inventoryManager.UpdateInventory();   // widgets that show gems update with the bag
        if (overlayMessage)
            LootOverlayManager.instance?.ShowLoot(itemManager.GetItemById(RewardItems.Gem)!, gems);
    }

    public void AddBoughtGems(int gems)
    {
        AddGems(gems, overlayMessage: false);
        (allTimeGemAmount, lastGemPurchase) = (allTimeGemAmount + gems, Clock.LocalNow);
    }

    /// <summary>Rolls loot rows. The name of the enemy is needed for rows that only drop at the first victory.</summary>
    public List<LootItemWithAmount> GetItemsFromLootElements(List<LootElement> rows, string enemyName = "") =>
        LootRoll.Roll(rows, playerManager.player1!.level, levelManager.GetCurrentLevel()?.levelData.killedEnemiesV2.ContainsKey(enemyName) == true);

    /// <summary>True if every party member is dead, or if there is no party.</summary>
    public bool IsAllPlayerDead() => playerManager.GetCharacters().All(member => member.IsDead());
}
