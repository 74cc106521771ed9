namespace Engine;

/// <summary>A coroutine: a method that runs in parts, over many frames. It ends when its object is removed.</summary>
public sealed class Routine
{
    internal readonly Component owner;
    internal readonly IEnumerator<Wait?> steps;
    internal Wait? wait;
    internal double due;
    internal long startedWaitInFrame;

    internal Routine(Component owner, IEnumerator<Wait?> steps) => (this.owner, this.steps) = (owner, steps);

    public bool isDone { get; internal set; }

    /// <summary>A routine that stops itself still runs on to its next wait.</summary>
    public void Stop() => isDone = true;
}

public sealed class Routines(Clocks time)
{
    readonly List<Routine> running = [];

    internal Routine Start(Component owner, IEnumerator<Wait?> steps)
    {
        var routine = new Routine(owner, steps);
        running.Add(routine);
        RunToNextWait(routine);
        return routine;
    }

    internal void StopAll(GameObject item)
    {
        foreach (Routine routine in running)
            if (routine.owner.gameObject == item)
                routine.Stop();
    }

    internal void Step() => RunThoseDue(endOfFrame: false);
    internal void EndOfFrame() => RunThoseDue(endOfFrame: true);

    void RunThoseDue(bool endOfFrame)
    {
        int count = running.Count;   // new routines have already run their first part
        for (int i = 0; i < count; i++)
        {
            Routine routine = running[i];
            if (!routine.isDone && routine.wait == Wait.EndOfFrame == endOfFrame && IsOver(routine))
                RunToNextWait(routine);
        }
        running.RemoveAll(routine => routine.isDone);
    }

    bool IsOver(Routine routine)
    {
        if (routine.wait == Wait.EndOfFrame)
            return true;
        if (routine.startedWaitInFrame == time.frame)
            return false;
        if (routine.wait == null)
            return true;
        if (routine.wait.condition is not { } condition)
            return (routine.wait.isUnscaled ? time.unscaledNow : time.now) >= routine.due - 1e-6;

        bool holds = false;
        Guard.Run(routine.owner, () => holds = condition());
        return holds;
    }

    void RunToNextWait(Routine routine)
    {
        try
        {
            if (!routine.steps.MoveNext())
            {
                routine.isDone = true;
                return;
            }
        }
        catch (Exception error)
        {
            routine.isDone = true;
            Log.Error(routine.owner.name, error);
            return;
        }

        Wait? wait = routine.steps.Current;
        routine.wait = wait;
        routine.startedWaitInFrame = time.frame;
        if (wait != null)
            routine.due = (wait.isUnscaled ? time.unscaledNow : time.now) + wait.seconds;
    }

    internal void Forget(HashSet<GameObject> gone)
    {
        foreach (Routine routine in running)
            if (gone.Contains(routine.owner.gameObject))
                routine.Stop();
    }
}
