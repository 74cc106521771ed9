using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// Sky texture of an outdoor scene: a gradient, clouds, and a glow around the sun or the moon. It wraps around without a seam. Positions are in
/// degrees: clockwise from north, and up from the horizon.
/// </summary>
sealed record Skybox(Vector3 Horizon, Vector3 Zenith, Vector3 Cloud, Vector3 Glow)
{
    const MethodImplOptions Fast = MethodImplOptions.AggressiveOptimization;   // called for more than a million pixels
    const int Width = 2560, Height = 640;
    const float MinElevation = -12, MaxElevation = 78, MoonRadius = 2.6f;

    /// <summary>Centre and radius of the dark plains, in multiples of the moon's radius.</summary>
    static readonly Vector3[] moonPlains =
        [new(-0.36f, 0.36f, 0.36f), new(0.16f, 0.42f, 0.24f), new(0.42f, 0.12f, 0.24f), new(-0.50f, -0.14f, 0.26f), new(0.20f, -0.42f, 0.12f)];

    LevelTexture? picture;
    LevelTexture Picture => picture ??= new(Width, Height, hasMipmaps: false,
        () => TextureDiskCache.FindOrPaint($"sky {(uint)TextHash.Of(ToString()):x8}", Width * Height, Paint));

    /// <summary>Starts to load or paint the texture in the background.</summary>
    public void BeginLoading() => Picture.BeginLoading();

    /// <summary>Position of the sun or the moon.</summary>
    public Vector2 GlowPosition { get; init; }
    public bool HasMoonAndStars { get; init; }
    public bool HasMountains { get; init; }

    /// <summary>Draws a town on a hill where the glow is.</summary>
    public bool HasTown { get; init; }

    /// <summary>Covers the whole view, with many vertices because the glow of lamps is computed for each of them.</summary>
    static readonly Lazy<VertexBuffer> fullScreenMesh = new(() =>
    {
        var sheet = new MeshBuilder();
        sheet.Sheet(20, 14, (u, v) => new(2 * u - 1, 2 * v - 1, 0), (u, v) => new(u, v));
        MeshData built = sheet.Build();
        return new(built.Vertices, built.Indices);
    });

    /// <summary>
    /// Fills every pixel that nothing else covers, so call it after all solid objects are drawn. Fog hides the sky near the horizon, and the glow of
    /// lamps lies in front of it as in front of trees; without that, gaps between trees would look like dark holes.
    /// </summary>
    /// <param name="shader">The "sky" shader, already active.</param>
    public void Draw(Camera3D camera, ShaderProgram shader)
    {
        const float Degrees = 180 / PI;
        Matrix4x4 projection = Rlgl.GetMatrixProjection();
        Vector3 forward = Vector3.Normalize(camera.Target - camera.Position), right = Vector3.Normalize(Vector3.Cross(forward, camera.Up));
        shader.Set("forward", forward);
        shader.Set("right", right / projection.M11);
        shader.Set("up", Vector3.Cross(right, forward) / projection.M22);
        shader.Set("centre", new Vector2(Atan2(forward.X, -forward.Z), Asin(forward.Y)) * Degrees);
        shader.Set("size", new Vector2(2 * Atan(1 / projection.M11) * Degrees, camera.FovY));
        shader.Set("elevations", new Vector2(MinElevation, MaxElevation));
        shader.Set("horizon", Horizon);
        shader.Set("zenith", Zenith);
        Rlgl.EnableTexture(Picture.Texture.Id);
        Rlgl.DisableDepthMask();
        fullScreenMesh.Value.Draw();
        Rlgl.EnableDepthMask();
    }

    Color[] Paint()
    {
        var pixels = new Color[Width * Height];
        DedicatedThreads.For(Height, [MethodImpl(Fast)] (y) =>
        {
            for (int x = 0; x < Width; x++)
                pixels[y * Width + x] = Colours.ToColor(ColourAt(x * 360f / Width, MaxElevation - y * (MaxElevation - MinElevation) / Height,
                    Noise.TilingClouds(x / (float)Width, y / (float)Height * 1.1f, 12, 17, 6)));
        });
        return pixels;
    }

    [MethodImpl(Fast)]
    Vector3 ColourAt(float yaw, float elevation, float cloudiness)
    {
        float yawOffset = (yaw - GlowPosition.X + 540) % 360 - 180, elevationOffset = elevation - GlowPosition.Y;
        float glow = Exp(-(Squared(yawOffset / 62) * 2.5f + Squared(elevationOffset / 46) * 6));
        float clouds = SmoothStep(0.46f, 0.78f, cloudiness) * SmoothStep(1, 12, elevation);

        Vector3 colour = Vector3.Lerp(Horizon, Zenith, SmoothStep(0, 38, elevation));
        if (HasMoonAndStars)
            colour += Stars(yaw, elevation)
                + new Vector3(0.10f, 0.13f, 0.18f) * Exp(-Sqrt(yawOffset * yawOffset + elevationOffset * elevationOffset) / 6);
        colour = Vector3.Lerp(colour, Cloud * (0.75f + 0.35f * glow), clouds * 0.65f) + Glow * glow * 0.42f;
        if (HasMoonAndStars)
            colour = AddMoon(colour, yawOffset / MoonRadius, elevationOffset / MoonRadius, clouds * 0.65f);
        if (HasTown)
            colour = AddTown(colour, yawOffset, elevation);
        return HasMountains ? AddMountains(colour, yaw, elevation) : colour;
    }

