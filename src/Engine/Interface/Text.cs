namespace Engine;

/// <summary>Text on a widget, with markup such as "&lt;b&gt;" and "&lt;color=#F2C27A&gt;".</summary>
public sealed class Text : Graphic
{
    /// <summary>Smallest letter height for single-line text that doesn't fit. If it is still too long, it ends in an ellipsis.</summary>
    const float SmallestHeight = 24;

    string? knownTerm;
    string words = "", styleName = "text";
    TextStyle look = TextStyle.All["text"];
    float letterHeight;
    bool isOneLine;

    (TextLayout layout, string text, float width, float height, TextStyle style, bool isOneLine) current, previous;

    /// <summary>Text set by code. Scene files set a <see cref="term"/> instead, which follows the language.</summary>
    [NotSerialized]
    public string text
    {
        get => knownTerm == null ? words : Texts.Get(knownTerm);
        set { knownTerm = null; Set(ref words, value ?? ""); }
    }

    [SerializedName("text"), TextTerm]
    public string? term { get => knownTerm; set => Set(ref knownTerm, value); }

    [TextStyleName]
    public string style
    {
        get => styleName;
        set => Set(ref look, TextStyle.All.GetValueOrDefault(styleName = value) ?? TextStyle.All["text"]);
    }

    /// <summary>Letter height in canvas units; 0 uses that of the style.</summary>
    public float fontSize { get => letterHeight; set => Set(ref letterHeight, value); }

    /// <summary>Never wraps. Text that is too long gets smaller, then ends in an ellipsis.</summary>
    public bool singleLine { get => isOneLine; set => Set(ref isOneLine, value); }

    public TextAlign align;

    /// <summary>Centres the text vertically instead of starting at the top.</summary>
    public bool middle;

    /// <summary>Draws a soft shadow around each letter, for text over the 3D view.</summary>
    public bool hasHalo;

    internal override string Words => text;
    internal TextStyle Style => look;
    public float Height => letterHeight > 0 ? letterHeight : look.height;

    /// <summary>Layout for this width; 0 means unlimited. It is cached until something changes.</summary>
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

    /// <summary>Escapes markup, so that the string is shown literally. For names that players choose.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200B");

    /// <summary>Joins texts side by side. Lines wrap between them, but never inside one.</summary>
    public static string SideBySide(IEnumerable<string> parts) =>
        string.Join("   ", parts.Where(part => part != "").Select(part => part.Replace(' ', '\u00A0')));

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (gameObject?.Get<Widget>() is { fit: not Fit.None })
            Runtime.Current.Interface.Changed(DirtyLevel.Places);
    }
}
