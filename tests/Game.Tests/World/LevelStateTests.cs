namespace Game.Tests;

/// <summary>Levels keep their state when the party leaves them and when the game is closed. All tests use real save files.</summary>
public class LevelStateTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    [SetUp]
    public void BeginNewGame()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginAdventure();
        GameManager.instance!.tutorialData.CompleteFirstLevel();
        game.Tap("skipButton");
        game.Wait(1.5f);
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void TapFrom(int column, int row, float yaw, string objectName)
    {
        GridMovement.instance!.Place(new Cell(column, row).Centre, yaw);
        game.Frames(2);
        game.Tap(objectName);
        game.Wait(4);
    }

    /// <summary>The visible state of everything that the player can change.</summary>
    static string DescribeState()
    {
        Transform TransformOf(string name) => World.Find(name)!.transform;
        string party =
            $"{Cell.At(GridMovement.instance!.transform.position)} yaw {GridMovement.instance.transform.yaw} facing {GridMovement.instance.Facing}";
        string poses = string.Join(", ", new[] { "Door_Tutorial_1", "Gate_Undercroft", "WallType1Secret", "Wall_Choir", "Switch_First" }
            .Select(name => $"{name} at {TransformOf(name).localPosition} turned {TransformOf(name).localAngles}"));
        return $"{party}; {poses}; lever {World.Find("Lever_Undercroft")!.FindBelow("Lever")!.transform.localAngles}; "
            + $"chest {World.Find("Chest_First")!.Get<Chest>()!.isOpened}; corpse {
                World.Find("Corpse_Sexton")!.Get<CorpseLoot>()!.corpseLootData.isLooted}; "
            + $"map {string.Join(' ', MinimapManager.instance!.GetDiscoveredElements())}";
    }

    string ChangeTheChapel()
    {
        World.Find("WalkingEnemies")!.SetActive(false);   // enemies would only disturb
        string before = DescribeState();
        TapFrom(4, 11, 0, "Chest_First");
        TapFrom(4, 12, 90, "Door_Tutorial_1");
        TapFrom(7, 10, 0, "Switch_First");
        TapFrom(10, 12, 0, "Corpse_Sexton");
        TapFrom(10, 12, 180, "Lever_Undercroft");
        GridMovement.instance!.Place(new Cell(10, 12).Centre, 270);
        game.Key("W");   // through the gate opened by the lever
        game.Wait(1);
        string after = DescribeState();
        Assert.That(after, Is.Not.EqualTo(before).And.StartsWith("9 12 yaw 270 facing 1").And.Contains("chest True; corpse True"));
        return after;
    }

    [Test]
    public void LevelKeepsItsStateAfterQuitting()
    {
        string expected = ChangeTheChapel();
        GameManager.instance!.SaveAndExit();
        game.Settle();
        Assert.That(World.sceneName, Is.EqualTo("mainMenu"));

        SaveManager.Load();
        game.Settle();

        Assert.That(DescribeState(), Is.EqualTo(expected));
    }

    [Test]
    public void LevelKeepsItsStateAfterLeavingIt()
    {
        string expected = ChangeTheChapel();
        GridMovement.instance!.Place(new Cell(1, 2).Centre, 0);
        game.Key("W");
        game.Settle();
        Assert.That(World.sceneName, Is.EqualTo("level2"));

        GridMovement.instance.Place(new Cell(6, 15).Centre, 180);
        game.Key("W");
        game.Settle();

        Assert.That(Cell.At(GridMovement.instance.transform.position), Is.EqualTo(new Cell(1, 2)));
        GridMovement.instance.Place(new Cell(9, 12).Centre, 270);
        Assert.That(DescribeState()[..expected.IndexOf("map", StringComparison.Ordinal)],
            Is.EqualTo(expected[..expected.IndexOf("map", StringComparison.Ordinal)]));
    }

    [Test]
    public void HedgesKeepTheirStateAfterLoading()
    {
        GameManager.instance!.TeleportToLevel("level10");
        game.Settle();
        ForestLevelManager.instance!.ForestCycleColor();
        GridMovement.instance!.Place(new Cell(7, 8).Centre, 0);
        GameManager.instance.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();

        Assert.That(Cell.At(GridMovement.instance.transform.position), Is.EqualTo(new Cell(7, 8)));
        Assert.That(World.Find("Wall_Gold_1")!.Get<ForestColorWall>()!.barrier.activeSelf, Is.False);
        Assert.That(World.Find("Wall_Gold_2")!.Get<ForestColorWall>()!.barrier.activeSelf);
    }
}
