namespace Game.Tests;

using MinigameClicker;
using static MinigameClicker.ChestContent.Type;
using static MinigameClicker.ChestReward;

/// <summary>Chests, keys and runes of the clicker game.</summary>
public class TreasureTests : ClickerFixture
{
    void ContinueGame(SaveData save)
    {
        save.saveDateTime = Clock.LocalNow;
        Continue(save);
        game.Tap("Take it");   // closes the popup about the time away
        game.Settle();
    }

    static ChestReward Chest(ChestRarity rarity, int runes = 1) =>
        new() { chestRarity = rarity, chestContents = [new() { type = RUNE, amount = runes }] };

    // ---- Contents of chests ----

    [TestCase(ChestRarity.COMMON,    1, 2, 5,  13, 3,  4)]
    [TestCase(ChestRarity.RARE,      2, 3, 12, 22, 6,  7)]
    [TestCase(ChestRarity.EPIC,      4, 4, 20, 30, 9,  11)]
    [TestCase(ChestRarity.LEGENDARY, 5, 7, 32, 60, 15, 21)]
    public void BetterChestsHoldMore(
        ChestRarity rarity, int minContents, int maxContents, int minGold, int maxGold, int minFragments, int maxFragments)
    {
        ContinueGame(new() { currentLevel = 20, maximumLevelReached = 20 });
        ChestReward[] chests = [.. Enumerable.Range(0, 500).Select(_ => ChestRewardManager.GenerateReward(rarity, level: 7))];
        ChestContent[] contents = [.. chests.SelectMany(chest => chest.chestContents)];
        double gold = Clicker.GetGoldForEnemy(20);
        double[] Amounts(ChestContent.Type type) => [.. contents.Where(content => content.type == type).Select(content => content.amount)];

        Assert.That(chests.Select(chest => chest.chestContents.Count).Distinct().Order(),
            Is.EqualTo(Enumerable.Range(minContents, maxContents - minContents + 1)));
        Assert.That(contents.Select(content => content.type).Distinct().Order(), Is.EqualTo(new[] { GOLD, ITEM, KEY_FRAGMENT }));
        Assert.That(Amounts(GOLD), Has.All.InRange(Math.Floor(minGold * gold), maxGold * gold));
        Assert.That((Amounts(KEY_FRAGMENT).Min(), Amounts(KEY_FRAGMENT).Max()), Is.EqualTo((minFragments, maxFragments)));
        // 30 % of the gear has the rarity of its chest, the rest is one rarity lower. Common chests only have common gear.
        var betterRarity = (Item.Rarity)rarity;
        Assert.That(contents.Where(content => content.type == ITEM).Average(content => content.item!.rarity == betterRarity ? 1.0 : 0),
            Is.EqualTo(rarity == ChestRarity.COMMON ? 1 : 0.3).Within(0.07));
    }

    [TestCase(1, ChestRarity.COMMON), TestCase(69, ChestRarity.COMMON), TestCase(70, ChestRarity.RARE), TestCase(89, ChestRarity.RARE)]
    [TestCase(90, ChestRarity.EPIC), TestCase(97, ChestRarity.EPIC), TestCase(98, ChestRarity.LEGENDARY), TestCase(99, ChestRarity.LEGENDARY)]
    public void MostChestsAreCommon(int roll, ChestRarity rarity) => Assert.That(ChestRewardManager.RarityOf(roll), Is.EqualTo(rarity));

    // ---- Drops ----

    [Test]
    public void DropIsCollectedOnce()
    {
        ContinueGame(new() { currentLevel = 2 });
        Clicker.drops.ShowChestDrop(Chest(ChestRarity.RARE));
        game.Wait(0.5f);
        var drop = World.FindFirst<DropUI>()!;
        drop.Collect_Click();
        drop.Collect_Click();
        game.Wait(0.1f);
        drop.Collect_Click();
        Assert.That((Clicker.droppedChestRewards.Count, Clicker.allTimeChestAmount), Is.EqualTo((1, 1)));
    }

    [Test]
    public void DropDisappearsAfterAMinute()
    {
        ContinueGame(new() { currentLevel = 2 });
        Clicker.drops.ShowKeyDrop();
        GameObject gameContainer = World.Find("gameGO")!;
        gameContainer.SetActive(false);   // as while a clip is shown
        game.Wait(90);
        gameContainer.SetActive(true);
        game.Wait(58);
        Assert.That(World.FindFirst<DropUI>(), Is.Not.Null);
        game.Wait(2);
        Assert.That((World.FindFirst<DropUI>(), Clicker.droppedKeys.Count), Is.EqualTo(((DropUI?)null, 0)));
    }

    /// <summary>3 of 99 kills drop a chest, and 3 of 99 others a key. Levels below the highest one have no drops.</summary>
    [TestCase(9, 0)]
    [TestCase(10, 0.06)]
    [TestCase(11, 0.06)]
    [TestCase(10, 0.13, 5)]
    [TestCase(10, 1, 0, 2500)]
    public void OnlyNewLevelsHaveDrops(int level, double dropFraction, int mill = 0, int spellPercent = 0)
    {
        const int Kills = 2000;
        ContinueGame(new() { currentLevel = level, maximumLevelReached = 10 });
        Clicker.buildingManager.buildingLevels[(int)BuildingId.Mill] = mill;
        Spell spell = Clicker.spellManager.spells[0];
        (spell.isActive, spell.chestDropModifierPercentage) = (true, spellPercent);
        int found = 0;
        for (int kill = 0; kill < Kills; kill++)
        {
            Clicker.drops.EnemyDead();
            if (World.FindFirst<DropUI>() is not { } drop)
                continue;
            found++;
            drop.gameObject.Remove();
        }
        Assert.That(found / (double)Kills, Is.EqualTo(dropFraction).Within(0.02));
    }

