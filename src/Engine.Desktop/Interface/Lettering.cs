namespace Engine.Desktop;

/// <summary>Fonts are loaded at the height in which they are drawn; stretched letters look poor.</summary>
static class Lettering
{
    static readonly Dictionary<(Typeface, int), Font> Fonts = [];

    static readonly int[] Letters =
    [
        .. Enumerable.Range(0x20, 0x230),   // Latin with its extensions
        .. Enumerable.Range(0x400, 0x100),  // Cyrillic
        .. "–—‘’“”„•…−×→←↑↓",
    ];

    static Font Load(Typeface typeface, int height)
    {
        if (Fonts.TryGetValue((typeface, height), out Font font))
            return font;

        font = LoadFontEx(FontMetrics.FileOf(typeface), height, Letters, Letters.Length);
        SetTextureFilter(font.Texture, TextureFilter.Bilinear);
        return Fonts[(typeface, height)] = font;
    }

    /// <summary>Each letter at the place that the layout measured, so that a text is as wide as its panel thinks.</summary>
    public static void Draw(string text, Vector2 place, Typeface typeface, float height, Color colour)
    {
        int pixels = Math.Max(6, (int)Round(height));
        Font font = Load(typeface, pixels);
        FontMetrics metrics = FontMetrics.Of(typeface);
        float spacing = FontMetrics.Spacing(typeface, height), x = place.X;
        foreach (char letter in text)
        {
            if (letter != ' ')
                DrawTextCodepoint(font, letter, new(Round(x), Round(place.Y)), pixels, colour);
            x += metrics.Width(letter, height) + spacing;
        }
    }
}
