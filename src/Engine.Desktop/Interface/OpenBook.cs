namespace Engine.Desktop;

/// <summary>
/// Procedural picture of an old, open book with leather cover, golden corners, stacks of pages and a ribbon. Lengths are in canvas units.
/// </summary>
static class OpenBook
{
    const float Unit = 1.5f;   // converts lengths of plates, which are pixels at a window height of 720
    const float Cover = 10, Board = 52, FoldedCorner = 112;

    static readonly Vector3 Leather = Colours.Rgb(0x4A1D16), Paper = Colours.Rgb(0xD6BC8E), Gold = Colours.Rgb(0xD8A85C);

    public static Color PixelAt(Vector2 position, Vector2 size)
    {
        (position, size) = (position * Unit, size * Unit);
        Vector2 fromMiddle = Vector2.Abs(position - size / 2), toSide = size / 2 - fromMiddle;
        float toEdge = Plates.ToRoundEdge(20, fromMiddle, size / 2 - new Vector2(Cover));
        if (toEdge <= 0)
            return Color.Black with { A = Colours.ToByte(0.55f * Pow(Math.Clamp(1 + toEdge / Cover, 0, 1), 2)) };

        float across = fromMiddle.X / (size.X / 2 - Board), up = position.Y - Upper(fromMiddle.X), down = Lower(fromMiddle.X, size) - position.Y;
        float inPile = Math.Max(Math.Max(across - 1, 0) * (size.X / 2 - Board) / 26, Math.Max(Math.Max(-up, 0) / 6, Math.Max(-down, 0) / 17));
        Vector3 colour = inPile >= 1 ? LeatherAt(position, toSide, toEdge)
            : inPile > 0 ? Paper * (0.42f + 0.3f * Abs(Sin(inPile * 9 * PI)) + 0.1f * Noise.Soft(position.X / 30, position.Y / 30, 4))
            : PageAt(position, size, across, fromMiddle, down);
        return Colours.Solid(Ribbon(colour, position, size), Math.Clamp(toEdge, 0, 1));
    }

    // ---- Pages: curved at the fold in the middle, flat further out ----

    static float Upper(float x) => 32 + 34 * Exp(-x / 60) + 8 * SmoothStep(300, 830, x);
    static float Lower(float x, Vector2 size) => size.Y - 58 + 30 * Exp(-x / 60) + 6 * SmoothStep(300, 830, x);

    static Vector3 PageAt(Vector2 position, Vector2 size, float across, Vector2 fromMiddle, float down)
    {
        float fibres = 0.93f + 0.14f * Noise.Clouds(position.X / 90, position.Y / 90, 5) + 0.05f * (Noise.Soft(position.X / 2, position.Y / 3, 8) - 0.5f);
        float high = (position.Y - size.Y * 0.45f) / (size.Y * 0.55f);
        float light = (1 - 0.45f * Exp(-across * across * 900) - 0.32f * Exp(-across * 11) - 0.2f * Pow(across, 7)) * (1 - 0.24f * Pow(high, 4));

        // A folded corner shows that the page can be turned.
        const float Slant = 0.34f, Shadow = 16;
        float outwards = size.X / 2 - Board - fromMiddle.X, beyondFold = FoldedCorner - outwards - down;
        float fromFlap = Math.Max(outwards + Slant * down, down + Slant * outwards) - FoldedCorner;
        if (beyondFold > 0)
            light *= 0.66f + 0.2f * SmoothStep(0, 50, beyondFold);   // the next page, in the shadow of this one
        else if (fromFlap < 0)
            light = fromFlap > -1.5f ? 0.6f : 1.12f + 0.3f * Math.Max(beyondFold, -FoldedCorner / 2) / FoldedCorner;
        else if (fromFlap < Shadow)
            light *= 0.7f + 0.3f * fromFlap / Shadow;
        return Paper * fibres * light;
    }

    // ---- Cover and ribbon ----

    static Vector3 LeatherAt(Vector2 position, Vector2 toSide, float toEdge)
    {
        Vector2 corner = toSide - new Vector2(Cover);
        float fitting = 118 - corner.X - corner.Y - 0.014f * corner.X * corner.Y;
        if (fitting > 0)
            return fitting < 3 || toEdge < 3 ? Gold * 0.25f
                : Gold * (0.55f + 0.4f * Noise.Soft(position.X / 40, position.Y / 24, 2) + (fitting < 8 ? 0.25f : 0));
        Vector3 colour = Leather * (0.7f + 0.6f * Noise.Clouds(position.X / 14, position.Y / 14, 3));
        return toEdge is > 14 and < 16 ? Vector3.Lerp(colour, Gold, 0.6f) : toEdge < 2 ? colour * 0.4f : colour;
    }

    static Vector3 Ribbon(Vector3 below, Vector2 position, Vector2 size)
    {
        float aside = position.X - size.X / 2 - 17 - 7 * Sin(position.Y / size.Y * 5), end = size.Y - 16 - Math.Abs(aside) * 1.2f;
        if (position.Y < 54 || position.Y > end || Abs(aside) > 17)
            return below;
        return Abs(aside) > 11 ? below * (0.6f + 0.4f * (Abs(aside) - 11) / 6) : Colours.Rgb(0x8E281C) * (0.8f + 0.35f * Cos(aside / 5));
    }
}
