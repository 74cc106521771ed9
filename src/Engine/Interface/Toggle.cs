namespace Engine;

/// <summary>On or off. The changed event also comes when code sets it, but only if it really changes.</summary>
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
