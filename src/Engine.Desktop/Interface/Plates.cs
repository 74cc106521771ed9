using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// Draws plates and caches their textures, one for each exact size, because a stretched edge would be visible. While a plate changes its size, its
/// last texture is stretched. A new one is painted as soon as the size stays the same.
/// </summary>
static class Plates
{
    sealed class ResizeState
    {
        public CachedTexture? Last;
        public Vector2 Size;
    }

    const long MinCachePixels = 8_000_000;

    static readonly TextureCache<(PlateStyle, int, int, int)> textures = new(MinCachePixels);
    static readonly ConditionalWeakTable<object, ResizeState> resizeStates = [];
    static Texture2D glow, softCorner, focusRing;

    /// <summary>White radial glow, to be tinted.</summary>
    public static Texture2D Glow => glow.Id != 0 ? glow : glow = Textures.Paint(128, 128, (x, y) =>
    {
        float radius = new Vector2(x - 63.5f, y - 63.5f).Length() / 64;
        return Color.White with { A = Colours.ToByte(Pow(Math.Max(0, 1 - radius), 1.6f)) };
    });

    /// <summary>Transparent at the upper left corner, opaque from a distance of the texture's width.</summary>
    public static Texture2D SoftCorner => softCorner.Id != 0 ? softCorner : softCorner = Textures.Paint(64, 64, (x, y) =>
        Color.White with { A = Colours.ToByte(Math.Min(1, new Vector2(x + 0.5f, y + 0.5f).Length() / 64)) });

    /// <summary>A small white frame whose middle can be stretched. One transparent pixel on both sides of its lines gives tilted frames smooth edges.</summary>
    public static Texture2D FocusRing(int thickness)
    {
        int size = 2 * (thickness + 3);
        if (focusRing.Width == size)
            return focusRing;
        UnloadTexture(focusRing);
        return focusRing = Textures.Paint(size, size, (x, y) =>
        {
            int toEdge = Math.Min(Math.Min(x, size - 1 - x), Math.Min(y, size - 1 - y));
            return Color.White with { A = (byte)(toEdge >= 1 && toEdge <= thickness ? 255 : 0) };
        });
    }

    /// <param name="scale">Window height divided by 720.</param>
    /// <param name="owner">Identifies the plate from frame to frame, if its size can change.</param>
    public static void Draw(PlateStyle style, Rectangle area, float scale, Color colour, object? owner = null)
    {
        if (area is not { Width: >= 2, Height: >= 2 })
            return;
        Texture2D texture = Find(style, (int)area.Width, (int)area.Height, scale, owner).Texture;
        DrawTexturePro(texture, new(0, 0, texture.Width, texture.Height), area.Inside(-Margin(style, scale)), default, 0, colour);
    }

    /// <summary>Pixels around a plate: its shadow, or at least one transparent pixel that gives tilted plates a smooth edge.</summary>
    static int Margin(PlateStyle style, float scale) => Math.Max(1, (int)Ceiling(style.ShadowWidth * scale));

    static CachedTexture Find(PlateStyle style, int width, int height, float scale, object? owner)
    {
        var key = (style, width, height, (int)(scale * 100));
        CachedTexture? texture = textures.Find(key);
        if (owner == null)
            return texture ?? textures.Add(key, Paint(style, width, height, scale));

        ResizeState resizeState = resizeStates.GetOrCreateValue(owner);
        bool isResizing = resizeState.Size != new Vector2(width, height);
        resizeState.Size = new(width, height);
        if (texture == null && isResizing && resizeState.Last is { IsUnloaded: false } last)
            return last;
        return resizeState.Last = texture ?? textures.Add(key, Paint(style, width, height, scale));
    }

    /// <summary>Four full pages always fit into the cache. Otherwise, pages on large screens would be painted again whenever they open.</summary>
    public static void BeginFrame()
    {
        textures.maxPixels = Math.Max(MinCachePixels, 4 * (long)(Screen.size.X * Screen.size.Y));
        textures.BeginFrame();
    }

    /// <summary>Generates the noise in the background while the window opens.</summary>
    public static void WarmUp() => Task.Run(() => CloudAt(default));

    // ---- Painting ----

    static Texture2D Paint(PlateStyle style, int width, int height, float scale)
    {
        int margin = Margin(style, scale);
        Vector2 size = new Vector2(width, height) / scale;
        float WholePixels(float length) => Ceiling(length * scale - 0.5f) / scale;
        style = style with { Outline = WholePixels(style.Outline), EdgeWidth = WholePixels(style.EdgeWidth) };
        Vector2 CentreOf(int x, int y) => new Vector2(x - margin + 0.5f, y - margin + 0.5f) / scale;
        return Textures.Paint(width + 2 * margin, height + 2 * margin,
            (x, y) => HasSlantedEdges(style, CentreOf(x, y), size)
                ? SmoothPixelAt(style, CentreOf(x, y), size, scale) : PixelAt(style, CentreOf(x, y), size, scale),
            style.CustomPixelAt == null ? null : (x, y) => SmoothPixelAt(style, CentreOf(x, y), size, scale));
    }

