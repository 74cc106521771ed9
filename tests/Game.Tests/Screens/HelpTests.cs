namespace Game.Tests;

public class HelpTests
{
    /// <summary>Each button on the page "Help" opens its panel and closes the page.</summary>
    [TestCase("How to play",              "How to play")]
    [TestCase("Quests",                   "Quests")]
    [TestCase("Rest",                     "Rest now")]
    [TestCase("If fights are too hard", "Defeat one enemy after the other.")]
    public void HelpButtonsOpenTheirPanels(string button, string message)
    {
        var game = TestGame.InCorridor("");
        GameManager.instance!.tutorialData.CompleteFirstLevel();
        game.Tap("menuButton");
        game.Settle();
        game.Tap("Help");
        game.Settle();

        game.Tap(button);

        game.Expect(message);
        game.ExpectNot("Read how to play, look at your quests, or rest.");
        game.Key("Escape");
        game.Settle();
        Assert.That(GameTime.scale, Is.EqualTo(1), "The game must not stay paused.");
    }
}
