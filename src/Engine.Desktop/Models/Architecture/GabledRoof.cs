namespace Engine.Desktop;

/// <summary>Two slopes of tiles that sag slightly, with a beam along the ridge.</summary>
static class GabledRoof
{
    /// <param name="halfWidth">Distance from the ridge to the eaves, including the overhang.</param>
    /// <param name="eaves">Height of the lower edges.</param>
    /// <param name="ridge">Height of the ridge.</param>
    /// <param name="back">Start of the roof along its ridge.</param>
    /// <param name="front">End of the roof along its ridge.</param>
    public static void Build(MeshBuilder mesh, float halfWidth, float eaves, float ridge, float back, float front)
    {
        const float Thickness = 0.16f;
        const float TextureSize = 4;
        float repeatsAlong = Math.Max(1, Round((front - back) / TextureSize)),
            repeatsUpwards = Math.Max(1, Round(new Vector2(halfWidth, ridge - eaves).Length() / TextureSize));
        foreach (int side in BothSides)
        {
            Vector3 RoofPoint(float u, float v) => new(
                side * halfWidth * (1 - v),
                float.Lerp(eaves, ridge, v) + 0.12f - 0.10f * Sin(v * PI),
                float.Lerp(back, front, side > 0 ? 1 - u : u));
            mesh.Sheet(12, 8, RoofPoint, (u, v) => new(u * repeatsAlong, (1 - v) * repeatsUpwards));
            mesh.Sheet(12, 1, (u, v) => RoofPoint(u, 0) - new Vector3(0, (1 - v) * Thickness, 0), (u, v) => new(u * repeatsAlong, v * 0.06f));
            foreach (int end in BothSides)
                mesh.Sheet(8, 1, (u, v) => RoofPoint(end > 0 ? 0 : 1, end > 0 ? 1 - u : u) - new Vector3(0, (1 - v) * Thickness, 0),
                    (u, v) => new(u * repeatsUpwards, v * 0.06f));
            mesh.Sheet(4, 8, (u, v) => RoofPoint(1 - u, v) - new Vector3(0, Thickness, 0), (u, v) => new(u * repeatsAlong, v * repeatsUpwards));
        }
        mesh.Beam(new(0, ridge + 0.13f, back), new(0, ridge + 0.13f, front), 0.12f, 0.08f);
    }
}
