namespace Game.Tests;

public class SideQuestTests
{
    const int Chapel = 1, Ritual = 3, Poppies = 13, Heirloom = 14, Earthshaker = 15, DestroyedVillage = 9, Revenge = 100;
    const int Poppy = 20002;

    List<string> events;

    static SideQuestManager Quests => GameManager.instance!.sideQuestManager;

    [SetUp]
    public void ListenToQuestEvents()
    {
        TestGame.InCorridor("");
        events = [];
        Quests.onStarted += quest => events.Add($"new {quest.id}");
        Quests.onUpdated += quest => events.Add($"step {quest.id}");
    }

    [TearDown]
    public void ResetClock() => Clock.utcNow = () => DateTime.UtcNow;

    static string GetReachedGoals(int quest) =>
        string.Join(" ", Quests.GetById(quest)!.goals.Where(goal => goal.isGoalReached).Select(goal => goal.id));

    /// <summary>Players may skip a step, or do it before the quest begins. This must not block the quest later.</summary>
    [Test]
    public void StepAlsoCompletesThoseBeforeIt()
    {
        GameEvents.Raise(new Opened("Door_Level1_2"));
        Assert.That(GetReachedGoals(Chapel), Is.Empty, "The goals of a quest must not count before it has started.");

        Quests.StartQuest(Chapel);
        GameEvents.Raise(new Opened("Door_Level1_2"));
        GameEvents.Raise(new Opened("Door_Level1_2"));

        Assert.That(GetReachedGoals(Chapel), Is.EqualTo("1 2 3 4"));
        Assert.That(events, Is.EqualTo(new[] { "new 1", "step 1", "step 1", "step 1", "step 1" }));
        GameEvents.Raise(new Arrived("level2"));
        Assert.That(Quests.GetById(Chapel)!.IsGoalsReached());
    }

    [Test]
    public void LastGoalOfAQuestInAnyOrderStartsAndCompletesIt()
    {
        Quests.SetGoalToReached(Ritual, 2);
        Assert.That(events, Is.EqualTo(new[] { "new 3" }));
        Assert.That(Quests.GetById(Ritual)!.IsGoalsReached());
        Assert.That(Quests.GetById(Ritual)!.GetProgressPercentage(), Is.EqualTo(50));
    }

    /// <summary>The party has found the innkeeper's key before it reads the letter that asks for it.</summary>
    [Test]
    public void ItemFoundEarlierCountsWhenItsStepBegins()
    {
        GameEvents.Raise(new DialogHeard(8));
        Bag.AddItemById(9006);
        Assert.That(GetReachedGoals(DestroyedVillage), Is.Empty);
        Gui.ReadBook(ItemManager.Catalogue.GetItemById(204)!);
        Gui.CloseReadBookPanel_Click();
        Assert.That(GetReachedGoals(DestroyedVillage), Is.EqualTo("1 2"));
        Bag.RemoveItemById(9006, 1);
        Assert.That(GetReachedGoals(DestroyedVillage), Is.EqualTo("1 2"));
    }

    [Test]
    public void CollectionQuestCountsWhatIsInTheBag()
    {
        SideQuest poppies = Quests.GetById(Poppies)!;
        Quests.StartQuest(Poppies);
        Bag.AddItemById(Poppy, 11);
        Assert.That(poppies.IsGoalsReached(), Is.False);
        Bag.AddItemById(Poppy, 2);
        Assert.That(poppies.IsGoalsReached());
        Bag.RemoveItemById(Poppy, 2);
        Assert.That(poppies.IsGoalsReached(), Is.False);
        Assert.That(events, Is.EqualTo(new[] { "new 13", "step 13" }));
    }

