namespace Engine.Desktop;

/// <summary>
/// While somebody looks at one place, those that may follow get their light and their stone, and their people take shape. So everything is
/// there on the first visit, too.
/// </summary>
static class PlacesAhead
{
    static Task work = Task.CompletedTask;
    static readonly HashSet<string> begun = [];

    /// <summary>One after the other, and each of them once in the life of its made files.</summary>
    public static void Step()
    {
        if (!work.IsCompleted || Runtime.Current.Scenes.next.FirstOrDefault(scene => !begun.Contains(scene)) is not { } next)
            return;
        begun.Add(next);
        string mark = $"{next} is ready";
        if (MadeFiles.Find(mark) != null || !Runtime.Current.Scenes.exists(next))
            return;
        Component[] all = [.. TakingPart(Runtime.Current.Scenes.build(next))];
        foreach (Figure figure in all.OfType<Figure>().Where(figure => figure.body != ""))
            FigureShelf.Prepare(figure.Body, figure.weapon, Closeness.World);
        work = OwnThreads.Run(() =>
        {
            OwnThreads.leavesRoom = true;
            if (all.OfType<LevelMap>().FirstOrDefault() is { } map)
                new PlaceBuilder(map, all).LightAhead();
            MadeFiles.Keep(mark, path => File.WriteAllText(path, ""));
            return true;
        });
    }

    /// <summary>These objects never wake: nobody but their drawing knows of them.</summary>
    static IEnumerable<Component> TakingPart(IEnumerable<GameObject> items) =>
        items.Where(item => item.activeSelf).SelectMany(item => item.Components.Concat(TakingPart(item.Children)));
}
