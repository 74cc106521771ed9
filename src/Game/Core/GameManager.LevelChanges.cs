namespace Pell2;

// Ways from one level to the next. Each saves before it leaves and again once the party stands at its new place.
public partial class GameManager
{
    const string StartPoint = "LevelStartPoint", TeleportPoint = "LevelTeleportPoint", RunePoint = "TeleportRuneLocation";
    const float EyesAboveFloor = 2.1f;
    const int TeleportRune = 80500;

    /// <summary>The last place of the road: nobody walks in.</summary>
    const string LastLevelName = "level12";

    public string startingPointForLoadedLevel = "";

    /// <summary>Where the party wakes up after a lost fight.</summary>
    [Saved] public string lastTeleportedToLevel = "";
    public bool isTeleportingWithRune, isTeleportingBackToRuneLocation;
    [Saved] public string teleportRuneLevelName = "";
    [Saved] public float teleportRunePositionX, teleportRunePositionY, teleportRunePositionZ;

    /// <summary>From a lost fight until the party has woken up elsewhere.</summary>
    string? fellIn;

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
        if (World.sceneName == "level1")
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

    /// <summary>It remembers the place, so that the party can come back once.</summary>
    void UseUpRune()
    {
        isTeleportingWithRune = false;
        Vector3 place = playerObject.transform.position;
        teleportRuneLevelName = World.sceneName;
        (teleportRunePositionX, teleportRunePositionY, teleportRunePositionZ) = (place.X, place.Y, place.Z);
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

    void Respawn()
    {
        (isLevelChangingInProgress, fellIn) = (true, World.sceneName);
        startingPointForLoadedLevel = TeleportPoint;
        Travel(lastTeleportedToLevel);
    }

    void Travel(string level)
    {
        SaveManager.SavePell2();
        ArriveIn(level, HandleLevelStateAfterLevelChange);
    }

    /// <summary>
    /// A place that can't be entered leads to the menu, and from there back to where the party was saved. What is only half there must not
    /// be written over that.
    /// </summary>
    void ArriveIn(string level, Action arrive, Action? whenThere = null, Action? whenUnloaded = null) => SceneLoadManager.Load(level, () =>
    {
        if (Guard.Run(level, arrive))
            whenThere?.Invoke();
        else
        {
            SaveManager.Leave();
            ExitToMainMenu(() => MainMenuManagerUi.instance!.ShowInfoPopup(Texts.Get("UI/WAY_BLOCKED")));
        }
    }, whenUnloaded);

    // ---- Beside the world ----

    /// <summary>To the card table or the road of eighty places. The party is saved where it stands, and waits there.</summary>
    public void LeaveWorldFor(string scene) => OnceStanding(() => LeaveWorldAtOnceFor(scene));

    /// <summary>False if it can't be saved: then everybody stays. What lies on the floor is in the saved parcel, and from now on in this one.</summary>
    public bool LeaveWorldAtOnceFor(string scene, Action? whenThere = null)
    {
        if (isLevelChangingInProgress || SaveManager.SavePell2() is not { } save)
            return false;
        isLevelChangingInProgress = true;
        SceneLoadManager.Load(scene, whenThere, whenUnloaded: () => mailboxData = save.World(currentEliteModeLevel).mailboxData);
        return true;
    }

    public void ComeBack(Action? whenThere = null)
    {
        startingPointForLoadedLevel = playerObject.name;   // it still stands where it stood
        ArriveIn(SaveManager.GetCurrentSaveFile()!.World(currentEliteModeLevel).currentLevelName!, HandleLevelStateAfterLevelChange, () =>
        {
            TellOfParcel();
            whenThere?.Invoke();
        });
    }

    /// <summary>Its things may have lain at the party's feet when it left.</summary>
    void TellOfParcel()
    {
        if (mailboxData.items.Count > 0)
            GuiManager.instance?.ShowNews(Texts.Get("UI/MAILBOX_STILL_WAITS"));
    }

    // ---- Arriving ----

    void HandleLevelStateAfterLevelChange()
    {
        isLevelChangingInProgress = true;
        IntroManager.instance?.ComesFromContinueGame();
        if (World.sceneName == "level2")
        {
            TeleportActivated(needPopupMessage: false);
            ArcaneBox.ComeAlong();
            if (lastTeleportedToLevel == "")
                lastTeleportedToLevel = "level2";
        }
        SpecialVariableManager.instance?.HandleBreakableGate();
        GuiManager.instance?.ShowLevelTitleV2();

        GameObject start = FindStart();
        GridMovement.instance!.Place(start.transform.position, start.transform.yaw);
        ResetMovementButtons();
        LoadLevelData(SaveManager.GetCurrentSaveFile()!);
        GuiManager.instance?.SetCompass();
        MinimapManager.instance?.GenerateMap();
        StartRoutine(SetPlayerPositionAfterLevelChange(start));
        PlayAmbience();
    }

    /// <summary>The named place, else the level's first one, else where the party already is.</summary>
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
        LevelState.Restore(this, save.World(currentEliteModeLevel).levelData.GetValueOrDefault(World.sceneName));
    }

    IEnumerator<Wait?> SetPlayerPositionAfterLevelChange(GameObject startPoint)
    {
        yield return Wait.EndOfFrame;
        if (startPoint.Exists())
            Guard.Run(World.sceneName, () => StandAt(startPoint));   // else nobody could walk on
        isLevelChangingInProgress = false;
        if (fellIn == null)
            DailyRewardManager.instance?.CheckDailyRewardAutoPopup();
        else
            ShowWayBack(fellIn);   // one first looks where one is
        fellIn = null;
    }

