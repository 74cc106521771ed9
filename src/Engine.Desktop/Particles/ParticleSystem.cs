namespace Engine.Desktop;

sealed class ParticleSystem
{
    /// <summary>Distance in metres beyond which fires and magic are too small to need particles, and from which they fade.</summary>
    const float MaxFireDistance = 34, FireFadeStart = 27;

    /// <summary>Distance in metres below which the particles of spells fade. Otherwise, those that the party throws would cover the view.</summary>
    const float SpellFadeStart = 2, SpellFadeEnd = 0.8f;

    readonly List<Particle> particles = [];
    readonly Random random = new(4);

    readonly List<(float distance, int index)> order = [];

    public readonly List<Emitter> Emitters = [];

    /// <summary>Returns true where rain can't fall.</summary>
    public Func<Vector3, bool> IsUnderRoof { get; set; } = _ => false;

    /// <param name="viewDistance">In metres. Smoke exists up to there, and fades in the distance instead of appearing suddenly.</param>
    public void Step(float seconds, Vector3 eye, float viewDistance = MaxFireDistance)
    {
        foreach (Emitter emitter in Emitters)
        {
            Vector3 position = emitter.FollowsCamera ? eye + emitter.Position : emitter.Position;
            bool isNear = Vector3.Distance(position, eye) < (emitter.Recipe.IsAdditive ? MaxFireDistance : viewDistance);
            if (isNear && !emitter.IsPrewarmed)
                WarmUp(emitter, position);
            else if (isNear)
                Emit(emitter.Recipe, position, emitter.TakeDueCount(seconds));
            emitter.IsPrewarmed = isNear;
        }

        for (int i = particles.Count - 1; i >= 0; i--)
        {
            Particle particle = particles[i];
            particle.Age += seconds;
            if (particle.Age > particle.Life || particle.Recipe.IsWeather && IsUnderRoof(particle.Position))
            {
                particles[i] = particles[^1];
                particles.RemoveAt(particles.Count - 1);
                continue;
            }
            Move(ref particle, seconds);
            particles[i] = particle;
        }
    }

    /// <summary>Creates the particles of an emitter as if it had always been running, so that smoke has already risen.</summary>
    void WarmUp(Emitter emitter, Vector3 position)
    {
        const float Step = 0.1f;
        int first = particles.Count;
        emitter.Begin(random.NextSingle());
        Emit(emitter.Recipe, position, (int)(emitter.Recipe.PerSecond * emitter.Recipe.Life));
        for (int i = first; i < particles.Count; i++)
        {
            Particle particle = particles[i];
            for (float age = random.NextSingle() * particle.Life; particle.Age < age; particle.Age += Step)
                Move(ref particle, Step);
            particles[i] = particle;
        }
    }

    static void Move(ref Particle particle, float seconds)
    {
        particle.Velocity.Y -= particle.Recipe.Gravity * seconds;
        Vector3 swirl = new(Sin(particle.Age * 5 + particle.SwirlPhase), 0, Cos(particle.Age * 4 + particle.SwirlPhase * 2));
        particle.Position += (particle.Velocity + swirl * particle.Recipe.Swirl) * seconds;
    }

    public void Emit(ParticleRecipe recipe, Vector3 position, int count) => Emit(recipe, position, count, default, Vector3.One);

    public void Emit(ParticleRecipe recipe, Vector3 position, int count, Vector3 velocity, Vector3 tint)
    {
        for (int i = 0; i < count; i++)
        {
            Vector3 outwards = recipe.RingRadius > 0 ? OnCircle(random.NextSingle() * Tau) : Vector3.Zero;
            particles.Add(new()
            {
                Recipe = recipe,
                Position = position + outwards * recipe.RingRadius
                    + new Vector3(SignedRandom(), SignedRandom() * 0.5f, SignedRandom()) * recipe.StartSpread,
                Tint = tint,
                Velocity = velocity + recipe.Velocity + outwards * recipe.SpeedOutwards + new Vector3(outwards.Z, 0, -outwards.X) * recipe.SpeedAround
                    + new Vector3(SignedRandom(), SignedRandom(), SignedRandom()) * recipe.SpeedSpread,
                Life = recipe.Life * (0.75f + 0.25f * SignedRandom()),
                Rotation = SignedRandom() * 180,
                SwirlPhase = SignedRandom() * 10,
            });
        }
    }

