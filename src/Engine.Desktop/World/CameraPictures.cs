namespace Engine.Desktop;

/// <summary>Render textures for cameras that draw into a widget. They are drawn before the frame itself.</summary>
static class CameraPictures
{
    static readonly Dictionary<GameObject, RenderTexture2D> pictures = [];

    /// <summary>Draws into this widget from now on, until the texture mode ends.</summary>
    public static Texture2D Begin(GameObject target)
    {
        Widget widget = target.Get<Widget>()!;
        Vector2 size = widget.ToScreen(Vector2.One) - widget.ToScreen(Vector2.Zero);
        int width = Math.Max(1, (int)size.X), height = Math.Max(1, (int)size.Y);
        if (!pictures.TryGetValue(target, out RenderTexture2D picture) || picture.Texture.Width != width || picture.Texture.Height != height)
        {
            UnloadRemoved(outdated: target);
            pictures[target] = picture = LoadRenderTexture(width, height);
        }
        BeginTextureMode(picture);
        return picture.Texture;
    }

    static void UnloadRemoved(GameObject outdated)
    {
        foreach (GameObject target in pictures.Keys.Where(target => !target.Exists() || target == outdated).ToArray())
        {
            pictures.Remove(target, out RenderTexture2D old);
            UnloadRenderTexture(old);
        }
    }

    public static void Draw(CameraView view, WidgetBrush brush, Rectangle area)
    {
        if (pictures.TryGetValue(view.gameObject, out RenderTexture2D picture))
            // The negative height flips the picture, because render textures are stored upside down.
            DrawTexturePro(picture.Texture, new(0, 0, picture.Texture.Width, -picture.Texture.Height), area, default, 0, brush.ToColor(view.tint));
    }
}
