namespace Pell2;

public sealed class QuestIdAttribute() : NameMark("quest");
public sealed class DialogIdAttribute() : NameMark("dialog");

/// <summary>Beside a door or a lever: it won't move before something is done, and says what is due. Elite worlds teach no lessons.</summary>
public abstract class LessonLock : Component
{
    [TextTerm] public string refusal;

    protected abstract bool isLearnt { get; }
    protected virtual string due => "";

    public static bool Refuses(Component thing)
    {
        if (thing.Get<LessonLock>() is not { } found || Game.currentEliteModeLevel > 0 || found.isLearnt)
            return false;
        FloatingTextManager.SayText(found.due == "" ? Texts.Get(found.refusal) : $"{Texts.Get(found.refusal)}\n<i>{found.due}</i>", 4);
        return true;
    }
}

/// <summary>Opens with a step of a quest.</summary>
public class QuestLock : LessonLock
{
    [QuestId] public int sideQuestId;
    public int goalId;

    protected override bool isLearnt => Game.sideQuestManager.IsGoalReached(sideQuestId, goalId);
    protected override string due => Game.sideQuestManager.GetById(sideQuestId) is { isStarted: true } quest
        ? quest.GetNextGoal()!.GetLocalizedGoalText(sideQuestId) : Texts.Get("UI/LESSON_UNREAD");
}

/// <summary>Opens for whoever has found gems, whatever hero it was.</summary>
public class GemChestLock : LessonLock
{
    protected override bool isLearnt => Game.isShopUnlocked;
}

/// <summary>Hangs above a cell: here the party has something to say.</summary>
public class DialogTrigger : Component
{
    [DialogId] public int dialogId;

    /// <summary>What they talk about, if it can be seen from here: the party turns to it first.</summary>
    public GameObject? talkedAbout;
}

/// <summary>A tap on it reaches a goal, or starts a quest if it names none, or lets the party talk.</summary>
public class ClickTrigger : Component, ITapRange
{
    public float TapRange => 6.5f;

    [QuestId] public int sideQuestId;
    public int goalId;
    [DialogId] public int dialogId;

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this))
            return;
        if (dialogId != 0)
            DialogsManagerUi.instance!.OpenDialogPanel(dialogId);
        if (goalId != 0)
            Game.sideQuestManager.SetGoalToReached(sideQuestId, goalId);
        else if (sideQuestId != 0)
            Game.sideQuestManager.StartQuest(sideQuestId);
    }
}
