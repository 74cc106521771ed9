namespace Engine;

/// <summary>Updates all animators and reports the animation events that game rules wait for.</summary>
public sealed class AnimationSystem
{
    sealed record Expected(Animator Animator, string Moment, Action Then, double Due);

    readonly List<Animator> animators = [];
    readonly List<Expected> expected = [];

    internal void Add(Animator animator) => animators.Add(animator);
    internal void Remove(Animator animator) => animators.Remove(animator);

    internal void Expect(Animator animator, string moment, Action then, float within) =>
        expected.Add(new(animator, moment, then, Runtime.Current.Time.now + within));

    /// <summary>Animators on a <see cref="Stage"/> use unscaled time, so they keep moving while the game is paused.</summary>
    internal void Step(float seconds, float realSeconds)
    {
        for (int i = 0; i < animators.Count; i++)
        {
            Animator animator = animators[i];
            try
            {
                animator.Step(animator.isOnStage ? realSeconds : seconds);
            }
            catch (Exception error)
            {
                ErrorGuard.LogOnce(animator, error);
            }
            if (i < animators.Count && animators[i] != animator)
                i--;   // an event handler removed an earlier animator
        }
        ReportWhatIsOverdue();
    }

    internal void Reached(Animator animator, string moment)
    {
        if (IndexOf(animator, moment) is >= 0 and var first)
            Report(first);
    }

    internal bool IsExpected(Animator animator, string moment) => IndexOf(animator, moment) >= 0;

    int IndexOf(Animator animator, string moment) => expected.FindIndex(wait => wait.Animator == animator && wait.Moment == moment);

    void ReportWhatIsOverdue()
    {
        for (int i = 0; i < expected.Count; i++)
        {
            if (expected[i].Due > Runtime.Current.Time.now)
                continue;
            Log.Error(
                $"{expected[i].Animator.name}: the event '{expected[i].Moment}' didn't happen in the clip '{expected[i].Animator.playing}'. The game continues.");
            Report(i--);
        }
    }

    void Report(int index)
    {
        Expected wait = expected[index];
        expected.RemoveAt(index);
        ErrorGuard.Run(wait.Animator, wait.Then);
    }

    /// <summary>True while game rules wait for an animation event.</summary>
    public bool isBusy => expected.Count > 0;

    internal void Forget(HashSet<GameObject> gone) => expected.RemoveAll(wait => gone.Contains(wait.Animator.gameObject));
}
