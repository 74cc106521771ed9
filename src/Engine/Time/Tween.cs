namespace Engine;

/// <summary>
/// Animates a value, from the next frame on. By default it slows down towards the end; see
/// <see cref="With"/>. If its target is removed, it ends without calling <see cref="Then"/>.
/// </summary>
public sealed class Tween
{
    readonly Action begin;
    readonly Action<float> apply;
    Ease ease = Ease.QuadOut;
    float delay;
    int remainingPasses = 1;
    bool isReversed;
    Action? completed;

    internal readonly object target;
    internal double elapsed;
    internal long startedInFrame;
    bool hasBegun;

    internal Tween(object target, float seconds, Action begin, Action<float> apply) =>
        (this.target, this.seconds, this.begin, this.apply) = (target, Math.Max(0, seconds), begin, apply);

    public float seconds { get; }
    public bool isUnscaled { get; private set; }
    public bool isDone { get; private set; }
    internal bool isEndless => remainingPasses == int.MaxValue;

    // ---- Starting ----

    /// <summary>Animates any value: <paramref name="begin"/> reads the start value, <paramref name="apply"/> gets the progress from 0 to 1.</summary>
    public static Tween Start(object target, float seconds, Action begin, Action<float> apply) =>
        Runtime.Current.Tweens.Add(new(target, seconds, begin, apply));

    public static Tween Value(object target, Func<float> get, Action<float> set, float to, float seconds)
    {
        float from = 0;
        return Start(target, seconds, () => from = get(), progress => set(from + (to - from) * progress));
    }

    public static Tween Value(object target, Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds)
    {
        Vector3 from = default;
        return Start(target, seconds, () => from = get(), progress => set(Vector3.Lerp(from, to, progress)));
    }

    public static Tween Value(object target, Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds)
    {
        Vector2 from = default;
        return Start(target, seconds, () => from = get(), progress => set(Vector2.Lerp(from, to, progress)));
    }

    public static Tween Value(object target, Func<Colour> get, Action<Colour> set, Colour to, float seconds)
    {
        Colour from = default;
        return Start(target, seconds, () => from = get(), progress => set(Colour.Lerp(from, to, progress)));
    }

    /// <summary>Does nothing for a while; useful in a chain.</summary>
    public static Tween Pause(object target, float seconds) => Start(target, seconds, () => { }, _ => { });

    // ---- Options ----

    public Tween With(Ease newEase) { ease = newEase; return this; }
    public Tween After(float seconds) { delay = seconds; return this; }

    /// <summary>Runs while the game is paused, too.</summary>
    public Tween Unscaled() { isUnscaled = true; return this; }

    /// <summary>Reverses at each end: with 2 passes, it ends at the start value. Without a number, it never ends.</summary>
    public Tween BackAndForth(int passes = int.MaxValue) { remainingPasses = passes; return this; }

    /// <summary>
    /// Called at the end, but not after <see cref="Stop"/>. Tweens that it starts count from the exact time at which this one ended.
    /// </summary>
    public Tween Then(Action call) { completed += call; return this; }

    // ---- Stopping ----

    /// <summary>The value stays where it is and no completion call runs.</summary>
    public void Stop() => isDone = true;

    /// <summary>Jumps to the end and runs the completion call, inside this call.</summary>
    public void Complete()
    {
        if (isDone)
            return;
        isDone = true;
        if (!hasBegun)
            begin();
        apply(!isEndless && (remainingPasses % 2 == 0) == isReversed ? 1 : 0);
        Finish(0);
    }

    /// <summary>Stops all tweens of exactly this target, but not those of its children or other components.</summary>
    public static void StopAll(object target) => Runtime.Current.Tweens.StopAll(tween => tween.target == target);
    public static void CompleteAll(object target) => Runtime.Current.Tweens.CompleteAll(tween => tween.target == target);
    public static bool IsMoving(object target) => Runtime.Current.Tweens.IsMoving(target);

    // ---- Running ----

    internal void Step(float delta)
    {
        elapsed += delta;
        double playedSeconds = elapsed - delay;
        if (playedSeconds < 0)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            begin();
        }

        while (playedSeconds >= seconds && !isDone)
        {
            apply(isReversed ? 0 : 1);
            if (remainingPasses != int.MaxValue && --remainingPasses <= 0)
            {
                isDone = true;
                Finish(playedSeconds - seconds);
                return;
            }
            if (seconds == 0)
                return;
            isReversed = !isReversed;
            elapsed -= seconds;
            playedSeconds -= seconds;
        }

        if (isDone)
            return;
        float progress = (float)(playedSeconds / seconds);
        apply(ease.Apply(isReversed ? 1 - progress : progress));
    }

    void Finish(double secondsSinceEnd)
    {
        if (completed == null)
            return;
        Tweens tweens = Runtime.Current.Tweens;
        double previousHeadStart = tweens.headStart;
        tweens.headStart = secondsSinceEnd;
        try
        {
            completed();
        }
        finally
        {
            tweens.headStart = previousHeadStart;
        }
    }
}
