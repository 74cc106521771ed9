namespace Engine.Desktop;

/// <summary>A place that fills the window. Screens with panels draw them on top.</summary>
class SceneScreen(Scene scene) : Screen
{
    /// <summary>A setting for slow computers: smaller makes the 3D view softer and faster, the panels stay sharp.</summary>
    public static float ViewScale = 1;

    protected readonly Scene scene = scene;
    protected readonly SceneRenderer renderer = new();
    RenderTexture2D smallView;

    public override void Step(float seconds)
    {
        base.Step(seconds);
        scene.Particles.Step(seconds, scene.Camera.Position);
    }

    public override void Draw()
    {
        if (ViewScale >= 1)
        {
            DrawScene(Width, Height);
            return;
        }

        int width = (int)(Width * ViewScale), height = (int)(Height * ViewScale);
        PrepareSmallView(width, height);
        BeginTextureMode(smallView);
        DrawScene(width, height);
        EndTextureMode();

        Rectangle upsideDown = new(0, 0, width, -height);   // as all that is drawn into a texture
        DrawTexturePro(smallView.Texture, upsideDown, new(0, 0, Width, Height), default, 0, Color.White);
    }

    void PrepareSmallView(int width, int height)
    {
        if (smallView.Texture.Width == width)
            return;
        UnloadRenderTexture(smallView);
        smallView = LoadRenderTexture(width, height);
        SetTextureFilter(smallView.Texture, TextureFilter.Bilinear);
    }

    void DrawScene(int width, int height)
    {
        ClearBackground(scene.Background);
        if (scene.Sky is { } sky)
            DrawTexturePro(sky, new(0, 0, sky.Width, sky.Height), new(0, 0, width, height), default, 0, Color.White);
        renderer.Draw(scene, Time);
    }
}
