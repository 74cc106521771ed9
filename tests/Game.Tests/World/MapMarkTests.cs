namespace Game.Tests;

public class MapMarkTests
{
    /// <summary>A secret wall looks like any other wall until it is found.</summary>
    [Test]
    public void MapDoesNotShowHiddenSecrets()
    {
        var game = TestGame.In("level1");
        GridMovement.instance!.Place(new Cell(7, 11).Centre, 0);
        game.Key("W");
        game.Wait(1);
        Cell secret = new(8, 10);
        Assert.That(MinimapManager.instance!.Discovered, Does.Contain(new Cell(7, 10)).And.Not.Contain(secret));

        game.Tap("Switch_First");
        game.Wait(5);
        GridMovement.instance.Place(new Cell(7, 10).Centre, 90);
        game.Key("W");
        game.Wait(1);
        Assert.That(MinimapManager.instance.Discovered, Does.Contain(secret));
        Assert.That(Gui.compassGo.turn, Is.EqualTo(90));
    }

    [Test]
    public void MapOfThePlayersHouseIsSaved()
    {
        TestGame.In("playerHouse").Frames(2);
        MinimapManager map = MinimapManager.instance!;
        map.PlayerMovementCompleted(GridMovement.instance!.transform.position, scanAgain: true);
        List<string> seen = map.GetDiscoveredElements();
        SaveManager.SavePell2();
        map.GenerateMap();
        Assert.That(map.GetDiscoveredElements(), Is.EqualTo(seen).And.Not.Empty);
    }

    [Test]
    public void LargeMapStaysOpenAndNamesTheNextLevel()
    {
        var game = TestGame.In("level2");
        GridMovement.instance!.Place(new Cell(9, 12).Centre, 90);
        game.Tap("compass");
        game.Key("W");
        game.Settle();
        Assert.That((World.sceneName, Gui.minimapFullContainer.activeSelf), Is.EqualTo(("level3", true)));
        Assert.That(Gui.minimapLevelNameNext.text, Is.EqualTo(Texts.Get("Level/level3")));
    }

    [Test]
    public void LargeMapStaysWhereThePlayerMovesIt()
    {
        var game = TestGame.In("level3");
        game.Tap("compass");
        game.Settle();
        MapView map = Gui.minimapFullContainer.GetAllBelow<MapView>().Single();
        float start = map.centre.X;
        Vector2 middle = Screen.size / 2;
        game.Drag($"{middle.X},{middle.Y}", $"{middle.X + Screen.size.Y / 10},{middle.Y}");
        float movedTo = map.centre.X;
        Assert.That(start - movedTo, Is.EqualTo(108 * 2 * map.halfHeight / map.Get<Widget>()!.currentSize.Y).Within(0.1f),
            "The place must stay under the pointer.");
        game.Key("W");
        game.Settle();
        Assert.That(map.centre.X, Is.EqualTo(movedTo));

        float PlaceBelowPointer() => map.centre.X
            + (Pointer.position.X - middle.X) * 1080 / Screen.size.Y * 2 * map.halfHeight / map.Get<Widget>()!.currentSize.Y;
        float place = PlaceBelowPointer();
        game.Scroll($"{middle.X + Screen.size.Y / 10},{middle.Y}", 5);
        Assert.That(PlaceBelowPointer(), Is.EqualTo(place).Within(0.1f), "It must also stay there when the wheel enlarges the map.");
    }

    [Test]
    public void LargeMapStaysInViewAndNeverJumpsWhileItIsDragged()
    {
        const int Steps = 400;
        var game = TestGame.In("level2");
        Cell[] cells = [.. World.FindFirst<LevelMap>()!.OpenCells()];
        MinimapManager.instance!.UpdateDiscoveredElementsFromSave([.. cells.Select(cell => $"{cell}")]);
        game.Tap("compass");
        game.Settle();
        MapView map = Gui.minimapFullContainer.GetAllBelow<MapView>().Single();
        Vector2 middle = Screen.size / 2;
        float pixelsPerUnit = map.Get<Widget>()!.currentSize.Y * Screen.size.Y / 1080 / (2 * map.halfHeight);
        Input.Send(InputEvent.Press(middle));
        for (int step = 0; step < Steps; step++)   // in a spiral
        {
            Vector2 before = map.centre;
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / Steps * 3);
            Input.Send(InputEvent.Move(middle + new Vector2(cos, sin) * step * 2));
            game.Frames(1);
            Assert.That(Vector2.Distance(before, map.centre) * pixelsPerUnit, Is.LessThan(40), $"Step {step}: further than the pointer.");
            Assert.That(cells.Min(cell => Vector2.Distance(map.centre, new(cell.Centre.X, cell.Centre.Z))), Is.LessThan(map.halfHeight));
        }
        game.Release();
    }

    [Test]
    public void MapMarkIsPlacedAtThePartyAndRemovedByPressingItAgain()
    {
        var game = TestGame.In("level3");
        game.Tap("compass");
        game.Tap("markFlag");
        game.Tap("markStar");   // replaces the flag
        MinimapManager map = MinimapManager.instance!;
        Assert.That(map.Markers.Select(mark => (mark.i, Cell.At(new(mark.x, 0, mark.z)))), Is.EqualTo(new[] { ("Signs/star", new Cell(6, 12)) }));

        game.Tap("markStar");
        Assert.That(map.Markers, Is.Not.Empty, "The second click of a double click doesn't count.");
        game.Wait(0.4f);
        game.Tap("markStar");
        Assert.That(map.Markers, Is.Empty);
    }
}
