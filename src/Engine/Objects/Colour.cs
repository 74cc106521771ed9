using System.Globalization;

namespace Engine;

/// <summary>Red, green, blue and opacity from 0 to 1, as written in sRGB: "E8C483" or "E8C48380".</summary>
public readonly record struct Colour(float r, float g, float b, float a = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    public static Colour Parse(string hex) =>
        TryParse(hex, out Colour colour) ? colour
            : throw new FormatException($"'{hex}' is not a colour. Write six or eight hex digits, such as E8C483.");

    public static bool TryParse(string hex, out Colour colour)
    {
        colour = White;
        hex = hex.TrimStart('#');
        if (hex.Length is not (6 or 8) || !uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint bits))
            return false;
        if (hex.Length == 6)
            bits = bits << 8 | 0xFF;
        colour = new((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return true;
    }

    public Colour WithAlpha(float alpha) => this with { a = alpha };

    public static Colour Lerp(Colour from, Colour to, float t) => new(
        float.Lerp(from.r, to.r, t), float.Lerp(from.g, to.g, t), float.Lerp(from.b, to.b, t), float.Lerp(from.a, to.a, t));
}
