namespace Game.Tests;

public class SaveTests
{
    const string GameFile = "savedGameV2.data", HashFile = "savedGameV2Hash.data", SharedFile = "savedGamePerV2.data";

    EmptyDataFolder emptyFolder;
    TestGame game;

    static DataFolder Folder => DataFolder.Current;

    [SetUp]
    public void NewHeroInAnEmptyFolder()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        BeginAs("Gellarn");
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();


    void BeginAs(string name)
    {
        game.BeginWithoutTutorial(name);
    }

    void GoToMenu()
    {
        GameManager.instance!.ExitToMainMenu();
        game.Settle();
    }

    void Continue()
    {
        Assert.That(SaveManager.IsValidSave(out string message), message);
        SaveManager.Load();
        game.Settle();
    }

    /// <summary>Writes any content with a correct hash, because players could do the same.</summary>
    static void WriteWithHash(string json, string name = "savedGameV2")
    {
        string text = SaveText.Compress(json);
        Folder.WriteText(name + ".data", text);
        Folder.WriteText(name + "Hash.data", SaveText.GetHash(text));
    }

    static void Damage(string file)
    {
        string text = Folder.ReadText(file);
        Folder.WriteText(file, text[..20] + (text[20] == 'A' ? 'B' : 'A') + text[21..]);
    }

    /// <summary>Prevents writing a file with this name.</summary>
    static void Block(string file) => Directory.CreateDirectory(Folder.PathOf(file + ".new"));

    static void Select(int profile)
    {
        SaveFileProfiles profiles = SaveManager.GetSaveProfiles();
        profiles.selectedProfileNumber = profile;
        SaveManager.SetSaveProfiles(profiles);
    }

    // ---- Saving and loading ----

