namespace Engine;

/// <summary>Words on a widget, with marks such as "&lt;b&gt;" and "&lt;color=#F2C27A&gt;".</summary>
public sealed class Text : Graphic
{
    string? knownTerm;
    string words = "", styleName = "text";
    float letterHeight;
    TextAlign side;
    bool centred, isOneLine;

    TextLayout? layout;
    (string, float, float, TextStyle) laidOutFor;

    /// <summary>What code shows. Scene files name a text by its term instead, which follows the language.</summary>
    [FilledByCode]
    public string text
    {
        get => knownTerm == null ? words : Texts.Get(knownTerm);
        set { knownTerm = null; Set(ref words, value ?? ""); }
    }

    [WrittenAs("text"), TextTerm]
    public string? term { get => knownTerm; set => Set(ref knownTerm, value); }

    public string style { get => styleName; set => Set(ref styleName, value); }

    /// <summary>0 takes the height of the style.</summary>
    public float fontSize { get => letterHeight; set => Set(ref letterHeight, value); }
    public TextAlign align { get => side; set => Set(ref side, value); }

    /// <summary>In the middle of its height, not at the top.</summary>
    public bool middle { get => centred; set => Set(ref centred, value); }

    /// <summary>Never wraps; what is too long ends in an ellipsis.</summary>
    public bool singleLine { get => isOneLine; set => Set(ref isOneLine, value); }

    public TextStyle Style => TextStyle.All.GetValueOrDefault(styleName) ?? TextStyle.All["text"];
    public float Height => letterHeight > 0 ? letterHeight : Style.height;

    /// <summary>Its lines and letters for this width. Made again only when something changed.</summary>
    public TextLayout LayoutFor(float width)
    {
        var wanted = (text, isOneLine ? -width : width, Height, Style);
        if (layout == null || laidOutFor != wanted)
            (layout, laidOutFor) = (new TextLayout(text, Style, Height, width, isOneLine), wanted);
        return layout;
    }

    /// <summary>The id of the link under a point of the screen, if any.</summary>
    public string? LinkAt(Vector2 screenPoint)
    {
        if (gameObject.Get<Widget>() is not { } widget || !widget.Contains(screenPoint))
            return null;
        Vector2 point = Vector2.Transform(screenPoint, widget.fromScreen);
        Vector2 fromTopLeft = new(point.X + widget.pivot.X * widget.laidOutSize.X, (1 - widget.pivot.Y) * widget.laidOutSize.Y - point.Y);
        TextLayout lines = LayoutFor(widget.laidOutSize.X);
        return lines.LinkAt(fromTopLeft - new Vector2(0, lines.Top(widget.laidOutSize.Y, centred)), side, widget.laidOutSize.X);
    }

    /// <summary>Shows any string literally, marks and all. For names that players chose.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200B");
}
