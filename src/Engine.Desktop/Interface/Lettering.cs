namespace Engine.Desktop;

/// <summary>Fonts are loaded at the height in which they are drawn; stretched letters look poor.</summary>
static class Lettering
{
    static readonly Dictionary<(Typeface, int), Font> Fonts = [];

    static readonly int[] Letters =
    [
        .. Enumerable.Range(0x20, 0x230),   // Latin with its extensions
        .. Enumerable.Range(0x400, 0x100),  // Cyrillic
        .. "–—‘’“”„•…−",
    ];

    public static Font Load(Typeface typeface, int height)
    {
        if (Fonts.TryGetValue((typeface, height), out Font font))
            return font;

        font = LoadFontEx(Assets.Find(FileOf(typeface)), height, Letters, Letters.Length);
        SetTextureFilter(font.Texture, TextureFilter.Bilinear);
        return Fonts[(typeface, height)] = font;
    }

    static string FileOf(Typeface typeface) => typeface switch
    {
        Typeface.Number => "Lora_700Bold.ttf",
        Typeface.Quote => "Lora_400Regular_Italic.ttf",
        Typeface.Heading => "AlegreyaSC_700Bold.ttf",
        Typeface.Title => "Cinzel_700Bold.ttf",
        _ => "Lora_500Medium.ttf",
    };

    public static void Draw(
        string text, float x, float y, int height, Typeface typeface = Typeface.Text, int colour = Palette.Text, Align align = Align.Left)
    {
        Font font = Load(typeface, height);
        float spacing = typeface is Typeface.Heading or Typeface.Title ? height * 0.03f : 0;
        float width = MeasureTextEx(font, text, height, spacing).X;
        float left = align switch { Align.Centre => x - width / 2, Align.Right => x - width, _ => x };

        Vector2 place = new(Round(left), Round(y));   // between pixels, letters blur
        DrawTextEx(font, text, place + new Vector2(1, 1.5f), height, spacing, Colours.Solid(0x000000, 190));
        DrawTextEx(font, text, place, height, spacing, Colours.Solid(colour));
    }
}
