using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>A stack of lying barrels.</summary>
static class BarrelStack
{
    const float CaskRadius = 0.78f, CaskLength = 3.1f;

    /// <summary>Six barrels in three layers. Variant 1 has a cat on top, 2 has names written on the barrels, 3 has a wheel beside them.</summary>
    public static void Build(ModelBuilder model)
    {
        const float Width = 2 * CaskRadius, Rise = CaskRadius * 1.73f;
        Vector3[] casks = [.. from row in Enumerable.Range(0, 3)
                              from cask in Enumerable.Range(0, 3 - row)
                              select new Vector3((cask - (2 - row) / 2f) * Width, CaskRadius + row * Rise, 0.16f * (model.Chance(row, cask) - 0.5f))];
        for (int shade = 0; shade < 2; shade++)
        {
            int mine = shade;
            model.Add(Surfaces.Wood, mesh =>
            {
                for (int cask = mine; cask < casks.Length; cask += 2)
                    LyingCask(mesh, casks[cask]);
            }, mine == 0 ? 0xE8D4BC : 0xB89C84, 0.25f);
        }
        model.Add(Surfaces.Metal, mesh =>
        {
            foreach (Vector3 cask in casks)
                foreach (float along in (float[])[-0.97f, -0.45f, 0.45f, 0.97f])
                {
                    float radius = CaskRadius * (Abs(along) > 0.9f ? 0.83f : 0.985f);
                    mesh.Transform = Along(cask + new Vector3(0, 0, along * CaskLength / 2));
                    mesh.Loft(20, 1, Round(-0.04f, radius), Round(-0.04f, radius + 0.02f), Round(0.04f, radius + 0.02f), Round(0.04f, radius));
                }
        }, 0x6A6058, 0.8f);
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                    mesh.Box(new(side * (3 * CaskRadius + 0.04f), 0.14f, end), new(0.12f, 0.14f, 0.1f), 1, 0.6f);
        }, 0x907458);
        if (model.Variant == 1)
            Cat(model, new(0.1f, CaskRadius * 2 + 2 * Rise, 0.3f));
        if (model.Variant == 2)
            Names(model, casks);
        if (model.Variant == 3)
            model.Add(Surfaces.Wood, mesh =>
            {
                foreach (int end in BothSides)
                {
                    mesh.Transform = Along(new(-2.2f, 0.45f, end * 1.3f));
                    mesh.Loft(18, 1, Round(-0.05f, 0.38f), Round(-0.05f, 0.45f), Round(0.05f, 0.45f), Round(0.05f, 0.38f));
                    for (int spoke = 0; spoke < 4; spoke++)
                        mesh.Beam(new Vector3(Sin(spoke * PI / 4), 0, Cos(spoke * PI / 4)) * 0.42f,
                            new Vector3(-Sin(spoke * PI / 4), 0, -Cos(spoke * PI / 4)) * 0.42f, 0.03f, 0.03f);
                }
            }, 0xA88868, 0.3f);
        model.Shadow(2.9f);
    }

    static Matrix4x4 Along(Vector3 position) => Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(position);

    static void LyingCask(MeshBuilder mesh, Vector3 position)
    {
        const float Half = CaskLength / 2, R = CaskRadius;
        mesh.Transform = Along(position);
        mesh.Loft(20, 0.9f, Round(-Half + 0.06f, 0.02f), Round(-Half + 0.06f, R * 0.76f), Round(-Half, R * 0.8f), Round(-Half, R * 0.84f),
            Round(0, R), Round(Half, R * 0.84f), Round(Half, R * 0.8f), Round(Half - 0.06f, R * 0.76f), Round(Half - 0.06f, 0.02f));
    }

    static void Cat(ModelBuilder model, Vector3 position) => model.Add(Surfaces.Cloth, mesh =>
    {
        mesh.Ball(new(0, 0.13f, 0), new(0.24f, 0.15f, 0.34f), 14);
        mesh.Ball(new(0.08f, 0.16f, 0.34f), new(0.12f, 0.11f, 0.11f), 12);
        foreach (int side in BothSides)
            mesh.Beam(new(0.08f + side * 0.07f, 0.24f, 0.33f), new(0.08f + side * 0.09f, 0.33f, 0.32f), 0.03f, 0.015f);
        for (int joint = 0; joint < 9; joint++)
            mesh.Ball(new(-0.2f - 0.1f * Sin(joint * 0.42f), 0.05f, -0.28f + joint * 0.06f), new(0.035f), 7);
    }, 0xC8783C, 0.1f, position: position, yaw: 0.5f);

    /// <summary>Chalk writing on both ends of the barrels.</summary>
    static void Names(ModelBuilder model, Vector3[] casks) => model.Add(Surfaces.Plain, mesh =>
    {
        foreach (Vector3 cask in casks)
            foreach (int end in BothSides)
                for (int line = 0; line < 5; line++)
                    for (int stroke = 0; stroke < 9; stroke++)
                    {
                        float x = (stroke - 4) * 0.085f, y = 0.32f - line * 0.16f, lean = 0.05f * (model.Chance(stroke + line * 7, 2) - 0.5f);
                        Vector3 centre = cask + new Vector3(x, y, end * (CaskLength / 2 - 0.05f));
                        mesh.Beam(centre - new Vector3(lean, 0.045f, 0), centre + new Vector3(lean + 0.02f, 0.045f, 0), 0.008f, 0.006f);
                    }
    }, 0xE8E4D8, 0, glow: 0.15f);
}
