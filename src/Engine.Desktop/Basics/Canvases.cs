namespace Engine.Desktop;

static class Canvases
{
    /// <summary>What was drawn there, as a picture of this size. In a texture it stands on its head.</summary>
    public static Image ToImage(this RenderTexture2D canvas, int width, int height)
    {
        Image image = LoadImageFromTexture(canvas.Texture);
        ImageFlipVertical(ref image);
        ImageResize(ref image, width, height);
        return image;
    }
}
