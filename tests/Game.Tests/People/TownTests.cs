namespace Game.Tests;

public class TownTests
{
    const string Route = """<Group name="Walk"><Group name="here" at="4 1"/><Group name="there" at="6 1"/></Group>""";

    static string Walker(string name, int column, string attributes = "") =>
        $"""<Walker name="{name}" npc="NpcV2CirraneFemale2" body="Nell" at="{column} 1" {attributes}/>""";

    static string PlayingClip(string name) => World.Find(name)!.Get<Animator>()!.playing;
    static Cell CellOf(string name) => Cell.At(World.Find(name)!.transform.position);

    [TestCase("well wait", "idle")]
    [TestCase("step sit",  "sit")]
    [TestCase("bed loot",  "search")]
    [TestCase("bed loot wait", "idle")]
    public void NameOfAWaypointDeterminesTheAnimation(string name, string clip)
    {
        TestGame game = TestGame.InCorridor(
            $"""<Group name="Walk"><Group name="{name}" at="4 1" yaw="0"/></Group>{Walker("Nell", 2, "waypointParent=\"Walk\"")}""");
        game.Wait(1);
        Assert.That(PlayingClip("Nell"), Is.EqualTo("walk"));
        game.Wait(8);
        Assert.That((CellOf("Nell"), PlayingClip("Nell"), World.Find("Nell")!.transform.yaw), Is.EqualTo((new Cell(4, 1), clip, 0f)),
            "An NPC with a single waypoint must stay there.");
    }

    /// <summary>The player can interrupt NPCs who wait, sit or talk to each other. They continue afterwards.</summary>
    [Test]
    public void NpcsWhoMeetTalkUntilThePlayerInterruptsThem()
    {
        TestGame game = TestGame.InCorridor(Route + Walker("Nell", 4, "waypointParent=\"Walk\"")
            + Walker("Carra", 5) + Walker("Baker", 6, "talkTypeWithOtherNpcs=\"NotTalking\" waypointParent=\"Walk\""));
        WalkingNpcController nell = game.Find<WalkingNpcController>("Nell"), carra = game.Find<WalkingNpcController>("Carra");
        game.Wait(4);
        Assert.That((nell.talkingToNpc, carra.talkingToNpc, game.Find<WalkingNpcController>("Baker").talkingToNpc),
            Is.EqualTo((carra, nell, (WalkingNpcController?)null)));
        Assert.That(new[] { PlayingClip("Nell"), PlayingClip("Carra") }, Is.EquivalentTo(new[] { "talk", "answer" }));

        GridMovement.instance!.Place(new Cell(4, 1).Centre, 90);
        game.Wait(1);
        Assert.That(PlayingClip("Nell"), Is.EqualTo("idle"), "NPCs must stop talking when the party is near.");
        game.Tap("Nell");
        game.Wait(1);
        Assert.That((nell.isTalkingToPlayer, carra.talkingToNpc), Is.EqualTo((true, (WalkingNpcController?)null)));
        game.Key("Escape");
        game.Wait(1);
        Assert.That(nell.isTalkingToPlayer, Is.False);
    }

    [Test]
    public void NpcsWhoCannotReachEachOtherGiveUpAfterTenSeconds()
    {
        TestGame game = TestGame.InCorridor(Route + Walker("Nell", 5, "waypointParent=\"Walk\"")
            + """<Solid name="wall" at="6 1" size="0.6 4 6"/>""" + Walker("Carra", 6, "shift=\"1.6 0 0\""));
        WalkingNpcController nell = game.Find<WalkingNpcController>("Nell");
        nell.conversationDistance = 1;
        game.Wait(5);
        Assert.That(nell.talkingToNpc, Is.Not.Null);
        game.Wait(7);
        Assert.That(nell.talkingToNpc, Is.Null);
    }

    /// <summary>
    /// The patrol points are A, B, C, A. A point inside a wall doesn't stop the guard, and a dialog with the party interrupts him only for a while.
    /// </summary>
    [Test]
    public void GuardWalksHisPatrolAndHisDoorOpens()
    {
        TestGame game = TestGame.InCorridor("""
            <Group name="Round"><Group name="a" at="3 1"/><Group name="b" position="36 0 0"/><Group name="c" at="6 1"/><Group name="d" at="3 1"/></Group>
            <Patrol name="Guard" npc="NpcV2CirraneGuard2" body="Guard" at="2 1" patrolPoints="a b c d"/>
            <Group name="OwnDoor" component="AutoOpenDoor" at="5 1" moveTime="1"><Group name="sill" component="AutoOpenDoorCollider BoxCollider" isTrigger="true" size="1 4 6"/></Group>
            """);
        game.Tap("Guard");
        game.Wait(3);
        Assert.That(CellOf("Guard"), Is.EqualTo(new Cell(2, 1)));
        game.Key("Escape");

        var visited = new List<Cell>();
        float largestDoorAngle = 0;
        for (int second = 0; second < 40; second++)
        {
            game.Wait(1);
            if (CellOf("Guard") is var cell && (visited.Count == 0 || visited[^1] != cell))
                visited.Add(cell);
            largestDoorAngle = Math.Max(largestDoorAngle, World.Find("OwnDoor")!.transform.yaw);
        }
        Assert.That(visited.Select(cell => cell.column), Is.SupersetOf(new[] { 3, 4, 5, 6 }));
        Assert.That(visited.Count(cell => cell.column == 6), Is.GreaterThan(1), "The guard must repeat his patrol.");
        Assert.That(largestDoorAngle, Is.GreaterThan(100));
    }

    /// <summary>The guard goes through the door into his room, turns round and comes out again.</summary>
    [Test]
    public void GuardWalksThroughADoorOnlyWhenItIsOpen()
    {
        TestGame game = TestGame.In("levelCirrane");
        AutoOpenDoor door = game.Find<AutoOpenDoor>("Door_Tower");
        Transform guard = door.guard!.transform;
        var doorAngles = new List<float>();
        float previousDistance = 0;
        for (int frame = 0; frame < 60 * 60; frame++)
        {
            game.Frames(1);
            Vector3 direction = guard.position - door.transform.position;
            float distance = Vector3.Dot(direction, door.transform.forward);
            if (direction.Length() < 1 && distance * previousDistance < 0)
                doorAngles.Add(door.leaf!.transform.localAngles.Y);
            previousDistance = distance;
        }
        Assert.That(doorAngles, Has.Count.EqualTo(3).And.All.GreaterThan(90));
    }

    [Test]
    public void HensRunAwayFromThePartyAndReturnToTheirPlace()
    {
        TestGame game = TestGame.InCorridor("""<Hen name="hen" at="4 1"/>""");
        game.Wait(3);
        GridMovement.instance!.Place(new Cell(4, 1).Centre, 90);
        game.Wait(1.5f);
        Assert.That(Vector3.Distance(World.Find("hen")!.transform.position, new Cell(4, 1).Centre), Is.GreaterThan(2));
        Assert.That(PlayingClip("hen"), Is.EqualTo("run").Or.EqualTo("eat"));

        GridMovement.instance!.Place(new Cell(1, 1).Centre, 90);
        game.Wait(20);
        Assert.That(Vector3.Distance(World.Find("hen")!.transform.position, new Cell(4, 1).Centre), Is.LessThan(2.5f));
    }
}
