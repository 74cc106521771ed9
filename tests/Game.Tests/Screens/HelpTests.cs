namespace Game.Tests;

public class HelpTests
{
    /// <summary>Each button on the page "Stuck?" opens its panel and closes the page.</summary>
    [TestCase("How to play",              "How to play")]
    [TestCase("Quests",                   "Quests")]
    [TestCase("Rest",                     "Rest now")]
    [TestCase("When fights are too hard", "Nobody strikes back from the floor")]
    public void HelpButtonsOpenTheirPanels(string button, string message)
    {
        var game = TestGame.InCorridor("");
        GameManager.instance!.tutorialData.CompleteFirstLevel();
        game.Tap("menuButton");
        game.Settle();
        game.Tap("Stuck?");
        game.Settle();

        game.Tap(button);

        game.Expect(message);
        game.ExpectNot("Most troubles shrink");
        game.Key("Escape");
        game.Settle();
        Assert.That(GameTime.scale, Is.EqualTo(1), "The game must not stay paused.");
    }
}
