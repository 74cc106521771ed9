namespace Engine;

/// <summary>
/// Plays the clips of a figure, or of an object whose parts are its child objects. The game sets
/// flags, numbers and triggers, and the states of its <see cref="AnimationSet"/> choose the clip.
/// </summary>
public sealed class Animator : Component
{
    const float BlendSeconds = 0.16f;

    readonly Dictionary<string, float> numbers = [];
    readonly List<string> triggers = [];
    readonly EyeAnimation eyeAnimation = new();
    ObjectAnimator? objectAnimator;
    AnimationSet? animationSet;

    AnimationState? state;
    Clip? clip;
    float clipTime, blend = 1;

    /// <summary>The <see cref="hitDirection"/> at the start of the clip.</summary>
    float tiltDirection;

    /// <summary>The pose from which the current clip fades in, and a spare one for the next clip.</summary>
    Pose previousPose = new(), sparePose = new();
    int nextEvent;
    bool keepsClip, hasInputChanged = true;

    /// <summary>Name of a file in content/art/motions. If empty, the one that the figure names.</summary>
    public string motionsName = "";

    /// <summary>Playback speed; 1 is normal. At 0 nothing moves, no events are sent, and triggers wait.</summary>
    public float rate = 1;

    /// <summary>
    /// Direction of the last hit, in degrees clockwise from the figure's forward direction. The figure leans or falls away from it.
    /// </summary>
    public float hitDirection;

    /// <summary>Raised for each animation event of the playing clip, such as "step" or the moment when a hit lands.</summary>
    public event Action<string>? EventReached;

    public AnimationSet AnimationSet => animationSet ??= AnimationSet.Get(motionsName != "" ? motionsName : Get<Figure>()?.Definition.Motions
        ?? throw new InvalidOperationException($"The animator of '{name}' needs a Figure on the same object, or a motionsName."));

    /// <summary>Name of the clip that plays or has stopped at its last pose; empty without one.</summary>
    public string playing => clip?.Name ?? "";

    /// <summary>Progress of the clip, from 0 to 1.</summary>
    public float progress => clipTime;

    // ---- Input from the game ----

    public void Set(string flag, bool value) => Set(flag, value ? 1 : 0);

    public void Set(string number, float value)
    {
        if (numbers.GetValueOrDefault(number) == value)
            return;
        numbers[number] = value;
        hasInputChanged = true;
        if (value != 0 && IsFlag(number))
            keepsClip = false;
    }

    public float Number(string number) => numbers.GetValueOrDefault(number);
    public bool IsOn(string flag) => Number(flag) != 0;

    /// <summary>Starts the clip for this trigger at the next update.</summary>
    public void Trigger(string trigger)
    {
        if (ClipFor(trigger) == null)
            Log.Error($"{name}: no state in {AnimationSet.Name}.txt starts on the trigger '{trigger}'.");
        else if (!triggers.Contains(trigger))
            triggers.Add(trigger);
    }

    /// <summary>Cancels a trigger whose clip hasn't started yet, because the <see cref="rate"/> is 0.</summary>
    public void CancelTrigger(string trigger) => triggers.Remove(trigger);

    /// <summary>
    /// Starts a clip, or the one for a trigger, at <paramref name="from"/> (0 to 1), and shows its pose at once unless it
    /// <paramref name="fades"/> in. At 1 it only shows the last pose and sends no events.
    /// </summary>
    public void Play(string clipOrTrigger, float from = 0, bool fades = false)
    {
        if ((Find(clipOrTrigger) ?? ClipFor(clipOrTrigger)) is not { } wanted)
        {
            Log.Error($"{name}: {AnimationSet.Name}.txt has no clip named '{clipOrTrigger}'.");
            return;
        }
        if (fades)
            BeginFade();
        else
            blend = 1;
        Begin(wanted, Math.Clamp(from, 0, 1));
        state = null;
        keepsClip = true;
        objectAnimator?.Show(clip!, clipTime);
    }

    /// <summary>
    /// Calls <paramref name="callback"/> exactly once: at this animation event, or after <paramref name="timeoutSeconds"/>
    /// of game time (whatever the <see cref="rate"/>). If the object is removed first, it is never called.
    /// </summary>
    public void Expect(string eventName, Action callback, float timeoutSeconds = 5) =>
        Runtime.Current.AnimationSystem.Expect(this, eventName, callback, timeoutSeconds);

    // ---- Playback ----

    /// <summary>Writes the current rotation and offset of each bone into a pose.</summary>
    public void WriteTo(Pose pose)
    {
        WriteClipsTo(pose);
        eyeAnimation.AddTo(pose);
    }

    void WriteClipsTo(Pose pose)
    {
        pose.Clear();
        if (blend < 1)
            previousPose.AddTo(pose, 1 - blend);
        clip?.AddTo(pose, clipTime, blend);
        pose.TiltDirection += tiltDirection * blend;
    }

    protected internal override void OnCreated()
    {
        if (Get<Figure>() == null)
            objectAnimator = new(gameObject);
    }

    internal bool isOnStage { get; private set; }

    protected internal override void OnEnabled()
    {
        isOnStage = Stage.Of(this) != null;
        Runtime.Current.AnimationSystem.Add(this);
    }

