namespace CardGame;

/// <summary>
/// Runs sequences of steps. Each step returns the seconds until the next one. The result doesn't depend on how much time passes per call.
/// </summary>
sealed class StepScheduler
{
    sealed class Sequence(IEnumerator<float> steps, double startTime)
    {
        public double Due = startTime;

        public bool GoOn()
        {
            if (!steps.MoveNext())
                return false;
            Due += steps.Current;
            return true;
        }
    }

    readonly List<Sequence> running = [];
    double currentTime;

    /// <summary>The first step runs immediately.</summary>
    public void Begin(IEnumerable<float> steps)
    {
        var sequence = new Sequence(steps.GetEnumerator(), currentTime);
        running.Add(sequence);
        Step(sequence);
    }

    public void Advance(float seconds)
    {
        double endTime = currentTime + seconds;
        while (running.MinBy(sequence => sequence.Due) is { } next && next.Due <= endTime)
        {
            currentTime = next.Due;
            Step(next);
        }
        currentTime = endTime;
    }

    void Step(Sequence sequence)
    {
        if (!sequence.GoOn())
            running.Remove(sequence);
    }

    public void StopAll() => running.Clear();
}
