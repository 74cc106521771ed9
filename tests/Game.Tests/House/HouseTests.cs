namespace Game.Tests;

/// <summary>Furnishing and visiting houses.</summary>
public class HouseTests
{
    const int BuildToken = 7107;

    EmptyDataFolder emptyFolder;
    TestGame game;

    static PlayerHousingManager House => PlayerHousingManager.instance!;
    static GameObject Placed => House.placedElementsContainerTransform;

    [SetUp]
    public void EnterTheHouse()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.LevelChangeFromPlayerMovement("playerHouse", "LevelStartPoint");
        game.Settle();
        PlaceParty(5, 6, yaw: 0);
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    static void PlaceParty(int column, int row, float yaw) => GridMovement.instance!.Place(new Cell(column, row).Centre, yaw);

    void QuitAndContinue()
    {
        Assert.That(GameManager.instance!.SaveAndContinue());
        SaveManager.Load();
        game.Settle();
    }

    /// <summary>Chooses a new element to place in the room.</summary>
    GameObject ChooseElement(string element)
    {
        game.Wait(0.4f);   // otherwise it would be a double click on "Furnish"
        game.Tap("Add an object");
        for (int step = 0; House.currentElementInEditGo!.name != element; step++)
        {
            Assert.That(step, Is.LessThan(200), $"The list of furniture doesn't contain {element}.");
            House.NextModelButtonClick();
        }
        game.Settle();
        return House.currentElementInEditGo!;
    }

    void Hold(string button, float seconds)
    {
        game.Press(button);
        game.Wait(seconds);
        game.Release();
    }

    [Test]
    public void ElementsCostAsManyTokensAsTheGameContains()
    {
        var elements = World.FindAll<HouseElement>(includeInactive: true);

        Assert.That(elements.Select(element => element.name).Distinct().Count(), Is.EqualTo(161));
        Assert.That(elements.Where(element => House.IsElementLocked(element.name)).Sum(element => element.price), Is.EqualTo(984));
        Assert.That(House.playerHousingSaveData.unlockedElements, Is.Not.Empty.And.SubsetOf(elements.Select(element => element.name)));
    }

    [Test]
    public void PlacedElementsAreSaved()
    {
        game.Tap("Furnish");
        GameObject chair = ChooseElement("Chair02");
        Vector3 before = chair.transform.position;
        Assert.That(chair.transform.yaw, Is.EqualTo(180), "New furniture must face the party.");
        Hold("pieceAway", 2);
        Hold("pieceLeft", 1);
        game.Tap("pieceQuarter");
        game.Settle();
        Vector3 direction = chair.transform.position - before;
        Assert.That((direction.X, direction.Z, chair.transform.yaw), Is.EqualTo((-1f, 2f, 270f)).Using<float>((a, b) => MathF.Abs(a - b) < 0.05f));

        game.Tap("Place it here");
        ChooseElement("Table01");   // not placed yet
        QuitAndContinue();

        Assert.That(Placed.Children.Select(element => element.name), Is.EqualTo((string[])["Chair02"]));
        Assert.That(Vector3.Distance(Placed.Children[0].transform.position, before + direction), Is.LessThan(0.01f));
        Assert.That(House.playerHousingSaveData.unlockedElements, Has.Count.EqualTo(20));
    }

    [Test]
    public void DraggedElementsAreSavedWhenFurnishingEnds()
    {
        game.Tap("Furnish");
        GameObject chair = ChooseElement("Chair02");
        Vector3 before = chair.transform.position;
        game.Drag("Chair02", "200,540");
        Vector3 direction = chair.transform.position - before;
        Assert.That((direction.X < -1, MathF.Abs(direction.Y) < 0.01f), Is.EqualTo((true, true)), $"The chair moved by {direction}.");

        game.Tap("Place it here");
        game.Tap("Finish");

        Assert.That(SaveManager.Preview(1)!.playerHousingSaveData.elements.Select(element => element.pX),
            Is.EqualTo((float[])[chair.transform.position.X]));
    }

