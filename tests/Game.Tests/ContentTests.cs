namespace Game.Tests;

public class ContentTests
{
    [Test]
    public void TheCheckKnowsWhichItemsExist()
    {
        var names = new Dictionary<string, Func<string, string?>>();
        GameNames.AddTo(names);
        Assert.That(names["item"]("9001"), Is.Null, "the key of the first locked door");
        Assert.That(names["item"]("9"), Is.Not.Null);
    }

    [Test]
    public void ACorridorHoldsAPartyAndWhatATestPutsThere()
    {
        var game = TestGame.InCorridor("""<Group name="chest" component="BoxVolume" at="3 1" height="2"/>""");
        game.Tap("chest");
        Assert.That(game.Find<Volume>("chest").transform.position, Is.EqualTo(new Vector3(18, 2, -6)));
    }
}
