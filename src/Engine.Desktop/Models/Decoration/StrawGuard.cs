using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>
/// A guard made of straw. Its parts can fall one by one, so each has its origin in its middle. Variants: 0 head, 1 pot, 2 coat, 3 broom.
/// </summary>
static class StrawGuard
{
    public static void Pole(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Box(new(0, 0.95f, -0.12f), new(0.05f, 0.95f, 0.05f));
        mesh.Box(new(0, 1.42f, -0.12f), new(0.5f, 0.035f, 0.035f));
    }, 0x8A6A4C, gloss: 0.2f).Shadow(0.5f);

    public static void Piece(ModelBuilder model)
    {
        ((Action<ModelBuilder>[])[Head, Pot, Coat, Broom])[model.Variant % 4](model);
    }

    static void Head(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Ball(default, new(0.18f, 0.21f, 0.18f), 14), 0xD0B888, gloss: 0.05f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.07f, 0.04f, 0.165f), new(0.02f), 6);
            mesh.Beam(new(-0.08f, -0.07f, 0.165f), new(0.08f, -0.07f, 0.165f), 0.008f, 0.006f);   // the mouth
        }, 0x2A2018, gloss: 0.2f);

    static void Pot(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Loft(18, 1, Circle(-0.1f, 0.215f), Circle(-0.08f, 0.225f), Circle(0.05f, 0.21f), Circle(0.12f, 0.15f), Circle(0.13f, 0.01f));
        mesh.Beam(new(0.2f, -0.06f, 0), new(0.5f, -0.02f, 0), 0.018f, 0.018f);
    }, 0x9A9AA4, gloss: 0.7f);

    static void Coat(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Loft(16, 1, Oval(-0.5f, 0.3f, 0.2f), Oval(-0.1f, 0.25f, 0.16f), Oval(0.3f, 0.27f, 0.15f),
            Oval(0.36f, 0.08f, 0.08f), Oval(0.37f, 0.01f, 0.01f)), 0x3E5470, gloss: 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.2f, 0.25f, 0), new(side * 0.62f, 0.2f, 0), 0.085f, 0.09f);
        }, 0x3E5470, gloss: 0.05f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int i = 0; i < 40; i++)
            {
                float angle = i * 2.4f;
                Vector3 root = i % 4 == 0 ? new((i % 8 == 0 ? 1 : -1) * 0.6f, 0.2f, 0) : new(Sin(angle) * 0.22f, -0.46f, Cos(angle) * 0.13f);
                Vector3 tip = i % 4 == 0 ? new(root.X * 1.3f, 0.2f + 0.12f * Sin(angle), 0.1f * Cos(angle))
                    : new(Sin(angle) * 0.34f, -0.68f, Cos(angle) * 0.22f);
                mesh.Blade(root - new Vector3(0.015f, 0, 0), root + new Vector3(0.015f, 0, 0), tip, Vector3.UnitY);
            }
        }, 0xD8B860, gloss: 0.1f, isTwoSided: true)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int i = 0; i < 3; i++)
                mesh.Ball(new(0, 0.2f - 0.16f * i, 0.165f + 0.012f * i), new(0.022f), 6);
        }, 0xD8A850, gloss: 0.8f);

    static void Broom(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Beam(new(0, -0.9f, 0), new(0, 0.7f, 0), 0.02f, 0.02f), 0x9A7A5A, gloss: 0.3f)
        .Add(Surfaces.Cloth, mesh => mesh.Loft(10, 1,
            Oval(0.62f, 0.05f, 0.04f), Oval(0.8f, 0.12f, 0.06f), Oval(1.1f, 0.2f, 0.09f), Oval(1.12f, 0.01f, 0.01f)), 0xC8A050, gloss: 0.05f);
}
