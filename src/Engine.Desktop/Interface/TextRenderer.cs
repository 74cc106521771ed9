using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// Glyph cache in one texture for all fonts. A glyph is rendered when it is first needed, for its exact height and for four positions within a
/// pixel, so that text is spaced correctly and exactly as wide as layout measured it.
/// </summary>
static unsafe class TextRenderer
{
    const int MinSheetSize = 1024, MaxSheetSize = 4096, SubpixelSteps = 4;

    /// <summary>Makes glyphs slightly bolder, because thin light strokes look too thin on a dark background.</summary>
    const float Boldness = 0.22f;

    /// <summary>In pixels. Larger glyphs are placed at whole pixels, and so are blurred ones.</summary>
    const int MaxSubpixelHeight = 44;

    /// <summary>
    /// Headings show lower-case letters as small capitals. A Turkish i needs this dot there: without it, it would be a different letter.
    /// </summary>
    const char CombiningDot = '\u0307';

    /// <summary>Area in the texture, and its offset from the pen position on the baseline.</summary>
    readonly record struct Glyph(Rectangle Area, Vector2 Offset);

    static readonly Dictionary<long, Glyph> glyphs = [];
    static readonly ConcurrentDictionary<Typeface, byte[]> files = [];
    static Texture2D sheet;
    static int sheetSize = MinSheetSize, nextX, nextY, rowHeight;
    static bool isFull;

    /// <summary><paramref name="position"/> is the upper left corner of the first letter's box, as in layout.</summary>
    /// <param name="blur">Blur radius in pixels, for a shadow behind the same text.</param>
    public static void Draw(string text, Vector2 position, Typeface typeface, float height, Color colour, int blur = 0)
    {
        FontMetrics metrics = FontMetrics.Of(typeface);
        int size = Math.Max(SubpixelSteps * 6, (int)Round(height * SubpixelSteps));   // in quarters of a pixel
        float spacing = FontMetrics.Spacing(typeface, height), x = position.X, y = Round(position.Y + metrics.AscentFraction * height);
        bool dotsCapitals = typeface == Typeface.Heading && Texts.code == "tr";
        foreach (char letter in text)
        {
            if (letter != ' ')
                DrawGlyph(letter);
            x += metrics.Width(letter, height) + spacing;
            if (letter == 'i' && dotsCapitals)
                DrawGlyph(CombiningDot);
        }

        void DrawGlyph(char letter)
        {
            int step = height > MaxSubpixelHeight || blur > 0 ? 0 : (int)((x - Floor(x)) * SubpixelSteps);
            Glyph glyph = Find(typeface, size, letter, step, blur);
            DrawTextureRec(sheet, glyph.Area, new Vector2(Floor(x), y) + glyph.Offset, colour);
        }
    }

    static Glyph Find(Typeface typeface, int size, char letter, int step, int blur)
    {
        long key = ((((long)blur * 16 + (long)typeface) * 4096 + size) * 65536 + letter) * SubpixelSteps + step;
        if (!glyphs.TryGetValue(key, out Glyph glyph))
            glyphs[key] = glyph = Paint(typeface, size, letter, step, blur);
        return glyph;
    }

    /// <summary>Clears the texture if it was full, and doubles its size up to the limit. Call it once per frame, before any text is drawn.</summary>
    public static void BeginFrame()
    {
        if (!isFull)
            return;
        UnloadTexture(sheet);
        glyphs.Clear();
        (sheet, sheetSize, nextX, nextY, rowHeight, isFull) = (default, Math.Min(sheetSize * 2, MaxSheetSize), 0, 0, 0, false);
    }

    /// <summary>Renders a glyph at four times its size and then shrinks it, which allows offsets of a quarter pixel.</summary>
    static Glyph Paint(Typeface typeface, int size, char letter, int step, int blur)
    {
        Glyph glyph = default;
        (int shape, float scale) = FontMetrics.Of(typeface).ShapeOf(letter);
        size = (int)Round(size * scale);
        Load(typeface, size, shape, source =>
        {
            int left = source.OffsetX + step, top = source.OffsetY - (int)(FontMetrics.Of(typeface).AscentFraction * size);
            Vector2 offset = new(Floor(left / (float)SubpixelSteps), Floor(top / (float)SubpixelSteps));
            glyph = new(AddToSheet(source.Image, left - (int)offset.X * SubpixelSteps, top - (int)offset.Y * SubpixelSteps, blur),
                offset - new Vector2(blur));
        });
        return glyph;
    }

