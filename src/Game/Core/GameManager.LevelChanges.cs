namespace Pell2;

// Level changes. The game is saved before the party leaves a level and after it has arrived.
public partial class GameManager
{
    const string StartPoint = "LevelStartPoint", TeleportPoint = "LevelTeleportPoint", RunePoint = "TeleportRuneLocation";
    const int TeleportRune = 80500;

    /// <summary>The last level of the story can't be entered: the way to it shows the ending instead.</summary>
    const string LastLevelName = "level12";

    public string startingPointForLoadedLevel = "";

    /// <summary>Level in which the party wakes up after a lost fight.</summary>
    [Saved] public string lastTeleportedToLevel = "";
    public bool isTeleportingWithRune, isTeleportingBackToRuneLocation;
    [Saved] public string teleportRuneLevelName = "";
    [Saved] public float teleportRunePositionX, teleportRunePositionY, teleportRunePositionZ;

    /// <summary>Level of the last lost fight; null once the party has woken up elsewhere.</summary>
    string? lostFightLevel;

    // ---- Leaving ----

    public void LevelChangeFromPlayerMovement(string level, string startingPoint)
    {
        if (level == LastLevelName)
        {
            EliteModeManagerUi.instance!.OpenBetaEndPopup();
            return;
        }
        if (!Runtime.Current.Scenes.exists(level))
        {
            FloatingTextManager.Say("UI/WAY_BLOCKED", 3);
            return;
        }
        isLevelChangingInProgress = true;
        if (World.sceneName == LevelManager.FirstLevel)
            TeleportActivated(needPopupMessage: false);
        startingPointForLoadedLevel = startingPoint;
        Travel(level);
    }

    public void TeleportToLevel(string levelId)
    {
        if (isTeleportingWithRune)
            UseUpRune();
        isLevelChangingInProgress = true;
        GridMovement.instance!.Place(playerObject.transform.position, playerObject.transform.yaw);
        WorldMapManagerUi.instance!.worldMapGo.Vanish();
        startingPointForLoadedLevel = isTeleportingBackToRuneLocation ? RunePoint : TeleportPoint;
        if (!isTeleportingBackToRuneLocation)
            lastTeleportedToLevel = levelId;
        Travel(levelId);
    }

    /// <summary>Removes one rune from the bag and stores the party's position, to which it can return once.</summary>
    void UseUpRune()
    {
        isTeleportingWithRune = false;
        Vector3 position = playerObject.transform.position;
        teleportRuneLevelName = World.sceneName;
        (teleportRunePositionX, teleportRunePositionY, teleportRunePositionZ) = (position.X, position.Y, position.Z);
        inventoryManager.RemoveItemById(TeleportRune, 1);
    }

    public static bool CanUseTeleportRune() =>
        GridMovement.instance is { IsMoving: false } && World.sceneName != TrialsManager.Arena && !CombatManagerUi.IsInCombat();

    public void UseTeleportStone()
    {
        if (!CanUseTeleportRune())
            return;
        isTeleportingWithRune = true;
        WorldMapManagerUi.instance!.OpenForTravelling();
    }

    public void RespawnAtLastCheckpointAfterRetreat()
    {
        playerManager.SetHealthAfterRetreat();
        Respawn();
    }

    public void RespawnAtLastCheckpointAfterLostCombat()
    {
        playerManager.ResurrectAllAfterDeath(100);
        Respawn();
    }

    /// <summary>The party can't go back for items on the floor, so they move to the mailbox.</summary>
    void Respawn()
    {
        (isLevelChangingInProgress, lostFightLevel) = (true, World.sceneName);
        startingPointForLoadedLevel = TeleportPoint;
        LootItemWithAmount[] itemsLeftBehind = [.. ItemsOnFloor];
        Travel(lastTeleportedToLevel, whenUnloaded: () =>
        {
            mailboxData.items.AddRange(itemsLeftBehind);
            if (itemsLeftBehind.Length > 0)
                AnnounceMailbox();
        });
    }

    void Travel(string level, Action? whenUnloaded = null)
    {
        SaveManager.SavePell2();
        ArriveIn(level, HandleLevelStateAfterLevelChange, whenUnloaded: whenUnloaded);
    }

