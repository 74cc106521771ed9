namespace Engine;

/// <summary>Shows part of something longer, by wheel or by drag.</summary>
public sealed class ScrollArea : Component, IScrollable, IDraggable
{
    const float StepOfWheel = 90;

    float offset;

    /// <summary>What is scrolled: a child that is higher than the area.</summary>
    public Widget? content;

    public event Action<float>? Scrolled;

    float Overflow => content == null ? 0 : Math.Max(0, content.currentSize.Y - Get<Widget>()!.currentSize.Y);

    /// <summary>0 is the beginning, 1 the end.</summary>
    [FilledByCode]
    public float position
    {
        get => Overflow == 0 ? 0 : Math.Clamp(offset / Overflow, 0, 1);
        set => MoveTo(value * Overflow);
    }

    void MoveTo(float newOffset)
    {
        newOffset = Math.Clamp(newOffset, 0, Overflow);
        if (content == null || newOffset == offset)
            return;
        offset = newOffset;
        content.position = content.position with { Y = offset };
        Scrolled?.Invoke(position);
    }

    /// <summary>Just as far as needed to see a child whole.</summary>
    public void ShowChild(Widget child)
    {
        if (content == null)
            return;
        Widget area = Get<Widget>()!;
        float factor = Math.Max(0.01f, area.toScreen.M22), half = child.currentSize.Y / 2;
        float above = (child.screenCentre.Y - area.screenCentre.Y) / factor + half - area.currentSize.Y / 2;
        float below = (area.screenCentre.Y - child.screenCentre.Y) / factor + half - area.currentSize.Y / 2;
        MoveTo(offset - Math.Max(0, above) + Math.Max(0, below));
    }

    public void Scroll(float notches) => MoveTo(offset - notches * StepOfWheel);

    public bool DragBegin(Vector2 point) => Overflow > 0;
    public void DragMove(Vector2 point, Vector2 step) => MoveTo(offset + step.Y / Math.Max(0.01f, Get<Widget>()!.toScreen.M22));
    public void DragEnd(Vector2 point) { }
}
