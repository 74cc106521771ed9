namespace Engine.Desktop;

static class Chest
{
    const float HalfWidth = 0.74f;
    const float LidFrom = 0.72f;
    const float LidRise = 0.36f;

    public static void Add(Scene scene, Cell cell, float x, float z, float yaw)
    {
        Vector3 place = cell.Centre + new Vector3(x, 0, z);
        scene.Add(Surfaces.Wood, place, yaw, BuildWood, 0xFFFFFF, 0.25f, cell: cell);
        scene.Add(Surfaces.Metal, place, yaw, BuildBands, 0xB98A3C, 0.85f, cell: cell);
        scene.Add(Surfaces.Metal, place, yaw, BuildLock, 0xF0C050, 0.95f, cell: cell);
        scene.Shadows.Add((place, 0.95f, 0.5f));
    }

    static void BuildWood(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.36f, 0), new(0.72f, 0.34f, 0.45f), 0.5f);
        mesh.Sheet(10, 8,
            (u, v) => new((2 * u - 1) * HalfWidth, LidFrom + Sin(v * PI) * LidRise, 0.47f * Cos(v * PI)),
            (u, v) => new(v * 0.6f, u));
        foreach (int side in (int[])[-1, 1])
            mesh.Sheet(8, 2,
                (u, v) => new(side * HalfWidth, LidFrom + v * Sin(u * PI) * LidRise, side * -0.47f * Cos(u * PI)),
                (u, v) => new(u, v * 0.3f));
    }

    static void BuildBands(MeshBuilder mesh)
    {
        const float HalfBand = 0.055f;
        foreach (float x in (float[])[-0.66f, -0.26f, 0.26f, 0.66f])
        {
            mesh.Sheet(2, 10,
                (u, v) => new(x + (2 * u - 1) * HalfBand, LidFrom + Sin(v * PI) * 0.385f, 0.495f * Cos(v * PI)),
                (u, v) => new(u, v));
            mesh.Box(new(x, 0.36f, 0), new(HalfBand, 0.35f, 0.475f));
        }
        mesh.Box(new(0, 0.70f, 0.47f), new(0.75f, 0.045f, 0.025f));
        mesh.Box(new(0, 0.04f, 0), new(0.75f, 0.04f, 0.48f));
    }

    static void BuildLock(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.66f, 0.51f), new(0.12f, 0.15f, 0.035f));
        mesh.Ball(new(0, 0.66f, 0.55f), new(0.03f, 0.04f, 0.01f), 8);
    }
}
