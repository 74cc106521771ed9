using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// The sky of an outdoor scene: a gradient, streaks of cloud, and a glow round the sun or the moon. It goes all the way round without a
/// seam. Places in it are degrees: from north to the east, and up from the horizon.
/// </summary>
sealed record SkyPainting(Vector3 Horizon, Vector3 Zenith, Vector3 Cloud, Vector3 Glow)
{
    const MethodImplOptions Fast = MethodImplOptions.AggressiveOptimization;   // a million dots are painted at once
    const int Width = 2560, Height = 640;
    const float Lowest = -12, Highest = 78, MoonRadius = 2.6f;

    PlaceTexture? picture;
    PlaceTexture Picture => picture ??= new(Width, Height, isSeenFromAfar: false,
        () => KeptPixels.FindOrPaint($"sky {(uint)TextHash.Of(ToString()):x8}", Width * Height, Paint));

    /// <summary>It will be drawn soon.</summary>
    public void Begin() => Picture.Begin();

    /// <summary>Of the sun or the moon.</summary>
    public Vector2 GlowPlace { get; init; }
    public bool HasMoonAndStars { get; init; }
    public bool HasMountains { get; init; }

    /// <summary>Where the glow comes from.</summary>
    public bool HasTown { get; init; }

    /// <summary>
    /// Fills what nothing else covers, so draw it after all that is solid. Near the ground it drowns in haze, as all that is far away does.
    /// </summary>
    public void Draw(Camera3D camera, Vector3 haze)
    {
        const float Degrees = 180 / PI, HazeFrom = 15, HazeFull = 5;
        Matrix4x4 view = Rlgl.GetMatrixModelview(), projection = Rlgl.GetMatrixProjection();
        Vector3 ahead = Vector3.Normalize(camera.Target - camera.Position);
        float high = camera.FovY, wide = 2 * Atan(1 / projection.M11) * Degrees;
        float left = Atan2(ahead.X, -ahead.Z) * Degrees - wide / 2, top = Asin(ahead.Y) * Degrees + high / 2;
        Color full = Colours.Solid(OnScreen(haze)), none = full with { A = 0 };

        Rlgl.DrawRenderBatchActive();
        Rlgl.SetMatrixModelView(Matrix4x4.Identity);
        Rlgl.SetMatrixProjection(Matrix4x4.Identity);
        Rlgl.DisableDepthMask();
        Band(Picture.Texture.Id, top, HazeFull, Color.White, Color.White);
        Band(Rlgl.GetTextureIdDefault(), HazeFrom, HazeFull, none, full);
        Band(Rlgl.GetTextureIdDefault(), HazeFull, top - high, full, full);
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthMask();
        Rlgl.SetMatrixModelView(view);
        Rlgl.SetMatrixProjection(projection);

        // From one height above the horizon down to another, as far away as anything can be.
        void Band(uint texture, float from, float to, Color above, Color below)
        {
            (from, to) = (Math.Min(from, top), Math.Max(to, top - high));
            if (from <= to)
                return;
            Rlgl.SetTexture(texture);
            Rlgl.Begin(DrawMode.Quads);
            Corner(-1, from, above);
            Corner(-1, to, below);
            Corner(1, to, below);
            Corner(1, from, above);
            Rlgl.End();
            Rlgl.SetTexture(0);
        }

        void Corner(float side, float up, Color colour)
        {
            Rlgl.Color4ub(colour.R, colour.G, colour.B, colour.A);
            Rlgl.TexCoord2f((left + (side + 1) / 2 * wide) / 360, (Highest - up) / (Highest - Lowest));
            Rlgl.Vertex3f(side, (up - top) / high * 2 + 1, 1);
        }
    }

    /// <summary>As the shaders turn light into colour; see screen.glsl.</summary>
    static Vector3 OnScreen(Vector3 light) =>
        (((1.0164f * light + new Vector3(0.5048f)) * light + new Vector3(0.00404f)) * light)
        / (((light + new Vector3(0.5739f)) * light + new Vector3(0.08279f)) * light + new Vector3(3.11e-5f));

