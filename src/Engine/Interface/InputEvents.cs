namespace Engine;

public enum InputKind { Move, Press, Release, Scroll, KeyDown, KeyUp, Letter }

/// <summary>An input event from the window, a play script or a test. Points are pixels from the lower left corner of the screen.</summary>
public readonly record struct InputEvent(InputKind kind, Vector2 point = default, float amount = 0, string key = "")
{
    public static InputEvent Move(Vector2 point) => new(InputKind.Move, point);
    public static InputEvent Press(Vector2 point) => new(InputKind.Press, point);
    public static InputEvent Release(Vector2 point) => new(InputKind.Release, point);

    /// <summary>Notches of the mouse wheel; positive is up.</summary>
    public static InputEvent Scroll(float notches) => new(InputKind.Scroll, amount: notches);

    /// <summary>"W", "Escape", "Enter", "Left", "F11", "1".</summary>
    public static InputEvent KeyDown(string key) => new(InputKind.KeyDown, key: key);
    public static InputEvent KeyUp(string key) => new(InputKind.KeyUp, key: key);
    public static InputEvent Letter(string letter) => new(InputKind.Letter, key: letter);
}

// ---- Pointer events for widgets. The topmost widget gets them, or its nearest parent that implements the interface. ----

public interface IPressable
{
    void PointerDown(Vector2 point) { }

    /// <summary>Called even if the pointer has left the widget.</summary>
    void PointerUp(Vector2 point) { }

    /// <summary>Called after press and release on the same widget, without a drag in between.</summary>
    void PointerClick(Vector2 point) { }
}

public interface IHoverable
{
    void PointerEnter();
    void PointerExit();
}

public interface IDraggable
{
    /// <summary>Return false to refuse the drag: no move, drop or end follows, but a click still may.</summary>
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

/// <summary>Receives keys while it has the focus.</summary>
public interface IKeyTarget
{
    /// <summary>Return false to leave the key to others.</summary>
    bool TakesKey(string key);
}
