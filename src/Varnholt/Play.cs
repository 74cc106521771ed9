using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>Starts the game with its content, services and window, or plays a script.</summary>
static class Play
{
    public static SceneBuilder OpenContent()
    {
        ElementRegistry.AddComponents(typeof(GameManager).Assembly);
        ElementRegistry.AddComponents(typeof(DeveloperTools).Assembly);
        Model.Measure = ModelLibrary.Measure;
        var content = new ContentFiles();
        content.LoadTexts();
        return new(content);
    }

    public static int Run(Options options)
    {
        string? script = options.Text("--script");
        if (options.Has("--windowless") && script == null)
            throw new UsageException("--windowless needs a script: add --script FILE.");
        options.AllowOnly("--data", "--scene", "--script", "--windowless", "--speed", "--seed", "--developer", "--picture", "--size", "--language");
        string[]? lines = script switch { null => null, ScriptedPlay.ConsoleInput => [], _ => ReadScript(script) };

        DataFolder.Current = ChooseDataFolder(options);
        string? writeError = DataFolder.Current.FindWriteError();
        using IDisposable? folderLock = writeError == null ? DataFolder.Current.Lock() : null;
        bool isAlreadyRunning = writeError == null && folderLock == null;
        if (writeError != null)
            Console.Error.WriteLine($"Nothing can be saved in {DataFolder.Current.Root}. ({writeError})");
        if (isAlreadyRunning && (lines != null || options.Has("--picture")))
            throw new UsageException($"Varnholt is already running, with the saves in {DataFolder.Current.Root}.");

        SceneBuilder scenes = OpenContent();
        Runtime game = scenes.NewGame();
        if (options.Text("--language") is { } language && !SettingsManagerUi.ChooseLanguage(language))
            throw new UsageException($"--language {language}: write one of {string.Join(", ", Texts.Languages)}.");
        if (options.Number("--seed") is { } seed)
            GameRandom.Seed(seed);
        SceneLoad start = game.Scenes.Load(isAlreadyRunning ? "alreadyRunning" : options.Text("--scene") ?? "mainMenu");

        using Window? window = options.Has("--windowless") ? null : OpenWindow(options.Text("--size"));
        AppDomain.CurrentDomain.ProcessExit += (_, _) => CloudSaveManager.instance?.Finish();   // the window is closed by then
        if (options.Has("--developer"))
        {
            GameManager.isDeveloping = true;
            DeveloperTools.reload = scenes.Reload;
            scenes.FindTemplate("developer")!.Copy();
        }
        if (window?.OpenSound() == false && script == null)
            Console.Error.WriteLine("No sound device found. Varnholt runs without sound.");
        if (lines != null)
            return new ScriptedPlay(game, window, options).Run(script!, lines);
        if (options.Text("--picture") is { } picture)
            return new ScriptedPlay(game, window, options).Run("--picture", ["wait 2", "shot " + picture]);

        Log.Written += PrintLogLine;
        game.Scenes.readyFraction = () => window!.progress;
        AppDomain.CurrentDomain.UnhandledException += (_, args) => AnalyticsManager.CrashLog($"{args.ExceptionObject}");
        SettingsManagerUi.UseSystemLanguage(SystemLanguage.Code);
        if (!options.Has("--size"))
            window!.FitScreen();
        RunInWindow(game, window!, start);
        return start.hasFailed ? 2 : 0;
    }

    /// <summary>Prints a log line. Errors also go to the crash log, which players can send to us.</summary>
    static void PrintLogLine(LogLine line)
    {
        Console.Error.WriteLine(line);
        if (line.Kind == LogKind.Error)
            AnalyticsManager.CrashLog(line.Text);
    }

    public static Window OpenWindow(string? size)
    {
        if (size == null)
            return new("Varnholt");
        return size.Split('x') is [var widthText, var heightText]
            && int.TryParse(widthText, out int width) && int.TryParse(heightText, out int height) && width > 0 && height > 0
            ? new("Varnholt", width, height) : throw new UsageException($"--size {size}: use the format 1920x1080.");
    }

    static void RunInWindow(Runtime game, Window window, SceneLoad start)
    {
        const double SettleSeconds = 2;
        bool needsScreenshot = Environment.GetEnvironmentVariable("VARNHOLT_VIRTUAL_SCREEN") == "1";
        ShutdownHandler.Listen();
        while (!game.isOver && !start.hasFailed)
        {
            window.Frame(game);
            if (needsScreenshot && game.Time.unscaledNow > SettleSeconds)
                SaveScreenshot(game, window);
            needsScreenshot &= game.Time.unscaledNow <= SettleSeconds;
        }
    }

    /// <summary>Saves a screenshot, because nobody can see a virtual screen.</summary>
    static void SaveScreenshot(Runtime game, Window window)
    {
        string file = DataFolder.Current.PathOf("main-menu.png");
        window.SavePicture(game, file);
        Console.WriteLine($"There is no display, so Varnholt runs on a virtual one. Screenshot: {file}");
        Console.WriteLine(
            "Press Ctrl+C to end it. To play without a display, use a script: ./play --script FILE, or type commands: ./play --script -");
    }

    public static DataFolder ChooseDataFolder(Options options) =>
        options.Text("--data") is { } path ? new(Path.GetFullPath(path)) : DataFolder.Current;

    static string[] ReadScript(string file)
    {
        try
        {
            return File.ReadAllLines(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new UsageException($"--script {file}: {error.Message}");
        }
    }
}
