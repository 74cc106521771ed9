namespace Game.Tests;

/// <summary>The animated figures of the main menu.</summary>
public class MainMenuFigureTests
{
    TestGame game = null!;

    [SetUp]
    public void OpenMenu() => game = TestGame.In("mainMenu");

    static Vector3 PositionOf(string name) => World.Find(name)!.transform.position;
    string PlayingClip(string name) => game.Find<Animator>(name).playing;

    [Test]
    public void AChildRunsRoundTheWell()
    {
        Vector3 well = PositionOf("well");
        var sides = new HashSet<(bool, bool)>();
        for (int second = 0; second < 30; second++)
        {
            sides.Add((PositionOf("Child").X > well.X, PositionOf("Child").Z > well.Z));
            game.Wait(1);
        }
        Assert.That(sides, Has.Count.EqualTo(4));
    }

    [Test]
    public void WatchmanAttacksOnlyAfterHeHasStopped()
    {
        Vector3 position = PositionOf("Watchman");
        game.Tap("Watchman");
        Assert.That(PlayingClip("Watchman"), Is.EqualTo("walk"));
        game.Wait(1.5f);
        Assert.That(Vector3.Distance(PositionOf("Watchman"), position), Is.EqualTo(2).Within(0.1));
        Assert.That(PlayingClip("Watchman"), Is.EqualTo("idle"));

        game.Tap("Watchman");
        game.Wait(0.2f);
        Assert.That(PlayingClip("Watchman"), Is.Not.EqualTo("idle"));
    }

    [Test]
    public void TheSpiderHidesAndThenStandsStill()
    {
        Vector3 hidingPlace = PositionOf("hidingPlace");
        game.Tap("Spider");
        game.Wait(1);
        Assert.That(PlayingClip("Spider"), Is.EqualTo("run"));
        game.Wait(2.5f);
        Assert.That((PositionOf("Spider"), PlayingClip("Spider")), Is.EqualTo((hidingPlace, "idle")));
    }

    [Test]
    public void FiguresBehindAPanelDoNotReact()
    {
        World.Find("Spider")!.transform.localScale = new(20);   // covers the whole background
        Vector3 position = PositionOf("Spider");
        game.Tap("helpButton");
        game.Settle();
        game.Tap("Help and credits");
        game.Wait(1);
        Assert.That(PositionOf("Spider"), Is.EqualTo(position));
    }
}
