namespace Engine;

/// <summary>Keys press buttons, and only where a pointer could press them too. While a field has the focus, letters are text.</summary>
sealed class KeyInput(InterfaceLayer layer)
{
    readonly Dictionary<string, Button> held = [];

    public InputField? Focus { get; private set; }

    public void FocusByPointer(InputField? field) => SetFocus(field);

    public void SetFocus(InputField? field)
    {
        if (Focus == field)
            return;
        InputField? before = Focus;
        Focus = field;
        if (before.Exists())
            before.FocusChanged(false);
        field?.FocusChanged(true);
    }

    public void Process(InputEvent input)
    {
        if (!Focus.Exists() || !Focus.gameObject.isActive)
            Focus = null;

        switch (input.kind)
        {
            case InputKind.Letter:
                Focus?.Type(input.key);
                break;
            case InputKind.KeyDown when Focus != null && input.key is not ("Escape" or "Enter" or "F11"):
                Focus.Key(input.key);
                break;
            case InputKind.KeyDown:
                SetFocus(null);
                Press(input.key);
                break;
            case InputKind.KeyUp when held.Remove(input.key, out Button? button) && button.Exists():
                button.PointerUp(Pointer.position);
                break;
        }
    }

    void Press(string key)
    {
        // The topmost button of this key wins, as a panel's close button does over the menu below.
        foreach (ShownWidget shown in layer.Shown.Reverse())
            if (shown.widget.Get<Button>() is { isPressable: true } button && button.HasKey(key) && IsReachable(button))
            {
                held[key] = button;
                Vector2 middle = shown.widget.screenCentre;
                Guard.Run(button, () => button.PointerDown(middle));
                if (button.Exists())
                    Guard.Run(button, () => button.PointerClick(middle));
                return;
            }
    }

    bool IsReachable(Button button)
    {
        Widget widget = button.Get<Widget>()!;
        return layer.HitAt(widget.screenCentre) is { } hit && hit.gameObject.IsBelow(button.gameObject);
    }
}

/// <summary>What the window and play scripts send.</summary>
public static class Input
{
    public static void Send(InputEvent input) => Runtime.Current.Interface.Pointer.Send(input);
}
