namespace Game.Tests;

using MinigameClicker;

public class RebirthTests : ClickerFixture
{
    [Test]
    public void RebirthResetsProgressAndGivesLifeStones()
    {
        Continue(new()
        {
            maximumLevelReached = 45, currentLevel = 44, goldAmount = 1000, runeAmount = 20, gemAmount = 7, lifeStoneOwned = 1, rebirthCount = 1,
            companionLevels = { [0] = 1260, [1] = 2500 }, companionActivatedSkills = { [0] = [2] },
        });
        game.Tap("Take it");
        game.Wait(0.5f);
        game.Tap("menuRebirthButton");
        game.Wait(0.5f);
        game.Tap("Start again");
        game.Expect("You still have unopened chests.");   // the party's reward chests for the first forty levels
        game.Tap("questionPopupYesButton");
        game.Expect("with 3 new life stones");

        SaveData saved = SaveManager.Load();
        Assert.That((saved.lifeStoneOwned, saved.rebirthCount, saved.currentLevel, saved.maximumLevelReached), Is.EqualTo((4, 2, 1, 0)));
        Assert.That((saved.goldAmount, saved.runeAmount, saved.gemAmount), Is.EqualTo((0, 0, 7)));
        Assert.That(Clicker.rebirthManager.GetCompanionLevelSum(), Is.EqualTo(1));
        Assert.That(Clicker.GetClickDamage(), Is.EqualTo(1.2), "Each life stone must add 5% damage.");

        game.Wait(2);
        game.Key("Enter");
        game.Wait(0.5f);
        game.Tap("menuRebirthButton");
        game.Wait(0.5f);
        game.Tap("Start again");
        game.Expect("gives you 0 life stones");
        game.Key("Escape");
        Assert.That(Clicker.rebirthManager.rebirthCount, Is.EqualTo(2), "A rebirth without life stones must ask first.");
    }

    /// <summary>The gold in it depends on the old level, and would buy almost everybody at level 1.</summary>
    [Test]
    public void RebirthLosesAChestThatIsStillOnTheGround()
    {
        Continue(new() { maximumLevelReached = 1, currentLevel = 2, rebirthCount = 1 });
        game.Tap("Take it");
        game.Wait(0.5f);
        Clicker.drops.ShowChestDrop(new());
        Assert.That(RebirthManager.IsAnyChestWaiting(), "The player must be warned.");
        Clicker.rebirthManager.Rebirth();
        Assert.That(World.Find("dropButton"), Is.Null);
    }
}
