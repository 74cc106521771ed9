namespace Engine.Desktop;

static class LampPost
{
    const float Reach = 11;

    static readonly Vector3 Colour = new Vector3(1, 0.6f, 0.25f) * 9;

    public static void Add(Scene scene, float x, float z)
    {
        Vector3 foot = Meadow.Foot(x, z, sunk: 0), lantern = foot + new Vector3(0.55f, 2.5f, 0);
        scene.Add(Surfaces.Wood, foot, 0, mesh =>
        {
            mesh.Box(new(0, 1.5f, 0), new(0.08f, 1.55f, 0.08f));
            mesh.Box(new(0.28f, 2.95f, 0), new(0.36f, 0.05f, 0.05f));
        }, 0x6A4A34, 0.15f);
        scene.Add(Surfaces.Metal, lantern, 0, BuildCage, 0x403A36, 0.7f);
        scene.Add(Surfaces.Plain, lantern, 0, mesh => mesh.Box(new(0, 0.13f, 0), new(0.09f, 0.13f, 0.09f)), 0xFFC060, 0.1f, glow: 5);
        scene.Lights.Add(new(lantern + new Vector3(0, 0.2f, 0), Colour, Reach, default, z) { IsFixed = true });
    }

    static void BuildCage(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.34f, 0), new(0.16f, 0.05f, 0.16f), 1, 0.4f);
        mesh.Box(new(0, -0.05f, 0), new(0.14f, 0.03f, 0.14f));
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (-1, 1), (1, -1), (1, 1)])
            mesh.Box(new(x * 0.12f, 0.14f, z * 0.12f), new(0.015f, 0.17f, 0.015f));
    }
}
