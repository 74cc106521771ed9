namespace Engine.Desktop;

/// <summary>
/// Procedural picture of an old, open book with leather cover, golden corners, stacks of pages and a ribbon. Lengths are in canvas units.
/// </summary>
static class OpenBook
{
    const float UnitsPerPlatePixel = 1.5f;   // converts lengths of plates, which are pixels at a window height of 720
    const float ShadowWidth = 10, PageInset = 52, FoldedCorner = 112;

    static readonly Vector3 Leather = Colours.Rgb(0x4A1D16), Paper = Colours.Rgb(0xD6BC8E), Gold = Colours.Rgb(0xD8A85C);

    public static Color PixelAt(Vector2 position, Vector2 size)
    {
        (position, size) = (position * UnitsPerPlatePixel, size * UnitsPerPlatePixel);
        Vector2 fromCentre = Vector2.Abs(position - size / 2), toSide = size / 2 - fromCentre;
        float toEdge = Plates.EdgeDistance(20, fromCentre, size / 2 - new Vector2(ShadowWidth));
        if (toEdge <= 0)
            return Color.Black with { A = Colours.ToByte(0.55f * Pow(Math.Clamp(1 + toEdge / ShadowWidth, 0, 1), 2)) };

        float pageX = fromCentre.X / (size.X / 2 - PageInset);
        float fromTop = position.Y - PageTop(fromCentre.X), fromBottom = PageBottom(fromCentre.X, size) - position.Y;
        float stackDepth = Math.Max(Math.Max(pageX - 1, 0) * (size.X / 2 - PageInset) / 26,
            Math.Max(Math.Max(-fromTop, 0) / 6, Math.Max(-fromBottom, 0) / 17));
        Vector3 colour = stackDepth >= 1 ? LeatherAt(position, toSide, toEdge)
            : stackDepth > 0 ? Paper * (0.42f + 0.3f * Abs(Sin(stackDepth * 9 * PI)) + 0.1f * Noise.Soft(position.X / 30, position.Y / 30, 4))
            : PageAt(position, size, pageX, fromCentre, fromBottom);
        return Colours.ToColor(Ribbon(colour, position, size), Math.Clamp(toEdge, 0, 1));
    }

    // ---- Pages: curved at the fold in the middle, flat further out ----

    static float PageTop(float x) => 32 + 34 * Exp(-x / 60) + 8 * SmoothStep(300, 830, x);
    static float PageBottom(float x, Vector2 size) => size.Y - 58 + 30 * Exp(-x / 60) + 6 * SmoothStep(300, 830, x);

    static Vector3 PageAt(Vector2 position, Vector2 size, float pageX, Vector2 fromCentre, float fromBottom)
    {
        float fibres = 0.93f + 0.14f * Noise.Clouds(position.X / 90, position.Y / 90, 5) + 0.05f * (Noise.Soft(position.X / 2, position.Y / 3, 8) - 0.5f);
        float relativeY = (position.Y - size.Y * 0.45f) / (size.Y * 0.55f);
        float brightness = (1 - 0.45f * Exp(-pageX * pageX * 900) - 0.32f * Exp(-pageX * 11) - 0.2f * Pow(pageX, 7))
            * (1 - 0.24f * Pow(relativeY, 4));

        // A folded corner shows that the page can be turned.
        const float Slant = 0.34f, Shadow = 16;
        float toOuterEdge = size.X / 2 - PageInset - fromCentre.X, beyondFold = FoldedCorner - toOuterEdge - fromBottom;
        float fromFlap = Math.Max(toOuterEdge + Slant * fromBottom, fromBottom + Slant * toOuterEdge) - FoldedCorner;
        if (beyondFold > 0)
            brightness *= 0.66f + 0.2f * SmoothStep(0, 50, beyondFold);   // the next page, in the shadow of this one
        else if (fromFlap < 0)
            brightness = fromFlap > -1.5f ? 0.6f : 1.12f + 0.3f * Math.Max(beyondFold, -FoldedCorner / 2) / FoldedCorner;
        else if (fromFlap < Shadow)
            brightness *= 0.7f + 0.3f * fromFlap / Shadow;
        return Paper * fibres * brightness;
    }

    // ---- Cover and ribbon ----

    static Vector3 LeatherAt(Vector2 position, Vector2 toSide, float toEdge)
    {
        Vector2 corner = toSide - new Vector2(ShadowWidth);
        float cornerDepth = 118 - corner.X - corner.Y - 0.014f * corner.X * corner.Y;
        if (cornerDepth > 0)
            return cornerDepth < 3 || toEdge < 3 ? Gold * 0.25f
                : Gold * (0.55f + 0.4f * Noise.Soft(position.X / 40, position.Y / 24, 2) + (cornerDepth < 8 ? 0.25f : 0));
        Vector3 colour = Leather * (0.7f + 0.6f * Noise.Clouds(position.X / 14, position.Y / 14, 3));
        return toEdge is > 14 and < 16 ? Vector3.Lerp(colour, Gold, 0.6f) : toEdge < 2 ? colour * 0.4f : colour;
    }

    static Vector3 Ribbon(Vector3 background, Vector2 position, Vector2 size)
    {
        float offsetX = position.X - size.X / 2 - 17 - 7 * Sin(position.Y / size.Y * 5), end = size.Y - 16 - Math.Abs(offsetX) * 1.2f;
        if (position.Y < PageTop(Abs(position.X - size.X / 2)) - 6 || position.Y > end || Abs(offsetX) > 17)
            return background;
        return Abs(offsetX) > 11 ? background * (0.6f + 0.4f * (Abs(offsetX) - 11) / 6) : Colours.Rgb(0x8E281C) * (0.8f + 0.35f * Cos(offsetX / 5));
    }
}
