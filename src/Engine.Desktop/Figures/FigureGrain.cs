namespace Engine.Desktop;

/// <summary>Detail texture of all figures, with four patterns in its four colour channels.</summary>
static class FigureGrain
{
    const int Size = 256;

    static readonly Lazy<Texture2D> texture = new(Paint);

    public static Texture2D Texture => texture.Value;

    static unsafe Texture2D Paint()
    {
        Image image = GenImageColor(Size, Size, Color.Blank);
        var pixels = (Color*)image.Data;
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
            {
                float u = (x + 0.5f) / Size, v = (y + 0.5f) / Size;
                pixels[y * Size + x] = new(
                    Colours.ToByte(Weave(u, v)), Colours.ToByte(Pores(u, v)), Colours.ToByte(Streaks(u, v)), Colours.ToByte(Blotches(u, v)));
            }
        });

        Texture2D painted = FigurePictures.ToTexture(image);
        SetTextureWrap(painted, TextureWrap.Repeat);
        return painted;
    }

    static float Weave(float u, float v)
    {
        float warp = Sin(u * 64 * Tau) * 0.5f + 0.5f, weft = Sin(v * 64 * Tau) * 0.5f + 0.5f;
        return 0.5f + 0.08f * (warp * (1 - weft) + weft * (1 - warp) - 0.5f) + 1.1f * (Noise.TilingClouds(u, v, 6, 14, 5) - 0.48f);
    }

    static float Pores(float u, float v) =>
        0.5f + 0.7f * (Noise.TilingClouds(u, v, 24, 12) - 0.48f) + 0.6f * (Noise.TilingClouds(u, v, 5, 9) - 0.48f);

    static float Streaks(float u, float v) => 0.5f + 0.8f * (0.6f * Noise.TilingClouds(u * 6, v, 8, 5, 3)
        + 0.4f * Noise.TilingClouds(u * 16, v, 8, 6, 2) - 0.42f);

    static float Blotches(float u, float v) => 0.5f + 1.3f * (Noise.TilingClouds(u, v, 7, 15) - 0.48f);
}
