using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Plural forms of words: one coin, two coins, and in some languages a third form from five on.</summary>
static class PluralForms
{
    /// <summary>Replaces each "{0:coin|coins}" for this placeholder with the form that fits the value.</summary>
    public static string Choose(string text, int index, string value, string language)
    {
        string prefix = $"{{{index}:";
        if (!text.Contains(prefix))
            return text;
        return Regex.Replace(text, Regex.Escape(prefix) + @"([^}]*)\}", match =>
        {
            string[] forms = match.Groups[1].Value.Split('|');
            return forms[Math.Min(FormFor(value, language), forms.Length - 1)];
        });
    }

    static int FormFor(string value, string language)
    {
        bool isWhole = long.TryParse(value.Replace(NumberFormats.Of(language).Thousands, ""),
            NumberStyles.Integer, CultureInfo.InvariantCulture, out long number);
        if (!isWhole)
            return 1;   // fractions use the second form: 1.5 coins
        long last = Math.Abs(number % 10), lastTwo = Math.Abs(number % 100);
        int fewOrMany = last is >= 2 and <= 4 && lastTwo is < 12 or > 14 ? 1 : 2;
        return language switch
        {
            "Russian" or "Ukrainian" => last == 1 && lastTwo != 11 ? 0 : fewOrMany,
            "Polish"                 => number == 1 ? 0 : fewOrMany,
            "French"                 => number is 0 or 1 ? 0 : 1,
            _                        => number == 1 ? 0 : 1,
        };
    }
}
