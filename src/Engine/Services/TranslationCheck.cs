using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Finds what a language lacks beside English, and what can't be shown as it is written.</summary>
public static class TranslationCheck
{
    static readonly Typeface[] typefaces = [Typeface.Text, Typeface.Number, Typeface.Heading, Typeface.Quote];

    public static IEnumerable<string> Mistakes(string language)
    {
        foreach (string term in Texts.Terms)
            if (Complaint(Texts.Written(term, Texts.Fallback)!, Texts.Written(term, language)) is { } complaint)
                yield return $"content/texts/{language}: '{term.Replace("\n", "\\n")}' {complaint}";
        foreach (string term in Texts.TermsIn(language).Where(term => !Texts.Exists(term)))
            yield return $"content/texts/{language}: '{term}' doesn't exist in English (any more).";
    }

    static string? Complaint(string english, string? text)
    {
        if (text == null)
            return "is missing.";
        if (text == Texts.SameAsEnglish)
            return null;
        if (text == english && HasWords(text))
            return $"is the same as in English. If that is meant, write \"{Texts.SameAsEnglish}\".";
        if (!Places(text).SetEquals(Places(english)))
            return $"has the places {string.Join(" ", Places(text))}, English has {string.Join(" ", Places(english))}.";
        return TextLayout.WithoutMarks(text).FirstOrDefault(letter => typefaces.Any(typeface => !FontMetrics.Of(typeface).Has(letter))) is var unknown and not '\0'
            ? $"has the letter {unknown}, which a font lacks." : null;
    }

    static bool HasWords(string text) => Regex.IsMatch(Regex.Replace(text, @"\{.*?\}|<.*?>", ""), @"\p{L}{2}");

    static HashSet<string> Places(string text) => [.. Regex.Matches(text, @"\{(\d)[:}]").Select(match => $"{{{match.Groups[1].Value}}}")];
}
