using Pell2;

namespace MinigameClicker;

// Levels, their enemies, and moving between levels.
public partial class GameManager
{
    const int KillsForLevel = 10;

    [Saved] public int currentLevel = 1;

    /// <summary>Highest level cleared.</summary>
    [Saved] public int maximumLevelReached;
    [Saved] public int enemyKilledAtCurrentLevel;

    public int enemyAmountToKill = KillsForLevel;

    /// <summary>Enemy templates. The first one is also the first enemy of a new game.</summary>
    public List<Template> enemyPool1, enemyPool1Boss;

    Dictionary<string, EnemySpawnLocation> enemySpawnLocations;

    /// <summary>Prevents the same enemy from appearing twice in a row.</summary>
    int currentEnemyPoolIndex;

    float bossTimeLeft;

    public bool IsCurrentLevelCleared => maximumLevelReached >= currentLevel;
    public EnemySpawnLocation GetCurrentEnemySpawnLocation() => LocationOf(currentLevel);
    public bool IsBossLevel(int level) => ClickerRules.IsBoss(LocationOf(level).enemyType);
    EnemySpawnLocation LocationOf(int level) => enemySpawnLocations[$"EnemySpawnLocation ({ClickerRules.PlaceOf(level)})"];
    EnemySpawnLocation.EnemyType CurrentType => GetCurrentEnemySpawnLocation().enemyType;

    public double GetEnemyMaxHealth() => ClickerRules.EnemyHealth(currentLevel, CurrentType);

    // ---- Enemies ----

    public void SpawnNewEnemy()
    {
        EnemySpawnLocation location = GetCurrentEnemySpawnLocation();
        bool isBoss = ClickerRules.IsBoss(location.enemyType);
        if (isBoss)
            AudioManager.BossBattleMusic();
        else
            AudioManager.CommonMusic();
        bossTimeLeft = ClickerRules.TimeFor(location.enemyType) ?? 0;
        enemyAmountToKill = isBoss ? 1 : KillsForLevel;

        const float SpawnDepth = 2, RiseSeconds = 0.5f;
        Template template = isBoss ? new RandomSequence(currentLevel).Pick(enemyPool1Boss)
            : currentLevel == 1 && enemyKilledAtCurrentLevel == 0 ? enemyPool1[0] : GetRandomEnemyTemplate();
        GameObject enemy = template.Copy(position: location.transform.position - new Vector3(0, SpawnDepth, 0));
        enemy.transform.yaw = location.transform.yaw;
        currentEnemy = enemy.Add(new Enemy { spawnPosition = location.transform });
        currentEnemy.InitHealth(GetEnemyMaxHealth());
        enemy.transform.MoveTo(location.transform.position, RiseSeconds).With(Ease.BackOut);
        clickerHud.ShowEnemy(currentEnemy, location.enemyType);
        UpdateLevelsPanel();
    }

    /// <summary>Each level has five slots with enemies. They depend only on the level number.</summary>
    Template GetRandomEnemyTemplate()
    {
        const int Slots = 5;
        var random = new RandomSequence(currentLevel);
        Template[] slots = [.. Enumerable.Range(0, Slots).Select(_ => random.Pick(enemyPool1))];
        int slot = new RandomSequence(currentLevel + enemyKilledAtCurrentLevel).Range(0, Slots);
        currentEnemyPoolIndex = slot == currentEnemyPoolIndex ? (slot + 1) % Slots : slot;
        return slots[currentEnemyPoolIndex];
    }

    // ---- Boss timer ----

    /// <summary>Bosses that were beaten before have no time limit.</summary>
    public bool HasTimeLimit => ClickerRules.IsBoss(CurrentType) && !IsCurrentLevelCleared;

    /// <summary>False while a clip covers the fight. Companions continue to attack.</summary>
    public bool IsFightVisible => clickerHud.gameObject.isActive;

    /// <summary>True while a boss's timer is paused by a clip. Companions don't attack him then.</summary>
    bool IsBossWaiting => !IsFightVisible && HasTimeLimit;

