namespace Game.Tests;

using System.Security.Cryptography;
using System.Text;
using MinigameClicker;

/// <summary>The clicker game, played with real input.</summary>
public class ClickerTests : ClickerFixture
{
    const string Data = "minigameSave.data", Hash = "minigameSaveHash.data";

    static DataFolder Folder => DataFolder.Current;

    void BeginGame()
    {
        game = TestGame.In("minigameClicker");
        game.Wait(0.5f);
        game.Tap("Start");
        game.Wait(2);
        game.Tap("OK");
        game.Wait(1);
    }

    /// <summary>The player was away for an hour, unless a test says otherwise.</summary>
    void ContinueGame(SaveData save, int hoursAway = 1)
    {
        save.saveDateTime = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc).AddHours(-hoursAway);
        Continue(save);
    }

    static SaveData WithMerven(int level = 1) => new() { maximumLevelReached = level - 1, currentLevel = level, companionLevels = { [1] = 10 } };

    // ---- The fight ----

    [Test]
    public void TenKillsUnlockTheNextLevel()
    {
        BeginGame();
        Assert.That((Clicker.currentEnemy!.name, Clicker.currentEnemy.health, Clicker.GetClickDamage(), Clicker.GetDps()), Is.EqualTo(("RoadSkeleton", 10, 1, 0)));
        game.Tap("RoadSkeleton");
        game.Key("Space");
        Assert.That(Clicker.currentEnemy.health, Is.EqualTo(8));

        Clicker.companions[0].level = 100;
        for (int win = 1; win <= 10; win++)
        {
            Assert.That(Clicker.IsCurrentLevelCleared, Is.False);
            game.Tap(Clicker.currentEnemy!.name);
            game.Wait(1.5f);
            if (Clicker.tutorialManager.tutorialPanelGO.gameObject.isActive)
                game.Tap("OK");
            game.Wait(0.5f);
        }
        Assert.That((Clicker.maximumLevelReached, Clicker.GetCurrentEnemySpawnLocation().name), Is.EqualTo((1, "EnemySpawnLocation (1)")));
        game.Tap("nextLevelButton");
        game.Wait(2);
        Assert.That((Clicker.currentLevel, Clicker.currentEnemy!.maxHealth), Is.EqualTo((2, 27.5)));
    }

    /// <summary>Lighting a landscape can take seconds the first time. Leaving in the meantime must not leave game time stopped.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void FightWaitsUntilTheNextLandscapeIsVisible(bool leaves)
    {
        Continue(new() { maximumLevelReached = 16, currentLevel = 16 });
        game.Tap("Take it");
        game.Wait(1);
        float readyFraction = 0.5f;
        Runtime.Current.Scenes.readyFraction = () => readyFraction;
        game.Tap("nextLevelButton");
        game.Wait(5);
        Assert.That((Clicker.currentEnemy, Clicker.landscapes.darkness.alpha, GameTime.stoppedBy.Count), Is.EqualTo(((Enemy?)null, 1, 1)));
        if (leaves)
        {
            World.LoadScene("mainMenu");
            game.Frames(2);
            Assert.That(GameTime.stoppedBy, Is.Empty);
            return;
        }
        readyFraction = 1;
        game.Wait(2);
        Assert.That((Clicker.currentEnemy != null, Clicker.landscapes.darkness.gameObject.isActive), Is.EqualTo((true, false)));
    }

    [Test]
    public void OpenPanelKeepsTapsFromTheFight()
    {
        BeginGame();
        game.Tap("menuSettingsButtonGO");
        game.Settle();
        game.Key("Space");
        Assert.That(Clicker.currentEnemy!.health, Is.EqualTo(10));
    }

    /// <summary>Slow computers must not be at a disadvantage.</summary>
    [Test]
    public void DamagePerMinuteIsTheSameAtEveryFrameRate()
    {
        double[] damage = [.. new[] { 20, 60, 144 }.Select(framesPerSecond =>
        {
            ContinueGame(WithMerven(level: 3));
            World.FindFirst<OfflineReward>()!.CollectOfflineRewardGold();
            game.Wait(0.5f);
            for (int frame = 0; frame < 60 * framesPerSecond; frame++)
                Runtime.Current.Step(1f / framesPerSecond);
            return Clicker.statsManager.GetStat(StatsManager.DamageDealt);
        })];
        Assert.That(damage, Has.All.EqualTo(damage[0]).And.All.GreaterThan(1000));
    }

    [Test]
    public void ABossWhoIsNotBeatenInTimeComesBack()
    {
        int boss = Enumerable.Range(1, 80).First(level =>
        {
            ContinueGame(new() { maximumLevelReached = 80, currentLevel = level });
            return ClickerRules.IsBoss(Clicker.GetCurrentEnemySpawnLocation().enemyType);
        });
        ContinueGame(new() { maximumLevelReached = boss - 1, currentLevel = boss });
        game.Tap("Take it");
        Enemy first = Clicker.currentEnemy!;
        game.Wait(ClickerRules.TimeFor(Clicker.GetCurrentEnemySpawnLocation().enemyType)!.Value + 1);
        Assert.That(first.isDead);
        game.Tap("OK");
        game.Wait(3);
        Assert.That((Clicker.currentEnemy!.name, Clicker.currentEnemy == first, Clicker.IsCurrentLevelCleared), Is.EqualTo((first.name, false, false)));
    }

    /// <summary>Strong companions beat enemies before they have come out of the ground.</summary>
    [Test]
    public void EnemyWhoIsBeatenAtOnceIsVisible()
    {
        ContinueGame(new() { companionLevels = { [1] = 100 } });
        game.Tap("Take it");
        game.Wait(0.7f);
        Enemy enemy = Clicker.currentEnemy!;
        Assert.That((enemy.isDead, enemy.transform.position), Is.EqualTo((true, enemy.spawnPosition.position)));
    }

    void WatchClipAt(int level)
    {
        ContinueGame(WithMerven(level), hoursAway: 0);
        game.Tap("Take it");
        game.Wait(1);
        World.FindFirst<SpellsPanel>()!.durationBonus.AddBonus_Click();
        game.Wait(2);
    }

    /// <summary>Otherwise every boss could be beaten by watching clips.</summary>
    [Test]
    public void BossTakesNoDamageWhileAClipPausesHisTimer()
    {
        WatchClipAt(level: 32);
        var before = (Clicker.currentEnemy!.health, Clicker.clickerHud.countdownText.text);
        game.Wait(20);
        Assert.That((Clicker.currentEnemy.health, Clicker.clickerHud.countdownText.text), Is.EqualTo(before));
    }

    [Test]
    public void FightIsSilentDuringAClip()
    {
        WatchClipAt(level: 3);
        double killed = Clicker.statsManager.GetStat(StatsManager.EnemyKilled);
        SilentAudio audio = new();
        Audio.Output = audio;
        game.Wait(20);
        Assert.That((Clicker.statsManager.GetStat(StatsManager.EnemyKilled) > killed, audio.Heard.Count), Is.EqualTo((true, 0)));
    }

    // ---- Companions ----

    [Test]
    public void CompanionsCostThePriceOnTheirButton()
    {
        ContinueGame(new() { goldAmount = 20 });
        game.Tap("Take it");
        game.Wait(0.5f);
        game.Tap("companionBuyMultiplierButton");   // ten levels at once, which the player can't afford
        CompanionUI merven = World.FindAll<CompanionUI>()[1];
        Assert.That((merven.coinsText.text, merven.levelUpButton.isPressable), Is.EqualTo(($"{merven.companion.GetNextXLevelCost(10)}", false)));
        game.Tap("companionBuyMultiplierButton");
        game.Tap("companionBuyMultiplierButton");
        merven.levelUpButton.gameObject.name = "Hire Merven";
        game.Tap("Hire Merven");
        Assert.That((merven.companion.level, Clicker.goldAmount, Clicker.GetDps()), Is.EqualTo((1, 11, 4)));
    }

    [Test]
    public void SkippedCompanionsCanStillBeHired()
    {
        ContinueGame(new() { companionLevels = { [1] = 10, [4] = 1 } });
        Assert.That(World.FindAll<CompanionUI>().Select(row => row.companion.id), Is.EqualTo(Enumerable.Range(0, 6)));
    }

    // ---- Offline gold ----

    [Test]
    public void OfflineGoldIsCollectedOnce()
    {
        ContinueGame(WithMerven());
        var popup = World.FindFirst<OfflineReward>()!;
        double before = Clicker.goldAmount;
        popup.CollectOfflineRewardGold();
        popup.CollectOfflineRewardGold();
        popup.CollectDoubleOfflineRewardGold();
        Assert.That(Clicker.goldAmount - before, Is.EqualTo(Math.Floor(3600 / (1 + 1.2f))));
    }

    [Test]
    public void MinimisedWindowCountsAsTimeAway()
    {
        ContinueGame(WithMerven());
        var popup = World.FindFirst<OfflineReward>()!;
        double hour = popup.currentLoginOfflineGold;
        game.start += TimeSpan.FromHours(1);
        game.Frames(2);
        Assert.That(popup.currentLoginOfflineGold, Is.EqualTo(2 * hour), "The gold of the first absence must be kept.");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void OnlyACompleteClipDoublesOfflineGold(bool leavesEarly)
    {
        ContinueGame(WithMerven());
        double gold = World.FindFirst<OfflineReward>()!.currentLoginOfflineGold, before = Clicker.allTimeGoldAmount;
        game.Tap("Double it");
        game.Wait(1);
        if (leavesEarly)
            game.Tap("Leave");
        game.Wait(leavesEarly ? 1 : 31);
        Assert.That(Clicker.allTimeGoldAmount - before, leavesEarly ? Is.LessThan(gold) : Is.InRange(2 * gold, 2.1 * gold));
        Assert.That(World.Find("offlineRewardPopupGO") != null, Is.EqualTo(leavesEarly), "After an interrupted clip, the gold must still be offered once.");
    }

    [Test]
    public void UncollectedOfflineGoldIsSaved()
    {
        ContinueGame(WithMerven());
        double gold = World.FindFirst<OfflineReward>()!.currentLoginOfflineGold + Clicker.goldAmount;
        Assert.That(Runtime.Current.mayClose(), Is.True);
        SaveData save = SaveManager.Load();
        Assert.That(gold, Is.GreaterThan(1000));
        Assert.That((save.goldAmount, save.allTimeGoldAmount, save.statDictionary[StatsManager.GoldCollected]), Is.EqualTo((gold, gold, gold)));
    }

    [Test]
    public void SaveTimeInTheFutureGivesNoOfflineGold()
    {
        ContinueGame(WithMerven(), hoursAway: -5);
        double before = Clicker.goldAmount;
        game.Tap("Take it");
        Assert.That(Clicker.goldAmount, Is.EqualTo(before));
    }

    // ---- Saves ----

    [Test]
    public void ClosingTheWindowSavesTheGame()
    {
        BeginGame();
        Clicker.EarnGold(1234);
        Clicker.companions[2].level = 1;
        Clicker.companions[2].activatedSkills.Add(Clicker.companions[2].skills[0]);
        Assert.That(Runtime.Current.mayClose(), Is.True);
        string hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Folder.ReadText(Data))));
        Assert.That(Folder.ReadText(Hash), Is.EqualTo(hash));

        game = TestGame.In("minigameClicker");
        Assert.That((Clicker.allTimeGoldAmount, Clicker.companions[2].level, Clicker.companions[2].activatedSkills.Single()),
            Is.EqualTo((1234, 1, Clicker.companions[2].skills[0])));
    }

    [Test]
    public void ValuesThatOnlyOtherVersionsUseAreKept()
    {
        ContinueGame(new() { cardTokens = 9, isGameRated = true, lastChestRewardType = ChestContent.Type.KEY_FRAGMENT });
        Assert.That(Clicker.SaveGame());
        SaveData saved = SaveManager.Load();
        Assert.That((saved.cardTokens, saved.isGameRated, saved.lastChestRewardType), Is.EqualTo((9, true, ChestContent.Type.KEY_FRAGMENT)));
    }

    [TestCase(Data, "{")]
    [TestCase(Data, """{"currentLevel":50}""")]
    [TestCase(Data, """{"companionEquippedItems":{"1":,"2":[]}}""")]
    [TestCase(Hash, "")]
    public void DamagedSaveIsReportedAndKept(string file, string text)
    {
        SaveManager.Save(new() { goldAmount = 99 });
        Folder.WriteText(file, text);
        string damaged = Folder.ReadText(Data);
        game = TestGame.In("minigameClicker");
        game.Expect("Error code: 103");
        Assert.That((Clicker.goldAmount, Clicker.currentLevel), Is.EqualTo((0, 1)));
        Clicker.SaveGame();
        Assert.That(Folder.ReadText("minigameSaveDamaged.data"), Is.EqualTo(damaged));
    }

    /// <summary>Other programs, such as virus scanners, lock files for a while.</summary>
    static FileStream Lock(string file) => new(Folder.PathOf(file), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

    [Test]
    public void LockedSaveIsLoadedWhenItIsFreeAgain()
    {
        SaveManager.Save(new() { currentLevel = 30, maximumLevelReached = 40 });
        using (Lock(Data))
        {
            game = TestGame.In("minigameClicker");
            game.Expect("Error code: 103");
            Assert.That((Clicker.currentEnemy != null, Clicker.SaveGame()), Is.EqualTo((true, false)));
        }
        Assert.That(Runtime.Current.mayClose());
        Assert.That(SaveManager.Load().currentLevel, Is.EqualTo(30));
        game.Wait(61);
        Assert.That(Clicker.currentLevel, Is.EqualTo(30));
    }

    [Test]
    public void InterruptedSaveThatIsLockedDoesNotPreventAStart()
    {
        SaveManager.Save(new() { currentLevel = 30, maximumLevelReached = 40 });
        using FileStream unfinished = Lock("unfinished.txt");
        game = TestGame.In("minigameClicker");
        Assert.That((Clicker.currentLevel, Clicker.currentEnemy != null), Is.EqualTo((30, true)));
    }

    static readonly SaveData[] invalidSaves =
    [
        new() { spells = [null!] },
        new() { ownedItems = [new() { rarity = (Item.Rarity)4 }] },
        new() { companionEquippedItems = { [1] = [new() { rarity = (Item.Rarity)(-1) }] } },
        new() { droppedChestRewards = [new() { chestContents = [new() { type = ChestContent.Type.ITEM }] }] },
        new() { droppedChestRewards = [new() { chestContents = [new() { type = (ChestContent.Type)4 }] }] },
    ];

    /// <summary>The hash is correct: anybody can calculate it.</summary>
    [Test]
    public void SaveFileWithInvalidEntriesCountsAsDamaged([Range(0, 4)] int index)
    {
        invalidSaves[index].goldAmount = 99;
        SaveManager.Save(invalidSaves[index]);
        game = TestGame.In("minigameClicker");
        game.Expect("Error code: 103");
        Assert.That((Clicker.goldAmount, Clicker.currentEnemy != null), Is.EqualTo((0, true)));
    }

    [Test]
    public void ValuesOutOfRangeAreCorrected()
    {
        ContinueGame(new() { currentLevel = 70, maximumLevelReached = 3, goldAmount = -5, companionLevels = null!, statDictionary = null! });
        Assert.That((Clicker.currentLevel, Clicker.goldAmount, Clicker.companions[0].level), Is.EqualTo((4, 0, 1)));
    }

    [Test]
    public void MissingMainGameIsReportedInTheMainMenu()
    {
        BeginGame();
        game.Key("Escape");
        game.Settle();
        game.Tap("Go back");
        game.Expect("Load Error 1522");
        Assert.That(World.sceneName, Is.EqualTo("mainMenu"));
    }
}
