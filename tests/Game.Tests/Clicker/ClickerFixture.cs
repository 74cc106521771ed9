namespace Game.Tests;

using MinigameClicker;

/// <summary>Base of the tests for the clicker game. Each test begins without a save file.</summary>
public abstract class ClickerFixture
{
    EmptyDataFolder emptyFolder;
    private protected TestGame game;

    protected static GameManager Clicker => GameManager.instance!;

    [SetUp]
    public void UseAnEmptyFolder() => emptyFolder = new();

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    protected void Continue(SaveData save)
    {
        SaveManager.Save(save);
        game = TestGame.In("minigameClicker");
        game.Wait(0.5f);
    }
}
