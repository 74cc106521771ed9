namespace Engine.Desktop;

/// <summary>A picture of the game's own figure before a coloured ground, lit warm from the left and cold from behind.</summary>
static class Portrait
{
    public static Texture2D Head(SceneRenderer renderer, Body body, int size, int ground)
    {
        float eyes = EyeHeight(body);
        return Paint(renderer, body, size, ground, new(0, eyes, 0), 20, new(new(body), default, 0.12f) { FrozenAt = 0.3f });
    }

    /// <summary>Half the figure, with its weapon raised.</summary>
    public static Texture2D Bust(SceneRenderer renderer, Body body, int size, int ground) => Paint(
        renderer, body, size, ground, new(0, body.Height * 0.80f, 0), 48,
        new(new(body), default, 0.35f) { Clip = "attack", FrozenAt = 0.16f });

    static float EyeHeight(Body body) => body.Height * (body.Kind == BodyKind.Orc ? 0.90f : 0.905f);

    static Texture2D Paint(SceneRenderer renderer, Body body, int size, int ground, Vector3 target, float fieldOfView, Actor actor)
    {
        float distance = body.Height / 2.4f, eyes = EyeHeight(body);
        var scene = new Scene
        {
            Atmosphere = new()
            {
                Sky = new(0.09f, 0.10f, 0.13f), FogDensity = 0.0001f, HaloStrength = 0, Lantern = new(0.25f, 0.22f, 0.2f), FigureBoost = 1,
            },
        };
        scene.Lights.Add(new(new(-0.7f, eyes + 0.9f, 2.4f), new Vector3(1, 0.78f, 0.56f) * 4.2f, 12, default, 1));
        scene.Lights.Add(new(new(1.7f, eyes + 0.5f, -1.1f), new Vector3(0.35f, 0.55f, 1) * 3.5f, 12, default, 1));
        scene.Actors.Add(actor);
        scene.LookFrom(new(0.30f * distance, eyes + 0.06f, 1.55f * distance), target, fieldOfView);

        RenderTexture2D canvas = LoadRenderTexture(size, size);
        BeginTextureMode(canvas);
        ClearBackground(Color.Black);
        DrawRectangleGradientV(0, 0, size, size, Colours.Solid(ground), Colours.Solid(0x0A080A));
        DrawCircleGradient(size / 2, size / 2, size * 0.6f, new(255, 220, 170, 70), Color.Blank);
        renderer.Draw(scene, time: 0);
        EndTextureMode();
        SetTextureFilter(canvas.Texture, TextureFilter.Bilinear);
        return canvas.Texture;
    }

    /// <summary>What is drawn into a texture stands on its head.</summary>
    public static void Draw(Texture2D portrait, float x, float y, float size) =>
        DrawTexturePro(portrait, new(0, 0, portrait.Width, -portrait.Height), new(x, y, size, size), default, 0, Color.White);
}
