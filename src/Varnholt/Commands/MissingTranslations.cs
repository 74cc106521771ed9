namespace Varnholt;

/// <summary>Lists missing and wrong translations, for translators and before a release.</summary>
static class MissingTranslations
{
    [Command("--words [LANGUAGE]", "lists missing and wrong translations of a language, or of all")]
    static int Run(Options options)
    {
        new ContentFiles().LoadTexts();
        string[] languages = [.. Texts.Translations.Where(language => options.Text("--words") is not { } wanted || wanted == language)];
        if (languages.Length == 0)
            throw new UsageException($"--words {options.Text("--words")}: write one of {string.Join(", ", Texts.Translations)}.");
        string[] mistakes = [.. languages.SelectMany(language => TranslationCheck.Missing(language).Concat(TranslationCheck.Mistakes(language)))];
        foreach (string mistake in mistakes)
            Console.WriteLine(mistake);
        Console.WriteLine(mistakes.Length == 0 ? $"{string.Join(", ", languages)}: complete." : $"{mistakes.Length} missing or wrong texts.");
        return mistakes.Length == 0 ? 0 : 1;
    }
}
