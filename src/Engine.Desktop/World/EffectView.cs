namespace Engine.Desktop;

/// <summary>Adds the particles and lights of all playing effects to the drawn scene.</summary>
sealed class EffectView
{
    const float Brightness = 8;
    const float LightRange = 7;

    /// <summary>State of one effect, with the fractions of particles that are left over from the last frame.</summary>
    sealed class EffectState(EffectDefinition definition)
    {
        public readonly EffectDefinition Definition = definition;
        public readonly float[] DueParticles = new float[definition.Stages.Count];
        public int Starts;
        public float Age;
    }

    static readonly Dictionary<EffectStage, ParticleRecipe> recipes = [];

    readonly Dictionary<Effect, EffectState> effectStates = [];
    List<Effect> effects = [];

    /// <summary>Call it whenever objects are added or removed.</summary>
    public void SetEffects(List<Effect> newEffects)
    {
        effects = newEffects;
        foreach (Effect removed in effectStates.Keys.Where(effect => effect.isRemoved).ToArray())
            effectStates.Remove(removed);
    }

    public void Step(Scene scene)
    {
        scene.Lights.RemoveAll(light => light.Owner is Effect);
        foreach (Effect effect in effects)
            if (effect.isPlaying)
                ErrorGuard.RunOrLogOnce(effect, (self: this, scene), static (effect, args) => args.self.Play(effect, args.scene));
    }

    void Play(Effect effect, Scene scene)
    {
        if (!effectStates.TryGetValue(effect, out EffectState? state) || state.Definition.Name != effect.look)
            effectStates[effect] = state = new(EffectDefinition.Get(effect.look));
        if (state.Starts != effect.starts)
        {
            (state.Starts, state.Age) = (effect.starts, 0);
            Array.Clear(state.DueParticles);
        }

        float previousAge = state.Age;
        state.Age = effect.age;
        Vector3 basePosition = WorldView.ToDrawingSpace(effect.transform.position), forward = WorldView.ToDrawingSpace(effect.transform.forward);
        if (effect.isEmitting)
            for (int i = 0; i < state.DueParticles.Length; i++)
                Emit(state, i, previousAge, scene, basePosition, forward, effect.tint);
        AddLight(effect, state, scene, basePosition);
    }

    static void Emit(EffectState state, int index, float previousAge, Scene scene, Vector3 basePosition, Vector3 forward, Colour tint)
    {
        EffectStage stage = state.Definition.Stages[index];
        float seconds = Math.Min(state.Age, stage.To) - Math.Max(previousAge, stage.From);
        if (seconds <= 0)
            return;
        state.DueParticles[index] += stage.PerSecond * seconds;
        int count = (int)state.DueParticles[index];
        state.DueParticles[index] -= count;
        if (count == 0)
            return;
        Vector3 position = basePosition + new Vector3(0, stage.Height, 0), toEye = scene.Camera.Position - position;
        position += toEye * Math.Min(stage.Nearer / Math.Max(toEye.Length(), 0.01f), 0.5f);
        scene.Particles.Emit(RecipeFor(stage), position, count, forward * stage.Ahead, new(tint.r, tint.g, tint.b));
    }

    static ParticleRecipe RecipeFor(EffectStage stage)
    {
        if (recipes.TryGetValue(stage, out ParticleRecipe? recipe))
            return recipe;
        return recipes[stage] = new(Sprites.Named(stage.Sprite))
        {
            Life = stage.Life,
            Size = stage.Size,
            Colour = (ToHex(stage.Colour.start), ToHex(stage.Colour.end)),
            Alpha = stage.Opacity,
            Velocity = new(0, stage.Up, 0),
            SpeedSpread = stage.Scatter,
            StartSpread = stage.Spread,
            RingRadius = stage.Ring,
            SpeedOutwards = stage.Outwards,
            SpeedAround = stage.Around,
            Gravity = stage.Fall,
            Swirl = stage.Swirl,
            IsAdditive = stage.IsAdditive,
            IsFlat = stage.Sprite == "ripple",
            GroundClearance = stage.Sprite switch { "flame" or "dot" => 1, "smoke" => 0.7f, _ => 0 },
        };
    }

    static int ToHex(Colour colour) => Colours.ToByte(colour.r) << 16 | Colours.ToByte(colour.g) << 8 | Colours.ToByte(colour.b);

    /// <summary>Adds the light of an effect: a flash that fades quickly, or a permanent flickering light.</summary>
    static void AddLight(Effect effect, EffectState state, Scene scene, Vector3 basePosition)
    {
        EffectDefinition definition = state.Definition;
        if (definition.LightSeconds <= 0)
            return;
        bool isPermanent = float.IsInfinity(definition.LightSeconds);
        float strength = isPermanent ? effect.isEmitting ? 0.4f : 0
            : SmoothStep(0, 0.05f, state.Age) * (1 - SmoothStep(0.05f, definition.LightSeconds, state.Age));
        if (strength <= 0)
            return;
        Colour lightColour = definition.LightColour;
        Vector3 colour = new Vector3(lightColour.r * effect.tint.r, lightColour.g * effect.tint.g, lightColour.b * effect.tint.b);
        Vector3 toEye = (scene.Camera.Position - basePosition) with { Y = 0 };   // so that it is never inside a wall
        Vector3 position = basePosition + new Vector3(0, 1.2f, 0) + toEye * Math.Min(0.8f / Math.Max(toEye.Length(), 0.01f), 0.5f);
        scene.Lights.Add(new(position, colour * colour * strength * Brightness, LightRange) { Owner = effect });
    }
}
