using Engine.Desktop;

namespace Varnholt;

/// <summary>
/// Plays all main quests with road.txt. Between chapters the game is saved, left and continued. A later run can start with any of these saves.
/// </summary>
static class MainQuestRun
{
    /// <summary>Folder with the saves of each chapter. Two runs at the same time need a --data folder each.</summary>
    static string chaptersFolder = "";

    [Command("--road [CHAPTER]", "plays all main quests; with a chapter, continues from its save")]
    static int Run(Options options)
    {
        chaptersFolder = Path.Combine(options.Has("--data") ? Play.ChooseDataFolder(options).Root : Path.GetTempPath(), "varnholt-road");
        string[] lines = ReadRoad();
        string startChapter = options.Text("--road") ?? "";
        int firstLine = startChapter == "" ? 0 : Array.IndexOf(lines, $"chapter {startChapter}");
        if (firstLine < 0)
            throw new UsageException($"--road {startChapter}: there is no such chapter. The chapters are in road.txt.");
        if (startChapter != "" && !Directory.Exists(FolderOf(startChapter)))
            throw new UsageException($"--road {startChapter}: there is no save of this chapter. Run --road without a chapter first.");
        DataFolder.Current = new(FolderOf("now"));
        Directory.CreateDirectory(DataFolder.Current.Root);
        CopySaves(FolderOf(startChapter), DataFolder.Current.Root);   // without a chapter, this only deletes the saves of the last run

        Runtime game = Play.OpenContent().NewGame();
        GameRandom.Seed(options.Number("--seed") ?? 1);
        game.Scenes.Load("mainMenu");
        using Window? window = options.Has("--windowless") ? null : Play.OpenWindow(options.Text("--size"));
        return new ScriptedPlay(game, window, options).Run("road.txt", [.. lines.Select((line, index) => index < firstLine ? "" : line)]);
    }

    /// <summary>Keeps the current saves as the start of this chapter.</summary>
    public static void SaveChapter(string chapter) => CopySaves(DataFolder.Current.Root, FolderOf(chapter));

    static string FolderOf(string chapter) => Path.Combine(chaptersFolder, chapter);

    /// <summary>Replaces all files in the target folder.</summary>
    static void CopySaves(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string existing in Directory.GetFiles(to))
            File.Delete(existing);
        foreach (string file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    static string[] ReadRoad()
    {
        using var text = new StreamReader(typeof(MainQuestRun).Assembly.GetManifestResourceStream("road.txt")!);
        return text.ReadToEnd().Split('\n');
    }
}
