namespace Game.Tests;

public class CollectibleTests
{
    const int Mushroom = 1000;

    [Test]
    public void AMushroomGrowsBack()
    {
        TestGame game = TestGame.InCorridor("""<Mushrooms name="mushrooms" at="1 1" wall="E" secondsBetweenCollectible="60"/>""");
        game.Frames(2);
        int Found() => GameManager.instance!.inventoryManager.inventory.GetItemCount(Mushroom);

        game.Tap("mushrooms");
        game.Tap("mushrooms");
        game.Expect("It comes back when nobody is looking.");
        Assert.That((Found(), World.Find("thing")), Is.EqualTo((1, (GameObject?)null)));

        game.Wait(61);
        Assert.That(World.Find("thing"), Is.Not.Null);
        game.Tap("mushrooms");
        Assert.That(Found(), Is.EqualTo(2));
    }

    [TestCase("""<Mushrooms name="find" at="3 1"/>""")]
    [TestCase("""<Jar name="find" at="3 1"/>""")]
    [TestCase("""<Lever name="find" at="3 1" wall="N"/>""")]
    public void WhoReachesTooFarIsTold(string find)
    {
        TestGame game = TestGame.InCorridor(find);
        game.Frames(2);
        game.Tap("find");
        game.Expect("Come closer");
    }
}
