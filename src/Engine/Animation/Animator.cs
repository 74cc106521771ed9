namespace Engine;

/// <summary>
/// Plays the clips of a figure, or of a thing whose parts are its child objects. The game says what goes on, by flags, numbers and
/// triggers; the states of the <see cref="Motions"/> say what that looks like.
/// </summary>
public sealed class Animator : Component
{
    const float BlendSeconds = 0.16f;

    readonly Dictionary<string, float> numbers = [];
    readonly List<string> triggers = [];
    readonly Glances glances = new();
    ThingPose? thing;
    Motions? motions;

    AnimationState? state;
    Clip? clip, lastClip;
    float moment, lastMoment, blend = 1;
    int nextMoment;
    bool isHeld, hasNews = true;

    /// <summary>A file of content/art/motions. Empty: the one that the figure's body names.</summary>
    public string motionsName = "";

    /// <summary>1 is the normal speed. At 0 nothing moves, no moment comes and triggers wait.</summary>
    public float rate = 1;

    /// <summary>Where the last blow came from, in degrees to the right of ahead. Whoever leans back or falls does so to the other side.</summary>
    public float struckFrom;

    /// <summary>Everything that a clip tells on its way: "step", or the moment at which a blow lands.</summary>
    public event Action<string>? MomentReached;

    public Motions Motions => motions ??= Motions.Get(motionsName != "" ? motionsName : Get<Figure>()?.Body.Motions
        ?? throw new InvalidOperationException($"The animator of '{name}' has neither a figure nor a motionsName."));

    /// <summary>The clip that plays, or whose last pose stands.</summary>
    public string playing => clip?.Name ?? "";

    /// <summary>How far the clip is, from 0 to 1.</summary>
    public float progress => moment;

    // ---- What the game says ----

    public void Set(string flag, bool value) => Set(flag, value ? 1 : 0);

    public void Set(string number, float value)
    {
        if (numbers.GetValueOrDefault(number) == value)
            return;
        numbers[number] = value;
        hasNews = true;
        if (value != 0 && IsFlag(number))
            isHeld = false;
    }

    public float Number(string number) => numbers.GetValueOrDefault(number);
    public bool IsOn(string flag) => Number(flag) != 0;

    /// <summary>Starts the clip that belongs to it as soon as the figure moves.</summary>
    public void Trigger(string trigger)
    {
        if (ClipFor(trigger) == null)
            Log.Error($"{name}: nothing in {Motions.Name}.txt starts on '{trigger}'.");
        else if (!triggers.Contains(trigger))
            triggers.Add(trigger);
    }

    /// <summary>Jumps into a clip. From 1 on its last pose stands at once, without any of its moments.</summary>
    public void Play(string clipName, float from = 0)
    {
        if (Find(clipName) is not { } wanted)
        {
            Log.Error($"{name}: {Motions.Name}.txt has no clip named '{clipName}'.");
            return;
        }
        Begin(wanted, Math.Clamp(from, 0, 1));
        state = null;
        isHeld = true;
        blend = 1;
        thing?.Show(clip!, moment);
    }

    /// <summary>
    /// For a moment on which rules depend: <paramref name="then"/> runs exactly once, when it is reached or when the time limit
    /// (game time, whatever the <see cref="rate"/>) is over; never, if the object is removed before.
    /// </summary>
    public void Expect(string momentName, Action then, float within = 5) =>
        Runtime.Current.Animations.Expect(this, momentName, then, within);

    // ---- What is seen ----

    /// <summary>Writes down how the limbs stand now.</summary>
    public void WriteTo(Pose pose)
    {
        pose.Clear();
        if (blend < 1)
            lastClip!.AddTo(pose, lastMoment, 1 - blend);
        clip?.AddTo(pose, moment, blend);
        glances.AddTo(pose);
        pose.LeansFrom = struckFrom;
    }

    protected internal override void OnCreated()
    {
        if (Get<Figure>() == null)
            thing = new(gameObject);
    }

    internal bool isOnStage { get; private set; }

    protected internal override void OnEnabled()
    {
        isOnStage = Stage.Of(this) != null;
        Runtime.Current.Animations.Add(this);
    }

