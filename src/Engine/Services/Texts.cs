using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Localised texts by term: a category, a slash and a key, such as "UI/Quests". Terms are case-sensitive. A
/// language is a folder in content/texts with several files. Missing texts fall back to English, then to the key.
/// </summary>
public static class Texts
{
    public const string Fallback = "English";

    static readonly Dictionary<string, Dictionary<string, string>> languages = [];
    static string current = Fallback;

    public static event Action? LanguageChanged;

    public static IReadOnlyCollection<string> Languages => languages.Keys;
    public static IEnumerable<string> Translations => languages.Keys.Where(language => language != Fallback);

    static readonly Dictionary<string, string> codes = new()
    {
        ["English"] = "en", ["Italian"] = "it", ["Russian"] = "ru", ["French"] = "fr", ["Spanish"] = "es", ["Portuguese"] = "pt",
        ["German"] = "de", ["Hungarian"] = "hu", ["Turkish"] = "tr", ["Ukrainian"] = "uk", ["Polish"] = "pl",
    };

    /// <summary>Two-letter code of the current language: "en", "de".</summary>
    public static string code => codes.GetValueOrDefault(current, "en");

    /// <summary>The language with this code; null if the game doesn't have it.</summary>
    public static string? LanguageOf(string code) => codes.FirstOrDefault(pair => pair.Value == code).Key;

    public static string language
    {
        get => current;
        set
        {
            if (current == value || !languages.ContainsKey(value))
                return;
            current = value;
            LanguageChanged?.Invoke();
        }
    }

    public static string Get(string term) => GetIn(current, term);

    /// <summary>
    /// Replaces {0}, {1} and so on with values, and "{0:coin|coins}" with the plural form for that value. Others stay as they are, also in the values,
    /// because players can enter names such as "{1}".
    /// </summary>
    public static string Get(string term, params object?[] values) => Regex.Replace(Get(term), @"\{([0-9])(?::([^}]*))?\}", match =>
    {
        int index = match.Value[1] - '0';
        if (index >= values.Length)
            return match.Value;
        string value = values[index] is int or long ? Amount(Convert.ToInt64(values[index]))
            : Convert.ToString(values[index], NumberFormats.Of(current).Numbers) ?? "";
        return match.Groups[2].Success ? PluralForms.Choose(match.Groups[2].Value, value, current) : value;
    });

    /// <summary>Formats gold, gems and other amounts: 12 345 in English, 12.345 in German.</summary>
    public static string Amount(long amount) => Number(amount, "N0");

    /// <summary>Formats a number in the player's language: 1.5 in English, 1,5 in German.</summary>
    public static string Number(IFormattable value, string? format = null) => value.ToString(format, NumberFormats.Of(current).Numbers);

    /// <summary>Formats a percentage: 5%, in Turkish %5.</summary>
    public static string Percent(IFormattable value, string? format = null) => Percent(Number(value, format));

    public static string Percent(string number) => NumberFormats.Of(current).Percent.Replace("{0}", number);

    public static string DayAndTime(DateTime date) => date.ToString($"{NumberFormats.Of(current).Day} HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Creates a text in another language, for readers outside the game. The player's language doesn't change.</summary>
    public static string WriteIn(string language, Func<string> write)
    {
        string previousLanguage = current;
        current = language;
        try
        {
            return write();
        }
        finally
        {
            current = previousLanguage;
        }
    }

    public static string GetIn(string language, string term) => Find(term, language) ?? Find(term, Fallback) ?? KeyOf(term);

    static readonly HashSet<string> missing = [];

    static string KeyOf(string term)
    {
        if (term != "" && missing.Add(term))
            Log.Error($"There is no text '{term}' in content/texts/English.");
        return term[(term.IndexOf('/') + 1)..];
    }

    public static IEnumerable<string> Terms => TermsIn(Fallback);

    public static bool Exists(string term) => Find(term, Fallback) != null;

    static string? Find(string term, string inLanguage) => Written(term, inLanguage) is { } text and not SameAsEnglish ? text : null;

    /// <summary>The text in the files of this language, without fallback.</summary>
    public static string? Written(string term, string inLanguage) => languages.GetValueOrDefault(inLanguage)?.GetValueOrDefault(term);

    public static IEnumerable<string> TermsIn(string inLanguage) => languages.GetValueOrDefault(inLanguage)?.Keys ?? Enumerable.Empty<string>();

    /// <summary>Marks a text that is deliberately the same as in English, such as a name.</summary>
    public const string SameAsEnglish = "=";

    /// <summary>Terms that occur twice in one language, with file and line. The later text is used.</summary>
    public static readonly List<string> Duplicates = [];

    public static void Clear()
    {
        languages.Clear();
        Duplicates.Clear();
    }

    /// <summary>
    /// Adds a file to its language: "[Category]" lines, then "key = text" lines. "\n" is a line break, on both sides; "#" starts a comment.
    /// </summary>
    public static void Load(string languageName, IEnumerable<string> lines, string file = "")
    {
        if (!languages.TryGetValue(languageName, out var texts))
            languages[languageName] = texts = [];
        string category = "";
        int lineNumber = 0;
        foreach (string line in lines)
        {
            lineNumber++;
            if (line.Trim() is "" || line.StartsWith('#'))
                continue;
            if (line.StartsWith('[') && line.TrimEnd().EndsWith(']') && !line.Contains(" = "))
            {
                category = line.Trim()[1..^1];
                continue;
            }
            int separator = line.IndexOf(" = ", StringComparison.Ordinal);
            if (separator < 0)
                throw new SceneFileException($"{file}:{lineNumber}: write \"[Category]\" or \"key = text\".");
            string term = $"{category}/{Unescape(line[..separator])}";
            if (texts.ContainsKey(term))
                Duplicates.Add($"{file}:{lineNumber}: '{term}' is defined twice. Remove one of the two texts.");
            texts[term] = Unescape(line[(separator + 3)..]);
        }
    }

    static string Unescape(string text) => text.Replace("\\n", "\n");
}
