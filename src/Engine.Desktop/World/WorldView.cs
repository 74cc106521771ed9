namespace Engine.Desktop;

/// <summary>
/// Draws the running scene. Here, positions of the engine, where z points north, become positions in drawing space, where z points south.
/// </summary>
sealed class WorldView
{
    readonly SceneRenderer renderer = new();

    /// <summary>The level, and the small scene behind a page of the interface, see <see cref="Stage"/>.</summary>
    readonly LevelView level = new(), stage = new();

    int objectTreeVersion = -1;
    string shownScene = "";
    RenderTexture2D scaledTexture;

    /// <summary>
    /// Supersampling: draws at up to twice the size and shrinks the picture, for smooth edges. Fast with a graphics card, too slow without one.
    /// </summary>
    public bool IsSupersampled { get; set; }

    public void Step(float seconds)
    {
        Memory.CollectWhenGrown();
        FigurePictures.RenderNext();
        ModelThumbnails.RenderNext();
        UpdateObjects();
        if (level.Scene.StaticBatches.IsLit && stage.Scene.StaticBatches.IsLit)
            LevelPreloader.Step();
        level.Step(seconds);
        stage.Step(seconds);
    }

    /// <summary>Loading progress of the level, from 0 to 1.</summary>
    public float Progress => shownScene == World.sceneName ? level.Scene.StaticBatches.Progress : 0;

    public void WaitForLight()
    {
        UpdateObjects();
        level.WaitForLight();
        stage.WaitForLight();
    }

    public static Vector3 ToDrawingSpace(Vector3 position) => position with { Z = -position.Z };

    /// <summary>Models face +z with x to their left. Objects of the engine have x to their right.</summary>
    public static Matrix4x4 ToDrawingSpace(Matrix4x4 transform) =>
        Matrix4x4.CreateScale(-1, 1, 1) * transform * Matrix4x4.CreateScale(1, 1, -1);

    void UpdateObjects()
    {
        if (Runtime.Current.Tree.version == objectTreeVersion)
            return;
        (objectTreeVersion, shownScene) = (Runtime.Current.Tree.version, World.sceneName);
        level.UpdateObjects(World.FindFirst<LevelMap>());
        if (Stage.Open is { } openStage)
            stage.UpdateObjects(openStage);
        else if (stage.IsLoaded)
        {
            stage.Unload();
            level.Scene.StaticBatches.FadeIn();
        }
    }

    // ---- Drawing ----

    /// <summary>Pixel limit for supersampling. More would be too slow for most graphics cards, and hardly visible.</summary>
    const float MaxPixels = 3840 * 2160;

    float Scale => Screen.viewScale * (IsSupersampled ? Math.Clamp(Sqrt(MaxPixels / (Screen.size.X * Screen.size.Y)), 1, 2) : 1);

    /// <summary>
    /// Draws everything that needs a render texture: cameras for widgets, and the 3D view if its size isn't that of the screen. Call it before the
    /// frame begins.
    /// </summary>
    public void Prepare()
    {
        for (int i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i] is { target.isActive: true } pictureCamera)
                RenderGuard.Prepare(pictureCamera, this, static (pictureCamera, self) =>
                {
                    Texture2D picture = CameraPictures.Begin(pictureCamera.target!);
                    self.DrawScene(pictureCamera, picture.Width, picture.Height);
                    EndTextureMode();
                });
        if (Scale == 1 && scaledTexture.Id != 0)
        {
            UnloadRenderTexture(scaledTexture);   // frees its memory after a screenshot or a change of quality
            scaledTexture = default;
        }
        if (Scale == 1 || Camera.Main is not { } camera)
            return;
        int width = (int)(Screen.size.X * Scale), height = (int)(Screen.size.Y * Scale);
        if (scaledTexture.Texture.Width != width || scaledTexture.Texture.Height != height)
        {
            UnloadRenderTexture(scaledTexture);
            scaledTexture = LoadRenderTexture(width, height);
            SetTextureFilter(scaledTexture.Texture, TextureFilter.Bilinear);
        }
        BeginTextureMode(scaledTexture);
        DrawScene(camera, width, height);
        EndTextureMode();
    }

    public void Draw()
    {
        if (Camera.Main is not { } camera)
            ClearBackground(Color.Black);
        else if (Scale == 1)
            DrawScene(camera, (int)Screen.size.X, (int)Screen.size.Y);
        else
            DrawTexturePro(scaledTexture.Texture, new(0, 0, scaledTexture.Texture.Width, -scaledTexture.Texture.Height),
                new(Vector2.Zero, Screen.size), default, 0, Color.White);   // render textures are upside down
    }

    /// <summary>Draws without lighting, to measure the cost of the shaders.</summary>
    public bool IsUnlit { get; set; }

    /// <summary>See <see cref="SceneRenderer.CountTriangles"/>.</summary>
    public int CountTriangles(Camera camera) => renderer.CountTriangles(SceneFor(camera), camera.farClip);

    Scene SceneFor(Camera camera)
    {
        Scene scene = (Stage.Of(camera) == null ? level : stage).Scene;
        Vector3 eye = ToDrawingSpace(camera.transform.position);
        scene.Camera = new(eye, eye + ToDrawingSpace(camera.transform.forward), ToDrawingSpace(camera.transform.up),
            camera.verticalFieldOfView, CameraProjection.Perspective);
        return scene;
    }

    void DrawScene(Camera camera, int width, int height)
    {
        Scene scene = SceneFor(camera);
        float darkness = scene.StaticBatches.Darkness;
        if (Stage.Of(camera)?.gameObject.GetInParents<Fader>() is { } page)
            darkness = Math.Max(darkness, 1 - page.alpha);
        if (darkness == 1)
        {
            ClearBackground(Color.Black);
            return;
        }
        ClearBackground(Colours.ToColor(new Vector3(camera.clearColour.r, camera.clearColour.g, camera.clearColour.b)));
        if (IsUnlit)
        {
            renderer.DrawBare();
            return;
        }
        Rlgl.ColorMask(true, true, true, false);   // alpha stays 1, because fog and smoke would make a render texture transparent
        renderer.Draw(scene, (float)GameTime.now, camera.farClip, camera.hasFog, camera.layers, hasSky: true);
        if (darkness > 0)
            DrawRectangle(0, 0, width, height, Fade(Color.Black, darkness));
        Rlgl.DrawRenderBatchActive();
        Rlgl.ColorMask(true, true, true, true);
    }
}
