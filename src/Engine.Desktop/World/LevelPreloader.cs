namespace Engine.Desktop;

/// <summary>
/// Prepares neighbouring levels in the background: figures, models, textures and baked light. So they load quickly on the first visit, too.
/// </summary>
static class LevelPreloader
{
    static Task work = Task.CompletedTask;
    static readonly HashSet<string> begun = [];

    /// <summary>Name of the scene whose stages have all been prepared.</summary>
    static string sceneWithStages = "";

    /// <summary>Prepares one level or stage at a time, and each only once.</summary>
    public static void Step()
    {
        if (!work.IsCompleted)
            return;
        if (Nearest() is { } next)
        {
            begun.Add(next);
            if (Runtime.Current.Scenes.exists(next))
                ErrorGuard.Run($"Preloading {next}", () => Prepare(next, Runtime.Current.Scenes.buildPlace(next)));
        }
        else if (sceneWithStages != World.sceneName)
        {
            if (World.FindAll<Stage>(includeInactive: true).Find(stage => begun.Add(stage.gameObject.name)) is { } stage)
                Prepare(stage.gameObject.name, [stage.gameObject]);
            else
                sceneWithStages = World.sceneName;
        }
    }

    static string? Nearest()
    {
        (string? nearest, float least) = (null, float.MaxValue);
        foreach (var (scene, way) in Runtime.Current.Scenes.next)
        {
            float distance = way != null && Camera.Main is { } eyes ? Vector3.Distance(way.transform.position, eyes.transform.position) : 0;
            if (distance < least && !begun.Contains(scene))
                (nearest, least) = (scene, distance);
        }
        return nearest;
    }

    /// <summary>Waits until everything is prepared, because this work would disturb measurements.</summary>
    public static void Finish()
    {
        for (; !work.IsCompleted || Nearest() != null || sceneWithStages != World.sceneName; Step())
            work.Wait();
    }

    static void Prepare(string place, IEnumerable<GameObject> items)
    {
        Component[] all = [.. TakingPart(items)];
        foreach (Figure figure in all.OfType<Figure>().Where(figure => figure.body != ""))
            FigureCache.Prepare(figure.Definition, figure.weapon, FigureDetail.World);
        LevelBuilder? builder = all.OfType<TileMap>().FirstOrDefault() is { } map ? new(map, all) : null;
        work = DedicatedThreads.Run(() => ErrorGuard.Run(place, () =>
        {
            DedicatedThreads.isLowPriority = () => true;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);   // the previous level has left much garbage
            builder?.Build();   // the models stay in their cache
            string mark = $"{place} is ready";
            if (DiskCache.Find(mark) != null)
                return;
            builder?.BakeLight();
            DiskCache.Store(mark, path => File.WriteAllText(path, ""));
        }));
    }

    static IEnumerable<Component> TakingPart(IEnumerable<GameObject> items) =>
        items.Where(item => item.activeSelf).SelectMany(item => item.Components.Concat(TakingPart(item.Children)));
}
