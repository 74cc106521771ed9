namespace Varnholt;

/// <summary>For whoever translates.</summary>
static class MissingWords
{
    [Command("--words LANGUAGE", "names the texts that a language lacks, and what is wrong with those that it has")]
    static int Run(Options options)
    {
        new ContentFiles().LoadTexts();
        string language = options.Text("--words") ?? "";
        if (!Texts.Languages.Contains(language))
            throw new UsageException($"Write one of these languages: {string.Join(", ", Texts.Languages)}.");
        string[] mistakes = [.. TranslationCheck.Mistakes(language)];
        foreach (string mistake in mistakes)
            Console.WriteLine(mistake);
        Console.WriteLine(mistakes.Length == 0 ? $"{language} is whole." : $"{mistakes.Length} texts to look at.");
        return mistakes.Length == 0 ? 0 : 1;
    }
}
