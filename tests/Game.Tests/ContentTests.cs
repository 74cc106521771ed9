namespace Game.Tests;

public class ContentTests
{
    [TestCase("item", "9001", "9")]
    [TestCase("lesson", "Skills", "Skils")]
    [TestCase("flag", "isShopUnlocked", "isShopUnloked")]
    [TestCase("tag", "spikeTrap", "spikeTrp")]
    public void ContentCheckFindsMisspeltNames(string kind, string name, string misspelling)
    {
        var names = new Dictionary<string, Func<string, string?>>();
        GameNames.AddTo(names);
        Assert.That(names[kind](name), Is.Null);
        Assert.That(names[kind](misspelling), Is.Not.Null);
    }

    [Test]
    public void TestCorridorContainsThePartyAndTheGivenObjects()
    {
        var game = TestGame.InCorridor("""<Group name="chest" component="BoxCollider" at="3 1" height="2"/>""");
        game.Tap("chest");
        Assert.That(game.Find<Collider>("chest").transform.position, Is.EqualTo(new Vector3(18, 2, -6)));
    }
}