    /// <summary>True at round corners, diamonds, rubies and rivets. All other edges lie between two pixels.</summary>
    static bool HasSlantedEdges(PlateStyle style, Vector2 position, Vector2 size)
    {
        Vector2 toSide = Vector2.Min(position, size - position);
        return style.IsDiamond || style.HasRivets || Math.Max(toSide.X, toSide.Y) < style.CornerRadius
            || style.HasRubies && RubyDistance(toSide) < RubyRadius + 1;
    }

    /// <summary>Average of nine samples, so that slanted edges don't look like stairs.</summary>
    static Color SmoothPixelAt(PlateStyle style, Vector2 position, Vector2 size, float scale)
    {
        Vector4 sum = default;
        for (int sample = 0; sample < 9; sample++)
        {
            Color colour = PixelAt(style, position + new Vector2(sample % 3 - 1, sample / 3 - 1) / (3 * scale), size, scale);
            sum += new Vector4(colour.R, colour.G, colour.B, 1) * colour.A;
        }
        return Colours.ToColor(new Vector3(sum.X, sum.Y, sum.Z) / (255 * Math.Max(sum.W, 1)), sum.W / (9 * 255));
    }

    /// <summary>Fully optimized at its first call, because the first screen already has a million pixels.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static Color PixelAt(PlateStyle style, Vector2 position, Vector2 size, float scale)
    {
        if (style.CustomPixelAt is { } paint)
            return paint(position, size);
        Vector2 fromCentre = Vector2.Abs(position - size / 2);
        float toEdge = style.IsDiamond ? (size.X / 2 - fromCentre.X - fromCentre.Y) * 0.707f : EdgeDistance(style.CornerRadius, fromCentre, size / 2);
        if (toEdge > EdgeZone && style.HasPlainFill)   // most pixels of a page
            return ToColor(FillAt(style, position, size, toEdge), style.Opacity, style.ShadowWidth > 0 ? ShadowOpacity : 0);

        float shadow = style.ShadowWidth > 0 ? Pow(Math.Clamp(1 + Math.Min(toEdge, 0) / style.ShadowWidth, 0, 1), 2.2f) * ShadowOpacity : 0;
        float coverage = Math.Clamp(toEdge * scale, 0, 1) * style.Opacity;
        if (style.IsCloud)
            coverage *= SmoothStep(0, 0.4f, 1 - fromCentre.X * 2 / size.X) * SmoothStep(0, 0.65f, 1 - fromCentre.Y * 2 / size.Y);
        if (coverage <= 0)
            return Color.Black with { A = Colours.ToByte(shadow) };

        Vector3? ruby = style.HasRubies ? RubyAt(style, size / 2 - fromCentre, position.Y < size.Y / 2) : null;
        if (style.HasOnlyRubies && ruby == null)
            return Color.Blank;
        if (style.IsWindow && ruby == null && toEdge > style.EdgeWidth + 5)
            return Color.Black with { A = Colours.ToByte(0.75f * Pow(Math.Clamp(1 - toEdge / 46, 0, 1), 2)) };
        return ToColor(ruby ?? ColourAt(style, position, size, toEdge), coverage, shadow);
    }

    /// <summary>The plate's own shadow lies under its soft edge.</summary>
    static Color ToColor(Vector3 colour, float coverage, float shadow)
    {
        float alpha = coverage + shadow * (1 - coverage);
        return Colours.ToColor(colour * coverage / alpha, alpha);
    }

