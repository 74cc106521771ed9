using System.Globalization;

namespace Engine;

/// <summary>How each language writes numbers and dates. Only for what players read: files, codes and scripts are the same in all of them.</summary>
sealed record NumberForms(string Thousands, string Point, string Day, string Percent = "{0}%")
{
    static readonly Dictionary<string, NumberForms> languages = new()
    {
        ["English"]    = new(" ", ".", "yyyy-MM-dd"),
        ["French"]     = new(" ", ",", "dd/MM/yyyy"),
        ["German"]     = new(".", ",", "dd.MM.yyyy"),
        ["Hungarian"]  = new(" ", ",", "yyyy. MM. dd."),
        ["Italian"]    = new(".", ",", "dd/MM/yyyy"),
        ["Polish"]     = new(" ", ",", "dd.MM.yyyy"),
        ["Portuguese"] = new(".", ",", "dd/MM/yyyy"),
        ["Russian"]    = new(" ", ",", "dd.MM.yyyy"),
        ["Spanish"]    = new(".", ",", "dd/MM/yyyy"),
        ["Turkish"]    = new(".", ",", "dd.MM.yyyy", "%{0}"),
        ["Ukrainian"]  = new(" ", ",", "dd.MM.yyyy"),
    };

    public static NumberForms Of(string language) => languages.GetValueOrDefault(language) ?? languages[Texts.Fallback];

    public NumberFormatInfo Numbers { get; } = new() { NumberGroupSeparator = Thousands, NumberDecimalSeparator = Point };
}
