namespace Engine;

/// <summary>A slider for a value between two bounds. <see cref="Changed"/> is also raised when code sets a new value.</summary>
public sealed class Slider : Component, IPressable, IDraggable, IKeyTarget
{
    /// <summary>Width and height of the knob. Its centre doesn't reach the ends of the slider.</summary>
    public const float KnobSize = 30;
    const int KeySteps = 20;

    /// <summary>Distance of the pointer from the centre of the knob that it holds.</summary>
    float grabOffset;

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

    /// <summary>How far the knob can move, in canvas units.</summary>
    float KnobPath => Get<Widget>()!.currentSize.X - KnobSize;

    float KnobAt(Vector2 point) => Get<Widget>()!.ToRelative(point).X * (KnobPath + KnobSize) - KnobSize / 2;

    void SetFromPoint(Vector2 point) => value = min + (max - min) * Math.Clamp((KnobAt(point) - grabOffset) / KnobPath, 0, 1);

    /// <summary>Holds the knob where the pointer touches it. Beside the knob, moves it there.</summary>
    public void PointerDown(Vector2 point)
    {
        grabOffset = KnobAt(point) - share * KnobPath;
        if (Math.Abs(grabOffset) <= KnobSize / 2)
            return;
        grabOffset = 0;
        SetFromPoint(point);
    }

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
