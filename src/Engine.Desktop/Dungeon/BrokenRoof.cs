namespace Engine.Desktop;

/// <summary>A vault with a hole in its centre, through which the sky can be seen.</summary>
static class BrokenRoof
{
    const float Radius = 1.5f, Thickness = 0.45f;

    public static void Add(MeshBuilder ceiling, float extraHeight)
    {
        // u goes around the hole, v from its ragged edge (0) to the edge of the cell (1).
        Vector3 PointAt(float u, float v)
        {
            float angle = u * Tau, edge = EdgeRadius(angle);
            float toWall = Vault.HalfCell / Math.Max(Math.Abs(Sin(angle)), Math.Abs(Cos(angle)));
            float distance = float.Lerp(edge, toWall, v);
            return DungeonBuilder.OnCeiling(Sin(angle) * distance, Cos(angle) * distance, extraHeight);
        }
        ceiling.Sheet(40, 8, PointAt, (u, v) => new Vector2(PointAt(u, v).X, PointAt(u, v).Z) * 0.19f);
        ceiling.Sheet(40, 1, (u, v) => PointAt(u, 0) + new Vector3(0, (1 - v) * Thickness, 0), (u, v) => new(u * 4, v * 0.2f));
    }

    static float EdgeRadius(float angle) =>
        Radius * (0.75f + 0.55f * Noise.Soft(Sin(angle) * 1.6f + 9, Cos(angle) * 1.6f + 9, 3)) + 0.09f * Sin(angle * 13);
}
