namespace Engine;

public enum InputKind { Move, Press, Release, Scroll, KeyDown, KeyUp, Letter }

/// <summary>
/// One thing that a hand did. The window sends real ones, play scripts and tests send theirs, and everything behind is the same.
/// Points are pixels of the picture area, from the lower left corner.
/// </summary>
public readonly record struct InputEvent(InputKind kind, Vector2 point = default, float amount = 0, string key = "")
{
    public static InputEvent Move(Vector2 point) => new(InputKind.Move, point);
    public static InputEvent Press(Vector2 point) => new(InputKind.Press, point);
    public static InputEvent Release(Vector2 point) => new(InputKind.Release, point);

    /// <summary>Notches of the wheel, upwards.</summary>
    public static InputEvent Scroll(float notches) => new(InputKind.Scroll, amount: notches);

    /// <summary>"W", "Escape", "Enter", "Left", "F11", "1".</summary>
    public static InputEvent KeyDown(string key) => new(InputKind.KeyDown, key: key);
    public static InputEvent KeyUp(string key) => new(InputKind.KeyUp, key: key);
    public static InputEvent Letter(string letter) => new(InputKind.Letter, key: letter);
}

// ---- What widgets may do with the pointer. An event goes to the topmost widget, or to the nearest one above it that wants it. ----

public interface IPressable
{
    void PointerDown(Vector2 point) { }

    /// <summary>Wherever the pointer is by then.</summary>
    void PointerUp(Vector2 point) { }

    /// <summary>Pressed and released on the same thing, without a drag in between.</summary>
    void PointerClick(Vector2 point) { }
}

public interface IHoverable
{
    void PointerEnter();
    void PointerExit();
}

public interface IDraggable
{
    /// <summary>False refuses: no move, drop or end follows, but a click still may.</summary>
    bool DragBegin(Vector2 point);
    void DragMove(Vector2 point, Vector2 step);
    void DragEnd(Vector2 point);
}

public interface IDropTarget
{
    void Drop(GameObject dragged, Vector2 point);
}

public interface IScrollable
{
    void Scroll(float notches);
}

/// <summary>Uses keys while it has the focus.</summary>
public interface IKeyTarget
{
    /// <summary>False leaves the key to others.</summary>
    bool TakesKey(string key);
}