    public static float EdgeDistance(float cornerRadius, Vector2 fromCentre, Vector2 halfSize)
    {
        float radius = Math.Min(cornerRadius, Math.Min(halfSize.X, halfSize.Y));
        Vector2 toCorner = fromCentre - halfSize + new Vector2(radius);
        return radius - Vector2.Max(toCorner, Vector2.Zero).Length() - Math.Min(Math.Max(toCorner.X, toCorner.Y), 0);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static Vector3 ColourAt(PlateStyle style, Vector2 position, Vector2 size, float toEdge)
    {
        Vector3 gold = Colours.Rgb(style.EdgeLight);
        if (toEdge < style.Outline)
            return Vector3.Zero;
        if (toEdge < style.EdgeWidth)
        {
            float light = EdgeLight(position, size, (toEdge - style.Outline) / (style.EdgeWidth - style.Outline));
            return Vector3.Lerp(Colours.Rgb(style.EdgeDark) * (style.EdgeDark == style.EdgeLight ? 1 : 0.7f), gold, light) * (1 + CloudsAt(style, position) * 0.4f);
        }

        Vector3 fill = FillAt(style, position, size, toEdge);
        if (style.HasLightUpperHalf && position.Y < 0.48f * size.Y && toEdge > style.EdgeWidth + 1)
            fill *= 1.16f;

        if (style.HasRivets && DistanceToRivet(position, size) is < 5.5f and var rivetDistance)
            return rivetDistance > 4.3f ? Vector3.Zero : Vector3.Lerp(Colours.Rgb(0xA8A098), Colours.Rgb(0x3A3634), rivetDistance / 6 + 0.1f);

        float fromInnerEdge = toEdge - style.EdgeWidth;
        if (fromInnerEdge < 1.1f && style.EdgeWidth > 2)
            return fill * 0.25f;
        return style.HasInnerLine && fromInnerEdge is > 3 and < 4.1f ? Vector3.Lerp(fill, gold, 0.22f) : fill;
    }

    static Vector3 FillAt(PlateStyle style, Vector2 position, Vector2 size, float toEdge)
    {
        float clouds = CloudsAt(style, position);
        Vector3 fill = Vector3.Lerp(Colours.Rgb(style.Top), Colours.Rgb(style.Bottom), position.Y / size.Y)
            * (1 + (style.Grain?.Invoke((int)(position.X * 2), (int)(position.Y * 2), 3)
                ?? clouds * 0.55f + (Noise.Hash((int)(position.X * 1.5f), (int)(position.Y * 1.5f), 3) - 0.5f) * 0.16f));
        if (style.Glow is { } glow)
            fill += Colours.Rgb(glow) * (0.34f + clouds * 0.3f) * (1 - SmoothStep(0.1f, 0.75f, (position / size - new Vector2(0.5f, 0.45f)).Length()));
        return style.FadeWidth > 0 ? fill * (0.62f + 0.38f * SmoothStep(style.EdgeWidth, style.EdgeWidth + style.FadeWidth, toEdge)) : fill;
    }

    static float CloudsAt(PlateStyle style, Vector2 position) => (CloudAt(position) - 0.45f) * (style.IsPaper ? 0.22f : 1);

    /// <summary>Distance to the nearest rivet. There is one near each end, and the others are evenly spaced between them.</summary>
    static float DistanceToRivet(Vector2 position, Vector2 size)
    {
        const float EndMargin = 12, Spacing = 60;
        if (size.Y > size.X)
            (position, size) = (new(position.Y, position.X), new(size.Y, size.X));
        float length = size.X - 2 * EndMargin, step = length / Math.Max(1, Round(length / Spacing));
        float nearest = EndMargin + Round((position.X - EndMargin) / step) * step;
        return (position - new Vector2(Math.Clamp(nearest, EndMargin, size.X - EndMargin), size.Y / 2)).Length();
    }

    /// <summary>Light falls from above: the upper edge shines, the lower one lies in shadow.</summary>
    static float EdgeLight(Vector2 position, Vector2 size, float depth)
    {
        Vector2 toSide = Vector2.Min(position, size - position);
        if (toSide.Y < toSide.X)
            return position.Y < size.Y / 2 ? 1 - 0.45f * depth : 0.10f + 0.35f * depth;
        return position.X < size.X / 2 ? 0.75f - 0.3f * depth : 0.25f + 0.2f * depth;
    }

    /// <summary>A ruby in a gold diamond at each corner.</summary>
    static Vector3? RubyAt(PlateStyle style, Vector2 toSide, bool isUpper)
    {
        float lightY = isUpper ? toSide.Y : 19 - toSide.Y;   // light from above, at the lower corners too
        return RubyDistance(toSide) switch
        {
            < 4.6f => Vector3.Lerp(Colours.Rgb(0xD8402C), Colours.Rgb(0x4A0A0C), (toSide.X + lightY - 14) / 10),
            < 7.2f => Vector3.Lerp(Colours.Rgb(style.EdgeLight), Colours.Rgb(style.EdgeDark), (lightY - 4) / 11),
            < RubyRadius => Vector3.Zero,
            _ => null,
        };
    }

    const float RubyRadius = 8.5f;

    /// <summary>Width of the edge with its rubies and its thin inner line.</summary>
    const float EdgeZone = 20;

    const float ShadowOpacity = 0.62f;

    /// <summary>Distance from the centre of the nearest ruby, whose outline is a diamond.</summary>
    static float RubyDistance(Vector2 toSide) => Math.Abs(toSide.X - 9.5f) + Math.Abs(toSide.Y - 9.5f);

    // ---- Noise, generated once because a large page has a million pixels ----

    const int CloudSize = 512;
    static readonly Lazy<float[]> clouds = new(() =>
    {
        var noise = new float[CloudSize * CloudSize];
        Parallel.For(0, CloudSize, y =>
        {
            for (int x = 0; x < CloudSize; x++)
                noise[y * CloudSize + x] = Noise.TilingClouds(x / (float)CloudSize, y / (float)CloudSize, 18, 7, octaves: 3) / 0.875f;
        });
        return noise;
    });

    static float CloudAt(Vector2 position) => clouds.Value[((int)position.Y & (CloudSize - 1)) * CloudSize + ((int)position.X & (CloudSize - 1))];
}
