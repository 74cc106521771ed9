namespace Engine;

/// <summary>
/// Particles and light: a spell that strikes, a curse that lingers, a trail behind an arrow. It follows its object.
/// </summary>
public sealed class Effect : Component
{
    double startedAt, stoppedAt = double.PositiveInfinity;
    bool hasStarted;

    /// <summary>An effect of content/art/effects.txt.</summary>
    [EffectName]
    public string look = "";

    /// <summary>Otherwise it waits for <see cref="Play"/>.</summary>
    public bool playsWhenShown = true;

    /// <summary>Colours all its particles and its light.</summary>
    public Colour tint = Colour.White;

    /// <summary>Grows with every start, so that whoever draws it notices a restart.</summary>
    public int starts { get; private set; }

    /// <summary>Game time since the start.</summary>
    public float age => (float)(GameTime.now - startedAt);

    /// <summary>New particles still come. Those on their way live on after the end.</summary>
    public bool isEmitting => hasStarted && GameTime.now < stoppedAt && age < EffectLook.Get(look).Seconds;

    public bool isPlaying => hasStarted && GameTime.now < Math.Min(stoppedAt, startedAt + EffectLook.Get(look).Seconds) + EffectLook.Get(look).FadeSeconds;

    /// <summary>From the beginning, with all effects below it.</summary>
    public void Play()
    {
        foreach (Effect effect in gameObject.GetAllBelow<Effect>())
            effect.Restart();
    }

    /// <summary>Lets it fade: nothing new comes, what flies already flies on.</summary>
    public void Stop()
    {
        foreach (Effect effect in gameObject.GetAllBelow<Effect>())
            effect.stoppedAt = Math.Min(effect.stoppedAt, GameTime.now);
    }

    void Restart()
    {
        (startedAt, stoppedAt, hasStarted) = (GameTime.now, double.PositiveInfinity, true);
        starts++;
    }

    protected internal override void OnEnabled()
    {
        if (playsWhenShown)
            Restart();
    }
}