    /// <summary>Loads a level and sets it up. On an error, returns to the main menu without saving, so that the last save stays intact.</summary>
    void ArriveIn(string level, Action setUpLevel, Action? whenArrived = null, Action? whenUnloaded = null) => SceneLoadManager.Load(level, () =>
    {
        if (ErrorGuard.Run(level, setUpLevel))
            whenArrived?.Invoke();
        else
        {
            SaveManager.EndSession();
            ExitToMainMenu(() => MainMenuManagerUi.instance!.ShowInfoPopup(Texts.Get("UI/WAY_BLOCKED")));
        }
    }, whenUnloaded);

    // ---- Scenes outside the world ----

    /// <summary>Saves the game and loads another scene after the party's current step. The party keeps its position.</summary>
    public void LeaveWorldFor(string scene) => AfterStep(() => LeaveWorldAtOnceFor(scene));

    /// <summary>
    /// Returns false and stays in the level if a fight has begun or the game can't be saved. Items on the floor would be lost with the level, so the
    /// save moves them to the mailbox.
    /// </summary>
    public bool LeaveWorldAtOnceFor(string scene, Action? whenArrived = null)
    {
        if (isLevelChangingInProgress || CombatManagerUi.IsInCombat() || SaveManager.SavePell2() is not { } save)
            return false;
        isLevelChangingInProgress = true;
        SceneLoadManager.Load(scene, whenArrived, whenUnloaded: () => mailboxData = save.GetWorldData(currentEliteModeLevel).mailboxData);
        return true;
    }

    public void ReturnToWorld(Action? whenArrived = null)
    {
        startingPointForLoadedLevel = playerObject.name;   // the party object keeps its position, so it is its own start point
        ArriveIn(SaveManager.GetCurrentSaveFile()!.GetWorldData(currentEliteModeLevel).currentLevelName!, HandleLevelStateAfterLevelChange, () =>
        {
            AnnounceMailbox();
            whenArrived?.Invoke();
        });
    }

    /// <summary>Reminds the player of the mailbox, which may now contain items that lay on the floor.</summary>
    void AnnounceMailbox()
    {
        if (mailboxData.items.Count > 0)
            GuiManager.instance?.ShowAnnouncement(Texts.Get("UI/MAILBOX_STILL_WAITS"));
    }

    // ---- Arriving ----

    void HandleLevelStateAfterLevelChange()
    {
        isLevelChangingInProgress = true;
        IntroManager.instance?.ComesFromContinueGame();
        if (World.sceneName == "level2")
        {
            TeleportActivated(needPopupMessage: false);
            ArcaneBox.Obtain();
            if (lastTeleportedToLevel == "")
                lastTeleportedToLevel = "level2";
        }
        else if (World.sceneName == "levelCirraneWellDungeon")
        {
            TeleportActivated(needPopupMessage: false);
            StartArrivalDialog();
        }
        SpecialVariableManager.instance?.HandleBreakableGate();
        GuiManager.instance?.ShowLevelTitleV2();

        GameObject start = FindStart();
        GridMovement.instance!.Place(start.transform.position, start.transform.yaw);
        Tween.CompleteAll(mainCamera.transform);   // it may be on its way back from a dialog
        mainCamera.transform.localAngles = new(GridMovement.instance.Pitch, 0, 0);   // the house may have tilted the view
        ResetMovementButtons();
        LoadLevelData(SaveManager.GetCurrentSaveFile()!);
        GuiManager.instance?.SetCompass();
        MinimapManager.instance?.GenerateMap();
        StartCoroutine(SetPlayerPositionAfterLevelChange(start));
        PlayAmbience();
    }

    /// <summary>Starts the dialog about the Veins of Cirrane if the party is there and hasn't heard it.</summary>
    public static void StartArrivalDialog()
    {
        if (World.sceneName == "levelCirraneWellDungeon")
            DialogsManagerUi.instance!.OpenDialogPanel(18);
    }

