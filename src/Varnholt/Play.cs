using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>The game itself: content, services and a window, or a script in place of hands.</summary>
static class Play
{
    public static Runtime NewGame(out SceneBuilder scenes)
    {
        ElementKinds.AddComponents(typeof(GameManager).Assembly);
        var content = new ContentFiles();
        content.LoadTexts();
        var builder = scenes = new SceneBuilder(content);
        var game = new Runtime();
        game.Scenes.build = name =>
        {
            int known = builder.Problems.Found.Count;
            List<GameObject> objects = builder.Build(name);
            foreach (SceneProblem problem in builder.Problems.Found.Skip(known))
                Log.Error(problem.ToString());
            return objects;
        };
        return game;
    }

    public static int Run(Options options)
    {
        string? script = options.Text("--script");
        if (options.Has("--windowless") && script == null)
            throw new UsageException("--windowless plays a script: add --script FILE.");
        string[]? lines = script == null ? null : ReadScript(script);

        Runtime game = NewGame(out _);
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
