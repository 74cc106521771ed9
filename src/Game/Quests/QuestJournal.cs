using static Pell2.SideQuest.SideQuesType;

namespace Pell2;

/// <summary>Text of a quest in the quest book: the newest entry first, each with its date and the next objective.</summary>
public static class QuestJournal
{
    const string DateColour = "#C6B09A", CurrentColour = "#FFB400", PastColour = "#9A8266", CounterColour = "#3EBFFF";

    public static string Write(SideQuest quest) =>
        string.Join("\n\n", WriteThanks(quest).Concat(quest.sideQuesType == Classic ? WriteErrand(quest) : WriteSteps(quest)))
        + (quest.giverNpc == BaseNpc.Npc.None ? ""
            : $"\n\n<color={DateColour}><i>{quest.GetLocalizedGiverName()} - {quest.GetLocalizedGiverLocation()}</i></color>");

    static IEnumerable<string> WriteThanks(SideQuest quest)
    {
        if (quest.isCompleted && Texts.Exists($"SideQuest/{quest.id}_Thanks"))
            yield return $"<color={CurrentColour}><i>{quest.GetLocalizedGiverName()}:</i></color> {Texts.Get($"SideQuest/{quest.id}_Thanks")}";
    }

    static IEnumerable<string> WriteErrand(SideQuest quest)
    {
        yield return AddDate(quest.isStarted, quest.startedAt, quest.GetLocalizedDescription());
        if (quest.foundNotes.Count > 0)
            yield return $"<color={CurrentColour}>{Texts.Get("UI/Notes")}:</color>\n"
                + string.Join("\n", quest.foundNotes.Order().Select(note => Texts.Get($"SideQuest/{quest.id}_Note_{note}")));
        yield return Texts.Get("UI/Goals:\n") + string.Join("\n", quest.goals.Select(goal => goal.GetGoalText(quest)));
    }

    static IEnumerable<string> WriteSteps(SideQuest quest)
    {
        if (quest.IsGoalsReached())
            yield return $"<color={DateColour}>{Texts.Get("UI/Quest completed")}</color>";
        SideQuestGoal? nextGoal = quest.GetNextGoal();
        foreach (SideQuestGoal goal in quest.goals.Where(goal => goal.isGoalReached).OrderByDescending(goal => (goal.goalReachedAt, goal.id)))
            yield return AddDate(true, goal.goalReachedAt, goal.GetGoalDoneText(quest)) + WriteObjective(quest, goal.id + 1, nextGoal);
        yield return AddDate(quest.isStarted, quest.startedAt, quest.GetLocalizedDescription()) + WriteObjective(quest, 1, nextGoal);
    }

    static string AddDate(bool isKnown, DateTime date, string text) =>
        isKnown ? $"<color={DateColour}><i>{GetDayAndTime(date)}</i></color>\n{text}" : text;

    /// <summary>
    /// A day is 24 hours long, counted from the time at which the game was started. That time is in the future if the system clock was wrong.
    /// </summary>
    static string GetDayAndTime(DateTime date)
    {
        DateTime gameStart = SaveManager.GetCurrentSaveFile()?.firstProfileStart ?? date;
        return $"{Texts.Get("UI/DAY_X", Math.Max(0, (int)(date - gameStart).TotalDays) + 1)}, {date:HH\\:mm}";
    }

    static string WriteObjective(SideQuest quest, int goalId, SideQuestGoal? nextGoal)
    {
        if (quest.sideQuesType != NewRequired || quest.GetGoalById(goalId) is not { } goal)
            return "";
        string colour = goal == nextGoal ? CurrentColour : PastColour;
        string line = $"\n<color={colour}><b>{Texts.Get("UI/QUEST_OBJECTIVE")}:</b>  {goal.GetLocalizedGoalText(quest.id)}</color>";
        return goal == nextGoal && goal.itemAmountToCollect > 0
            ? $"{line}\n<color={CounterColour}>{goal.GetItemAmountToCollectText()}</color>" : line;
    }
}
