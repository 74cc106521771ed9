using Pell2;

namespace Play.Tests;

/// <summary>Saving in the real program, however it ends.</summary>
public class SaveTests : ProgramFixture
{
    [Test]
    public void NewHeroIsStillThereAfterARestart()
    {
        Assert.That(Game.Run(OptionsFor("new-hero.txt")), Is.EqualTo((0, "")));
        Assert.That(Game.Run(OptionsFor("continue.txt")), Is.EqualTo((0, "")));
    }

    [Test]
    public void QuestsAndPurchasesAreSaved()
    {
        Assert.That(Game.Run([.. OptionsFor("errand.txt"), "--developer"]), Is.EqualTo((0, "")));
        Assert.That(Game.Run(OptionsFor("errand-next-day.txt")), Is.EqualTo((0, "")));
    }

    [Test]
    public void BackupRestoresAnEarlierGame()
    {
        Assert.That(Game.Run(OptionsFor("new-hero.txt")), Is.EqualTo((0, "")));
        Assert.That(Game.Run([.. OptionsFor("backup.txt"), "--developer"]), Is.EqualTo((0, "")));
    }

    [Test]
    public void GameContinuesOnAnotherComputer()
    {
        string copies = Directory.CreateDirectory(Path.Combine(folder, "copies")).FullName;
        string otherComputer = Directory.CreateDirectory(Path.Combine(folder, "other")).FullName;
        Preferences.Set("copiesFolder", copies);
        File.Copy(Path.Combine(folder, "preferences.txt"), Path.Combine(otherComputer, "preferences.txt"));
        Assert.That(Game.Run(OptionsFor("new-hero.txt")), Is.EqualTo((0, "")));

        string[] options = OptionsFor("fetch-copy.txt");
        options[1] = otherComputer;
        Assert.That(Game.Run(options), Is.EqualTo((0, "")));
    }

    /// <summary>The program is killed at random moments while it saves again and again.</summary>
    [TestCase(8)]
    [TestCase(200, Explicit = true, Category = "OnDemand")]
    public void SaveFileSurvivesAnySuddenEnd(int times)
    {
        Assert.That(Game.Run(OptionsFor("new-hero.txt")), Is.EqualTo((0, "")));
        CrashSimulator.Repeat(folder, times, [], ["key Escape", "wait 0.3", "tap Save", "wait 0.1"],
            save => Assert.That(save.player1Data!.name, Is.EqualTo("Wilhelmine")));
        Assert.That(Game.Run(OptionsFor("continue.txt")), Is.EqualTo((0, "")));
    }

    /// <summary>Gems that were paid for are there, or will be delivered at the next start. The first purchase contains more.</summary>
    [TestCase(5)]
    [TestCase(30, Explicit = true, Category = "OnDemand")]
    public void PurchaseIsDeliveredOnceHoweverTheGameEnds(int times)
    {
        const int Jar = 600, FirstPurchaseBonus = 300, Favours = 5;
        Assert.That(Game.Run(OptionsFor("new-hero.txt")), Is.EqualTo((0, "")));

        CrashSimulator.Repeat(folder, times, [],
            [
                "key Enter", "wait 0.3", "gems 0", "later 48000", "key Escape", "wait 0.3",   // 2000 favours
                "tap Shop", "wait 0.4", "tap Gems", "wait 0.4", "tap place2", "wait 0.4",
                "tap questionYesButton", "wait 1.5", "key Enter", "wait 0.3", "key Escape", "wait 0.3",
            ],
            _ =>
            {
                SaveFilePermanent shared = SaveManager.GetCurrentPermanentSaveFile();
                int granted = shared.favoursSpent / Favours - shared.purchases.Count;
                Assert.That(shared.gemAmount, Is.EqualTo(granted * Jar + (granted > 0 ? FirstPurchaseBonus : 0)));
            });
        // A run that first delivers the last purchase may end before it gets to the next one.
        Assert.That(SaveManager.GetCurrentPermanentSaveFile().favoursSpent, Is.GreaterThanOrEqualTo(times / 2 * Favours));
    }

    /// <summary>The same for gems in the clicker game. The price is in the main game's save file, the gems are in that of the clicker game.</summary>
    [TestCase(5)]
    [TestCase(30, Explicit = true, Category = "OnDemand")]
    public void ClickerGemsAreDeliveredOnceHoweverTheGameEnds(int times)
    {
        const int Pack = 1000;
        MinigameClicker.SaveManager.Save(new() { maximumLevelReached = 20, currentLevel = 3 }, shared: new() { firstGameStart = new(2026, 1, 1) });
        CrashSimulator.Repeat(folder, times, "minigameSave.data", ["--scene", "minigameClicker"],
            ["wait 1", "tap Take it", "wait 1.5", "key Enter", "wait 0.3"],
            ["later 2400", "wait 0.5", "tap Take it", "wait 0.5", "tap menuGemShopGO", "wait 0.3", .. Enumerable.Repeat("scroll buyButton", 15),
                "wait 0.3", "tap Favours: 1", "wait 0.4", "tap questionPopupYesButton", "wait 1.5", "key Enter", "wait 0.3"],
            _ =>
            {
                SaveFilePermanent shared = SaveManager.GetCurrentPermanentSaveFile();
                Assert.That(MinigameClicker.SaveManager.IsValidSave());
                Assert.That(MinigameClicker.SaveManager.Load().gemAmount, Is.EqualTo((shared.favoursSpent - shared.purchases.Count) * Pack));
            });
        Assert.That(SaveManager.GetCurrentPermanentSaveFile().favoursSpent, Is.GreaterThanOrEqualTo(times / 2));
    }

