using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>The game itself: content, services and a window, or a script in place of hands.</summary>
static class Play
{
    public static SceneBuilder OpenContent()
    {
        ElementKinds.AddComponents(typeof(GameManager).Assembly);
        var content = new ContentFiles();
        content.LoadTexts();
        return new(content);
    }

    public static int Run(Options options)
    {
        string? script = options.Text("--script");
        if (options.Has("--windowless") && script == null)
            throw new UsageException("--windowless plays a script: add --script FILE.");
        options.AllowOnly("--data", "--scene", "--script", "--windowless", "--speed", "--seed", "--developer", "--picture");
        string[]? lines = script == null ? null : ReadScript(script);

        Runtime game = OpenContent().NewGame();
        if (options.Number("--seed") is { } seed)
            GameRandom.Seed(seed);
        SceneLoad start = game.Scenes.Load(options.Text("--scene") ?? "mainMenu");

        using Window? window = options.Has("--windowless") ? null : new Window("Varnholt");
        if (lines != null)
            return new ScriptedPlay(game, window, options).Run(script!, lines);
        if (options.Text("--picture") is { } picture)
            return new ScriptedPlay(game, window, options).Run("--picture", ["wait 2", "shot " + picture]);
        while (!game.isOver && !start.hasFailed)
            window!.Frame(game);
        return start.hasFailed ? 2 : 0;
    }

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
