namespace Engine;

/// <summary>A slider for a value between two bounds. <see cref="Changed"/> is also raised when code sets a new value.</summary>
public sealed class Slider : Component, IPressable, IDraggable, IKeyTarget
{
    /// <summary>Width and height of the knob. Its centre doesn't reach the ends of the slider.</summary>
    public const float KnobSize = 30;
    const int KeySteps = 20;

    public float min;
    public float max = 1;
    public bool wholeNumbers;

    public event Action<float>? Changed;

    public float value
    {
        get;
        set
        {
            value = Math.Clamp(wholeNumbers ? MathF.Round(value) : value, min, max);
            if (value == field)
                return;
            field = value;
            Changed?.Invoke(value);
        }
    }

    /// <summary>Position of the value between the bounds, from 0 to 1.</summary>
    public float share => max == min ? 0 : Math.Clamp((value - min) / (max - min), 0, 1);

    void SetFromPoint(Vector2 point)
    {
        Widget widget = Get<Widget>()!;
        float width = widget.currentSize.X, knobX = widget.ToRelative(point).X * width - KnobSize / 2;
        value = min + (max - min) * Math.Clamp(knobX / (width - KnobSize), 0, 1);
    }

    public void PointerDown(Vector2 point) => SetFromPoint(point);
    public bool DragBegin(Vector2 point) => true;
    public void DragMove(Vector2 point, Vector2 step) => SetFromPoint(point);
    public void DragEnd(Vector2 point) { }

    public bool TakesKey(string key)
    {
        if (key is not ("Left" or "Right"))
            return key == "Enter";   // it would click the centre, and so change the value
        float step = wholeNumbers ? Math.Max(1, MathF.Round((max - min) / KeySteps)) : (max - min) / KeySteps;
        value += key == "Right" ? step : -step;
        return true;
    }
}
