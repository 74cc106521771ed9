namespace Engine;

/// <summary>A coroutine: a method that runs in parts, over many frames. It ends when its object is removed.</summary>
public sealed class Coroutine
{
    internal readonly Component owner;
    internal readonly IEnumerator<Wait?> steps;
    internal Wait? wait;
    internal double due;
    internal long startedWaitInFrame;

    internal Coroutine(Component owner, IEnumerator<Wait?> steps) => (this.owner, this.steps) = (owner, steps);

    public bool isDone { get; internal set; }

    /// <summary>A routine that stops itself still runs on to its next wait.</summary>
    public void Stop() => isDone = true;
}

public sealed class CoroutineScheduler(FrameClock time)
{
    readonly List<Coroutine> running = [];

    internal Coroutine Start(Component owner, IEnumerator<Wait?> steps)
    {
        var coroutine = new Coroutine(owner, steps);
        running.Add(coroutine);
        RunToNextWait(coroutine);
        return coroutine;
    }

    internal void StopAll(GameObject item)
    {
        foreach (Coroutine coroutine in running)
            if (coroutine.owner.gameObject == item)
                coroutine.Stop();
    }

    internal void Step() => RunDue(endOfFrame: false);
    internal void EndOfFrame() => RunDue(endOfFrame: true);

    void RunDue(bool endOfFrame)
    {
        int count = running.Count;   // new coroutines have already run their first part
        for (int i = 0; i < Math.Min(count, running.Count); i++)   // a coroutine may run further frames itself, which removes others
        {
            Coroutine coroutine = running[i];
            if (!coroutine.isDone && coroutine.wait == Wait.EndOfFrame == endOfFrame && IsWaitOver(coroutine))
                RunToNextWait(coroutine);
        }
        running.RemoveAll(coroutine => coroutine.isDone);
    }

    bool IsWaitOver(Coroutine coroutine)
    {
        if (coroutine.wait == Wait.EndOfFrame)
            return true;
        if (coroutine.startedWaitInFrame == time.frame)
            return false;
        if (coroutine.wait == null)
            return true;
        if (coroutine.wait.condition is not { } condition)
            return (coroutine.wait.isUnscaled ? time.unscaledNow : time.now) >= coroutine.due - 1e-6;

        bool isFulfilled = false;
        ErrorGuard.Run(coroutine.owner, () => isFulfilled = condition());
        return isFulfilled;
    }

    void RunToNextWait(Coroutine coroutine)
    {
        try
        {
            if (!coroutine.steps.MoveNext())
            {
                coroutine.isDone = true;
                return;
            }
        }
        catch (Exception error)
        {
            coroutine.isDone = true;
            Log.Error(coroutine.owner.name, error);
            return;
        }

        Wait? wait = coroutine.steps.Current;
        coroutine.wait = wait;
        coroutine.startedWaitInFrame = time.frame;
        if (wait != null)
            coroutine.due = (wait.isUnscaled ? time.unscaledNow : time.now) + wait.seconds;
    }

    internal void Forget(HashSet<GameObject> removed)
    {
        foreach (Coroutine coroutine in running)
            if (removed.Contains(coroutine.owner.gameObject))
                coroutine.Stop();
    }
}
