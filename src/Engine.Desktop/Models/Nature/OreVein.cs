namespace Engine.Desktop;

/// <summary>Silver ore in a wall: a band of pale quartz, with nuggets that shine slightly even in the dark.</summary>
static class OreVein
{
    const int Nuggets = 44, Lumps = 15;

    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => BuildQuartz(mesh, model.Variant), 0x8C93A8, gloss: 0.5f, glow: 0.05f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Metal, mesh => BuildNuggets(mesh, model.Variant), 0xD2DCF4, gloss: 0.95f, glow: 0.18f, position: new(0, 0, ModelBuilder.WallZ + 0.08f));

    static void BuildQuartz(MeshBuilder mesh, int seed)
    {
        for (int lump = 0; lump < Lumps; lump++)
        {
            float t = lump / (Lumps - 1f), size = 0.16f + 0.22f * Sin(t * PI);
            mesh.Ball(VeinCentre(t, seed), new(size * 1.3f, size, 0.1f), 7);
        }
    }

    static void BuildNuggets(MeshBuilder mesh, int seed)
    {
        for (int nugget = 0; nugget < Nuggets; nugget++)
        {
            float t = nugget / (Nuggets - 1f), veinWidth = Sin(t * PI), size = 0.03f + 0.085f * Noise.Hash(nugget, 1, seed) * veinWidth;
            Vector3 offset = new Vector3(Noise.Hash(nugget, 3, seed) - 0.5f, Noise.Hash(nugget, 2, seed) - 0.5f, 0) * (0.15f + 0.45f * veinWidth);
            mesh.Ball(VeinCentre(t, seed) + offset, new(size * (1 + Noise.Hash(nugget, 4, seed)), size, size * 0.8f), 6);
        }
    }

    /// <summary>Centre of the vein, which rises from left to right in a wavy line.</summary>
    static Vector3 VeinCentre(float t, int seed) => new(3 * t - 1.5f, 1.3f + 1.4f * t + 0.5f * Noise.Soft(t * 6, 0, seed), 0);
}
