namespace Engine.Desktop;

/// <summary>One picture of a figure: what it does, from where it is seen and how much of it.</summary>
sealed record Shot(FigureBody Body)
{
    public string Weapon { get; init; } = "";
    public string Clip { get; init; } = "idle";

    /// <summary>From 0 to 1, how far the clip is.</summary>
    public float Moment { get; init; } = 0.3f;

    /// <summary>Degrees that it is turned away from the one who looks.</summary>
    public float Turn { get; init; } = 20;

    /// <summary>In shares of the figure's height: the middle of the picture, and how much it shows from top to bottom.</summary>
    public float Middle { get; init; } = 0.5f;
    public float Extent { get; init; } = 1.25f;

    /// <summary>Behind the figure, as 0xRRGGBB.</summary>
    public int Ground { get; init; } = 0x2A2830;
}

/// <summary>Takes pictures of figures before a coloured ground, lit warm from the left and cold from behind.</summary>
sealed class FigureStudio
{
    const int Sharpness = 3;   // drawn so much larger, then shrunk: smooth edges

    static readonly Atmosphere Air = new() { Sky = new(0.075f, 0.085f, 0.11f), Ground = new(0.055f, 0.042f, 0.035f), FogDensity = 0.0001f };

    readonly FigurePainter painter = new();
    readonly Pose pose = new();

    /// <summary>The caller unloads the image.</summary>
    public Image Take(Shot shot, int width, int height)
    {
        FigureMesh mesh = FigureShelf.Find(shot.Body, shot.Weapon);
        pose.Clear();
        Motions.Get(shot.Body.Motions).Find(shot.Clip)?.AddTo(pose, shot.Moment);

        RenderTexture2D canvas = LoadRenderTexture(width * Sharpness, height * Sharpness);
        BeginTextureMode(canvas);
        ClearBackground(Color.Black);
        DrawRectangleGradientV(0, 0, canvas.Texture.Width, canvas.Texture.Height, Colours.Solid(shot.Ground), Colours.Solid(Colours.Rgb(shot.Ground) * 0.35f));
        Draw(shot, mesh);
        EndTextureMode();

        Image image = LoadImageFromTexture(canvas.Texture);
        UnloadRenderTexture(canvas);
        ImageFlipVertical(ref image);   // what is drawn into a texture stands on its head
        ImageResize(ref image, width, height);
        return image;
    }

    void Draw(Shot shot, FigureMesh mesh)
    {
        float size = mesh.Height, extent = size * shot.Extent, distance = extent * 3;
        Vector3 middle = new(0, size * shot.Middle, 0), eye = middle + new Vector3(0, extent * 0.12f, distance);
        BeginMode3D(new(eye, middle, Vector3.UnitY, 2 * Atan(extent / 2 / distance) * 180 / PI, CameraProjection.Perspective));
        painter.Begin(eye, Air, 1);

        // Lamps keep their place in the picture, however near it looks.
        Vector4 Lamp(float x, float y, float z) => new(middle + new Vector3(x, y, z) * extent, extent * 8);
        float strength = 1 + 0.175f * extent * extent * 3;
        painter.SetLamps([Lamp(-1.1f, 0.9f, 1.6f), Lamp(1.5f, 0.8f, -1.2f), Lamp(0.4f, 0.1f, 2.6f)],
            [new Vector3(1, 0.78f, 0.56f) * 2.6f * strength, new Vector3(0.34f, 0.54f, 1) * 2.8f * strength, new Vector3(1, 0.92f, 0.85f) * 0.35f * strength]);

        Matrix4x4 place = Matrix4x4.CreateRotationY(DegreesToRadians(180 + shot.Turn)) * Matrix4x4.CreateScale(1, 1, -1);
        painter.Draw(mesh, pose, place, Colour.White, 0);
        painter.End();
        EndMode3D();
    }
}
