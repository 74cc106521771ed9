using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Finds texts that are missing in a language but exist in English, and mistakes in translations.</summary>
public static class TranslationCheck
{
    static readonly Typeface[] typefaces = [Typeface.Text, Typeface.Number, Typeface.Heading, Typeface.Quote];

    /// <summary>Texts without a translation. The game shows them in English, so they don't count as mistakes.</summary>
    public static IEnumerable<string> Missing(string language) =>
        Texts.Terms.Where(term => Texts.Written(term, language) == null).Select(term => $"{LocationOf(language, term)} is missing.");

    public static IEnumerable<string> Mistakes(string language)
    {
        foreach (string term in Texts.Terms)
            if (Texts.Written(term, language) is { } text && FindMistake(Texts.Written(term, Texts.Fallback)!, text) is { } mistake)
                yield return $"{LocationOf(language, term)} {mistake}";
        foreach (string term in Texts.TermsIn(language).Where(term => !Texts.Exists(term)))
            yield return $"content/texts/{language}: '{term}' doesn't exist in English. Correct its key or remove it.";
    }

    static string LocationOf(string language, string term) => $"content/texts/{language}: '{term.Replace("\n", "\\n")}'";

    static string? FindMistake(string english, string text)
    {
        if (text == Texts.SameAsEnglish)
            return null;
        if (text == english && HasWords(text))
            return $"is the same as in English. If that is intended, write \"{Texts.SameAsEnglish}\".";
        if (!Placeholders(text).SetEquals(Placeholders(english)))
            return $"has the placeholders {string.Join(" ", Placeholders(text))}, but English has {string.Join(" ", Placeholders(english))}.";
        return TextLayout.WithoutMarkup(text)
            .FirstOrDefault(letter => typefaces.Any(typeface => !FontMetrics.Of(typeface).Has(letter))) is var missingLetter and not '\0'
            ? $"contains the character {missingLetter}, which one of the fonts doesn't have." : null;
    }

    static bool HasWords(string text) => Regex.IsMatch(Regex.Replace(text, @"\{.*?\}|<.*?>", ""), @"\p{L}{2}");

    static HashSet<string> Placeholders(string text) => [.. Regex.Matches(text, @"\{(\d)[:}]").Select(match => $"{{{match.Groups[1].Value}}}")];
}
