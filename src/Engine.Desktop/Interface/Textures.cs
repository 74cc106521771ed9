namespace Engine.Desktop;

static class Textures
{
    /// <summary>Number of pixels from which several cores are worthwhile.</summary>
    const int ManyPixels = 200_000;

    /// <summary>Creates a texture by calling the function for each pixel, on all cores if there are many.</summary>
    /// <param name="smoothColourAt">A slower function, only for pixels at visible edges.</param>
    public static unsafe Texture2D Paint(int width, int height, Func<int, int, Color> colourAt, Func<int, int, Color>? smoothColourAt = null)
    {
        Image image = GenImageColor(width, height, Color.Blank);
        var pixels = (Color*)image.Data;
        ForEachPixel(width, height, (x, y) => pixels[y * width + x] = colourAt(x, y));
        if (smoothColourAt != null)
        {
            Color[] sharp = new Span<Color>(pixels, width * height).ToArray();
            ForEachPixel(width - 1, height - 1, (x, y) =>
            {
                int i = y * width + x;
                if (x > 0 && y > 0 && (IsEdge(sharp[i], sharp[i - 1]) || IsEdge(sharp[i], sharp[i + 1])
                    || IsEdge(sharp[i], sharp[i - width]) || IsEdge(sharp[i], sharp[i + width])))
                    pixels[i] = smoothColourAt(x, y);
            });
        }
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        SetTextureWrap(texture, TextureWrap.Clamp);   // or the filter mixes opposite edges
        return texture;
    }

    static bool IsEdge(Color a, Color b) => Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B) > 24;

    /// <summary>Calls the function for each pixel, on all cores if there are many.</summary>
    public static void ForEachPixel(int width, int height, Action<int, int> act)
    {
        void DoRow(int y)
        {
            for (int x = 0; x < width; x++)
                act(x, y);
        }

        if (width * height >= ManyPixels)
            DedicatedThreads.For(height, DoRow);
        else
            for (int y = 0; y < height; y++)
                DoRow(y);
    }
}
