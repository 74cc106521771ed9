namespace Engine;

public enum Typeface
{
    Text, Number, Heading, Quote,

    /// <summary>For the game's name only: it has no Cyrillic letters.</summary>
    Title,
}

public enum TextAlign { Left, Center, Right }

/// <summary>Font, letter height and colour of a kind of text. Heights are units of a canvas of 1920 x 1080.</summary>
public sealed record TextStyle(Typeface typeface, float height, Colour colour)
{
    public static readonly Dictionary<string, TextStyle> All = new()
    {
        //             typeface          height  colour
        ["text"]     = new(Typeface.Text,     27,     TextColours.Plain),
        ["small"]    = new(Typeface.Text,     24,     TextColours.Plain),
        ["quiet"]    = new(Typeface.Text,     24,     TextColours.Quiet),
        ["bar"]      = new(Typeface.Number,   21,     Colour.Parse("FFF4E0")),
        ["number"]   = new(Typeface.Number,   27,     TextColours.Plain),
        ["value"]    = new(Typeface.Number,   30,     TextColours.Bright),
        ["large"]    = new(Typeface.Number,   54,     TextColours.Gold),
        ["name"]     = new(Typeface.Heading,  30,     TextColours.Gold),
        ["button"]   = new(Typeface.Heading,  30,     Colour.Parse("F0DCB4")),
        ["heading"]  = new(Typeface.Heading,  39,     TextColours.Gold),
        ["news"]     = new(Typeface.Heading,  36,     TextColours.Gold),
        ["question"] = new(Typeface.Text,     30,     TextColours.Plain),
        ["quote"]    = new(Typeface.Quote,    33,     TextColours.Plain),
        ["title"]    = new(Typeface.Title,    96,     TextColours.Gold),
    };
}
