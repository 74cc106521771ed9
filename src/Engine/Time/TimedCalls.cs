namespace Engine;

/// <summary>Calls of a component's methods after a delay, once or again and again, on game time.</summary>
public sealed class TimedCalls(Clocks time)
{
    sealed record Call(Component Owner, Action Method, double? Period)
    {
        public double Due;
        public bool IsCancelled;
    }

    readonly List<Call> calls = [];

    /// <summary>When the call that is running was due: what it starts counts from there, so that nothing gets later with every call.</summary>
    double? dueNow;

    internal void Add(Component owner, Action method, float delay, float? period) =>
        calls.Add(new(owner, method, period) { Due = (dueNow ?? time.now) + delay });

    internal void Cancel(Component owner, string? methodName = null)
    {
        foreach (Call call in calls)
            if (call.Owner == owner && (methodName == null || call.Method.Method.Name == methodName))
                call.IsCancelled = true;
    }

    internal void Step()
    {
        // A frame in which several are due makes them all, so that damage does not depend on the frame rate.
        for (int i = 0; i < calls.Count; i++)
        {
            Call call = calls[i];
            while (!call.IsCancelled && call.Due <= time.now + 1e-6)
            {
                dueNow = call.Due;
                if (call.Period is not > 0)
                    call.IsCancelled = true;
                else
                    call.Due += call.Period.Value;
                Guard.Run(call.Owner, call.Method);
            }
        }
        dueNow = null;
        calls.RemoveAll(call => call.IsCancelled);
    }

    internal void Forget(HashSet<GameObject> gone)
    {
        foreach (Call call in calls)
            if (gone.Contains(call.Owner.gameObject))
                call.IsCancelled = true;
    }
}
