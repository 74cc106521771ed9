namespace Engine.Desktop;

static class Chest
{
    const float HalfWidth = 0.74f;
    const float LidBottom = 0.72f;
    const float LidHeight = 0.36f;

    public static void BuildBody(ModelBuilder model) => model
        .Add(Surfaces.Wood, BuildBox, 0xFFFFFF, gloss: 0.25f)
        .Add(Surfaces.Metal, BuildBands, 0x9A7038, gloss: 0.85f)
        .Add(Surfaces.Metal, BuildLock, 0xF0C050, gloss: 0.95f)
        .Add(Surfaces.Plain, BuildInside, 0x140C06)
        .Shadow();

    /// <summary>Rotates around its back edge, which is its origin.</summary>
    public static void BuildLid(ModelBuilder model) => model
        .Add(Surfaces.Wood, BuildLidWood, 0xFFFFFF, gloss: 0.25f, position: LidHinge)
        .Add(Surfaces.Metal, BuildLidBands, 0x9A7038, gloss: 0.85f, position: LidHinge);

    static readonly Vector3 LidHinge = new(0, -LidBottom, 0.47f);

    static void BuildBox(MeshBuilder mesh) => mesh.Box(new(0, 0.36f, 0), new(0.72f, 0.34f, 0.45f), 0.5f);

    /// <summary>Visible while the lid is open. It lies above the bands and leaves a rim.</summary>
    static void BuildInside(MeshBuilder mesh) =>
        mesh.Quad(new(-0.68f, 0.716f, 0.42f), new(0.68f, 0.716f, 0.42f), new(0.68f, 0.716f, -0.42f), new(-0.68f, 0.716f, -0.42f),
            Vector2.Zero, Vector2.One);

    static void BuildLidWood(MeshBuilder mesh)
    {
        mesh.Sheet(10, 8,
            (u, v) => new((2 * u - 1) * HalfWidth, LidBottom + Sin(v * PI) * LidHeight, 0.47f * Cos(v * PI)),
            (u, v) => new(v * 0.6f, u));
        mesh.Sheet(10, 8,
            (u, v) => new((2 * u - 1) * HalfWidth, LidBottom + Sin(v * PI) * (LidHeight - 0.03f), 0.45f * Cos(v * PI)),
            (u, v) => new(v * 0.6f, u), flipped: true);
        foreach (int side in BothSides)
            foreach (bool isInside in (bool[])[false, true])
                mesh.Sheet(8, 2,
                    (u, v) => new(side * (isInside ? HalfWidth - 0.02f : HalfWidth),
                        LidBottom + v * Sin(u * PI) * LidHeight, side * 0.47f * Cos(u * PI)),
                    (u, v) => new(u, v * 0.3f), flipped: isInside);
        foreach (float z in (float[])[-0.45f, 0.47f])   // the rim between inside and outside
            mesh.Quad(new(-HalfWidth, LidBottom, z), new(-HalfWidth, LidBottom, z - 0.02f),
                new(HalfWidth, LidBottom, z - 0.02f), new(HalfWidth, LidBottom, z), Vector2.Zero, new(0.02f, 1));
        foreach (float x in (float[])[0.02f - HalfWidth, HalfWidth])
            mesh.Quad(new(x - 0.02f, LidBottom, -0.47f), new(x, LidBottom, -0.47f),
                new(x, LidBottom, 0.47f), new(x - 0.02f, LidBottom, 0.47f), Vector2.Zero, new(0.02f, 1));
    }

    const float HalfBand = 0.055f;
    static readonly float[] Bands = [-0.66f, -0.26f, 0.26f, 0.66f];

    static void BuildLidBands(MeshBuilder mesh)
    {
        foreach (float x in Bands)
            mesh.Sheet(2, 10,
                (u, v) => new(x + (2 * u - 1) * HalfBand, LidBottom + Sin(v * PI) * 0.385f, 0.495f * Cos(v * PI)),
                (u, v) => new(u, v));
    }

    static void BuildBands(MeshBuilder mesh)
    {
        foreach (float x in Bands)
            mesh.Box(new(x, 0.36f, 0), new(HalfBand, 0.35f, 0.475f));
        foreach (int side in BothSides)
            mesh.Box(new(0, 0.68f, side * 0.47f), new(0.75f, 0.035f, 0.025f));
        mesh.Box(new(0, 0.04f, 0), new(0.75f, 0.04f, 0.48f));
    }

    static void BuildLock(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.66f, 0.51f), new(0.12f, 0.15f, 0.035f));
        mesh.Ball(new(0, 0.66f, 0.55f), new(0.03f, 0.04f, 0.01f), 8);
    }
}
