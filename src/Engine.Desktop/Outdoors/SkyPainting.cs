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
    /// Fills what nothing else covers, so draw it after all that is solid. Near the ground it drowns in haze, as all that is far away does,
    /// and the glow of lamps hangs before it as it does before trees: otherwise every gap between them would show as a dark hole.
    /// </summary>
    public void Draw(Camera3D camera, Vector3 haze, (Vector4[] places, Vector3[] colours) lamps)
    {
        const float Degrees = 180 / PI, HazeFrom = 15, HazeFull = 5;
        const int Columns = 20, Rows = 14;
        Matrix4x4 view = Rlgl.GetMatrixModelview(), projection = Rlgl.GetMatrixProjection();
        Vector3 ahead = Vector3.Normalize(camera.Target - camera.Position);
        float high = camera.FovY, wide = 2 * Atan(1 / projection.M11) * Degrees;
        float left = Atan2(ahead.X, -ahead.Z) * Degrees - wide / 2, top = Asin(ahead.Y) * Degrees + high / 2;
        Vector3 right = Vector3.Normalize(Vector3.Cross(ahead, camera.Up)) / projection.M11, above = Vector3.Cross(Vector3.Normalize(right), ahead) / projection.M22;

        Rlgl.DrawRenderBatchActive();
        Rlgl.SetMatrixModelView(Matrix4x4.Identity);
        Rlgl.SetMatrixProjection(Matrix4x4.Identity);
        Rlgl.DisableDepthMask();
        float lowestSeen = Math.Clamp((top - HazeFull) / high, 0, 1) * Rows;   // further down, the haze hides all of it
        Rlgl.SetTexture(Picture.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Corner(0, 0, Color.White);
        Corner(0, lowestSeen, Color.White);
        Corner(Columns, lowestSeen, Color.White);
        Corner(Columns, 0, Color.White);
        Rlgl.End();
        Rlgl.SetTexture(0);

        BeginBlendMode(BlendMode.AlphaPremultiply);
        Span<Color> upper = stackalloc Color[Columns + 1], lower = stackalloc Color[Columns + 1];
        Fill(upper, 0);
        for (int row = 0; row < Rows; row++)
        {
            Fill(lower, row + 1);
            Rlgl.Begin(DrawMode.Quads);
            for (int column = 0; column < Columns; column++)
            {
                if (IsClear(upper[column]) && IsClear(upper[column + 1]) && IsClear(lower[column]) && IsClear(lower[column + 1]))
                    continue;
                Corner(column, row, upper[column]);
                Corner(column, row + 1, lower[column]);
                Corner(column + 1, row + 1, lower[column + 1]);
                Corner(column + 1, row, upper[column + 1]);
            }
            Rlgl.End();
            lower.CopyTo(upper);
        }
        EndBlendMode();
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthMask();
        Rlgl.SetMatrixModelView(view);
        Rlgl.SetMatrixProjection(projection);

        // What the haze hides, and what its glow adds to the rest.
        void Fill(Span<Color> colours, int row)
        {
            float up = top - high * row / Rows, hidden = Math.Clamp((HazeFrom - up) / (HazeFrom - HazeFull), 0, 1), thinness = 1 - 0.6f * SmoothStep(12, 42, up);
            Vector3 behind = Vector3.Lerp(Horizon, Zenith, SmoothStep(0, 38, up)), light = behind * behind * 0.6f;
            for (int column = 0; column <= Columns; column++)
            {
                Vector3 glow = thinness * GlowOf(lamps, camera.Position, Vector3.Normalize(ahead + right * (2f * column / Columns - 1) + above * (1 - 2f * row / Rows)));
                colours[column] = Colours.Solid(OnScreen(haze + glow) * hidden + (OnScreen(light + glow) - OnScreen(light)) * (1 - hidden), hidden);
            }
        }

        static bool IsClear(Color colour) => colour.A == 0 && Math.Max(colour.R, Math.Max(colour.G, colour.B)) < 2;

        void Corner(int column, float row, Color colour)
        {
            Rlgl.Color4ub(colour.R, colour.G, colour.B, colour.A);
            Rlgl.TexCoord2f((left + wide * column / Columns) / 360, (Highest - top + high * row / Rows) / (Highest - Lowest));
            Rlgl.Vertex3f(2f * column / Columns - 1, 1 - 2f * row / Rows, 1);
        }
    }

    /// <summary>As the shaders reckon it; see light.glsl.</summary>
    static Vector3 GlowOf((Vector4[] places, Vector3[] colours) lamps, Vector3 eye, Vector3 way)
    {
        const float Farthest = 120;
        Vector3 sum = default;
        for (int i = 0; i < lamps.places.Length; i++)
        {
            Vector3 toLight = lamps.places[i].AsVector3() - eye;
            float along = Vector3.Dot(toLight, way), near = 1 / Sqrt(Math.Max(toLight.LengthSquared() - along * along, 0.12f));
            sum += lamps.colours[i] * (lamps.places[i].W * near * (Angle((Farthest - along) * near) + Angle(along * near)));
        }
        return sum;

        static float Angle(float slope) => slope / Sqrt(1 + 0.43f * slope * slope);
    }

    /// <summary>As the shaders turn light into colour; see screen.glsl.</summary>
    static Vector3 OnScreen(Vector3 light)
    {
        Vector3 a = new(1.00493f, 1.00539f, 1.00627f), b = new(0.169735f, 0.198988f, 0.2939f), c = new(0.000752917f, 0.000970877f, 0.00170872f),
            d = new(0.192139f, 0.224946f, 0.327299f), e = new(0.0308997f, 0.0347086f, 0.0480848f), f = new(8.83441e-06f, 1.07403e-05f, 1.57608e-05f);
        return ((a * light + b) * light + c) * light / (((light + d) * light + e) * light + f);
    }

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
        int column = (int)(yaw * Width / 360), row = (int)(up * Height / (Highest - Lowest));   // a dot each, as fine as can be
        float star = Noise.Hash(column, row, 5) > 0.9988f ? 0.15f + 0.85f * Pow(Noise.Hash(column, row, 6), 3) : 0;
        float moon = SmoothStep(MoonRadius + 0.1f, MoonRadius - 0.1f, fromMoon) * (0.7f + 0.3f * Noise.Clouds(yaw * 0.75f, up * 0.75f, 2));
        return new Vector3(0.85f, 0.90f, 1) * Math.Max(star, moon) + new Vector3(0.10f, 0.13f, 0.18f) * Exp(-fromMoon / 6);
    }

    /// <summary>Rows of roofs that climb a hill, higher than the woods before them, towers on top, and who is still up.</summary>
    [MethodImpl(Fast)]
    Vector3 BehindTown(Vector3 colour, float aside, float up)
    {
        const int Rows = 5;
        const float HillTop = 17.5f, RowHeight = 2.9f, HouseWidth = 1.9f, TowerEvery = 4, WindowWidth = 0.28f, WindowHeight = 0.42f;
        colour += new Vector3(0.15f, 0.10f, 0.05f) * Exp(-Squared(aside / 17) - Squared((up - HillTop + 2) / 6));   // their lights in the rain
        for (int row = 0; row < Rows; row++)
        {
            float along = aside + row * 0.7f, hill = HillTop - RowHeight * row - Squared(aside / 7);
            int house = (int)Floor(along / HouseWidth), tower = (int)Floor(along / TowerEvery);
            float height = hill + 1.2f * Noise.Hash(house, row, 51) - 1.1f * Math.Abs(along - (house + 0.5f) * HouseWidth);
            float fromTower = Math.Abs(along - (tower + 0.3f + 0.4f * Noise.Hash(tower, 2, 51)) * TowerEvery);
            if (row == 0 && fromTower < 0.45f)
                height = hill + 2 + 1.6f * Noise.Hash(tower, 3, 51) - 4.4f * fromTower;
            if (up > height)
                continue;
            float below = hill - 0.9f - up;   // under the eaves
            int column = (int)Floor(along / WindowWidth), floor = (int)Floor(below / WindowHeight);
            bool isLit = below > 0 && floor % 2 == 0 && column % 2 == 0 && Noise.Hash(column, floor + 9 * row, 52) > 0.72f;
            colour = isLit ? new Vector3(1, 0.70f, 0.32f) * (0.35f + 0.6f * Noise.Hash(column, floor + 9 * row, 53))
                : Horizon * (0.34f + 0.07f * row + 0.12f * SmoothStep(0.2f, 1.6f, height - up));   // roofs are darker than walls, and haze lies lower down
        }
        return colour;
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
