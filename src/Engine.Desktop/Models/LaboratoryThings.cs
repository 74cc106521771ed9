using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the laboratory: white wood, brass and glowing jars.</summary>
static class LaboratoryThings
{
    static readonly Vector3 Greenlight = Colours.Linear(0xB4ECDC);
    const int White = 0xF4F2EA, Brass = 0xC8A050, Memory = 0x60A8FF;

    /// <summary>The variant is the number on the chair. 13 reads 12B; 40 has no straps and glows brighter.</summary>
    public static void NumberedChair(ModelBuilder model)
    {
        bool isLast = model.Variant == 40;
        model.Add(Surfaces.PaintedWood, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Beam(new(side * 0.4f, 0, 0.36f), new(side * 0.38f, 1.12f, 0.34f), 0.045f, 0.045f);
                    mesh.Beam(new(side * 0.4f, 0, -0.36f), new(side * 0.37f, 2.05f, -0.46f), 0.045f, 0.045f);
                    mesh.Box(new(side * 0.4f, 1.14f, -0.02f), new(0.07f, 0.03f, 0.44f));
                }
                mesh.Box(new(0, 0.7f, 0), new(0.42f, 0.045f, 0.42f), 0.5f);
                mesh.Box(new(0, 0.28f, 0.5f), new(0.32f, 0.03f, 0.14f), 0.5f);   // footrest
                foreach (int side in BothSides)
                    mesh.Beam(new(side * 0.3f, 0.28f, 0.4f), new(side * 0.3f, 0.2f, 0.3f), 0.03f, 0.03f);
                for (int slat = 0; slat < 3; slat++)
                    mesh.Box(new(0, 1.02f + slat * 0.3f, -0.415f - slat * 0.012f), new(0.36f, 0.11f, 0.02f));
                mesh.Box(new(0, 1.98f, -0.455f), new(0.44f, 0.14f, 0.03f), 0.5f, 0.9f);
            }, White, 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(new(0, 1.98f, -0.42f), new(0.24f, 0.1f, 0.012f));
                mesh.Beam(new(0, 2.1f, -0.46f), new(0, 2.42f, -0.4f), 0.018f, 0.018f);
                mesh.Beam(new(0, 2.41f, -0.41f), new(0, 2.46f, -0.16f), 0.018f, 0.018f);
                mesh.Transform = Matrix4x4.CreateTranslation(0, 2.38f, -0.14f);
                mesh.Loft(12, 1, Round(0.04f, 0.09f), Round(0.09f, 0.07f), Round(0.1f, 0.01f));
            }, Brass, 0.9f)
            .Add(Surfaces.Glass, mesh => mesh.Ball(new(0, 2.28f, -0.14f), new(0.13f, 0.15f, 0.13f), 12), 0xD8E8F0, 1, glow: 0.12f)
            .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.2f, -0.14f), new(0.08f, 0.045f, 0.08f), 8), Memory, 0.2f, glow: isLast ? 4 : 1.1f)
            .Add(Surfaces.Plain, mesh => Chalk.Write(mesh, model.Variant == 13 ? "12B" : $"{model.Variant}", new(0, 1.985f, -0.4f), new(0.13f), 0.011f), 0x2A2018, 0.1f);
        if (!isLast)
            model.Add(Surfaces.Leather, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 0.4f, 1.17f, 0.2f), new(0.09f, 0.035f, 0.05f));
                    mesh.Beam(new(side * 0.49f, 1.16f, 0.2f), new(side * 0.52f, 0.85f + 0.08f * model.Chance(side + 2), 0.22f), 0.012f, 0.045f);
                }
                mesh.Box(new(0, 1.17f, -0.38f), new(0.37f, 0.05f, 0.02f));
            }, 0x7A5238, 0.5f);
        model.Shadow(0.75f, 0.4f);
    }

    /// <summary>Hangs from the ceiling and lights one chair only.</summary>
    public static void ChairLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 4.7f, 0), new(0.025f, 0.7f, 0.025f));
            mesh.Transform = Matrix4x4.CreateTranslation(0, 3.75f, 0);
            mesh.Loft(24, 1, Round(0, 0.72f), Round(0.12f, 0.66f), Round(0.3f, 0.22f), Round(0.42f, 0.06f), Round(0.43f, 0.01f));
        }, 0xD8DCD8, 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 3.74f, 0);
            mesh.Loft(24, 1, Round(-0.02f, 0.01f), Round(-0.02f, 0.62f), Round(0.01f, 0.62f));
        }, 0xE8FFF8, 0.1f, glow: 5)
        .Emit(ParticleRecipes.LampBeam, new(0, 2.1f, 0))
        .Light(new(0, 3.4f, 0), new Vector3(0.86f, 1, 0.95f) * 2.6f, 10);

    /// <summary>A wall lamp with a green glass shade.</summary>
    public static void ReadingLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 2.6f, ModelBuilder.Wall + 0.03f), new(0.09f, 0.16f, 0.03f), 1, 0.8f);
            mesh.Beam(new(0, 2.6f, ModelBuilder.Wall + 0.05f), new(0, 2.92f, ModelBuilder.Wall + 0.3f), 0.02f, 0.02f);
            mesh.Beam(new(0, 2.9f, ModelBuilder.Wall + 0.28f), new(0, 2.86f, ModelBuilder.Wall + 0.5f), 0.02f, 0.02f);
        }, Brass, 0.9f)
        .Add(Surfaces.Glass, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 2.66f, ModelBuilder.Wall + 0.5f);
            mesh.Loft(20, 1, Oval(0, 0.34f, 0.2f), Oval(0.07f, 0.32f, 0.19f), Oval(0.19f, 0.2f, 0.12f), Oval(0.22f, 0.02f, 0.02f));
        }, 0x1C9A70, 1, glow: 0.45f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.65f, ModelBuilder.Wall + 0.5f), new(0.2f, 0.06f, 0.1f), 10), 0xE0FFF0, 0.1f, glow: 4)
        .Light(new(0, 2.45f, ModelBuilder.Wall + 0.75f), Greenlight * 3.2f, 12);

    /// <summary>A corked jar with a glowing memory in it.</summary>
    public static void MemoryJar(ModelBuilder model)
    {
        AddJar(model, Vector3.Zero, 1);
        model.Light(new(0, 0.6f, 0.3f), Colours.Linear(Memory) * 1.6f, 4).Shadow(0.4f);
    }

    public static void BrokenMemoryJar(ModelBuilder model) => model.Add(Surfaces.Glass, mesh =>
    {
        mesh.Loft(12, 1, Round(0, 0.24f), Round(0.05f, 0.28f), Round(0.2f, 0.29f), Round(0.19f, 0.26f), Round(0.05f, 0.01f));
        for (int shard = 0; shard < 9; shard++)
        {
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.Chance(shard) * 6, 0.3f * model.Chance(shard, 1), 0)
                * Matrix4x4.CreateTranslation((model.Chance(shard, 2) - 0.5f) * 1.1f, 0.02f, (model.Chance(shard, 3) - 0.5f) * 0.9f);
            mesh.Box(Vector3.Zero, new(0.08f, 0.008f, 0.06f), 1, 0.4f);
        }
    }, 0xC0E0F0, 1);

    static void AddJar(ModelBuilder model, Vector3 place, float size) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(16, 1, Round(0, 0.22f * size), Round(0.04f * size, 0.28f * size), Round(0.55f * size, 0.28f * size),
            Round(0.68f * size, 0.18f * size), Round(0.76f * size, 0.18f * size)), 0x88B8D8, 1, glow: 0.35f, at: place)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 0.3f * size, 0), new Vector3(0.24f, 0.2f, 0.24f) * size, 12), Memory, 0.2f, glow: 1.2f, at: place)
        .Add(Surfaces.Leather, mesh => mesh.Loft(10, 1, Round(0.74f * size, 0.16f * size), Round(0.88f * size, 0.19f * size), Round(0.89f * size, 0.01f)), 0xB08858, 0.1f, at: place)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.3f * size, 0.285f * size), new Vector3(0.15f, 0.09f, 0.006f) * size), 0xF4EEDC, 0.1f, glow: 0.1f, at: place);

    /// <summary>A shelf of memory jars, with some gaps.</summary>
    public static void JarShelf(ModelBuilder model)
    {
        model.Add(Surfaces.PaintedWood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.05f, 1.3f, ModelBuilder.Wall + 0.22f), new(0.05f, 1.3f, 0.22f), 0.5f);
            for (int board = 0; board < 4; board++)
                mesh.Box(new(0, 0.12f + board * 0.8f, ModelBuilder.Wall + 0.22f), new(1.02f, 0.03f, 0.21f), 0.5f);
        }, White, 0.5f);
        for (int jar = 0; jar < 11; jar++)
            if (model.Chance(jar, 5) < 0.8f)
                AddJar(model, new((jar % 4 - 1.5f) * 0.48f + 0.06f * model.Chance(jar, 6), 0.15f + jar / 4 * 0.8f, ModelBuilder.Wall + 0.24f), 0.55f + 0.2f * model.Chance(jar, 7));
        model.Light(new(0, 1.4f, 0.5f), Colours.Linear(Memory) * 0.7f, 6);
    }

    /// <summary>Forty cups on three trays.</summary>
    public static void Trolley(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
            {
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                    {
                        mesh.Box(new(x * 0.72f, 0.7f, z * 0.34f), new(0.02f, 0.6f, 0.02f));
                        mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(x * 0.72f, 0.09f, z * 0.34f);
                        mesh.Loft(12, 1, Round(-0.02f, 0.01f), Round(-0.02f, 0.09f), Round(0.02f, 0.09f), Round(0.02f, 0.01f));
                        mesh.Transform = Matrix4x4.Identity;
                    }
                foreach (float tray in trays)
                    mesh.Box(new(0, tray, 0), new(0.78f, 0.018f, 0.38f));
                mesh.Beam(new(0.74f, 1.3f, -0.34f), new(0.98f, 1.42f, -0.34f), 0.02f, 0.02f);
                mesh.Beam(new(0.74f, 1.3f, 0.34f), new(0.98f, 1.42f, 0.34f), 0.02f, 0.02f);
                mesh.Beam(new(0.98f, 1.42f, -0.36f), new(0.98f, 1.421f, 0.36f), 0.025f, 0.025f);
            }, 0xC8CCC8, 0.9f)
            .Add(Surfaces.Skin, mesh =>
            {
                for (int cup = 0; cup < 40; cup++)
                {
                    int tray = cup < 14 ? 0 : cup < 27 ? 1 : 2, place = cup - (tray == 0 ? 0 : tray == 1 ? 14 : 27);
                    mesh.Transform = Matrix4x4.CreateTranslation((place % 7 - 3) * 0.2f, trays[tray] + 0.02f, (place / 7 - 0.5f) * 0.3f);
                    mesh.Loft(8, 1, Round(0, 0.04f), Round(0.1f, 0.075f), Round(0.1f, 0.06f), Round(0.03f, 0.01f));
                }
            }, 0xF8F8F4, 0.7f)
            .Shadow(0.9f);
    }

    static readonly float[] trays = [0.4f, 0.82f, 1.26f];
}
