namespace Game.Tests;

public class LoadingTests
{
    /// <summary>Lighting a new level may take some seconds. The party must not be attacked or miss a message in the meantime.</summary>
    [Test]
    public void GameTimeStopsUntilTheLevelIsVisible()
    {
        TestGame game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        float readyFraction = 0.5f;
        Runtime.Current.Scenes.readyFraction = () => readyFraction;
        GameManager.instance!.LevelChangeFromPlayerMovement("level2", "");
        game.Frames(5);
        double timeBefore = GameTime.now;
        game.Frames(600);
        Assert.That(World.sceneName, Is.EqualTo("level2"));
        Assert.That(GameTime.now, Is.EqualTo(timeBefore));
        Assert.That(Gui.newsGo.activeSelf, Is.False, "The level's name must not be shown behind the loading screen.");

        readyFraction = 1;
        game.Frames(30);
        Assert.That(GameTime.now, Is.GreaterThan(timeBefore));
        Assert.That((SceneLoadManager.instance!.loadingPanelGo.activeSelf, Gui.newsGo.activeSelf), Is.EqualTo((false, true)));
    }

    /// <summary>The saved data of the level is damaged. The party must not get stuck, and the last good save file must not be overwritten.</summary>
    [Test]
    public void LevelThatCannotBeLoadedReturnsThePartyToThePreviousOne()
    {
        using var folder = new EmptyDataFolder();
        TestGame game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        SaveManager.GetCurrentSaveFile()!.levelData["level2"] = new() { minimapElementsDiscovered = [null!] };
        GameManager.instance!.LevelChangeFromPlayerMovement("level2", "");
        Assert.Throws<PlayException>(() => game.Settle(), "The error must be logged.");
        game.Expect("This place can't be loaded.");
        game.Settle();
        game.Tap("OK");
        game.Settle();
        game.Tap("continueButton");
        game.Settle();
        Assert.That((World.sceneName, GameManager.IsLevelChanging), Is.EqualTo(("level1", false)));
    }

    [Test]
    public void ViewDistanceDependsOnTheLevel()
    {
        TestGame game = TestGame.In("level2");
        float forestDistance = Camera.Main!.farClip;
        GameManager.instance!.TeleportToLevel("levelCirrane");
        game.Settle();
        Assert.That(Camera.Main!.farClip, Is.GreaterThan(forestDistance));
    }
}
