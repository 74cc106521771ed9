using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Oak
{
    const int LeafClouds = 34;

    public static void Add(Scene scene, float x, float z, float size, int seed)
    {
        Vector3 place = Meadow.Foot(x, z);
        scene.Add(Surfaces.Wood, place, seed, mesh => BuildTrunk(mesh, size), 0x8A7058, 0.15f);
        scene.Add(Surfaces.Leaf, place, seed, mesh => BuildCrown(mesh, size, seed), gloss: 0.05f);
        scene.Shadows.Add(new(Meadow.Foot(x, z, sunk: -0.08f), 2.6f, 0.5f));
    }

    public static void BuildTrunk(MeshBuilder mesh, float size) => mesh.Loft(10, 0.5f,
        Round(0, 0.5f * size),
        Round(0.35f * size, 0.32f * size),
        Round(1.6f * size, 0.24f * size, x: 0.08f),
        Round(3.2f * size, 0.18f * size, x: 0.2f),
        Round(3.3f * size, 0.01f, x: 0.2f));

    public static void BuildCrown(MeshBuilder mesh, float size, int seed)
    {
        // The outermost come first, because they hide the others from every side.
        foreach (int cloud in Enumerable.Range(0, LeafClouds).OrderByDescending(cloud => Outwards(cloud, seed)))
        {
            float around = cloud * 2.4f, outwards = Outwards(cloud, seed);
            float height = 2.9f + Noise.Hash(cloud, 1, seed) * 2.5f * (1.25f - outwards * 0.45f);
            float radius = 0.52f + 0.34f * Noise.Hash(cloud, 2, seed), autumn = 0.55f * Noise.Hash(cloud, 3, seed);

            Vector3 middle = new Vector3(Sin(around) * outwards, height, Cos(around) * outwards) * size;
            mesh.Tint = Vector3.Lerp(new(0.30f, 0.38f, 0.14f), new(0.62f, 0.46f, 0.16f), autumn) * (0.55f + 0.24f * (height - 3));
            mesh.Sheet(11, 7, (u, v) => middle + LeafCloud(u, v, cloud, seed) * radius * size, (u, v) => new(u * 2, v));
        }
    }

    static float Outwards(int cloud, int seed) => 0.25f + 1.45f * Noise.Hash(cloud, 6, seed);

    static Vector3 LeafCloud(float u, float v, int cloud, int seed)
    {
        float up = (v - 0.5f) * PI * 0.998f;
        Vector3 direction = new(Cos(up) * Sin(u * Tau), Sin(up), Cos(up) * Cos(u * Tau));
        float lumps = Noise.Soft(direction.X * 4.5f + 9 + cloud, direction.Y * 4.5f + direction.Z * 4 + 9, seed);
        return direction * (0.70f + 0.62f * lumps) * new Vector3(1, 0.8f, 1);
    }
}
