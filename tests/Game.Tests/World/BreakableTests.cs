namespace Game.Tests;

/// <summary>Objects that only one tool can break, and that stay broken.</summary>
public class BreakableTests
{
    const int Hammer = 20004, Bread = 100;


    static TestGame Drop(int item, string levelObjects)
    {
        TestGame game = TestGame.InCorridor(levelObjects);
        game.Frames(2);
        Bag.AddItemById(item);
        game.Tap("playerUi1");
        game.Settle();
        game.Drag("BagSlot0", "inventoryWorld", "thing");
        game.Settle();
        return game;
    }

    [TestCase(Hammer, 3)]   // through the gap to the next cells
    [TestCase(Bread, 1)]
    public void CrackedWallBreaksOnlyWithItsTool(int item, int column)
    {
        TestGame game = Drop(item, $"""<CrackedWall name="thing" at="2 1" requiredItemId="{Hammer}"/>""");

        game.Key("W");
        game.Wait(0.5f);
        game.Key("W");
        game.Wait(0.5f);

        Assert.That(Cell.At(GridMovement.instance!.transform.position).column, Is.EqualTo(column));
        Assert.That(Bag.inventory.IsItemInInventory(item), Is.EqualTo(item == Bread));
    }

    [Test]
    public void LoneStatueOpensItsDoorAndIsBrokenWhileTheDoorIsOpen()
    {
        TestGame game = Drop(Hammer, """
            <LoneStatue name="thing" at="1 1" shift="2.2 0 0.6" door="door"/>
            <WoodenDoor name="door" at="3 1" openType="LEVER"/>
            """);

        Assert.That(game.Find<Door>("door").doorData.isOpened);
        Assert.That(game.Find<BreakableStatueAlone>("thing").intactGo.isActive, Is.False);
        game.Tap("thing");
        game.Expect("It looks at nobody any more.");
    }

    [Test]
    public void BrokenObjectsAreSaved()
    {
        TestGame.InCorridor("""<CrackedWall name="wall" at="2 1"/><PlankWall name="planks" at="3 1"/><Jar name="jar" at="1 1"/>""").Frames(2);
        World.Find("wall")!.Get<DamagedWall>()!.UpdateStateAfterLoad(isOpened: true);
        World.Find("planks")!.Get<BreakableWoodWall>()!.Break();
        LevelData saved = LevelState.Record(GameManager.instance!, killedBosses: null);

        TestGame.InCorridor("""<CrackedWall name="wall" at="2 1"/><PlankWall name="planks" at="3 1"/><Jar name="jar" at="1 1"/>""").Frames(2);
        LevelState.Restore(GameManager.instance!, saved);

        Assert.That(World.Find("wall")!.Get<DamagedWall>()!.wallGo.isActive, Is.False);
        Assert.That(World.Find("planks")!.Get<BreakableWoodWall>()!.breakedGo.isActive);
        Assert.That(World.Find("jar")!.Get<Breakable>()!.intactGo.isActive);
    }

    [Test]
    public void AStrawManFallsToPiecesThatCanBeKicked()
    {
        TestGame game = TestGame.InCorridor("""<StrawMan name="guard" at="2 1"/>""");
        float Height() => World.Find("guard")!.Child("coat")!.transform.position.Y;
        game.Tap("coat");
        game.Wait(2);
        Assert.That(Height(), Is.LessThan(0.5f));
        game.Tap("coat");
        game.Wait(0.4f);
        Assert.That(Height(), Is.GreaterThan(1));
    }
}
