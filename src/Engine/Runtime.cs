namespace Engine;

/// <summary>
/// One running game. The window calls <see cref="Advance"/> with the real time; tests and scripts
/// call <see cref="Step"/> with a fixed one. Game rules rely on the order of the phases in a step.
/// </summary>
public sealed class Runtime
{
    public const float LongestFrame = 0.05f;
    public const int MaxFramesAtOnce = 5;

    public static Runtime Current { get; private set; } = new();

    public readonly FrameClock Time = new();
    public readonly ObjectTree Tree = new();
    public readonly SceneLoader Scenes = new();
    public readonly PhysicsWorld Space = new();
    public readonly InterfaceLayer Interface = new();
    public readonly AnimationSystem AnimationSystem = new();
    public readonly CoroutineScheduler CoroutineScheduler;
    public readonly TimedCalls TimedCalls;
    public readonly Tweens Tweens;

    /// <summary>Starting a new game ends the old one.</summary>
    public Runtime()
    {
        Current?.Tree.RemoveAll();
        CoroutineScheduler = new(Time);
        TimedCalls = new(Time);
        Tweens = new(Time);
        Current = this;
        Log.Step();   // this thread is now the game's thread
    }

    /// <summary>Called when the player closes the window. Return false to keep it open.</summary>
    public Func<bool> mayClose = () => true;

    /// <summary>True after <see cref="Quit"/>. The owner then ends the game after this frame.</summary>
    public bool isOver { get; private set; }
    public void Quit() => isOver = true;

    /// <summary>
    /// Covers this time with up to <see cref="MaxFramesAtOnce"/> frames of at most <see cref="LongestFrame"/> each. Drops the rest. Also ends before
    /// a scene is loaded, which takes long, so that the loading screen is drawn first.
    /// </summary>
    public void Advance(float seconds)
    {
        for (int frames = 0; frames < MaxFramesAtOnce && seconds > 0; frames++)
        {
            if (frames > 0)
                EndFrame();
            float frameSeconds = Math.Min(seconds, LongestFrame);
            seconds -= frameSeconds;
            Time.behind = seconds;
            if (Step(frameSeconds) || Scenes.isLoading)
                return;
        }
    }

    /// <summary>Runs one frame, except for drawing. Returns true if the scene has changed in it.</summary>
    public bool Step(float seconds)
    {
        Time.Begin(seconds);
        bool sceneChanged = Scenes.RunIfDue(Tree);
        Tree.FirstFrameSteps();
        Space.Step(Time.delta);
        Log.Step();
        Notifications.Step(Time.frame);
        Interface.ProcessInput();
        Tree.FirstFrameSteps();
        Tree.FrameSteps();
        TimedCalls.Step();
        Tree.RemoveWhatIsDue();
        Tweens.Step();
        AnimationSystem.Step(Time.delta, Time.unscaledDelta);
        CoroutineScheduler.Step();
        Tree.LateSteps();
        Tree.FirstFrameSteps();
        Interface.Layout();
        return sceneChanged;
    }

    /// <summary>True while something loads or moves that will end by itself.</summary>
    public bool isBusy => Scenes.isLoading || Tweens.isBusy || AnimationSystem.isBusy;

    /// <summary>Call it after drawing, or right after <see cref="Step"/> if nothing is drawn.</summary>
    public void EndFrame() => CoroutineScheduler.EndOfFrame();

    internal void Forget(List<GameObject> removed)
    {
        var items = new HashSet<GameObject>(removed);
        CoroutineScheduler.Forget(items);
        TimedCalls.Forget(items);
        AnimationSystem.Forget(items);
        Interface.Forget(items);
    }
}
