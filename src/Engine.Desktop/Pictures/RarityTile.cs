namespace Engine.Desktop;

/// <summary>The ground of an inventory slot: dark, with a glow and a thin frame that show the rarity.</summary>
static class RarityTile
{
    const int Size = Mask.Size;
    const float CornerRadius = 22;

    static readonly float[] GlowByRarity = [0.10f, 0.16f, 0.26f, 0.42f, 0.40f, 0.40f, 0.40f, 0.40f, 0.40f];
    static readonly Vector3 DullGold = new(0.5f, 0.43f, 0.33f);

    public static Painting Paint(int rarity, int seed = 1)
    {
        bool isPlain = rarity < 2;
        Vector3 colour = Colours.Rgb(Palette.Rarity[rarity]);
        if (!isPlain)
            colour = Vector3.Lerp(colour, new(Vector3.Dot(colour, new(0.3f, 0.59f, 0.11f))), 0.25f);   // greyer

        return Painting.Paint((x, y) =>
        {
            float toEdge = ToEdge(x, y);
            Vector3 pixel = Ground(x, y, colour * GlowByRarity[rarity], seed);
            if (toEdge < 9)
                pixel = Vector3.Lerp(pixel * 0.3f, Frame(y, colour, isPlain), toEdge < 2.5f ? 0 : toEdge < 7 ? 1 : 0.15f);
            return new Vector4(Vector3.Clamp(pixel, Vector3.Zero, Vector3.One), 1) * Math.Clamp(toEdge, 0, 1);
        });
    }

    static float ToEdge(int x, int y)
    {
        Vector2 corner = Vector2.Abs(new Vector2(x, y) + new Vector2(0.5f - Size / 2f)) - new Vector2(Size / 2f - CornerRadius);
        float outside = Vector2.Max(corner, Vector2.Zero).Length() + Math.Min(Math.Max(corner.X, corner.Y), 0);
        return CornerRadius - 2 - outside;
    }

    static Vector3 Ground(int x, int y, Vector3 glow, int seed)
    {
        float right = x - Size / 2f + 0.5f, down = y - Size / 2f + 20.5f;
        float light = 1 - SmoothStep(0.05f, 0.72f, Sqrt(right * right + down * down) / Size);
        float clouds = Noise.Clouds(x * 0.03f, y * 0.03f, seed) * 0.5f + Noise.Hash(x / 2, y / 2, seed) * 0.12f;
        return new Vector3(0.062f, 0.055f, 0.066f) * (1 + clouds) + glow * light * (0.55f + clouds);
    }

    static Vector3 Frame(int y, Vector3 colour, bool isPlain) =>
        Vector3.Lerp(colour, DullGold, isPlain ? 0.6f : 0.15f) * (0.42f + 0.5f * (1 - y / (float)Size));
}
