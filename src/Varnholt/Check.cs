using Engine.Desktop;
using Pell2;

namespace Varnholt;

static class Check
{
    /// <summary>Builds every scene without a window and says what is wrong, with file, line and the mend.</summary>
    [Command("--check", "                looks for mistakes in the content")]
    static int Run(Options options)
    {
        SceneBuilder scenes = Play.OpenContent();
        GameNames.AddTo(scenes.Names);
        DesktopNames.AddTo(scenes.Names);
        var errors = new List<string>();
        foreach (string scene in scenes.SceneNames)
            try
            {
                scenes.Build(scene);
            }
            catch (SceneFileException error)
            {
                errors.Add(error.Message);
            }
        errors.AddRange(scenes.Problems.Found.Select(problem => problem.ToString()));
        foreach (string error in errors)
            Console.WriteLine("content/" + error);
        Console.WriteLine(errors.Count == 0 ? $"The content is sound: {scenes.SceneNames.Count()} scenes." : $"{errors.Count} mistakes in the content.");
        return errors.Count == 0 ? 0 : 1;
    }
}