    [Test]
    public void GameContinuesWhereItWasSaved()
    {
        Bag.AddItemById(110, 3);
        Party.player1.activeStatusEffects.Add(new StatusEffect.RestConsumable { itemId = 110, remainingCombat = 2 });
        GridMovement.instance!.Place(new Cell(3, 11).Centre, 180);
        game.Frames(1);
        SaveManager.SavePell2();
        GoToMenu();

        Continue();

        Assert.That(Party.player1.name, Is.EqualTo("Gellarn"));
        Assert.That(Party.player1.activeStatusEffects.Single(), Is.TypeOf<StatusEffect.RestConsumable>());
        Assert.That(Bag.inventory.GetItemCount(110), Is.EqualTo(3));
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(3, 11)));
        Assert.That(GridMovement.instance.transform.yaw, Is.EqualTo(180));
        Assert.That(GameManager.instance!.numberOfGameStarts, Is.EqualTo(2));
    }

    /// <summary>Some dialogs start a quest, so they must not get lost.</summary>
    [Test]
    public void DialogStartsAgainIfTheGameWasSavedBeforeItsEnd()
    {
        const string FirstLine = "Forty candles in a ring. One of them has fallen over.";
        GridMovement.instance!.Place(new Cell(10, 5).Centre, 0);
        game.Key("W");
        game.Expect(FirstLine);
        SaveManager.SavePell2();
        GoToMenu();

        Continue();

        game.Expect(FirstLine);
        game.Key("Escape");
        game.Settle();
        Assert.That(DialogsManager.triggeredDialogs, Is.EqualTo(new[] { 1 }));
    }

    /// <summary>The page of a new season opens after loading, too.</summary>
    [Test]
    public void InterruptedDialogWaitsForThePageOfANewSeason()
    {
        const string FirstLine = "Forty candles in a ring. One of them has fallen over.";
        GridMovement.instance!.Place(new Cell(10, 5).Centre, 0);
        game.Key("W");
        game.Expect(FirstLine);
        GameManager.instance!.isSeasonUnlocked = true;
        SaveManager.SavePell2();
        GoToMenu();

        Continue();

        foreach (string text in (string[])["All milestones are new.", "The season pass opens the lower row"])
        {
            game.Expect(text);
            game.ExpectNot(FirstLine);
            game.Key("Escape");
            game.Settle();
        }
        game.Expect(FirstLine);
    }

    [Test]
    public void ArrivalDialogStartsAgainIfTheGameWasSavedBeforeItsEnd()
    {
        const string FirstLine = "One candle in the chapel didn't fall.";
        GameManager.instance!.LevelChangeFromPlayerMovement("levelCirraneWellDungeon", "");
        game.Expect(FirstLine);
        SaveManager.SavePell2();
        GoToMenu();

        Continue();

        game.Expect(FirstLine);
    }

    /// <summary>Older versions let the party sell these items before they were used, and then the main story couldn't go on.</summary>
    [TestCase("level3",                  "Scroll_Sockets", 203)]
    [TestCase("levelCirraneWellDungeon", "Letter_Haldis",  208)]
    [TestCase("levelChapelDungeon",      "Book_Prayers",   200)]
    [TestCase("levelChapelDungeon",      "Book_Rituals",   209)]
    public void MissingItemOfTheMainStoryLiesInItsPlaceAgain(string level, string name, int itemId)
    {
        GameManager.instance!.LevelChangeFromPlayerMovement(level, "");
        game.Settle();
        game.Find<ItemOnFloor>(name).Take();
        SaveManager.SavePell2();
        GoToMenu();
        Continue();
        Assert.That(World.Find(name), Is.Null, "It's in the bag.");

        Bag.RemoveItemById(itemId, 1);
        SaveManager.SavePell2();
        GoToMenu();
        Continue();
        Assert.That(World.Find(name), Is.Not.Null);
    }

    /// <summary>An elite tier is a world of its own. Playing there doesn't change the normal world.</summary>
    [Test]
    public void AnEliteTierKeepsItsOwnWorld()
    {
        GameManager.instance!.currentEliteModeLevel = 2;
        GridMovement.instance!.Place(new Cell(3, 11).Centre, 180);
        SaveManager.SavePell2();
        SaveFile save = SaveManager.SavePell2()!;   // updates the elite world, and must not add it again
        Assert.That(save.eliteModeDatas.Single().eliteModeTier, Is.EqualTo(2));
        Assert.That(save.eliteModeDatas[0].playerFacing, Is.Not.EqualTo(save.playerFacing));
        GoToMenu();
        Continue();
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(3, 11)));
    }

    /// <summary>Saving must keep the values in the file that the game doesn't use.</summary>
    [Test]
    public void SavingKeepsUnusedValues()
    {
        SaveManager.GetCurrentSaveFile()!.isDailyNotificationScheduled = true;
        SaveManager.SavePell2();
        GoToMenu();
        SaveFilePermanent shared = SaveManager.GetCurrentPermanentSaveFile();
        shared.invitedById = "Haldis";
        WriteWithHash(SaveText.ToJson(shared), "savedGamePerV2");

        Continue();
        SaveFile save = SaveManager.SavePell2()!;

        Assert.That(SaveManager.GetCurrentPermanentSaveFile().invitedById, Is.EqualTo("Haldis"));
        Assert.That(save.isDailyNotificationScheduled);
    }

    /// <summary>Quests, dialogs and companions are saved with their profile, and other profiles aren't affected.</summary>
    [Test]
    public void ProgressBelongsToItsProfile()
    {
        static string DescribeProgress() => $"{Party.player2?.name}, quests {string.Join(' ', GameManager.instance!.trackedQuestIds)}, "
            + $"dialogs {string.Join(' ', DialogsManager.triggeredDialogs)}";
        GameEvents.Raise(new Arrived("level2"));
        DialogsManager.triggeredDialogs.Add(8);
        Party.AddPlayer2();
        SaveManager.SavePell2();
        GoToMenu();

        Select(2);
        BeginAs("Nao");
        Assert.That(DescribeProgress(), Is.EqualTo(", quests 1000, dialogs "));
        GoToMenu();

        Select(1);
        Continue();
        Assert.That(DescribeProgress(), Is.EqualTo("Aldern, quests 1000 6, dialogs 8"));
        Assert.That(GameManager.instance!.sideQuestManager.GetById(6)!.isStarted);
    }

    /// <summary>Save files of earlier versions of the game. Never replace them. When the format changes, add a file in the new format.</summary>
    [TestCase("first-levels.data", "Efyne, level 1, level1, 3 apples")]
    [TestCase("card-table.data",   "Wilhelmine, level 1, level2, 0 apples")]
    [TestCase("forest.data",       "Efyne, level 1, level2, 0 apples")]
    public void OldSavesStayReadable(string file, string expected)
    {
        SaveFile save = SaveManager.Open(File.ReadAllText(Path.Combine(TestContext.CurrentContext.TestDirectory, "Saves", file)));
        Assert.That($"{save.player1Data!.name}, level {save.player1Data.level}, {save.currentLevelName}, {save.inventory!.GetItemCount(110)} apples",
            Is.EqualTo(expected));
    }

    // ---- Damage ----

    [TestCase(GameFile,   "change", "Load Error 8874")]
    [TestCase(HashFile,   "change", "Load Error 8874")]
    [TestCase(HashFile,   "delete", "Load Error 1522: a file of the save is missing.")]
    [TestCase(GameFile,   "delete", "Load Error 1522: a file of the save is missing.")]
    [TestCase(GameFile,   "swell",  "Load Error 1522: The save is larger than any game can be.")]
    public void DamagedFilesAreReportedWithAnErrorCode(string file, string damage, string expected)
    {
        GoToMenu();
        if (damage == "delete")
            Folder.Delete(file);
        else if (damage == "swell")
            using (FileStream stream = File.OpenWrite(Folder.PathOf(file)))
                stream.SetLength(65 << 20);
        else
            Damage(file);

        MainMenuManagerUi.instance!.UpdateMainButtons();
        game.Tap("continueButton");
        game.Expect(expected);

        game.Tap("questionYesButton");   // continues from the backup, which is intact
        game.Settle();
        Assert.That(Party.player1.name, Is.EqualTo("Gellarn"));
        Assert.That(SaveManager.SavePell2(), Is.Not.Null);
        Assert.That(SaveManager.IsValidSave(out string message), message);
    }

    [Test]
    public void SaveOfANewerVersionIsKeptIfTheGameContinuesFromABackup()
    {
        WriteWithHash("""{"player1Data":{"activeStatusEffects":[{"className":"EffectOfANewerVersion"}]}}""");
        string newerSave = Folder.ReadText(GameFile);
        GoToMenu();

        game.Tap("continueButton");
        game.Tap("questionYesButton");
        game.Settle();
        SaveManager.SavePell2();

        Assert.That(Folder.ReadText(GameFile), Is.Not.EqualTo(newerSave));
        Assert.That(Folder.ReadText("savedGameV2Newer.data"), Is.EqualTo(newerSave));
    }

    [Test]
    public void SharedFileOfANewerVersionIsKept()
    {
        GoToMenu();
        WriteWithHash("""{"gemAmount":{"found":700}}""", "savedGamePerV2");
        string newerFile = Folder.ReadText(SharedFile);
        Continue();
        SaveManager.SavePell2();
        SaveManager.SavePell2();
        Assert.That(Folder.ReadText(SharedFile), Is.Not.EqualTo(newerFile));
        Assert.That(Folder.ReadText("savedGamePerV2Newer.data"), Is.EqualTo(newerFile));
    }

    /// <summary>A damaged file that all profiles share must not prevent playing. The gems are restored from its newest intact backup.</summary>
    [TestCase(9)]
    [TestCase(7, "")]
    [TestCase(5, "", "Backup1")]
    [TestCase(0, "", "Backup1", "Backup2")]
    public void DamagedSharedFileIsReplacedByItsBackup(int gems, params string[] damagedBackups)
    {
        foreach (int amount in (int[])[5, 7, 9])
        {
            GameManager.instance!.gemAmount = amount;
            if (amount != 9)
                File.SetLastWriteTimeUtc(Folder.PathOf("savedGamePerV2Backup1.data"), DateTime.UtcNow.AddHours(-2));
            SaveManager.SavePell2();
        }
        GoToMenu();
        foreach (string copy in damagedBackups)
            Damage($"savedGamePerV2{copy}.data");

        Continue();

        Assert.That(GameManager.instance!.gemAmount, Is.EqualTo(gems));
    }

    /// <summary>Locked by an editor, a virus scanner or another program.</summary>
    [TestCase("preferences.txt")]
    [TestCase("configuration.json")]
    [TestCase("online.json")]
    [TestCase("saveProfile.data")]
    public void LockedFileDoesNotPreventPlaying(string file)
    {
        GoToMenu();
        if (!Folder.Exists(file))
            Folder.WriteText(file, "{}");
        using FileStream lockedFile = new(Folder.PathOf(file), FileMode.Open, FileAccess.Read, FileShare.None);
        DataFolder.Current = new(Folder.Root);   // simulates a restart of the program
        game = TestGame.In("mainMenu");
        game.Tap("continueButton");
        game.Settle();
        Assert.That(SaveManager.SavePell2(), Is.Not.Null);
    }

    [Test]
    public void MainMenuOffersTheGameDespiteAnUnfinishedSave()
    {
        GoToMenu();
        Folder.WriteText("locked.new", "");
        Directory.CreateDirectory(Folder.PathOf("locked"));
        Folder.WriteText("unfinished.txt", "locked");
        game = TestGame.In("mainMenu");
        game.Tap("continueButton");
        game.Expect("Load Error 1522: a file of the save can't be read.");
    }

    [Test]
    public void UnreadableBackupIsReplaced()
    {
        using (FileStream stream = File.OpenWrite(Folder.PathOf("savedGameV2Backup1.data")))
            stream.SetLength(SaveText.MaxBytes + 1);
        Assert.That(SaveManager.SavePell2(), Is.Not.Null);
        Assert.That(SaveManager.OpenBackup(), Is.Not.Null);
    }

    /// <summary>The save file is complete, but the game was only partly loaded. It must not overwrite the file.</summary>
    [Test]
    public void SaveFileThatCannotBeLoadedIsNotOverwritten()
    {
        SaveFile save = SaveManager.SavePell2()!;
        save.levelData["level1"].minimapElementsDiscovered = [null!];
        WriteWithHash(SaveText.ToJson(save));
        string before = Folder.ReadText(GameFile);
        GoToMenu();

        game.Tap("continueButton");

        game.Expect("Load Error 1522");
        Assert.That((World.sceneName, SaveManager.GetCurrentSaveFile(), Folder.ReadText(GameFile)),
            Is.EqualTo(("mainMenu", (SaveFile?)null, before)));
    }

    [TestCase("""{"player1Data":null}""",                                                  "The save holds no hero.")]
    [TestCase("""{"player1Data":{"activeStatusEffects":[{"className":"Console"}]}}""",     "The save names a status effect 'Console' that the game doesn't know.")]
    [TestCase("""{"fileVersion":"one"}""",                                                 "the file doesn't contain a saved game.")]
    [TestCase("nested",                                                                    "the file doesn't contain a saved game.")]
    [TestCase("endless",                                                                   "The save is larger than any game can be.")]
    [TestCase("effects",                                                                   "Gellarn has too many status effects: 101.")]
    [TestCase("worn",                                                                      "Gellarn: an item or an effect is broken.")]
    public void AForgedSaveIsRefused(string jsonOrCase, string expected)
    {
        SaveFile save = SaveManager.SavePell2()!;
        if (jsonOrCase == "effects")
            save.player1Data!.activeStatusEffects = [.. Enumerable.Repeat(Pell2.StatusEffect.StatusEffects.Create("Burning")!, 101)];
        if (jsonOrCase == "worn")
            save.player1Data!.itemsOnCharacter[SlotId.RING1] = new() { isGenerated = true, additionalAbilities = [null!] };
        WriteWithHash(jsonOrCase switch
        {
            "nested" => $$"""{"lastForgeResult":{{new string('[', 5000)}}""",
            "endless" => new string(' ', 65 << 20),
            "effects" or "worn" => SaveText.ToJson(save),
            _ => jsonOrCase,
        });

        Assert.That(SaveManager.IsValidSave(out string message), Is.False);
        Assert.That(message, Is.EqualTo("Load Error 1522: " + expected));
    }

    /// <summary>
    /// Unknown names and paths outside the game's levels lead to the first level. A position inside a wall leads to its start point.
    /// </summary>
    [TestCase("level1")]
    [TestCase(null)]
    [TestCase("")]
    [TestCase("../../mainMenu")]
    [TestCase("blocks")]
    [TestCase("levelPVP", "level2")]   // a level of older versions
    public void UnknownLevelIsReplacedByTheFirst(string? level, string expected = "level1")
    {
        SaveFile save = SaveManager.SavePell2()!;
        save.currentLevelName = level;
        save.playerPositionX = 1000;
        GoToMenu();
        WriteWithHash(SaveText.ToJson(save));

        Continue();

        Assert.That(World.sceneName, Is.EqualTo(expected));
        Assert.That(GridMovement.instance!.transform.position.X, Is.EqualTo(World.Find("LevelStartPoint")!.transform.position.X));
    }

    // ---- Writing ----

    [Test]
    public void FailedSaveKeepsTheOldFile()
    {
        SaveManager.SavePell2();
        string before = Folder.ReadText(GameFile);
        Block(GameFile);
        Bag.AddItemById(110, 3);

        Assert.That(SaveManager.SavePell2(), Is.Null);

        game.Expect("The game could not be saved.");
        Directory.Delete(Folder.PathOf(GameFile + ".new"));
        Assert.That(Folder.ReadText(GameFile), Is.EqualTo(before));
        Assert.That(SaveManager.IsValidSave(out _));
    }

    /// <summary>The list of profiles can be created again from the save files, so it may be missing.</summary>
    [Test]
    public void SavingSucceedsWithoutTheListOfProfiles()
    {
        Block("saveProfile.data");
        Bag.AddItemById(110, 3);
        Assert.That(SaveManager.SavePell2(), Is.Not.Null);
        Assert.That(SaveManager.Open(Folder.ReadText(GameFile)).inventory!.GetItemCount(110), Is.EqualTo(3));
    }

    [Test]
    public void HeroesAreListedEvenIfNothingCanBeWritten()
    {
        Block(DataFolder.WriteTestName);
        Block("saveProfile.data");
        GoToMenu();
        game.Expect("Gellarn");
        game.Expect("nothing will be saved");
        MainMenuManagerUi.instance!.SelectProfile(2);
        Assert.That(SaveManager.GetSaveProfiles().selectedProfileNumber, Is.EqualTo(2));
    }

    [Test]
    public void QuittingWithoutSavingShowsTheAgeOfTheLastSave()
    {
        SaveManager.SavePell2();
        GameManager.instance!.playtime += 130;
        game.Tap("menuButton");
        game.Settle();
        game.Tap("Quit without saving");
        game.Expect("Your last save is 3 min. old.");
        game.Settle();
        game.Key("Escape");
        game.Settle();
        Assert.That(World.sceneName, Is.EqualTo("level1"));
    }

    /// <summary>The program may end between any two steps of writing. Hero and gems must always belong to the same save.</summary>
    [TestCase(false, "Gellarn", 0)]   // the new files aren't complete yet
    [TestCase(true,  "new",     7)]   // they are complete, but only some have replaced the old ones
    public void InterruptedSaveIsCompletedOrUndone(bool isComplete, string name, int gems)
    {
        string[] files = [GameFile, HashFile, SharedFile, "savedGamePerV2Hash.data"];
        string[] oldTexts = [.. files.Select(Folder.ReadText)];
        (Party.player1!.name, GameManager.instance!.gemAmount) = ("new", 7);
        SaveManager.SavePell2();
        GoToMenu();
        for (int i = isComplete ? 1 : 0; i < files.Length; i++)
        {
            string text = Folder.ReadText(files[i]);
            Folder.WriteText(files[i], oldTexts[i]);
            Folder.WriteText(files[i] + ".new", text);
        }
        if (isComplete)
            Folder.WriteText("unfinished.txt", string.Join('\n', files));

        Continue();

        Assert.That((Party.player1!.name, GameManager.instance!.gemAmount), Is.EqualTo((name, gems)));
    }

    [Test]
    public void AGameIsOnlyWrittenIntoItsOwnProfile()
    {
        string first = Folder.ReadText(GameFile);
        GoToMenu();
        Select(2);
        BeginAs("Nao");
        Select(1);
        SaveManager.SavePell2();
        Assert.That(Folder.ReadText(GameFile), Is.EqualTo(first));
        Assert.That(Folder.Exists("profile_2/" + GameFile));
    }

    /// <summary>Until the new game has been saved, the old one can still be continued.</summary>
    [Test]
    public void NewGameReplacesTheOldOneOnlyWhenItHasBeenSaved()
    {
        GoToMenu();
        string oldText = Folder.ReadText(GameFile);
        var hero = new Character { name = "Nao" };
        hero.Init();
        SaveManager.NewGame(hero);
        Assert.That(Folder.ReadText(GameFile), Is.EqualTo(oldText));
        game.Settle();
        Assert.That(SaveManager.Open(Folder.ReadText(GameFile)).player1Data!.name, Is.EqualTo("Nao"));
    }

    [Test]
    public void LostListOfProfilesIsCreatedAgainFromTheSaveFiles([Values("", "{no list", "{far too long}", null)] string? content)
    {
        content = content?.Replace("far too long", new string(' ', 1 << 17));   // too long for a file that the menu reads repeatedly
        GoToMenu();
        Select(3);
        BeginAs("Nao");
        if (content == null)
            Folder.Delete("saveProfile.data");
        else
            Folder.WriteText("saveProfile.data", content);

        SaveFileProfiles profiles = SaveManager.GetSaveProfiles();

        Assert.That((profiles.isProfile1Exists, profiles.isProfile2Exists, profiles.isProfile3Exists), Is.EqualTo((true, false, true)));
        Assert.That(profiles.selectedProfileNumber, Is.EqualTo(3), "The profile that was played last must be selected.");
    }

    /// <summary>The data shared by all profiles is lost, but the player can continue.</summary>
    [Test]
    public void NewGameBeginsDespiteADamagedSharedFile()
    {
        GoToMenu();
        Folder.WriteText(SharedFile, "spoilt");
        BeginAs("Nao");
        Assert.That(SaveManager.IsValidSave(out string message), message);
    }

    [TestCase(-61)]
    [TestCase(61)]   // the clock was wrong before
    public void NewBackupIsMadeAtMostOnceAnHour(int minutes)
    {
        const string First = "savedGameV2Backup1.data", Second = "savedGameV2Backup2.data";
        string first = Folder.ReadText(First);
        SaveManager.SavePell2();
        Assert.That(Folder.ReadText(First), Is.EqualTo(first));

        File.SetLastWriteTimeUtc(Folder.PathOf(First), DateTime.UtcNow.AddMinutes(minutes));
        SaveManager.SavePell2();
        Assert.That(Folder.ReadText(Second), Is.EqualTo(first));
        Assert.That(Folder.ReadText(First), Is.EqualTo(Folder.ReadText(GameFile)));
    }

    /// <summary>Also while the bag is open.</summary>
    [Test]
    public void GameIsSavedOnceAMinute()
    {
        Bag.inventory.goldAmount = 70;
        game.Tap("playerUi1");
        game.Wait(60);
        Assert.That(SaveManager.Preview(1)!.inventory!.goldAmount, Is.EqualTo(70));
    }

    /// <summary>Even in the middle of a step, and with the menu open.</summary>
    [Test]
    public void ClosingTheWindowSavesFirst()
    {
        GridMovement.instance!.Place(new Cell(3, 11).Centre, 90);
        GridMovement.instance.ButtonForward();
        game.Frames(3);
        Assert.That(GridMovement.instance.IsMoving);
        game.Key("Escape");
        Assert.That(Runtime.Current.mayClose(), Is.False);
        Assert.That(game.WaitUntil(() => game.isOver));
        SaveFile save = SaveManager.Open(Folder.ReadText(GameFile));
        Assert.That(Cell.At(new(save.playerPositionX, 0, save.playerPositionZ)), Is.EqualTo(new Cell(4, 11)));
    }

    /// <summary>The altar of the chapel takes the blue crystal and leads to the laboratory.</summary>
    [Test]
    public void ClosingTheWindowAsAnItemChangesTheLevelKeepsTheItem()
    {
        var altar = World.Find("Altar_Slot")!.Get<DecorationDroppable>()!;
        Bag.AddItemById(altar.requiredItemId);
        Assert.That(Runtime.Current.mayClose(), Is.False);
        Assert.That(altar.UseItem(ItemManager.Catalogue.GetItemById(altar.requiredItemId)!));
        Bag.RemoveItemById(altar.requiredItemId, 1);
        Assert.That(game.WaitUntil(() => game.isOver));
        SaveFile save = SaveManager.Open(Folder.ReadText(GameFile));
        Assert.That((save.currentLevelName, save.inventory!.IsItemInInventory(altar.requiredItemId)), Is.EqualTo(("level1", true)));
    }

    /// <summary>Lyra rolls down a slope while the party watches, and it falls through an open floor. Columns: cell before the step, saved cell.</summary>
    [TestCase("level2", 6, 6, 180, 6, 7)]
    [TestCase("level8", 6, 4, 90, 11, 4)]
    public void ClosingTheWindowSavesWhileThePartyCannotMove(string level, int x, int y, float yaw, int savedX, int savedY)
    {
        GameManager.instance!.LevelChangeFromPlayerMovement(level, "");
        game.Settle();
        World.FindAll<WalkingEnemy>().ForEach(enemy => enemy.gameObject.SetActive(false));
        World.FindFirst<FallDownFloor>()?.OpenLid();
        GridMovement.instance!.Place(new Cell(x, y).Centre, yaw);
        game.Settle();
        GridMovement.instance.ButtonForward();
        Assert.That(game.WaitUntil(() => GameManager.IsLevelChanging));
        game.Wait(0.6f);
        Bag.inventory.goldAmount = 70;
        Assert.That(Runtime.Current.mayClose() || game.WaitUntil(() => game.isOver));
        SaveFile save = SaveManager.Open(Folder.ReadText(GameFile));
        Assert.That((save.inventory!.goldAmount, Cell.At(new(save.playerPositionX, 0, save.playerPositionZ))),
            Is.EqualTo((70, new Cell(savedX, savedY))));
    }

    /// <summary>Otherwise the party could walk on without her.</summary>
    [Test]
    public void LyraArrivesAfterLoadingIfTheGameWasClosedMeanwhile()
    {
        GameManager.instance!.LevelChangeFromPlayerMovement("level2", "");
        game.Settle();
        GridMovement.instance!.Place(new Cell(6, 6).Centre, 180);
        game.Key("W");
        Assert.That(game.WaitUntil(() => GameManager.IsLevelChanging));
        SaveManager.SavePell2();
        GoToMenu();

        SaveManager.Load();
        Assert.That(game.WaitUntil(() => SceneLoadManager.IsScreenVisible && !SceneLoadManager.isLoading));
        game.Key("Escape");
        game.Wait(1);
        Assert.That(GridMovement.instance!.IsMoving, Is.False, "If the party began to turn, the menu couldn't save.");
        game.Key("Escape");
        Assert.That(game.WaitUntil(() => World.Find("Lyra")?.Get<Animator>()?.playing == "roll"));
        Assert.That(SceneLoadManager.IsScreenVisible, Is.False, "The player must see and hear all of it.");
        game.Expect(LyrasFirstLine);
    }

    /// <summary>She can't join there, so the party would hear her each time.</summary>
    [Test]
    public void LyraDoesNotArriveAfterEachLoadingOfAnEliteWorld()
    {
        GameManager.instance!.currentEliteModeLevel = 1;
        GameManager.instance.LevelChangeFromPlayerMovement("level2", "");
        game.Settle();
        GridMovement.instance!.Place(new Cell(6, 6).Centre, 180);
        game.Key("W");
        game.Expect(LyrasFirstLine);
        SaveManager.SavePell2();
        GoToMenu();
        Continue();
        game.Wait(5);
        game.ExpectNot(LyrasFirstLine);
    }

    const string LyrasFirstLine = "Sorry. That was on purpose, mostly.";

    /// <summary>Lyra can be tapped in the middle of a step.</summary>
    [Test]
    public void PartyIsNeverSavedBetweenTwoCells()
    {
        GameManager.instance!.LevelChangeFromPlayerMovement("level2", "");
        game.Settle();
        GridMovement.instance!.Place(new Cell(5, 7).Centre, 90);
        game.Settle();
        game.Key("W");
        game.Frames(14);
        game.Tap("Lyra");
        Assert.That(GameManager.IsLevelChanging && GridMovement.instance.IsMoving);
        Assert.That(Runtime.Current.mayClose() || game.WaitUntil(() => game.isOver));
        SaveFile save = SaveManager.Open(Folder.ReadText(GameFile));
        Assert.That(save.playerPositionX % Cell.Size, Is.Zero);
    }

    /// <summary>The player can quit before the bump is over.</summary>
    [Test]
    public void PartyAttackedWhileItBumpsIntoAWallIsSavedInTheCentreOfItsCell([Values(0.05f, 0.5f)] float seconds)
    {
        GridMovement.instance!.Place(new Cell(9, 10).Centre, 0);
        game.Key("W");
        game.Frames(3);
        GridMovement.instance.FinishMovingImmediately();
        World.FindFirst<WalkingEnemy>()!.StartCombat(CombatManagerUi.CombatStartType.EnemyAdvantage);
        game.Wait(seconds);
        SaveFile save = SaveManager.Open(Folder.ReadText(GameFile));
        Assert.That(save.combatDataForSave!.combatState, Is.EqualTo(CombatManagerUi.CombatState.SummoningEnemies));
        Assert.That(save.playerPositionZ % Cell.Size, Is.Zero);
    }
}
