namespace Engine;

/// <summary>The length of each frame on two clocks: game time, which can be slowed or stopped, and unscaled time.</summary>
public sealed class FrameClock
{
    float scaleOfThisFrame = 1;

    /// <summary>Speed of game time, from the next frame on. The last value that was set counts.</summary>
    public float scale = 1;

    /// <summary>Game time stands still while this set isn't empty. Objects that pause the game add themselves and later remove themselves.</summary>
    public readonly HashSet<object> stoppedBy = [];

    public bool isStopped => scale <= 0 || stoppedBy.Count > 0;

    public float delta { get; private set; }
    public float unscaledDelta { get; private set; }
    public double now { get; private set; }
    public double unscaledNow { get; private set; }
    public long frame { get; private set; }

    /// <summary>
    /// Seconds by which this frame is behind real time. If the computer is slow, several frames
    /// run after each other before input is read and the game is drawn again.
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

/// <summary>Shortcuts to the time of the running game.</summary>
public static class GameTime
{
    static FrameClock FrameClock => Runtime.Current.Time;

    public static float scale { get => FrameClock.scale; set => FrameClock.scale = value; }
    public static HashSet<object> stoppedBy => FrameClock.stoppedBy;
    public static float delta => FrameClock.delta;
    public static float unscaledDelta => FrameClock.unscaledDelta;
    public static double now => FrameClock.now;
    public static double unscaledNow => FrameClock.unscaledNow;
    public static float behind => FrameClock.behind;
}
