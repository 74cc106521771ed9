namespace Game.Tests;

/// <summary>Buried treasures, secret walls, wells, treasure rabbits and rewards for complete levels.</summary>
public class DiscoveryTests
{
    [TearDown]
    public void ResetClock() => Clock.utcNow = () => DateTime.UtcNow;

    static GameManager Game => GameManager.instance!;

    [Test]
    public void TreasureCanBeDugUpOnlyOnce()
    {
        var game = TestGame.InCorridor("""<TreasureSite name="site" at="2 1" treasureId="1"><Loot item="1003" amount="2"/></TreasureSite>""");
        game.Frames(2);
        var site = World.Find("site")!.Get<DigTreasure>()!;
        bool IsMarked() => site.minimapPoiGo.activeSelf;
        Assert.That(IsMarked(), Is.False);
        Game.digTreasuresManager.TreasureMapFound(1);
        Assert.That((IsMarked(), Game.digTreasuresManager.HasTreasureIn("level2")), Is.EqualTo((true, true)));
        game.Tap("site");
        game.Expect("Drag a shovel out of the bag");

        Item shovel = ItemManager.Catalogue.GetItemById(20000)!;
        Assert.That((site.UseItem(shovel), site.UseItem(shovel), site.UseItem(ItemManager.Catalogue.GetItemById(100)!)),
            Is.EqualTo((true, true, false)));
        Assert.That((Bag.inventory.GetItemCount(1003), IsMarked()), Is.EqualTo((2, false)));
        Assert.That(Game.digTreasuresManager.HasTreasureIn("level2"), Is.False);
    }

    [TestCase("3 1", "Too far away.", "inventoryWorld", "mound")]
    [TestCase("2 1", "Tier Upgrade Rune", "inventoryWorld")]   // applies to the object in front of the party
    public void ShovelDigsUpWhatIsWithinReach(string cell, string answer, params string[] dragTo)
    {
        var game = TestGame.InCorridor($"""
            <FloorThing name="mound" at="{cell}" needShovel="true"><Model name="thing" model="dig site"/><Loot item="1003"/></FloorThing>
            """);
        game.Frames(2);
        Bag.AddItemById(20000);
        game.Tap("playerUi1");
        game.Settle();
        game.Drag("BagSlot0", dragTo);
        game.Expect(answer);
    }

    [Test]
    public void TalentRevealsASecretWallNextToTheParty()
    {
        TestGame game = TestGame.InCorridor("""<SecretWall name="wall" at="2 1" yaw="270"/>""");
        Party.player1.learnedTalents.Add("SecretSenseT2");
        for (int step = 0; step < 100 && !game.Sees("senses something hidden nearby."); step++)
        {
            GridMovement.instance!.MoveCompleted();
            game.Frames(1);
        }
        game.Expect("senses something hidden nearby.");
    }

