namespace Engine;

/// <summary>Scrolls a widget that is longer than the area, by mouse wheel, by dragging, or by the scroll bar.</summary>
public sealed class ScrollArea : Graphic, IScrollable, IDraggable
{
    const float WheelStep = 120, WheelSeconds = 0.12f;

    /// <summary>Width of the strip beside the area in which the thin scroll bar can be dragged.</summary>
    const float BarGrabWidth = 24;

    /// <summary>How far the pointer is beyond an end of the content. The content waits until it comes back.</summary>
    float overshoot;
    bool isBarDragged;

    public ScrollArea() => takesHits = true;

    /// <summary>The child that is scrolled; by default the first one.</summary>
    public Widget? content;

    public bool isHorizontal;

    Widget? Content => content ??= gameObject.Children.Select(child => child.Get<Widget>()).FirstOrDefault(widget => widget != null);

    /// <summary>How much longer the content is than the area, in canvas units.</summary>
    public float overflow => Content is not { } inner ? 0 : Math.Max(0, LengthOf(inner.currentSize) - LengthOf(Get<Widget>()!.currentSize));

    float LengthOf(Vector2 size) => isHorizontal ? size.X : size.Y;

    /// <summary>How far the content is scrolled, in canvas units.</summary>
    [NotSerialized]
    public float offset
    {
        get => Content is not { } inner ? 0 : isHorizontal ? -inner.position.X : inner.position.Y;
        set
        {
            if (Content is not { } inner)
                return;
            value = Math.Clamp(value, 0, overflow);
            inner.position = isHorizontal ? inner.position with { X = -value } : inner.position with { Y = value };
        }
    }

    /// <summary>Scroll position: 0 is the beginning, 1 the end.</summary>
    [NotSerialized]
    public float position
    {
        get => overflow == 0 ? 0 : Math.Clamp(offset / overflow, 0, 1);
        set { Stop(); offset = value * overflow; }
    }

    public void Stop() => Tween.StopAll(this);

    public void ScrollTo(float newOffset, float seconds)
    {
        Stop();
        Move(Math.Clamp(newOffset, 0, overflow) - offset, seconds);
    }

    /// <summary>Adds to movements that still run. If it replaced them, nothing would move while a touchpad sends a small step in each frame.</summary>
    void Move(float distance, float seconds)
    {
        float moved = 0;
        Tween.Start(this, seconds, () => { }, progress =>
        {
            offset += distance * (progress - moved);
            moved = progress;
        }).Unscaled();
    }

    /// <summary>Scrolls just far enough to show the whole child.</summary>
    public void Show(Widget child)
    {
        Widget area = Get<Widget>()!;
        Vector2 corner = area.ToRelative(child.ToScreen(Vector2.Zero)), oppositeCorner = area.ToRelative(child.ToScreen(Vector2.One));
        Vector2 min = Vector2.Min(corner, oppositeCorner), max = Vector2.Max(corner, oppositeCorner), size = area.currentSize;
        float hiddenBefore = isHorizontal ? -min.X * size.X : (max.Y - 1) * size.Y;
        float hiddenAfter = isHorizontal ? (max.X - 1) * size.X : -min.Y * size.Y;
        Stop();
        offset += hiddenBefore > 0 ? -hiddenBefore : Math.Max(0, hiddenAfter);
    }

    public void Scroll(float notches) => Move(-notches * WheelStep, WheelSeconds);

    /// <summary>Scrolls by one notch in the direction of an arrow key. False if the content ends there.</summary>
    internal bool ScrollBy(string key)
    {
        bool isForward = key == (isHorizontal ? "Right" : "Down"), isBackward = key == (isHorizontal ? "Left" : "Up");
        if (!(isForward && offset < overflow - 1 || isBackward && offset > 1))
            return false;
        Scroll(isForward ? -1 : 1);
        return true;
    }

    internal override bool StopsAt(Vector2 screenPoint) => base.StopsAt(screenPoint) || HasBarAt(screenPoint);

    bool HasBarAt(Vector2 point)
    {
        if (overflow == 0)
            return false;
        Widget area = Get<Widget>()!;
        Vector2 relativePoint = area.ToRelative(point), grabSize = new Vector2(BarGrabWidth) / Vector2.Max(area.currentSize, Vector2.One);
        return isHorizontal ? relativePoint.X is >= 0 and <= 1 && relativePoint.Y < 0 && relativePoint.Y >= -grabSize.Y
            : relativePoint.Y is >= 0 and <= 1 && relativePoint.X > 1 && relativePoint.X <= 1 + grabSize.X;
    }

    public bool DragBegin(Vector2 point)
    {
        Stop();
        (isBarDragged, overshoot) = (HasBarAt(point), 0);
        return overflow > 0;
    }

    /// <summary>The content follows the pointer. Dragging the scroll bar moves it the other way, and faster for long contents.</summary>
    public void DragMove(Vector2 point, Vector2 step)
    {
        Widget area = Get<Widget>()!;
        float move = (isHorizontal ? -step.X : step.Y) / area.pixelsPerUnit;
        float wanted = offset + overshoot + (isBarDragged ? -move * (1 + overflow / LengthOf(area.currentSize)) : move);
        offset = wanted;
        overshoot = wanted - offset;
    }

    public void DragEnd(Vector2 point) { }

    protected internal override void OnLateFrame()
    {
        if (offset > overflow)
            offset = overflow;   // the content has become shorter
    }
}
