using static Pell2.SideQuest.SideQuesType;
using static Pell2.SideQuestGoal.SideQuestGoalType;

namespace Pell2;

/// <summary>All quests of the current game. Updates them after events of the game and notifies the quest UI.</summary>
public class SideQuestManager
{
    public const int TheChapel = 1;

    /// <summary>Aldern sleeps in the chapel, and the party looks for an elixir that wakes him.</summary>
    public const int UnconsciousMan = 2;
    public const int ArcaneBox = 4;

    /// <summary>Introduces sockets.</summary>
    public const int ArcaneBoxPart2 = 5;
    public const int FindingTheMayor = 22;
    public const int Revenge = 100;

    /// <summary>Main story of the hero, from the start of the game to the last gate.</summary>
    public const int VeilOfThePast = 1000;

    public List<SideQuest> sideQuests = [];

    /// <summary>Ids of quest and goal.</summary>
    public event Action<int, int>? onGoalReached;

    public event Action<SideQuest>? onStarted;

    /// <summary>A goal was reached, or all goals of a classic quest.</summary>
    public event Action<SideQuest>? onUpdated;

    /// <summary>A counter has changed.</summary>
    public event Action<SideQuest>? onCounterChanged;

    public SideQuestManager() => InitQuests();

    public void InitQuests() => sideQuests = SideQuestTable.All();

    public SideQuest? GetById(int id) => sideQuests.Find(quest => quest.id == id);
    public bool IsGoalReached(int questId, int goalId) => GetById(questId)?.GetGoalById(goalId) is { isGoalReached: true };

    public void StartNewGameQuests() => StartQuest(VeilOfThePast);

    /// <summary>Saved quests that are no longer in the table are ignored.</summary>
    public void LoadQuestDataFromSave(List<SideQuest> saved)
    {
        foreach (SideQuest quest in sideQuests)
            if (saved.Find(savedQuest => savedQuest?.id == quest.id) is { } savedQuest)
                quest.LoadProgress(savedQuest);
    }

    /// <summary>What the hero remembers of other people's quests, the latest first. Not every quest has a memory.</summary>
    public IEnumerable<string> GetMemories() => sideQuests
        .Where(quest => quest.lastCompletedDateTime != default && Texts.Exists($"SideQuest/{quest.id}_Memory"))
        .OrderByDescending(quest => quest.lastCompletedDateTime)
        .Select(quest => Texts.Get($"SideQuest/{quest.id}_Memory"));

    // ---- Progress ----

    public void StartQuest(int id)
    {
        if (GetById(id) is not { isStarted: false } quest)
            return;
        (quest.isStarted, quest.startedAt) = (true, Clock.LocalNow);
        quest.isGoalsReachedMessageShowed = quest.IsGoalsReached();   // already shown when the quest starts
        Game.trackedQuestIds.Add(id);
        AnalyticsManager.CustomEvent("StartQuest", ("questId", id));
        onStarted?.Invoke(quest);
        ReachItemGoals(quest);
    }

    /// <summary>Also reaches all earlier goals if they have a fixed order, as the party must have passed them.</summary>
    public void SetGoalToReached(int questId, int goalId)
    {
        if (GetById(questId) is not { } quest || quest.GetGoalById(goalId) is not { isGoalReached: false } reachedGoal)
            return;
        if (quest is { sideQuesType: NewRequired, isStarted: false })
            return;
        LogGoal(quest, reachedGoal);
        if (quest.sideQuesType == NewRequired)
        {
            foreach (SideQuestGoal goal in quest.goals.Where(goal => goal.id <= goalId && !goal.isGoalReached))
                ReachGoal(quest, goal);
            ReachItemGoals(quest);
        }
        else if (quest.isStarted)
            ReachGoal(quest, reachedGoal);
        else
        {
            reachedGoal.SetToReached();
            StartQuest(questId);
            onGoalReached?.Invoke(questId, goalId);
        }
    }

