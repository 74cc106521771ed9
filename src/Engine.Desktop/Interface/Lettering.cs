using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// Letters, each painted when it is first needed, for its exact height and for quarter steps between two pixels: so words are spaced
/// as their font wants, and are drawn as wide as layout measured them. All fonts share one texture, which keeps drawing fast.
/// </summary>
static unsafe class Lettering
{
    const int SmallestSheet = 1024, LargestSheet = 4096, Steps = 4;

    /// <summary>Thin light strokes on dark ground look thinner than they are.</summary>
    const float Weight = 0.22f;

    /// <summary>Larger letters look right at whole pixels, and so do blurred ones.</summary>
    const int LargestWithSteps = 44;

    /// <summary>Headings have small capitals for small letters. Without its dot, a Turkish i would be another letter there.</summary>
    const char DotOnLastLetter = '\u0307';

    /// <summary>A part of the sheet, and where it belongs, seen from the pen on its line.</summary>
    readonly record struct Glyph(Rectangle Area, Vector2 Offset);

    static readonly Dictionary<long, Glyph> glyphs = [];
    static readonly ConcurrentDictionary<Typeface, byte[]> files = [];
    static Texture2D sheet;
    static int sheetSize = SmallestSheet, nextX, nextY, rowHeight;
    static bool isFull;

    /// <summary>The place is the upper left corner of the first letter's box, as layout counts it.</summary>
    /// <param name="blur">How many pixels the edges run out, for a shadow behind the same words.</param>
    public static void Draw(string text, Vector2 place, Typeface typeface, float height, Color colour, int blur = 0)
    {
        FontMetrics metrics = FontMetrics.Of(typeface);
        int size = Math.Max(Steps * 6, (int)Round(height * Steps));   // in quarters of a pixel
        float spacing = FontMetrics.Spacing(typeface, height), x = place.X, y = Round(place.Y + metrics.ShareAboveBaseline * height);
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

    /// <summary>Once a picture, before any letter is drawn.</summary>
    public static void MakeRoom()
    {
        if (!isFull)
            return;
        UnloadTexture(sheet);
        glyphs.Clear();
        (sheet, sheetSize, nextX, nextY, rowHeight, isFull) = (default, Math.Min(sheetSize * 2, LargestSheet), 0, 0, 0, false);
    }

    /// <summary>Painted four times as large, then shrunk: that is where the quarter steps come from.</summary>
    static Glyph Paint(Typeface typeface, int size, char letter, int step, int blur)
    {
        Glyph glyph = default;
        (int shape, float share) = FontMetrics.Of(typeface).ShapeOf(letter);
        size = (int)Round(size * share);
        Load(typeface, size, shape, large =>
        {
            int left = large.OffsetX + step, top = large.OffsetY - (int)(FontMetrics.Of(typeface).ShareAboveBaseline * size);
            Vector2 offset = new(Floor(left / (float)Steps), Floor(top / (float)Steps));
            glyph = new(Keep(large.Image, left - (int)offset.X * Steps, top - (int)offset.Y * Steps, blur), offset - new Vector2(blur));
        });
        return glyph;
    }

    /// <summary>Tells how much of each pixel a large letter covers; x and y count from the upper left corner of its box.</summary>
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

        var pixels = new byte[width * height * 2];   // white, and how much of it
        for (int i = 0; i < covers.Length; i++)
            (pixels[i * 2], pixels[i * 2 + 1]) = (255, Colours.ToByte(covers[i] * (1 + Weight * (1 - covers[i]))));
        var area = new Rectangle(x, y, width, height);
        UpdateTextureRec(sheet, area, pixels);
        return area;
    }

    /// <summary>Along rows (1) or columns (the width). The letter's empty margin is as wide as the reach, so no row runs into the next.</summary>
    static float[] Blur(float[] covers, int way, int reach)
    {
        const float Strength = 2.2f;   // or thin strokes would hardly leave a trace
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

    /// <summary>Row after row, with an empty pixel between two letters.</summary>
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
