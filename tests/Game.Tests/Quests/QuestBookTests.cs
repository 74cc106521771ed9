namespace Game.Tests;

public class QuestBookTests
{
    const int UnconsciousMan = 2, Heirloom = 14, Wine = 11, Poppies = 13;
    const int Sword = 50, GhostshardRune = 9005, WineBottle = 9008, RedPoppy = 20002;

    TestGame game;

    static SideQuestManager Quests => GameManager.instance!.sideQuestManager;
    static SideQuest Quest(int id) => Quests.GetById(id)!;

    [SetUp]
    public void EnterTheCorridor() => game = TestGame.InCorridor("");

    void OpenNpcQuests(params int[] quests)
    {
        SideQuestManagerUi.instance!.OpenNpcSideQuestsPanel("Fennick", [.. quests.Select(Quest)]);
        game.Settle();
    }

    [Test]
    public void QuestOfAnNpcIsAcceptedCompletedAndRewardedOnce()
    {
        OpenNpcQuests(Wine);
        game.Tap("acceptQuestButtonGo");
        game.Settle();
        game.Expect("In progress");
        Bag.AddItemById(WineBottle, 7);
        game.Wait(1.1f);

        game.Tap("collectRewardButtonGo");
        game.Settle();

        Assert.That((Bag.inventory.GetItemCount(WineBottle), Bag.inventory.GetItemCount(GhostshardRune)), Is.EqualTo((1, 1)));
        Assert.That(Party.player1.xp, Is.EqualTo(650));
        Assert.That(GameManager.instance!.trackedQuestIds, Is.Empty);
        SideQuestManagerUi.instance!.NpcSideQuestsCollectReward();
        Assert.That(Bag.inventory.GetItemCount(GhostshardRune), Is.EqualTo(1));
    }

    /// <summary>Otherwise the party would lose the key for the quest, or the reward. The collected items must stay in the bag.</summary>
    [Test]
    public void FullBagPreventsAcceptingAndCompletingAQuest()
    {
        Bag.AddItemById(WineBottle, 6);
        while (Bag.GetEmptySpaceCount() > 0)
            Bag.AddItem(ItemManager.Catalogue.GetItemById(Sword)!, chatMessage: false);
        OpenNpcQuests(Heirloom);
        game.Tap("acceptQuestButtonGo");
        game.Settle();
        Assert.That(Quest(Heirloom).isStarted, Is.False);
        game.Key("Escape");
        game.Settle();

        Quests.StartQuest(Wine);
        Assert.That(Quests.CollectReward(Quest(Wine)), Is.False);
        Assert.That((Quest(Wine).isCompleted, Bag.inventory.GetItemCount(WineBottle)), Is.EqualTo((false, 6)));
    }

    [Test]
    public void RewardIsGivenByTheNpcWhoOffersTheQuest()
    {
        Bag.AddItemById(RedPoppy, 12);
        Quests.StartQuest(Poppies);
        SideQuestManagerUi.instance!.OpenSideQuestsPanelForLog();
        game.Settle();
        game.Expect("Return to get your reward.");
        game.Key("Escape");
        game.Settle();

        OpenNpcQuests(Wine);   // at another character's page, the tracker must not offer the reward
        game.Tap("QuestTrackerElement");
        game.Settle();
        game.Expect("Return to get your reward.");
        game.Key("Escape");
        game.Settle();

        OpenNpcQuests(Poppies);
        game.Tap("collectRewardButtonGo");
        game.Settle();
        game.Expect("Available again in 13:59");
    }

    /// <summary>The quest log shows a completed step with its result. The tracker shows the current step.</summary>
    [Test]
    public void QuestLogAndTrackerFollowTheSteps()
    {
        Quests.StartQuest(1);
        game.Settle();
        game.Expect("The Chapel (0/5)");
        GameEvents.Raise(new Opened("Door_Level1_2"));
        game.Settle();
        game.Expect("The Chapel (4/5)");
        game.Expect("Find the way out, through the kitchen.");
        game.Tap("Find the way out, through the kitchen.");
        game.Settle();
        game.Expect("It fits. Behind the door");
        game.Tap("pinButton");
        game.Key("Escape");
        game.Settle();
        game.ExpectNot("The Chapel (4/5)");
    }

    /// <summary>Besides the main quest there is room for two others.</summary>
    [Test]
    public void TrackerShowsTheQuestsWithTheLatestProgress()
    {
        foreach (int quest in (int[])[1, Wine, Poppies, Heirloom])
            Quests.StartQuest(quest);
        game.Settle();
        game.Expect("The Chapel (0/5)");
        game.Expect("Red Poppy (0 / 12)");
        game.ExpectNot("(0 / 6)");
        game.Expect("1 more");

        Bag.AddItemById(WineBottle);
        game.Settle();
        game.Expect("The Chapel (0/5)");
        game.Expect("(1 / 6)");
        game.ExpectNot("Red Poppy (0 / 12)");
    }

