namespace Engine;

/// <summary>A check box. <see cref="Changed"/> is also raised when code sets a new value.</summary>
public sealed class Toggle : Component, IPressable
{
    bool current;

    public event Action<bool>? Changed;

    public bool isOn
    {
        get => current;
        set
        {
            if (value == current)
                return;
            current = value;
            Changed?.Invoke(value);
        }
    }

    public void PointerClick(Vector2 point) => isOn = !isOn;
}
