using System.Globalization;

namespace Engine;

/// <summary>Plural forms of words: one coin, two coins, and in some languages a third form from five on.</summary>
static class PluralForms
{
    /// <summary>Returns the form that fits the value. <paramref name="forms"/> are separated by "|", as in "coin|coins".</summary>
    public static string Choose(string forms, string value, string language)
    {
        string[] choices = forms.Split('|');
        return choices[Math.Min(FormFor(value, language), choices.Length - 1)];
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
