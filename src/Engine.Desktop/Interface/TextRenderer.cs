using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// Glyph cache in one texture for all fonts. A glyph is rendered when it is first needed, for its exact height and for four positions within a
/// pixel, so that text is spaced correctly and exactly as wide as layout measured it.
/// </summary>
static unsafe class TextRenderer
{
    const int SmallestSheet = 1024, LargestSheet = 4096, Steps = 4;

    /// <summary>Makes glyphs slightly bolder, because thin light strokes look too thin on a dark background.</summary>
    const float Weight = 0.22f;

    /// <summary>In pixels. Larger glyphs are placed at whole pixels, and so are blurred ones.</summary>
    const int LargestWithSteps = 44;

    /// <summary>
    /// Headings show lower-case letters as small capitals. A Turkish i needs this dot there: without it, it would be a different letter.
    /// </summary>
    const char DotOnLastLetter = '\u0307';

    /// <summary>Area in the texture, and its offset from the pen position on the baseline.</summary>
    readonly record struct Glyph(Rectangle Area, Vector2 Offset);

    static readonly Dictionary<long, Glyph> glyphs = [];
    static readonly ConcurrentDictionary<Typeface, byte[]> files = [];
    static Texture2D sheet;
    static int sheetSize = SmallestSheet, nextX, nextY, rowHeight;
    static bool isFull;

    /// <summary><paramref name="position"/> is the upper left corner of the first letter's box, as in layout.</summary>
    /// <param name="blur">Blur radius in pixels, for a shadow behind the same text.</param>
    public static void Draw(string text, Vector2 position, Typeface typeface, float height, Color colour, int blur = 0)
    {
        FontMetrics metrics = FontMetrics.Of(typeface);
        int size = Math.Max(Steps * 6, (int)Round(height * Steps));   // in quarters of a pixel
        float spacing = FontMetrics.Spacing(typeface, height), x = position.X, y = Round(position.Y + metrics.AscentFraction * height);
        bool dotsCapitals = typeface == Typeface.Heading && Texts.code == "tr";
        foreach (char letter in text)
        {
            if (letter != ' ')
                Put(letter);
            x += metrics.Width(letter, height) + spacing;
            if (letter == 'i' && dotsCapitals)
                Put(DotOnLastLetter);
        }

        void Put(char letter)
        {
            int step = height > LargestWithSteps || blur > 0 ? 0 : (int)((x - Floor(x)) * Steps);
            Glyph glyph = Find(typeface, size, letter, step, blur);
            DrawTextureRec(sheet, glyph.Area, new Vector2(Floor(x), y) + glyph.Offset, colour);
        }
    }

    static Glyph Find(Typeface typeface, int size, char letter, int step, int blur)
    {
        long key = ((((long)blur * 16 + (long)typeface) * 4096 + size) * 65536 + letter) * Steps + step;
        if (!glyphs.TryGetValue(key, out Glyph glyph))
            glyphs[key] = glyph = Paint(typeface, size, letter, step, blur);
        return glyph;
    }

    /// <summary>Clears the texture if it was full, and doubles its size up to the limit. Call it once per frame, before any text is drawn.</summary>
    public static void MakeRoom()
    {
        if (!isFull)
            return;
        UnloadTexture(sheet);
        glyphs.Clear();
        (sheet, sheetSize, nextX, nextY, rowHeight, isFull) = (default, Math.Min(sheetSize * 2, LargestSheet), 0, 0, 0, false);
    }

    /// <summary>Renders a glyph at four times its size and then shrinks it, which allows offsets of a quarter pixel.</summary>
    static Glyph Paint(Typeface typeface, int size, char letter, int step, int blur)
    {
        Glyph glyph = default;
        (int shape, float share) = FontMetrics.Of(typeface).ShapeOf(letter);
        size = (int)Round(size * share);
        Load(typeface, size, shape, large =>
        {
            int left = large.OffsetX + step, top = large.OffsetY - (int)(FontMetrics.Of(typeface).AscentFraction * size);
            Vector2 offset = new(Floor(left / (float)Steps), Floor(top / (float)Steps));
            glyph = new(Keep(large.Image, left - (int)offset.X * Steps, top - (int)offset.Y * Steps, blur), offset - new Vector2(blur));
        });
        return glyph;
    }