    protected internal override void OnDisabled() => Runtime.Current.Animations.Remove(this);

    internal void Step(float seconds)
    {
        seconds *= rate;
        if (seconds <= 0)
            return;
        if (hasNews || triggers.Count > 0)
            Decide();
        Advance(seconds);
        glances.Step(seconds, Find("blink"));
        if (clip != null)
            thing?.Show(clip, moment);
    }

    void Decide()
    {
        hasNews = false;
        if (clip is { End: ClipEnd.StaysForEver })
        {
            triggers.Clear();
            return;
        }
        if (triggers.Count > 0)
        {
            Clip next = ClipFor(triggers[0])!;
            if (next.End != ClipEnd.StaysForEver && HasBlowToLand)
                return;
            triggers.RemoveAt(0);
            Change(next);
            isHeld = next.End is ClipEnd.Loops or ClipEnd.Stays;
            return;
        }
        if (isHeld || clip is { End: ClipEnd.Returns } && moment < 1)
            return;
        if (clip is { Afterwards: { } way, End: ClipEnd.Stays })
        {
            Change(Motions.Find(way)!);
            return;
        }

        AnimationState wanted = WantedState();
        Clip wantedClip = Find(wanted.Clip.Name)!;
        if (wantedClip != clip)
            Change(wantedClip);
        state = wanted;
    }

    /// <summary>A flinch must not swallow the moment on which a rule waits.</summary>
    bool HasBlowToLand
    {
        get
        {
            for (int i = nextMoment; i < clip?.Moments.Count; i++)
                if (Runtime.Current.Animations.IsExpected(this, clip.Moments[i].name))
                    return true;
            return false;
        }
    }

    AnimationState WantedState()
    {
        AnimationState? fallback = null;
        foreach (AnimationState candidate in Motions.States)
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
        if (OwnClip(trigger) is { } own)
            return own;
        foreach (AnimationState candidate in Motions.States)
            if (candidate.Triggers.Contains(trigger))
                return Find(candidate.Clip.Name);
        return null;
    }

    Clip? Find(string usual) => OwnClip(usual) ?? Motions.Find(usual);

    /// <summary>What this body does in place of a usual clip, or on a trigger.</summary>
    Clip? OwnClip(string usual) => Get<Figure>()?.Body.Clips.GetValueOrDefault(usual) is { } own ? Motions.Find(own) : null;

    bool IsFlag(string flag)
    {
        foreach (AnimationState candidate in Motions.States)
            if (candidate.Flags.Contains(flag))
                return true;
        return false;
    }

    void Change(Clip next)
    {
        // Neighbours that start together should not breathe in step.
        float from = clip == null && next.End == ClipEnd.Loops ? GameRandom.ForShow.Range(0f, 1f) : 0;
        (lastClip, lastMoment) = (clip, moment);
        blend = clip == null ? 1 : 0;
        Begin(next, from);
        state = null;
    }

    void Begin(Clip next, float from)
    {
        (clip, moment) = (next, from);
        nextMoment = 0;
        while (nextMoment < next.Moments.Count && (from == 1 || next.Moments[nextMoment].time < from))
            nextMoment++;
    }

    void Advance(float seconds)
    {
        blend = Math.Min(1, blend + seconds / BlendSeconds);
        if (clip is not { } played || moment >= 1)
            return;

        if (state?.SpeedNumber is { } speed && numbers.TryGetValue(speed, out float factor))
            seconds *= factor;
        moment += seconds / played.Seconds;
        TellMoments(played);
        if (clip != played || moment < 1)
            return;

        if (played.End == ClipEnd.Loops)
        {
            moment -= MathF.Floor(moment);
            nextMoment = 0;
            TellMoments(played);
            return;
        }
        moment = 1;
        hasNews = true;
    }

    void TellMoments(Clip played)
    {
        while (clip == played && nextMoment < played.Moments.Count && played.Moments[nextMoment].time <= moment)
        {
            string reached = played.Moments[nextMoment++].name;
            if (MomentReached is { } listeners)
                Guard.Run(this, () => listeners(reached));
            Runtime.Current.Animations.Reached(this, reached);
        }
    }
}
