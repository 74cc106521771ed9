namespace Game.Tests;

public class HelpTests
{
    /// <summary>Each way out of "Stuck?" leads somewhere, and the page is gone by then.</summary>
    [TestCase("How to play",              "How to play")]
    [TestCase("Quests",                   "Quests")]
    [TestCase("Rest",                     "Rest now")]
    [TestCase("When fights are too hard", "Nobody strikes back from the floor")]
    public void WhoeverIsStuckFindsAWay(string way, string words)
    {
        var game = TestGame.InCorridor("");
        GameManager.instance!.tutorialData.LeaveChapelBehind();
        game.Tap("menuButton");
        game.Settle();
        game.Tap("Stuck?");
        game.Settle();

        game.Tap(way);

        game.Expect(words);
        game.ExpectNot("Most troubles shrink");
        game.Key("Escape");
        game.Settle();
        Assert.That(GameTime.scale, Is.EqualTo(1), "the world goes on");
    }
}