    void CountDown(float seconds)
    {
        bossTimeLeft -= seconds;
        clickerHud.ShowTime(bossTimeLeft);
        if (bossTimeLeft > 0)
            return;

        const float SecondsUntilNextTry = 2;
        tutorialManager.ShowPanel9();
        currentEnemy!.BossKillFailed();
        currentEnemy.gameObject.Remove(afterSeconds: SecondsUntilNextTry);
        currentEnemy = null;
        CallLater(SpawnNewEnemy, SecondsUntilNextTry);
    }

    // ---- Moving between levels ----

    public void LevelClearedAtTheFirstTime()
    {
        maximumLevelReached = currentLevel;
        AnalyticsManager.CustomEvent("MinigameLevelClearedAtTheFirstTime", ("minigameLevel", currentLevel));
        statsManager.RaiseStat(StatsManager.MaximumLevelReached, maximumLevelReached);
        ShowArrowToNextLevel();
        SendLeaderboardScores();
        if (maximumLevelReached >= featuresUnlockManager.rebirthMenuUnlockedAtLevel)
            featuresUnlockManager.UnlockRebirthMenu();
        SaveGame();
    }

    /// <summary>Shows an arrow to the next level until the player goes there.</summary>
    void ShowArrowToNextLevel()
    {
        if (currentLevel != maximumLevelReached)
            return;
        clickerHud.ShowNextLevelArrow(true);
        if ((currentLevel, rebirthManager.rebirthCount) == (1, 0))
            tutorialManager.ShowPanel3();
    }

    public void GoToPreviousLevel() => WalkToLevel(currentLevel - 1);
    public void GoToNextLevel() => WalkToLevel(currentLevel + 1);

    void WalkToLevel(int level)
    {
        AudioManager.Click();
        AudioManager.GoToLevel();
        GoToLevel(level);
    }

    /// <param name="level">From 1 to the highest cleared level + 1.</param>
    public void GoToLevel(int level)
    {
        const float WalkSeconds = 1.1f, SecondsUntilEnemy = 0.9f;
        CancelCalls(nameof(SpawnNewEnemy));
        clickerHud.HideEnemy();
        if (level > maximumLevelReached)
            clickerHud.ShowNextLevelArrow(false);
        currentEnemy?.PlayerGoToNextLevel();
        currentEnemy = null;
        (currentLevel, enemyKilledAtCurrentLevel) = (level, 0);
        if (level == FeaturesUnlockManager.QuestsMenuUnlockedAtLevel)
            featuresUnlockManager.UnlockQuestsMenu();
        enemyAmountToKill = ClickerRules.IsBoss(CurrentType) ? 1 : KillsForLevel;
        UpdateLevelsPanel();

        var (position, angles) = GetCameraInFrontOf(GetCurrentEnemySpawnLocation());
        if (landscapes.IsIn(GetCurrentEnemySpawnLocation()))
        {
            mainCamera.transform.MoveTo(position, WalkSeconds).With(Ease.QuadInOut);
            mainCamera.transform.TurnLocallyTo(angles, WalkSeconds).With(Ease.QuadInOut);
        }
        else
            landscapes.Change(InstantMoveToLevel, whenVisible: landscapes.ShowAreaNamePopup);
        CallLater(SpawnNewEnemy, SecondsUntilEnemy);
    }

    public void InstantMoveToLevel()
    {
        MoveCameraTo(GetCurrentEnemySpawnLocation());
        UpdateLevelsPanel();
    }

    /// <summary>Moves the camera to a location without an animation.</summary>
    public void MoveCameraTo(Component location)
    {
        landscapes.Show(location);
        Tween.StopAll(mainCamera.transform);
        (mainCamera.transform.position, mainCamera.transform.localAngles) = GetCameraInFrontOf(location);
    }

    /// <summary>Camera position and angles in front of the enemy, facing it.</summary>
    (Vector3 position, Vector3 angles) GetCameraInFrontOf(Component location)
    {
        const float CameraDistance = 8.09f;
        return ((location.transform.position + location.transform.forward * CameraDistance) with { Y = mainCamera.transform.position.Y },
            new(mainCamera.transform.localAngles.X, location.transform.yaw - 180, 0));
    }

    // ---- Interface ----

    public ClickerHud clickerHud;
    public Landscapes landscapes;

    public void UpdateLevelsPanel() => clickerHud.ShowLevel(currentLevel, IsCurrentLevelCleared, enemyKilledAtCurrentLevel, enemyAmountToKill);
}
