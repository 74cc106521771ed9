using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Jars and urns, whole and broken.</summary>
static class Jars
{
    public static void Jar(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(14, 0.8f, Circle(0, 0.2f), Circle(0.05f, 0.24f), Circle(0.4f, 0.38f),
            Circle(0.7f, 0.3f), Circle(0.85f, 0.17f), Circle(0.95f, 0.22f), Circle(0.94f, 0.16f), Circle(0.8f, 0.01f)), 0xB87850, gloss: 0.4f)
        .Add(Surfaces.Rock, mesh => mesh.Loft(14, 0.8f, Circle(0.42f, 0.385f), Circle(0.47f, 0.39f), Circle(0.48f, 0.37f)), 0x5A3A2A, gloss: 0.3f)
        .Shadow(0.55f);

    public static void BrokenJar(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        mesh.Loft(12, 0.8f, Circle(0, 0.2f), Circle(0.05f, 0.24f), Circle(0.2f, 0.31f), Circle(0.19f, 0.28f), Circle(0.05f, 0.01f));
        for (int shard = 0; shard < 9; shard++)
        {
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.RandomValue(shard) * 6, 0.3f * model.RandomValue(shard, 1), 0)
                * Matrix4x4.CreateTranslation((model.RandomValue(shard, 2) - 0.5f) * 1.2f, 0.03f, (model.RandomValue(shard, 3) - 0.5f) * 1.0f);
            mesh.Box(Vector3.Zero, new(0.09f, 0.018f, 0.07f), 1, taper: 0.6f);
        }
    }, 0xB87850, gloss: 0.4f);

    /// <summary>A corked jar with a glowing memory in it.</summary>
    public static void MemoryJar(ModelBuilder model)
    {
        AddMemoryJar(model, Vector3.Zero, 1);
        model.Light(new(0, 0.6f, 0.3f), Colours.Linear(ModelColours.MemoryGlow) * 1.6f, 4).Shadow(0.4f);
    }

    public static void BrokenMemoryJar(ModelBuilder model) => model.Add(Surfaces.Glass, mesh =>
    {
        mesh.Loft(12, 1, Circle(0, 0.24f), Circle(0.05f, 0.28f), Circle(0.2f, 0.29f), Circle(0.19f, 0.26f), Circle(0.05f, 0.01f));
        for (int shard = 0; shard < 9; shard++)
        {
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.RandomValue(shard) * 6, 0.3f * model.RandomValue(shard, 1), 0)
                * Matrix4x4.CreateTranslation((model.RandomValue(shard, 2) - 0.5f) * 1.1f, 0.02f, (model.RandomValue(shard, 3) - 0.5f) * 0.9f);
            mesh.Box(Vector3.Zero, new(0.08f, 0.008f, 0.06f), 1, taper: 0.4f);
        }
    }, 0xC0E0F0, gloss: 1);

    public static void AddMemoryJar(ModelBuilder model, Vector3 position, float size) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(16, 1, Circle(0, 0.22f * size), Circle(0.04f * size, 0.28f * size), Circle(0.55f * size, 0.28f * size),
            Circle(0.68f * size, 0.18f * size), Circle(0.76f * size, 0.18f * size)), 0x88B8D8, gloss: 1, glow: 0.35f, position: position)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 0.3f * size, 0), new Vector3(0.24f, 0.2f, 0.24f) * size, 12),
            ModelColours.MemoryGlow, gloss: 0.2f, glow: 1.2f, position: position)
        .Add(Surfaces.Leather,
            mesh => mesh.Loft(10, 1, Circle(0.74f * size, 0.16f * size), Circle(0.88f * size, 0.19f * size), Circle(0.89f * size, 0.01f)),
            0xB08858, gloss: 0.1f, position: position)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.3f * size, 0.285f * size), new Vector3(0.15f, 0.09f, 0.006f) * size),
            0xF4EEDC, gloss: 0.1f, glow: 0.1f, position: position);

    public static void Urn(ModelBuilder model) => model.Add(model.Look.Trim, BuildUrn, 0xE0DCD4, gloss: 0.5f).Shadow(0.35f);

    public static void BuildUrn(MeshBuilder mesh) =>
        mesh.Loft(14, 0.8f, Circle(0, 0.17f), Circle(0.05f, 0.17f), Circle(0.11f, 0.08f), Circle(0.3f, 0.20f), Circle(0.5f, 0.21f), Circle(0.62f, 0.10f),
            Circle(0.68f, 0.15f), Circle(0.72f, 0.14f), Circle(0.82f, 0.04f), Circle(0.86f, 0.045f), Circle(0.88f, 0.005f));
}
