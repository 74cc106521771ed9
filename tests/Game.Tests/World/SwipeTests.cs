namespace Game.Tests;

public class SwipeTests
{
    [TearDown]
    public void ResetSettings()
    {
        Preferences.Set("isSwipeFunctionsTurnedOn", 1);
        Preferences.Set("isSwipeInverted", 0);
    }

    [TestCase(-300, 20,   1, 0, 180, 4)]    // the party looked east, and turns right
    [TestCase(-300, 20,   1, 1, 0,   4)]
    [TestCase(300,  20,   1, 0, 0,   4)]
    [TestCase(300,  20,   0, 0, 90,  4)]
    [TestCase(20,   -300, 1, 0, 90,  30)]   // looks at the floor
    [TestCase(30,   0,    1, 0, 90,  4)]    // too short
    public void SwipesTurnThePartyAndItsView(int x, int y, int isOn, int isInverted, float yaw, float pitch)
    {
        var game = TestGame.InCorridor("");
        Preferences.Set("isSwipeFunctionsTurnedOn", isOn);
        Preferences.Set("isSwipeInverted", isInverted);
        Vector2 centre = Screen.size / 2;

        Input.Send(InputEvent.Press(centre));
        game.Wait(1);   // with a mouse, many players drag slowly
        Input.Send(InputEvent.Move(centre + new Vector2(x, y)));
        Input.Send(InputEvent.Release(centre + new Vector2(x, y)));
        game.Wait(1);

        Assert.That(GridMovement.instance!.transform.yaw, Is.EqualTo(yaw));
        Assert.That(game.Find<Camera>("Main Camera").transform.localAngles.X, Is.EqualTo(pitch));
    }

    [Test]
    public void SwipeHasNoEffectIfAPanelOpensMeanwhile()
    {
        TestGame game = TestGame.InCorridor("");
        Vector2 centre = Screen.size / 2;
        Input.Send(InputEvent.Press(centre));
        game.Key("Escape");
        game.Wait(1);
        Input.Send(InputEvent.Move(centre + new Vector2(300, 0)));
        Input.Send(InputEvent.Release(centre + new Vector2(300, 0)));
        game.Wait(1);
        game.Key("Escape");
        game.Settle();
        Assert.That(GridMovement.instance!.transform.yaw, Is.EqualTo(90));
    }

    [Test]
    public void DragBesideTheLargeMapDoesNotTurnTheParty()
    {
        TestGame game = TestGame.InCorridor("", level: "level1");
        game.Tap("minimapSmallContainer");
        game.Settle();
        Vector2 point = new(6, Screen.size.Y / 2);
        Input.Send(InputEvent.Press(point));
        Input.Send(InputEvent.Move(point + new Vector2(300, 0)));
        Input.Send(InputEvent.Release(point + new Vector2(300, 0)));
        game.Wait(1);
        Assert.That(GridMovement.instance!.transform.yaw, Is.EqualTo(90));
    }

    /// <summary>Players press the next key before a step has ended.</summary>
    [Test]
    public void KeyPressedDuringAStepTakesEffectAfterIt()
    {
        TestGame game = TestGame.InCorridor("");
        game.Key("W");
        game.Wait(0.1f);
        game.Key("E");
        game.Settle();
        Assert.That((Cell.At(GridMovement.instance!.transform.position), GridMovement.instance.transform.yaw), Is.EqualTo((new Cell(2, 1), 180f)));
    }

    /// <summary>Arrow keys repeat while they are held.</summary>
    [Test]
    public void PartyStopsAfterTheStepInWhichAnArrowKeyIsReleased()
    {
        TestGame game = TestGame.InCorridor("");
        for (int i = 0; i < 2; i++)
        {
            Input.Send(InputEvent.KeyDown("Up"));
            game.Wait(0.1f);
        }
        Input.Send(InputEvent.KeyUp("Up"));
        game.Settle();
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(2, 1)));
    }
}
