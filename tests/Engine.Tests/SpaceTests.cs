using System.Diagnostics;

namespace Engine.Tests;

public class SpaceTests
{
    Runtime game;

    [SetUp]
    public void NewGame() => game = new Runtime();

    GameObject AddBox(string name, float x, float z, float size = 1, bool isTrigger = false, int layer = 0)
    {
        var gameObject = new GameObject(name) { layer = layer };
        gameObject.transform.position = new(x, 0, z);
        gameObject.Add(new BoxCollider { size = new(size), isTrigger = isTrigger });
        game.Tree.Add(gameObject);
        return gameObject;
    }

    string Hits(Vector3 from, Vector3 direction, float length, int layers = Layers.All) =>
        string.Join(" ", game.Space.RaycastAll(from, direction, length, layers).Select(hit => $"{hit.gameObject.name}@{hit.distance:0.#}"));

    [Test]
    public void RayHitsAreSortedByDistanceAndExcludeTheStartingVolume()
    {
        AddBox("start", 0, 0);
        AddBox("far", 0, 20);
        AddBox("near", 0, 4, isTrigger: true);
        AddBox("hidden", 0, 6).SetActive(false);
        AddBox("cell", 0, 8, layer: Layers.IgnoredByPointer);

        Assert.That(Hits(Vector3.Zero, Vector3.UnitZ, 30), Is.EqualTo("near@3.5 cell@7.5 far@19.5"));
        Assert.That(Hits(Vector3.Zero, Vector3.UnitZ, 30, Layers.AllForPointer), Is.EqualTo("near@3.5 far@19.5"));
        Assert.That(Hits(Vector3.Zero, Vector3.UnitZ, 3), Is.Empty);
    }

    [Test]
    public void RaysUseTheCurrentPositionsOfObjects()
    {
        var parent = new GameObject("parent");
        game.Tree.Add(parent);
        GameObject door = AddBox("door", 0, 4);
        door.SetParent(parent);
        parent.transform.position = new(50, 0, 0);
        Assert.That(Hits(Vector3.Zero, Vector3.UnitZ, 10), Is.Empty);
        parent.transform.position = Vector3.Zero;
        parent.transform.yaw = 90;
        Assert.That(Hits(Vector3.Zero, Vector3.UnitX, 10), Is.EqualTo("door@3.5"));
    }

    [Test]
    public void ASphereFindsWhatItTouches()
    {
        AddBox("around", 0, 0, 10);
        AddBox("beside", 2, 0);
        AddBox("away", 4, 0);
        Assert.That(game.Space.OverlapSphere(new(0.2f, 0, 0), 2).Select(collider => collider.name), Is.EqualTo(new List<string> { "around", "beside" }));
    }

    sealed class Listener : Component
    {
        public readonly List<string> events = [];
        protected internal override void OnTriggerEnter(GameObject other) => events.Add("+" + other.name);
        protected internal override void OnTriggerExit(GameObject other) => events.Add("-" + other.name);
    }

    [Test]
    public void TriggersReportWhatEntersAndLeaves()
    {
        var plate = AddBox("plate", 0, 0, 2, isTrigger: true).Add(new Listener());
        GameObject rock = AddBox("rock", 0, 0), second = AddBox("second", 30, 0);
        game.Step(0.02f);
        rock.transform.position = new(10, 0, 0);
        game.Step(0.02f);
        second.transform.position = Vector3.Zero;
        game.Step(0.02f);
        second.Remove();
        game.Step(0.02f);
        Assert.That(string.Join(" ", plate.events), Is.EqualTo("+rock -rock +second"));
    }

    [Test]
    public void AThrownRockStopsAtTheWallAndSetsOffThePlateBeforeIt()
    {
        AddBox("wall", 0, 8, 4);
        var floor = AddBox("floor", 0, 0, 40);
        floor.transform.position = new(0, -20, 0);
        var plate = AddBox("plate", 0, 4, 0.3f, isTrigger: true).Add(new Listener());
        GameObject rock = AddBox("rock", 0, 0, 0.4f);
        rock.transform.position = new(0, 0.5f, 0);
        RigidBody body = rock.Add(new RigidBody());
        body.Push(new(0, 0, 25));

        for (int i = 0; i < 200; i++)
            game.Step(0.05f);

        Assert.That(body.isResting);
        Assert.That(rock.transform.position.Z, Is.InRange(-20, 6));
        Assert.That(rock.transform.position.Y, Is.EqualTo(body.radius).Within(0.02f), "The rock must lie on the floor.");
        Assert.That(plate.events, Does.Contain("+rock"));
    }

