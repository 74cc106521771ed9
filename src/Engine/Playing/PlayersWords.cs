using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Scripts are written in English, the game they play may not be: here they learn what a text looks like in the player's language.</summary>
static class PlayersWords
{
    static readonly Dictionary<(string language, string text), string[]> known = [];

    static readonly List<(string term, Regex pattern)> patterns = [];

    /// <summary>The text itself, and all that it can be on the screen.</summary>
    public static string[] For(string english)
    {
        if (Texts.language == Texts.Fallback)
            return [english];
        if (!known.TryGetValue((Texts.language, english), out string[]? words))
            known[(Texts.language, english)] = words = [english, .. Translations(english).Distinct()];
        return words;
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
                yield return TextLayout.WithoutMarks(Texts.Get(term, values));
            }
        const int LongEnough = 12;
        if (english.Length >= LongEnough)   // a piece of a sentence stands for all of it
            foreach (string term in Texts.Terms.Where(term => Texts.GetIn(Texts.Fallback, term).Contains(english)))
                yield return TextLayout.WithoutMarks(Texts.Get(term));
        if (english.Split(": ") is { Length: > 1 } parts)   // "New: Rest" is put together on the screen
            yield return string.Join(": ", parts.Select(part => For(part)[^1]));
    }

    /// <summary>"Round {0}" is any round. A text of nothing but places could be anything, so it is nothing.</summary>
    static Regex PatternOf(string english)
    {
        string words = Regex.Escape(TextLayout.WithoutMarks(english)).Replace("\\ ", " ");
        string pattern = Regex.Replace(Regex.Replace(words, @"\\\{\d:.*?}", ".+?"), @"\\\{(\d)}", match => $"(?<v{match.Groups[1].Value}>.+?)");
        return new(Regex.IsMatch(Regex.Replace(words, @"\\\{.*?}", ""), @"\w") ? $"^{pattern}$" : "$^x");
    }
}
