using System.Globalization;

namespace Engine;

/// <summary>Number and date formats of each language, for texts that players read. Files, codes and scripts don't use them.</summary>
sealed record NumberFormats(string Thousands, string Point, string Day, string Percent = "{0}%")
{
    /// <summary>A non-breaking space. A line break within 12 300 would make it look like 12.</summary>
    const string NonBreakingSpace = "\u00A0";

    static readonly Dictionary<string, NumberFormats> languages = new()
    {
        ["English"]    = new(NonBreakingSpace, ".", "yyyy-MM-dd"),
        ["French"]     = new(NonBreakingSpace, ",", "dd/MM/yyyy"),
        ["German"]     = new(".", ",", "dd.MM.yyyy"),
        ["Hungarian"]  = new(NonBreakingSpace, ",", "yyyy. MM. dd."),
        ["Italian"]    = new(".", ",", "dd/MM/yyyy"),
        ["Polish"]     = new(NonBreakingSpace, ",", "dd.MM.yyyy"),
        ["Portuguese"] = new(".", ",", "dd/MM/yyyy"),
        ["Russian"]    = new(NonBreakingSpace, ",", "dd.MM.yyyy"),
        ["Spanish"]    = new(".", ",", "dd/MM/yyyy"),
        ["Turkish"]    = new(".", ",", "dd.MM.yyyy", "%{0}"),
        ["Ukrainian"]  = new(NonBreakingSpace, ",", "dd.MM.yyyy"),
    };

    public static NumberFormats Of(string language) => languages.GetValueOrDefault(language) ?? languages[Texts.Fallback];

    public NumberFormatInfo Numbers { get; } = new() { NumberGroupSeparator = Thousands, NumberDecimalSeparator = Point };
}
