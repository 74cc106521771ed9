namespace Engine.Desktop;

/// <summary>Silver that the miners left in the wall.</summary>
static class OreVein
{
    const int Nuggets = 26;

    public static void Add(Scene scene, DungeonLook look, Cell cell, Cell wall)
    {
        int seed = cell.X * 7 + cell.Z;
        scene.Add(Surfaces.Metal, cell.Towards(wall, 2.97f), wall.WallYaw, mesh => Build(mesh, seed), 0xC8CCD8, 0.9f, cell: cell);
    }

    static void Build(MeshBuilder mesh, int seed)
    {
        for (int nugget = 0; nugget < Nuggets; nugget++)
        {
            float along = nugget / (Nuggets - 1f), size = 0.05f + 0.11f * Noise.Hash(nugget, 1, seed) * Sin(along * PI);
            float x = 3 * along - 1.5f, y = 1.2f + 1.4f * along + 0.5f * Noise.Soft(along * 6, 0, seed) + 0.3f * Noise.Hash(nugget, 2, seed);
            mesh.Ball(new(x, y, 0), new(size * 1.5f, size, size * 0.7f), 6);
        }
    }
}
