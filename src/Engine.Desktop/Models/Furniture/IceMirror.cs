namespace Engine.Desktop;

/// <summary>A tall frozen pane in a silver frame.</summary>
static class IceMirror
{
    const float HalfWidth = 0.75f;
    const float Bottom = 0.7f;
    const float SideHeight = 1.6f;

    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Smooth, BuildPane, 0x58B8C8, gloss: 0.7f, glow: 0.15f, position: new(0, 0, ModelBuilder.WallZ + 0.12f))
        .Add(Surfaces.Metal, BuildFrame, 0x9AA6B0, gloss: 0.85f, position: new(0, 0, ModelBuilder.WallZ + 0.1f));

    /// <summary>Dark glass, with frost at the edge and a bright streak across.</summary>
    static void BuildPane(MeshBuilder mesh) => mesh.Sheet(12, 12, (u, v) =>
    {
        float x = 2 * u - 1;
        return new(x * HalfWidth, Bottom + v * (SideHeight + HalfWidth * Sqrt(Math.Max(0, 1 - x * x))), 0);
    }, (u, v) => new(u, 1 - v), brightness: (u, v) =>
    {
        float toEdge = Math.Max(Math.Abs(2 * u - 1), Math.Abs(2 * v - 1)), gleamDistance = u * 0.7f + v - 1.05f;
        return 0.3f + 0.6f * Pow(toEdge, 3) + 0.25f * Exp(-60 * gleamDistance * gleamDistance);
    });

    static void BuildFrame(MeshBuilder mesh)
    {
        Vector3 foot = new(0, Bottom - 0.08f, 0.05f);
        mesh.Box(foot, new(HalfWidth + 0.2f, 0.08f, 0.14f));
        foreach (int side in BothSides)
            mesh.Box(new(side * (HalfWidth + 0.07f), Bottom + SideHeight / 2, 0.03f), new(0.08f, SideHeight / 2, 0.09f));

        const int Stones = 9;
        for (int stone = 0; stone < Stones; stone++)
        {
            float angle = (stone + 0.5f) * PI / Stones - PI / 2;
            mesh.Transform = Matrix4x4.CreateTranslation(0, HalfWidth + 0.07f, 0) * Matrix4x4.CreateRotationZ(-angle)
                * Matrix4x4.CreateTranslation(0, Bottom + SideHeight, 0.03f);
            mesh.Box(Vector3.Zero, new(0.135f, 0.08f, 0.09f));
        }
    }
}
