using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>A stack of lying barrels.</summary>
static class BarrelStack
{
    const float BarrelRadius = 0.78f, BarrelLength = 2.98f;

    /// <summary>Six barrels in three layers. Variant 1 has a cat on top, 2 has names written on the barrels, 3 has two wheels beside them.</summary>
    public static void Build(ModelBuilder model)
    {
        const float Diameter = 2 * BarrelRadius, RowHeight = BarrelRadius * 1.73f;
        Vector3[] barrels = [.. from row in Enumerable.Range(0, 3)
                                from barrel in Enumerable.Range(0, 3 - row)
                                select new Vector3((barrel - (2 - row) / 2f) * Diameter,
                                    BarrelRadius + row * RowHeight, 0.16f * (model.RandomValue(row, barrel) - 0.5f))];
        for (int shade = 0; shade < 2; shade++)
        {
            int firstBarrel = shade;
            model.Add(Surfaces.Wood, mesh =>
            {
                for (int barrel = firstBarrel; barrel < barrels.Length; barrel += 2)
                    AddBarrel(mesh, barrels[barrel]);
            }, firstBarrel == 0 ? 0xE8D4BC : 0xB89C84, gloss: 0.25f);
        }
        model.Add(Surfaces.Metal, mesh =>
        {
            foreach (Vector3 barrel in barrels)
                foreach (float hoop in (float[])[-1.46f, -0.7f, 0.7f, 1.46f])
                {
                    bool isAtEnd = Abs(hoop) > 1;
                    float radius = BarrelRadius * (isAtEnd ? 0.84f : 0.935f);
                    float innerRadius = isAtEnd ? radius - 0.025f : radius;   // the end is framed by its hoop, which sticks out slightly
                    mesh.Transform = LyingAt(barrel + new Vector3(0, 0, hoop));
                    mesh.Loft(20, 1, Circle(-0.04f, innerRadius), Circle(-0.04f, radius + 0.015f),
                        Circle(0.04f, radius + 0.015f), Circle(0.04f, innerRadius));
                }
        }, 0x6A6058, gloss: 0.8f);
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                    mesh.Box(new(side * (3 * BarrelRadius + 0.04f), 0.14f, end), new(0.12f, 0.14f, 0.1f), 1, taper: 0.6f);
        }, 0x907458);
        if (model.Variant == 1)
            Cat(model, new(0.1f, BarrelRadius * 2 + 2 * RowHeight, 0.3f));
        if (model.Variant == 2)
            AddNames(model, barrels);
        if (model.Variant == 3)
            model.Add(Surfaces.Wood, mesh =>
            {
                foreach (int end in BothSides)
                {
                    mesh.Transform = LyingAt(new(-2.8f, 0.45f, end * 1.3f));
                    mesh.Loft(18, 1, Circle(-0.05f, 0.38f), Circle(-0.05f, 0.45f), Circle(0.05f, 0.45f), Circle(0.05f, 0.38f));
                    for (int spoke = 0; spoke < 4; spoke++)
                        mesh.Beam(new Vector3(Sin(spoke * PI / 4), 0, Cos(spoke * PI / 4)) * 0.42f,
                            new Vector3(-Sin(spoke * PI / 4), 0, -Cos(spoke * PI / 4)) * 0.42f, 0.03f, 0.03f);
                }
            }, 0xA88868, gloss: 0.3f);
        model.Shadow(2.9f);
    }

    static Matrix4x4 LyingAt(Vector3 position) => Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(position);

    static void AddBarrel(MeshBuilder mesh, Vector3 position)
    {
        const float HalfLength = BarrelLength / 2, EndRadius = BarrelRadius * 0.84f;
        mesh.Transform = LyingAt(position);
        mesh.Loft(20, 1.8f, Circle(-HalfLength, 0.02f), Circle(-HalfLength, EndRadius));
        mesh.Loft(20, 0.9f, Circle(-HalfLength, EndRadius), Circle(0, BarrelRadius), Circle(HalfLength, EndRadius));
        mesh.Loft(20, 1.8f, Circle(HalfLength, EndRadius), Circle(HalfLength, 0.02f));
    }

    static void Cat(ModelBuilder model, Vector3 position) => model.Add(Surfaces.Cloth, mesh =>
    {
        mesh.Ball(new(0, 0.13f, 0), new(0.24f, 0.15f, 0.34f), 14);
        mesh.Ball(new(0.08f, 0.16f, 0.34f), new(0.12f, 0.11f, 0.11f), 12);
        foreach (int side in BothSides)
            mesh.Beam(new(0.08f + side * 0.07f, 0.24f, 0.33f), new(0.08f + side * 0.09f, 0.33f, 0.32f), 0.03f, 0.015f);
        for (int joint = 0; joint < 9; joint++)
            mesh.Ball(new(-0.2f - 0.1f * Sin(joint * 0.42f), 0.05f, -0.28f + joint * 0.06f), new(0.035f), 7);
    }, 0xC8783C, gloss: 0.1f, position: position, yaw: 0.5f);

    /// <summary>Chalk writing on both ends of the barrels.</summary>
    static void AddNames(ModelBuilder model, Vector3[] barrels) => model.Add(Surfaces.Plain, mesh =>
    {
        foreach (Vector3 barrel in barrels)
            foreach (int end in BothSides)
                for (int line = 0; line < 5; line++)
                    for (int stroke = 0; stroke < 9; stroke++)
                    {
                        float x = (stroke - 4) * 0.085f, y = 0.32f - line * 0.16f, tilt = 0.05f * (model.RandomValue(stroke + line * 7, 2) - 0.5f);
                        Vector3 centre = barrel + new Vector3(x, y, end * (BarrelLength / 2 + 0.01f));
                        mesh.Beam(centre - new Vector3(tilt, 0.045f, 0), centre + new Vector3(tilt + 0.02f, 0.045f, 0), 0.008f, 0.006f);
                    }
    }, 0xE8E4D8, gloss: 0, glow: 0.15f);
}
