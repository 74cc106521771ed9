namespace Engine.Desktop;

static class Banner
{
    const float HalfWidth = 0.62f;
    const float Bottom = 1.35f;
    const float Height = 2.15f;
    const int Red = 0x8C2226;

    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Cloth, BuildCloth, Red, gloss: 0.1f, position: new(0, 0, ModelBuilder.WallZ + 0.14f))
        .Add(Surfaces.Wood, BuildRod, 0xC0A080, position: new(0, 0, ModelBuilder.WallZ + 0.16f))
        .Add(Surfaces.Cloth, BuildStar, 0xE0B050, gloss: 0.4f, position: new(0, 0, ModelBuilder.WallZ + 0.15f));

    static void BuildCloth(MeshBuilder mesh) => mesh.Sheet(10, 14, (u, v) =>
    {
        float notch = (0.5f - Math.Abs(u - 0.5f)) * 0.7f * Math.Max(0, 1 - 3 * v);
        float fold = 0.05f * Sin(u * 9 + v * 2) * (1 - v);
        return new((2 * u - 1) * HalfWidth, Bottom + Height * v + notch, 0.03f + fold);
    }, (u, v) => new(u, v * 1.6f));

    static void BuildRod(MeshBuilder mesh)
    {
        mesh.Box(new(0, 3.52f, 0.04f), new(0.74f, 0.045f, 0.045f));
        foreach (int side in BothSides)
            mesh.Box(new(side * 0.68f, 3.52f, -0.06f), new(0.03f, 0.03f, 0.1f));   // holds it on the wall
    }

    static void BuildStar(MeshBuilder mesh)
    {
        for (int ray = 0; ray < 8; ray++)
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(ray * PI / 4) * Matrix4x4.CreateTranslation(0, 2.65f, 0.10f);
            mesh.Quad(new(-0.06f, 0.1f, 0), new(0.06f, 0.1f, 0), new(0.012f, 0.38f, 0), new(-0.012f, 0.38f, 0), new(0, 0), new(0.2f, 0.3f));
        }
    }
}
