namespace Engine.Desktop;

/// <summary>
/// While somebody looks at one place, the people and things of those that may follow take shape, and new places get their light and their
/// stone. So everything is there on the first visit, too.
/// </summary>
static class PlacesAhead
{
    static Task work = Task.CompletedTask;
    static readonly HashSet<string> begun = [];

    /// <summary>Where all stages behind pages are lit already.</summary>
    static string sceneWithStages = "";

    /// <summary>One after the other, and each of them once.</summary>
    public static void Step()
    {
        if (!work.IsCompleted)
            return;
        if (Nearest() is { } next)
        {
            begun.Add(next);
            if (Runtime.Current.Scenes.exists(next))
                Guard.Run($"The way to {next}", () => Prepare(next, Runtime.Current.Scenes.buildPlace(next)));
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

    /// <summary>For measurements, which its work would disturb.</summary>
    public static void Finish()
    {
        for (; !work.IsCompleted || Nearest() != null || sceneWithStages != World.sceneName; Step())
            work.Wait();
    }

    static void Prepare(string place, IEnumerable<GameObject> items)
    {
        Component[] all = [.. TakingPart(items)];
        foreach (Figure figure in all.OfType<Figure>().Where(figure => figure.body != ""))
            FigureShelf.Prepare(figure.Body, figure.weapon, Closeness.World);
        PlaceBuilder? builder = all.OfType<PlaceMap>().FirstOrDefault() is { } map ? new(map, all) : null;
        work = OwnThreads.Run(() => Guard.Run(place, () =>
        {
            OwnThreads.isForLater = () => true;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);   // the place before has left much behind
            builder?.Build();   // its things stay on their shelf
            string mark = $"{place} is ready";
            if (MadeFiles.Find(mark) != null)
                return;
            builder?.LightAhead();
            MadeFiles.Keep(mark, path => File.WriteAllText(path, ""));
        }));
    }

    static IEnumerable<Component> TakingPart(IEnumerable<GameObject> items) =>
        items.Where(item => item.activeSelf).SelectMany(item => item.Components.Concat(TakingPart(item.Children)));
}
