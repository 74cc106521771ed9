namespace Engine.Desktop;

/// <summary>Adds the particles and lights of all playing effects to the drawn scene.</summary>
sealed class EffectView
{
    const float Brightness = 8;
    const float Reach = 7;

    /// <summary>State of one effect, with the fractions of particles that are left over from the last frame.</summary>
    sealed class Shown(EffectDefinition look)
    {
        public readonly EffectDefinition Look = look;
        public readonly float[] Due = new float[look.Stages.Count];
        public int Starts;
        public float Age;
    }

    static readonly Dictionary<EffectStage, ParticleRecipe> recipes = [];

    readonly Dictionary<Effect, Shown> shown = [];
    List<Effect> effects = [];

    /// <summary>Call it whenever objects are added or removed.</summary>
    public void Follow(List<Effect> newEffects)
    {
        effects = newEffects;
        foreach (Effect gone in shown.Keys.Where(effect => effect.isRemoved).ToArray())
            shown.Remove(gone);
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
        if (!shown.TryGetValue(effect, out Shown? state) || state.Look.Name != effect.look)
            shown[effect] = state = new(EffectDefinition.Get(effect.look));
        if (state.Starts != effect.starts)
        {
            (state.Starts, state.Age) = (effect.starts, 0);
            Array.Clear(state.Due);
        }

        float before = state.Age;
        state.Age = effect.age;
        Vector3 feet = WorldView.ToDrawing(effect.transform.position), ahead = WorldView.ToDrawing(effect.transform.forward);
        if (effect.isEmitting)
            for (int i = 0; i < state.Due.Length; i++)
                Emit(state, i, before, scene, feet, ahead, effect.tint);
        Shine(effect, state, scene, feet);
    }

    static void Emit(Shown state, int index, float before, Scene scene, Vector3 feet, Vector3 ahead, Colour tint)
    {
        EffectStage stage = state.Look.Stages[index];
        float seconds = Math.Min(state.Age, stage.To) - Math.Max(before, stage.From);
        if (seconds <= 0)
            return;
        state.Due[index] += stage.PerSecond * seconds;
        int count = (int)state.Due[index];
        state.Due[index] -= count;
        if (count == 0)
            return;
        Vector3 position = feet + new Vector3(0, stage.Height, 0), toEye = scene.Camera.Position - position;
        position += toEye * Math.Min(stage.Nearer / Math.Max(toEye.Length(), 0.01f), 0.5f);
        scene.Particles.Emit(RecipeFor(stage), position, count, ahead * stage.Ahead, new(tint.r, tint.g, tint.b));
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
            Speed = new(0, stage.Up, 0),
            SpeedSpread = stage.Scatter,
            StartSpread = stage.Spread,
            RingRadius = stage.Ring,
            SpeedOutwards = stage.Outwards,
            SpeedAround = stage.Around,
            Fall = stage.Fall,
            Swirl = stage.Swirl,
            IsLight = stage.IsAdditive,
            IsFlat = stage.Sprite == "ripple",
        };
    }

    static int ToHex(Colour colour) => Colours.ToByte(colour.r) << 16 | Colours.ToByte(colour.g) << 8 | Colours.ToByte(colour.b);

    /// <summary>Adds the light of an effect: a flash that fades quickly, or a permanent flickering light.</summary>
    static void Shine(Effect effect, Shown state, Scene scene, Vector3 feet)
    {
        EffectDefinition look = state.Look;
        if (look.LightSeconds <= 0)
            return;
        bool lasts = float.IsInfinity(look.LightSeconds);
        float strength = lasts ? effect.isEmitting ? 0.4f : 0
            : SmoothStep(0, 0.05f, state.Age) * (1 - SmoothStep(0.05f, look.LightSeconds, state.Age));
        if (strength <= 0)
            return;
        Vector3 colour = new Vector3(look.LightColour.r * effect.tint.r, look.LightColour.g * effect.tint.g, look.LightColour.b * effect.tint.b);
        Vector3 position = feet + new Vector3(0, 1.2f, 0.8f);
        scene.Lights.Add(new(position, colour * colour * strength * Brightness, Reach) { Owner = effect });
    }
}
