namespace Engine.Desktop;

static class Textures
{
    /// <summary>Colours every pixel, on all cores, and hands the picture to the graphics card.</summary>
    public static unsafe Texture2D Paint(int width, int height, Func<int, int, Color> colourAt)
    {
        Image image = GenImageColor(width, height, Color.Blank);
        var pixels = (Color*)image.Data;
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
                pixels[y * width + x] = colourAt(x, y);
        });
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        return texture;
    }
}
