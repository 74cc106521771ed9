namespace Engine;

/// <summary>A check box. <see cref="Changed"/> is also raised when code sets a new value.</summary>
public sealed class Toggle : Component, IPressable
{
    public event Action<bool>? Changed;

    public bool isOn
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            Changed?.Invoke(value);
        }
    }

    public void PointerClick(Vector2 point) => isOn = !isOn;
}
