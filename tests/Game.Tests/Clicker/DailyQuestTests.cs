namespace Game.Tests;

using MinigameClicker;
using static MinigameClicker.DailyQuest.QuestType;

public class DailyQuestTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    static GameManager Road => GameManager.instance!;
    static DailyQuestManager Quests => Road.dailyQuestManager;

    [SetUp]
    public void EmptyFolder() => emptyFolder = new();

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void ComeBack(DailyQuest? quest = null, int completed = 0)
    {
        DateTime now = Clock.UtcNow.ToLocalTime();
        SaveManager.Save(new()
        {
            maximumLevelReached = 3, currentLevel = 4, companionLevels = { [0] = 100 }, currentDailyQuest = quest,
            currentDailyQuestStartedAt = now, currentDayStartedAt = now, questsCompletedAtCurrentDay = completed,
        });
        game = TestGame.In("minigameClicker");
        game.Wait(0.5f);
        game.Tap("Take it");
        game.Wait(1);
    }

    [Test]
    public void ThreeDifferentThingsAreAskedFor()
    {
        ComeBack();
        for (int i = 0; i < 300; i++)
        {
            DailyQuest quest = Quests.GetNewQuest();
            DailyQuest.QuestType[] kinds = [.. DailyQuest.goals.Select(goal => quest.TypeOf(goal))];
            Assert.That(kinds, Is.Unique.And.None.EqualTo(UPGRADE_ANY_BUILDING_TO_LEVEL));
            Assert.That(DailyQuest.goals.Select(goal => quest.Required(goal)), Has.All.GreaterThan(0));
            Assert.That(quest.minLevel, Is.AnyOf(1, 2, 3));
        }
    }

    [Test]
    public void TapsAndKillsCount()
    {
        ComeBack(new()
        {
            quest1Type = KILL_ENEMY, quest1RequiredAmount = 2, quest2Type = DEAL_TAP_DAMAGE, quest2RequiredAmount = 200,
            quest3Type = KILL_BOSS, quest3RequiredAmount = 1, minLevel = 4,
        });
        double health = Road.currentEnemy!.health;
        while (Road.currentEnemy is { isDead: false })
            game.Key("Space");
        DailyQuest quest = Quests.currentDailyQuest!;
        Assert.That((quest.quest1CollectedAmount, quest.quest3CollectedAmount), Is.EqualTo((1, 0)));
        Assert.That(quest.quest2CollectedAmount, Is.GreaterThanOrEqualTo(health));

        Road.maximumLevelReached = 10;
        Road.GoToLevel(3);
        game.Wait(2);
        while (Road.currentEnemy is { isDead: false })
            game.Key("Space");
        Assert.That(quest.quest1CollectedAmount, Is.EqualTo(1), "opponents before the quest's level don't count");
    }
}