    static Vector3 OnCircle(float angle) => new(Sin(angle), 0, Cos(angle));

    float SignedRandom() => random.NextSingle() * 2 - 1;

    /// <param name="viewDistance">In metres.</param>
    public void Draw(Camera3D camera, ViewFrustum frustum, float viewDistance)
    {
        Rlgl.DisableDepthMask();
        DrawAll(camera, frustum, isAdditive: false, BlendMode.Alpha, viewDistance);
        DrawAll(camera, frustum, isAdditive: true, BlendMode.Additive, viewDistance);
        Rlgl.EnableDepthMask();
    }

    void DrawAll(Camera3D camera, ViewFrustum frustum, bool isAdditive, BlendMode blend, float viewDistance)
    {
        const float MaxRadius = 5;   // of the largest particles, in metres
        BeginBlendMode(blend);
        order.Clear();
        for (int i = 0; i < particles.Count; i++)
            if (particles[i].Recipe.IsAdditive == isAdditive && frustum.Shows(particles[i].Position, MaxRadius))
                order.Add((Vector3.DistanceSquared(particles[i].Position, camera.Position), i));
        order.Sort(static (a, b) => b.distance.CompareTo(a.distance));   // the farthest first
        foreach (var (squaredDistance, index) in order)
            Draw(particles[index], camera, VisibilityAt(Sqrt(squaredDistance), particles[index].Recipe, viewDistance));
        EndBlendMode();
    }

    /// <summary>From 0 to 1: particles fade in the distance, and those of spells also directly in front of the camera.</summary>
    static float VisibilityAt(float distance, ParticleRecipe recipe, float viewDistance)
    {
        const float SmokeFadeStart = 0.7f, SmokeFadeEnd = 0.9f;   // fractions of the view distance
        bool isSpell = recipe.PerSecond == 0;
        float hiddenByDistance = !recipe.IsAdditive ? SmoothStep(SmokeFadeStart, SmokeFadeEnd, distance / viewDistance)
            : isSpell ? 0 : SmoothStep(FireFadeStart, MaxFireDistance, distance);
        return 1 - (isSpell ? Math.Max(hiddenByDistance, SmoothStep(SpellFadeStart, SpellFadeEnd, distance)) : hiddenByDistance);
    }

    static void Draw(Particle particle, Camera3D camera, float visibility)
    {
        ParticleRecipe recipe = particle.Recipe;
        float age = particle.Age / particle.Life;
        float size = float.Lerp(recipe.Size.from, recipe.Size.to, age);
        float alpha = recipe.Alpha * visibility * SmoothStep(0, 0.15f, age) * (1 - SmoothStep(0.45f, 1, age));
        if (alpha < 0.01f)
            return;   // too faint to be visible
        Vector3 colour = Vector3.Lerp(Colours.Rgb(recipe.Colour.from), Colours.Rgb(recipe.Colour.to), age) * particle.Tint;

        if (recipe.IsFlat)
        {
            GroundShadow.DrawFlat(recipe.Sprite, particle.Position, size / 2, Colours.ToColor(colour, alpha));
            return;
        }
        var (aspectRatio, rotationFactor) = Sprites.Proportions(recipe.Sprite);
        if (recipe.CameraOffset > 0)
        {
            float distance = Vector3.Distance(camera.Position, particle.Position);
            float offset = recipe.CameraOffset * (1 - SmoothStep(6, 14, distance));   // from afar, the glow would hide the dark frame of a lantern
            float nearer = Math.Min(0.5f, offset / distance);
            particle.Position = Vector3.Lerp(particle.Position, camera.Position, nearer);
            size *= 1 - nearer;   // keeps its size in the picture
        }
        Vector2 area = new(size, size * aspectRatio);
        if (recipe.GroundClearance > 0)
            particle.Position.Y = Math.Max(particle.Position.Y, area.Y / 2 * recipe.GroundClearance);
        float rotation = particle.Rotation * rotationFactor;
        bool isSeenFromAbove = camera.Up.Y < 0.5f;   // upright sprites would be only thin lines
        DrawBillboardPro(camera, Sprites.Texture, recipe.Sprite, particle.Position, isSeenFromAbove ? camera.Up : Vector3.UnitY,
            area, area / 2, rotation, Colours.ToColor(colour, alpha));
    }
}
