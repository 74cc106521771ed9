using System.Globalization;

namespace Engine;

/// <summary>
/// All words that a player sees, by term: a category, a slash and a key, such as "UI/Quests". Terms are case-sensitive.
/// A language is one file in content/texts; what it lacks falls back to English, then to the key itself.
/// </summary>
public static class Texts
{
    public const string Fallback = "English";

    static readonly Dictionary<string, Dictionary<string, string>> languages = [];
    static string current = Fallback;

    public static event Action? LanguageChanged;

    public static IReadOnlyCollection<string> Languages => languages.Keys;

    static readonly Dictionary<string, string> codes = new()
    {
        ["English"] = "en", ["Italian"] = "it", ["Russian"] = "ru", ["French"] = "fr", ["Spanish"] = "es", ["Portuguese"] = "pt",
        ["German"] = "de", ["Hungarian"] = "hu", ["Turkish"] = "tr", ["Ukrainian"] = "uk", ["Polish"] = "pl",
    };

    /// <summary>"en", "de": what other programs call the language.</summary>
    public static string code => codes.GetValueOrDefault(current, "en");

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

    /// <summary>With values in its places {0}, {1} and so on. A place without a value stays as it is.</summary>
    public static string Get(string term, params object?[] values)
    {
        string text = Get(term);
        for (int i = 0; i < values.Length; i++)
            text = text.Replace($"{{{i}}}", Convert.ToString(values[i], CultureInfo.InvariantCulture));
        return text;
    }

    public static string GetIn(string language, string term) => Find(term, language) ?? Find(term, Fallback) ?? KeyOf(term);

    static readonly HashSet<string> missing = [];

    static string KeyOf(string term)
    {
        if (term != "" && missing.Add(term))
            Log.Error($"content/texts/English.txt lacks '{term}'.");
        return term[(term.IndexOf('/') + 1)..];
    }

    public static bool Exists(string term) => Find(term, Fallback) != null;

    static string? Find(string term, string inLanguage) =>
        languages.TryGetValue(inLanguage, out var texts) && texts.TryGetValue(term, out var text) ? text : null;

    /// <summary>
    /// Reads a language: "[Category]" lines, then "key = text" lines. "\n" is a line break, on both sides; "#" starts a comment.
    /// </summary>
    public static void Load(string languageName, IEnumerable<string> lines)
    {
        var texts = new Dictionary<string, string>();
        string category = "";
        int number = 0;
        foreach (string line in lines)
        {
            number++;
            if (line.Trim() is "" || line.StartsWith('#'))
                continue;
            if (line.StartsWith('[') && line.TrimEnd().EndsWith(']') && !line.Contains(" = "))
            {
                category = line.Trim()[1..^1];
                continue;
            }
            int middle = line.IndexOf(" = ", StringComparison.Ordinal);
            if (middle < 0)
                throw new SceneFileException($"content/texts/{languageName}.txt:{number}: write \"key = text\".");
            texts[$"{category}/{Unescape(line[..middle])}"] = Unescape(line[(middle + 3)..]);
        }
        languages[languageName] = texts;
    }

    static string Unescape(string text) => text.Replace("\\n", "\n");
}
