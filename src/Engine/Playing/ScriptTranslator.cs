using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Translates the English texts of play scripts into the current language of the game.</summary>
static class ScriptTranslator
{
    static readonly Dictionary<(string language, string text), string[]> cache = [];

    static readonly List<(string term, Regex pattern)> patterns = [];

    /// <summary>The English text and all its possible translations.</summary>
    public static string[] For(string english)
    {
        if (Texts.language == Texts.Fallback)
            return [english];
        if (!cache.TryGetValue((Texts.language, english), out string[]? translations))
            cache[(Texts.language, english)] = translations = [english, .. Translations(english).Distinct()];
        return translations;
    }

    static IEnumerable<string> Translations(string english)
    {
        if (patterns.Count == 0)
            patterns.AddRange(Texts.Terms.Select(term => (term, PatternOf(Texts.GetIn(Texts.Fallback, term)))));
        foreach (var (term, pattern) in patterns)
            if (pattern.Match(english) is { Success: true } match)
            {
                object?[] values = new object?[10];
                foreach (Group value in match.Groups.Cast<Group>().Where(group => group.Name.StartsWith('v')))
                    values[value.Name[1] - '0'] = For(value.Value)[^1];
                yield return TextLayout.WithoutMarkup(Texts.Get(term, values));
            }
        const int MinLength = 12;
        if (english.Length >= MinLength)   // a part of a sentence finds the whole text
            foreach (string term in Texts.Terms.Where(term => Texts.GetIn(Texts.Fallback, term).Contains(english)))
                yield return TextLayout.WithoutMarkup(Texts.Get(term));
        if (english.Split(": ") is { Length: > 1 } parts)   // code joins texts such as "New: Rest"
            yield return string.Join(": ", parts.Select(part => For(part)[^1]));
    }

    /// <summary>Matches a text with any values: "Round {0}" matches every round. A text that consists only of placeholders matches nothing.</summary>
    static Regex PatternOf(string english)
    {
        string escaped = Regex.Escape(TextLayout.WithoutMarkup(english)).Replace("\\ ", " ");
        string pattern = Regex.Replace(Regex.Replace(escaped, @"\\\{\d:.*?}", ".+?"), @"\\\{(\d)}", match => $"(?<v{match.Groups[1].Value}>.+?)");
        return new(Regex.IsMatch(Regex.Replace(escaped, @"\\\{.*?}", ""), @"\w") ? $"^{pattern}$" : "$^x");
    }
}
