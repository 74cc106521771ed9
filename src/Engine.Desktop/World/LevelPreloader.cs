namespace Engine.Desktop;

/// <summary>
/// Prepares neighbouring levels in the background: figures, models, textures and baked light. So they load quickly on the first visit, too.
/// </summary>
static class LevelPreloader
{
    static Task currentWork = Task.CompletedTask;
    static readonly HashSet<string> startedNames = [];

    /// <summary>Name of the scene whose stages have all been prepared.</summary>
    static string sceneWithStages = "";

    /// <summary>Prepares one level or stage at a time, and each only once.</summary>
    public static void Step()
    {
        if (!currentWork.IsCompleted)
            return;
        if (NearestScene() is { } next)
        {
            startedNames.Add(next);
            if (Runtime.Current.Scenes.exists(next))
                ErrorGuard.Run($"Preloading {next}", () => Prepare(next, Runtime.Current.Scenes.buildWithoutScreens(next)));
        }
        else if (sceneWithStages != World.sceneName)
        {
            if (World.FindAll<Stage>(includeInactive: true).Find(stage => startedNames.Add(stage.gameObject.name)) is { } stage)
                Prepare(stage.gameObject.name, [stage.gameObject]);
            else
                sceneWithStages = World.sceneName;
        }
    }

    static string? NearestScene()
    {
        (string? nearest, float minDistance) = (null, float.MaxValue);
        foreach (var (scene, exit) in Runtime.Current.Scenes.next)
        {
            float distance = exit != null && Camera.Main is { } camera ? Vector3.Distance(exit.transform.position, camera.transform.position) : 0;
            if (distance < minDistance && !startedNames.Contains(scene))
                (nearest, minDistance) = (scene, distance);
        }
        return nearest;
    }

    /// <summary>Waits until everything is prepared, because this work would disturb measurements.</summary>
    public static void Finish()
    {
        for (; !currentWork.IsCompleted || NearestScene() != null || sceneWithStages != World.sceneName; Step())
            currentWork.Wait();
    }

    static void Prepare(string name, IEnumerable<GameObject> objects)
    {
        Component[] components = [.. ActiveComponents(objects)];
        foreach (Figure figure in components.OfType<Figure>().Where(figure => figure.body != ""))
            FigureCache.Prepare(figure.Definition, figure.weapon, FigureDetail.World);
        LevelBuilder? builder = components.OfType<TileMap>().FirstOrDefault() is { } map ? new(map, components) : null;
        currentWork = DedicatedThreads.Run(() => ErrorGuard.Run(name, () =>
        {
            DedicatedThreads.isLowPriority = () => true;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);   // the previous level has left much garbage
            builder?.Build();   // the models stay in their cache
            string marker = $"{builder?.LightName ?? name} is ready";
            if (DiskCache.Find(marker) != null)
                return;
            builder?.BakeLight();
            DiskCache.Store(marker, path => File.WriteAllText(path, ""));
        }));
    }

    static IEnumerable<Component> ActiveComponents(IEnumerable<GameObject> objects) =>
        objects.Where(gameObject => gameObject.activeSelf)
            .SelectMany(gameObject => gameObject.Components.Concat(ActiveComponents(gameObject.Children)));
}
