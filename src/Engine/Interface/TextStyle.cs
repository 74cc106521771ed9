namespace Engine;

public enum Typeface
{
    Text, Number, Heading, Quote,

    /// <summary>For the game's name only: it has no Cyrillic letters.</summary>
    Title,
}

public enum TextAlign { Left, Center, Right }

/// <summary>How a kind of text looks. Heights are units of a canvas of 1920 x 1080.</summary>
public sealed record TextStyle(Typeface typeface, float height, Colour colour)
{
    static readonly Colour Plain = Colour.Parse("E9DCC0"), Quiet = Colour.Parse("BDA67A"), Bright = Colour.Parse("F2C27A");

    public static readonly Dictionary<string, TextStyle> All = new()
    {
        //                typeface           height  colour
        ["text"]    = new(Typeface.Text,     27,     Plain),
        ["small"]   = new(Typeface.Text,     24,     Plain),
        ["quiet"]   = new(Typeface.Text,     24,     Quiet),
        ["bar"]     = new(Typeface.Number,   21,     Colour.Parse("FFF4E0")),
        ["number"]  = new(Typeface.Number,   27,     Plain),
        ["large"]   = new(Typeface.Number,   54,     Bright),
        ["name"]    = new(Typeface.Heading,  30,     Bright),
        ["button"]  = new(Typeface.Heading,  30,     Colour.Parse("F0DCB4")),
        ["heading"] = new(Typeface.Heading,  39,     Bright),
        ["news"]    = new(Typeface.Heading,  36,     Bright),
        ["quote"]   = new(Typeface.Quote,    33,     Plain),
        ["title"]   = new(Typeface.Title,    96,     Bright),
    };
}
