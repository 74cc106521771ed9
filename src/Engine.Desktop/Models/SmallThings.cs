using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Objects that the player can take, read or break. A faint light makes them easier to notice.</summary>
static class SmallThings
{
    static ModelBuilder Beckon(this ModelBuilder model, float height, int colour = 0xFFD890) =>
        model.Light(new(0, height, 0.1f), Colours.Linear(colour) * 1.1f, 3);

    /// <summary>Shows that there is still something to take.</summary>
    public static void Glint(ModelBuilder model) => model.Emit(ParticleRecipes.Glint, Vector3.Zero);

    /// <summary>An open book on its stand.</summary>
    public static void Book(ModelBuilder model)
    {
        BookStand(model);
        OpenBook(model);
    }

    public static void BookStand(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(8, 0.6f, Round(0, 0.26f), Round(0.06f, 0.24f), Round(0.1f, 0.07f),
            Round(0.9f, 0.06f), Round(0.95f, 0.12f), Round(0.96f, 0.01f)), 0x8A6448)
        .Add(Surfaces.Wood, Slanted(mesh => mesh.Box(Vector3.Zero, new(0.36f, 0.025f, 0.27f))), 0x8A6448)
        .Shadow(0.5f);

    /// <summary>Placed as it lies on the <see cref="BookStand"/>.</summary>
    public static void OpenBook(ModelBuilder model) => model
        .Add(Surfaces.Leather, Slanted(mesh => mesh.Box(new(0, 0.045f, 0), new(0.3f, 0.02f, 0.21f))), 0x7A2A26, 0.4f)
        .Add(Surfaces.Plain, Slanted(mesh =>
        {
            foreach (int side in BothSides)
                mesh.Sheet(6, 2, (u, v) => new(side * u * 0.28f, 0.07f + 0.045f * Sin(u * PI * 0.9f + 0.2f),
                    (1 - 2 * v) * 0.19f * side), (u, v) => new(u, v));
        }), 0xE4D6B4, 0.1f, isTwoSided: true)
        .Beckon(1.5f);

    static Action<MeshBuilder> Slanted(Action<MeshBuilder> build) => mesh =>
    {
        mesh.Transform = Matrix4x4.CreateRotationX(0.55f) * Matrix4x4.CreateTranslation(0, 1.03f, 0);
        build(mesh);
    };

    public static void ClosedBook(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh =>
        {
            foreach (float cover in (float[])[0.012f, 0.128f])
                mesh.Box(new(0, cover, 0), new(0.2f, 0.012f, 0.27f));
            mesh.Box(new(-0.195f, 0.07f, 0), new(0.014f, 0.07f, 0.27f));
        }, 0xA03434, 0.5f)
        .Add(Surfaces.Skin, mesh => mesh.Box(new(0.005f, 0.07f, 0), new(0.18f, 0.05f, 0.25f)), 0xF0E4C4, 0.1f)
        .Add(Surfaces.Metal, mesh => mesh.Box(new(0, 0.142f, 0), new(0.1f, 0.004f, 0.06f)), 0xE8C060, 0.9f, glow: 0.3f)
        .Beckon(0.5f).Shadow(0.35f, 0.4f);

