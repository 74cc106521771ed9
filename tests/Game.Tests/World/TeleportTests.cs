namespace Game.Tests;

public class TeleportTests
{
    const int Rune = 80500;

    static GameManager Running => GameManager.instance!;
    static Cell Here => Cell.At(GridMovement.instance!.transform.position);

    static TestGame InForestWithWayToTheChapel()
    {
        var game = TestGame.In("level2");
        Running.levelManager.GetLevelById("level1")!.levelData.isTeleportUnlocked = true;
        return game;
    }

    [Test]
    public void APlateTakesThePartyToPlacesThatItKnows()
    {
        TestGame game = InForestWithWayToTheChapel();
        GridMovement.instance!.Place(new Cell(8, 14).Centre, 90);
        game.Key("W");
        game.Settle();
        game.Tap("The Forest");
        Assert.That(World.Find("travelButton")!.Get<Button>()!.isPressable, Is.False, "not to where it stands");
        game.Tap("The Chapel");
        game.Tap("travelButton");
        game.Settle();

        Assert.That((World.sceneName, Here), Is.EqualTo(("level1", new Cell(8, 12))));
        Assert.That(Running.lastTeleportedToLevel, Is.EqualTo("level1"));
    }

    [Test]
    public void ARuneLeadsAwayAndOnceBack()
    {
        TestGame game = InForestWithWayToTheChapel();
        Running.inventoryManager.AddItemById(Rune);
        GridMovement.instance!.Place(new Cell(8, 13).Centre, 90);
        Running.UseTeleportStone();
        game.Settle();
        game.Tap("The Chapel");
        game.Tap("travelButton");
        game.Settle();
        Assert.That((World.sceneName, Running.inventoryManager.inventory.GetItemCount(Rune)), Is.EqualTo(("level1", 0)));

        WorldMapManagerUi.instance!.OpenForTravelling(isOpenedWithTeleportRune: false);
        game.Settle();
        game.Tap("The Forest (Teleport Rune)");
        game.Tap("travelButton");
        game.Settle();

        Assert.That((World.sceneName, Here), Is.EqualTo(("level2", new Cell(8, 13))));
        Assert.That((Running.teleportRuneLevelName, Running.lastTeleportedToLevel), Is.EqualTo(("", "level1")));
    }

    [Test]
    public void WhoClosesThePanelKeepsTheRune()
    {
        TestGame game = InForestWithWayToTheChapel();
        Running.inventoryManager.AddItemById(Rune);
        Running.UseTeleportStone();
        game.Settle();
        game.Key("Escape");
        Assert.That((Running.isTeleportingWithRune, Running.inventoryManager.inventory.GetItemCount(Rune)), Is.EqualTo((false, 1)));
    }
}