    /// <summary>The runes belong to a later step of a quest that is still at its first step.</summary>
    [Test]
    public void TrackerIgnoresItemsOfLaterSteps()
    {
        foreach (int quest in (int[])[SideQuestManager.ArcaneBox, Wine, Poppies, Heirloom])
            Quests.StartQuest(quest);
        game.Settle();
        string[] shown = ShownQuests();
        Bag.AddItemById(TierUpgrade.TierUpgradeRune);
        game.Settle();
        Assert.That(ShownQuests(), Is.EqualTo(shown));
    }

    /// <summary>On the way to the last gate, no other quest of the main story is left, and daily quests may have changed later.</summary>
    [Test]
    public void TrackerNamesTheLastGoalOfTheMainStory()
    {
        Quests.StartQuest(SideQuestManager.VeilOfThePast);
        foreach (int quest in (int[])[Poppies, Heirloom, Wine])
            Quests.StartQuest(quest);
        foreach (int goal in (int[])[1, 2, 3, 4, 5, 6, 7, 8, 10])
            Quests.SetGoalToReached(SideQuestManager.VeilOfThePast, goal);
        Bag.AddItemById(RedPoppy);
        game.Settle();
        game.Expect("Veil of the Past");
        game.ExpectNot("Stand before the last gate.");

        Quests.SetGoalToReached(SideQuestManager.VeilOfThePast, 9);
        game.Settle();
        game.Expect("Stand before the last gate.");
    }

    [Test]
    public void TrackerFollowsQuestItemsThatAreStored()
    {
        Quests.StartQuest(Poppies);
        Bag.AddItemById(20002, 12);
        game.Expect("A reward is waiting.");
        StorageChestManager.instance!.OpenStorageChestPanel();
        game.Settle();
        game.Tap("BagSlot0");
        game.Tap("BagSlot0");
        game.Key("Escape");
        game.Expect("Red Poppy (0 / 12)");
    }

    /// <summary>Three of five quests are shown. Six loot messages leave just enough room for these three.</summary>
    [Test]
    public void LootMessagesNeverCutOffAQuest()
    {
        const float Gap = 10;
        foreach (int quest in (int[])[1, UnconsciousMan, Wine, Poppies, Heirloom])
            Quests.StartQuest(quest);
        SideQuestManagerUi.instance!.ChangeQuestTrackerScale(1);
        for (int i = 0; i < 6; i++)
            LootOverlayManager.instance!.ShowLoot(ItemManager.Catalogue.GetItemById(Sword)!, 1);
        game.Frames(2);
        float[] heights = [.. World.FindAll<QuestTrackerElementUi>().Select(entry => entry.Get<Widget>()!.currentSize.Y)];
        Assert.That(heights, Has.Length.EqualTo(3));
        Assert.That(SideQuestManagerUi.instance.questTrackerList.currentSize.Y, Is.EqualTo(heights.Sum() + 2 * Gap));
    }

    [Test]
    public void TrackerShowsTheSameQuestsAfterLoading()
    {
        using var folder = new EmptyDataFolder();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        foreach (int quest in (int[])[1, UnconsciousMan, Wine, Poppies])
        {
            Quests.StartQuest(quest);
            game.Settle();
        }
        Quests.SetGoalToReached(UnconsciousMan, 1);
        game.Settle();
        string[] shown = ShownQuests();
        GameManager.instance!.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();

        Assert.That(ShownQuests(), Is.EqualTo(shown));
    }

    static string[] ShownQuests() => [.. World.FindAll<QuestTrackerElementUi>().Select(entry => entry.nameText.text)];

    [Test]
    public void DaysNeverBecomeNegativeAfterAWrongClock()
    {
        using var folder = new EmptyDataFolder();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        SaveManager.GetCurrentSaveFile()!.firstProfileStart = Clock.LocalNow.AddYears(1);
        Quests.StartQuest(Wine);
        Assert.That(QuestJournal.Write(Quest(Wine)), Does.Contain("Day 1,"));
    }

    [Test]
    public void TrackerFollowsTheLanguage()
    {
        Quests.StartQuest(Poppies);
        game.Settle();
        game.Expect("Red Poppy");
        try
        {
            Texts.language = "German";
            game.Settle();
            game.Expect("Klatschmohn");
        }
        finally
        {
            Texts.language = Texts.Fallback;
        }
    }
}
