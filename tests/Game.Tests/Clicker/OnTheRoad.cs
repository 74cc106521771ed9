namespace Game.Tests;

using MinigameClicker;

/// <summary>Tests that walk the road of eighty places. Each begins without a save.</summary>
public abstract class OnTheRoad
{
    EmptyDataFolder emptyFolder;
    private protected TestGame game;

    protected static GameManager Road => GameManager.instance!;

    [SetUp]
    public void EmptyFolder() => emptyFolder = new();

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    protected void Continue(SaveData save)
    {
        SaveManager.Save(save);
        game = TestGame.In("minigameClicker");
        game.Wait(0.5f);
    }
}
