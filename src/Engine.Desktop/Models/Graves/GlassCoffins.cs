using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Upright coffins of glass.</summary>
static class GlassCoffins
{
    static readonly Vector3 PaleLight = new(0.62f, 0.88f, 0.73f);
    const int Bronze = 0x8A7A50, GlassColour = 0x98CCBA, FigureColour = 0x10201C;

    /// <summary>Variant 0 has clear glass, 1 has breath on the glass, 2 is open and empty.</summary>
    public static void Small(ModelBuilder model)
    {
        AddCase(model, 1, isOpen: model.Variant == 2);
        if (model.Variant == 2)
            return;
        model.Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
            {
                float z = side * 0.6f;
                mesh.Ball(new(0, 2.1f, z), new(0.135f, 0.18f, 0.03f), 12);
                mesh.Loft(12, 1, BodyRing(0.22f, 0.17f), BodyRing(0.35f, 0.2f), BodyRing(1.1f, 0.24f), BodyRing(1.4f, 0.2f), BodyRing(1.7f, 0.33f),
                    BodyRing(1.8f, 0.3f), BodyRing(1.87f, 0.08f), BodyRing(1.96f, 0.07f));

                Ring BodyRing(float height, float width) => Oval(height, width, 0.025f, z);
            }
        }, FigureColour, gloss: 0.6f);
        if (model.Variant == 1)
            model.Add(Surfaces.Plain, mesh =>
            {
                foreach (int side in BothSides)
                    for (int breath = 0; breath < 3; breath++)   // thinner towards its edge
                        mesh.Ball(new(0.015f * breath, 2.01f - 0.01f * breath, side * (0.63f + breath * 0.005f)),
                            new Vector3(0.15f, 0.085f, 0.006f) * (1 - breath * 0.25f), 14);
            }, 0xA8D0C4, gloss: 0.1f, glow: 0.3f).Emit(ParticleRecipes.BreathOnGlass, new(0, 2, 0.68f))
                .Emit(ParticleRecipes.BreathOnGlass, new(0, 2, -0.68f));
    }

    static void AddCase(ModelBuilder model, float size, bool isOpen, float bottom = 0)
    {
        (float y, float width)[] outline = [(0.12f, 0.42f), (1.75f, 0.68f), (2.6f, 0.4f)];
        Vector3 position = new(0, bottom, 0);
        model.Add(Surfaces.Glass, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateScale(size);
                foreach (int side in BothSides)
                    if (!isOpen || side < 0)
                        for (int part = 0; part < 2; part++)
                        {
                            var (lower, upper) = (outline[part], outline[part + 1]);
                            float z = side * 0.58f;
                            mesh.Quad(new(-lower.width * side, lower.y, z), new(lower.width * side, lower.y, z),
                                new(upper.width * side, upper.y, z), new(-upper.width * side, upper.y, z), new(0, 0), new(1, 1), 4, 5);
                        }
                foreach (int side in BothSides)
                    for (int part = 0; part < 2; part++)
                    {
                        var (lower, upper) = (outline[part], outline[part + 1]);
                        mesh.Quad(new(side * lower.width, lower.y, side * 0.58f), new(side * lower.width, lower.y, -side * 0.58f),
                            new(side * upper.width, upper.y, -side * 0.58f), new(side * upper.width, upper.y, side * 0.58f),
                            new(0, 0), new(1, 1), 4, 5);
                    }
            }, GlassColour, gloss: 1, glow: size > 1 ? 0.9f : 0.4f, position: position, isTwoSided: true)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateScale(size);
                mesh.Box(new(0, 0.06f, 0), new(0.55f, 0.08f, 0.7f));
                mesh.Box(new(0, 2.64f, 0), new(0.46f, 0.06f, 0.64f));
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                        for (int part = 0; part < 2; part++)
                            mesh.Beam(new(x * outline[part].width, outline[part].y, z * 0.58f),
                                new(x * outline[part + 1].width, outline[part + 1].y, z * 0.58f), 0.045f, 0.045f);
                if (isOpen)   // the lid leans beside it
                    mesh.Beam(new(1.1f, 0, 0.3f), new(0.75f, 2.5f, 0.2f), 0.36f, 0.04f);
            }, Bronze, gloss: 0.85f, position: position)
            .Light(position + new Vector3(0, 1.7f * size, 1.1f), PaleLight * 2.1f, 8)
            .Light(position + new Vector3(0, 1.7f * size, -1.1f), PaleLight * 2.1f, 8)
            .Shadow(1.1f * size);
    }

    /// <summary>Larger than the others, on three steps.</summary>
    public static void Great(ModelBuilder model)
    {
        model.Add(model.Look.Trim, mesh =>
        {
            for (int step = 0; step < 3; step++)
                mesh.Loft(6, 0.5f,
                    Circle(step * 0.2f, 2.3f - step * 0.4f), Circle(step * 0.2f + 0.2f, 2.3f - step * 0.4f), Circle(step * 0.2f + 0.2f, 0.01f));
        }, 0xD0DCE0, gloss: 0.5f);
        AddCase(model, 1.65f, isOpen: false, bottom: 0.6f);
        foreach (int side in BothSides)
            model.Light(new(side * 2.4f, 2.4f, 0), PaleLight * 7, 15);
    }
}