    public static void Parchment(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Sheet(8, 8, (u, v) =>
            new((2 * u - 1) * 0.24f, 0.03f + 0.05f * Abs(2 * v - 1) * Abs(2 * v - 1), (1 - 2 * v) * 0.3f),
            (u, v) => new(u, v)), 0xD8C294, 0.1f, isTwoSided: true)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int line = 0; line < 6; line++)
                mesh.Box(new(-0.02f * (line % 2), 0.042f, -0.15f + line * 0.055f), new(0.15f - 0.03f * (line % 3), 0.002f, 0.006f));
        }, 0x5A4430, 0)
        .Beckon(0.5f);

    public static void Elixir(ModelBuilder model) => model
        .Add(Surfaces.Skin, mesh => mesh.Loft(12, 1, Round(0, 0.1f), Round(0.02f, 0.15f), Round(0.2f, 0.17f), Round(0.3f, 0.08f),
            Round(0.42f, 0.05f), Round(0.45f, 0.065f), Round(0.46f, 0.01f)), 0x3AC05A, 0.9f, glow: 0.5f)   // green, like its icon in the bag
        .Add(Surfaces.Wood, mesh => mesh.Loft(8, 1, Round(0.45f, 0.045f), Round(0.53f, 0.05f), Round(0.535f, 0.01f)), 0xC09868)
        .Light(new(0, 0.5f, 0.2f), new Vector3(0.3f, 1, 0.4f) * 1.6f, 4).Shadow(0.25f);

    public static void Bottles(ModelBuilder model)
    {
        int[] colours = [0x3A6A4A, 0x6A8AA0, 0x8A6A3A];
        for (int bottle = 0; bottle < 5; bottle++)
        {
            Vector3 place = new((model.Chance(bottle) - 0.5f) * 0.9f, 0, (model.Chance(bottle, 1) - 0.5f) * 0.5f);
            float height = 0.3f + 0.2f * model.Chance(bottle, 2);
            model.Add(Surfaces.Skin, mesh => mesh.Loft(9, 1, Round(0, 0.07f), Round(0.02f, 0.09f), Round(height * 0.6f, 0.09f),
                Round(height * 0.75f, 0.03f), Round(height, 0.035f), Round(height + 0.005f, 0.005f)),
                colours[bottle % 3], 0.9f, glow: 0.12f, at: place);
        }
        model.Beckon(0.6f).Shadow(0.6f);
    }

    public static void Mushrooms(ModelBuilder model)
    {
        model.Add(Surfaces.Skin, mesh => ForEach((place, size) =>
        {
            mesh.Transform = place;
            mesh.Loft(7, 1, Round(0, 0.05f * size), Round(0.22f * size, 0.035f * size), Round(0.23f * size, 0.01f));
        }), 0xD8CCB0, 0.3f);
        model.Add(Surfaces.Skin, mesh => ForEach((place, size) =>
        {
            mesh.Transform = place;
            mesh.Loft(11, 1, Round(0.2f * size, 0.03f * size), Round(0.19f * size, 0.15f * size),
                Round(0.25f * size, 0.14f * size), Round(0.33f * size, 0.07f * size), Round(0.35f * size, 0.005f));
        }), 0xB0402C, 0.45f, glow: 0.15f);
        model.Beckon(0.5f).Shadow(0.6f, 0.35f);

        void ForEach(Action<Matrix4x4, float> draw)
        {
            for (int i = 0; i < 9; i++)
                draw(Matrix4x4.CreateRotationZ((model.Chance(i, 3) - 0.5f) * 0.5f)
                    * Matrix4x4.CreateTranslation((model.Chance(i) - 0.5f) * 1.1f, 0, (model.Chance(i, 1) - 0.5f) * 0.6f), 0.7f + model.Chance(i, 2));
        }
    }

    /// <summary>Flat stones, each with a glowing rune.</summary>
    public static void RuneSlabs(ModelBuilder model)
    {
        for (int slab = 0; slab < 4; slab++)
        {
            Matrix4x4 place = Matrix4x4.CreateRotationY(model.Chance(slab) * 3) * Matrix4x4.CreateTranslation((slab - 1.5f) * 0.27f, 0.04f, model.Chance(slab, 1) * 0.4f);
            model.Add(Surfaces.Rock, mesh =>
            {
                mesh.Transform = place;
                mesh.Box(Vector3.Zero, new(0.13f, 0.04f, 0.17f), 1, 0.85f);
            }, 0xA8A4A0);
            model.Add(Surfaces.Plain, mesh =>
            {
                mesh.Transform = place;
                mesh.Box(new(0, 0.042f, 0), new(0.012f, 0.003f, 0.1f));
                mesh.Box(new(0.035f, 0.042f, 0.03f), new(0.035f, 0.003f, 0.012f));
            }, 0x60D8FF, 0.2f, glow: 2.2f);
        }
        model.Beckon(0.5f, 0x60C8FF).Shadow(0.6f);
    }

    public static void Jar(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(14, 0.8f, Round(0, 0.2f), Round(0.05f, 0.24f), Round(0.4f, 0.38f),
            Round(0.7f, 0.3f), Round(0.85f, 0.17f), Round(0.95f, 0.22f), Round(0.94f, 0.16f), Round(0.8f, 0.01f)), 0xB87850, 0.4f)
        .Add(Surfaces.Rock, mesh => mesh.Loft(14, 0.8f, Round(0.42f, 0.385f), Round(0.47f, 0.39f), Round(0.48f, 0.37f)), 0x5A3A2A, 0.3f)
        .Shadow(0.55f);

    public static void BrokenJar(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        mesh.Loft(12, 0.8f, Round(0, 0.2f), Round(0.05f, 0.24f), Round(0.2f, 0.31f), Round(0.19f, 0.28f), Round(0.05f, 0.01f));
        for (int shard = 0; shard < 9; shard++)
        {
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.Chance(shard) * 6, 0.3f * model.Chance(shard, 1), 0)
                * Matrix4x4.CreateTranslation((model.Chance(shard, 2) - 0.5f) * 1.2f, 0.03f, (model.Chance(shard, 3) - 0.5f) * 1.0f);
            mesh.Box(Vector3.Zero, new(0.09f, 0.018f, 0.07f), 1, 0.6f);
        }
    }, 0xB87850, 0.4f);

    public static void Key(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(-0.2f) * Matrix4x4.CreateTranslation(0, 0.05f, 0);
            mesh.Sheet(14, 6, (u, v) => new(Sin(u * Tau) * (0.1f + 0.022f * Cos(v * Tau)), 0.022f * Sin(v * Tau),
                -0.16f + Cos(u * Tau) * (0.1f + 0.022f * Cos(v * Tau))), (u, v) => new(u, v), flipped: true);
            mesh.Box(new(0, 0, 0.1f), new(0.02f, 0.02f, 0.17f));
            mesh.Box(new(0.05f, 0, 0.22f), new(0.05f, 0.016f, 0.022f));
            mesh.Box(new(0.04f, 0, 0.15f), new(0.04f, 0.016f, 0.018f));
        }, 0xE0B860, 0.95f, glow: 0.3f)
        .Beckon(0.6f).Shadow(0.3f, 0.4f);

    public static void Bundle(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh => mesh.Loft(12, 0.9f, Round(0, 0.2f), Round(0.08f, 0.3f), Round(0.3f, 0.27f),
            Round(0.42f, 0.08f), Round(0.5f, 0.14f), Round(0.51f, 0.01f)), 0xA07040, 0.3f)
        .Add(Surfaces.Cloth, mesh => mesh.Loft(10, 1, Round(0.39f, 0.09f), Round(0.41f, 0.1f), Round(0.44f, 0.09f)), 0xD0A850, 0.4f)
        .Beckon(0.8f).Shadow(0.45f);

    public static void Sign(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(Vector3.Zero, new(0.62f, 0.4f, 0.05f), 0.6f, 0.97f), 0xD8D4CC, 0.4f,
            at: new(0, 0, ModelBuilder.Wall + 0.05f))
        .Add(Surfaces.Plain, mesh =>
        {
            for (int line = 0; line < 4; line++)
                mesh.Box(new(0, 0.2f - line * 0.13f, 0), new(0.42f - 0.08f * (line % 2), 0.018f, 0.005f));
        }, 0x4A4038, 0.1f, at: new(0, 0, ModelBuilder.Wall + 0.11f))
        .Beckon(0.5f);
}
