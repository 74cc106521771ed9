namespace Engine;

/// <summary>Swaps one scene for the next. <see cref="Load"/> returns at once; the change happens at the start of the next frame.</summary>
public sealed class SceneLoader
{
    SceneLoad? pending;

    /// <summary>Tells whether there is a scene of this name.</summary>
    public Func<string, bool> exists = _ => true;

    /// <summary>Builds the objects of a scene without activating them. Set by <see cref="SceneBuilder"/>.</summary>
    public Func<string, List<GameObject>> build =
        name => throw new InvalidOperationException($"No scene files are known, so '{name}' can't be loaded.");

    /// <summary>As <see cref="build"/>, but without screens, for drawing only.</summary>
    public Func<string, List<GameObject>> buildWithoutScreens = _ => [];

    /// <summary>How much of the current scene is ready to be shown, from 0 to 1. Set by the renderer, which needs time for a new scene.</summary>
    public Func<float> readyFraction = () => 1;

    public string current { get; private set; } = "";

    /// <summary>
    /// Scenes that can be reached from here, each with the object that leads there. The renderer prepares
    /// them in the background, the nearest object first. Entries without an object come in this order.
    /// </summary>
    public readonly List<(string scene, GameObject? exit)> next = [];

    /// <summary>Raised when the objects of the old scene are removed and those of the next don't exist yet.</summary>
    public event Action<string>? Unloaded;

    /// <summary>Raised after OnCreated of all new objects and before their first frame.</summary>
    public event Action<string>? Loaded;

    public SceneLoad Load(string name) => pending = new SceneLoad(name);

    public bool isLoading => pending != null;

    /// <summary>Returns true if the scene has changed, because that time must not count as play time.</summary>
    internal bool RunIfDue(ObjectTree tree)
    {
        if (pending is not { } load)
            return false;
        pending = null;

        List<GameObject>? objects = null;
        ErrorGuard.Run($"Scene {load.name}", () => objects = build(load.name));
        if (objects == null)
        {
            load.hasFailed = load.isDone = true;
            return false;
        }

        string previousScene = current;
        tree.RemoveScene();
        Raise(Unloaded, previousScene);
        ErrorGuard.Run(load.name, load.whenUnloaded);
        current = load.name;
        next.Clear();
        tree.Add(objects);
        Raise(Loaded, load.name);
        ErrorGuard.Run(load.name, load.whenLoaded);
        tree.FirstFrameSteps();
        load.isDone = true;
        return true;
    }

    static void Raise(Action<string>? handlers, string scene)
    {
        foreach (Delegate handler in handlers?.GetInvocationList() ?? [])
            ErrorGuard.Run(handler.Method.Name, () => ((Action<string>)handler)(scene));
    }
}

/// <summary>One scene change that was requested with <see cref="SceneLoader.Load"/>.</summary>
public sealed class SceneLoad(string sceneName)
{
    public string name => sceneName;

    /// <summary>Like the events of <see cref="SceneLoader"/>, but only for this load. Not called if it fails.</summary>
    public Action whenUnloaded = () => { }, whenLoaded = () => { };

    public bool isDone { get; internal set; }

    /// <summary>True if the file can't be used. The log gives the reason, and the old scene stays.</summary>
    public bool hasFailed { get; internal set; }
}
