namespace Engine;

/// <summary>A single-line text field.</summary>
public sealed class InputField : Component, IPressable, IKeyTarget
{
    internal const float MaxWidth = 20000;
    const float CaretWidth = 6;

    string currentText = "";
    int caret;

    public int maxLength = 100;

    /// <summary>The method that Enter calls after typing.</summary>
    public Action? submit;

    public event Action<string>? Changed;

    public bool hasFocus { get; private set; }

    /// <summary>True until the player clicks or changes the proposed text. The first letter replaces all of it.</summary>
    internal bool isProposal { get; private set; }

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

    /// <summary>For pages that ask for a text: the player can type at any time, and replaces the text that is there.</summary>
    public void FocusProposal()
    {
        Runtime.Current.Interface.Keys.DefaultField = this;
        Focus();
        isProposal = true;
        Refresh();
    }

    internal void FocusChanged(bool focused)
    {
        (hasFocus, caret) = (focused, currentText.Length);
        Refresh();
    }

    public void PointerDown(Vector2 point) => MoveTo(Label == null ? caret : CaretAt(point, Label));

    /// <summary>The gap between two letters that is nearest to the pointer.</summary>
    int CaretAt(Vector2 point, Text label)
    {
        Widget widget = label.Get<Widget>()!;
        float x = widget.ToRelative(point).X * widget.currentSize.X;
        int start = 0, end = currentText.Length;
        while (end - start > 1)
        {
            int middle = (start + end) / 2;
            (start, end) = WidthBefore(middle, label) <= x ? (middle, end) : (start, middle);
        }
        return x - WidthBefore(start, label) < WidthBefore(end, label) - x ? start : end;
    }

    internal void Type(string letters)
    {
        string added = string.Concat(letters.Where(letter => !char.IsControl(letter) && !char.IsSurrogate(letter)));   // the fonts have no emoji
        if (isProposal && added != "")
            Clear();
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
            case "Backspace" or "Delete" when isProposal: Clear(); break;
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

    void Clear()
    {
        text = "";
        MoveTo(0);
    }

    void MoveTo(int index)
    {
        (caret, isProposal) = (Math.Clamp(index, 0, currentText.Length), false);
        Refresh();
    }

    protected internal override void OnFirstFrame() => Refresh();

    Text? Label => gameObject.Child("inside/label")?.Get<Text>();
    float WidthBefore(int index, Text label) => FontMetrics.Of(label.Style.typeface).Width(currentText[..index], label.Height);

    void Refresh()
    {
        if (Label is not { } label)
            return;
        label.text = hasFocus && isProposal ? $"<color=#F2C27A>{Text.Escape(currentText)}</color>|"
            : hasFocus ? Text.Escape(currentText[..caret]) + "|" + Text.Escape(currentText[caret..]) : Text.Escape(currentText);

        // Scroll a long text just far enough to show the caret, and back when it gets shorter.
        float widthBeforeCaret = WidthBefore(hasFocus ? caret : 0, label);
        float availableWidth = gameObject.Child("inside")!.Get<Widget>()!.currentSize.X - CaretWidth;
        Widget widget = label.Get<Widget>()!;
        float position = Math.Clamp(widget.position.X, Math.Min(availableWidth - WidthBefore(currentText.Length, label), 0), 0);
        widget.position = new(Math.Max(-widthBeforeCaret, Math.Min(position, availableWidth - widthBeforeCaret)), 0);
    }
}
