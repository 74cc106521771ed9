namespace Engine;

/// <summary>Swaps one scene for the next. <see cref="Load"/> returns at once; the change happens at the start of the next frame.</summary>
public sealed class SceneChange
{
    SceneLoad? pending;

    /// <summary>Whether there is a scene of this name.</summary>
    public Func<string, bool> exists = _ => true;

    /// <summary>Builds the objects of a scene by its name, without waking them. Set by whoever knows the scene files.</summary>
    public Func<string, List<GameObject>> build = name => throw new InvalidOperationException($"No scene files are known, so '{name}' can't be loaded.");

    /// <summary>The same without its screens, for whoever only wants to see the place.</summary>
    public Func<string, List<GameObject>> buildPlace = _ => [];

    /// <summary>How much of the present scene can be seen as it is, from 0 to 1. Set by whoever draws for a player and needs time for that.</summary>
    public Func<float> visible = () => 1;

    public string current { get; private set; } = "";

    /// <summary>
    /// Where a player may go from here, and what leads there. Whoever draws gets these places ready meanwhile, the nearest first; without
    /// a way, they come in this order.
    /// </summary>
    public readonly List<(string scene, GameObject? way)> next = [];

    /// <summary>The old scene's objects are gone, those of the next do not exist yet.</summary>
    public event Action<string>? Unloaded;

    /// <summary>All creation steps of the new scene have run, no first frame has.</summary>
    public event Action<string>? Loaded;

    public SceneLoad Load(string name) => pending = new SceneLoad(name);

    public bool isLoading => pending != null;

    /// <summary>Answers whether the scene changed, because that time must not count as play.</summary>
    internal bool RunIfDue(ObjectTree tree)
    {
        if (pending is not { } load)
            return false;
        pending = null;

        List<GameObject>? objects = null;
        Guard.Run($"Scene {load.name}", () => objects = build(load.name));
        if (objects == null)
        {
            load.hasFailed = load.isDone = true;
            return false;
        }

        string old = current;
        tree.RemoveScene();
        Call(Unloaded, old);
        Guard.Run(load.name, load.whenUnloaded);
        current = load.name;
        next.Clear();
        tree.Add(objects);
        Call(Loaded, load.name);
        Guard.Run(load.name, load.whenLoaded);
        tree.FirstFrameSteps();
        load.isDone = true;
        return true;
    }

    static void Call(Action<string>? handlers, string scene)
    {
        foreach (Delegate handler in handlers?.GetInvocationList() ?? [])
            Guard.Run(handler.Method.Name, () => ((Action<string>)handler)(scene));
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad(string sceneName)
{
    public string name => sceneName;

    /// <summary>Called like the events of <see cref="SceneChange"/>, but only for this load. If it fails, neither is.</summary>
    public Action whenUnloaded = () => { }, whenLoaded = () => { };

    public bool isDone { get; internal set; }

    /// <summary>Its file can't be used: the log says why, and the old scene stays.</summary>
    public bool hasFailed { get; internal set; }
}
