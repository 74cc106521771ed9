namespace Game.Tests;

public class TeleportTests
{
    const int Rune = 80500;

    static GameManager Game => GameManager.instance!;
    static Cell PartyCell => Cell.At(GridMovement.instance!.transform.position);

    static TestGame WithTeleportToChapel(string level = "level2")
    {
        var game = TestGame.In(level);
        Game.levelManager.GetLevelById("level1")!.levelData.isTeleportUnlocked = true;
        return game;
    }

    [Test]
    public void TeleportPlateLeadsToKnownPlaces()
    {
        TestGame game = WithTeleportToChapel();
        GridMovement.instance!.Place(new Cell(8, 14).Centre, 90);
        game.Key("W");
        game.Settle();
        game.Tap("The Forest");
        Assert.That(World.Find("travelButton")!.Get<Button>()!.isPressable, Is.False, "The party's own location must not be selectable.");
        game.Tap("The Chapel");
        game.Tap("travelButton");
        game.Settle();

        Assert.That((World.sceneName, PartyCell), Is.EqualTo(("level1", new Cell(8, 12))));
        Assert.That(Game.lastTeleportedToLevel, Is.EqualTo("level1"));
    }

    [TestCase("level2", 8, 13, "The Forest")]
    [TestCase("playerHouse", 5, 7, "Home")]
    public void TeleportRuneLeadsAwayAndBackOnce(string level, int column, int row, string name)
    {
        TestGame game = WithTeleportToChapel(level);
        Bag.AddItemById(Rune);
        GridMovement.instance!.Place(new Cell(column, row).Centre, 90);
        Game.UseTeleportStone();
        game.Settle();
        game.Tap("The Chapel");
        game.Tap("travelButton");
        game.Settle();
        Assert.That((World.sceneName, Bag.inventory.GetItemCount(Rune)), Is.EqualTo(("level1", 0)));

        WorldMapManagerUi.instance!.OpenForTravelling();
        game.Settle();
        game.Tap($"{name} (Teleport Rune)");
        game.Tap("travelButton");
        game.Settle();

        Assert.That((World.sceneName, PartyCell), Is.EqualTo((level, new Cell(column, row))));
        Assert.That((Game.teleportRuneLevelName, Game.lastTeleportedToLevel), Is.EqualTo(("", "level1")));
    }

    [Test]
    public void ArrivalInTheVeinsUnlocksTheirTeleportAndStartsADialog()
    {
        TestGame game = WithTeleportToChapel();
        Game.LevelChangeFromPlayerMovement("levelCirraneWellDungeon", "LevelStartPoint");
        game.Expect("One candle in the chapel didn't fall.");
        Assert.That(Game.levelManager.GetCurrentLevel()!.isTeleportUnlocked);
    }

    [Test]
    public void ClosingThePanelKeepsTheTeleportRune()
    {
        TestGame game = WithTeleportToChapel();
        Bag.AddItemById(Rune);
        Game.UseTeleportStone();
        game.Settle();
        game.Key("Escape");
        Assert.That((Game.isTeleportingWithRune, Bag.inventory.GetItemCount(Rune)), Is.EqualTo((false, 1)));
    }

    [TestCase("level8", "level2", true)]
    [TestCase("level8", "level1", false, TestName = "No explanation without a teleport plate nearby")]
    [TestCase("level3", "level2", false, TestName = "No explanation when the way back is short")]
    public void TeleportPlateIsExplainedWhenThePartyWakesUpFarAway(string defeatLevel, string respawnLevel, bool isExplained)
    {
        TestGame game = WithTeleportToChapel(defeatLevel);
        foreach (string levelWithPlate in (string[])["level2", "level7"])
            Game.levelManager.GetLevelById(levelWithPlate)!.levelData.isTeleportUnlocked = true;
        Game.lastTeleportedToLevel = respawnLevel;
        Game.RespawnAtLastCheckpointAfterLostCombat();
        game.WaitUntil(() => World.sceneName == respawnLevel && !GameManager.IsLevelChanging);
        game.Wait(1);
        Assert.That(game.Sees("The plate under your feet takes you back: step off, and on again."), Is.EqualTo(isExplained));
    }

    /// <summary>If only the camera looked ahead, stones would be put down instead of thrown.</summary>
    [Test]
    public void PartyLooksAheadWhenItArrivesInALevel()
    {
        TestGame game = WithTeleportToChapel();
        GridMovement party = GridMovement.instance!;
        party.StartLookDown();
        game.Settle();
        Assert.That(party.isLookingDown);

        Game.TeleportToLevel("level1");
        game.Settle();
        Assert.That((party.isLookingDown, Game.mainCamera.transform.localAngles.X), Is.EqualTo((false, GridMovement.LookUpPitch)));
    }

    /// <summary>An enemy attacks while the party steps onto the plate. The plate is unlocked anyway, however the fight ends.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void MapOfATeleportPlateOpensOnlyAfterAVictory(bool isWon)
    {
        TestGame game = TestGame.InCorridor("""
            <StepTrigger name="plate" at="3 1" moveCompletedTriggerType="OpenTeleportPanel"/>
            <WalkingEnemy name="foe" at="3 1" yaw="90"><Foe kind="CultistFire"/></WalkingEnemy><CombatStage name="CombatArea_1" at="1 1"/>
            """, level: "level7");
        bool IsMapOpen() => WorldMapManagerUi.instance!.worldMapGo.gameObject.activeSelf;
        for (int step = 0; step < 2; step++)
        {
            game.Key("W");
            game.Wait(0.5f);
        }
        Assert.That((CombatManagerUi.IsInCombat(), PartyCell, IsMapOpen()), Is.EqualTo((true, new Cell(3, 1), false)));
        if (isWon)
            CombatManagerUi.instance!.HideCombatWinPanel_Click();
        else
            CombatManagerUi.instance!.AbortFight();
        Assert.That((IsMapOpen(), Game.levelManager.GetCurrentLevel()!.isTeleportUnlocked), Is.EqualTo((isWon, true)));
    }

    /// <summary>Even if it happens during a step against a wall.</summary>
    [Test]
    public void MovingThePartyElsewhereCancelsItsStep()
    {
        TestGame game = TestGame.InCorridor("");
        GridMovement.instance!.Place(new Cell(1, 1).Centre, 270);
        game.Key("W");
        Assert.That(GridMovement.instance.IsMoving, "The party must have started its step towards the wall.");
        GridMovement.instance.Place(new Cell(5, 1).Centre, 270);
        game.Wait(1);
        Assert.That(PartyCell, Is.EqualTo(new Cell(5, 1)));
    }
}
