namespace Pell2;

/// <summary>Placed above a cell of the first level. Starts a lesson when the party gets there.</summary>
public class TutorialTrigger : Component
{
    /// <summary>Selects the lesson: see <c>TutorialManager.MoveTriggerEvent</c>.</summary>
    public int tutorialId = 2;
}

public sealed class LessonNameAttribute() : NameReferenceAttribute("lesson");

/// <summary>Added to a page. Shows a lesson when the page is opened for the first time.</summary>
public class PageLesson : Component
{
    [LessonName] public string lesson = "";

    protected override void OnEnabled() => TutorialManager.QueueLesson(lesson);
}
