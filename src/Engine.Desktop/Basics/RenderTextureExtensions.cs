namespace Engine.Desktop;

static class RenderTextureExtensions
{
    /// <summary>Copies a render texture to an image of this size. Render textures are stored upside down, so the image is flipped.</summary>
    public static Image ToImage(this RenderTexture2D canvas, int width, int height)
    {
        Image image = LoadImageFromTexture(canvas.Texture);
        ImageFlipVertical(ref image);
        ImageResize(ref image, width, height);
        return image;
    }
}