    /// <summary>
    /// Calls <paramref name="visit"/> with x, y and coverage (0 to 1) for each pixel of a letter. x and y start at the upper left corner of its box.
    /// </summary>
    public static void ForEachPixel(Typeface typeface, int size, char letter, Action<int, int, float> visit) => Load(typeface, size, letter, glyph =>
    {
        for (int i = 0; i < glyph.Image.Width * glyph.Image.Height; i++)
            visit(glyph.OffsetX + i % glyph.Image.Width, glyph.OffsetY + i / glyph.Image.Width, ((byte*)glyph.Image.Data)[i] / 255f);
    });

    static void Load(Typeface typeface, int size, int letter, Action<GlyphInfo> action)
    {
        byte[] file = files.GetOrAdd(typeface, _ => File.ReadAllBytes(FontMetrics.FileOf(typeface)));
        fixed (byte* data = file)
        {
            GlyphInfo* glyph = LoadFontData(data, file.Length, size, &letter, 1, FontType.Default);
            action(*glyph);
            UnloadFontData(glyph, 1);
        }
    }

    static Rectangle AddToSheet(Image source, int left, int top, int blur)
    {
        int width = (left + source.Width + SubpixelSteps - 1) / SubpixelSteps, height = (top + source.Height + SubpixelSteps - 1) / SubpixelSteps;
        if (width == 0 || height == 0 || !FindSpace(width += 2 * blur, height += 2 * blur, out int x, out int y))
            return default;

        var coverage = new float[width * height];
        var sourcePixels = (byte*)source.Data;
        for (int row = blur; row < height - blur; row++)
            for (int column = blur; column < width - blur; column++)
            {
                int sum = 0;
                for (int sample = 0; sample < SubpixelSteps * SubpixelSteps; sample++)
                {
                    int sourceX = (column - blur) * SubpixelSteps + sample % SubpixelSteps - left;
                    int sourceY = (row - blur) * SubpixelSteps + sample / SubpixelSteps - top;
                    if (sourceX >= 0 && sourceX < source.Width && sourceY >= 0 && sourceY < source.Height)
                        sum += sourcePixels[sourceY * source.Width + sourceX];
                }
                coverage[row * width + column] = sum / (255f * SubpixelSteps * SubpixelSteps);
            }
        if (blur > 0)
            coverage = Blur(Blur(coverage, stride: 1, blur), stride: width, blur);

        var pixels = new byte[width * height * 2];   // grey and alpha
        for (int i = 0; i < coverage.Length; i++)
            (pixels[i * 2], pixels[i * 2 + 1]) = (255, Colours.ToByte(coverage[i] * (1 + Boldness * (1 - coverage[i]))));
        var area = new Rectangle(x, y, width, height);
        UpdateTextureRec(sheet, area, pixels);
        return area;
    }

    /// <summary>
    /// Blurs along rows (<paramref name="stride"/> 1) or columns (the width). The glyph's empty margin is as wide as the radius, so rows don't run
    /// into each other.
    /// </summary>
    static float[] Blur(float[] coverage, int stride, int radius)
    {
        const float Strength = 2.2f;   // otherwise thin strokes would be almost invisible
        float[] weights = [.. Enumerable.Range(-radius, 2 * radius + 1).Select(offset => 1 - MathF.Pow(offset / (radius + 1f), 2))];
        float scale = Strength / weights.Sum();
        var blurred = new float[coverage.Length];
        for (int i = 0; i < coverage.Length; i++)
        {
            float sum = 0;
            for (int tap = 0; tap < weights.Length; tap++)
                if (i + (tap - radius) * stride is var neighbour && neighbour >= 0 && neighbour < coverage.Length)
                    sum += coverage[neighbour] * weights[tap];
            blurred[i] = Math.Min(1, sum * scale);
        }
        return blurred;
    }

    /// <summary>Finds a free place in the texture, which is filled row by row with one empty pixel between glyphs.</summary>
    static bool FindSpace(int width, int height, out int x, out int y)
    {
        if (sheet.Id == 0)
            sheet = NewSheet();
        if (nextX + width > sheetSize)
            (nextX, nextY, rowHeight) = (0, nextY + rowHeight, 0);
        (x, y) = (nextX, nextY);
        if (width > sheetSize || nextY + height > sheetSize)
        {
            isFull = true;
            return false;
        }
        nextX += width + 1;
        rowHeight = Math.Max(rowHeight, height + 1);
        return true;
    }

    static Texture2D NewSheet()
    {
        const int BytesPerPixel = 2;
        Image image = new()   // converting a coloured image would take more than 100 ms
        {
            Data = MemAlloc((uint)(sheetSize * sheetSize * BytesPerPixel)),   // all zero
            Width = sheetSize, Height = sheetSize, Mipmaps = 1, Format = PixelFormat.UncompressedGrayAlpha,
        };
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        return texture;
    }
}
