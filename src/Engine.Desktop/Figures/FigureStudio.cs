namespace Engine.Desktop;

/// <summary>Settings for one picture of a figure: pose, camera and background.</summary>
sealed record Shot(FigureDefinition Definition)
{
    public string Clip { get; init; } = "idle";

    /// <summary>Items in its hands, such as "sword shield". If empty, those of the figure.</summary>
    public string Weapon { get; init; } = "";

    /// <summary>Leaves out what the right hand holds. Otherwise, portraits would show a part of it at their edge.</summary>
    public bool HidesWeapon { get; init; }

    /// <summary>Position in the clip, from 0 to 1.</summary>
    public float ClipTime { get; init; } = 0.3f;

    /// <summary>Rotation away from the camera, in degrees.</summary>
    public float Yaw { get; init; } = 20;

    /// <summary>Centre of the picture. Like <see cref="Extent"/>, the visible height, in hundredths of the figure's height.</summary>
    public Vector3 Centre { get; init; } = new(0, 50, 0);
    public float Extent { get; init; } = 125;

    /// <summary>Background colour as 0xRRGGBB, or null for a transparent background.</summary>
    public int? Background { get; init; } = 0x2A2830;
}

/// <summary>Renders pictures of figures, with warm light from the left and cold light from behind.</summary>
sealed class FigureStudio
{
    const int Supersampling = 3;   // for smooth edges

    static readonly Atmosphere StudioAtmosphere =
        new() { Sky = new(0.075f, 0.085f, 0.11f), Ground = new(0.055f, 0.042f, 0.035f), FogDensity = 0.0001f };

    readonly FigurePainter painter = new();
    readonly Pose pose = new();

    /// <summary>Renders the head, or what the figure's "portrait" line names, on its background colour. The caller unloads the image.</summary>
    public Image RenderHead(FigureDefinition definition, int size)
    {
        ArtLine? line = definition.Lines.LastOrDefault(line => line.Key == "portrait");
        string boneName = line?.Word(1) ?? "head";
        float[] framing = line == null ? [0, 5.8f, 0, 21.5f] : [.. line.Word(2).Split(',').Select(line.ToNumber), line.Number(3)];
        int background = Convert.ToInt32(definition.Lines.LastOrDefault(line => line.Key == "ground")?.Word(1) ?? "3A3230", 16);

        var shot = new Shot(definition) { HidesWeapon = true, Yaw = 16, Extent = framing[3], Background = background };
        return Render(shot with { Centre = PositionOf(shot, boneName, new(framing[0], framing[1], framing[2])) }, size, size);
    }

    /// <param name="extent">
    /// Visible height, in hundredths of the figure's height. Horns and scythes need 132, and a "whole" line of the figure can increase it.
    /// </param>
    public Image RenderWhole(FigureDefinition definition, string weapon, int size, float extent = 112)
    {
        extent = Math.Max(extent, definition.Lines.LastOrDefault(line => line.Key == "whole")?.Number(1) ?? 0);
        return Render(new(definition) { Weapon = weapon, Background = null, Extent = extent, Centre = new(0, extent / 2 - 5, 0) }, size, size);
    }

    Vector3 PositionOf(Shot shot, string boneName, Vector3 point)
    {
        FigureMesh mesh = MeshOf(shot);
        Skeleton skeleton = mesh.Skeleton;
        int bone = skeleton.Find(boneName);
        if (bone < 0)
            throw new FormatException(
                $"The figure '{shot.Definition.Name}' has no bone '{boneName}' for its portrait. Write a line such as: portrait head 0,5,0 25.");
        SetPose(shot);
        var skinMatrices = new Matrix4x4[skeleton.Bones.Count];
        mesh.CalculateSkinMatrices(pose, skinMatrices);
        return Vector3.Transform(Vector3.Transform(point, skeleton.BindPose[bone]), skinMatrices[bone] * FacingCamera(shot));
    }

    static FigureMesh MeshOf(Shot shot) => FigureCache.Find(shot.Definition, shot.Weapon, FigureDetail.Portrait)
        ?? throw new FormatException($"The figure '{shot.Definition.Name}' can't be drawn. The log has the reason.");

    void SetPose(Shot shot)
    {
        pose.Clear();
        AnimationSet.Get(shot.Definition.Motions).Find(shot.Definition.Clips.GetValueOrDefault(shot.Clip, shot.Clip))?.AddTo(pose, shot.ClipTime);
    }

    /// <summary>Turns the figure towards the camera, which is at positive z.</summary>
    static Matrix4x4 FacingCamera(Shot shot) => Matrix4x4.CreateRotationY(float.DegreesToRadians(180 + shot.Yaw)) * Matrix4x4.CreateScale(1, 1, -1);

    public Image Render(Shot shot, int width, int height)
    {
        FigureMesh mesh = MeshOf(shot);
        SetPose(shot);
        RenderTexture2D canvas = LoadRenderTexture(width * Supersampling, height * Supersampling);
        BeginTextureMode(canvas);
        ClearBackground(Color.Blank);
        if (shot.Background is { } background)
        {
            DrawRectangleGradientV(0, 0, canvas.Texture.Width, canvas.Texture.Height, Colours.ToColor(background),
                Colours.ToColor(Colours.Rgb(background) * 0.3f));
            DrawCircleGradient(canvas.Texture.Width * 2 / 5, canvas.Texture.Height * 2 / 5, canvas.Texture.Height * 0.55f,
                new(255, 220, 170, 46), Color.Blank);
        }
        Draw(shot, mesh);
        EndTextureMode();

        Image image = canvas.ToImage(width, height);
        UnloadRenderTexture(canvas);
        return image;
    }

    void Draw(Shot shot, FigureMesh mesh)
    {
        float metres = mesh.Height / 100, extent = shot.Extent * metres, distance = extent * 3;
        Vector3 centre = shot.Centre * metres, eye = centre + new Vector3(0, extent * 0.12f, distance);
        BeginMode3D(new(eye, centre, Vector3.UnitY, float.RadiansToDegrees(2 * Atan(extent / 2 / distance)), CameraProjection.Perspective));
        painter.Begin(eye, StudioAtmosphere, 1);

        // Lights are placed relative to the visible area, so that all pictures are lit alike.
        Vector4 Lamp(float x, float y, float z) => new(centre + new Vector3(x, y, z) * extent, extent * 8);
        float strength = 1 + 0.175f * extent * extent * 3;
        painter.SetLamps([Lamp(-1.2f, 1.0f, 1.6f), Lamp(1.2f, 0.8f, -2.4f), Lamp(0.9f, 0.1f, 2.4f)],
            [
                new Vector3(1, 0.86f, 0.72f) * 1.12f * strength,
                new Vector3(0.36f, 0.56f, 1) * 2.7f * strength,
                new Vector3(1, 0.9f, 0.85f) * 0.35f * strength
            ]);
        painter.SetHalos([], []);
        painter.SetBones(mesh, pose, FacingCamera(shot), shot.HidesWeapon);
        painter.Draw(mesh, Colour.White, dissolve: 0);
        painter.End();
        EndMode3D();
    }
}