    [Test]
    public void OnlyEnemiesKilledAfterTheStartOfTheQuestCount()
    {
        var cultist = new EnemyKilled(EnemyRace.Cultist, EnemyClass.CultistFire);
        GameEvents.Raise(cultist);
        Quests.StartQuest(Revenge);
        GameEvents.Raise(new EnemyKilled(EnemyRace.Skeleton, EnemyClass.SkeletonWarrior));
        GameEvents.Raise(cultist);
        GameEvents.Raise(cultist);
        Assert.That(Quests.GetById(Revenge)!.goals[0].GetGoalText(Quests.GetById(Revenge)!), Does.EndWith("(2 / 3)"));
        GameEvents.Raise(cultist);
        Assert.That(Quests.GetById(Revenge)!.IsGoalsReached());
    }

    [Test]
    public void DailyQuestIsAvailableAgainAfterFourteenHours()
    {
        var now = new DateTime(2030, 1, 1, 10, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => now;
        Quests.StartQuest(Revenge);
        Quests.GetById(Revenge)!.Complete();
        now = now.AddHours(5.5);
        SideQuest revenge = Quests.GetById(Revenge)!;
        Assert.That((revenge.isStarted, revenge.IsWaitingForRepeat(), revenge.GetNextAcceptableTime()), Is.EqualTo((false, true, "08:30:00")));
        now = now.AddHours(8.6);
        Assert.That(revenge.IsWaitingForRepeat(), Is.False);
        now = now.AddYears(-1);
        Assert.That(revenge.GetNextAcceptableTime(), Is.EqualTo("14:00:00"), "The wait must not exceed 14 hours when the clock is set back.");
    }

    [TestCase(0,  120, 120)]
    [TestCase(1,  120, 144)]
    [TestCase(1,   50,  61)]   // slightly more than 60 in single precision, then rounded up
    [TestCase(9,  350, 700)]
    [TestCase(10, 120, 252)]
    public void QuestsGiveMoreExperienceInEliteWorlds(int level, int experience, int expected)
    {
        GameManager.instance!.currentEliteModeLevel = level;
        var reward = new SideQuestReward { rewardType = SideQuestReward.RewardType.XP, experience = experience };
        Assert.That(reward.GetDifficultyDependentExperience(), Is.EqualTo(expected));
    }

    [TestCase(Poppies, Poppy, 13, 1)]
    [TestCase(22,      20009,  1, 1)]   // the altar has its crystal already; this one is for the next altar
    public void OnlyCollectionQuestsTakeTheirItems(int quest, int item, int amount, int itemsLeft)
    {
        Bag.AddItemById(item, amount);
        Assert.That(Quests.CollectReward(Quests.GetById(quest)!));
        Assert.That(Bag.inventory.GetItemCount(item), Is.EqualTo(itemsLeft));
    }

    [Test]
    public void SomeQuestsNeedAnotherOneFirst()
    {
        Assert.That(Quests.GetById(Earthshaker)!.IsSelectable(), Is.False);
        Quests.GetById(Heirloom)!.Complete();
        Assert.That(Quests.GetById(Earthshaker)!.IsSelectable());
    }

    /// <summary>Quests may be added, removed and changed. Save files contain only the progress.</summary>
    [Test]
    public void SavedProgressIsAppliedToTheCurrentQuests()
    {
        Quests.StartQuest(Chapel);
        GameEvents.Raise(new Opened("Door_Level1_2"));
        Quests.SetNoteToFound(25, 2);
        List<SideQuest> saved = SaveText.FromJson<List<SideQuest>>(SaveText.ToJson(Quests.sideQuests));
        saved.Add(new() { id = 2000, isStarted = true });
        saved.RemoveAll(quest => quest.id == Poppies);
        saved[0].goals.RemoveAt(4);

        Quests.InitQuests();
        Quests.LoadQuestDataFromSave(saved);

        Assert.That(GetReachedGoals(Chapel), Is.EqualTo("1 2 3 4"));
        Assert.That(Quests.GetById(Chapel)!.rewards[0].experience, Is.EqualTo(120));
        Assert.That(Quests.GetById(25)!.foundNotes, Is.EqualTo(new[] { 2 }));
        Assert.That(Quests.GetById(2000), Is.Null);
    }
}