    Vector3 PlaceAndDrag(string element, Vector3 position, float yaw, params Vector2[] steps)
    {
        House.PlaceObjectsFromData(new() { elements = [new() { n = element, pX = position.X, pY = position.Y, pZ = position.Z, rY = yaw, s = 1 }] }, Placed);
        game.Tap("Furnish");
        Vector3 start = Camera.Main!.WorldToScreen(Placed.Children[0].Get<Collider>()!.WorldCentre);
        Vector2 point = new(start.X, start.Y);
        Input.Send(InputEvent.Press(point));
        game.Frames(1);
        foreach (Vector2 step in steps)
        {
            Input.Send(InputEvent.Move(point += step));
            game.Frames(1);
        }
        game.Release();
        return House.currentElementInEditGo!.transform.position;
    }

    [Test]
    public void DraggedFurnitureStandsAtTheWall([Values("Chair02", "Wall1")] string element)
    {
        Vector3 position = PlaceAndDrag(element, new(32, 0, -31), yaw: 0, new(1000, 0), new(0, 500));
        Assert.That(position.X, Is.EqualTo(39 - 0.5f).Within(0.02f));
    }

    [Test]
    public void DraggedFurnitureSlidesPastADoor()
    {
        Vector3 position = PlaceAndDrag("Chair02", new(36, 0, -29), yaw: 0, [new(0, 60), .. Enumerable.Repeat(new Vector2(-60, 0), 5)]);
        Assert.That((position.X < 32, position.Z < -27.4f), Is.EqualTo((true, true)), $"The chair is at {position}.");
    }

    [TestCase(20, -38, TestName = "FurnitureBesideADoorCanBePickedUp")]
    [TestCase(21.4f, -30, TestName = "FurnitureInsideTheForgeCanBePickedUp")]
    public void FurnitureCanBePickedUp(float x, float z)
    {
        PlaceParty(5, 6, yaw: 270);
        Vector3 position = new(x, 0, z);
        Assert.That(PlaceAndDrag("Chair02", position, yaw: 0), Is.EqualTo(position));
    }

    [Test]
    public void DraggedFurnitureReturnsWithThePointer()
    {
        Vector3 before = new(32, 0, -31);
        Vector3 after = PlaceAndDrag("Chair02", before, yaw: 0, new(1000, 500), new(-300, 100), new(-700, -600));
        Assert.That(Vector3.Distance(before, after), Is.LessThan(0.05f));
    }

    [Test]
    public void DraggedPicturesStayOnTheirWall()
    {
        Vector3 position = PlaceAndDrag("Painting1", new(38.8f, 1.2f, -29), yaw: 270, new(-30, -60), new(-300, 0), new(300, 100));
        Assert.That((position.X, position.Y > 1.2f), Is.EqualTo((38.8f, true)));
    }

    [Test]
    public void DraggingAnotherPieceDoesNotMoveTheOneInHand()
    {
        House.PlaceObjectsFromData(new() { elements = [new() { n = "Chair02", pX = 28, pZ = -31, s = 1 }, new() { n = "Table01", pX = 32, pZ = -31, s = 1 }] },
            Placed);
        game.Tap("Furnish");
        game.Tap("Chair02");
        game.Settle();
        game.Drag("Table01", "640,300");
        Assert.That(House.currentElementInEditGo!.transform.position, Is.EqualTo(new Vector3(28, 0, -31)));
    }

    [Test]
    public void QuickQuarterTurnsAddUp()
    {
        game.Tap("Furnish");
        GameObject chair = ChooseElement("Chair02");
        float before = chair.transform.yaw;
        game.Key("T");
        game.Wait(0.1f);
        game.Key("T");
        game.Settle();
        Assert.That(Angles.Normalise(chair.transform.yaw - before), Is.EqualTo(180).Within(0.01f));
    }

    /// <summary>Otherwise the piece would be behind the party at the end of the step.</summary>
    [Test]
    public void FurnitureIsTakenOnlyAfterTheCurrentStep()
    {
        House.PlaceObjectsFromData(new() { elements = [new() { n = "Chair02", pX = 30, pZ = -31, s = 1 }] }, Placed);
        game.Tap("Furnish");
        game.Wait(0.4f);
        game.Key("W");
        game.Tap("Chair02");
        Assert.That(House.currentElementInEditGo, Is.Null);
        game.Tap("Add an object");
        game.Settle();
        float distance = House.currentElementInEditGo!.transform.position.Z - GridMovement.instance!.transform.position.Z;
        Assert.That(distance, Is.EqualTo(2).Within(0.01f));
    }

