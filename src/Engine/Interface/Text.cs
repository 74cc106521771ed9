namespace Engine;

/// <summary>Words on a widget, with marks such as "&lt;b&gt;" and "&lt;color=#F2C27A&gt;".</summary>
public sealed class Text : Graphic
{
    /// <summary>What does not fit gets smaller, down to this height, and then ends in an ellipsis.</summary>
    const float SmallestHeight = 24;

    string? knownTerm;
    string words = "", styleName = "text";
    TextStyle look = TextStyle.All["text"];
    float letterHeight;
    bool isOneLine;

    (TextLayout layout, string text, float width, float height, TextStyle style, bool isOneLine) current, previous;

    /// <summary>What code shows. Scene files name a text by its term instead, which follows the language.</summary>
    [FilledByCode]
    public string text
    {
        get => knownTerm == null ? words : Texts.Get(knownTerm);
        set { knownTerm = null; Set(ref words, value ?? ""); }
    }

    [WrittenAs("text"), TextTerm]
    public string? term { get => knownTerm; set => Set(ref knownTerm, value); }

    [TextStyleName]
    public string style
    {
        get => styleName;
        set => Set(ref look, TextStyle.All.GetValueOrDefault(styleName = value) ?? TextStyle.All["text"]);
    }

    /// <summary>0 takes the height of the style.</summary>
    public float fontSize { get => letterHeight; set => Set(ref letterHeight, value); }

    /// <summary>Never wraps: what is too long gets a little smaller, then ends in an ellipsis.</summary>
    public bool singleLine { get => isOneLine; set => Set(ref isOneLine, value); }

    public TextAlign align;

    /// <summary>In the middle of its height, not at the top.</summary>
    public bool middle;

    /// <summary>A soft darkness around each letter, for words that lie on the world itself.</summary>
    public bool hasHalo;

    internal override string Words => text;
    internal TextStyle Style => look;
    public float Height => letterHeight > 0 ? letterHeight : look.height;

    /// <summary>Its lines and letters for this width, or as wide as it likes for 0. Made again only when something changed.</summary>
    public TextLayout LayoutFor(float width)
    {
        string shown = text;
        if (!IsMadeFor(current, shown, width))
            (current, previous) = (previous, current);
        if (!IsMadeFor(current, shown, width))
            current = (Fitting(shown, width), shown, width, Height, look, isOneLine);
        return current.layout;
    }

    bool IsMadeFor((TextLayout? layout, string text, float width, float height, TextStyle style, bool isOneLine) made, string shown, float width) =>
        made.layout != null && made.width == width && made.text == shown && made.height == Height && made.style == look
            && made.isOneLine == isOneLine;

    TextLayout Fitting(string shown, float width)
    {
        TextLayout layout = new(shown, look, Height, width, isOneLine);
        for (float height = Height - 3; layout.IsShortened && height >= SmallestHeight; height -= 3)
            layout = new(shown, look, height, width, isOneLine);
        return layout;
    }

    /// <summary>The id of the link under a point of the screen, if any.</summary>
    public string? LinkAt(Vector2 screenPoint)
    {
        if (Get<Widget>() is not { } widget || !widget.Contains(screenPoint))
            return null;
        Vector2 share = widget.ShareOf(screenPoint), size = widget.laidOutSize;
        TextLayout lines = LayoutFor(size.X);
        return lines.LinkAt(new Vector2(share.X, 1 - share.Y) * size - new Vector2(0, lines.Top(size.Y, middle)), align, size.X);
    }

    /// <summary>Shows any string literally, marks and all. For names that players chose.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200B");

    /// <summary>Next to each other, as many as fit into a line, and none torn apart at its end.</summary>
    public static string SideBySide(IEnumerable<string> parts) =>
        string.Join("   ", parts.Where(part => part != "").Select(part => part.Replace(' ', '\u00A0')));

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (gameObject?.Get<Widget>() is { fit: not Fit.None })
            Runtime.Current.Interface.Changed(Stale.Places);
    }
}
