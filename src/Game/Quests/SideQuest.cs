using Newtonsoft.Json;

namespace Pell2;

public enum SideQuestState { Locked, Offered, InProgress, GoalsReached, Completed }

/// <summary>
/// A row of <see cref="SideQuestTable"/> with its progress. Only fields with an attribute are saved; the rest always comes from the table.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public partial class SideQuest
{
    public enum SideQuestCategory { None, Story, TheChapel, FirstForest, Tutorial, BattlePass, Level9, Level6, Arena, Cirrane }

    public enum SideQuesType
    {
        /// <summary>Collect items or kill enemies. Complete while all goals are met at the same time.</summary>
        Classic,

        /// <summary>Goals in any order. Complete when the last goal of the list is reached.</summary>
        New,

        /// <summary>Goals one after another.</summary>
        NewRequired,
    }

    [JsonProperty] public int id;

    /// <summary>Only for readers of the table. Players see the localised text.</summary>
    public string name = "";
    public SideQuestCategory category;
    public SideQuesType sideQuesType;
    public BaseNpc.Npc giverNpc;
    public int requirementSideQuestId;

    /// <summary>Item that the party gets when it accepts the quest, such as a key.</summary>
    public int itemIdWhenAccepted;
    public bool isRepeatable;
    [JsonProperty] public DateTime lastCompletedDateTime;
    public int minutesBetweenRepeat = 1;
    [JsonProperty] public DateTime startedAt;
    [JsonProperty] public bool isStarted;

    /// <summary>The reward has been collected.</summary>
    [JsonProperty] public bool isCompleted;
    [JsonProperty] public bool isGoalsReachedMessageShowed;
    public List<SideQuestReward> rewards = [];
    [JsonProperty] public List<SideQuestGoal> goals = [];
    [JsonProperty] public List<int> foundNotes = [];

    /// <summary>Part of the main story, which leads to the last gate.</summary>
    public bool isMainStory;

    /// <summary>Level with a trigger that starts the quest, for the content check.</summary>
    public string startLevel = "";

    /// <summary>Events that start the quest without a quest giver.</summary>
    public Func<GameEvent, bool> isStartedBy = _ => false;

    public SideQuestGoal? GetGoalById(int goalId) => goals.Find(goal => goal.id == goalId);

    /// <summary>The first goal that has not been reached.</summary>
    public SideQuestGoal? GetNextGoal() => goals.Find(goal => !goal.IsGoalReached(this));

    /// <summary>Time of the start or of the last reached goal.</summary>
    public DateTime lastProgressAt => goals.Select(goal => goal.goalReachedAt).Append(startedAt).Max();

    public bool IsGoalsReached() => sideQuesType == SideQuesType.New
        ? goals.MaxBy(goal => goal.id)!.isGoalReached
        : goals.TrueForAll(goal => goal.IsGoalReached(this));

    public bool IsSelectable() =>
        requirementSideQuestId == 0 || Game.sideQuestManager.GetById(requirementSideQuestId) is { isCompleted: true };

    public bool IsWaitingForRepeat() => isRepeatable && TimeUntilRepeat > TimeSpan.Zero;
    TimeSpan TimeUntilRepeat => Cooldown.Remaining(ref lastCompletedDateTime, Clock.LocalNow, TimeSpan.FromMinutes(minutesBetweenRepeat));

    public SideQuestState GetState() => this switch
    {
        _ when !IsSelectable()   => SideQuestState.Locked,
        { isStarted: false }     => SideQuestState.Offered,
        { isCompleted: true }    => SideQuestState.Completed,
        _ when IsGoalsReached()  => SideQuestState.GoalsReached,
        _                        => SideQuestState.InProgress,
    };

    public int GetProgressPercentage() =>
        (int)MathF.Ceiling(100f * goals.Count(goal => goal.IsGoalReached(this)) / goals.Count);

    /// <summary>Marks the quest as completed. A repeatable quest is reset, so that it can be accepted again.</summary>
    public void Complete()
    {
        isCompleted = true;
        lastCompletedDateTime = Clock.LocalNow;
        if (!isRepeatable)
            return;
        isStarted = isCompleted = isGoalsReachedMessageShowed = false;
        goals.ForEach(goal => goal.amountKilled = 0);
    }

    /// <summary>Goals are identified by their position in the list. Goals that are not in the save file keep their initial state.</summary>
    public void LoadProgress(SideQuest saved)
    {
        (isStarted, startedAt, isCompleted, lastCompletedDateTime, isGoalsReachedMessageShowed, foundNotes) =
            (saved.isStarted, saved.startedAt, saved.isCompleted, saved.lastCompletedDateTime,
                saved.isGoalsReachedMessageShowed, saved.foundNotes ?? []);
        foreach (var (goal, savedGoal) in goals.Zip(saved.goals ?? []))
            (goal.amountKilled, goal.isGoalReached, goal.goalReachedAt, goal.isGoalsReachedMessageShowed) =
                (savedGoal.amountKilled, savedGoal.isGoalReached, savedGoal.goalReachedAt, savedGoal.isGoalsReachedMessageShowed);
    }
}
