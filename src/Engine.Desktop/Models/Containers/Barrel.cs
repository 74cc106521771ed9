using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Barrel
{
    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Wood, BuildStaves, 0xE0D0C0, gloss: 0.2f, yaw: model.Variant)
        .Add(Surfaces.Metal, BuildHoops, 0x706A64, gloss: 0.8f, yaw: model.Variant)   // turned like the staves, or their corners would stick out
        .Shadow();

    static void BuildStaves(MeshBuilder mesh) => mesh.Loft(16, 0.9f,
        Circle(0.00f, 0.36f),
        Circle(0.10f, 0.40f),
        Circle(0.55f, 0.47f),
        Circle(1.00f, 0.40f),
        Circle(1.08f, 0.37f),
        Circle(1.03f, 0.34f),
        Circle(1.02f, 0.01f));

    static void BuildHoops(MeshBuilder mesh)
    {
        foreach (var (y, lowerRadius, upperRadius) in ((float, float, float)[])[(0.2f, 0.426f, 0.442f), (0.8f, 0.446f, 0.430f)])
            mesh.Loft(16, 1,
                Circle(y, lowerRadius - 0.02f),
                Circle(y, lowerRadius),
                Circle(y + 0.08f, upperRadius),
                Circle(y + 0.08f, upperRadius - 0.02f));
    }
}
