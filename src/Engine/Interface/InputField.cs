namespace Engine;

/// <summary>A single-line text field.</summary>
public sealed class InputField : Component, IPressable, IKeyTarget
{
    internal const float Longest = 20000;
    const float RoomForCaret = 6;

    string current = "";
    int caret;

    public int maxLength = 100;

    public event Action<string>? Changed;

    public bool hasFocus { get; private set; }

    [NotSerialized]
    public string text
    {
        get => current;
        set
        {
            value ??= "";
            value = value.Length > maxLength ? value[..maxLength] : value;
            if (value == current)
                return;
            current = value;
            caret = Math.Min(caret, value.Length);
            Refresh();
            Changed?.Invoke(value);
        }
    }

    public void Focus() => Runtime.Current.Interface.Keys.SetFocus(this);

    internal void FocusChanged(bool focused)
    {
        (hasFocus, caret) = (focused, current.Length);
        Refresh();
    }

    internal void Type(string letters)
    {
        string fresh = string.Concat(letters.Where(letter => !char.IsControl(letter)));
        fresh = fresh[..Math.Clamp(maxLength - current.Length, 0, fresh.Length)];
        int end = caret + fresh.Length;
        text = current.Insert(caret, fresh);
        MoveTo(end);
    }

    public bool TakesKey(string key)
    {
        switch (key)
        {
            case "Escape" or "Enter" or "Tab" or "Up" or "Down":
                return false;
            case "Backspace" when caret > 0:
                int before = caret - 1;
                text = current.Remove(before, 1);
                MoveTo(before);
                break;
            case "Delete" when caret < current.Length: text = current.Remove(caret, 1); break;
            case "Left": MoveTo(caret - 1); break;
            case "Right": MoveTo(caret + 1); break;
            case "Home": MoveTo(0); break;
            case "End": MoveTo(current.Length); break;
        }
        return true;
    }

    void MoveTo(int place)
    {
        caret = Math.Clamp(place, 0, current.Length);
        Refresh();
    }

    protected internal override void OnFirstFrame() => Refresh();

    void Refresh()
    {
        if (gameObject.Child("inside/label")?.Get<Text>() is not { } label)
            return;
        label.text = hasFocus ? Text.Escape(current[..caret]) + "|" + Text.Escape(current[caret..]) : Text.Escape(current);

        // Scroll a long text to the left, so that the caret stays visible.
        float upToCaret = FontMetrics.Of(label.Style.typeface).Width(current[..(hasFocus ? caret : 0)], label.Height);
        float room = gameObject.Child("inside")!.Get<Widget>()!.currentSize.X - RoomForCaret;
        label.Get<Widget>()!.position = new(-Math.Max(0, upToCaret - room), 0);
    }
}