    void ReachGoal(SideQuest quest, SideQuestGoal goal)
    {
        goal.SetToReached();
        onUpdated?.Invoke(quest);
        onGoalReached?.Invoke(quest.id, goal.id);
    }

    /// <summary>Reaches goals whose items are already in the bag.</summary>
    void ReachItemGoals(SideQuest quest)
    {
        while (quest is { sideQuesType: NewRequired, isStarted: true } && quest.GetNextGoal() is { } next && next.HasItems())
        {
            LogGoal(quest, next);
            ReachGoal(quest, next);
        }
    }

    static void LogGoal(SideQuest quest, SideQuestGoal goal) =>
        AnalyticsManager.CustomEvent("SetGoalToReached", ("questId", quest.id), ("goalId", goal.id));

    /// <summary>
    /// Gives the reward and takes the items of a classic quest. Other quests leave items in the bag, as another quest may need them.
    /// Returns false without any change if the reward doesn't fit in the bag.
    /// </summary>
    public bool CollectReward(SideQuest quest)
    {
        if (Bag.GetEmptySpaceCount() < quest.rewards.Count(reward => reward.rewardType == SideQuestReward.RewardType.ITEM))
            return false;
        foreach (SideQuestGoal goal in quest.goals.Where(goal => quest.sideQuesType == Classic && goal.sideQuestGoalType == COLLECT_ITEM))
            Bag.RemoveItemById(goal.itemIdToCollect, goal.itemAmountToCollect);
        quest.rewards.ForEach(reward => reward.Pay());
        quest.Complete();
        Game.trackedQuestIds.Remove(quest.id);
        return true;
    }

    public void SetNoteToFound(int questId, int noteId)
    {
        if (GetById(questId) is { } quest && !quest.foundNotes.Contains(noteId))
            quest.foundNotes.Add(noteId);
    }

    // ---- Events ----

    /// <summary>Reaches goals first, then starts new quests.</summary>
    public void HandleEvent(GameEvent gameEvent)
    {
        if (gameEvent is EnemyKilled enemy)
            EnemyKilled(enemy.Race);
        if (gameEvent is ItemFound item)
            ItemPickedUp(item.Id);
        foreach (SideQuest quest in sideQuests)
            foreach (SideQuestGoal goal in quest.goals.Where(goal => !goal.isGoalReached && goal.isReachedBy(gameEvent)))
                SetGoalToReached(quest.id, goal.id);
        foreach (SideQuest quest in sideQuests.Where(quest => quest.isStartedBy(gameEvent)))
            StartQuest(quest.id);
    }

    void EnemyKilled(EnemyRace race) =>
        UpdateCounters((_, goal) => goal.sideQuestGoalType == KILL_MONSTER && goal.enemyRaceToKill == race, goal => goal.amountKilled++);

    void ItemPickedUp(int itemId)
    {
        UpdateCounters((quest, goal) => goal.sideQuestGoalType == COLLECT_ITEM && goal.itemIdToCollect == itemId
            && (quest.sideQuesType != NewRequired || goal == quest.GetNextGoal()), _ => { });
        sideQuests.ForEach(ReachItemGoals);
    }

    void UpdateCounters(Func<SideQuest, SideQuestGoal, bool> isAffected, Action<SideQuestGoal> updateGoal)
    {
        foreach (SideQuest quest in sideQuests.Where(quest => quest is { isStarted: true, isCompleted: false }))
        {
            List<SideQuestGoal> goals = quest.goals.FindAll(goal => isAffected(quest, goal));
            goals.ForEach(updateGoal);
            if (goals.Count > 0)
                onCounterChanged?.Invoke(quest);
            if (quest.sideQuesType != Classic || quest.isGoalsReachedMessageShowed || !quest.IsGoalsReached())
                continue;
            quest.isGoalsReachedMessageShowed = true;
            onUpdated?.Invoke(quest);
        }
    }
}
