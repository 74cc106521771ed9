namespace Game.Tests;

public class DialogTests
{
    static List<int> HeardDialogs => DialogsManager.triggeredDialogs;
    static bool IsStarted(int quest) => GameManager.instance!.sideQuestManager.GetById(quest)!.isStarted;

    static TestGame StartDialog()
    {
        var game = TestGame.InCorridor("""<DialogTrigger name="view" at="2 1" dialogId="8"/><DialogTrigger name="again" at="3 1" dialogId="8"/>""");
        game.Key("W");
        game.Wait(0.6f);
        return game;
    }

    [Test]
    public void GameTimeStopsDuringADialog()
    {
        TestGame game = StartDialog();
        game.Expect("The village.");
        Assert.That(GameTime.stoppedBy, Is.Not.Empty);

        game.Tap("dialogPanel");
        game.Tap("dialogPanel");   // a double click doesn't skip a line
        game.Settle();
        game.Expect("No smoke from the chimneys.");
        game.Key("Up");   // one step too many; Enter must not skip the dialog now
        for (int row = 3; row <= 6; row++)
        {
            game.Key(row % 2 == 0 ? "Enter" : "Space");
            game.Settle();
        }
        Assert.That(HeardDialogs, Is.Empty, "A dialog must not count as heard before its last line.");

        game.Key("Enter");
        game.Settle();
        Assert.That((HeardDialogs.Single(), GameTime.stoppedBy.Count), Is.EqualTo((8, 0)));
        game.Key("W");
        game.Wait(1);
        game.ExpectNot("The village.");
    }

    [TestCase(false)]
    [TestCase(true)]
    public void PartyDoesNotMoveDuringADialog(bool isHeld)
    {
        var game = TestGame.InCorridor("""<DialogTrigger name="view" at="2 1" dialogId="8"/>""");
        game.Key("W");
        game.Wait(0.1f);
        Input.Send(InputEvent.KeyDown("W"));
        if (!isHeld)
            Input.Send(InputEvent.KeyUp("W"));
        game.Wait(1);
        game.Expect("The village.");
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(2, 1)));
    }

    [Test]
    public void PartyTurnsToTheSubjectOfADialog()
    {
        var game = TestGame.InCorridor("""<Group name="village" at="1 1"/><DialogTrigger name="view" at="2 1" dialogId="8" lookAt="village"/>""");
        game.Key("W");
        game.Wait(2);
        game.Expect("The village.");
        Assert.That(GridMovement.instance!.transform.yaw, Is.EqualTo(270));
    }

    [Test]
    public void SkippedDialogStillHasItsEffects()
    {
        TestGame game = StartDialog();
        game.Key("Escape");
        game.Settle();
        Assert.That((IsStarted(9), GameTime.stoppedBy.Count), Is.EqualTo((true, 0)));
    }

    [Test]
    public void TappedObjectStartsItsDialogEveryTime()
    {
        var game = TestGame.InCorridor("""
            <Group name="ham" component="DecorationClick BoxCollider" size="2 4 1" at="2 1" dialogId="19"/>
            """);
        for (int time = 1; time <= 2; time++)
        {
            game.Tap("ham");
            game.Expect("Strictly speaking");
            game.Key("Enter");
            game.Settle();
        }
        Assert.That(HeardDialogs, Is.EqualTo(new[] { 19, 19 }));
        DialogsManagerUi.instance!.OpenDialogPanel(99);
        game.Wait(0.1f);
        Assert.That(GameTime.stoppedBy, Is.Empty, "An unknown dialog must not stop the game.");
    }
}
