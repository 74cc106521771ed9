namespace Engine.Desktop;

/// <summary>
/// The small soft pictures that particles and shadows are made of. They share one texture,
/// because every change of texture costs as much as many particles.
/// </summary>
static class Sprites
{
    const int Size = 64;

    static readonly List<Func<float, float, float>> Shapes = [];
    static readonly Lazy<Texture2D> SharedTexture = new(PaintAll);

    public static readonly Rectangle Dot = Add((x, y) => Pow(Math.Max(0, 1 - Length(x, y)), 1.8f));
    public static readonly Rectangle Flame = Add(FlameShape);
    public static readonly Rectangle Smoke = Add((x, y) =>
        SmoothStep(1, 0.2f, Length(x, y) + (Noise.Clouds(x * 2.4f + 9, y * 2.4f, 8) - 0.45f) * 1.1f) * SmoothStep(1, 0.75f, Length(x, y)));
    public static readonly Rectangle Star = Add((x, y) =>
        Math.Max(0, 1 - Length(x, y)) * (0.02f / (Math.Abs(x * y) + 0.02f)) + Pow(Math.Max(0, 1 - Length(x, y) * 2.2f), 2));
    public static readonly Rectangle Shadow = Add((x, y) => SmoothStep(1, 0.1f, Length(x, y)));

    public static Texture2D Texture => SharedTexture.Value;

    /// <summary>A shape gives the alpha for x and y from -1 to 1. It must reach 0 before the edge.</summary>
    static Rectangle Add(Func<float, float, float> shape)
    {
        Shapes.Add(shape);
        return new((Shapes.Count - 1) * Size, 0, Size, Size);
    }

    static float Length(float x, float y) => Sqrt(x * x + y * y);

    static float FlameShape(float x, float y)
    {
        float down = (y + 1) / 2;
        float width = 0.93f * Sqrt(down) * Sqrt(Math.Max(0, 1.04f - down)) * (0.55f + 0.6f * down);
        float lick = (Noise.Clouds(x * 3, y * 2.6f, 5) - 0.45f) * 0.35f * (1 - down);
        return SmoothStep(1.05f, 0.25f, Math.Abs(x + lick) / Math.Max(width, 0.01f)) * SmoothStep(0, 0.35f, down) * SmoothStep(1, 0.85f, down);
    }

    static Texture2D PaintAll()
    {
        Image image = GenImageColor(Size * Shapes.Count, Size, Color.Blank);
        for (int x = 0; x < image.Width; x++)
            for (int y = 0; y < Size; y++)
            {
                float alpha = Shapes[x / Size]((x % Size + 0.5f) / Size * 2 - 1, (y + 0.5f) / Size * 2 - 1);
                ImageDrawPixel(ref image, x, y, Colours.Solid(Vector3.One, alpha));
            }

        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        return texture;
    }
}
