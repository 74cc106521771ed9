using Newtonsoft.Json;

namespace Pell2;

public enum SideQuestState { Locked, Offered, InProgress, GoalsReached, Completed }

/// <summary>
/// Something that somebody asks of the party, or the party of itself. A row of <see cref="SideQuestTable"/>, together with what has come
/// of it: saves keep only the marked fields, so a changed row applies to every game.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public partial class SideQuest
{
    public enum SideQuestCategory { None, Story, TheChapel, FirstForest, Tutorial, BattlePass, Level9, Level6, Arena, Cirrane }

    public enum SideQuesType
    {
        /// <summary>An errand: done while all its goals hold at the same moment.</summary>
        Classic,

        /// <summary>Steps in any order: done with the last one.</summary>
        New,

        /// <summary>Steps one after the other.</summary>
        NewRequired,
    }

    [JsonProperty] public int id;

    /// <summary>For those who read the table; players see a text.</summary>
    public string name = "";
    public SideQuestCategory category;
    public SideQuesType sideQuesType;
    public BaseNpc.Npc giverNpc;
    public int requirementSideQuestId;

    /// <summary>Handed over together with the task, such as the key to where it has to be done.</summary>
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

    /// <summary>One of those that lead to the last gate.</summary>
    public bool isOnTheRoad;

    /// <summary>Where a place starts it, for the content check.</summary>
    public string startLevel = "";

    /// <summary>What the party does to get this quest without being asked.</summary>
    public Func<Deed, bool> isStartedBy = _ => false;

    public SideQuestGoal? GetGoalById(int goalId) => goals.Find(goal => goal.id == goalId);

    /// <summary>The step that is due: the first one that hasn't been reached.</summary>
    public SideQuestGoal? GetNextGoal() => goals.Find(goal => !goal.IsGoalReached(this));

    /// <summary>When it began, or its last step was done.</summary>
    public DateTime movedAt => goals.Select(goal => goal.goalReachedAt).Append(startedAt).Max();

    public bool IsGoalsReached() => sideQuesType == SideQuesType.New
        ? goals.MaxBy(goal => goal.id)!.isGoalReached
        : goals.TrueForAll(goal => goal.IsGoalReached(this));

    public bool IsSelectable() =>
        requirementSideQuestId == 0 || Game.sideQuestManager.GetById(requirementSideQuestId) is { isCompleted: true };

    public bool IsWaitingForRepeat() => isRepeatable && UntilRepeat > TimeSpan.Zero;
    TimeSpan UntilRepeat => Cooldown.Left(ref lastCompletedDateTime, Clock.LocalNow, TimeSpan.FromMinutes(minutesBetweenRepeat));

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

    /// <summary>Whoever comes back for a daily errand finds it as on the first day.</summary>
    public void Complete()
    {
        isCompleted = true;
        lastCompletedDateTime = Clock.LocalNow;
        if (!isRepeatable)
            return;
        isStarted = isCompleted = isGoalsReachedMessageShowed = false;
        goals.ForEach(goal => goal.amountKilled = 0);
    }

    /// <summary>Goals are told apart by their place in the list. What the save lacks stays fresh.</summary>
    public void LoadProgress(SideQuest saved)
    {
        (isStarted, startedAt, isCompleted, lastCompletedDateTime, isGoalsReachedMessageShowed, foundNotes) =
            (saved.isStarted, saved.startedAt, saved.isCompleted, saved.lastCompletedDateTime, saved.isGoalsReachedMessageShowed, saved.foundNotes ?? []);
        foreach (var (goal, savedGoal) in goals.Zip(saved.goals ?? []))
            (goal.amountKilled, goal.isGoalReached, goal.goalReachedAt, goal.isGoalsReachedMessageShowed) =
                (savedGoal.amountKilled, savedGoal.isGoalReached, savedGoal.goalReachedAt, savedGoal.isGoalsReachedMessageShowed);
    }
}