    /// <summary>The requested start point, else the default one of the level, else the party's current position.</summary>
    GameObject FindStart()
    {
        if (!isTeleportingBackToRuneLocation)
            return World.Find(startingPointForLoadedLevel) ?? World.Find(StartPoint) ?? playerObject;

        isTeleportingBackToRuneLocation = isTeleportingWithRune = false;
        teleportRuneLevelName = "";
        var rune = new GameObject(RunePoint);
        rune.transform.position = new(teleportRunePositionX, teleportRunePositionY, teleportRunePositionZ);
        Runtime.Current.Tree.Add(rune);
        return rune;
    }

    void LoadLevelData(SaveFile save)
    {
        levelManager.currentSaveFile = save;
        levelManager.AddLevelData();
        levelManager.SetCurrentLevelToDiscovered();
        LevelState.Restore(this, save.GetWorldData(currentEliteModeLevel).levelData.GetValueOrDefault(World.sceneName));
    }

    IEnumerator<Wait?> SetPlayerPositionAfterLevelChange(GameObject startPoint)
    {
        yield return Wait.EndOfFrame;
        if (startPoint.Exists())
            ErrorGuard.Run(World.sceneName, () => StandAt(startPoint));   // after an exception, the party must still be able to move
        isLevelChangingInProgress = false;
        if (lostFightLevel == null)
            DailyRewardManager.instance?.CheckDailyRewardAutoPopup();
        else
            ShowTeleportHint(lostFightLevel);   // no popup, so that the player sees the new place first
        lostFightLevel = null;
    }

    /// <summary>Tells the player if the party woke up on a teleport plate that leads nearer to the place of the lost fight.</summary>
    void ShowTeleportHint(string lostFightLevel)
    {
        const float TextSeconds = 6;
        int currentIndex = IndexOf(World.sceneName), lostFightIndex = IndexOf(lostFightLevel);
        Cell cell = Cell.At(playerObject.transform.position);
        if (levelManager.levels.Where((level, index) => level.isTeleportUnlocked && IsNearer(index)).Any()
            && World.FindAll<MoveCompletedTrigger>().Any(plate => Cell.At(plate.transform.position) == cell
                && plate.moveCompletedTriggerType == MoveCompletedTrigger.MoveCompletedTriggerType.OpenTeleportPanel))
            FloatingTextManager.Say("UI/AWAKE_ON_PLATE", TextSeconds);

        int IndexOf(string name) => levelManager.levels.FindIndex(level => level.id == name);
        // Levels are listed in story order.
        bool IsNearer(int index) => currentIndex < index && index <= lostFightIndex || lostFightIndex <= index && index < currentIndex;
    }

    void StandAt(GameObject startPoint)
    {
        GridMovement.instance!.Place(startPoint.transform.position, startPoint.transform.yaw);
        ResetPlayerObject();
        MinimapManager.instance?.PlayerMovementCompleted(playerObject.transform.position, scanAgain: true);
        GameEvents.Raise(new Arrived(World.sceneName));
        SaveManager.SavePell2();
    }

    void PlayAmbience()
    {
        AudioManager2.PlayAmbientSound();
        if (LevelEnvironment.Current.hasTorches)
            AudioManager2.PlayAmbientTorch();
        else
            AudioManager2.StopAmbientTorch();
    }

    /// <summary>Unlocks the teleport of the current level, if it has one.</summary>
    public void TeleportActivated(bool needPopupMessage)
    {
        if (levelManager.GetCurrentLevel() is not { hasTeleport: true, isTeleportUnlocked: false } level)
            return;
        level.levelData.isTeleportUnlocked = true;
        if (needPopupMessage)
            GuiManager.instance?.ShowTeleportActivatedPopup(
                $"{GuiManager.HighlightName(Texts.Get("Level/" + level.id))} {Texts.Get("UI/teleport Unlocked!")}");
    }

    // ---- Position of the party ----

    public void ResetPlayerObject()
    {
        Tween.StopAll(playerObject.transform);
        playerObject.transform.localPosition = playerObject.transform.localPosition with { Y = GridMovement.EyeHeight };
        GuiManager.instance?.SetCompass();
    }

