using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>Finds errors in the content without a window. Prints each with file, line and advice.</summary>
static class Check
{
    [Command("--check", "checks all content for errors")]
    static int Run(Options options)
    {
        using var saves = new TemporaryDataFolder();
        SceneBuilder scenes = Play.OpenContent();
        GameNames.AddTo(scenes.NameChecks);
        DesktopNames.AddTo(scenes.NameChecks);
        Task<string[]> recipes = Task.Run(() => RecipeCheck.Mistakes().ToArray());   // independent of the other checks
        scenes.CheckAll();
        foreach (string mistake in new TableCheck((kind, name) => scenes.NameChecks[kind](name), DesktopNames.PicturesAndSounds).Mistakes()
            .Concat(recipes.Result))
            scenes.Problems.Add(mistake);
        foreach (string mistake in Texts.Translations.SelectMany(TranslationCheck.Mistakes))
            scenes.Problems.Add(mistake);
        if (scenes.Problems.Found.Count == 0)
            EnterAll(scenes);

        foreach (string problem in scenes.Problems.Found)
            Console.WriteLine(problem);
        int count = scenes.Problems.Found.Count;
        Console.WriteLine(count == 0 ? $"No errors in the content: {scenes.SceneNames.Count()} scenes." : $"{count} error{(count == 1 ? "" : "s")} in the content.");
        if (Texts.Translations.SelectMany(TranslationCheck.Missing).Count() is not 0 and var missing)
            Console.WriteLine($"{missing} texts are not translated yet and shown in English. ./play --words lists them.");
        return count == 0 ? 0 : 1;
    }

    /// <summary>Loads every scene to find errors at run time, objects that can't be reached, and texts that don't fit.</summary>
    static void EnterAll(SceneBuilder scenes)
    {
        var levels = new LevelCheck();
        var textFit = new TextFitCheck();
        foreach (string scene in scenes.SceneNames)
            try
            {
                Runtime game = scenes.NewGame();
                game.Scenes.Load(scene);
                var player = new SimulatedPlayer(game);
                player.Wait(1);
                foreach (string mistake in levels.Mistakes(player)
                    .Concat(FurnitureCheck.Mistakes(part => part is CorpseLoot)).Concat(textFit.Problems()))
                    scenes.Problems.Add(mistake);
                player.ThrowLoggedErrors();
            }
            catch (PlayException error)
            {
                scenes.Problems.Add($"{scene}: {error.Message}");
            }
        foreach (string mistake in levels.MistakesBetweenLevels())
            scenes.Problems.Add(mistake);
    }
}
