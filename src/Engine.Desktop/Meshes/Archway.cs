namespace Engine.Desktop;

/// <summary>An opening with an arch: half its width, bottom and top of its straight sides, and the height of the arch above them.</summary>
readonly record struct Archway(float HalfWidth, float Bottom, float SideTop, float Rise)
{
    public float TopAt(float x) => SideTop + Rise * Sqrt(Math.Max(0, 1 - x * x / (HalfWidth * HalfWidth)));

    public Archway Enlarged(float margin) => this with { HalfWidth = HalfWidth + margin, Rise = Rise + margin };

    /// <summary>Adds the stones around it: up the left side, over the arch and down the right side.</summary>
    /// <param name="crossSection">Of the stones, from the wall to their inner edge: distance from the opening, and position along z.</param>
    public void AddStones(MeshBuilder mesh, int inSide, int inArch, (float distance, float z)[] crossSection)
    {
        Archway opening = this;
        Vector3 plainTint = mesh.Tint;
        for (int stone = 0; stone < inArch + 2 * inSide; stone++)
        {
            mesh.Tint = plainTint * (0.74f + 0.25f * Noise.Hash(stone, 3, 5));
            for (int edge = 0; edge + 1 < crossSection.Length; edge++)
            {
                var (outer, inner) = (crossSection[edge], crossSection[edge + 1]);
                mesh.Sheet(inArch > 9 ? 2 : 1, 1,
                    (u, v) => opening.PointAt(stone + u, inSide, inArch,
                        float.Lerp(inner.distance, outer.distance, v), float.Lerp(inner.z, outer.z, v)),
                    (u, v) => new(edge * 0.13f + v * 0.11f, (stone + u) * 0.25f),   // another row of the texture for each stone
                    brightness: (_, v) => Math.Clamp(1 + 0.8f * float.Lerp(inner.z, outer.z, v), 0.3f, 1));   // recesses are darker
            }
        }
        mesh.Tint = plainTint;
    }

    Vector3 PointAt(float stone, int inSide, int inArch, float distance, float z)
    {
        float fraction = Math.Min(stone, inArch + 2 * inSide - stone) / inSide;
        if (fraction < 1)
            return new((stone < inSide ? -1 : 1) * (HalfWidth + distance), float.Lerp(Bottom, SideTop, fraction), z);
        float angle = (stone - inSide) / inArch * PI;
        return new(-(HalfWidth + distance) * Cos(angle), SideTop + (Rise + distance) * Sin(angle), z);
    }
}
