using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A run of letters in the same style, with its position in the text: x from the left, y from the top.</summary>
public sealed record TextRun(string letters, int line, float x, float y, float width, Typeface typeface, float height, Colour? colour, string? link);

/// <summary>Text with markup, broken into lines and measured.</summary>
public sealed class TextLayout
{
    /// <summary>Distance from one line to the next, relative to the letter height.</summary>
    public const float LineHeight = 1.4f;

    const float AscentFraction = 0.79f;

    sealed record Look(bool Bold, bool Italic, Colour? Colour, float Height, string? Link);

    public readonly List<TextRun> Runs = [];

    /// <summary>Width of each line, for alignment.</summary>
    public readonly List<float> LineWidths = [];
    public Vector2 Size { get; private set; }

    /// <summary>True if a single-line text was too long and has been cut off.</summary>
    public bool IsShortened { get; private set; }

    readonly TextStyle style;
    readonly float fullHeight, maxWidth;
    readonly bool isOneLine;
    readonly List<(string word, Look look, float width)> line = [];
    float lineWidth, top;

    public TextLayout(string text, TextStyle style, float height, float width, bool isOneLine)
    {
        (this.style, fullHeight, maxWidth, this.isOneLine) = (style, height, width <= 0 ? float.PositiveInfinity : width + 0.5f, isOneLine);
        foreach (var (part, look) in Parse(text, new(false, false, null, height, null)))
            AddPart(part, look);
        EndLine();
        Size = new(LineWidths.Count == 0 ? 0 : LineWidths.Max(), top);
    }

    // ---- Markup ----

