namespace CardGame;

/// <summary>
/// Runs sequences of steps. Each step returns the seconds until the next one. The result doesn't depend on how much time passes per call.
/// </summary>
sealed class StepScheduler
{
    sealed class Sequence(IEnumerator<float> steps, double begin)
    {
        public double Due = begin;

        public bool GoOn()
        {
            if (!steps.MoveNext())
                return false;
            Due += steps.Current;
            return true;
        }
    }

    readonly List<Sequence> running = [];
    double now;

    /// <summary>The first step runs immediately.</summary>
    public void Begin(IEnumerable<float> steps)
    {
        var sequence = new Sequence(steps.GetEnumerator(), now);
        running.Add(sequence);
        Step(sequence);
    }

    public void Advance(float seconds)
    {
        double until = now + seconds;
        while (running.MinBy(sequence => sequence.Due) is { } next && next.Due <= until)
        {
            now = next.Due;
            Step(next);
        }
        now = until;
    }

    void Step(Sequence sequence)
    {
        if (!sequence.GoOn())
            running.Remove(sequence);
    }

    public void StopAll() => running.Clear();
}
