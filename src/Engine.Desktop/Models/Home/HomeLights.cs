using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Candles, lanterns and particle effects for the player's house.</summary>
static class HomeLights
{
    /// <summary>Each candle is defined by the position of its bottom and its height.</summary>
    public static void AddCandles(ModelBuilder model, params (float x, float y, float z, float height)[] candles)
    {
        model.Add(Surfaces.Smooth, mesh =>
        {
            foreach (var (x, y, z, height) in candles)
                mesh.Loft(7, 1, Circle(y, 0.05f, z, x), Circle(y + height, 0.042f, z, x), Circle(y + height + 0.005f, 0.005f, z, x));
        }, 0xE8DCC0, gloss: 0.3f, glow: 0.25f);
        model.Add(Surfaces.Plain, mesh =>
        {
            foreach (var (x, y, z, height) in candles)
                mesh.Loft(5, 1,
                    Circle(y + height + 0.02f, 0.004f, z, x), Circle(y + height + 0.05f, 0.019f, z, x), Circle(y + height + 0.12f, 0.002f, z, x));
        }, 0xFFC060, gloss: 0.1f, glow: 6);
    }

    /// <summary>A floor candlestick with five candles.</summary>
    public static void Candles(ModelBuilder model)
    {
        const float Radius = 0.34f;
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(16, 1, Circle(0, 0.24f), Circle(0.04f, 0.22f), Circle(0.08f, 0.05f), Circle(0.5f, 0.025f),
                Circle(0.55f, 0.05f), Circle(0.6f, 0.025f), Circle(1.35f, 0.025f), Circle(1.4f, 0.07f));
            for (int arm = 0; arm < 4; arm++)
            {
                float x = Sin(arm * PI / 2 + 0.6f), z = Cos(arm * PI / 2 + 0.6f);
                mesh.Beam(new(0, 1.02f, 0), new(x * Radius * 0.7f, 1.0f, z * Radius * 0.7f), 0.014f, 0.014f);
                mesh.Beam(new(x * Radius * 0.7f, 1.0f, z * Radius * 0.7f), new(x * Radius, 1.22f, z * Radius), 0.014f, 0.014f);
                mesh.Loft(9, 1,
                    Circle(1.2f, 0.02f, z * Radius, x * Radius), Circle(1.24f, 0.07f, z * Radius, x * Radius),
                    Circle(1.24f, 0.04f, z * Radius, x * Radius));
            }
        }, 0xC89848, gloss: 0.9f);
        AddCandles(model,
        [
            (0, 1.4f, 0, 0.2f),
            .. Enumerable.Range(0, 4).Select(arm =>
                (Sin(arm * PI / 2 + 0.6f) * Radius, 1.24f, Cos(arm * PI / 2 + 0.6f) * Radius, 0.13f + 0.02f * arm))
        ]);
        model.Light(new(0, 1.8f, 0), ModelColours.Candlelight * 6, 10).Shadow(0.35f);
    }

    /// <summary>Stands on the floor.</summary>
    public static void Lantern(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateScale(1.5f) * Matrix4x4.CreateTranslation(0, 0.14f, 0);
            Lanterns.BuildCage(mesh);
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0.83f, 0);
            mesh.Loft(14, 1, Circle(0, 0.11f), Circle(0.02f, 0.11f), Circle(0.02f, 0.09f), Circle(0, 0.09f), Circle(-0.001f, 0.11f));
        }, 0x8A7050, gloss: 0.8f)
        .Add(Surfaces.Plain, mesh => Lanterns.BuildPanes(mesh, 0.13f, 0.18f, 0.34f), 0xFFC060, gloss: 0.1f, glow: 3)
        .Emit(ParticleRecipes.LampGlow, new(0, 0.36f, 0)).Light(new(0, 0.6f, 0), ModelColours.Candlelight * 5, 9).Shadow(0.3f);

    /// <summary>Hangs on a thread.</summary>
    public static void GlassBall(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh =>
        {
            mesh.Ball(new(0, 0.18f, 0), new(0.18f), 16);
            mesh.Tint = Colours.Rgb(0xF0E0B0);
            for (int dot = 0; dot < 10; dot++)
                mesh.Ball(new(Sin(dot * Tau / 10) * 0.175f, 0.18f + 0.03f * (dot % 2), Cos(dot * Tau / 10) * 0.175f), new(0.018f), 6);
        }, model.Variant == 0 ? 0xC83028 : 0x2858A8, gloss: 1, glow: 0.7f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(9, 1, Circle(0.34f, 0.05f), Circle(0.4f, 0.045f), Circle(0.41f, 0.005f));
            mesh.Box(new(0, 0.75f, 0), new(0.004f, 0.36f, 0.004f));
        }, 0xE0B850, gloss: 0.9f)
        .Light(new(0, 0.2f, 0), (model.Variant == 0 ? new Vector3(1, 0.3f, 0.2f) : new(0.3f, 0.5f, 1)) * 2, 5);

    public static void Star(ModelBuilder model) => model
        .Add(Surfaces.Smooth, mesh =>
        {
            for (int ray = 0; ray < 14; ray++)
            {
                float y = 1 - 2 * (ray + 0.5f) / 14, angle = ray * 2.4f, radius = Sqrt(1 - y * y);
                Vector3 direction = new(radius * Sin(angle), y, radius * Cos(angle));
                mesh.Transform = RotationTo(direction) * Matrix4x4.CreateTranslation(0, 0.35f, 0);
                mesh.Loft(4, 1, Circle(0.06f, 0.09f), Circle(0.36f, 0.003f));
            }
        }, 0xF0A850, gloss: 0.2f, glow: 0.9f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 1, 0), new(0.004f, 0.4f, 0.004f)), 0x605040)
        .Emit(ParticleRecipes.LampGlow, new(0, 0.35f, 0)).Light(new(0, 0.35f, 0), ModelColours.Candlelight * 5, 9);

    /// <summary>Rotation that turns the y axis into this direction.</summary>
    static Matrix4x4 RotationTo(Vector3 direction)
    {
        Vector3 right = Vector3.Normalize(Vector3.Cross(Abs(direction.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, direction)),
            forward = Vector3.Cross(right, direction);
        return new(right.X, right.Y, right.Z, 0, direction.X, direction.Y, direction.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1);
    }

    // ---- Particle effects ----

    static ParticleRecipe Fog(int colour, float alpha, bool isAdditive = true) => new(Sprites.Smoke)
    {
        PerSecond = 4, Life = 5, Size = (1.1f, 2.4f), Colour = (colour, colour), Alpha = alpha, IsAdditive = isAdditive,
        Velocity = new(0, 0.07f, 0), SpeedSpread = 0.14f, StartSpread = 0.8f,
    };

    static ParticleRecipe Swarm(int colour) => new(Sprites.Dot)
    {
        PerSecond = 12, Life = 3, Size = (0.05f, 0.04f), Colour = (colour, colour),
        Alpha = 0.9f, SpeedSpread = 0.3f, StartSpread = 0.5f, Swirl = 0.9f,
    };

    static ParticleRecipe Sparks(int colour, float upwardSpeed, float gravity) => new(Sprites.Star)
    {
        PerSecond = 26, Life = 1.1f, Size = (0.09f, 0.02f), Colour = (0xFFFFFF, colour),
        Alpha = 0.9f, Velocity = new(0, upwardSpeed, 0), SpeedSpread = 0.9f, StartSpread = 0.1f, Gravity = gravity,
    };

    static ParticleRecipe Petals(int colour) => new(Sprites.Drop)
    {
        PerSecond = 7, Life = 4, Size = (0.07f, 0.05f), Colour = (colour, colour), Alpha = 0.9f,
        IsAdditive = false, Velocity = new(0, -0.35f, 0), SpeedSpread = 0.12f, StartSpread = 0.7f, Swirl = 0.4f,
    };

    static readonly Vector3 NearFloor = new(0, 0.4f, 0), MidRoom = new(0, 1.1f, 0), NearCeiling = new(0, 2.3f, 0);

    /// <param name="LightColour">0 for no light.</param>
    /// <param name="DomeColour">Colour of a dome made of glass rods around the effect, or 0 for none.</param>
    /// <param name="Stand">What is below the effect: 0 nothing, 1 a campfire, 2 a low metal foot, 3 a high one.</param>
    sealed record Air(ParticleRecipe Recipe, Vector3 Position, int LightColour = 0, int DomeColour = 0, int Stand = 0);

    /// <summary>Effects by variant: fire, dust, fog, steam, swarms, lightning, sparks, skulls and petals.</summary>
    static readonly Air[] Effects =
    [
        new(ParticleRecipes.Flame, NearFloor, 0xFFA050, Stand: 1),
        new(ParticleRecipes.MoonDust with { StartSpread = 0.9f, PerSecond = 14, Size = (0.03f, 0.03f), Colour = (0xFFE8B0, 0xFFE0A0) }, MidRoom),
        new(Fog(0xA060E0, 0.12f), NearFloor, 0xA060E0),
        new(Fog(0x100C18, 0.4f, isAdditive: false), NearFloor),
        new(Fog(0xB0DCFF, 0.13f), NearFloor, 0x80B8F0),
        new(Fog(0x90E050, 0.12f), NearFloor, 0x80D040),
        new(ParticleRecipes.Steam with { PerSecond = 10, Alpha = 0.2f, Life = 2.4f, Size = (0.15f, 0.8f),
            Velocity = new(0, 1.1f, 0), StartSpread = 0.04f }, new(0, 0.12f, 0), Stand: 2),
        new(Fog(0x5080D8, 0.1f) with { Size = (1.6f, 3), StartSpread = 1.3f, PerSecond = 5 }, NearFloor, 0x4070C0),
        new(Swarm(0x70B0FF), MidRoom, 0x5090E0),
        new(Swarm(0xFFE070), MidRoom, 0xE0C050),
        new(new(Sprites.Bolt) { PerSecond = 5, Life = 0.22f, Size = (1.4f, 1.8f), Colour = (0xE0F0FF, 0x70A0FF), Alpha = 0.9f, StartSpread = 0.08f },
            MidRoom, 0x80A8FF, Stand: 3),
        new(Sparks(0xFFA030, 2.4f, 4), NearFloor, 0xFFB050),
        new(Sparks(0x80C8FF, 1.6f, 1.2f) with { PerSecond = 40, SpeedOutwards = 0.8f, RingRadius = 0.1f }, NearFloor, 0x80C0FF),
        new(Sparks(0xA8C060, 0.5f, 0), NearFloor, 0x90A850, DomeColour: 0x8A9A50),
        new(Sparks(0x60B0F0, 0.5f, 0), NearFloor, 0x50A0E0, DomeColour: 0x5098D8),
        new(new(Sprites.Skull) { PerSecond = 1.2f, Life = 3, Size = (0.3f, 0.6f), Colour = (0xC0F0B0, 0x407050),
            Alpha = 0.45f, Velocity = new(0, 0.4f, 0), StartSpread = 0.5f }, MidRoom, 0x60A060),
        new(Petals(0xF0B0C8), NearCeiling),
        new(Petals(0xF0F0E8), NearCeiling),
    ];

    public static void BuildEffect(ModelBuilder model)
    {
        const int Rings = 4, Corners = 9;
        Air effect = Effects[model.Variant];
        model.Emit(effect.Recipe, effect.Position);
        if (effect.LightColour != 0)
            model.Light(effect.Position + new Vector3(0, 0.3f, 0), Colours.Linear(effect.LightColour) * 4, 7);
        if (effect.DomeColour != 0)
            model.Add(Surfaces.Glass, mesh =>
            {
                for (int ring = 0; ring < Rings; ring++)
                    for (int corner = 0; corner < Corners; corner++)
                        foreach (int next in (int[])[corner, corner + (ring % 2 == 0 ? -1 : 1)])
                            mesh.Beam(DomePoint(ring, corner), DomePoint(ring + 1, next), 0.014f, 0.014f);
            }, effect.DomeColour, gloss: 1, glow: 1.4f);
        if (effect.Stand == 1)
            BuildCampfire(model);
        if (effect.Stand is 2 or 3)
            model.Add(Surfaces.Metal, mesh => mesh.Loft(14, 1, Circle(0, effect.Stand == 2 ? 0.2f : 0.28f), Circle(0.05f, 0.18f), Circle(0.1f, 0.07f),
                Circle(effect.Stand == 2 ? 0.13f : 0.5f, 0.05f)), 0x6A6460, gloss: 0.8f);

        static Vector3 DomePoint(int ring, int corner)
        {
            float latitude = ring * PI / 2 / (Rings + 0.6f), longitude = (corner + ring % 2 * 0.5f) * Tau / Corners;
            return new Vector3(Sin(longitude) * Cos(latitude), Sin(latitude), Cos(longitude) * Cos(latitude)) * 1.15f;
        }
    }

    static void BuildCampfire(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 9; stone++)
                mesh.Rock(new(Sin(stone * Tau / 9) * 0.45f, 0.07f, Cos(stone * Tau / 9) * 0.45f), new(0.14f, 0.12f, 0.12f), stone, 8);
        }, 0x9A948C, gloss: 0.2f);
        model.Add(Surfaces.Bark, mesh =>
        {
            for (int log = 0; log < 5; log++)
                mesh.Beam(new(Sin(log * Tau / 5) * 0.34f, 0.05f, Cos(log * Tau / 5) * 0.34f),
                    new(Sin(log * Tau / 5 + 2.6f) * 0.08f, 0.3f, Cos(log * Tau / 5 + 2.6f) * 0.08f), 0.045f, 0.045f);
        }, 0x6A5040, gloss: 0.1f);
        model.Add(Surfaces.Ember, mesh => mesh.Ball(new(0, 0.05f, 0), new(0.3f, 0.07f, 0.3f), 10), ModelColours.Coals, gloss: 0.1f, glow: 0.7f);
        model.Fire(new(0, 0.22f, 0)).Light(new(0, 0.8f, 0), ModelColours.Candlelight * 6, 10).Shadow(0.6f);
    }
}
