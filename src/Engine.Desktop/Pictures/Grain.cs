using static Engine.Desktop.Noise;

namespace Engine.Desktop;

/// <summary>The small unevenness that tells wood from cloth. Adds to the brightness of a pixel.</summary>
delegate float Grain(int x, int y, int seed);

static class Grains
{
    public static readonly Grain None = (_, _, _) => 0;
    public static readonly Grain BrushedMetal = (x, y, seed) =>
        (Soft((x + y) * 0.5f, (x - y) * 0.05f, seed) - 0.5f) * 0.10f + (Clouds(x * 0.05f, y * 0.05f, seed) - 0.5f) * 0.22f;
    public static readonly Grain Leather = (x, y, seed) => (Clouds(x * 0.18f, y * 0.18f, seed) - 0.5f) * 0.38f;
    public static readonly Grain Wood = (x, y, seed) =>
        (Soft((x + y) * 0.25f + 3 * Soft(x * 0.03f, y * 0.03f, seed), (x - y) * 0.03f, seed) - 0.5f) * 0.45f;
    public static readonly Grain Stone = (x, y, seed) => (Clouds(x * 0.12f, y * 0.12f, seed) - 0.5f) * 0.55f;
    public static readonly Grain Cloth = (x, y, seed) =>
        Sin(x * 0.22f + 5 * Soft(x * 0.02f, y * 0.02f, seed)) * 0.10f + (Hash(x / 2, y / 2, seed) - 0.5f) * 0.06f;
    public static readonly Grain Gem = (x, y, seed) => (Floor(6 * Soft(x * 0.045f, y * 0.045f, seed)) / 6 - 0.5f) * 0.7f;
}
