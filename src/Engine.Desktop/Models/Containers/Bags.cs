using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Bags, baskets and buckets.</summary>
static class Bags
{
    public static void Bundle(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh => mesh.Loft(12, 0.9f, Circle(0, 0.2f), Circle(0.08f, 0.3f), Circle(0.3f, 0.27f),
            Circle(0.42f, 0.08f), Circle(0.5f, 0.14f), Circle(0.51f, 0.01f)), 0xA07040, gloss: 0.3f)
        .Add(Surfaces.Cloth, mesh => mesh.Loft(10, 1, Circle(0.39f, 0.09f), Circle(0.41f, 0.1f), Circle(0.44f, 0.09f)), 0xD0A850, gloss: 0.4f)
        .Highlight(0.8f).Shadow(0.45f);

    public static void AnglersBag(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Loft(16, 0.8f, Oval(0, 0.34f, 0.24f), Oval(0.3f, 0.38f, 0.27f), Oval(0.52f, 0.26f, 0.16f),
            Oval(0.6f, 0.3f, 0.18f), Oval(0.61f, 0.02f, 0.02f)), 0x8A8458, gloss: 0.2f)
        .Add(Surfaces.Leather, mesh =>
        {
            mesh.Box(new(0, 0.32f, 0.27f), new(0.13f, 0.1f, 0.015f));
            mesh.Beam(new(-0.28f, 0.5f, 0), new(0, 0.85f, 0), 0.02f, 0.025f);
            mesh.Beam(new(0.28f, 0.5f, 0), new(0, 0.85f, 0), 0.02f, 0.025f);
        }, 0x6A4A30, gloss: 0.3f)
        .Light(new(0, 0.8f, 0.3f), new Vector3(0.9f, 0.95f, 1) * 0.6f, 3)
        .Shadow(0.5f);

    public static void Purse(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh => mesh.Loft(14, 1, Circle(0, 0.08f), Circle(0.06f, 0.15f),
            Circle(0.16f, 0.13f), Circle(0.22f, 0.05f), Circle(0.27f, 0.09f), Circle(0.275f, 0.01f)), 0x7A4A2C, gloss: 0.4f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int coin = 0; coin < 9; coin++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(
                    0.24f + 0.12f * model.RandomValue(coin), 0.012f * (coin % 4), 0.2f * (model.RandomValue(coin, 1) - 0.5f));
                mesh.Loft(10, 1, Circle(0, 0.045f), Circle(0.01f, 0.045f), Circle(0.011f, 0.01f));
            }
        }, 0xE0B050, gloss: 0.95f);

    public static void Basket(ModelBuilder model) => model
        .Add(Surfaces.Leaf, mesh =>
        {
            for (int row = 0; row < 6; row++)
                mesh.Loft(16, 1, Oval(row * 0.07f, 0.36f + row * 0.015f, 0.26f + row * 0.012f),
                    Oval(row * 0.07f + 0.035f, 0.4f + row * 0.015f, 0.29f + row * 0.012f),
                    Oval(row * 0.07f + 0.07f, 0.36f + row * 0.015f, 0.26f + row * 0.012f));
            mesh.Sheet(16, 1, (u, v) => new(Sin(u * Tau) * 0.435f * (1 - v), 0.42f, Cos(u * Tau) * 0.32f * (1 - v)),
                (u, v) => new(u * 2, v), brightness: (_, _) => 0.3f);   // the dark inside
            for (int segment = 0; segment < 8; segment++)
                mesh.Beam(BasketHandlePoint(segment), BasketHandlePoint(segment + 1), 0.022f, 0.022f);
        }, 0xB08850, gloss: 0.1f)
        .Add(Surfaces.Cloth, mesh => mesh.Ball(new(0, 0.4f, 0), new(0.34f, 0.1f, 0.24f), 10), 0xC8D0E0, gloss: 0.1f)
        .Add(Surfaces.Smooth, mesh => mesh.Ball(new(0.12f, 0.49f, 0.02f), new(0.13f, 0.09f, 0.1f), 8), 0xE0B850, gloss: 0.3f)
        .Shadow(0.6f);

    static Vector3 BasketHandlePoint(int segment) => new(-Cos(segment * PI / 8) * 0.4f, 0.4f + Sin(segment * PI / 8) * 0.42f, 0);

    /// <summary>Three full buckets, and one more for each variant.</summary>
    public static void Buckets(ModelBuilder model)
    {
        for (int bucket = 0; bucket < 3 + model.Variant; bucket++)
        {
            Vector3 position = new((bucket - 1) * 0.5f + 0.1f * model.RandomValue(bucket), 0, 0.35f * model.RandomValue(bucket, 1));
            model.Add(Surfaces.Wood, mesh => mesh.Loft(12, 1, Circle(0, 0.02f), Circle(0, 0.15f), Circle(0.34f, 0.2f), Circle(0.34f, 0.17f),
                Circle(0.03f, 0.13f), Circle(0.03f, 0.01f)), 0x9A7A5A, gloss: 0.3f, position: position)
                .Add(Surfaces.Metal, mesh =>
                {
                    mesh.Loft(12, 1, Circle(0.22f, 0.17f), Circle(0.22f, 0.19f), Circle(0.26f, 0.195f), Circle(0.26f, 0.17f));
                    for (int segment = 0; segment < 6; segment++)
                        mesh.Beam(HandlePoint(segment / 6f), HandlePoint((segment + 1) / 6f), 0.01f, 0.01f);
                }, 0x6A6660, gloss: 0.8f, position: position)
                .Add(Surfaces.Plain, mesh => mesh.Loft(10, 1, Circle(0.28f, 0.16f), Circle(0.285f, 0.01f)),
                    0x60A8F0, gloss: 0.9f, glow: 0.9f, position: position);
        }
        model.Shadow(0.7f);

        static Vector3 HandlePoint(float t) => new(-Cos(t * PI) * 0.19f, 0.33f + Sin(t * PI) * 0.16f, 0);
    }

    public static void Churn(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh => mesh.Loft(18, 1, Circle(0, 0.02f), Circle(0, 0.24f), Circle(0.55f, 0.25f), Circle(0.7f, 0.15f),
            Circle(0.84f, 0.15f), Circle(0.86f, 0.19f), Circle(0.92f, 0.19f), Circle(0.93f, 0.01f)), 0xB0B4B8, gloss: 0.85f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0.6f, 0, 0.15f);
            mesh.Loft(10, 1, Circle(0.36f, 0.01f), Circle(0.36f, 0.19f), Circle(0.41f, 0.19f), Circle(0.41f, 0.01f));
            for (int leg = 0; leg < 3; leg++)
                mesh.Beam(new(0, 0.36f, 0), new(Sin(leg * 2.1f) * 0.18f, 0, Cos(leg * 2.1f) * 0.18f), 0.022f, 0.022f);
        }, 0x9A7456, gloss: 0.3f)
        .Shadow(0.6f);
}
