namespace Engine;

/// <summary>Particles and a light, for example a spell hit, a lasting curse or the trail of an arrow. They follow the object.</summary>
public sealed class Effect : Component
{
    double startedAt, stoppedAt = double.PositiveInfinity;
    bool hasStarted;

    /// <summary>Name of an entry in content/art/effects.txt.</summary>
    [EffectName]
    public string look = "";

    /// <summary>Starts when the object becomes active. Otherwise it waits for <see cref="Play"/>.</summary>
    public bool playsWhenShown = true;

    /// <summary>Tints all its particles and its light.</summary>
    public Colour tint = Colour.White;

    /// <summary>Number of starts, so that the renderer notices a restart.</summary>
    public int starts { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public float age => (float)(GameTime.now - startedAt);

    /// <summary>True while new particles appear. Existing ones live on after that.</summary>
    public bool isEmitting => hasStarted && GameTime.now < stoppedAt && age < EffectDefinition.Get(look).Seconds;

    public bool isPlaying => hasStarted && GameTime.now < Math.Min(stoppedAt, startedAt + Definition.Seconds) + Definition.FadeSeconds;

    EffectDefinition Definition => EffectDefinition.Get(look);

    /// <summary>Starts this effect and all effects below it from the beginning.</summary>
    public void Play()
    {
        foreach (Effect effect in gameObject.GetAllBelow<Effect>())
            effect.Restart();
    }

    /// <summary>Stops new particles, here and in all effects below. Existing ones live on.</summary>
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