    static float Squared(float value) => value * value;

    [MethodImpl(Fast)]
    static Vector3 Stars(float yaw, float elevation)
    {
        int column = (int)(yaw * Width / 360), row = (int)(elevation * Height / (MaxElevation - MinElevation));   // a star covers one pixel
        return Noise.Hash(column, row, 5) > 0.9988f ? new Vector3(0.85f, 0.90f, 1) * (0.15f + 0.85f * Pow(Noise.Hash(column, row, 6), 3)) : default;
    }

    /// <summary>The moon with its dark plains. It covers the glow around it, which would make them too pale.</summary>
    /// <param name="x">Position in multiples of the moon's radius, from its centre.</param>
    [MethodImpl(Fast)]
    static Vector3 AddMoon(Vector3 colour, float x, float y, float clouds)
    {
        float distance = Sqrt(x * x + y * y);
        if (distance > 1.04f)
            return colour;
        float edgeNoise = 0.5f * (Noise.Clouds(x * 2.5f + 40, y * 2.5f + 40, 3) - 0.5f), plains = 0;
        foreach (Vector3 plain in moonPlains)
            plains = Math.Max(plains, SmoothStep(0.16f, -0.16f, Sqrt(Squared(x - plain.X) + Squared(y - plain.Y)) - plain.Z + edgeNoise));
        float light = (1 - 0.26f * plains) * (1 - 0.12f * distance * distance * distance);
        return Vector3.Lerp(colour, new Vector3(1, 0.99f, 0.94f) * light, SmoothStep(1.04f, 0.96f, distance) * (1 - clouds));
    }

    /// <summary>Silhouette of a town: rows of roofs up a hill, towers at the top, and some lit windows.</summary>
    [MethodImpl(Fast)]
    Vector3 AddTown(Vector3 colour, float yawOffset, float elevation)
    {
        const int Rows = 5;
        const float HillTop = 17.5f, RowHeight = 2.9f, HouseWidth = 1.9f, TowerEvery = 4, WindowWidth = 0.28f, WindowHeight = 0.42f;
        static float HillHeight(int row, float yawOffset) => HillTop - RowHeight * row - Squared(yawOffset / 7);
        // Glow of the town in the rain.
        colour += new Vector3(0.15f, 0.10f, 0.05f) * Exp(-Squared(yawOffset / 17) - Squared((elevation - HillTop + 2) / 6));
        for (int row = 0; row < Rows; row++)
        {
            float rowOffset = row * 0.7f, position = yawOffset + rowOffset, hill = HillHeight(row, yawOffset), softEdge = 0.12f;
            int house = (int)Floor(position / HouseWidth), tower = (int)Floor(position / TowerEvery);
            float height = hill + 1.2f * Noise.Hash(house, row, 51) - 1.1f * Math.Abs(position - (house + 0.5f) * HouseWidth);
            float towerDistance = Math.Abs(position - (tower + 0.3f + 0.4f * Noise.Hash(tower, 2, 51)) * TowerEvery);
            if (row == 0 && towerDistance < 0.45f)
                (height, softEdge) = (hill + 2 + 1.6f * Noise.Hash(tower, 3, 51) - 4.4f * towerDistance, 0.5f);   // steep edges need more
            float coverage = SmoothStep(height + softEdge, height - softEdge, elevation);
            if (coverage == 0)
                continue;
            int column = (int)Floor(position / WindowWidth);
            float below = HillHeight(row, (column + 0.5f) * WindowWidth - rowOffset) - 0.9f - elevation;   // degrees below the eaves
            int floor = (int)Floor(below / WindowHeight);
            bool isLit = below > 0 && floor % 2 == 0 && column % 2 == 0 && Noise.Hash(column, floor + 9 * row, 52) > 0.72f;
            Vector3 facade = isLit ? new Vector3(1, 0.70f, 0.32f) * (0.35f + 0.6f * Noise.Hash(column, floor + 9 * row, 53))
                // Walls are lighter than roofs because of fog.
                : Horizon * (0.34f + 0.07f * row + 0.12f * SmoothStep(0.2f, 1.6f, height - elevation));
            colour = Vector3.Lerp(colour, facade, coverage);
        }
        return colour;
    }

    /// <summary>Three mountain ridges, each paler than the one in front of it.</summary>
    [MethodImpl(Fast)]
    Vector3 AddMountains(Vector3 colour, float yaw, float elevation)
    {
        for (int ridge = 0; ridge < 3; ridge++)
        {
            float height = 9.5f - ridge * 3 + 13 * (Noise.TilingClouds(yaw / 360, ridge * 0.3f, 9, ridge + 4, 4) - 0.45f) * (1.3f - ridge * 0.25f);
            Vector3 rock = Vector3.Lerp(Zenith * 0.9f, Horizon * 0.78f, 0.50f - ridge * 0.14f + SmoothStep(height, height - 10, elevation) * 0.4f);
            colour = Vector3.Lerp(colour, rock, SmoothStep(height + 0.12f, height - 0.12f, elevation));
        }
        return colour;
    }
}
