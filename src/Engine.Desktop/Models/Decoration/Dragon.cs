using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>A dragon that is only seen from below and from far away. It looks along z.</summary>
static class Dragon
{
    const int Scales = 0x5A4A54, Skin = 0x8A4A44;

    public static void Body(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);   // rings go from the tail to the nose
            mesh.Loft(14, 0.6f, Circle(-5.2f, 0.01f, 0.25f), Circle(-4, 0.1f, 0.1f), Circle(-2.6f, 0.2f), Circle(-1.3f, 0.42f),
                Oval(0, 0.62f, 0.55f), Oval(1, 0.55f, 0.5f),
                Circle(1.7f, 0.3f, -0.12f), Circle(2.5f, 0.2f, -0.3f), Circle(3.1f, 0.19f, -0.36f),
                Oval(3.45f, 0.27f, 0.2f, -0.36f), Oval(3.9f, 0.18f, 0.13f, -0.3f),
                Oval(4.3f, 0.11f, 0.08f, -0.26f), Circle(4.34f, 0.01f, -0.26f));
        }, Scales, gloss: 0.5f)
        .Add(Surfaces.Leather, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.16f, 0.5f, 3.4f), new(side * 0.28f, 0.78f, 2.85f), 0.035f, 0.035f);   // horns
                mesh.Beam(new(side * 0.35f, -0.35f, -0.6f), new(side * 0.4f, -0.55f, -1.9f), 0.12f, 0.12f);  // legs, tucked in
            }
            for (int i = 0; i < 9; i++)
                mesh.Beam(new(0, 0.3f - 0.03f * i, 0.9f - 0.55f * i), new(0, 0.72f - 0.06f * i, 0.7f - 0.55f * i), 0.03f, 0.09f);
            mesh.Box(new(0, -0.2f, -5.2f), new(0.28f, 0.02f, 0.3f), taper: 0.3f);
        }, Scales, gloss: 0.4f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.2f, 0.42f, 3.6f), new(0.06f), 6);
        }, 0xFFB040, gloss: 0.5f, glow: 2);

    /// <summary>Variant 0 is the left wing, others are the right one. The origin is the shoulder.</summary>
    public static void Wing(ModelBuilder model)
    {
        float side = model.Variant == 0 ? 1 : -1;
        Vector3 FrontEdge(float u) => new(side * 4.8f * u, 0.3f * Sin(PI * u), 1.3f * Sin(PI * 0.8f * u) - 0.4f * u * u);
        Vector3 BackEdge(float u) => new(side * 4.6f * u, 0.1f, -2.3f + 1.9f * u + 0.55f * Abs(Sin(3 * PI * u)) * (1 - u));
        model.Add(Surfaces.Leather,
            mesh => mesh.Sheet(18, 5, (u, v) => Vector3.Lerp(FrontEdge(u), BackEdge(u), v) - new Vector3(0, 0.25f * Sin(PI * v), 0),
                (u, v) => new(u * 3, v * 2)), Skin, gloss: 0.3f, isTwoSided: true)
            .Add(Surfaces.Leather, mesh =>
            {
                for (int i = 0; i < 6; i++)
                    mesh.Beam(FrontEdge(i / 6f), FrontEdge((i + 1) / 6f), 0.07f - 0.007f * i, 0.07f - 0.007f * i);
                foreach (float u in (float[])[1 / 3f, 2 / 3f])
                    mesh.Beam(FrontEdge(0.45f), BackEdge(u), 0.03f, 0.03f);
            }, Scales, gloss: 0.4f);
    }
}
