namespace Engine;

/// <summary>The length of each frame on two clocks: game time, which can be slowed or stopped, and unscaled time.</summary>
public sealed class Clocks
{
    float scaleOfThisFrame = 1;

    /// <summary>A plain number: the last writer wins, from the next frame on. Nothing nests.</summary>
    public float scale = 1;

    /// <summary>Whatever the scale is, game time stands still while anybody is in here.</summary>
    public readonly HashSet<object> stoppedBy = [];

    public bool isStopped => scale <= 0 || stoppedBy.Count > 0;

    public float delta { get; private set; }
    public float unscaledDelta { get; private set; }
    public double now { get; private set; }
    public double unscaledNow { get; private set; }
    public long frame { get; private set; }

    /// <summary>
    /// What has passed since the last picture, beyond this frame. Hands are heard once a picture: on a slow computer, what they do now may have
    /// been done so much later.
    /// </summary>
    public float behind { get; internal set; }

    internal void Begin(float seconds)
    {
        scaleOfThisFrame = isStopped ? 0 : scale;
        unscaledDelta = seconds;
        delta = seconds * scaleOfThisFrame;
        unscaledNow += unscaledDelta;
        now += delta;
        frame++;
    }

    internal float Delta(bool unscaled) => unscaled ? unscaledDelta : delta;
}

/// <summary>The running game's time, in short.</summary>
public static class GameTime
{
    static Clocks Clocks => Runtime.Current.Time;

    public static float scale { get => Clocks.scale; set => Clocks.scale = value; }
    public static HashSet<object> stoppedBy => Clocks.stoppedBy;
    public static float delta => Clocks.delta;
    public static float unscaledDelta => Clocks.unscaledDelta;
    public static double now => Clocks.now;
    public static double unscaledNow => Clocks.unscaledNow;
    public static float behind => Clocks.behind;
}
