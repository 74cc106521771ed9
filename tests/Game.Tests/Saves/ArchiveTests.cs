using System.IO.Compression;

namespace Game.Tests;

public class ArchiveTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    static DataFolder Folder => DataFolder.Current;
    static Inventory Bag => GameManager.instance!.inventoryManager.inventory;

    [SetUp]
    public void SaveAsGellarn()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial("Gellarn");
        Bag.goldAmount = 70;
        SaveManager.SavePell2();
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void GoToMenu()
    {
        GameManager.instance!.ExitToMainMenu();
        game.Settle();
    }

    int GoldAfterContinuing()
    {
        Assert.That(SaveManager.IsValidSave(out string message), message);
        SaveManager.Load();
        game.Settle();
        return Bag.goldAmount;
    }

    void PlayOn()
    {
        Bag.goldAmount += 30;
        SaveManager.SavePell2();
        GoToMenu();
    }

    [Test]
    public void BackupRestoresTheSavedGame()
    {
        byte[] archive = SaveArchive.Pack();
        PlayOn();
        SaveArchive.Restore(archive);
        Assert.That(GoldAfterContinuing(), Is.EqualTo(70));
    }

    /// <summary>Clicks the buttons one after the other, and waits until nothing moves.</summary>
    void Tap(params string[] buttons)
    {
        foreach (string button in buttons)
        {
            game.Settle();
            game.Tap(button);
        }
        game.Settle();
    }

    static void WriteGame(string storedText, string folder = "")
    {
        Folder.WriteText(folder + "savedGameV2.data", storedText);
        Folder.WriteText(folder + "savedGameV2Hash.data", SaveText.GetHash(storedText));
    }

    static string ReadOldSave(string file) => File.ReadAllText(Path.Combine(TestContext.CurrentContext.TestDirectory, "Saves", file));

    /// <summary>Has a valid hash, but this version can't open it.</summary>
    static string AsFromNewerVersion(string storedText) =>
        SaveText.Compress(SaveText.Decompress(storedText).Replace("player1Data", "newHeroData"));

    /// <summary>
    /// Efyne is in profile 2 when the backup or copy is made, and Wilhelmine when it is restored. Wilhelmine is replaced only if Efyne's game can be
    /// opened.
    /// </summary>
    [Test]
    public void EachSaveIsRestoredOnItsOwn([Values("intact", "damaged", "from a newer version", "missing")] string state, [Values] bool isSyncedCopy)
    {
        const string Second = "profile_2/";
        string shared = Directory.CreateDirectory(Folder.PathOf("shared")).FullName, efyne = ReadOldSave("forest.data");
        bool isRestored = state == "intact", isLeftOut = state is "damaged" or "from a newer version";
        GameManager.instance!.gemAmount = 5;
        if (state != "missing")
            WriteGame(state == "from a newer version" ? AsFromNewerVersion(efyne) : efyne, Second);
        if (state == "damaged")
            Folder.WriteText(Second + "savedGameV2.data", efyne[..^8]);
        if (isSyncedCopy)
            CloudSaveManager.instance!.Choose(shared);
        SaveManager.SavePell2();
        CloudSaveManager.instance!.Finish();
        GoToMenu();
        MainMenuManagerUi.instance!.SelectProfile(2);
        Tap(isSyncedCopy ? "Sync saves" : "Backup");
        if (isSyncedCopy)
            WaitForCopies(game);
        else
            Tap("Make a backup", "OK");

        SaveFilePermanent gems = SaveManager.GetCurrentPermanentSaveFile();
        gems.gemAmount = 9;
        Folder.WriteTogether(SaveManager.FilesOf(gems));
        WriteGame(ReadOldSave("first-levels.data"));
        WriteGame(ReadOldSave("card-table.data"), Second);
        Tap(isSyncedCopy ? "Load this copy" : "Restore", "questionYesButton");

        game.Expect(isLeftOut ? "except for: Profile 2." : "Your saves have been restored.");
        Assert.That(SaveManager.Preview(1)!.player1Data!.name, Is.EqualTo("Gellarn"));
        Assert.That(SaveManager.Preview(2)!.player1Data!.name, Is.EqualTo(isRestored ? "Efyne" : "Wilhelmine"));
        Assert.That(SaveManager.GetCurrentPermanentSaveFile().gemAmount, Is.EqualTo(5));

        MainMenuManagerUi.instance!.SelectProfile(1);
        GoldAfterContinuing();
        SaveManager.SavePell2();
        CloudSaveManager.instance.Finish();
        if (isSyncedCopy)
            Assert.That(CopiesFolder.Find(shared), Has.Count.EqualTo(isLeftOut ? 2 : 1), "A copy with saves that only it contains must be kept.");
    }

    /// <summary>On a new computer, a profile that can't be restored stays empty, and a restored one is selected.</summary>
    [Test]
    public void ListOfProfilesMatchesTheRestoredGames([Values] bool isListDamaged)
    {
        GoToMenu();
        WriteGame(AsFromNewerVersion(ReadOldSave("forest.data")), "profile_2/");
        MainMenuManagerUi.instance!.SelectProfile(2);
        if (isListDamaged)
            Folder.WriteText("saveProfile.data", "spoilt");
        byte[] archive = SaveArchive.Pack();
        Directory.Delete(Folder.Root, recursive: true);
        Directory.CreateDirectory(Folder.Root);

        SaveArchive.Restore(archive);

        Assert.That((SaveManager.GetSaveProfiles().selectedProfileNumber, SaveManager.GetLastPlayed(2)), Is.EqualTo((1, (DateTime?)null)));
        Assert.That(GoldAfterContinuing(), Is.EqualTo(70));
    }

    /// <summary>Backup1 was made before the party had gold. The previous archive contains 70 gold.</summary>
    [TestCase(0, false, "")]
    [TestCase(70, true, "")]
    [TestCase(70, true, "Hash")]
    [TestCase(70, true, "", "Backup1", "Backup2")]
    public void DamagedSaveIsReplacedByItsNewestIntactCopy(int gold, bool hasArchive, params string[] damagedFiles)
    {
        GoToMenu();
        File.SetLastWriteTimeUtc(Folder.PathOf("savedGameV2Backup1.data"), DateTime.UtcNow.AddMinutes(-10));
        Tap("Backup");
        if (hasArchive)
            Tap("Make a backup", "OK");
        foreach (string file in damagedFiles)
            Folder.WriteText($"savedGameV2{file}.data", "spoilt");
        Tap("Make a backup");
        game.Expect("a save can't be opened: Profile 1");
        SaveArchive.Restore(Folder.ReadBytes("alphaBackup.zip"));
        Assert.That(GoldAfterContinuing(), Is.EqualTo(gold));
    }

    [TestCase(false, "Gellarn, level 1")]
    [TestCase(true,  "a save that this version can't open")]
    public void BackupAsksBeforeItReplacesTheOnlyCopyOfAnotherGame(bool isFromNewerVersion, string expected)
    {
        GoToMenu();
        if (isFromNewerVersion)
            WriteGame(AsFromNewerVersion(Folder.ReadText("savedGameV2.data")));
        game.Tap("Backup");
        Tap("Make a backup", "OK", "Make a backup", "OK");   // no question for the same game
        game.Key("Escape");
        game.Settle();
        game.BeginWithoutTutorial("Wilhelmine");
        GoToMenu();
        game.Tap("Backup");

        byte[] backup = Folder.ReadBytes("alphaBackup.zip");
        Tap("Make a backup");
        game.Expect(expected);
        Tap("Back");
        Assert.That(Folder.ReadBytes("alphaBackup.zip"), Is.EqualTo(backup));

        Tap("Make a backup", "questionYesButton");
        SaveArchive.Restore(Folder.ReadBytes("alphaBackup.zip"));
        Assert.That(SaveManager.Preview(1)!.player1Data!.name, Is.EqualTo("Wilhelmine"));
    }

    [Test]
    public void RestoringABackupCanBeUndone()
    {
        byte[] archive = SaveArchive.Pack();
        PlayOn();
        SaveArchive.Restore(archive);
        Assert.That(SaveArchive.UndoRestore());
        Assert.That(GoldAfterContinuing(), Is.EqualTo(100));
    }

    static byte[] CreateArchive(params (string name, byte[] content)[] entries)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
            foreach (var (name, content) in entries)
                using (Stream entry = archive.CreateEntry(name).Open())
                    entry.Write(content);
        return packed.ToArray();
    }

    [Test]
    public void InvalidArchiveChangesNothing()
    {
        byte[] validArchive = SaveArchive.Pack(), withoutHashes = SaveArchive.Pack(withHashes: false);
        string invalidSave = SaveText.Compress("{\"player1Data\": 7}");
        PlayOn();
        string[] before = Files();
        foreach (var (description, archive) in new (string, byte[])[]
        {
            ("empty", CreateArchive()),
            ("cut off", validArchive[..^300]),
            ("gems without a game",
                CreateArchive([.. SaveManager.FilesOf(new()).Take(2).Select(file => (file.name.TrimStart('/'), Encode(file.text)))])),
            ("without hashes", withoutHashes),
            ("foreign names", CreateArchive(("../elsewhere.data", [1]), ("savedGameV2.data", [2]))),
            ("far too large", CreateArchive(("savedGameV2.data", new byte[SaveText.MaxBytes + 1]), ("savedGameV2Hash.data", [1]))),
            ("valid hash, invalid content",
                CreateArchive(("savedGameV2.data", Encode(invalidSave)), ("savedGameV2Hash.data", Encode(SaveText.GetHash(invalidSave))))),
        })
            Assert.Throws<InvalidDataException>(() => SaveArchive.Restore(archive), description);
        Assert.That(Files(), Is.EqualTo(before));
        Assert.That(GoldAfterContinuing(), Is.EqualTo(100));

        static string[] Files() => [.. Directory.GetFiles(Folder.Root, "*", SearchOption.AllDirectories).Order()];
        static byte[] Encode(string text) => System.Text.Encoding.UTF8.GetBytes(text);
    }

    /// <summary>The items of the expeditions in the archive have a rarity of a newer version.</summary>
    [Test]
    public void ExpeditionsThatCannotBePlayedAreNotRestored()
    {
        MinigameClicker.SaveManager.Save(new() { ownedItems = [new() { rarity = (MinigameClicker.Item.Rarity)99 }] });
        byte[] archive = SaveArchive.Pack();
        MinigameClicker.SaveManager.Save(new() { maximumLevelReached = 12 });

        Assert.That(SaveArchive.Restore(archive), Is.EqualTo(new[] { "Expeditions" }));
        Assert.That(MinigameClicker.SaveManager.Load().maximumLevelReached, Is.EqualTo(12));
    }

    // ---- Copies in another folder ----

    static void WaitForCopies(TestGame game)
    {
        for (int i = 0; i < 500 && !CloudSaveManager.instance!.isSynced; i++)
        {
            Thread.Sleep(10);
            game.Frames(1);
        }
        Assert.That(CloudSaveManager.instance!.isSynced);
    }

    [Test]
    public void EachSaveIsCopiedAndCopiesOfOtherComputersAreKept()
    {
        string shared = Directory.CreateDirectory(Folder.PathOf("shared")).FullName;
        CopiesFolder.Put(shared, SaveArchive.Pack(note: "other 2026-12-20T10:00:00.0000000Z"), replaceableStamps: "");

        CloudSaveManager.instance!.Choose(shared);
        WaitForCopies(game);
        Bag.goldAmount += 30;
        SaveManager.SavePell2();
        SaveManager.SavePell2();
        CloudSaveManager.instance.Finish();   // the player closes the window at once

        var (newest, otherCopy) = (CopiesFolder.Find(shared)[0], CopiesFolder.Find(shared)[1]);
        Assert.That(newest.stamp, Does.StartWith(Device.Id[..5]));
        Assert.That(otherCopy.stamp, Does.StartWith("other"));
        Assert.That(Directory.GetFiles(shared), Has.Length.EqualTo(2), "A new copy must replace the previous one from this computer.");

        GoToMenu();
        CloudSaveManager.instance.DownloadAndOverwriteLocalSave(otherCopy);
        Assert.That(GoldAfterContinuing(), Is.EqualTo(70));
    }

    [Test]
    public void MissingFolderForCopiesDoesNotPreventSaving()
    {
        CloudSaveManager.instance!.Choose(Folder.PathOf("nowhere"));
        Assert.That(SaveManager.SavePell2(), Is.Not.Null);
        for (int i = 0; i < 500 && !CloudSaveManager.instance.hasFailed; i++)
        {
            Thread.Sleep(10);
            game.Frames(1);
        }
        Assert.That(CloudSaveManager.instance.hasFailed);
    }

    [Test]
    public void ReconnectedFolderContainsOnlyTheNewestCopy()
    {
        string shared = Folder.PathOf("stick"), movedFolder = Folder.PathOf("disconnected");
        Directory.CreateDirectory(shared);
        CloudSaveManager.instance!.Choose(shared);
        Save();
        Directory.Move(shared, movedFolder);
        Save();
        Directory.Move(movedFolder, shared);
        Bag.goldAmount += 30;
        Save();
        byte[] copy = File.ReadAllBytes(Directory.GetFiles(shared).Single());
        GoToMenu();
        SaveArchive.Restore(copy);
        Assert.That(GoldAfterContinuing(), Is.EqualTo(100));

        void Save()
        {
            SaveManager.SavePell2();
            CloudSaveManager.instance!.Finish();
        }
    }

    [Test]
    public void NewGameAfterABackupIsNeverUndone()
    {
        byte[] archive = SaveArchive.Pack();
        GoToMenu();
        SaveArchive.Restore(archive);
        game.BeginWithoutTutorial("Wilhelmine");
        Assert.That(SaveArchive.UndoRestore(), Is.False);
    }
}
