using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>Saves sounds as files, to listen to them or analyse them.</summary>
public static class SoundExport
{
    /// <summary>
    /// Saves all recipes whose name contains one of these words, or all recipes if there are no words. If a recipe has layers, these are saved.
    /// </summary>
    public static void Save(string folder, IReadOnlyList<string> words)
    {
        IEnumerable<SoundRecipe> all = SoundLibrary.Default.All;
        if (words.FirstOrDefault(word => !all.Any(recipe => recipe.Name.Contains(word))) is { } unknown)
            throw new FormatException($"There is no sound with '{unknown}' in its name.");
        foreach (SoundRecipe recipe in all.Where(recipe => words.Count == 0 || words.Any(recipe.Name.Contains))
            .SelectMany(recipe => recipe.Layers.Count > 0 ? recipe.Layers : [recipe]).Distinct())
            for (int take = 0; take < recipe.Takes; take++)
                Save(folder, recipe, take);
    }

    static void Save(string folder, SoundRecipe recipe, int take)
    {
        var clock = Stopwatch.StartNew();
        StereoSound sound = recipe.Make(take);
        long milliseconds = clock.ElapsedMilliseconds;

        string file = Path.Combine(folder, recipe.Name + (take == 0 ? "" : $" {take + 1}") + ".wav");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        WaveFile.Save(file, WaveFile.ToSamples(sound));
        Console.WriteLine($"{file,-60} {sound.Seconds,7:0.00} s, made in {milliseconds} ms");
    }
}
