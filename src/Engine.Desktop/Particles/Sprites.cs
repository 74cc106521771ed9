namespace Engine.Desktop;

/// <summary>Sprites for particles and shadows. They share one texture, because changing the texture costs as much as many particles.</summary>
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
    public static readonly Rectangle Ring = Add((x, y) => Exp(-Pow((Length(x, y) - 0.76f) / 0.09f, 2)));
    public static readonly Rectangle Shard = Add((x, y) =>
        SmoothStep(0.92f, 0.8f, Math.Abs(x) * 2.6f + Math.Abs(y)) * (x + y * 0.1f > 0 ? 0.55f : 1));
    public static readonly Rectangle Drop = Add((x, y) => SmoothStep(0.8f, 0.55f, Length(x * (y < 0 ? 1.6f - y * 1.6f : 1.6f), y * 0.95f - 0.05f)));
    public static readonly Rectangle Bolt = Add(BoltShape);
    public static readonly Rectangle Shield =
        Add((x, y) => Rim(Math.Abs(x) * 1.15f, y < 0 ? 0.75f : 0.75f * Sqrt(Math.Max(0, 1 - y * y * 1.25f)), y, 0.72f));
    public static readonly Rectangle Skull = Add(SkullShape);
    public static readonly Rectangle Arrow = Add((x, y) => Math.Max(Chevron(x, y - 0.05f), Chevron(x, y - 0.55f) * 0.7f));
    public static readonly Rectangle Plus = Add((x, y) =>
        SmoothStep(0.26f, 0.18f, Math.Min(Math.Abs(x), Math.Abs(y))) * SmoothStep(0.8f, 0.7f, Math.Max(Math.Abs(x), Math.Abs(y))));

    /// <summary>A shaft of light, which fades towards its ends and sides.</summary>
    public static readonly Rectangle Beam = Add((x, y) => SmoothStep(1, 0.1f, Math.Abs(x)) * SmoothStep(1, 0.5f, y) * SmoothStep(-1, -0.8f, y));

    public static readonly Rectangle Streak = Add((x, y) => SmoothStep(1, 0, Math.Abs(x)) * SmoothStep(1, 0.4f, Math.Abs(y)));

    public static readonly Rectangle Slash = Add(SlashShape);

    static readonly Dictionary<string, Rectangle> byName = new()
    {
        ["dot"] = Dot, ["flame"] = Flame, ["smoke"] = Smoke, ["star"] = Star, ["ring"] = Ring, ["ripple"] = Ring, ["shard"] = Shard, ["drop"] = Drop,
        ["bolt"] = Bolt, ["shield"] = Shield, ["skull"] = Skull, ["arrow"] = Arrow, ["plus"] = Plus, ["slash"] = Slash,
    };

    public static IEnumerable<string> Names => byName.Keys;

    public static Rectangle Named(string name) => byName.TryGetValue(name, out Rectangle sprite) ? sprite
        : throw new InvalidOperationException($"There is no particle '{name}'. Particles: {string.Join(", ", Names)}.");

    static readonly Dictionary<float, (float aspectRatio, float rotationFactor)> proportions = new()
    {
        [Flame.X]  = (1.7f, 0.04f),
        [Shard.X]  = (1.3f, 0.08f),
        [Drop.X]   = (1.3f, 0.08f),
        [Bolt.X]   = (4,    0.02f),
        [Shield.X] = (1,    0.03f),
        [Skull.X]  = (1,    0.03f),
        [Arrow.X]  = (1,    0.03f),
        [Plus.X]   = (1,    0.03f),
        [Beam.X]   = (5,    0.03f),
        [Streak.X] = (14,   0),
        [Slash.X]  = (1,    0.1f),
    };

    /// <summary>Ratio of height to width, and how much of the random rotation applies: flames and symbols stay upright.</summary>
    public static (float aspectRatio, float rotationFactor) Proportions(Rectangle sprite) => proportions.GetValueOrDefault(sprite.X, (1, 1));

    public static readonly Rectangle Shadow = Add((x, y) => SmoothStep(1, 0.1f, Length(x, y)));

    public static Texture2D Texture => SharedTexture.Value;

    /// <summary>The function returns the alpha for x and y from -1 to 1. It must reach 0 before the edge.</summary>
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
        float flicker = (Noise.Clouds(x * 3, y * 2.6f, 5) - 0.45f) * 0.35f * (1 - down);
        return SmoothStep(1.05f, 0.25f, Math.Abs(x + flicker) / Math.Max(width, 0.01f)) * SmoothStep(0, 0.35f, down) * SmoothStep(1, 0.85f, down);
    }

    static float BoltShape(float x, float y)
    {
        float trunkX = (Noise.Clouds(3, y * 3.2f + 20, 3) - 0.5f) * 0.9f * (1 - y * y), branchX = trunkX + (y - 0.1f) * 0.9f;
        float trunk = Exp(-Math.Abs(x - trunkX) * 16), branch = y > 0.1f && y < 0.6f ? Exp(-Math.Abs(x - branchX) * 22) * 0.7f : 0;
        return Math.Max(trunk, branch) * SmoothStep(1, 0.85f, Math.Max(Math.Abs(x), Math.Abs(y)));
    }

    /// <summary>A curved cut from the upper right to the lower left: a thin bright edge, and a veil behind it.</summary>
    static float SlashShape(float x, float y)
    {
        float along = (y - x) * 0.707f, across = (x + y) * 0.707f + 0.5f * along * along - 0.22f;
        float taper = Math.Max(0, 1 - Squared(along / 0.95f));
        float edge = Exp(-Squared(across / (0.015f + 0.05f * taper))), veil = across < 0 ? Exp(across * 7) * 0.4f : 0;
        return taper * Math.Max(edge, veil) * SmoothStep(1, 0.85f, Math.Max(Math.Abs(x), Math.Abs(y)));
    }

    static float Squared(float value) => value * value;

    /// <summary>A shape that is faint inside and bright along its edge.</summary>
    static float Rim(float x, float width, float y, float height)
    {
        float inside = Math.Min(width - x, Math.Min(height + y, height + 0.16f - y));
        return inside < 0 ? 0 : SmoothStep(0, 0.05f, inside) * (0.3f + 0.7f * SmoothStep(0.2f, 0.06f, inside));
    }

    static float SkullShape(float x, float y)
    {
        // Depth of the point inside each shape.
        x = Math.Abs(x);
        float head = 0.66f - Length(x, (y + 0.18f) * 1.08f), jaw = y < 0 ? -1 : Math.Min(0.38f - x, 0.74f - y);
        float eye = 0.17f - Length(x - 0.27f, y + 0.06f), nose = 0.09f - Length(x * 1.6f, y - 0.26f);
        float gap = y < 0.48f ? -1 : 0.02f - Math.Min(x, Math.Abs(x - 0.22f));
        float inside = Math.Min(Math.Max(head, jaw), -Math.Max(eye, Math.Max(nose, gap)));
        return SmoothStep(0, 0.09f, inside) * (0.35f + 0.65f * SmoothStep(0.3f, 0.08f, inside));
    }

    static float Chevron(float x, float y)
    {
        float edge = Math.Abs(y - Math.Abs(x) * 0.7f + 0.45f);
        return Math.Abs(x) > 0.72f ? 0 : SmoothStep(0.17f, 0.1f, edge);
    }

    static Texture2D PaintAll()
    {
        Image image = GenImageColor(Size * Shapes.Count, Size, Color.Blank);
        for (int x = 0; x < image.Width; x++)
            for (int y = 0; y < Size; y++)
            {
                float alpha = Shapes[x / Size]((x % Size + 0.5f) / Size * 2 - 1, (y + 0.5f) / Size * 2 - 1);
                ImageDrawPixel(ref image, x, y, Colours.ToColor(Vector3.One, alpha));
            }

        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        return texture;
    }
}
