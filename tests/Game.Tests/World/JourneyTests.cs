namespace Game.Tests;

/// <summary>Doors, levers, chests and paths through whole levels, without enemies.</summary>
public class JourneyTests
{
    EmptyDataFolder emptyFolder;

    [SetUp]
    public void UseAnEmptyFolder() => emptyFolder = new();

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    [Test]
    public void PartyCanPlayThreeLevelsAndReturn()
    {
        var game = TestGame.In("level1");
        SendEnemiesAway("level1");
        Runtime.Current.Scenes.Loaded += SendEnemiesAway;
        Play("aldern-wakes", game);
        Play("three-places", game);
        Assert.That(World.sceneName, Is.EqualTo("level1"));
        Assert.That(Enumerable.Range(1, 3).All(quest => GameManager.instance!.sideQuestManager.GetById(quest)!.IsGoalsReached()));
    }

    [Test]
    public void ItemsAndOpenedDoorsAreKeptAfterARestart()
    {
        var game = TestGame.In("mainMenu");
        Runtime.Current.Scenes.Loaded += SendEnemiesAway;
        game.BeginWithoutTutorial();
        Play("aldern-wakes", game);
        Play("sword-and-key", game);

        game.Tap("menuButton");
        game.Settle();
        game.Tap("Save and quit");
        game.Settle();
        game.Tap("continueButton");
        game.Settle();

        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(10, 1)));
        Assert.That(game.Find<Door>("Door_Belfry").doorData.isOpened);
        Assert.That(game.Find<Chest>("Chest_First").isOpened);
        Assert.That(game.Find<CorpseLoot>("Corpse_Sexton").corpseLootData.isLooted);
        Character nao = Party.player1;
        Assert.That((nao.name, nao.GetEquippedWeapon()?.id), Is.EqualTo(("Nao", 50)));
        Assert.That(Bag.inventory.IsItemInInventory(9000), Is.False, "The key must be used up.");
    }

    [Test]
    public void ForgingOpensTheWay()
    {
        var game = TestGame.In("mainMenu");
        Runtime.Current.Scenes.Loaded += SendEnemiesAway;
        game.BeginWithoutTutorial();
        Play("forge-opens-the-way", game);

        Dictionary<int, Item> stored = GameManager.instance!.storageInventory.itemsDictionary;
        Assert.That(stored[0].id, Is.EqualTo(7000), "The potion must be stored.");
        Assert.That((stored[1].tier, stored[1].socketIds.Count), Is.EqualTo((1, 1)), "The weapon must keep its tier and its socket.");
        Assert.That(stored[9].id, Is.EqualTo(50030), "The rune must be stored.");
    }

    [Test]
    public void LabyrinthCanBeSolved()
    {
        var game = TestGame.In("level10");
        SendEnemiesAway("level10");
        Play("labyrinth", game);
        Assert.That(World.sceneName, Is.EqualTo("level11"));
    }

    [Test]
    public void RiddleOfThePrisonCanBeSolved()
    {
        var game = TestGame.In("level8");
        SendEnemiesAway("level8");
        Play("prisoners-song", game);
        Assert.That(game.Find<Chest>("Chest_Treasure").isOpened);
    }

    static void Play(string name, TestGame game)
    {
        string script = Path.Combine(TestContext.CurrentContext.TestDirectory, "World", name + ".txt");
        PlayScript.Play(name, File.ReadLines(script), game, takePicture: _ => { }, PlaceParty);
    }

    /// <summary>"go 10 4 90" places the party in cell 10 4, looking east.</summary>
    static bool PlaceParty(string[] words)
    {
        if (words is not ["go", var column, var row, var yaw])
            return false;
        GridMovement.instance!.Place(new Cell(int.Parse(column), int.Parse(row)).Centre, int.Parse(yaw));
        return true;
    }

    static void SendEnemiesAway(string level) => World.Find("WalkingEnemies")?.Remove();
}
