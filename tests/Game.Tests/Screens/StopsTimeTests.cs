namespace Game.Tests;

public class StopsTimeTests
{
    [Test]
    public void TheWorldStandsStillWhileAPanelIsOpenHoweverItCloses()
    {
        var game = TestGame.InCorridor("");
        game.Key("W");
        game.Tap("menuButton");
        game.Wait(1);
        Assert.That((Cell.At(GridMovement.instance!.transform.position), GridMovement.instance.IsMoving), Is.EqualTo((new Cell(2, 1), false)));

        double then = GameTime.now;
        game.Wait(1);
        Assert.That(GameTime.now, Is.EqualTo(then));

        World.Find("menuPanelGo")!.SetActive(false);   // whoever does it
        game.Wait(1);
        Assert.That(GameTime.now, Is.GreaterThan(then + 0.9));
    }
}
