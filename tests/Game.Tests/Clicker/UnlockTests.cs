namespace Game.Tests;

using MinigameClicker;
using static MinigameClicker.ClickerMenu;

/// <summary>The menus of the clicker game are unlocked one after the other.</summary>
public class UnlockTests : ClickerFixture
{
    static FeaturesUnlockManager Unlocks => Clicker.featuresUnlockManager;

    [Test]
    public void ProgressUnlocksMenus()
    {
        (SaveData save, ClickerMenu[] unlocked)[] saves =
        [
            (new() { maximumLevelReached = 2 }, []),
            (new() { maximumLevelReached = 3 }, [DailyQuests]),
            (new() { maximumLevelReached = 15 }, [DailyQuests, GemShop]),
            (new() { maximumLevelReached = 40 }, [DailyQuests, GemShop, Rebirth]),
            (new() { allTimeChestAmount = 1 }, [Rewards]),
            (new() { allTimeKeyAmount = 1 }, [Rewards]),
            (new() { companionLevels = { [0] = 6 }, companionActivatedSkills = { [0] = [2001] } }, [Spells]),
            (new() { companionLevels = { [0] = 6 }, companionActivatedSkills = { [0] = [3102] } }, [Crafting]),
            (new() { rebirthCount = 1 }, [Crafting, Spells, Rewards, DailyQuests, GemShop, Rebirth]),
        ];
        foreach (var (save, unlocked) in saves)
        {
            Continue(save);
            Assert.That(Enum.GetValues<ClickerMenu>().Where(Unlocks.IsUnlocked),
                Is.EquivalentTo(unlocked.Concat([Companions, Town, Achievements, Settings])));
        }
    }

    [Test]
    public void HintIsShownOnce()
    {
        Continue(new());
        game.Tap("Take it");
        Unlocks.UnlockSpellsMenu();
        game.Wait(0.5f);
        game.Expect("One of your companions has learned a spell.");
        game.Tap("OK");
        Unlocks.UnlockSpellsMenu();
        game.Wait(0.5f);
        Assert.That(World.Find("tutorialPanelGO"), Is.Null);
    }

    [Test]
    public void SteadyClicksCloseAHintAfterAMoment()
    {
        Continue(new());
        game.Tap("Take it");
        game.Settle();
        game.Tap("640,360");
        Unlocks.UnlockSpellsMenu();
        game.Wait(0.25f);
        int clicks = 0;
        while (game.Sees("OK") && clicks < 20)
        {
            game.Tap("OK");
            game.Wait(0.25f);
            clicks++;
        }
        Assert.That(clicks, Is.InRange(5, 15));
    }

    [Test]
    public void ReachingLevelsUnlocksMenus()
    {
        Continue(new() { maximumLevelReached = 2, currentLevel = 3 });
        game.Tap("Take it");
        game.Wait(1);
        DailyQuest lockedQuest = Clicker.dailyQuestManager.currentDailyQuest!;
        Clicker.LevelClearedAtTheFirstTime();
        Clicker.GoToNextLevel();
        game.Wait(0.5f);
        game.Expect("Click the scroll in the menu to see three quests.");
        game.Tap("OK");
        Assert.That(Unlocks.IsUnlocked(DailyQuests));
        Assert.That(Clicker.dailyQuestManager.currentDailyQuest, Is.Not.EqualTo(lockedQuest));

        Clicker.GoToLevel(Unlocks.rebirthMenuUnlockedAtLevel);
        Clicker.LevelClearedAtTheFirstTime();
        game.Wait(0.5f);
        game.Expect("You can now start again at the first level.");
        Assert.That(Unlocks.IsUnlocked(Rebirth));
    }

    [TestCase(true, "geese", "geese", true)]
    [TestCase(true, "geese", "goose", false)]
    [TestCase(false, "geese", "geese", false)]
    [TestCase(true, "", "", false)]
    public void OnlyDevelopersWhoKnowTheCodeGetTheirPanel(bool isDeveloping, string code, string typed, bool isVisible)
    {
        DataFolder.Current.WriteText("online.json", $$"""{"roadDeveloperCode":"{{code}}"}""");
        Pell2.GameManager.isDeveloping = isDeveloping;
        try
        {
            Continue(new());
        }
        finally
        {
            Pell2.GameManager.isDeveloping = false;
        }
        game.Tap("Take it");
        game.Wait(0.5f);
        game.Tap("menuSettingsButtonGO");
        game.Wait(0.5f);
        if (World.Find("developerCodeField") != null)
        {
            game.Tap("developerCodeField");
            game.Type(typed);
        }
        Assert.That(World.Find("menuDevButtonGO") != null, Is.EqualTo(isVisible));
    }
}
