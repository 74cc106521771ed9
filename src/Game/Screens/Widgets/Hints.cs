namespace Pell2;

/// <summary>Moves back and forth while shown, as a hint that something can be dragged.</summary>
public class DragEffect : Component
{
    public bool isHorizontal = true;
    public float distance = 4, duration = 0.3f;
    public Ease ease = Ease.QuadInOut;

    Vector2 position;

    protected override void OnEnabled()
    {
        Widget widget = Get<Widget>()!;
        position = widget.position;
        Vector2 direction = isHorizontal ? new(-distance, 0) : new(0, distance);
        widget.MoveTo(position + direction, duration).With(ease).BackAndForth().Unscaled();
    }

    protected override void OnDisabled()
    {
        Tween.StopAll(Get<Widget>()!);
        Get<Widget>()!.position = position;
    }
}

/// <summary>Pulses as a hint that something can be tapped. Stops while the game is paused.</summary>
public class WorldClickIcon : Component
{
    const float MaxScale = 1.2f, Seconds = 0.4f;

    protected override void OnFirstFrame() => Get<Widget>()!.ScaleTo(MaxScale, Seconds).BackAndForth();
}