    /// <summary>Whoever has always walked wakes up far away, and can't see that the plate below him leads nearer to where he fell.</summary>
    void ShowWayBack(string fellIn)
    {
        const float LongEnoughToRead = 6;
        int here = IndexOf(World.sceneName), there = IndexOf(fellIn);
        Cell cell = Cell.At(playerObject.transform.position);
        if (levelManager.levels.Where((level, number) => level.isTeleportUnlocked && IsNearer(number)).Any()
            && World.FindAll<MoveCompletedTrigger>().Any(plate => Cell.At(plate.transform.position) == cell
                && plate.moveCompletedTriggerType == MoveCompletedTrigger.MoveCompletedTriggerType.OpenTeleportPanel))
            FloatingTextManager.Say("UI/AWAKE_ON_PLATE", LongEnoughToRead);

        int IndexOf(string name) => levelManager.levels.FindIndex(level => level.id == name);
        bool IsNearer(int number) => here < number && number <= there || there <= number && number < here;   // they stand in the order of the journey
    }

    void StandAt(GameObject startPoint)
    {
        GridMovement.instance!.Place(startPoint.transform.position, startPoint.transform.yaw);
        ResetPlayerObject();
        MinimapManager.instance?.PlayerMovementCompleted(playerObject.transform.position, scanAgain: true);
        Deeds.Tell(new Arrived(World.sceneName));
        SaveManager.SavePell2();
    }

    void PlayAmbience()
    {
        AudioManager2.PlayAmbientSound();
        if (Surroundings.Here.hasTorches)
            AudioManager2.PlayAmbientTorch();
        else
            AudioManager2.StopAmbientTorch();
    }

    /// <summary>Unlocks the way back to this level, if it has one.</summary>
    public void TeleportActivated(bool needPopupMessage)
    {
        if (levelManager.GetCurrentLevel() is not { hasTeleport: true, isTeleportUnlocked: false } level)
            return;
        level.levelData.isTeleportUnlocked = true;
        if (needPopupMessage)
            GuiManager.instance?.ShowTeleportActivatedPopup(
                $"{GuiManager.NameInNews(Texts.Get("Level/" + level.id))} {Texts.Get("UI/teleport Unlocked!")}");
    }

    // ---- The party's place ----

    public void ResetPlayerObject()
    {
        Tween.StopAll(playerObject.transform);
        playerObject.transform.localPosition = playerObject.transform.localPosition with { Y = EyesAboveFloor };
        GuiManager.instance?.SetCompass();
    }

    /// <summary>So that a button held during the change does not walk on.</summary>
    public void ResetMovementButtons()
    {
        foreach (UiButtons button in World.FindAll<UiButtons>(includeInactive: true))
            button.Stop();
    }

    public Vector3 GetPlayerPositionForSave() => playerObject.transform.position;
    public Vector3 GetPlayerRotationForSave() => playerObject.transform.localAngles;

    /// <summary>Fights stand on a stage of their own.</summary>
    public bool IsSetToGroundNeeded() => Surroundings.Here.isHilly && !CombatManagerUi.IsInCombat();
    public float GetSetToGroundHeight() => Surroundings.Here.eyesAboveGround;

    public void SetupCameraAndLighting() => mainCamera.farClip = Surroundings.Here.sight;

    // ---- Leaving the party ----

    /// <summary>A step that has begun comes to its end first, as nobody can be saved between two cells.</summary>
    public void OnceStanding(Action act)
    {
        StartRoutine(Act());

        IEnumerator<Wait?> Act()
        {
            yield return Wait.Until(() => !GridMovement.instance!.IsMoving);
            act();
        }
    }

    /// <summary>A change of place saves itself at both ends, and a fight whenever a turn begins. In between, only the player's own turn stands still.</summary>
    bool CanBeSaved => !isLevelChangingInProgress
        && (!CombatManagerUi.IsInCombat() || CombatManagerUi.instance is { CanPlayerAct: true, currentCombatType: CombatManagerUi.CombatType.NormalDungeon });

    /// <summary>Whoever furnishes a house, runs errands or trades may do so for hours. A sudden end costs a minute at most.</summary>
    IEnumerator<Wait?> SaveNowAndThen()
    {
        const float Often = 50;
        while (true)
        {
            yield return Wait.UnscaledSeconds(Often);   // also after one that failed
            yield return Wait.Until(() => SaveManager.UnsavedSeconds >= Often && CanBeSaved && !GridMovement.instance!.IsMoving);
            SaveManager.SavePell2();
        }
    }

    public bool SaveAndContinue() => !GridMovement.instance!.IsMoving && SaveManager.SavePell2() != null;

    /// <summary>If it can't be saved, the player stays and is told.</summary>
    public void SaveAndExit()
    {
        if (SaveAndContinue())
            ExitToMainMenu();
    }

    bool couldNotSave;

    /// <summary>Whoever closes the window keeps what happened so far. If it can't be saved, the player is told, and only the second try closes.</summary>
    bool SaveBeforeClosing()
    {
        if (!CanBeSaved)
            return true;
        OnceStanding(() =>
        {
            if (SaveAndContinue() || couldNotSave)
                Runtime.Current.Quit();
            couldNotSave = true;
        });
        return false;
    }

    public void ExitToMainMenu(Action? whenThere = null) => LeaveFor("mainMenu", whenThere);

    /// <summary>For a scene that the party has no part in.</summary>
    public void LeaveFor(string scene, Action? whenThere = null) => SceneLoadManager.Load(scene, whenThere, whenUnloaded: () =>
    {
        AudioManager2.StopAmbientTorch();
        AudioManager2.StopCombatMusic();
        AudioManager2.StopAmbientSound();
        foreach (string name in (string[])["Canvas", "GameManager", "PlayerPrefab"])
            World.Find(name)?.Remove();
    });
}
