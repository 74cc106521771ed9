namespace Engine.Desktop;

/// <summary>The game's name in big letters that go through the painter of the item pictures.</summary>
sealed class GoldenTitle
{
    const int FontHeight = 200;

    static readonly Paint Gold = Paint.Find("gold") with { Bevel = 11, Ridge = 0.55f };
    static readonly Vector3 Glow = new(0.5f, 0.19f, 0.044f);
    static readonly Dictionary<string, GoldenTitle> Painted = [];

    readonly (Texture2D picture, float width)[] letters;

    public static GoldenTitle Get(string text)
    {
        if (!Painted.TryGetValue(text, out GoldenTitle? title))
            Painted[text] = title = new(text);
        return title;
    }

    GoldenTitle(string text)
    {
        int[] codes = text.Select(letter => (int)letter).Distinct().ToArray();
        Font font = LoadFontEx(FontMetrics.FileOf(Typeface.Title), FontHeight, codes, codes.Length);
        var masks = text.Distinct().ToDictionary(letter => letter, letter => MaskOf(letter, font));
        var pictures = masks.AsParallel().ToDictionary(pair => pair.Key, pair => Painter.Paint([new(pair.Value, Gold)], 5, Glow));
        var textures = pictures.ToDictionary(pair => pair.Key, pair => pair.Value.ToTexture(Mask.Size));
        letters = text.Select(letter => (textures[letter], MeasureTextEx(font, $"{letter}", FontHeight, 0).X)).ToArray();
        UnloadFont(font);
    }

    static unsafe float[] MaskOf(char letter, Font font)
    {
        Image image = GenImageColor(Mask.Size, Mask.Size, Color.Black);
        float width = MeasureTextEx(font, $"{letter}", FontHeight, 0).X;
        ImageDrawTextEx(ref image, font, $"{letter}", new((Mask.Size - width) / 2, 28), FontHeight, 0, Color.White);
        float[] mask = Mask.New();
        for (int i = 0; i < mask.Length; i++)
            mask[i] = ((Color*)image.Data)[i].R / 255f;
        UnloadImage(image);
        return mask;
    }

    public void Draw(Vector2 place, float letterHeight, float alpha)
    {
        float scale = letterHeight / FontHeight, x = place.X;
        foreach (var (picture, width) in letters)
        {
            float margin = (Mask.Size - width) / 2 * scale;
            DrawTextureEx(picture, new(x - margin, place.Y - 28 * scale), 0, scale, Color.White with { A = Colours.ToByte(alpha) });
            x += width * scale * 0.97f + 5.4f * scale;
        }
    }
}
