namespace Engine.Desktop;

/// <summary>Big letters that go through the painter of the item pictures.</summary>
sealed class GoldenTitle
{
    const int FontHeight = 200;

    static readonly Paint Gold = Paints.Find("gold") with { Bevel = 11, Ridge = 0.55f };
    static readonly Vector3 Glow = new(0.5f, 0.19f, 0.044f);

    readonly (Texture2D picture, float width)[] letters;

    public GoldenTitle(string text)
    {
        int[] codes = text.Select(letter => (int)letter).Distinct().ToArray();
        Font font = LoadFontEx(Assets.Find("Cinzel_700Bold.ttf"), FontHeight, codes, codes.Length);
        letters = text.Select(letter => (Paint(letter, font), MeasureTextEx(font, $"{letter}", FontHeight, 0).X)).ToArray();
        UnloadFont(font);
    }

    static Texture2D Paint(char letter, Font font)
    {
        Image image = GenImageColor(Mask.Size, Mask.Size, Color.Black);
        float width = MeasureTextEx(font, $"{letter}", FontHeight, 0).X;
        ImageDrawTextEx(ref image, font, $"{letter}", new((Mask.Size - width) / 2, 28), FontHeight, 0, Color.White);

        float[] mask = Mask.New();
        for (int i = 0; i < mask.Length; i++)
            mask[i] = GetImageColor(image, i % Mask.Size, i / Mask.Size).R / 255f;
        UnloadImage(image);
        return Painter.Paint([new(mask, Gold)], 5, Glow).ToTexture(Mask.Size);
    }

    public void Draw(float x, float y, float scale)
    {
        foreach (var (picture, width) in letters)
        {
            float margin = (Mask.Size - width) / 2 * scale;
            DrawTextureEx(picture, new(x - margin, y), 0, scale, Color.White);
            x += width * scale * 0.97f + 3;
        }
    }
}
