namespace CardGame;

/// <summary>Runs sequences of steps. Each step returns the seconds until the next one. The result doesn't depend on how much time passes per call.</summary>
sealed class StepScheduler
{
    sealed class Course(IEnumerator<float> steps, double begin)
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

    readonly List<Course> running = [];
    double now;

    /// <summary>The first step runs immediately.</summary>
    public void Begin(IEnumerable<float> steps)
    {
        var course = new Course(steps.GetEnumerator(), now);
        running.Add(course);
        Step(course);
    }

    public void Advance(float seconds)
    {
        double until = now + seconds;
        while (running.MinBy(course => course.Due) is { } next && next.Due <= until)
        {
            now = next.Due;
            Step(next);
        }
        now = until;
    }

    void Step(Course course)
    {
        if (!course.GoOn())
            running.Remove(course);
    }

    public void StopAll() => running.Clear();
}
