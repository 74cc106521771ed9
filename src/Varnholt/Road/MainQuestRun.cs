using Engine.Desktop;

namespace Varnholt;

/// <summary>
/// Plays all main quests with road.txt. Between chapters the game is saved, left and continued. A later run can start with any of these saves.
/// </summary>
static class MainQuestRun
{
    /// <summary>Folder with the saves of each chapter. Two runs at the same time need a --data folder each.</summary>
    static string chapters = "";

    [Command("--road [CHAPTER]", "plays all main quests; with a chapter, continues from its save")]
    static int Run(Options options)
    {
        chapters = Path.Combine(options.Has("--data") ? Play.ChooseDataFolder(options).Root : Path.GetTempPath(), "varnholt-road");
        string[] lines = ReadRoad();
        string beginning = options.Text("--road") ?? "";
        int begin = beginning == "" ? 0 : Array.IndexOf(lines, $"chapter {beginning}");
        if (begin < 0 || beginning != "" && !Directory.Exists(PlaceOf(beginning)))
            throw new UsageException($"--road {beginning}: there is no save of this chapter. Run --road without a chapter first.");
        DataFolder.Current = new(PlaceOf("now"));
        Directory.CreateDirectory(DataFolder.Current.Root);
        CopySaves(PlaceOf(beginning), DataFolder.Current.Root);

        Runtime game = Play.OpenContent().NewGame();
        GameRandom.Seed(options.Number("--seed") ?? 1);
        game.Scenes.Load("mainMenu");
        using Window? window = options.Has("--windowless") ? null : Play.OpenWindow(options.Text("--size"));
        return new ScriptedPlay(game, window, options).Run("road.txt", [.. lines.Select((line, number) => number < begin ? "" : line)]);
    }

    /// <summary>Keeps the current saves as the start of this chapter.</summary>
    public static void Keep(string chapter) => CopySaves(DataFolder.Current.Root, PlaceOf(chapter));

    static string PlaceOf(string chapter) => Path.Combine(chapters, chapter);

    /// <summary>Replaces all files in the target folder.</summary>
    static void CopySaves(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string old in Directory.GetFiles(to))
            File.Delete(old);
        foreach (string file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    static string[] ReadRoad()
    {
        using var text = new StreamReader(typeof(MainQuestRun).Assembly.GetManifestResourceStream("road.txt")!);
        return text.ReadToEnd().Split('\n');
    }
}
