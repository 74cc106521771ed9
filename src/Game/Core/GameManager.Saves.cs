namespace Pell2;

// Loading and saving. The order of the steps is fixed, because later ones depend on earlier ones.
public partial class GameManager
{
    public void LoadLevelDatasAfterMainMenu(SaveFile save)
    {
        if (World.sceneName == "mainMenu")
            return;

        ReadSavedFields(save.GetWorldData(save.currentEliteModeLevel), save);
        playerManager.LoadDataFromSave(save.player1Data!, save.player2Data, save.player3Data, save.player4Data);
        if (save.inventory != null)
            inventoryManager.SetInventoryAfterLoadGame(save.inventory);
        numberOfGameStarts++;
        MenuManagerUi.instance!.LoadDataFromSave(save.menuManagerData);
        if (save.levelData.GetValueOrDefault(Bestiary.BookLevel)?.pickedUpItemsOnFloor.Contains(Bestiary.BookName) == true)
            Bestiary.Unlock();   // older saves contain the book, but not the unlocked bestiary
        EnterWorld(save);
        VendorStock.SetTreasurePrices();   // needs the quests, because gear has no sockets before one of them
        AnnounceMailbox();
        SeasonsManagerUi.instance?.CheckForNewSeason(isPopupNeeded: true);
        if (save.combatDataForSave is { combatState: not CombatManagerUi.CombatState.NotInCombat } savedCombat)
            CombatManagerUi.instance!.ContinueCombatFromSave(savedCombat);
        if (!CombatManagerUi.IsInCombat())
            playerManager.EndUnfinishedFight();
        IAPManager.instance!.DeliverPurchases();   // saves the game, so a running fight must be restored first
        SeasonsManagerUi.instance!.RunAfterNews(GridMovement.instance!.ContinueScene);
        if (playtime == 0 && TutorialManager.IsTutorialScene())
            IntroManager.instance?.ComesFromNewGame();   // the player quit during the intro
    }

    /// <summary>Restores the data of one world: the normal one or an elite tier. Its level must be loaded.</summary>
    void EnterWorld(SaveFile save)
    {
        EliteModeData world = save.GetWorldData(currentEliteModeLevel);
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

    /// <summary>Places the party at its saved position, or at the start of the level if that cell no longer exists or is blocked.</summary>
    void PlaceParty(EliteModeData world)
    {
        Vector3 position = new(world.playerPositionX, world.playerPositionY, world.playerPositionZ);
        bool isOpen = World.FindFirst<LevelMap>()?.IsOpen(Cell.At(position)) != false;
        if (world.currentLevelName == World.sceneName && float.IsFinite(position.LengthSquared() + world.playerRotationY) && isOpen)
        {
            playerObject.transform.position = position;
            GridMovement.instance!.Facing = Math.Clamp(world.playerFacing, 0, 3);
            GridMovement.instance.Place(position, world.playerRotationY);
        }
        else if (World.Find(StartPoint) is { } start)
            GridMovement.instance!.Place(start.transform.position, start.transform.yaw);
        ResetPlayerObject();
    }

    /// <summary>Called when the first level of a new game has loaded.</summary>
    public void BeginNewGame(SaveFile save)
    {
        save.firstProfileStart = Clock.LocalNow;
        ReadSavedFields(save.GetWorldData(0), save);
        playerManager.LoadDataFromSave(save.player1Data!, save.player2Data, save.player3Data, save.player4Data);
        digTreasuresManager.LoadDataFromSave(save.digTreasureData);
        levelManager.SetCurrentLevelToDiscovered();
        PlaceParty(save.GetWorldData(0));
        MinimapManager.instance?.GenerateMap();
        sideQuestManager.StartNewGameQuests();
        if (isSeasonUnlocked && missionManager.GetAllClaimableMissionsCount() == 0)   // keep missions with unclaimed rewards
            missionManager.GetSeasonMissions();
        IAPManager.instance!.DeliverPurchases();
        if (IsGodModeActive)
            FillDevelopersBag();
        SaveManager.SavePell2();
        IntroManager.instance?.ComesFromNewGame();
    }

    /// <summary>Data shared by all profiles. Fields that the game doesn't use are saved as they were loaded.</summary>
    SaveFilePermanent sharedData;

    void ReadSavedFields(EliteModeData world, SaveFile save)
    {
        sharedData = SaveManager.GetCurrentPermanentSaveFile();
        this.ReadFrom(world, save, sharedData);
        tutorialData ??= new();   // missing in older saves
        if (!Feature.Rest.isKnown && world.levelData.ContainsKey("level2"))
            tutorialData.CompleteFirstLevel();   // otherwise resting would stay locked for this party
        isShopUnlocked |= openedGemChests.Count > 0;
        bestiaryElements = Bestiary.Complete(bestiaryElements);
        minigameCollectedRewardLevels = [.. minigameCollectedRewardLevels.Union(sharedData.minigameCollectedRewardLevels)];
        npcManager.ReadFrom(world, save);
        inventoryManager.SetNumberOfSlots(sharedData.numberOfSlots);
        storageInventory.numberOfSlots = Math.Clamp(sharedData.numberOfSlotsForStorage, StorageChestManager.MinSlots, StorageChestManager.MaxSlots);
        storageInventory.MoveIntoRange();
        iapElementManager.UpdateFromSave(sharedData.iapElements);
        dealsManager.UpdateFromSave(sharedData.iapDealElements);
        dealsManager.HandleDealsStatus(mayBegin: true);
        adsManager.ReadFrom(sharedData);
    }

    static IEnumerable<LootItemWithAmount> ItemsOnFloor => World.FindAll<Drop>().SelectMany(drop => drop.itemsToAdd);

    /// <summary>Returns the data shared by all profiles.</summary>
    public SaveFilePermanent PutSavedFields(EliteModeData world, SaveFile save)
    {
        sharedData ??= new();
        this.WriteTo(world, save, sharedData);
        // Items on the floor are lost with their scene, so the save keeps them in the mailbox.
        world.mailboxData = new() { items = [.. mailboxData.items, .. ItemsOnFloor] };
        sharedData.minigameCollectedRewardLevels = minigameCollectedRewardLevels;
        npcManager.WriteTo(world, save);
        (sharedData.numberOfSlots, sharedData.numberOfSlotsForStorage) = (inventoryManager.inventory.numberOfSlots, storageInventory.numberOfSlots);
        (sharedData.iapElements, sharedData.iapDealElements) = (iapElementManager.elements, dealsManager.elements);
        adsManager.WriteTo(sharedData);
        return sharedData;
    }
}