    /// <summary>A table stands on the floor, a lever hangs in the air.</summary>
    [TestCase(0.9f, 1.95f)]
    [TestCase(1.6f, 0.25f)]
    public void ARockStaysOnATableAndFallsOffALever(float centreY, float height)
    {
        AddBox("floor", 0, 0, 40).transform.position = new(0, -20, 0);
        AddBox("thing", 0, 0, 1.6f).transform.position = new(0, centreY, 0);
        GameObject rock = AddBox("rock", 0, 0, 0.4f);
        rock.transform.position = new(0, 3, 0);
        RigidBody body = rock.Add(new RigidBody());
        for (int i = 0; i < 200; i++)
            game.Step(0.05f);
        Assert.That(body.isResting);
        Assert.That(rock.transform.position.Y, Is.EqualTo(height).Within(0.02f));
    }

    (Agent agent, GameObject door) CreateCorridor()
    {
        var level = new GameObject("level");
        level.Add(new LevelMap { rows = ["#######", "#.....#", "#####.#", "#.....#", "#######"] });
        game.Tree.Add(level);
        GameObject door = AddBox("door", 5 * 6, -2 * 6, 6);
        var walker = new GameObject("walker");
        walker.transform.position = new Cell(1, 1).Centre;
        Agent agent = walker.Add(new Agent());
        game.Tree.Add(walker);
        return (agent, door);
    }

    [Test]
    public void AnAgentWalksRoundTheCornerOnceTheDoorIsOpen()
    {
        var (agent, door) = CreateCorridor();
        Vector3 goal = new Cell(1, 3).Centre;
        agent.SetDestination(goal);
        Assert.That(agent.remainingDistance, Is.LessThan(20));   // the path ends as close as possible to the door

        door.transform.position += new Vector3(0, 7, 0);
        agent.SetDestination(goal);
        Assert.That(agent.remainingDistance, Is.InRange(50, 60));
        for (int i = 0; i < 1000 && agent.hasPath; i++)
            game.Step(0.05f);
        Assert.That(Vector3.Distance(agent.transform.position, goal), Is.LessThan(0.1f));
    }

    [Test]
    public void AQuarterTurnStaysExact()
    {
        var gameObject = new GameObject("item");
        for (int i = 0; i < 1001; i++)
            gameObject.transform.yaw += 90.004f;
        gameObject.transform.yaw = 359.995f;
        Assert.That(gameObject.transform.yaw, Is.EqualTo(0));
        Assert.That(gameObject.transform.forward, Is.EqualTo(Vector3.UnitZ));
    }

    [Test]
    public void ScreenToWorldReversesWorldToScreen()
    {
        var gameObject = new GameObject("camera");
        gameObject.transform.position = new(3, 2, 1);
        gameObject.transform.localAngles = new(10, 120, 0);
        var camera = gameObject.Add(new Camera());
        Vector3 point = gameObject.transform.position + gameObject.transform.forward * 7 + new Vector3(0.5f, 1, 0);
        Vector3 screenPoint = camera.WorldToScreen(point);
        Assert.That(Vector3.Distance(camera.ScreenToWorld(new(screenPoint.X, screenPoint.Y), screenPoint.Z), point), Is.LessThan(0.001f));
    }

    [Test]
    public void TenThousandRaysFitIntoAFrame()
    {
        CreateCorridor();
        for (int i = 0; i < 70; i++)
            AddBox("thing", i % 7 * 6, -i % 5 * 6);
        TimeSpan shortest = Enumerable.Range(0, 20).Min(round =>   // other programs slow down the other rounds
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < 10000; i++)
                game.Space.Raycast(new(i % 30, 0.2f, -i % 20), i % 2 == 0 ? Vector3.UnitX : Vector3.UnitZ, 4, out _);
            return Stopwatch.GetElapsedTime(start);
        });
        Assert.That(shortest.TotalMilliseconds, Is.LessThan(50), "Milliseconds; a release build on an idle computer needs less than 5.");
    }
}