    Color[] Paint()
    {
        var pixels = new Color[Width * Height];
        OwnThreads.For(Height, [MethodImpl(Fast)] (y) =>
        {
            for (int x = 0; x < Width; x++)
                pixels[y * Width + x] = Colours.Solid(ColourAt(x * 360f / Width, Highest - y * (Highest - Lowest) / Height,
                    Noise.TilingClouds(x / (float)Width, y / (float)Height * 1.1f, 12, 17, 6)));
        });
        return pixels;
    }

    [MethodImpl(Fast)]
    Vector3 ColourAt(float yaw, float up, float cloudiness)
    {
        float aside = (yaw - GlowPlace.X + 540) % 360 - 180, above = up - GlowPlace.Y;
        float glow = Exp(-(Squared(aside / 62) * 2.5f + Squared(above / 46) * 6));
        float clouds = SmoothStep(0.46f, 0.78f, cloudiness) * SmoothStep(1, 12, up);

        Vector3 colour = Vector3.Lerp(Horizon, Zenith, SmoothStep(0, 38, up));
        if (HasMoonAndStars)
            colour += MoonAndStars(yaw, up, Sqrt(aside * aside + above * above));
        colour = Vector3.Lerp(colour, Cloud * (0.75f + 0.35f * glow), clouds * 0.65f) + Glow * glow * 0.42f;
        if (HasTown)
            colour = BehindTown(colour, aside, up);
        return HasMountains ? BehindMountains(colour, yaw, up) : colour;
    }

    static float Squared(float value) => value * value;

    [MethodImpl(Fast)]
    static Vector3 MoonAndStars(float yaw, float up, float fromMoon)
    {
        int column = (int)(yaw * Width / 720), row = (int)(up * 3.5f);
        float star = Noise.Hash(column, row, 5) > 0.9975f ? 0.3f + 0.6f * Noise.Hash(column, row, 6) : 0;
        float moon = SmoothStep(MoonRadius + 0.1f, MoonRadius - 0.1f, fromMoon) * (0.7f + 0.3f * Noise.Clouds(yaw * 0.75f, up * 0.75f, 2));
        return new Vector3(0.85f, 0.90f, 1) * Math.Max(star, moon) + new Vector3(0.10f, 0.13f, 0.18f) * Exp(-fromMoon / 6);
    }

    /// <summary>Roofs and towers on a hill, higher than the woods before them, and who is still up.</summary>
    [MethodImpl(Fast)]
    Vector3 BehindTown(Vector3 colour, float aside, float up)
    {
        const float HillTop = 17.5f, HouseWidth = 1.5f, TowerEvery = 4, WindowSize = 0.32f;
        int house = (int)Floor(aside / HouseWidth), tower = (int)Floor(aside / TowerEvery);
        float hill = HillTop - Squared(aside / 7);
        float roof = hill + 1.1f * Noise.Hash(house, 1, 51) - Math.Abs(aside - (house + 0.5f) * HouseWidth);
        float fromTower = Math.Abs(aside - (tower + 0.3f + 0.4f * Noise.Hash(tower, 2, 51)) * TowerEvery);
        float height = fromTower < 0.45f ? hill + 2 + 1.6f * Noise.Hash(tower, 3, 51) - 2.4f * fromTower : roof;
        if (up > height)
            return colour;
        int column = (int)Floor(aside / WindowSize), row = (int)Floor(up / WindowSize);
        bool isLit = up < height - 0.5f && Noise.Hash(column, row, 52) > 0.93f;
        return isLit ? new Vector3(1, 0.72f, 0.34f) * (0.6f + 0.4f * Noise.Hash(column, row, 53)) : Horizon * 0.8f;   // as grey as the farthest trees
    }

    /// <summary>Three ridges, each paler than the one in front of it.</summary>
    [MethodImpl(Fast)]
    Vector3 BehindMountains(Vector3 colour, float yaw, float up)
    {
        for (int ridge = 0; ridge < 3; ridge++)
        {
            float height = 9.5f - ridge * 3 + 13 * (Noise.TilingClouds(yaw / 360, ridge * 0.3f, 9, ridge + 4, 4) - 0.45f) * (1.3f - ridge * 0.25f);
            Vector3 rock = Vector3.Lerp(Zenith * 0.9f, Horizon * 0.78f, 0.50f - ridge * 0.14f + SmoothStep(height, height - 10, up) * 0.4f);
            colour = Vector3.Lerp(colour, rock, SmoothStep(height + 0.12f, height - 0.12f, up));
        }
        return colour;
    }
}
