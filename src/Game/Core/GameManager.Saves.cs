namespace Pell2;

// What a saved game gives back, in a fixed order: later parts ask earlier ones.
public partial class GameManager
{
    public void LoadLevelDatasAfterMainMenu(SaveFile save)
    {
        if (World.sceneName == "mainMenu")
            return;

        TakeSavedFields(save.World(save.currentEliteModeLevel), save);
        playerManager.LoadDataFromSave(save.player1Data!, save.player2Data, save.player3Data, save.player4Data);
        if (save.inventory != null)
            inventoryManager.SetInventoryAfterLoadGame(save.inventory);
        numberOfGameStarts++;
        MenuManagerUi.instance!.LoadDataFromSave(save.menuManagerData);
        if (save.levelData.GetValueOrDefault(Bestiary.BookLevel)?.pickedUpItemsOnFloor.Contains(Bestiary.BookName) == true)
            Bestiary.Find();   // older saves hold the book without what it opens
        EnterWorld(save);
        TellOfParcel();
        SeasonsManagerUi.instance?.CheckForNewSeason(isPopupNeeded: true);
        if (save.combatDataForSave is { combatState: not CombatManagerUi.CombatState.NotInCombat } running)
            CombatManagerUi.instance!.ContinueCombatFromSave(running);
        IAPManager.instance!.GrantWaiting();   // it saves, and a fight has to run again by then
        if (playtime == 0 && TutorialManager.IsTutorialScene())
            IntroManager.instance?.ComesFromNewGame();   // the game was left before its opening was over
    }

    /// <summary>What each world keeps for itself, as it was when the party left it. Its level has loaded.</summary>
    void EnterWorld(SaveFile save)
    {
        EliteModeData world = save.World(currentEliteModeLevel);
        isLevelChangingInProgress = true;
        levelManager.Init(save);
        GuiManager.instance?.ShowLevelTitleV2();
        LoadLevelData(save);
        PlaceParty(world);

        digTreasuresManager.LoadDataFromSave(world.digTreasureData);
        sideQuestManager.InitQuests();
        sideQuestManager.LoadQuestDataFromSave(world.sideQuests);
        SpecialVariableManager.instance?.LoadDataFromSave(world.specialVariableData);
        MinimapManager.instance?.LoadDataFromSave(world.minimapSaveData);
        MinimapManager.instance?.GenerateMap();
        IntroManager.instance?.ComesFromContinueGame();
        SpecialVariableManager.instance?.HandleBreakableGate();
        PlayAmbience();
        isLevelChangingInProgress = false;
    }

    /// <summary>Where it was saved; should that place be gone, or rock today, at the beginning of the level.</summary>
    void PlaceParty(EliteModeData world)
    {
        Vector3 place = new(world.playerPositionX, world.playerPositionY, world.playerPositionZ);
        bool isOpen = World.FindFirst<LevelMap>()?.IsOpen(Cell.At(place)) != false;
        if (world.currentLevelName == World.sceneName && float.IsFinite(place.LengthSquared() + world.playerRotationY) && isOpen)
        {
            playerObject.transform.position = place;
            GridMovement.instance!.Facing = Math.Clamp(world.playerFacing, 0, 3);
            GridMovement.instance.Place(place, world.playerRotationY);
        }
        else if (World.Find(StartPoint) is { } start)
            GridMovement.instance!.Place(start.transform.position, start.transform.yaw);
        ResetPlayerObject();
    }

    /// <summary>The first level has loaded for a new hero.</summary>
    public void BeginNewGame(SaveFile save)
    {
        save.firstProfileStart = Clock.LocalNow;
        TakeSavedFields(save.World(0), save);
        playerManager.LoadDataFromSave(save.player1Data!, save.player2Data, save.player3Data, save.player4Data);
        digTreasuresManager.LoadDataFromSave(save.digTreasureData);
        levelManager.SetCurrentLevelToDiscovered();
        PlaceParty(save.World(0));
        MinimapManager.instance?.GenerateMap();
        sideQuestManager.StartNewGameQuests();
        if (isSeasonUnlocked && missionManager.GetAllClaimableMissionsCount() == 0)   // what somebody has earned waits for him
            missionManager.GetSeasonMissions();
        IAPManager.instance!.GrantWaiting();
        if (IsGodModeActive)
            FillDevelopersBag();
        SaveManager.SavePell2();
        IntroManager.instance?.ComesFromNewGame();
    }

    /// <summary>All profiles share the last record; what nothing here knows of stays in it.</summary>
    SaveFilePermanent sharedData;

    void TakeSavedFields(EliteModeData world, SaveFile save)
    {
        sharedData = SaveManager.GetCurrentPermanentSaveFile();
        this.ReadFrom(world, save, sharedData);
        tutorialData ??= new();   // older games had none
        if (!Feature.Rest.isKnown && world.levelData.ContainsKey("level2"))
            tutorialData.LeaveChapelBehind();   // or that party could never rest
        isShopUnlocked |= openedGemChests.Count > 0;
        bestiaryElements = Bestiary.Complete(bestiaryElements);
        minigameCollectedRewardLevels = [.. minigameCollectedRewardLevels.Union(sharedData.minigameCollectedRewardLevels)];
        npcManager.ReadFrom(world, save);
        inventoryManager.SetNumberOfSlots(sharedData.numberOfSlots);
        storageInventory.numberOfSlots = Math.Clamp(sharedData.numberOfSlotsForStorage, StorageChestManager.FewestSlots, StorageChestManager.MostSlots);
        storageInventory.MoveIntoRange();
        iapElementManager.UpdateFromSave(sharedData.iapElements);
        dealsManager.UpdateFromSave(sharedData.iapDealElements);
        dealsManager.HandleDealsStatus(mayBegin: true);
        adsManager.ReadFrom(sharedData);
    }

    /// <summary>Answers what all profiles share.</summary>
    public SaveFilePermanent PutSavedFields(EliteModeData world, SaveFile save)
    {
        sharedData ??= new();
        this.WriteTo(world, save, sharedData);
        // What lies on the floor is gone with its scene. Whoever goes on from this save finds it in the parcel.
        world.mailboxData = new() { items = [.. mailboxData.items, .. World.FindAll<Drop>().SelectMany(drop => drop.itemsToAdd)] };
        sharedData.minigameCollectedRewardLevels = minigameCollectedRewardLevels;
        npcManager.WriteTo(world, save);
        (sharedData.numberOfSlots, sharedData.numberOfSlotsForStorage) = (inventoryManager.inventory.numberOfSlots, storageInventory.numberOfSlots);
        (sharedData.iapElements, sharedData.iapDealElements) = (iapElementManager.elements, dealsManager.elements);
        adsManager.WriteTo(sharedData);
        return sharedData;
    }
}
