namespace Pell2;

public sealed class QuestIdAttribute() : NameMark("quest");
public sealed class DialogIdAttribute() : NameMark("dialog");

/// <summary>Beside a door or a lever: it won't move before this step is done, and says what is due. Elite worlds teach no lessons.</summary>
public class QuestLock : Component
{
    [QuestId] public int sideQuestId;
    public int goalId;
    [TextTerm] public string refusal;

    public static bool Refuses(Component thing)
    {
        if (thing.Get<QuestLock>() is not { } found || Game.currentEliteModeLevel > 0 || Game.sideQuestManager.IsGoalReached(found.sideQuestId, found.goalId))
            return false;
        string due = Game.sideQuestManager.GetById(found.sideQuestId)!.GetNextGoal()!.GetLocalizedGoalText(found.sideQuestId);
        FloatingTextManager.SayText($"{Texts.Get(found.refusal)}\n<i>{due}</i>", 4);
        return true;
    }
}

/// <summary>Hangs above a cell: here the party has something to say.</summary>
public class DialogTrigger : Component
{
    [DialogId] public int dialogId;
}

/// <summary>A tap on it reaches a goal, or starts a quest if it names none, or lets the party talk.</summary>
public class ClickTrigger : Component
{
    const float TapRange = 6.5f;

    [QuestId] public int sideQuestId;
    public int goalId;
    [DialogId] public int dialogId;

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this, TapRange))
            return;
        if (dialogId != 0)
            DialogsManagerUi.instance!.OpenDialogPanel(dialogId);
        if (goalId != 0)
            Game.sideQuestManager.SetGoalToReached(sideQuestId, goalId);
        else if (sideQuestId != 0)
            Game.sideQuestManager.StartQuest(sideQuestId);
    }
}
