namespace Engine.Desktop;

/// <summary>Silver ore in a wall: a band of pale quartz, with nuggets that shine slightly even in the dark.</summary>
static class OreVein
{
    const int Nuggets = 44, Lumps = 40;

    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => BuildQuartz(mesh, model.Variant), 0xA0A8C4, gloss: 0.5f, glow: 0.05f,
            position: new(0, 0, ModelBuilder.WallZ + 0.04f))
        .Add(Surfaces.Metal, mesh => BuildNuggets(mesh, model.Variant), 0xD2DCF4, gloss: 0.95f, glow: 0.18f,
            position: new(0, 0, ModelBuilder.WallZ + 0.15f));

    static void BuildQuartz(MeshBuilder mesh, int seed)
    {
        for (int lump = 0; lump < Lumps; lump++)
        {
            float size = 0.09f + 0.15f * Noise.Hash(lump, 5, seed);
            mesh.Rock(PlaceAt(lump / (Lumps - 1f), lump, 0.35f, seed), new(size * 1.7f, size, 0.16f), seed + lump, 7);
        }
    }

    static void BuildNuggets(MeshBuilder mesh, int seed)
    {
        for (int nugget = 0; nugget < Nuggets; nugget++)
        {
            float size = 0.025f + 0.06f * Noise.Hash(nugget, 1, seed);
            mesh.Rock(PlaceAt(nugget / (Nuggets - 1f), nugget + Lumps, 0.55f, seed), new(size * 1.4f, size, size), seed + nugget, 5);
        }
    }

    /// <summary>A place in the vein, which rises from left to right in a wavy line and is widest in the middle.</summary>
    static Vector3 PlaceAt(float t, int number, float width, int seed) => new(
        3.4f * t - 1.7f + 0.2f * (Noise.Hash(number, 3, seed) - 0.5f),
        1.3f + 1.4f * t + 0.5f * Noise.Soft(t * 6, 0, seed) + width * Sin(t * PI) * (Noise.Hash(number, 2, seed) - 0.5f), 0);
}
