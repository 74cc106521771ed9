namespace Game.Tests;

public class PauseTests
{
    const string Foe = """
        <WalkingEnemy name="foe" at="6 1" yaw="90"><Foe kind="CultistFire"/></WalkingEnemy><CombatStage name="CombatArea_1" at="1 1"/>
        """;

    static bool DoesTimePass(TestGame game)
    {
        double timeBefore = GameTime.now;
        game.Wait(0.5f);
        return GameTime.now > timeBefore;
    }

    /// <summary>Time stops only after the current step.</summary>
    [Test]
    public void TheMenuWaitsForTheEndOfAStep()
    {
        var game = TestGame.InCorridor("");
        game.Key("W");
        game.Tap("menuButton");
        game.Wait(1);
        Assert.That((Cell.At(GridMovement.instance!.transform.position), GridMovement.instance.IsMoving), Is.EqualTo((new Cell(2, 1), false)));
        Assert.That(DoesTimePass(game), Is.False);
    }

    [Test]
    public void TimeContinuesHoweverAPanelIsClosed(
        [Values("menuButton", "menuButton/Fight log", "playerUi1")] string buttons, [Values("Escape", "closeButton", "a fight")] string end)
    {
        var game = TestGame.InCorridor(Foe);
        foreach (string button in buttons.Split('/'))
        {
            game.Tap(button);
            game.Settle();
        }
        Assert.That(DoesTimePass(game), Is.False);

        if (end == "Escape")
            game.Key("Escape");
        else if (end == "closeButton")
            game.Tap("closeButton");
        else
            CombatManagerUi.instance!.CombatTriggerFromEnemyDistance(game.Find<WalkingEnemy>("foe"), CombatManagerUi.CombatStartType.NoAdvantage);
        game.Settle();

        Assert.That(DoesTimePass(game));
    }

    [Test]
    public void PageReactsWhileTheMenuBehindItFadesOut()
    {
        var game = TestGame.InCorridor("");
        game.Tap("menuButton");
        game.Settle();
        game.Tap("Fight log");
        game.Key("Escape");
        game.Settle();
        Assert.That(DoesTimePass(game), "The page must be closed.");
    }

    /// <summary>Time passes behind these panels, so an enemy that has just woken up can attack.</summary>
    [TestCase("Trials")]
    [TestCase("Rest/foodAmountText")]
    public void NoPanelCoversAFightThatBegins(string buttons)
    {
        var game = TestGame.InCorridor(Foe);
        GameManager.instance!.tutorialData.SetAllCompleted();
        game.Key("Escape");
        foreach (string button in buttons.Split('/'))
        {
            game.Settle();
            game.Tap(button);
        }
        game.Find<WalkingEnemy>("foe").StartCombat(CombatManagerUi.CombatStartType.NoAdvantage);
        game.Settle();
        Assert.That(Runtime.Current.Interface.HitAt(Screen.size / 2), Is.Null);
    }
}
