namespace Engine;

/// <summary>
/// One running game, with or without a window. Whoever owns it calls <see cref="Step"/>: the window with real time and real
/// input, a test with a clock of its own. The order of the phases below is what the game's rules rely on.
/// </summary>
public sealed class Runtime
{
    public const float LongestFrame = 0.05f;
    public const int MostFramesAtOnce = 5;

    public static Runtime Current { get; private set; } = new();

    public readonly Clocks Time = new();
    public readonly ObjectTree Tree = new();
    public readonly SceneChange Scenes = new();
    public readonly WorldSpace Space = new();
    public readonly InterfaceLayer Interface = new();
    public readonly Animations Animations = new();
    public readonly Routines Routines;
    public readonly TimedCalls TimedCalls;
    public readonly Tweens Tweens;

    /// <summary>Starting a second game ends the first: tests do it all the time.</summary>
    public Runtime()
    {
        Current?.Tree.RemoveAll();
        Routines = new(Time);
        TimedCalls = new(Time);
        Tweens = new(Time);
        Current = this;
        Log.Step();   // from now on, this is the game's thread
    }

    /// <summary>Asked when the player closes the window; false keeps it open for now.</summary>
    public Func<bool> mayClose = () => true;

    /// <summary>The player has had enough, and whoever owns this game ends it after this frame.</summary>
    public bool isOver { get; private set; }
    public void Quit() => isOver = true;

    /// <summary>Covers any gap with frames of a sound length and drops what is too much to catch up with.</summary>
    public void Advance(float seconds)
    {
        for (int frames = 0; frames < MostFramesAtOnce && seconds > 0; frames++)
        {
            if (frames > 0)
                EndFrame();
            float frame = Math.Min(seconds, LongestFrame);
            seconds -= frame;
            Time.behind = seconds;
            if (Step(frame))
                return;
        }
    }

    /// <summary>One frame up to its picture. Answers whether the scene changed in it.</summary>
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
        Animations.Step(Time.delta, Time.unscaledDelta);
        Routines.Step();
        Tree.LateSteps();
        Tree.FirstFrameSteps();
        Interface.Layout();
        return sceneChanged;
    }

    /// <summary>Whether something moves that will come to an end by itself.</summary>
    public bool isBusy => Scenes.isLoading || Tweens.isBusy || Animations.isBusy;

    /// <summary>After the picture was drawn, or right after <see cref="Step"/> where nothing draws.</summary>
    public void EndFrame() => Routines.EndOfFrame();

    internal void Forget(List<GameObject> gone)
    {
        var items = new HashSet<GameObject>(gone);
        Routines.Forget(items);
        TimedCalls.Forget(items);
        Animations.Forget(items);
        Interface.Forget(items);
    }
}
