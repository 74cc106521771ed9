using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Bells and their posts.</summary>
static class Bells
{
    const int Bronze = 0xA07C48;

    /// <summary>A bell that lies on its side, without a clapper.</summary>
    public static void FallenBell(ModelBuilder model)
    {
        Matrix4x4 pose = Matrix4x4.CreateTranslation(0, -0.6f, 0) * Matrix4x4.CreateRotationZ(-1.93f)
            * Matrix4x4.CreateRotationY(0.45f) * Matrix4x4.CreateTranslation(0, 0.65f, 0);
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = pose;
            mesh.Loft(28, 0.8f, Circle(0, 0.86f), Circle(0.03f, 0.92f), Circle(0.1f, 0.9f),
                Circle(0.16f, 0.82f), Circle(0.34f, 0.69f), Circle(0.62f, 0.59f), Circle(0.95f, 0.54f),
                Circle(1.14f, 0.5f), Circle(1.25f, 0.38f), Circle(1.29f, 0.12f), Circle(1.3f, 0.01f));
            foreach (var (height, radius) in ((float, float)[])[(0.24f, 0.775f), (0.29f, 0.74f), (1.02f, 0.545f)])
                mesh.Loft(28, 1, Circle(height, radius - 0.03f), Circle(height + 0.012f, radius + 0.012f),
                    Circle(height + 0.03f, radius + 0.006f), Circle(height + 0.04f, radius - 0.05f));
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.2f, 1.24f, 0), new(side * 0.13f, 1.52f, 0), 0.05f, 0.05f);   // the crown, where it was attached
            mesh.Box(new(0, 1.53f, 0), new(0.2f, 0.05f, 0.06f));
            mesh.Box(new(0, 1.4f, 0), new(0.05f, 0.14f, 0.2f));
        }, 0x6C5A42, gloss: 0.7f);
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = pose;
            mesh.Sheet(20, 5, (u, v) => new(Sin(u * Tau) * InnerRadius(v), 0.01f + 1.1f * v, Cos(u * Tau) * InnerRadius(v)),
                (u, v) => new(u * 3, v), flipped: true, brightness: (_, v) => 1 - 0.7f * v);
            mesh.Sheet(12, 1, (u, v) => new(Sin(u * Tau) * InnerRadius(1) * v, 1.1f, Cos(u * Tau) * InnerRadius(1) * v),
                (u, v) => new(u, v), flipped: true, brightness: (_, _) => 0.3f);
        }, 0x4A3C2A, gloss: 0.3f, isTwoSided: true).Shadow(1.4f, 0.7f);

        static float InnerRadius(float v) => 0.84f - 0.62f * v + 0.2f * v * v;
    }

    /// <summary>A bell as large as a barrel. Its origin is in the middle of the bell.</summary>
    public static void LunchBell(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh => mesh.Loft(24, 1, Circle(-0.62f, 0.62f), Circle(-0.56f, 0.6f),
            Circle(-0.1f, 0.45f), Circle(0.35f, 0.38f), Circle(0.56f, 0.26f), Circle(0.64f, 0.02f)), 0x7C9A70, gloss: 0.9f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(24, 1, Circle(-0.44f, 0.575f), Circle(-0.4f, 0.6f), Circle(-0.36f, 0.55f));
            mesh.Loft(12, 1, Circle(0.62f, 0.1f), Circle(0.8f, 0.08f), Circle(1.15f, 0.03f));
            mesh.Ball(new(0, -0.68f, 0), new(0.12f), 10);
        }, 0xB89A58, gloss: 0.9f)
        .Light(new(0, 0.2f, 0), ModelColours.MineLight * 1.2f, 5);

    /// <summary>The variant is its size, from 0 to 2. <see cref="BellPost"/> has the matching post.</summary>
    public static void GoatBell(ModelBuilder model)
    {
        const float StrapWidth = 0.08f;   // half of it; wider than the arm of the post
        var (size, strapTop) = model.Variant switch { 0 => (0.2f, 0.45f), 1 => (0.36f, 0.62f), _ => (0.6f, 0.72f) };   // just above that arm
        model.Add(Surfaces.Metal, mesh => mesh.Loft(16, 1, Circle(-size, size * 0.78f), Circle(-size * 0.86f, size * 0.74f), Circle(0, size * 0.55f),
            Circle(size * 0.55f, size * 0.4f), Circle(size * 0.75f, 0.02f)), Bronze, gloss: 0.85f)
            .Add(Surfaces.Metal, mesh => mesh.Ball(new(0, -size * 1.05f, 0), new(size * 0.16f), 8), 0x4A4440, gloss: 0.7f)
            .Add(Surfaces.Leather, mesh =>
            {
                mesh.Box(new(0, strapTop, 0), new(StrapWidth, 0.015f, 0.03f));
                foreach (int side in BothSides)
                    mesh.Beam(new(side * StrapWidth, strapTop, 0), new(side * size * 0.2f, size * 0.6f, 0), 0.015f, 0.03f);
            }, 0x7A4A2C, gloss: 0.3f);
    }

    /// <summary>Holds the bell with the same variant: 0 a post, 1 a stronger post, 2 a dead pine.</summary>
    public static void BellPost(ModelBuilder model)
    {
        float size = model.Variant switch { 0 => 0.2f, 1 => 0.36f, _ => 0.6f };
        model.Add(Surfaces.Bark, mesh =>
        {
            if (model.Variant == 2)
            {
                mesh.Loft(10, 0.6f, Circle(-0.2f, 0.3f, -0.75f), Circle(2.2f, 0.2f, -0.7f), Circle(5.6f, 0.05f, -0.8f));
                for (int branch = 0; branch < 7; branch++)
                    mesh.Beam(new(0, 1.9f + branch * 0.5f, -0.7f),
                        new(Sin(branch * 2.4f) * (1.3f - branch * 0.13f), 2.3f + branch * 0.52f, -0.7f + Cos(branch * 2.4f) * 0.5f), 0.04f, 0.04f);
            }
            else
                mesh.Beam(new(0, -0.2f, -0.45f), new(0.03f, 2.5f, -0.45f), 0.08f + size * 0.1f, 0.08f + size * 0.1f);
            mesh.Beam(new(0, 1.7f + size * 1.4f, -0.75f), new(0, 1.72f + size * 1.4f, 0.12f), 0.05f, 0.06f);
        }, 0xB0A498, gloss: 0.15f).Shadow(0.5f);
    }
}
