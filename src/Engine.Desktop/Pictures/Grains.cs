using static Engine.Desktop.Noise;

namespace Engine.Desktop;

/// <summary>Fine pattern of a material such as wood or cloth. The value is added to the brightness of a pixel.</summary>
delegate float Grain(int x, int y, int seed);

static class Grains
{
    static readonly Dictionary<string, Grain> all = new()
    {
        ["none"] = (_, _, _) => 0,
        ["brushed"] = (x, y, seed) =>
            (Soft((x + y) * 0.5f, (x - y) * 0.05f, seed) - 0.5f) * 0.08f + (Clouds(x * 0.05f, y * 0.05f, seed) - 0.5f) * 0.20f,
        ["leather"] = (x, y, seed) => (Clouds(x * 0.10f, y * 0.10f, seed) - 0.5f) * 0.30f + (Soft(x * 0.4f, y * 0.4f, seed) - 0.5f) * 0.10f,
        ["wood"] = (x, y, seed) => (Soft((x + y) * 0.25f + 3 * Soft(x * 0.03f, y * 0.03f, seed), (x - y) * 0.03f, seed) - 0.5f) * 0.42f,
        ["planks"] = (x, y, seed) => (Soft(x * 0.03f, y * 0.22f + 3 * Soft(x * 0.02f, y * 0.03f, seed), seed) - 0.5f) * 0.42f,
        ["stone"] = (x, y, seed) => (Clouds(x * 0.09f, y * 0.09f, seed) - 0.5f) * 0.50f + (Soft(x * 0.45f, y * 0.45f, seed) - 0.5f) * 0.12f,
        ["cloth"] = (x, y, seed) => Sin(x * 0.16f + 6 * Soft(x * 0.02f, y * 0.02f, seed)) * 0.10f + (Hash(x / 2, y / 2, seed) - 0.5f) * 0.04f,
        ["quilt"] = (x, y, _) => Abs(Sin((x + y) * 0.07f) * Sin((x - y) * 0.07f)) * 0.7f - 0.4f,
        ["facets"] = (x, y, seed) => (Facet(x / 26f, y / 26f, seed) - 0.5f) * 0.36f,
        ["spots"] = (x, y, seed) => (Clouds(x * 0.06f, y * 0.06f, seed) - 0.5f) * 0.24f,
    };

    public static Grain Find(string name) => all.TryGetValue(name, out Grain? grain)
        ? grain
        : throw new FormatException($"There is no grain '{name}'. Grains: {string.Join(", ", all.Keys)}.");

    /// <summary>Cellular noise: each facet has one brightness.</summary>
    static float Facet(float x, float y, int seed)
    {
        int column = (int)x, row = (int)y;
        float nearest = 9, light = 0;
        for (int j = row - 1; j <= row + 1; j++)
            for (int i = column - 1; i <= column + 1; i++)
            {
                float distance = (new Vector2(i + Hash(i, j, seed), j + Hash(i, j, seed + 1)) - new Vector2(x, y)).LengthSquared();
                if (distance < nearest)
                    (nearest, light) = (distance, Hash(i, j, seed + 2));
            }
        return light;
    }
}
