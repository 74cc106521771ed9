namespace MinigameClicker;

/// <summary>
/// The clicker game, on a road of eighty places. The player taps the enemy, companions attack automatically, and gold makes both stronger.
/// </summary>
public partial class GameManager : Component
{
    const float DamageSampleRate = 0.05f, SecondsBetweenSaves = 60;   // seconds

    public static GameManager? instance;

    public readonly SkillManager skillManager = new();
    public readonly StatsManager statsManager = new();
    public readonly BuildingManager buildingManager = new();
    public readonly ItemManager itemManager = new();
    public readonly DailyQuestManager dailyQuestManager = new();
    public readonly AchievementManager achievementManager = new();
    public readonly RebirthManager rebirthManager = new();
    public readonly List<Companion> companions;

    public Camera mainCamera;
    public TutorialManager tutorialManager;
    public FeaturesUnlockManager featuresUnlockManager;
    public DailyRewardManager dailyRewardManager;
    public CompanionQuestUIManager companionQuestUIManager;
    public CraftingManager craftingManager;
    public Popups popups;

    public GameManager() => companions = new CompanionManager(skillManager, rebirthManager).companions;

    protected override void OnCreated()
    {
        Singleton.KeepNewest(this, ref instance);
        Runtime.Current.mayClose = SaveBeforeLeaving;
        enemySpawnLocations = World.FindAll<EnemySpawnLocation>(includeInactive: true).ToDictionary(location => location.name);
    }

    protected override void OnRemoved()
    {
        Runtime.Current.mayClose = () => true;
        AudioManager.StopMusic();
    }

    protected override void OnFirstFrame()
    {
        lastFrameAt = Clock.UtcNow;
        DateTime lastPlayed = default;
        if (!SaveManager.IsSaveExists())
        {
            startAdventureCastleGateGO.SetActive(true);
            startAdventurePanelGO.Appear();
        }
        else if (SaveManager.IsValidSave())
        {
            SaveData save = SaveManager.Load();
            LoadGame(save);
            lastPlayed = save.saveDateTime;
        }
        else
        {
            isOldSaveKept = false;
            popups.OpenCommonAlertPopup(Texts.Get("Minigame/SAVE_DAMAGED"));
        }
        dailyQuestManager.GetDailyQuests();
        InstantMoveToLevel();
        if (HasStarted)
            SpawnNewEnemy();
        companionQuestUIManager.BeginOffers(lastPlayed);
        CallRepeatedly(AttackEnemy, 0, DamageSampleRate);
        CallRepeatedly(TapByMagic, 0, SecondsBetweenAutomaticTaps);
        CallRepeatedly(AutoSave, SecondsBetweenSaves, SecondsBetweenSaves);
    }

    protected override void OnFrame()
    {
        PayForTimeWithoutFrames();
        spellManager.UpdateSpells();
        if (currentEnemy is { isDead: false } && HasTimeLimit && IsFightVisible)
            CountDown(GameTime.delta);
    }

    /// <summary>Applies the damage of all companions, twenty times per second.</summary>
    void AttackEnemy()
    {
        if (!IsBossWaiting)
            currentEnemy?.Hurt(GetDps() * DamageSampleRate, needAnimation: false);
    }

    // ---- Start of a new game ----

    public Fader startAdventurePanelGO;
    public GameObject startAdventureCastleGateGO;

    /// <summary>False until the player starts a new game. There is no enemy and nothing to save before that.</summary>
    public bool HasStarted => !startAdventurePanelGO.gameObject.isActive;

    public void StartAdventure()
    {
        const float GateHeight = 5;
        AudioManager.Click();
        startAdventureCastleGateGO.transform.MoveBy(new(0, GateHeight, 0), 1).Then(startAdventureCastleGateGO.Remove);
        startAdventurePanelGO.Vanish();
        GoToLevel(1);
        tutorialManager.GameStarted();
    }
}
