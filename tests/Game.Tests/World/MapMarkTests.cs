namespace Game.Tests;

public class MapMarkTests
{
    [Test]
    public void ASignStandsWhereThePartyStoodUntilItIsPressedAgain()
    {
        var game = TestGame.In("level3");
        game.Tap("compass");
        game.Tap("markFlag");
        game.Tap("markStar");   // takes the place of the flag
        MinimapManager map = MinimapManager.instance!;
        Assert.That(map.Marks.Select(mark => (mark.i, Cell.At(new(mark.x, 0, mark.z)))), Is.EqualTo(new[] { ("Signs/star", new Cell(6, 12)) }));

        game.Tap("markStar");
        Assert.That(map.Marks, Is.Empty);
    }
}
