namespace Game.Tests;

public class DoorTests
{
    static TestGame InFrontOfDoor(string attributes) => TestGame.InCorridor($"""
        <Group name="Doors"><WoodenDoor name="door" at="2 1" height="2.3" yaw="90" {attributes}/></Group>
        """);

    [TestCase("CLICK", 0, true,  0)]
    [TestCase("KEY",   0, false, 0)]
    [TestCase("KEY",   2, true,  1)]   // one key is used up, one stays
    [TestCase("LEVER", 2, false, 2)]
    public void DoorOpensAccordingToItsType(string openType, int keys, bool opens, int keysLeft)
    {
        var game = InFrontOfDoor($"""openType="{openType}" requiredItemId="9001" """);
        for (int i = 0; i < keys; i++)
            Bag.AddItemById(9001);

        game.Tap("door");

        Assert.That(game.Find<Door>("door").doorData.isOpened, Is.EqualTo(opens));
        Assert.That(Bag.inventory.itemsDictionary.Count(slot => slot.Value.id == 9001), Is.EqualTo(keysLeft));
    }

    [TestCase("There is no keyhole on it.", false, "inventoryWorld", "door")]
    [TestCase("Key used.", true, "inventoryWorld", "keyhole")]
    [TestCase("Key used.", true, "inventoryWorld")]   // applies to what takes items in front of the party
    public void KeyFitsTheKeyholeAndNotTheDoorBesideIt(string answer, bool opens, params string[] dragTo)
    {
        var game = TestGame.InCorridor("""
            <WoodenDoor name="door" at="2 1" yaw="90" openType="SEPARATE_KEYHOLE"/>
            <Group name="keyhole" component="DoorKeyhole BoxCollider" at="1 1" wall="E" height="1.6" shift="1.9 0 0" size="0.7 0.9 0.6" door="door" requiredItemId="9026"/>
            """);
        game.Frames(2);
        Bag.AddItemById(9026);
        game.Tap("playerUi1");
        game.Settle();
        game.Drag("BagSlot0", dragTo);
        game.Expect(answer);
        Assert.That(game.Find<Door>("door").doorData.isOpened, Is.EqualTo(opens));
        Assert.That(Bag.inventory.IsItemInInventory(9026), Is.Not.EqualTo(opens));
    }

    /// <summary>If there is nothing to use it on in the next cell.</summary>
    [Test]
    public void KeyDroppedOnTheHandOpensADoorFurtherAhead()
    {
        var game = TestGame.InCorridor("""<WoodenDoor name="door" at="4 1" yaw="90" openType="KEY" requiredItemId="9001"/>""");
        Bag.AddItemById(9001);
        game.Tap("playerUi1");
        game.Settle();
        game.Drag("BagSlot0", "inventoryWorld");
        Assert.That(game.Find<Door>("door").doorData.isOpened);
    }

    /// <summary>The level is saved before, so the door would be locked again.</summary>
    [Test]
    public void KeyStaysInTheBagIfItIsDroppedWhileThePartyLeaves()
    {
        var game = TestGame.InCorridor("""
            <Exit name="exit" at="1 1" levelName="level2"/>
            <WoodenDoor name="door" at="3 1" yaw="90" openType="KEY" requiredItemId="9001"/>
            """);
        GridMovement.instance!.Place(new Cell(2, 1).Centre, 90);
        game.Frames(2);
        Bag.AddItemById(9001);
        game.Tap("playerUi1");
        game.Settle();
        game.Press("BagSlot0");
        game.Hover("inventoryWorld");
        game.Settle();
        game.Hover("door");
        Input.Send(InputEvent.KeyDown("S"));
        game.Frames(1);
        game.Release();

        Assert.That(Bag.inventory.IsItemInInventory(9001));
    }

    [Test]
    public void ClosedDoorStopsThePartyAndAnOpenOneDoesNot()
    {
        var game = InFrontOfDoor("");
        Vector3 start = World.Find("PlayerPrefab")!.transform.position;
        game.Key("W");
        game.Wait(1);
        Assert.That(World.Find("PlayerPrefab")!.transform.position, Is.EqualTo(start),
            "The party must return to its position after bumping into the door.");

        game.Tap("door");
        game.Wait(4);
        game.Key("W");
        game.Wait(1);
        Assert.That(Cell.At(World.Find("PlayerPrefab")!.transform.position), Is.EqualTo(new Cell(2, 1)));
    }

    [TestCase("HORIZONTAL")]
    [TestCase("VERTICAL")]
    [TestCase("HORIZONTAL_RELATIVE")]
    [TestCase("GOES_INTO_THE_FLOOR")]
    [TestCase("HORIZONTAL_MOVE_AMOUNT_DETERMINES")]
    public void InterruptedDoorStillReachesItsFinalPosition(string direction)
    {
        var game = InFrontOfDoor($"""openDirection="{direction}" """);
        Door door = game.Find<Door>("door");
        Vector3 closed = door.transform.position;
        float closedYaw = door.transform.yaw;

        door.Open();
        game.Wait(1);
        door.Close();
        game.Wait(0.5f);
        door.Open();
        game.Wait(4);
        Vector3 open = door.transform.position;
        float openYaw = door.transform.yaw;
        door.Close();
        game.Wait(4);
        Assert.That((door.transform.position, door.transform.yaw), Is.EqualTo((closed, closedYaw)));

        door.SetToOpenedState();
        Assert.That((door.transform.position, door.transform.yaw), Is.EqualTo((open, openYaw)));
    }

    [Test]
    public void DoorThatClosesByItselfIsNeverLoadedOpen()
    {
        var game = InFrontOfDoor("""autoCloseAfterSeconds="1" """);
        Door door = game.Find<Door>("door");
        door.SetToOpenedState();
        Assert.That(door.doorData.isOpened, Is.False);
        door.Open();
        game.Wait(5);
        Assert.That(door.doorData.isOpened, Is.False);
    }

    [Test]
    public void VisitToAHouseEndsWhereItBegan()
    {
        var game = TestGame.InCorridor(
            """<Group name="house" component="EnterHouseTrigger BoxCollider" at="2 1" size="1 4 4" centre="0 2 0" shift="-2.5 0 0"/>""");
        game.Key("W");
        game.Expect("Nobody is at home.");
        game.Wait(2);
        Assert.That((Cell.At(GridMovement.instance!.transform.position), GridMovement.instance.IsMoving), Is.EqualTo((new Cell(1, 1), false)));
        game.Key("S");
        game.Wait(1);
        Assert.That(GridMovement.instance.IsMoving, Is.False, "The party must be able to move again.");
    }

    /// <summary>Otherwise the camera would be inside the wall.</summary>
    [TestCase(90, 2.3f)]    // through the door
    [TestCase(0, 1.1f)]
    [TestCase(180, 1.1f)]
    public void CameraStaysInADoorwayWhenThePartyTurns(float yaw, float distance)
    {
        var game = TestGame.In("level1");
        var door = new Cell(5, 12);
        GridMovement.instance!.Place(door.Centre, yaw);
        game.Frames(2);
        Vector3 cameraPosition = GameManager.instance!.mainCamera.transform.position;
        Assert.That(Vector3.Distance(cameraPosition with { Y = 0 }, door.Centre), Is.EqualTo(distance).Within(0.01f));
    }
}
