namespace Engine;

/// <summary>Updates all animators and reports the animation events that game rules wait for.</summary>
public sealed class AnimationSystem
{
    sealed record Expected(Animator Animator, string EventName, Action Then, double Due);

    readonly List<Animator> animators = [];
    readonly List<Expected> expected = [];

    internal void Add(Animator animator) => animators.Add(animator);
    internal void Remove(Animator animator) => animators.Remove(animator);

    internal void Expect(Animator animator, string eventName, Action callback, float timeoutSeconds) =>
        expected.Add(new(animator, eventName, callback, Runtime.Current.Time.now + timeoutSeconds));

    /// <summary>Animators on a <see cref="Stage"/> use unscaled time, so they keep moving while the game is paused.</summary>
    internal void Step(float seconds, float realSeconds)
    {
        for (int i = 0; i < animators.Count; i++)
        {
            Animator animator = animators[i];
            ErrorGuard.RunOrLogOnce(animator, animator.isOnStage ? realSeconds : seconds, static (animator, delta) => animator.Step(delta));
            if (i < animators.Count && animators[i] != animator)
                i--;   // an event handler removed an earlier animator
        }
        ReportOverdue();
    }

    internal void Reached(Animator animator, string eventName)
    {
        if (IndexOf(animator, eventName) is >= 0 and var index)
            Report(index);
    }

    internal bool IsExpected(Animator animator, string eventName) => IndexOf(animator, eventName) >= 0;

    int IndexOf(Animator animator, string eventName) => expected.FindIndex(entry => entry.Animator == animator && entry.EventName == eventName);

    void ReportOverdue()
    {
        for (int i = 0; i < expected.Count; i++)
        {
            if (expected[i].Due > Runtime.Current.Time.now)
                continue;
            Log.Error(
                $"{expected[i].Animator.name}: the event '{expected[i].EventName}' didn't happen in the clip '{expected[i].Animator.playing}'. The game continues.");
            Report(i--);
        }
    }

    void Report(int index)
    {
        Expected entry = expected[index];
        expected.RemoveAt(index);
        ErrorGuard.Run(entry.Animator, entry.Then);
    }

    /// <summary>True while game rules wait for an animation event.</summary>
    public bool isBusy => expected.Count > 0;

    internal void Forget(HashSet<GameObject> removed) => expected.RemoveAll(entry => removed.Contains(entry.Animator.gameObject));
}