    // ---- Opening chests ----

    [Test]
    public void BetterChestsNeedMoreKeys()
    {
        ContinueGame(new()
        {
            currentLevel = 2,
            allTimeChestAmount = 3,
            droppedChestRewards = [Chest(ChestRarity.EPIC), Chest(ChestRarity.RARE, runes: 5), Chest(ChestRarity.RARE, runes: 7)],
            droppedKeys = [new(), new(), new()],
        });
        game.Tap("menuRewardsButtonGO");
        game.Settle();
        Button[] buttons = [.. World.FindAll<ChestUI>().Select(chest => chest.openButton)];
        Assert.That(buttons.Select(button => button.isPressable), Is.EqualTo(new[] { false, true, false, false }));

        buttons[1].gameObject.name = "Open the rare one";
        game.Tap("Open the rare one");
        Assert.That((Clicker.runeAmount, Clicker.droppedKeys.Count, Clicker.droppedChestRewards.Count), Is.EqualTo((5, 1, 2)),
            "The older one of the two rare chests must be opened.");
        Assert.That(buttons.Select(button => button.isPressable), Has.None.True);
    }

    [Test]
    public void TenFragmentsMakeAKey()
    {
        ContinueGame(new() { currentLevel = 2, keyFragments = 14, allTimeKeyAmount = 1 });
        game.Tap("menuRewardsButtonGO");
        game.Settle();
        game.Tap("Combine");
        Assert.That((Clicker.keyFragments, Clicker.droppedKeys.Count), Is.EqualTo((4, 1)));
        Assert.That(World.Find("combineFragmentsButton")!.Get<Button>()!.isPressable, Is.False);
    }

    // ---- Daily reward ----

    [TestCase(0,  2, null)]   // already taken today
    [TestCase(-3, 2, null)]   // the clock was wrong before
    [TestCase(1,  2, 3)]
    [TestCase(1,  5, 1)]      // starts a new row
    [TestCase(2,  3, 1)]      // a missed day
    [TestCase(9999, 0, 1)]
    public void DailyRewardIsGivenOncePerDay(int daysAgo, int chestsTaken, int? nextDay)
    {
        ContinueGame(new() { currentLevel = 2, lastDailyRewardUsed = Clock.LocalNow.AddDays(-daysAgo), dailyRewardUsedCount = chestsTaken });
        bool isAvailable = World.Find("dailyRewardChestGO") != null;
        Assert.That(isAvailable, Is.EqualTo(nextDay != null));
        if (!isAvailable)
            return;
        game.Tap("dailyRewardButton");
        game.Settle();
        game.Tap("Take it");
        game.Wait(0.1f);
        Assert.That(Clicker.dailyRewardManager.dailyRewardUsedCount, Is.EqualTo(nextDay));
        Assert.That(Clicker.goldAmount + Clicker.keyFragments + Clicker.itemManager.ownedItems.Count, Is.GreaterThan(0),
            "The reward must be granted before its panel closes.");
        game.Settle();
        game.Tap("Take it");
        game.Wait(61);
        Assert.That(World.Find("dailyRewardChestGO"), Is.Null);
    }

    // ---- The town ----

    [TestCase(0, 0,  2)]
    [TestCase(0, 3,  3)]
    [TestCase(0, 19, 87)]
    [TestCase(7, 1,  244)]
    [TestCase(7, 2,  297)]
    public void BuildingPricesRise(int index, int level, double runes)
    {
        Building building = BuildingManager.buildings[index];
        Assert.That(new BuildingManager { buildingLevels = { [(int)building.id] = level } }.GetPrice(building), Is.EqualTo(runes));
    }

    [TestCase(BuildingId.TownHall, 0,  0)]
    [TestCase(BuildingId.TownHall, 1,  2)]
    [TestCase(BuildingId.TownHall, 20, 106)]
    [TestCase(BuildingId.Mill,     2,  4)]
    [TestCase(BuildingId.Mill,     20, 160)]
    [TestCase(BuildingId.Church,   1,  122)]
    public void BuildingEffectsGrow(BuildingId id, int level, double percent) =>
        Assert.That(new BuildingManager { buildingLevels = { [(int)id] = level } }.GetEffect(id), Is.EqualTo(percent));

    [Test]
    public void BuildingsNeedTheirLevelAndRunes()
    {
        ContinueGame(new() { maximumLevelReached = 6, runeAmount = 90, buildingLevels = { [1] = 19 } });
        game.Tap("menuTownButtonGO");
        game.Settle();
        BuildingUI[] rows = [.. World.FindAll<BuildingUI>()];
        Assert.That(rows[1].lockedGO.isActive, "The second building must be locked below level 8.");
        rows[0].buyButton.gameObject.name = "Finish the town hall";
        game.Tap("Finish the town hall");
        Assert.That((Clicker.runeAmount, rows[0].buyButton.gameObject.isActive), Is.EqualTo((3, false)));
        game.Expect("Current effect: 106.0%");

        Assert.That(Clicker.SaveGame());
        Assert.That(SaveManager.Load().buildingLevels, Is.EqualTo(new Dictionary<int, int> { [1] = 20 }));
    }
}
