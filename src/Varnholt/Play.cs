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
        Runtime game = NewGame(out _);
        if (options.Number("--seed") is { } seed)
            GameRandom.Seed(seed);
        using var window = new Window("Varnholt");
        game.Scenes.Load(options.Text("--scene") ?? "mainMenu");
        if (options.Text("--picture") is { } picture)
            return TakePicture(game, window, picture);
        while (!window.isClosed)
            window.Frame(game);
        return 0;
    }

    static int TakePicture(Runtime game, Window window, string file)
    {
        for (int frame = 0; frame < 60; frame++)
        {
            game.Step(1 / 30f);
            window.Present(game, 1 / 30f);
        }
        window.SavePicture(file);
        return 0;
    }
}