    /// <summary>The click still reaches the house in the frame in which the party leaves it.</summary>
    [Test]
    public void ViewIsLevelOutsideAfterTakingFurnitureInTheDoor()
    {
        PlaceParty(5, 7, yaw: 180);
        game.Tap("Furnish");
        game.Wait(0.4f);
        game.Press("Add an object");
        Input.Send(InputEvent.KeyDown("W"));
        game.WaitUntil(() => GridMovement.instance!.transform.position.Z == new Cell(5, 8).Centre.Z);
        Input.Send(InputEvent.Release(Pointer.position));
        game.Frames(2);
        Input.Send(InputEvent.KeyUp("W"));
        game.Settle();
        Assert.That(World.sceneName, Is.EqualTo("level2"));
        Assert.That(Camera.Main!.transform.localAngles.X, Is.EqualTo(GridMovement.LookUpPitch));
    }

    [Test]
    public void ResetEndsAQuarterTurn()
    {
        game.Tap("Furnish");
        GameObject chair = ChooseElement("Chair02");
        float before = chair.transform.yaw;
        game.Key("T");
        game.Key("Backspace");
        game.Settle();
        Assert.That(chair.transform.yaw, Is.EqualTo(before));
    }

    /// <summary>The view tilts down to a new piece, and has to come up again even if it hasn't begun to move.</summary>
    [Test]
    public void ViewIsLevelAfterAPieceIsRemovedAtOnce()
    {
        game.Tap("Furnish");
        game.Wait(0.4f);
        game.Tap("Add an object");
        game.Key("Escape");
        game.Settle();
        Assert.That((House.currentElementInEditGo, GameManager.instance!.mainCamera.transform.localAngles.X),
            Is.EqualTo(((GameObject?)null, GridMovement.LookUpPitch)));
    }

    [Test]
    public void EnterSavesTheTypedName()
    {
        game.Tap("Name");
        game.Settle();
        game.Type("Otter");
        game.Key("Enter");
        Assert.That(House.playerHousingSaveData.name, Is.EqualTo("Otter"));
    }

    [Test]
    public void LightAndMusicAreSaved()
    {
        game.Tap("Light");
        game.Settle();
        game.Tap("lampBlue");
        House.ChangeMusicElementClick();
        Assert.That(LevelEnvironment.Current.ambience, Is.EqualTo("places/music box lute"));
        QuitAndContinue();
        Assert.That((World.FindFirst<LevelMap>()!.lightColour, LevelEnvironment.Current.ambience),
            Is.EqualTo((Colour.Parse("A8C4FF"), "places/music box lute")));

        House.ChooseLight("own");
        Assert.That(World.FindFirst<LevelMap>()!.lightColour, Is.EqualTo(Colour.White));
    }

    [Test]
    public void ElementBeingMovedIsStillPartOfTheHouse()
    {
        game.Tap("Furnish");
        GameObject chair = ChooseElement("Chair01");
        game.Tap("Place it here");
        game.Settle();
        game.Tap("Chair01");
        game.Settle();
        Assert.That(House.currentElementInEditGo, Is.EqualTo(chair));
        House.scaleSlider.value = 2;

        Assert.That(House.GetSaveData().elements.Select(element => (element.n, element.s)), Is.EqualTo(((string?, float)[])[("Chair01", 2)]));

        game.Key("Backspace");
        Assert.That(chair.transform.localScale.X, Is.EqualTo(1));
        game.Key("Delete");
        Assert.That(House.GetSaveData().elements, Is.Empty);
    }

    [Test]
    public void LockedElementsCanBePlacedOnlyAfterPaying()
    {
        Bag.AddItemById(BuildToken, 14);
        StorageChestManager.Storage.Add(ItemManager.Catalogue.GetItemById(BuildToken)!, 3, 0);
        game.Tap("Furnish");
        ChooseElement("Globe");
        House.SaveElementPositionButtonClick();
        game.Tap("unlockButton");
        game.Expect("Not enough build tokens.");
        game.Expect("Storage Chest: 3");
        game.Key("Escape");
        game.Settle();
        Assert.That((Bag.inventory.GetItemCount(BuildToken), Placed.Children.Count), Is.EqualTo((14, 0)));

        Bag.AddItemById(BuildToken, 1);
        game.Tap("unlockButton");
        game.Tap("Place it here");

        Assert.That((Bag.inventory.GetItemCount(BuildToken), Placed.Children.Count), Is.EqualTo((0, 1)));
    }

