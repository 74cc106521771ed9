namespace Engine;

/// <summary>Text on a widget, with markup such as "&lt;b&gt;" and "&lt;color=#F2C27A&gt;".</summary>
public sealed class Text : Graphic
{
    /// <summary>Smallest letter height for single-line text that doesn't fit. If it is still too long, it ends in an ellipsis.</summary>
    const float MinHeight = 24;

    string? currentTerm;
    string literalText = "";
    TextStyle currentStyle = TextStyle.All["text"];
    float letterHeight;
    bool isOneLine;

    (TextLayout layout, string text, float width, float height, TextStyle style, bool isOneLine) current, previous;

    /// <summary>Text set by code. Scene files set a <see cref="term"/> instead, which follows the language.</summary>
    [NotSerialized]
    public string text
    {
        get => currentTerm == null ? literalText : Texts.Get(currentTerm);
        set { currentTerm = null; Set(ref literalText, value ?? ""); }
    }

    [SerializedName("text"), TextTerm]
    public string? term { get => currentTerm; set => Set(ref currentTerm, value); }

    [TextStyleName]
    public string style
    {
        get;
        set => Set(ref currentStyle, TextStyle.All.GetValueOrDefault(field = value) ?? TextStyle.All["text"]);
    } = "text";

    /// <summary>Letter height in canvas units; 0 uses that of the style.</summary>
    public float fontSize { get => letterHeight; set => Set(ref letterHeight, value); }

    /// <summary>Never wraps. Text that is too long gets smaller, then ends in an ellipsis.</summary>
    public bool singleLine { get => isOneLine; set => Set(ref isOneLine, value); }

    public TextAlign align;

    /// <summary>Centres the text vertically instead of starting at the top.</summary>
    public bool middle;

    /// <summary>Draws a soft shadow around each letter, for text over the 3D view.</summary>
    public bool hasHalo;

    internal override string VisibleText => text;
    internal TextStyle Style => currentStyle;
    public float Height => letterHeight > 0 ? letterHeight : currentStyle.height;

    /// <summary>Layout for this width; 0 means unlimited. It is cached until something changes.</summary>
    public TextLayout LayoutFor(float width)
    {
        string shown = text;
        if (!IsCachedFor(current, shown, width))
            (current, previous) = (previous, current);
        if (!IsCachedFor(current, shown, width))
            current = (FitLayout(shown, width), shown, width, Height, currentStyle, isOneLine);
        return current.layout;
    }

    bool IsCachedFor(
        (TextLayout? layout, string text, float width, float height, TextStyle style, bool isOneLine) cached, string shown, float width) =>
        cached.layout != null && cached.width == width && cached.text == shown && cached.height == Height && cached.style == currentStyle
            && cached.isOneLine == isOneLine;

    TextLayout FitLayout(string shown, float width)
    {
        TextLayout layout = new(shown, currentStyle, Height, width, isOneLine);
        for (float height = Height - 3; layout.IsShortened && height >= MinHeight; height -= 3)
            layout = new(shown, currentStyle, height, width, isOneLine);
        return layout;
    }

    /// <summary>The id of the link under a point of the screen, if any.</summary>
    public string? LinkAt(Vector2 screenPoint)
    {
        if (Get<Widget>() is not { } widget || !widget.Contains(screenPoint))
            return null;
        Vector2 relativePoint = widget.ToRelative(screenPoint), size = widget.laidOutSize;
        TextLayout layout = LayoutFor(size.X);
        return layout.LinkAt(new Vector2(relativePoint.X, 1 - relativePoint.Y) * size - new Vector2(0, layout.Top(size.Y, middle)), align, size.X);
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
            Runtime.Current.Interface.Changed(DirtyLevel.Layout);
    }
}