    static IEnumerable<(string, Look)> Parse(string text, Look plain)
    {
        var openTags = new List<(string name, string value)>();
        int start = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] != '<' || text.IndexOf('>', i) is var end && end < 0)
                continue;
            string tag = text[(i + 1)..end];
            if (!IsTag(tag, out string name, out string value, out bool closes))
                continue;

            if (i > start)
                yield return (text[start..i], LookOf(openTags, plain));
            if (!closes)
                openTags.Add((name, value));
            else if (openTags.FindLastIndex(entry => entry.name == name) is >= 0 and var last)
                openTags.RemoveAt(last);
            start = end + 1;
            i = end;
        }
        if (start < text.Length)
            yield return (text[start..], LookOf(openTags, plain));
    }

    static bool IsTag(string tag, out string name, out string value, out bool closes)
    {
        closes = tag.StartsWith('/');
        string[] parts = tag.TrimStart('/').Split('=', 2);
        (name, value) = (parts[0], parts.Length > 1 ? parts[1].Trim('"') : "");
        return name switch
        {
            "b" or "i" => parts.Length == 1,
            "color" => closes || Colour.TryParse(value, out _),
            "size" => closes || value.Length > 0 && float.TryParse(value.TrimStart('+').TrimEnd('%'), CultureInfo.InvariantCulture, out _),
            "link" => true,
            _ => false,
        };
    }

    static Look LookOf(List<(string name, string value)> openTags, Look look)
    {
        foreach (var (name, value) in openTags)
            look = name switch
            {
                "b" => look with { Bold = true },
                "i" => look with { Italic = true },
                "color" => look with { Colour = TextColours.Readable(Engine.Colour.Parse(value)) },
                "size" => look with { Height = SizeOf(value, look.Height) },
                _ => look with { Link = value },
            };
        return look;
    }

    static float SizeOf(string value, float height)
    {
        float number = float.Parse(value.TrimStart('+').TrimEnd('%'), CultureInfo.InvariantCulture);
        float size = value.EndsWith('%') ? height * number / 100 : value[0] is '+' or '-' ? height + number : number;
        return Math.Clamp(size, 6, 300);
    }

    /// <summary>The text without markup, in one line.</summary>
    public static string WithoutMarkup(string text) =>
        string.Concat(Parse(text, new(false, false, null, 0, null)).Select(part => part.Item1))
            .Replace("\u200B", "").Replace('\n', ' ').Replace('\u00A0', ' ');

    // ---- Lines ----

    /// <summary>Code writes "Progress: 10%" in every language, but French needs a space before the colon.</summary>
    static readonly Regex colonAfterWord = new(@"(?<=\w|^):(?=\s|$)");

    void AddPart(string text, Look look)
    {
        text = text.Replace("\u200B", "").Replace("\r", "");
        if (Texts.code == "fr")
            text = colonAfterWord.Replace(text, "\u00A0:");
        int start = 0;
        for (int i = 0; i < text.Length; i++)
            if (text[i] == '\n')
            {
                AddWord(text[start..i], look);
                EndLine();
                start = i + 1;
            }
            else if (text[i] == ' ' && text.AsSpan(start, i - start) is not "+")   // a plus sign stays with its number
            {
                AddWord(text[start..(i + 1)], look);
                start = i + 1;
            }
        AddWord(text[start..], look);
    }

    void AddWord(string word, Look look)
    {
        if (word == "")
            return;
        float width = Measure(word, look), visibleWidth = Measure(word.TrimEnd(), look);
        if (isOneLine && lineWidth + visibleWidth > maxWidth)
        {
            Shorten(word, look);
            return;
        }
        if (!isOneLine && lineWidth > 0 && lineWidth + visibleWidth > maxWidth)
        {
            if (visibleWidth == 0)
                return;   // spaces that don't fit into a line are dropped
            EndLineBeforeWord();
        }
        if (!isOneLine && lineWidth + visibleWidth > maxWidth)
        {
            AddLongWord(word, look);
            return;
        }
        line.Add((word, look, width));
        lineWidth += width;
    }

    /// <summary>Breaks a word that is longer than a line, such as a code or the path of a file.</summary>
    void AddLongWord(string word, Look look)
    {
        int start = 0;
        for (int i = 0; i < word.Length; i++)
        {
            float letterWidth = Measure(word[i].ToString(), look);
            if (lineWidth > 0 && lineWidth + letterWidth > maxWidth && word[i] != ' ')
            {
                line.Add((word[start..i], look, Measure(word[start..i], look)));
                EndLine();
                start = i;
            }
            lineWidth += letterWidth;
        }
        line.Add((word[start..], look, Measure(word[start..], look)));
    }

    /// <summary>Moves the beginning of an unfinished word to the next line, so that a full stop stays with a word in another colour.</summary>
    void EndLineBeforeWord()
    {
        int first = line.FindLastIndex(part => part.word.EndsWith(' ')) + 1;
        List<(string word, Look look, float width)> unfinishedWord = first == 0 ? [] : line[first..];
        line.RemoveRange(line.Count - unfinishedWord.Count, unfinishedWord.Count);
        EndLine();
        line.AddRange(unfinishedWord);
        lineWidth = unfinishedWord.Sum(part => part.width);
    }

    void Shorten(string word, Look look)
    {
        if (line.Count > 0 && line[^1].word.EndsWith('…'))
            return;
        IsShortened = true;
        while (word.Length > 0 && lineWidth + Measure(word + "…", look) > maxWidth)
            word = word[..^1];
        word = word.TrimEnd() + "…";
        line.Add((word, look, Measure(word, look)));
        lineWidth += line[^1].width;
    }

    void EndLine()
    {
        float height = line.Count == 0 ? fullHeight : line.Max(part => part.look.Height), x = 0;
        for (int i = 0; i < line.Count;)
        {
            // Adjacent words in the same style become one run.
            var (word, look, width) = line[i++];
            while (i < line.Count && line[i].look == look)
                (word, width) = (word + line[i].word, width + line[i++].width);
            float offsetY = (LineHeight - 1) / 2 * height + (height - look.Height) * AscentFraction;
            Runs.Add(new(word, LineWidths.Count, x, top + offsetY, width, TypefaceOf(look), look.Height, look.Colour, look.Link));
            x += width;
        }
        LineWidths.Add(line.Count == 0 ? 0 : x - (line[^1].width - Measure(line[^1].word.TrimEnd(), line[^1].look)));
        top += height * LineHeight;
        line.Clear();
        lineWidth = 0;
    }

    Typeface TypefaceOf(Look look) => look switch
    {
        { Italic: true } when style.typeface == Typeface.Text => Typeface.Quote,
        { Bold: true } when style.typeface == Typeface.Text => Typeface.Number,
        _ => style.typeface,
    };

    float Measure(string word, Look look) => FontMetrics.Of(TypefaceOf(look)).Width(word, look.Height);

    // ---- Positions ----

    /// <summary>Distance from the top of the area to the first line.</summary>
    public float Top(float areaHeight, bool middle) => middle ? (areaHeight - Size.Y) / 2 : 0;

    public float LineStart(int line, TextAlign align, float width) => align switch
    {
        TextAlign.Center => (width - LineWidths[line]) / 2,
        TextAlign.Right => width - LineWidths[line],
        _ => 0,
    };

    internal string? LinkAt(Vector2 point, TextAlign align, float width) => Runs.Find(run =>
    {
        float left = run.x + LineStart(run.line, align, width);
        return run.link != null && point.X >= left && point.X <= left + run.width && point.Y >= run.y && point.Y <= run.y + run.height * LineHeight;
    })?.link;
}

/// <summary>Text colours for dark backgrounds.</summary>
public static class TextColours
{
    public static readonly Colour Plain = Colour.Parse("E9DCC0"), Quiet = Colour.Parse("BDA67A"), Gold = Colour.Parse("F2C27A");
    public static readonly Colour Bright = Colour.Parse("FFF0CC"), Disabled = Colour.Parse("7A726C");

    /// <summary>Replaces colours that would be hard to read on a dark background.</summary>
    public static Colour Readable(Colour colour)
    {
        float max = Math.Max(colour.r, Math.Max(colour.g, colour.b)), min = Math.Min(colour.r, Math.Min(colour.g, colour.b));
        if (max is > 0 and < 0.6f)
            return Colour.Lerp(new(colour.r / max * 0.8f, colour.g / max * 0.8f, colour.b / max * 0.8f), Colour.White, 0.2f).WithAlpha(colour.a);
        bool isStrong = max - min > 0.6f;
        if (!isStrong)
            return colour;
        string readable = colour switch
        {
            { r: > 0.6f, g: > 0.3f, b: < 0.4f } => "F2C27A",
            { r: > 0.6f, b: > 0.6f } => "C27AF0",
            { r: > 0.6f } => "E8694F",
            { g: > 0.6f, b: < 0.6f } => "8FCF6E",
            _ => "9FD0F0",
        };
        return Colour.Parse(readable).WithAlpha(colour.a);
    }
}
