using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Pine
{
    const int Tiers = 6;
    const float CoarseFrom = 24;

    public static void Add(Scene scene, float x, float z, float size, int seed)
    {
        Vector3 place = Meadow.Foot(x, z);
        scene.Add(Surfaces.Wood, place, seed, mesh => BuildTrunk(mesh, size), 0x7A6050, 0.15f);
        scene.Add(Surfaces.Leaf, place, seed, mesh => BuildTiers(mesh, size, seed, sides: 18), gloss: 0.05f, visibleTo: CoarseFrom);
        scene.Add(Surfaces.Leaf, place, seed, mesh => BuildTiers(mesh, size, seed, sides: 9), gloss: 0.05f, visibleFrom: CoarseFrom);
    }

    public static void BuildTrunk(MeshBuilder mesh, float size) =>
        mesh.Loft(6, 0.5f,
            Round(0, 0.30f * size),
            Round(0.3f, 0.20f * size),
            Round(2.5f * size, 0.13f * size),
            Round(2.6f * size, 0.01f));

    public static void BuildTiers(MeshBuilder mesh, float size, int seed, int sides)
    {
        foreach (int tier in Enumerable.Range(0, Tiers))
        {
            float bottom = (1.2f + tier * 0.95f) * size, radius = (1.75f - tier * 0.27f) * size, height = 1.9f * size;
            mesh.Tint = new Vector3(0.20f, 0.34f, 0.20f) * (0.72f + tier * 0.10f);
            mesh.Sheet(sides, sides / 9, (u, v) =>
            {
                float around = u * Tau;
                float jagged = 1 + 0.20f * Sin(around * 7 + tier * 2 + seed) + 0.12f * Sin(around * 3 + seed * tier);
                bool isHem = v < 0.1f;
                float reach = radius * (1 - v) * (isHem ? jagged : 1), droop = isHem ? 0.22f * jagged * size : 0;
                return new(Sin(around) * reach, bottom + height * Pow(v, 1.15f) - droop, Cos(around) * reach);
            }, (u, v) => new(u * 3, v));
        }
    }
}
