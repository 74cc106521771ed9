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

/// <summary>Flickering flame of a candle.</summary>
public class Flame : Component
{
    protected override void OnFrame()
    {
        float time = (float)(GameTime.unscaledNow % 1000), wind = MathF.Sin(time * 7.3f) + MathF.Sin(time * 11.9f) + MathF.Sin(time * 3.1f);
        Get<Widget>()!.scale = new(1 + wind * 0.015f, 1 + wind * 0.03f);
        Get<Widget>()!.turn = MathF.Sin(time * 2.3f) * 2;
    }
}
