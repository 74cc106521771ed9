using System.Diagnostics;
using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>Measures performance: the time until the menu is there, loading and frame times of levels, and saving.</summary>
static class Bench
{
    const int Frames = 600;

    /// <summary>This level is measured once more with the maximum amount of furniture.</summary>
    const string House = "playerHouse";

    sealed class Walker : Component
    {
        protected override void OnFrame() => transform.yaw += 1;
    }

    [Command("--bench [SCENE]", "measures loading and frame times of all scenes, or of one")]
    static int Run(Options options)
    {
        DataFolder.Current = Play.ChooseDataFolder(options);   // with the caches of earlier starts
        SceneBuilder scenes = Play.OpenContent();
        string[] measured = options.Text("--bench") is { } only ? [only] : [.. scenes.SceneNames];
        Array.ForEach(measured, scenes.Require);
        Runtime game = scenes.NewGame();
        using var window = new Window("Varnholt");
        game.Scenes.Load("mainMenu");
        while (game.Scenes.isLoading)
            window.Frame(game);
        Row("start to main menu", $"{(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s",
            "2 s at most, except for the first start");
        using var saves = new TemporaryDataFolder();

        Console.WriteLine();
        // half-res: 3D view at half resolution. shading: time for the 3D view, relative to the same triangles with a minimal shader.
        Console.WriteLine(
            $"{"",-24}{"load",8}{"logic",8}{"drawing",9}{"half-res",9}{"shading",9}{"triangles",11}   garbage per frame: logic, drawing");
        foreach (string scene in measured)
            Measure(scene, scenes, window);
        Measure(House, scenes, window, afterLoad: () => DeveloperCommands.Furnish(PlayerHousingManager.instance!, HouseCode.MaxElements));

        Console.WriteLine();
        MeasureSave(scenes);
        MeasureEngine();
        Row("peak memory", $"{Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB", "600 MB at most");
        return 0;
    }

    static void Row(string label, string value, string target = "") => Console.WriteLine($"{label,-32}{value,10}   {target}");

    static double Milliseconds(Action action, int times = 1)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < times; i++)
            action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / times;
    }

    static void Frame()
    {
        Runtime.Current.Step(SimulatedPlayer.FrameSeconds);
        Runtime.Current.EndFrame();
    }

    static void Measure(string scene, SceneBuilder scenes, Window window, Action? afterLoad = null)
    {
        Runtime game = StartInAnotherLevel(scene, scenes, window);
        Window.Preload(scene);
        game.Scenes.Load(scene);
        double load = Milliseconds(() =>
        {
            Frame();
            window.Draw(game);
        });
        afterLoad?.Invoke();
        Milliseconds(Frame, Frames);   // lets everything settle and be compiled
        long allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
        double logic = Milliseconds(Frame, Frames);
        long garbage = (GC.GetAllocatedBytesForCurrentThread() - allocatedBefore) / Frames;
        TurnToMostTriangles(window);
        RenderBenchmark drawing = window.Measure(game);
        Console.WriteLine($"{scene,-24}{load,5:0} ms{logic,5:0.00} ms{drawing.full,6:0.0} ms{drawing.small,6:0.0} ms{drawing.world / drawing.bare,9:0.00}{drawing.triangles,11:#,0}"
            + $"   {garbage} B, {drawing.garbage} B");
    }

    /// <summary>Starts a game in another level first, because players enter a level with a running game.</summary>
    static Runtime StartInAnotherLevel(string scene, SceneBuilder scenes, Window window)
    {
        Runtime game = scenes.NewGame();
        game.Scenes.Load(TrialsManager.Arena);
        Frame();
        if (!GameManager.instance!.levelManager.levels.Exists(level => level.id == scene))
            return scenes.NewGame();
        window.Draw(game);
        GridMovement.instance!.Place(default, 0);   // where no enemy finds the party
        return game;
    }

    /// <summary>Turns the party to the view with the most triangles. No view should have more than 100,000.</summary>
    static void TurnToMostTriangles(Window window)
    {
        if (GridMovement.instance is not { } party || World.FindFirst<LevelMap>() is not { } map)
            return;
        TurnTo(map.OpenCells().SelectMany(_ => Cell.Directions, (cell, direction) => (cell, direction)).MaxBy(view =>
        {
            TurnTo(view);
            return window.CountTriangles(Camera.Main!);
        }));

        void TurnTo((Cell cell, Cell direction) view) => party.Place(view.cell.Centre, Angles.YawTowards(view.direction.Centre));
    }

    /// <summary>Measures a save from the end of a long game: four heroes, all levels visited, and a full bag.</summary>
    static void MeasureSave(SceneBuilder scenes)
    {
        scenes.NewGame().Scenes.Load("mainMenu");
        Frame();
        var hero = new Character { name = "Wanderer" };
        hero.Init();
        SaveManager.NewGame(hero);
        Milliseconds(Frame, 10);

        GameManager game = GameManager.instance!;
        game.playerManager.AddPlayer2();
        game.playerManager.AddPlayer3();
        game.playerManager.AddPlayer4();
        game.inventoryManager.SetNumberOfSlots(200);
        while (game.inventoryManager.GetEmptySpaceCount() > 0)
            game.inventoryManager.AddItem(game.itemManager.GenerateItemForLevel(30), chatMessage: false);
        SaveFile save = SaveManager.SavePell2()!;
        foreach (Level level in game.levelManager.levels)
            save.levelData[level.id] = save.levelData["level1"].Clone();
        SaveManager.SavePell2();
        Row("saving a long game", $"{Milliseconds(() => SaveManager.SavePell2(), 20):0.0} ms", "30 ms at most");
    }

    static void MeasureEngine()
    {
        var game = new Runtime();
        for (int i = 0; i < 2000; i++)
        {
            var item = new GameObject("walker");
            item.transform.position = new(i % 50 * 3, 0, i / 50 * 3);
            item.Add(new Walker());
            item.Add(new BoxCollider());
            game.Tree.Add(item);
        }
        Milliseconds(Frame, Frames);
        Row("2,000 objects with OnFrame", $"{Milliseconds(Frame, Frames):0.00} ms", "1 ms per frame at most");

        int ray = 0;
        void Ray() => game.Space.Raycast(new(ray++ % 150, 0, 1.5f), new(ray % 7 - 3, 0, 5), 20, out _);
        double rays = Enumerable.Range(0, 50).Min(_ => Milliseconds(Ray, 10000) * 10000);   // the first ones are not compiled yet
        Row("10,000 rays", $"{rays:0.0} ms", "5 ms per frame at most");
    }
}