    /// <summary>Stops movement buttons that were held during a level change.</summary>
    public void ResetMovementButtons()
    {
        foreach (UiButtons button in World.FindAll<UiButtons>(includeInactive: true))
            button.Stop();
    }

    public Vector3 GetPlayerPositionForSave() => playerObject.transform.position;
    public Vector3 GetPlayerRotationForSave() => playerObject.transform.localAngles;

    /// <summary>True if the party's height follows the terrain. Fights take place on a separate stage.</summary>
    public bool IsSetToGroundNeeded() => LevelEnvironment.Current.isHilly && !CombatManagerUi.IsInCombat();
    public float GetSetToGroundHeight() => LevelEnvironment.Current.cameraHeight;

    public void SetupCameraAndLighting() => mainCamera.farClip = LevelEnvironment.Current.viewDistance;

    // ---- Saving and leaving ----

    /// <summary>Runs an action as soon as the current step has ended, because the game can't be saved between two cells.</summary>
    public void AfterStep(Action action)
    {
        StartCoroutine(RunAfterStep());

        IEnumerator<Wait?> RunAfterStep()
        {
            yield return Wait.Until(() => !GridMovement.instance!.IsMoving);
            action();
        }
    }

    /// <summary>
    /// False during level changes, and in fights unless a normal one waits for the player's action. Both are saved at fixed points anyway:
    /// levels before leaving and after arriving, fights at the start of each player turn.
    /// </summary>
    bool CanBeSaved => (!isLevelChangingInProgress || IsLyraArriving) && (!CombatManagerUi.IsInCombat() || IsNormalFightWaiting);

    /// <summary>Her arrival stops the party as a level change does, but the game can be saved: after loading, it starts again.</summary>
    static bool IsLyraArriving => World.FindFirst<FourthCharacterAtLevel2>() is { isRolling: true };

    static bool IsNormalFightWaiting =>
        CombatManagerUi.instance is { CanPlayerAct: true, currentCombatType: CombatManagerUi.CombatType.NormalDungeon };

    /// <summary>Autosave, about once a minute, so that a crash costs little progress.</summary>
    IEnumerator<Wait?> AutosaveRoutine()
    {
        const float IntervalSeconds = 50;
        while (true)
        {
            yield return Wait.UnscaledSeconds(IntervalSeconds);   // also after a failed save
            yield return Wait.Until(() => SaveManager.UnsavedSeconds >= IntervalSeconds && CanBeSaved && !GridMovement.instance!.IsMoving);
            SaveManager.SavePell2();
        }
    }

    public bool SaveAndContinue() => !GridMovement.instance!.IsMoving && SaveManager.SavePell2() != null;

    /// <summary>If saving fails, the game stays open and the player sees a message.</summary>
    public void SaveAndExit()
    {
        if (SaveAndContinue())
            ExitToMainMenu();
    }

    bool hasSavingFailed;

    /// <summary>
    /// Called when the player closes the window. False keeps it open until the game is saved. If saving fails, the player sees a message, and the
    /// next attempt closes the window anyway.
    /// </summary>
    bool SaveBeforeClosing()
    {
        bool isFalling = isLevelChangingInProgress && GridMovement.instance!.IsMoving;
        if (!CanBeSaved && !isFalling)
            return true;
        AfterStep(() =>
        {
            // If a level change has begun meanwhile, the game is already saved. Another save would lack the item that opened the way.
            if (SceneLoadManager.isLoading || SaveAndContinue() || hasSavingFailed)
                Runtime.Current.Quit();
            hasSavingFailed = true;
        });
        return false;
    }

    public void ExitToMainMenu(Action? whenArrived = null) => EndGameAndLoad("mainMenu", whenArrived);

    /// <summary>Loads a scene without the party and removes the objects of the running game.</summary>
    public void EndGameAndLoad(string scene, Action? whenArrived = null) => SceneLoadManager.Load(scene, whenArrived, whenUnloaded: () =>
    {
        AudioManager2.StopAmbientTorch();
        AudioManager2.StopCombatMusic();
        AudioManager2.StopAmbientSound();
        foreach (string name in (string[])["Canvas", "GameManager", "PlayerPrefab"])
            World.Find(name)?.Remove();
    });
}
