namespace Engine;

/// <summary>A single-line text field.</summary>
public sealed class InputField : Component, IPressable, IKeyTarget
{
    internal const float MaxWidth = 20000;
    const float CaretWidth = 6;

    string currentText = "";
    int caret;

    public int maxLength = 100;

    public event Action<string>? Changed;

    public bool hasFocus { get; private set; }

    [NotSerialized]
    public string text
    {
        get => currentText;
        set
        {
            value ??= "";
            value = value.Length > maxLength ? value[..maxLength] : value;
            if (value == currentText)
                return;
            currentText = value;
            caret = Math.Min(caret, value.Length);
            Refresh();
            Changed?.Invoke(value);
        }
    }

    public void Focus() => Runtime.Current.Interface.Keys.SetFocus(this);

    internal void FocusChanged(bool focused)
    {
        (hasFocus, caret) = (focused, currentText.Length);
        Refresh();
    }

    internal void Type(string letters)
    {
        string added = string.Concat(letters.Where(letter => !char.IsControl(letter)));
        added = added[..Math.Clamp(maxLength - currentText.Length, 0, added.Length)];
        int end = caret + added.Length;
        text = currentText.Insert(caret, added);
        MoveTo(end);
    }

    public bool TakesKey(string key)
    {
        switch (key)
        {
            case "Escape" or "Enter" or "Tab" or "Up" or "Down":
                return false;
            case "Backspace" when caret > 0:
                int previousCaret = caret - 1;
                text = currentText.Remove(previousCaret, 1);
                MoveTo(previousCaret);
                break;
            case "Delete" when caret < currentText.Length: text = currentText.Remove(caret, 1); break;
            case "Left": MoveTo(caret - 1); break;
            case "Right": MoveTo(caret + 1); break;
            case "Home": MoveTo(0); break;
            case "End": MoveTo(currentText.Length); break;
        }
        return true;
    }

    void MoveTo(int index)
    {
        caret = Math.Clamp(index, 0, currentText.Length);
        Refresh();
    }

    protected internal override void OnFirstFrame() => Refresh();

    void Refresh()
    {
        if (gameObject.Child("inside/label")?.Get<Text>() is not { } label)
            return;
        label.text = hasFocus ? Text.Escape(currentText[..caret]) + "|" + Text.Escape(currentText[caret..]) : Text.Escape(currentText);

        // Scroll a long text to the left, so that the caret stays visible.
        float widthBeforeCaret = FontMetrics.Of(label.Style.typeface).Width(currentText[..(hasFocus ? caret : 0)], label.Height);
        float availableWidth = gameObject.Child("inside")!.Get<Widget>()!.currentSize.X - CaretWidth;
        label.Get<Widget>()!.position = new(-Math.Max(0, widthBeforeCaret - availableWidth), 0);
    }
}
