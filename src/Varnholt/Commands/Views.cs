using System.Diagnostics;
using System.Globalization;
using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>Takes screenshots of a level from given cells, without walking there.</summary>
static class Views
{
    [Command("--views DIR SCENE COLUMN,ROW,YAW ...", "takes screenshots of a level from these cells, and measures how long each takes")]
    static int Run(Options options)
    {
        string folder = options.Text("--views") ?? throw new UsageException("--views needs a folder for the screenshots.");
        if (options.Rest.Count == 0)
            throw new UsageException("--views needs the name of a scene.");
        string scene = options.Rest[0];

        DataFolder.Current = Play.ChooseDataFolder(options);
        SceneBuilder scenes = Play.OpenContent();
        scenes.Require(scene);
        Runtime game = scenes.NewGame();
        using var window = new Window("Varnholt");
        game.Scenes.Load(scene);
        Frames(2);
        if (options.Rest.Count > 1)
            foreach (string name in (string[])["Canvas", "WalkingEnemies"])   // hides the interface, and enemies that could start a fight
                World.Find(name)?.SetActive(false);

        foreach (string view in options.Rest.Skip(1).DefaultIfEmpty(""))
        {
            if (view != "")
                MoveTo(view);
            Frames(90);   // smoke needs a while to rise
            string file = Path.Combine(folder, $"{scene} {view}".Trim() + ".png");
            window.SavePicture(game, file);
            Console.WriteLine($"{file}   {TimeOf(() => window.Draw(game))}, {window.triangles:#,0} triangles");
        }
        return 0;

        void Frames(int count)
        {
            const int FramesPerDrawing = 6;
            for (int i = 0; i < count; i++)
                ScriptedPlay.Frame(game, window, FramesPerDrawing);
        }
    }

    /// <summary>Shortest time for one picture, and the work of all cores together, which hardly depends on other programs.</summary>
    static string TimeOf(Action draw)
    {
        const int Pictures = 40;
        Window.frameLimit = 0;
        using Process program = Process.GetCurrentProcess();
        TimeSpan cpuTimeBefore = program.TotalProcessorTime;
        double shortest = Enumerable.Range(0, Pictures).Min(_ =>
        {
            long start = Stopwatch.GetTimestamp();
            draw();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
        program.Refresh();
        return $"{shortest:0.0} ms, {(program.TotalProcessorTime - cpuTimeBefore).TotalMilliseconds / Pictures:0.0} ms of CPU time";
    }

    static void MoveTo(string view)
    {
        float[] numbers = [.. view.Split(',').Select(word => float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number
            : throw new UsageException($"'{view}': write COLUMN,ROW,YAW."))];
        if (numbers.Length < 3)
            throw new UsageException($"'{view}': write COLUMN,ROW,YAW.");
        Vector3 centre = new(numbers[0] * Cell.Size, 0, -numbers[1] * Cell.Size);
        if (GridMovement.instance is { } party)
            party.Place(centre, numbers[2]);
        else if (World.FindFirst<Camera>() is { } camera)   // in a place without a party
        {
            camera.transform.position = new(centre.X, camera.transform.position.Y, centre.Z);
            camera.transform.yaw = numbers[2];
        }
        foreach (Door door in World.FindAll<Door>())
            if (Cell.At(door.transform.position) == Cell.At(centre))
                door.SetToOpenedState();   // a closed door would fill the whole view
    }
}