    protected internal override void OnDisabled() => Runtime.Current.AnimationSystem.Remove(this);

    internal void Step(float seconds)
    {
        seconds *= rate;
        if (seconds <= 0)
            return;
        if (hasInputChanged || triggers.Count > 0)
            ChooseClip();
        Advance(seconds);
        eyeAnimation.Step(seconds, Find("blink"));
        if (clip != null)
            objectAnimator?.Show(clip, clipTime);
    }

    void ChooseClip()
    {
        hasInputChanged = false;
        if (clip is { End: ClipEnd.StaysForEver })
        {
            triggers.Clear();
            return;
        }
        if (triggers.Count > 0)
        {
            Clip next = ClipFor(triggers[0])!;
            if (next.End != ClipEnd.StaysForEver && HasPendingEvent)
                return;
            triggers.RemoveAt(0);
            CrossFadeTo(next);
            keepsClip = next.End is ClipEnd.Loops or ClipEnd.Stays;
            return;
        }
        if (keepsClip || clip is { End: ClipEnd.Returns } && clipTime < 1)
            return;
        if (clip is { ExitClip: { } exitClip, End: ClipEnd.Stays })
        {
            CrossFadeTo(AnimationSet.Find(exitClip)!);
            return;
        }

        AnimationState wanted = WantedState();
        Clip wantedClip = Find(wanted.Clip.Name)!;
        if (wantedClip != clip)
            CrossFadeTo(wantedClip);
        state = wanted;
    }

    /// <summary>True if this clip still has to send an event that a rule waits for. A flinch must not interrupt it before that.</summary>
    bool HasPendingEvent
    {
        get
        {
            for (int i = nextEvent; i < clip?.Events.Count; i++)
                if (Runtime.Current.AnimationSystem.IsExpected(this, clip.Events[i].name))
                    return true;
            return false;
        }
    }

    AnimationState WantedState()
    {
        AnimationState? fallback = null;
        foreach (AnimationState candidate in AnimationSet.States)
        {
            foreach (string flag in candidate.Flags)
                if (IsOn(flag))
                    return candidate;
            if (candidate.IsFallback)
                fallback = candidate;
        }
        return fallback!;
    }

    Clip? ClipFor(string trigger)
    {
        if (FigureClip(trigger) is { } figureClip)
            return figureClip;
        foreach (AnimationState candidate in AnimationSet.States)
            if (candidate.Triggers.Contains(trigger))
                return Find(candidate.Clip.Name);
        return null;
    }

    Clip? Find(string clipName) => FigureClip(clipName) ?? AnimationSet.Find(clipName);

    /// <summary>The clip that this figure uses for a trigger or in place of a usual clip, if it defines one.</summary>
    Clip? FigureClip(string triggerOrClip) =>
        Get<Figure>()?.Definition.Clips.GetValueOrDefault(triggerOrClip) is { } clipName ? AnimationSet.Find(clipName) : null;

    bool IsFlag(string flag)
    {
        foreach (AnimationState candidate in AnimationSet.States)
            if (candidate.Flags.Contains(flag))
                return true;
        return false;
    }

    void CrossFadeTo(Clip next)
    {
        // A random start keeps figures that appear together from moving in sync.
        float from = clip == null && next.End == ClipEnd.Loops ? GameRandom.Cosmetic.Range(0f, 1f) : 0;
        BeginFade();
        Begin(next, from);
        state = null;
    }

    void BeginFade()
    {
        WriteClipsTo(sparePose);   // not only the clip's pose, because an earlier fade may still be running
        sparePose.RemoveWholeTurns();
        (previousPose, sparePose) = (sparePose, previousPose);
        blend = clip == null ? 1 : 0;
    }

    void Begin(Clip next, float from)
    {
        (clip, clipTime, tiltDirection) = (next, from, hitDirection);
        nextEvent = 0;
        while (nextEvent < next.Events.Count && (from == 1 || next.Events[nextEvent].time < from))
            nextEvent++;
    }

    void Advance(float seconds)
    {
        blend = Math.Min(1, blend + seconds / BlendSeconds);
        if (clip is not { } playedClip || clipTime >= 1)
            return;

        if (state?.SpeedNumber is { } speedNumber && numbers.TryGetValue(speedNumber, out float factor))
            seconds *= factor;
        clipTime += seconds / playedClip.Seconds;
        RaiseEvents(playedClip);
        if (clip != playedClip || clipTime < 1)
            return;

        if (playedClip.End == ClipEnd.Loops)
        {
            clipTime -= MathF.Floor(clipTime);
            nextEvent = 0;
            RaiseEvents(playedClip);
            return;
        }
        clipTime = 1;
        hasInputChanged = true;
    }

    void RaiseEvents(Clip playedClip)
    {
        while (clip == playedClip && nextEvent < playedClip.Events.Count && playedClip.Events[nextEvent].time <= clipTime)
        {
            string eventName = playedClip.Events[nextEvent++].name;
            if (EventReached is { } listeners)
                ErrorGuard.Run(this, () => listeners(eventName));
            Runtime.Current.AnimationSystem.Reached(this, eventName);
        }
    }
}