    /// <summary>The game is also saved during forging. Every potion must have cost exactly one mushroom and one bottle.</summary>
    [TestCase(5)]
    [TestCase(50, Explicit = true, Category = "OnDemand")]
    public void NothingIsForgedTwiceOrLost(int times)
    {
        const int Mushroom = 1000, Bottle = 1001, Potion = 7000, InitialCount = 4000;
        Assert.That(Game.Run(OptionsFor("new-hero.txt")), Is.EqualTo((0, "")));
        Assert.That(Game.Run([.. OptionsFor("find-arcane-box.txt"), "--developer"]), Is.EqualTo((0, "")));

        CrashSimulator.Repeat(folder, times, [],
            [
                "key Escape", "wait 0.3", "tap Arcane Box", "wait 0.3", "tap Recipes",
                "wait 0.3", "tap SmallHealthPotion", "tap Fill the box", "wait 0.3",
                "tap Forge", "wait 0.1", "key Escape", "wait 0.2", "key Escape", "wait 0.3", "tap Save", "wait 1",
            ],
            save =>
            {
                int potions = save.inventory!.itemsCount.GetValueOrDefault(Potion);
                Assert.That((save.inventory.itemsCount[Mushroom] + potions, save.inventory.itemsCount[Bottle] + potions),
                    Is.EqualTo((InitialCount, InitialCount)));
            });
        Assert.That(SaveManager.Preview(1)!.inventory!.itemsCount[Potion], Is.Positive, "At least one potion must have been forged.");
    }

    /// <summary>The player neither changes the level nor saves, and doesn't close the panel.</summary>
    [TestCase(14, Explicit = true, Category = "OnDemand")]
    public void FurnishingLosesAMinuteAtMost(int times)
    {
        int elementCount = 0;
        SaveIn("playerHouse");
        CrashSimulator.Repeat(folder, times, ["go 5 6 0", "tap Furnish"],
            ["wait 0.4", "tap Add an object", "press pieceAway", "wait 3", "release", "tap Place it here"],
            save =>
            {
                Assert.That(save.playerHousingSaveData.elements, Has.Count.GreaterThan(elementCount));
                elementCount = save.playerHousingSaveData.elements.Count;
            });
    }

    /// <summary>Selling a book and buying it back costs nothing.</summary>
    [TestCase(13, Explicit = true, Category = "OnDemand")]
    public void TradingLosesAMinuteAtMost(int times)
    {
        const int Book = 803;
        int books = 0, price = ItemManager.Catalogue.GetItemById(Book)!.GetSellValue();
        SaveIn("level2", "go UndeadMageAtForest", "tap UndeadMageAtForest", "tap Next until I practised", "key Escape", "settle");
        CrashSimulator.Repeat(folder, times,
            [$"give {Book} 1", "go UndeadMageAtForest", "tap UndeadMageAtForest", "settle", "tap npcTalkTradeButtonGo", "settle"],
            ["tap BagSlot0", "tap BagSlot0", "settle", "tap wares5", "tap Ware0", "tap Ware0", "settle"],
            save => Assert.That(save.inventory!.goldAmount + price * save.inventory.GetItemCount(Book), Is.EqualTo(price * ++books)));
    }

    [TestCase(13, Explicit = true, Category = "OnDemand")]
    public void WalkingAndGatheringLosesAMinuteAtMost(int times)
    {
        const int Poppy = 20002;
        int poppies = 0;
        SaveIn("level2");
        CrashSimulator.Repeat(folder, times, [], [$"give {Poppy} 1", "key S", "wait 0.5", "key W", "wait 0.5"],
            save =>
            {
                Assert.That(save.inventory!.GetItemCount(Poppy), Is.GreaterThan(poppies));
                poppies = save.inventory.GetItemCount(Poppy);
            });
    }

    void SaveIn(string level, params string[] commands)
    {
        string script = Path.Combine(folder, "set-out.txt");
        File.WriteAllLines(script,
        [
            "settle", "tap New adventure", "settle", "tap Next", "settle", "tap Begin", "wait 1", "learnt", "tap skipButton", "wait 2",
            "travel " + level, "settle", .. commands, "key Escape", "settle", "tap Save and quit", "settle",
        ]);
        Assert.That(Game.Run("--data", folder, "--windowless", "--developer", "--script", script), Is.EqualTo((0, "")));
    }
}
