namespace Game.Tests;

/// <summary>The animated figures of the main menu.</summary>
public class MainMenuFigureTests
{
    TestGame game = null!;

    [SetUp]
    public void OpenMenu() => game = TestGame.In("mainMenu");

    static Vector3 PlaceOf(string name) => World.Find(name)!.transform.position;
    string Plays(string name) => game.Find<Animator>(name).playing;

    [Test]
    public void AChildRunsRoundTheWell()
    {
        Vector3 well = PlaceOf("well");
        var sides = new HashSet<(bool, bool)>();
        for (int second = 0; second < 30; second++)
        {
            sides.Add((PlaceOf("Child").X > well.X, PlaceOf("Child").Z > well.Z));
            game.Wait(1);
        }
        Assert.That(sides, Has.Count.EqualTo(4));
    }

    [Test]
    public void WatchmanAttacksOnlyAfterHeHasStopped()
    {
        Vector3 position = PlaceOf("Watchman");
        game.Tap("Watchman");
        Assert.That(Plays("Watchman"), Is.EqualTo("walk"));
        game.Wait(1.5f);
        Assert.That(Vector3.Distance(PlaceOf("Watchman"), position), Is.EqualTo(2).Within(0.1));
        Assert.That(Plays("Watchman"), Is.EqualTo("idle"));

        game.Tap("Watchman");
        game.Wait(0.2f);
        Assert.That(Plays("Watchman"), Is.Not.EqualTo("idle"));
    }

    [Test]
    public void TheSpiderHidesAndThenStandsStill()
    {
        Vector3 hidingPlace = PlaceOf("hidingPlace");
        game.Tap("Spider");
        game.Wait(1);
        Assert.That(Plays("Spider"), Is.EqualTo("run"));
        game.Wait(2.5f);
        Assert.That((PlaceOf("Spider"), Plays("Spider")), Is.EqualTo((hidingPlace, "idle")));
    }

    [Test]
    public void FiguresBehindAPanelDoNotReact()
    {
        World.Find("Spider")!.transform.localScale = new(20);   // covers the whole background
        Vector3 position = PlaceOf("Spider");
        game.Tap("helpButton");
        game.Settle();
        game.Tap("Help and credits");
        game.Wait(1);
        Assert.That(PlaceOf("Spider"), Is.EqualTo(position));
    }
}
