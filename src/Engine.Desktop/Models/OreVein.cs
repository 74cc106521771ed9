namespace Engine.Desktop;

/// <summary>Silver that the miners left in the wall.</summary>
static class OreVein
{
    const int Nuggets = 26;

    public static void Build(ModelBuilder model) =>
        model.Add(Surfaces.Metal, mesh => BuildNuggets(mesh, model.Variant), 0xC8CCD8, 0.9f, at: new(0, 0, ModelBuilder.Wall + 0.03f));

    static void BuildNuggets(MeshBuilder mesh, int seed)
    {
        for (int nugget = 0; nugget < Nuggets; nugget++)
        {
            float along = nugget / (Nuggets - 1f), size = 0.05f + 0.11f * Noise.Hash(nugget, 1, seed) * Sin(along * PI);
            float x = 3 * along - 1.5f, y = 1.2f + 1.4f * along + 0.5f * Noise.Soft(along * 6, 0, seed) + 0.3f * Noise.Hash(nugget, 2, seed);
            mesh.Ball(new(x, y, 0), new(size * 1.5f, size, size * 0.7f), 6);
        }
    }
}
