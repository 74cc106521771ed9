namespace Engine;

/// <summary>
/// A value on its way to another one. The value first changes in the next frame; without <see cref="With"/> it slows down towards the end.
/// It belongs to its target and ends silently with it.
/// </summary>
public sealed class Tween
{
    readonly Action begin;
    readonly Action<float> apply;
    Ease ease = Ease.QuadOut;
    float delay;
    int waysLeft = 1;
    bool goesBackNow;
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
    internal bool isEndless => waysLeft == int.MaxValue;

    // ---- Starting ----

    /// <summary>Any value: <paramref name="begin"/> notes where it stands, <paramref name="apply"/> gets the share of the way.</summary>
    public static Tween Start(object target, float seconds, Action begin, Action<float> apply) =>
        Runtime.Current.Tweens.Add(new(target, seconds, begin, apply));

    public static Tween Value(object target, Func<float> get, Action<float> set, float to, float seconds)
    {
        float from = 0;
        return Start(target, seconds, () => from = get(), share => set(from + (to - from) * share));
    }

    public static Tween Value(object target, Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds)
    {
        Vector3 from = default;
        return Start(target, seconds, () => from = get(), share => set(Vector3.Lerp(from, to, share)));
    }

    public static Tween Value(object target, Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds)
    {
        Vector2 from = default;
        return Start(target, seconds, () => from = get(), share => set(Vector2.Lerp(from, to, share)));
    }

    public static Tween Value(object target, Func<Colour> get, Action<Colour> set, Colour to, float seconds)
    {
        Colour from = default;
        return Start(target, seconds, () => from = get(), share => set(Colour.Lerp(from, to, share)));
    }

    /// <summary>Nothing happens for a while; useful within a chain.</summary>
    public static Tween Pause(object target, float seconds) => Start(target, seconds, () => { }, _ => { });

    // ---- Options ----

    public Tween With(Ease newEase) { ease = newEase; return this; }
    public Tween After(float seconds) { delay = seconds; return this; }

    /// <summary>Also moves while the game is paused.</summary>
    public Tween Unscaled() { isUnscaled = true; return this; }

    /// <summary>There, back again, and so on: 2 ways end where it began. Without a number, for ever.</summary>
    public Tween BackAndForth(int ways = int.MaxValue) { waysLeft = ways; return this; }

    /// <summary>Runs at the end, never after a stop. What it starts counts from the moment this one was due.</summary>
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
        apply(!isEndless && (waysLeft % 2 == 0) == goesBackNow ? 1 : 0);
        Finish(0);
    }

    /// <summary>Stops everything that moves exactly this target; its children and other components go on.</summary>
    public static void StopAll(object target) => Runtime.Current.Tweens.StopAll(tween => tween.target == target);
    public static void CompleteAll(object target) => Runtime.Current.Tweens.CompleteAll(tween => tween.target == target);
    public static bool IsMoving(object target) => Runtime.Current.Tweens.IsMoving(target);

    // ---- Running ----

    internal void Step(float delta)
    {
        elapsed += delta;
        double played = elapsed - delay;
        if (played < 0)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            begin();
        }

        while (played >= seconds && !isDone)
        {
            apply(goesBackNow ? 0 : 1);
            if (waysLeft != int.MaxValue && --waysLeft <= 0)
            {
                isDone = true;
                Finish(played - seconds);
                return;
            }
            if (seconds == 0)
                return;
            goesBackNow = !goesBackNow;
            elapsed -= seconds;
            played -= seconds;
        }

        if (isDone)
            return;
        float share = (float)(played / seconds);
        apply(ease.Apply(goesBackNow ? 1 - share : share));
    }

    void Finish(double late)
    {
        if (completed == null)
            return;
        Tweens tweens = Runtime.Current.Tweens;
        double outer = tweens.headStart;
        tweens.headStart = late;
        try
        {
            completed();
        }
        finally
        {
            tweens.headStart = outer;
        }
    }
}
