namespace Engine.Desktop;

/// <summary>Plates are painted for their exact size and kept, because a stretched edge would show.</summary>
static class Plates
{
    const float OutlineWidth = 1.2f;
    const int MostKept = 400;

    static readonly Dictionary<(PlateStyle, int, int, int), Texture2D> painted = [];

    /// <summary><paramref name="scale"/> is the height of the window in units of 720 pixels.</summary>
    public static Texture2D Get(PlateStyle style, int width, int height, float scale)
    {
        var key = (style, width, height, (int)(scale * 100));
        if (painted.TryGetValue(key, out Texture2D texture))
            return texture;
        if (painted.Count > MostKept)
            Forget();
        return painted[key] = Textures.Paint(width, height, (x, y) =>
            PixelAt(style, (x + 0.5f) / scale, (y + 0.5f) / scale, width / scale, height / scale));
    }

    static void Forget()
    {
        foreach (Texture2D texture in painted.Values)
            UnloadTexture(texture);
        painted.Clear();
    }

    static Color PixelAt(PlateStyle style, float x, float y, float width, float height)
    {
        Vector2 toCorner = Vector2.Abs(new Vector2(x - width / 2f, y - height / 2f)) - new Vector2(width, height) / 2 + new Vector2(style.CornerRadius);
        float outside = Vector2.Max(toCorner, Vector2.Zero).Length() + Math.Min(Math.Max(toCorner.X, toCorner.Y), 0);
        float toEdge = style.CornerRadius - outside;
        if (toEdge <= 0)
            return Color.Blank;

        if (style.HasRubies && RubyAt(style, Math.Min(x, width - x), Math.Min(y, height - y)) is { } ruby)
            return Colours.Solid(ruby, style.Opacity);

        bool isUpper = y < height / 2, isLeft = x < width / 2, isTopOrBottom = toCorner.Y > toCorner.X;
        float edgeLight = EdgeLight(isTopOrBottom, isUpper, isLeft, (toEdge - OutlineWidth) / (style.EdgeWidth - OutlineWidth));
        Vector3 colour = ColourAt(style, x, y, y / height, toEdge, edgeLight);
        return Colours.Solid(colour, style.Opacity * Math.Min(toEdge, 1));
    }

    /// <summary>Light falls from above: the upper edge shines, the lower one lies in shadow.</summary>
    static float EdgeLight(bool isTopOrBottom, bool isUpper, bool isLeft, float inwards) => (isTopOrBottom, isUpper, isLeft) switch
    {
        (true, true, _) => 1 - 0.45f * inwards,
        (true, false, _) => 0.10f + 0.35f * inwards,
        (false, _, true) => 0.75f - 0.3f * inwards,
        (false, _, false) => 0.25f + 0.2f * inwards,
    };

    static Vector3 ColourAt(PlateStyle style, float x, float y, float down, float toEdge, float edgeLight)
    {
        float clouds = Noise.Clouds(x * 0.035f, y * 0.035f, 7) - 0.45f;
        Vector3 gold = Colours.Rgb(style.EdgeLight);
        if (toEdge < OutlineWidth)
            return Vector3.Zero;
        if (toEdge < style.EdgeWidth)
            return Vector3.Lerp(Colours.Rgb(style.EdgeDark) * 0.7f, gold, edgeLight) * (1 + clouds * 0.4f);

        Vector3 fill = Vector3.Lerp(Colours.Rgb(style.Top), Colours.Rgb(style.Bottom), down)
            * (1 + clouds * 0.55f + (Noise.Hash((int)x, (int)y, 3) - 0.5f) * 0.10f);
        if (style.FadeWidth > 0)
            fill *= 0.62f + 0.38f * SmoothStep(style.EdgeWidth, style.EdgeWidth + style.FadeWidth, toEdge);
        if (style.HasLightUpperHalf && down < 0.48f && toEdge > style.EdgeWidth + 1)
            fill *= 1.16f;

        float inside = toEdge - style.EdgeWidth;
        if (inside < 1.1f)
            return fill * 0.25f;
        return style.HasInnerLine && inside is > 3 and < 4.1f ? Vector3.Lerp(fill, gold, 0.22f) : fill;
    }

    /// <summary>A ruby in a gold diamond; x and y count from the nearest corner.</summary>
    static Vector3? RubyAt(PlateStyle style, float x, float y) => (Math.Abs(x - 9.5f) + Math.Abs(y - 9.5f)) switch
    {
        < 4.6f => Vector3.Lerp(Colours.Rgb(0xD8402C), Colours.Rgb(0x4A0A0C), (x + y - 14) / 10),
        < 7.2f => Vector3.Lerp(Colours.Rgb(style.EdgeLight), Colours.Rgb(style.EdgeDark), (y - 4) / 11),
        < 8.5f => Vector3.Zero,
        _ => null,
    };
}