    /// <summary>
    /// Calls <paramref name="tell"/> with x, y and coverage (0 to 1) for each pixel of a letter. x and y start at the upper left corner of its box.
    /// </summary>
    public static void Outline(Typeface typeface, int size, char letter, Action<int, int, float> tell) => Load(typeface, size, letter, glyph =>
    {
        for (int i = 0; i < glyph.Image.Width * glyph.Image.Height; i++)
            tell(glyph.OffsetX + i % glyph.Image.Width, glyph.OffsetY + i / glyph.Image.Width, ((byte*)glyph.Image.Data)[i] / 255f);
    });

    static void Load(Typeface typeface, int size, int letter, Action<GlyphInfo> use)
    {
        byte[] file = files.GetOrAdd(typeface, _ => File.ReadAllBytes(FontMetrics.FileOf(typeface)));
        fixed (byte* data = file)
        {
            GlyphInfo* glyph = LoadFontData(data, file.Length, size, &letter, 1, FontType.Default);
            use(*glyph);
            UnloadFontData(glyph, 1);
        }
    }

    static Rectangle Keep(Image large, int left, int top, int blur)
    {
        int width = (left + large.Width + Steps - 1) / Steps, height = (top + large.Height + Steps - 1) / Steps;
        if (width == 0 || height == 0 || !FindPlace(width += 2 * blur, height += 2 * blur, out int x, out int y))
            return default;

        var covers = new float[width * height];
        var source = (byte*)large.Data;
        for (int row = blur; row < height - blur; row++)
            for (int column = blur; column < width - blur; column++)
            {
                int sum = 0;
                for (int inner = 0; inner < Steps * Steps; inner++)
                {
                    int fromX = (column - blur) * Steps + inner % Steps - left, fromY = (row - blur) * Steps + inner / Steps - top;
                    if (fromX >= 0 && fromX < large.Width && fromY >= 0 && fromY < large.Height)
                        sum += source[fromY * large.Width + fromX];
                }
                covers[row * width + column] = sum / (255f * Steps * Steps);
            }
        if (blur > 0)
            covers = Blur(Blur(covers, way: 1, blur), way: width, blur);

        var pixels = new byte[width * height * 2];   // grey and alpha
        for (int i = 0; i < covers.Length; i++)
            (pixels[i * 2], pixels[i * 2 + 1]) = (255, Colours.ToByte(covers[i] * (1 + Weight * (1 - covers[i]))));
        var area = new Rectangle(x, y, width, height);
        UpdateTextureRec(sheet, area, pixels);
        return area;
    }

    /// <summary>
    /// Blurs along rows (<paramref name="way"/> 1) or columns (the width). The glyph's empty margin is as wide as the radius, so rows don't run
    /// into each other.
    /// </summary>
    static float[] Blur(float[] covers, int way, int reach)
    {
        const float Strength = 2.2f;   // otherwise thin strokes would be almost invisible
        float[] weights = [.. Enumerable.Range(-reach, 2 * reach + 1).Select(aside => 1 - MathF.Pow(aside / (reach + 1f), 2))];
        float share = Strength / weights.Sum();
        var blurred = new float[covers.Length];
        for (int i = 0; i < covers.Length; i++)
        {
            float sum = 0;
            for (int k = 0; k < weights.Length; k++)
                if (i + (k - reach) * way is var near && near >= 0 && near < covers.Length)
                    sum += covers[near] * weights[k];
            blurred[i] = Math.Min(1, sum * share);
        }
        return blurred;
    }

    /// <summary>Finds a free place in the texture, which is filled row by row with one empty pixel between glyphs.</summary>
    static bool FindPlace(int width, int height, out int x, out int y)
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
        Image image = GenImageColor(sheetSize, sheetSize, Color.Blank);
        ImageFormat(ref image, PixelFormat.UncompressedGrayAlpha);
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        return texture;
    }
}
