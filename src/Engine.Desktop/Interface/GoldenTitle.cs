namespace Engine.Desktop;

/// <summary>
/// The game's title in large golden letters, painted like item pictures. They are painted in the background and fade in when they are ready, so
/// that the menu doesn't wait.
/// </summary>
sealed class GoldenTitle
{
    const int FontHeight = 200, TopMargin = 28;
    const float FadeInSeconds = 0.5f;

    static readonly PictureMaterial Gold = PictureMaterial.Find("gold") with { Bevel = 11, Ridge = 0.55f };
    static readonly Vector3 Glow = new(0.5f, 0.19f, 0.044f);
    static readonly Dictionary<string, GoldenTitle> titles = [];

    readonly string text;
    readonly Task<Dictionary<char, Painting>> painting;
    readonly Dictionary<char, Texture2D> pictures = [];
    double readyTime;

    public static GoldenTitle Get(string text)
    {
        if (!titles.TryGetValue(text, out GoldenTitle? title))
            titles[text] = title = new(text);
        return title;
    }

    GoldenTitle(string text)
    {
        this.text = text;
        painting = Task.Run(() => text.Distinct().AsParallel().ToDictionary(letter => letter,
            letter => Painter.Paint([new(MaskOf(letter), Gold)], 5, Glow)));
    }

    static float WidthOf(char letter) => FontMetrics.Of(Typeface.Title).Width(letter, FontHeight);

    /// <summary>Mask with the letter in its middle.</summary>
    static float[] MaskOf(char letter)
    {
        float[] mask = Mask.New();
        int left = (int)(Mask.Size - WidthOf(letter)) / 2;
        TextRenderer.ForEachPixel(Typeface.Title, FontHeight, letter, (x, y, coverage) =>
        {
            if (x + left is >= 0 and < Mask.Size && y + TopMargin is >= 0 and < Mask.Size)
                mask[(y + TopMargin) * Mask.Size + x + left] = coverage;
        });
        return mask;
    }

    public void Draw(Vector2 position, float letterHeight, float alpha)
    {
        if (!painting.IsCompleted)
            return;
        if (pictures.Count == 0)
        {
            foreach (var (letter, picture) in painting.Result)
                pictures[letter] = picture.ToTexture(Mask.Size);
            readyTime = GetTime();
        }

        Color colour = Color.White with { A = Colours.ToByte(alpha * SmoothStep(0, FadeInSeconds, (float)(GetTime() - readyTime))) };
        float scale = letterHeight / FontHeight;
        foreach (char letter in text)
        {
            float width = WidthOf(letter), margin = (Mask.Size - width) / 2 * scale;
            DrawTextureEx(pictures[letter], new(position.X - margin, position.Y - TopMargin * scale), 0, scale, colour);
            position.X += (width * 0.97f + 5.4f) * scale;
        }
    }
}