    [TestCase(-601, true)]
    [TestCase(-599, false)]
    [TestCase(1_000_000, false)]   // the clock was wrong, so the cooldown starts now
    public void CooldownEndsOnTimeAndRestartsAfterAWrongClock(int lastUseOffsetSeconds, bool isReady)
    {
        var now = new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);
        DateTime last = now.AddSeconds(lastUseOffsetSeconds).ToLocalTime();
        Assert.That(Cooldown.IsOver(ref last, now, 600), Is.EqualTo(isReady));
        Assert.That(Cooldown.IsOver(ref last, now.AddSeconds(601), 600));
    }

    [Test]
    public void LastRabbitDropsTheLootOfAllRabbits()
    {
        TestGame game = TestGame.In("level2");
        game.Frames(3);
        List<TreasureRabbit> rabbits = World.FindAll<TreasureRabbit>();
        Assert.That(rabbits, Has.Count.InRange(2, 4));
        foreach (TreasureRabbit rabbit in rabbits)
        {
            Assert.That(World.FindAll<Drop>(), Is.Empty);
            TreasureGoblinManager.instance!.RabbitClicked(rabbit.transform.position);
        }
        Assert.That(World.FindAll<Drop>().Single().itemsToAdd, Has.Count.InRange(2, 4));
    }

    [TestCase(15, false)]
    [TestCase(17, true)]
    public void RabbitsComeBackOnlyAfterSomeHours(int hoursLater, bool areBack)
    {
        TestGame game = TestGame.In("level2");
        game.Frames(3);
        DateTime later = Clock.UtcNow.AddHours(hoursLater);
        Clock.utcNow = () => later;
        World.LoadScene("level2");
        game.Frames(3);
        Assert.That(World.FindAll<TreasureRabbit>().Count > 0, Is.EqualTo(areBack));
    }

    /// <summary>Rabbits run away from the party, but the party is faster: it turns, steps, and taps as soon as one is within reach.</summary>
    [Test]
    public void RabbitsCanBeCaughtOnFoot()
    {
        const int MaxSteps = 100;
        TestGame game = TestGame.In("level2");
        World.Find("WalkingEnemies")!.Remove();
        World.FindAll<MoveCompletedTrigger>().ForEach(trigger => trigger.gameObject.Remove());
        World.FindAll<DialogTrigger>().ForEach(trigger => trigger.gameObject.Remove());
        game.Frames(2);
        GridMovement party = GridMovement.instance!;
        for (int steps = 0; World.FindFirst<Drop>() == null; steps++)
        {
            List<TreasureRabbit> rabbits = World.FindAll<TreasureRabbit>();
            Assert.That(steps, Is.LessThan(MaxSteps), $"{rabbits.Count} rabbits aren't caught yet.");
            if (rabbits.Find(rabbit => WorldTap.DistanceToParty(rabbit.transform.position) < WorldTap.NextCellRange
                && game.CanTouch(rabbit.gameObject)) is { } nearRabbit)
            {
                game.Tap(nearRabbit.name);
                if (game.WaitUntil(() => game.Sees("Skip"), 0.5f))   // a dialog starts at the first one
                    game.Tap("Skip");
                continue;
            }
            Vector3 direction = NextCellTowards(rabbits.ConvertAll(rabbit => Cell.At(rabbit.transform.position))).Centre - party.transform.position;
            party.TurnTowards(party.transform.position + direction);
            game.Wait(0.3f);
            game.Key("W");
            game.Wait(0.4f);
        }
    }

    /// <summary>The next cell on the shortest path to the nearest of these.</summary>
    static Cell NextCellTowards(List<Cell> goals)
    {
        LevelMap map = World.FindFirst<LevelMap>()!;
        Cell start = Cell.At(GridMovement.instance!.transform.position);
        var firstSteps = new Dictionary<Cell, Cell> { [start] = start };
        var next = new Queue<Cell>([start]);
        while (next.TryDequeue(out Cell cell))
        {
            if (goals.Contains(cell) && cell != start)
                return firstSteps[cell];
            foreach (Cell neighbour in Cell.Directions.Select(direction => cell + direction)
                .Where(neighbour => map.IsOpen(neighbour) && !map.IsGate(neighbour)))
                if (firstSteps.TryAdd(neighbour, cell == start ? neighbour : firstSteps[cell]))
                    next.Enqueue(neighbour);
        }
        return start;
    }

    /// <summary>The reward is given only once, and only if everything in the level was found.</summary>
    [Test]
    public void CompleteLevelGivesAReward()
    {
        TestGame game = TestGame.In("level2");
        LevelData levelData = Game.levelManager.GetLevelById("level3")!.levelData;
        (levelData.isLevelDiscorvered, levelData.secretDoorAmount, levelData.openedSecretDoorAmount) = (true, 1, 0);
        (levelData.doorAmount, levelData.openedDoorAmount, levelData.chestAmount, levelData.openedChestAmount,
            levelData.otherItemAmount, levelData.foundOtherItemAmount) = (2, 2, 3, 3, 4, 4);
        WorldMapManagerUi.instance!.OpenWorldMap();
        game.Settle();
        int Chests() => Bag.inventory.GetItemCount(50602);
        MapsTabButtonUi OpenLocationDetails()
        {
            WorldMapManagerUi.instance!.ShowLocationDetails("level3", isTeleportRuneLocation: false);
            return WorldMapManagerUi.instance.mapSlipGo;
        }

        OpenLocationDetails().ClaimButton_Click();
        Assert.That(Chests(), Is.Zero);
        levelData.openedSecretDoorAmount = 1;
        OpenLocationDetails().ClaimButton_Click();
        OpenLocationDetails().ClaimButton_Click();
        Assert.That((Chests(), levelData.isLevelRewardClaimed), Is.EqualTo((1, true)));
    }
}
