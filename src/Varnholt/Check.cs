using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>Looks for mistakes in the content without a window, and says each with file, line and the mend.</summary>
static class Check
{
    [Command("--check", "looks for mistakes in the content")]
    static int Run(Options options)
    {
        SceneBuilder scenes = Play.OpenContent();
        GameNames.AddTo(scenes.Names);
        DesktopNames.AddTo(scenes.Names);
        scenes.CheckAll();
        if (scenes.Problems.Found.Count == 0)
            foreach (string scene in scenes.SceneNames)
                Enter(scene, scenes);

        foreach (string problem in scenes.Problems.Found)
            Console.WriteLine("content/" + problem);
        int count = scenes.Problems.Found.Count;
        Console.WriteLine(count == 0 ? $"The content is sound: {scenes.SceneNames.Count()} scenes." : $"{count} mistakes in the content.");
        return count == 0 ? 0 : 1;
    }

    /// <summary>What is sound on paper may still stumble when it wakes.</summary>
    static void Enter(string scene, SceneBuilder scenes)
    {
        try
        {
            Runtime game = scenes.NewGame();
            game.Scenes.Load(scene);
            new Hand(game).Wait(1);
            foreach (string problem in WordsCheck.Problems())
                scenes.Problems.Add(problem);
        }
        catch (PlayException error)
        {
            scenes.Problems.Add($"{scene}: {error.Message}");
        }
    }
}
