namespace Engine.Desktop;

/// <summary>The picture behind an outdoor scene: a gradient, streaks of cloud and a glow round the sun or the moon.</summary>
sealed record SkyPainting(Vector3 Horizon, Vector3 Zenith, Vector3 Cloud, Vector3 Glow)
{
    const float MoonRadius = 24;

    public Vector2 GlowPlace { get; init; } = new(240, 300);
    public bool HasMoonAndStars { get; init; }
    public bool HasMountains { get; init; }

    public Texture2D Paint() => Textures.Paint(1280, 720, (x, y) =>
        Colours.Solid(ColourAt(x, y, Noise.TilingClouds(x / 1280f * 1.1f, y / 720f * 3.2f, 3, 17, 6))));

    /// <summary>All round the horizon, without a seam.</summary>
    public Texture2D PaintPanorama()
    {
        const int Width = 2560;
        const float Stretch = 1.92f;   // a window shows about a quarter of it
        const float Around = Width * Stretch;
        Texture2D texture = Textures.Paint(Width, 720, (x, y) =>
        {
            float fromGlow = (x * Stretch - GlowPlace.X + Around * 1.5f) % Around - Around / 2;
            return Colours.Solid(ColourAt(GlowPlace.X + fromGlow, y, Noise.TilingClouds(x / (float)Width, y / 720f * 0.8f, 12, 17, 6)));
        });
        SetTextureWrap(texture, TextureWrap.Repeat);
        return texture;
    }

    Vector3 ColourAt(float x, int y, float cloudiness)
    {
        float up = 1 - y / 470f;
        Vector2 fromGlow = new Vector2(x, y) - GlowPlace;
        float glow = Exp(-(Squared(fromGlow.X / 900) * 2.5f + Squared(fromGlow.Y / 620) * 6));
        float clouds = SmoothStep(0.46f, 0.78f, cloudiness) * SmoothStep(0.02f, 0.3f, up);

        Vector3 colour = Vector3.Lerp(Horizon, Zenith, SmoothStep(0, 0.95f, up));
        if (HasMoonAndStars)
            colour += MoonAndStars((int)x, y, fromGlow.Length());
        colour = Vector3.Lerp(colour, Cloud * (0.75f + 0.35f * glow), clouds * 0.65f) + Glow * glow * 0.42f;
        return HasMountains ? BehindMountains(colour, x, y) : colour;
    }

    /// <summary>Three ridges, each paler than the one before it.</summary>
    Vector3 BehindMountains(Vector3 colour, float x, int y)
    {
        for (int ridge = 0; ridge < 3; ridge++)
        {
            float height = 330 + ridge * 34 - 105 * (Noise.Clouds(x * 0.0045f + ridge * 7 + 3, ridge + 2.5f, 4) - 0.3f) * (1.3f - ridge * 0.25f);
            Vector3 rock = Vector3.Lerp(Zenith * 0.9f, Horizon * 0.75f, 0.45f - ridge * 0.16f + SmoothStep(height, height + 110, y) * 0.35f);
            colour = Vector3.Lerp(colour, rock, SmoothStep(height - 1, height + 1, y));
        }
        return colour;
    }

    static float Squared(float value) => value * value;

    static Vector3 MoonAndStars(int x, int y, float fromMoon)
    {
        float star = Noise.Hash(x / 2, y / 2, 5) > 0.9985f ? 0.3f + 0.6f * Noise.Hash(x / 2, y / 2, 6) : 0;
        float moon = SmoothStep(MoonRadius + 1, MoonRadius - 1, fromMoon) * (0.7f + 0.3f * Noise.Clouds(x * 0.08f, y * 0.08f, 2));
        return new Vector3(0.85f, 0.90f, 1) * Math.Max(star, moon) + new Vector3(0.10f, 0.13f, 0.18f) * Exp(-fromMoon / 60);
    }
}
