using Clicker = MinigameClicker.GameManager;

namespace Game.Tests;

/// <summary>From the main game to the clicker game and back, with the pointer only.</summary>
public class ExpeditionTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    [SetUp]
    public void UnlockTheClickerGame()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        Rest();
        Assert.That(GameManager.instance!.isMinigameClickerUnlocked, Is.False, "The clicker game must stay locked below hero level 5.");
        Party.player1!.level = 5;
        Rest();
        game.Tap("OK");
        game.Settle();
    }

    void Rest()
    {
        RestPanelManagerUi.instance!.OpenRestPanel();
        game.Settle();
        game.Tap("restButton");
        game.Wait(5);
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    static int Chests => Enumerable.Range(50550, 7).Sum(Bag.inventory.GetItemCount);

    void OpenExpeditions()
    {
        game.Tap("menuButton");
        game.Settle();
        game.Tap("Expeditions");
        game.Settle();
    }

    void CollectChests()
    {
        OpenExpeditions();
        foreach (int level in new[] { 5, 10, 20 })
            game.Tap($"MinigameRewardChest_{level}");
        game.Tap("closeButton");
        game.Settle();
    }

    /// <summary>Renames the button first, because the buttons of all rows have the same name.</summary>
    void Press(Button button)
    {
        button.gameObject.name = "this one";
        game.Tap("this one");
        button.gameObject.name = "that one";
    }

    /// <summary>The game continues at level 9, and the enemy of level 10 is an elite.</summary>
    [Test]
    public void TenLevelsGiveTwoChestsOnce()
    {
        MinigameClicker.SaveManager.Save(
            new() { currentLevel = 9, maximumLevelReached = 8, goldAmount = 8000, companionLevels = { [0] = 20, [1] = 60 } });
        GridMovement.instance!.Place(new Cell(3, 11).Centre, 180);
        Vector3 position = GridMovement.instance.transform.position;
        OpenExpeditions();
        game.Tap("Start");
        game.Wait(1);
        game.Tap("Take it");
        game.Wait(0.5f);

        MinigameClicker.CompanionUI[] rows = [.. World.FindAll<MinigameClicker.CompanionUI>()];
        Press(rows[2].levelUpButton);
        Press(rows[1].upgradeButton);
        game.Settle();
        Press(World.FindFirst<MinigameClicker.SkillUI>()!.buyButton);
        Assert.That((rows[2].companion.level, rows[1].companion.activatedSkills.Count), Is.EqualTo((1, 1)));
        game.Key("Escape");
        game.Settle();
        for (int tap = 0; Clicker.instance!.maximumLevelReached < 10; tap++)
        {
            Assert.That(tap, Is.LessThan(1000));
            if (Clicker.instance.IsCurrentLevelCleared)
                game.Tap("nextLevelButton");
            else if (Clicker.instance.currentEnemy is { isDead: false } enemy && game.CanTouch(enemy.gameObject))
                game.Key("Space");
            game.Wait(0.15f);
        }
        game.Tap("menuSettingsButtonGO");
        game.Settle();
        game.Tap("Back to your party");
        game.Wait(1);
        Assert.That((World.sceneName, GridMovement.instance!.transform.position), Is.EqualTo(("level1", position)));

        CollectChests();
        Assert.That(Chests, Is.EqualTo(2));
        CollectChests();
        Assert.That(Chests, Is.EqualTo(2));

        Assert.That(GameManager.instance!.SaveAndContinue());
        game = TestGame.In("mainMenu");
        game.Settle();
        game.Tap("Continue");
        game.Settle();
        CollectChests();
        Assert.That(Chests, Is.EqualTo(2));
    }

    [Test]
    public void ClickerGameStartsOnlyAfterSaving()
    {
        DataFolder.Current.WriteText("savedGameV2.data.new/blocked", "");   // a folder in place of the temporary save file
        OpenExpeditions();
        game.Tap("Start");
        game.Settle();
        Assert.That(World.sceneName, Is.EqualTo("level1"));
    }
}
