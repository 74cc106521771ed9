namespace Pell2;

public sealed class QuestIdAttribute() : NameReferenceAttribute("quest");
public sealed class DialogIdAttribute() : NameReferenceAttribute("dialog");

/// <summary>Component beside a door or lever: blocks it until a condition is met, and shows what to do. Has no effect in elite worlds.</summary>
public abstract class ConditionalLock : Component
{
    [TextTerm] public string refusal;

    protected abstract bool isUnlocked { get; }
    protected virtual string nextStepText => "";

    public static bool Refuses(Component component)
    {
        if (component.Get<ConditionalLock>() is not { } conditionalLock || Game.currentEliteModeLevel > 0 || conditionalLock.isUnlocked)
            return false;
        FloatingTextManager.SayText(conditionalLock.nextStepText == "" ? Texts.Get(conditionalLock.refusal)
            : $"{Texts.Get(conditionalLock.refusal)}\n<i>{conditionalLock.nextStepText}</i>", 4);
        return true;
    }
}

/// <summary>Unlocked by a quest goal.</summary>
public class QuestLock : ConditionalLock
{
    [QuestId] public int sideQuestId;
    public int goalId;

    /// <summary>Shown until the quest has started.</summary>
    [TextTerm] public string unreadText = "UI/LESSON_UNREAD";

    protected override bool isUnlocked => Game.sideQuestManager.IsGoalReached(sideQuestId, goalId);
    protected override string nextStepText => Game.sideQuestManager.GetById(sideQuestId) is { isStarted: true } quest
        ? quest.GetNextGoal()!.GetLocalizedGoalText(sideQuestId) : Texts.Get(unreadText);
}

/// <summary>Unlocked when gems have been found in any profile.</summary>
public class GemChestLock : ConditionalLock
{
    protected override bool isUnlocked => Game.isShopUnlocked;
}

/// <summary>Placed above a cell. Starts a dialog when the party gets there.</summary>
public class DialogTrigger : Component
{
    [DialogId] public int dialogId;

    /// <summary>Subject of the dialog, if it is visible from here. The party turns to it first.</summary>
    public GameObject? lookAt;
}

/// <summary>A tap reaches a quest goal, starts a quest if there is no goal, or starts a dialog.</summary>
public class ClickTrigger : Component, ITapRange
{
    public float TapRange => 6.5f;

    [QuestId] public int sideQuestId;
    public int goalId;
    [DialogId] public int dialogId;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRange(this))
            return;
        if (dialogId != 0)
            DialogsManagerUi.instance!.OpenDialogPanel(dialogId);
        if (goalId != 0)
            Game.sideQuestManager.SetGoalToReached(sideQuestId, goalId);
        else if (sideQuestId != 0)
            Game.sideQuestManager.StartQuest(sideQuestId);
    }
}
