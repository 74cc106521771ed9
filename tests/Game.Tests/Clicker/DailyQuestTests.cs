namespace Game.Tests;

using MinigameClicker;
using static MinigameClicker.DailyQuest.QuestType;

public class DailyQuestTests : ClickerFixture
{
    static DailyQuestManager Quests => Clicker.dailyQuestManager;

    void ContinueGame(DailyQuest? quest = null, int completed = 0)
    {
        DateTime now = Clock.UtcNow.ToLocalTime();
        Continue(new()
        {
            maximumLevelReached = 3, currentLevel = 4, companionLevels = { [0] = 100 }, currentDailyQuest = quest,
            currentDailyQuestStartedAt = now, currentDayStartedAt = now, questsCompletedAtCurrentDay = completed,
        });
        game.Tap("Take it");
        game.Wait(1);
    }

    [Test]
    public void DailyQuestHasThreeDifferentGoals()
    {
        ContinueGame();
        for (int i = 0; i < 300; i++)
        {
            DailyQuest quest = Quests.GetNewQuest();
            DailyQuest.QuestType[] kinds = [.. DailyQuest.goals.Select(goal => quest.TypeOf(goal))];
            Assert.That(kinds, Is.Unique.And.None.EqualTo(UPGRADE_ANY_BUILDING_TO_LEVEL));
            Assert.That(DailyQuest.goals.Select(goal => quest.Required(goal)), Has.All.GreaterThan(0));
            Assert.That(quest.minLevel, Is.AnyOf(1, 2, 3));
        }
    }

    /// <summary>Quests don't ask for bosses if the next one is far away.</summary>
    [TestCase(33, true)]
    [TestCase(36, false)]
    public void BossGoalsNeedABossNearby(int maximumLevel, bool areExpected)
    {
        ContinueGame();
        Clicker.maximumLevelReached = maximumLevel;
        var quests = Enumerable.Range(0, 300).Select(_ => Quests.GetNewQuest()).ToList();
        Assert.That(quests.Exists(quest => DailyQuest.goals.Any(goal => quest.TypeOf(goal) == KILL_BOSS)), Is.EqualTo(areExpected));
    }

    [Test]
    public void TapsAndKillsCount()
    {
        ContinueGame(new()
        {
            quest1Type = KILL_ENEMY, quest1RequiredAmount = 2, quest2Type = DEAL_TAP_DAMAGE, quest2RequiredAmount = 200,
            quest3Type = KILL_BOSS, quest3RequiredAmount = 1, minLevel = 4,
        });
        double health = Clicker.currentEnemy!.health;
        while (Clicker.currentEnemy is { isDead: false })
            game.Key("Space");
        DailyQuest quest = Quests.currentDailyQuest!;
        Assert.That((quest.quest1CollectedAmount, quest.quest3CollectedAmount), Is.EqualTo((1, 0)));
        Assert.That(quest.quest2CollectedAmount, Is.GreaterThanOrEqualTo(health));

        Clicker.maximumLevelReached = 10;
        Clicker.GoToLevel(3);
        game.Wait(2);
        while (Clicker.currentEnemy is { isDead: false })
            game.Key("Space");
        Assert.That(quest.quest1CollectedAmount, Is.EqualTo(1), "Enemies in levels below the quest's minLevel must not count.");
    }

    /// <summary>The required amounts have fractions, too.</summary>
    [Test]
    public void GoldGoalsCountFractions()
    {
        ContinueGame(new() { quest1Type = COLLECT_GOLD, quest1RequiredAmount = 100, quest2RequiredAmount = 1, quest3RequiredAmount = 1 });
        double goldBefore = Clicker.goldAmount, progressBefore = Quests.currentDailyQuest!.quest1CollectedAmount;
        Clicker.EarnGold(1.4);
        Assert.That((Clicker.goldAmount - goldBefore, Quests.currentDailyQuest.quest1CollectedAmount - progressBefore), Is.EqualTo((1, 1.4)));
    }

    [TestCase(0, ChestReward.ChestRarity.RARE)]
    [TestCase(2, ChestReward.ChestRarity.EPIC)]
    [TestCase(5, ChestReward.ChestRarity.LEGENDARY)]
    public void CompletingAllThreeGoalsGivesAChest(int completedToday, ChestReward.ChestRarity rarity)
    {
        ContinueGame(new() { quest1RequiredAmount = 1, quest1CollectedAmount = 1,
            quest2CompletedByGems = true, quest2RequiredAmount = 1, quest3RequiredAmount = 1 },
            completedToday);
        game.Tap("menuDailyQuestsGO");
        game.Wait(0.5f);
        Assert.That(World.Find("claimRewardButton")!.Get<Button>()!.isPressable, Is.False, "One of the three goals isn't completed yet.");

        Clicker.EarnGem(3);
        game.Tap("completeByGemsButton");
        game.Wait(0.1f);
        Assert.That((Clicker.gemAmount, Quests.RewardRarity), Is.EqualTo((0, rarity)));
        DailyQuest quest = Quests.currentDailyQuest!;
        game.Tap("claimRewardButton");
        Quests.ClaimReward();
        Assert.That(Quests.questsCompletedAtCurrentDay, Is.EqualTo(completedToday + 1));
        Assert.That(Quests.currentDailyQuest, Is.Not.EqualTo(quest));
        game.Expect("You found");
    }

    [Test]
    public void GoalCompletedWhileThePanelIsOpenIsAnnouncedAfterwards()
    {
        ContinueGame(new() { quest1Type = COLLECT_RUNE, quest1RequiredAmount = 1, quest2RequiredAmount = 1e9, quest3RequiredAmount = 1e9 });
        GameObject badge = MenuUi.instance!.entries.Find(entry => entry.menu == ClickerMenu.DailyQuests)!.newsBadge;
        game.Tap("menuDailyQuestsGO");
        game.Wait(0.5f);
        Clicker.EarnRune(1);
        Assert.That(badge.isActive, Is.False);
        game.Tap("menuCompanionsButtonGO");
        game.Wait(0.5f);
        Clicker.EarnRune(1);
        Assert.That(badge.isActive);
    }

    [Test]
    public void DoubleClickReplacesTheQuestOnce()
    {
        ContinueGame();
        Clicker.EarnGem(50);
        game.Tap("menuDailyQuestsGO");
        game.Wait(0.5f);
        game.Tap("getNewQuestButton");
        game.Tap("getNewQuestButton");
        Assert.That(Clicker.gemAmount, Is.EqualTo(30));
    }

    [Test]
    public void ExpiredDailyQuestIsReplaced()
    {
        ContinueGame(completed: 4);
        DailyQuest quest = Quests.currentDailyQuest!;
        Quests.currentDailyQuestStartedAt = Clock.LocalNow.AddHours(-3);
        Quests.UpdateTimes();
        Assert.That((Quests.currentDailyQuest == quest, Quests.questsCompletedAtCurrentDay), Is.EqualTo((false, 4)));
        Quests.currentDayStartedAt = Clock.LocalNow.AddHours(-25);
        Quests.UpdateTimes();
        Assert.That(Quests.questsCompletedAtCurrentDay, Is.Zero);
    }

    [Test]
    public void StartTimesInTheFutureAreCorrected()
    {
        ContinueGame();
        Quests.currentDailyQuestStartedAt = Quests.currentDayStartedAt = DateTime.MaxValue;
        Quests.UpdateTimes();
        Assert.That((Quests.TimeLeftForQuest.TotalHours, Quests.TimeLeftForDay.TotalHours), Is.EqualTo((2, 24)));
    }
}
