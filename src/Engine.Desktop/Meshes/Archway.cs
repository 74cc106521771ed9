namespace Engine.Desktop;

/// <summary>An opening with an arch, seen from its middle: half its width, and from where to where its sides go up.</summary>
readonly record struct Archway(float HalfWidth, float Bottom, float Side, float Rise)
{
    public float TopAt(float x) => Side + Rise * Sqrt(Math.Max(0, 1 - x * x / (HalfWidth * HalfWidth)));

    public Archway Grown(float by) => this with { HalfWidth = HalfWidth + by, Rise = Rise + by };

    /// <summary>Lays stones round it: up the left side, over the arch and down the right side.</summary>
    /// <param name="section">Across them, from the wall to the innermost edge: outwards from the opening, and ahead.</param>
    public void AddStones(MeshBuilder mesh, int inSide, int inArch, (float outwards, float ahead)[] section)
    {
        Archway opening = this;
        Vector3 plainTint = mesh.Tint;
        for (int stone = 0; stone < inArch + 2 * inSide; stone++)
        {
            mesh.Tint = plainTint * (0.74f + 0.25f * Noise.Hash(stone, 3, 5));
            for (int edge = 0; edge + 1 < section.Length; edge++)
            {
                var (outer, inner) = (section[edge], section[edge + 1]);
                mesh.Sheet(inArch > 9 ? 2 : 1, 1,
                    (u, v) => opening.On(stone + u, inSide, inArch, float.Lerp(inner.outwards, outer.outwards, v), float.Lerp(inner.ahead, outer.ahead, v)),
                    (u, v) => new(edge * 0.13f + v * 0.11f, (stone + u) * 0.25f),   // a course of the stone for each
                    tone: (_, v) => Math.Clamp(1 + 0.8f * float.Lerp(inner.ahead, outer.ahead, v), 0.3f, 1));   // little light comes into a recess
            }
        }
        mesh.Tint = plainTint;
    }

    Vector3 On(float stone, int inSide, int inArch, float outwards, float ahead)
    {
        float up = Math.Min(stone, inArch + 2 * inSide - stone) / inSide;
        if (up < 1)
            return new((stone < inSide ? -1 : 1) * (HalfWidth + outwards), float.Lerp(Bottom, Side, up), ahead);
        float angle = (stone - inSide) / inArch * PI;
        return new(-(HalfWidth + outwards) * Cos(angle), Side + (Rise + outwards) * Sin(angle), ahead);
    }
}
