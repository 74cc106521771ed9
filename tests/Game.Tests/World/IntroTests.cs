namespace Game.Tests;

public class IntroTests
{
    TestGame game;

    [SetUp]
    public void BeginNewGame()
    {
        game = TestGame.In("mainMenu");
        game.BeginAdventure();
    }

    /// <summary>The intro can be skipped at any moment, and ends by itself.</summary>
    [TestCase(0.2f, true)]
    [TestCase(11f,  true)]
    [TestCase(24f,  true)]    // the reaper is just leaving
    [TestCase(32f,  false)]
    public void PartyCanMoveAfterTheIntro(float seconds, bool skips)
    {
        game.Wait(seconds);
        if (skips)
            game.Tap("skipButton");
        game.Wait(1);

        Assert.That(game.Sees("Skip"), Is.False);
        Assert.That(game.Find<Camera>("Main Camera").transform.localPosition, Is.EqualTo(GridMovement.CameraOffset));
        game.Key("W");
        game.Wait(0.5f);
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(2, 12)));
        game.Wait(10);
        Assert.That(game.Sees("Wake up."), Is.False, "No line of the intro may appear later.");
        Assert.That(IntroManager.instance!.topBg.ToScreen(Vector2.Zero).Y, Is.AtLeast(Screen.size.Y), "The bars of the intro must be gone.");
    }

    [Test]
    public void NothingCanBeTappedDuringTheIntro()
    {
        game.Wait(3);
        Assert.That(World.FindAll<Chest>().Any(WorldTap.IsInRangeOrNotify), Is.False);
        game.Wait(0.5f);
        Assert.That(game.Sees(Texts.Get("UI/TOO_FAR_AWAY")), Is.False);
    }

    /// <summary>The game was closed while the first level was loading, or during the intro.</summary>
    [Test]
    public void InterruptedIntroIsPlayedAgain()
    {
        GameManager.instance!.ExitToMainMenu();
        game.Settle();
        game.Tap("continueButton");
        game.Wait(1);
        game.Tap("skipButton");

        game.Expect(Texts.Get("Hint/Move"));
        game.Wait(1.5f);
        Assert.That(IntroManager.instance!.introDark.alpha, Is.Zero, "The intro must also fade in while a lesson pauses the game.");
    }

    [Test]
    public void SkippingTheIntroNeedsTwoPressesOfSpace()
    {
        game.Wait(3);
        game.Key("Space");
        game.Wait(0.5f);
        Assert.That(game.Sees("Skip"));
        game.Key("Space");
        game.Wait(1);
        Assert.That(game.Sees("Skip"), Is.False);
    }
}