    [Test]
    public void FullHouseAcceptsNoMoreElements()
    {
        House.PlaceObjectsFromData(
            new()
            {
                elements = [.. Enumerable.Repeat(new PlayerHousingManager.PlayerHousingElementData { n = "Pillow1", pX = 6, pZ = -36, s = 1 }, 800)]
            },
            Placed);
        game.Tap("Furnish");
        game.Wait(0.4f);
        game.Tap("Add an object");
        game.Expect("The house is full.");
        Assert.That((House.currentElementInEditGo, House.GetSaveData().elements.Count), Is.EqualTo(((GameObject?)null, HouseCode.MaxElements)));
    }

    [Test]
    public void WallsBlockThePartyAndChairsDoNot()
    {
        Placed.RemoveChildren();
        foreach (var (element, canPass) in ((string, bool)[])[("Chair01", true), ("Wall1", false)])
        {
            House.PlaceObjectsFromData(new() { elements = [new() { n = element, pX = 30, pZ = -33, s = 1 }] }, Placed);
            game.Frames(1);
            Assert.That(GridMovement.instance!.CanMove(Vector3.UnitZ), Is.EqualTo(canPass), element);
        }
    }

    [Test]
    public void AllSpidersShareACooldownOfEighteenHours()
    {
        const int SpiderEye = 10002;
        House.PlaceObjectsFromData(
            new() { elements = [new() { n = "SpiderEnemy", pX = 29, pZ = -32, s = 1 }, new() { n = "SpiderEnemy", pX = 31, pZ = -32, s = 1 }] },
            Placed);
        game.Tap("Furnish");
        game.Tap("Finish");
        int Harvest()
        {
            game.Settle();
            game.Tap("SpiderEnemy");
            return Bag.inventory.GetItemCount(SpiderEye);
        }
        Assert.That((Harvest(), Harvest()), Is.EqualTo((1, 1)));
        Placed.Children[0].Remove();
        game.start = game.start.AddHours(17.9);
        QuitAndContinue();
        Assert.That(Harvest(), Is.EqualTo(1));
        game.start = game.start.AddHours(0.2);
        Assert.That(Harvest(), Is.EqualTo(2));
    }

    [Test]
    public void VisitingAHouseDoesNotChangeThePlayersOwn()
    {
        House.PlaceObjectsFromData(new() { elements = [new() { n = "Bed01", pX = 30, pZ = -24, s = 1 }] }, Placed);
        Device.Clipboard = HouseCode.Encode(
            new() { name = "<b>Otter</b>", elements = [new() { n = "Globe", pX = 30, pZ = -30, s = 1 }, new() { n = "Yacht", s = 1 }] });
        game.Tap("Visit");
        game.Settle();
        game.Tap("Paste and visit");
        game.Settle();

        game.Expect("<b>Otter</b>");
        Assert.That(GridMovement.instance!.transform.position,
            Is.EqualTo(new Cell(5, 8).Centre).Using<Vector3>((a, b) => Vector3.Distance(a with { Y = 0 }, b) < 0.01f),
            "Visitors must start at the door.");
        Assert.That((World.Find("Globe") != null, World.Find("Bed01") != null), Is.EqualTo((true, false)));
        Assert.That(House.GetSaveData().elements.Select(element => element.n), Is.EqualTo((string[])["Bed01"]));

        PlaceParty(4, 7, yaw: 270);
        game.Settle();
        game.Tap("Storage_House");
        Assert.That(StorageChestManager.instance!.isStorageChestOpen, Is.True, "Visitors must be able to open their own storage chest.");
        game.Settle();
        game.Key("Escape");
        game.Settle();

        game.Tap("Back home");
        game.Settle();
        Assert.That((World.Find("Globe") != null, World.Find("Bed01") != null), Is.EqualTo((false, true)));

        Device.Clipboard = "Look at my house!";
        game.Tap("Visit");
        game.Settle();
        game.Tap("Paste and visit");
        game.Expect("Invalid code");
        Assert.That(House.isHouseViewingInProgress, Is.False);
    }

    /// <summary>Yaw of the template, of the party, and of the new element.</summary>
    [TestCase(0, 90, 0)]
    [TestCase(90, 180, 180)]
    [TestCase(180, 0, 90)]
    [TestCase(270, 90, 270)]
    [TestCase(45, 90, 45)]
    public void NewElementsFaceTheParty(float template, float party, float yaw) =>
        Assert.That(PlayerHousingManager.InitialYaw(template, party), Is.EqualTo(yaw));
}
