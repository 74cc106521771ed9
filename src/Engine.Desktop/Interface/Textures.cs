namespace Engine.Desktop;

static class Textures
{
    /// <summary>Number of pixels from which several cores are worthwhile.</summary>
    const int ManyPixels = 200_000;

    /// <summary>Creates a texture by calling the function for each pixel, on all cores if there are many.</summary>
    public static unsafe Texture2D Paint(int width, int height, Func<int, int, Color> colourAt)
    {
        Image image = GenImageColor(width, height, Color.Blank);
        var pixels = (Color*)image.Data;
        void PaintRow(int y)
        {
            for (int x = 0; x < width; x++)
                pixels[y * width + x] = colourAt(x, y);
        }

        if (width * height >= ManyPixels)
            DedicatedThreads.For(height, PaintRow);
        else
            for (int y = 0; y < height; y++)
                PaintRow(y);
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        SetTextureWrap(texture, TextureWrap.Clamp);   // or the filter mixes opposite edges
        return texture;
    }
}
