namespace Engine;

/// <summary>Calls methods of components after a delay in game time, once or repeatedly.</summary>
public sealed class TimedCalls(FrameClock time)
{
    sealed record Call(Component Owner, Action Method, double? Period)
    {
        public double Due;
        public bool IsCancelled;
    }

    readonly List<Call> calls = [];

    /// <summary>Due time of the call that is running. The delay of new calls counts from there, so that lateness doesn't add up.</summary>
    double? currentDueTime;

    internal void Add(Component owner, Action method, float delay, float? period) =>
        calls.Add(new(owner, method, period) { Due = (currentDueTime ?? time.now) + delay });

    internal void Cancel(Component owner, string? methodName = null)
    {
        foreach (Call call in calls)
            if (call.Owner == owner && (methodName == null || call.Method.Method.Name == methodName))
                call.IsCancelled = true;
    }

    internal void Step()
    {
        // If a repeated call is due several times in one frame, it runs several times, so that damage doesn't depend on the frame rate.
        for (int i = 0; i < calls.Count; i++)
        {
            Call call = calls[i];
            while (!call.IsCancelled && call.Due <= time.now + 1e-6)
            {
                currentDueTime = call.Due;
                if (call.Period is not > 0)
                    call.IsCancelled = true;
                else
                    call.Due += call.Period.Value;
                ErrorGuard.Run(call.Owner, call.Method);
            }
        }
        currentDueTime = null;
        calls.RemoveAll(call => call.IsCancelled);
    }

    internal void Forget(HashSet<GameObject> removed)
    {
        foreach (Call call in calls)
            if (removed.Contains(call.Owner.gameObject))
                call.IsCancelled = true;
    }
}
