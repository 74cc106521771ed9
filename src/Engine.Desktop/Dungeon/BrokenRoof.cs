namespace Engine.Desktop;

/// <summary>A vault with a hole in its middle, through which the sky can be seen.</summary>
static class BrokenRoof
{
    const float Radius = 1.5f, Thickness = 0.45f;

    public static void Add(MeshBuilder ceiling, float lift)
    {
        // u goes around the hole, v from its ragged edge (0) to the edge of the cell (1).
        Vector3 On(float u, float v)
        {
            float around = u * Tau, edge = Edge(around);
            float toWall = Vault.HalfCell / Math.Max(Math.Abs(Sin(around)), Math.Abs(Cos(around)));
            float from = float.Lerp(edge, toWall, v);
            return DungeonBuilder.OnCeiling(Sin(around) * from, Cos(around) * from, lift);
        }
        ceiling.Sheet(40, 8, On, (u, v) => new Vector2(On(u, v).X, On(u, v).Z) * 0.19f);
        ceiling.Sheet(40, 1, (u, v) => On(u, 0) + new Vector3(0, (1 - v) * Thickness, 0), (u, v) => new(u * 4, v * 0.2f));
    }

    static float Edge(float around) =>
        Radius * (0.75f + 0.55f * Noise.Soft(Sin(around) * 1.6f + 9, Cos(around) * 1.6f + 9, 3)) + 0.09f * Sin(around * 13);
}
