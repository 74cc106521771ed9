using System.Buffers.Binary;
using System.Collections.Concurrent;

namespace Engine;

/// <summary>Letter widths of a font, for layout and drawing. They are read from its file, so panels have the same size without a window.</summary>
public sealed class FontMetrics
{
    /// <summary>Height of small capitals in headings, relative to full capitals.</summary>
    const float SmallCapitalScale = 0.78f;

    static readonly ConcurrentDictionary<Typeface, FontMetrics> fonts = [];

    readonly Dictionary<int, ushort> glyphs = [];
    readonly ushort[] advances;
    readonly Typeface typeface;
    readonly float fullHeight, ascent;

    public static string FileOf(Typeface typeface) => Path.Combine(AppContext.BaseDirectory, "assets", typeface switch
    {
        Typeface.Number => "Lora_700Bold.ttf",
        Typeface.Quote => "Lora_400Regular_Italic.ttf",
        Typeface.Heading => "AlegreyaSC_700Bold.ttf",
        Typeface.Title => "Cinzel_700Bold.ttf",
        _ => "Lora_500Medium.ttf",
    });

    public static FontMetrics Of(Typeface typeface) => fonts.GetOrAdd(typeface, Read);

    static FontMetrics Read(Typeface typeface) => new(typeface, File.ReadAllBytes(FileOf(typeface)));

    /// <summary>Extra space between letters, in headings and titles only.</summary>
    public static float Spacing(Typeface typeface, float height) => typeface is Typeface.Heading or Typeface.Title ? height * 0.03f : 0;

    FontMetrics(Typeface typeface, byte[] file)
    {
        this.typeface = typeface;
        int UShort(int position) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(position));
        int Short(int position) => BinaryPrimitives.ReadInt16BigEndian(file.AsSpan(position));
        int Int(int position) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(position));

        var tables = new Dictionary<string, int>();
        for (int i = 0, count = UShort(4); i < count; i++)
            tables[System.Text.Encoding.ASCII.GetString(file, 12 + i * 16, 4)] = Int(12 + i * 16 + 8);

        int header = tables["hhea"];
        ascent = Short(header + 4);
        fullHeight = ascent - Short(header + 6);
        advances = new ushort[UShort(header + 34)];
        for (int i = 0; i < advances.Length; i++)
            advances[i] = (ushort)UShort(tables["hmtx"] + i * 4);

        int map = tables["cmap"];
        for (int i = 0, count = UShort(map + 2); i < count; i++)
        {
            int table = map + Int(map + 4 + i * 8 + 4);
            if (UShort(table) == 4)
                ReadSegments(table);
        }

        void ReadSegments(int table)
        {
            int segments = UShort(table + 6) / 2, ends = table + 14, starts = ends + segments * 2 + 2;
            int deltas = starts + segments * 2, offsets = deltas + segments * 2;
            for (int segment = 0; segment < segments; segment++)
            {
                int start = UShort(starts + segment * 2), end = UShort(ends + segment * 2);
                int delta = UShort(deltas + segment * 2), offset = UShort(offsets + segment * 2);
                for (int letter = start; letter <= end && letter != 0xFFFF; letter++)
                {
                    int glyph = offset == 0 ? letter : UShort(offsets + segment * 2 + offset + (letter - start) * 2);
                    if (glyph != 0)
                        glyphs[letter] = (ushort)(glyph + delta);
                }
            }
        }
    }

    /// <summary>Height of the font above the baseline, as a fraction of its full height.</summary>
    public float AscentFraction => ascent / fullHeight;

    public bool Has(int letter) => glyphs.ContainsKey(letter);

    /// <summary>The letter to draw and its scale. The heading font has a Latin Y for the small Cyrillic у, so a smaller У replaces it.</summary>
    public (int letter, float scale) ShapeOf(int letter) => typeface == Typeface.Heading && letter == 'у' ? ('У', SmallCapitalScale) : (letter, 1);

    public float Width(int letter, float height)
    {
        (int shape, float scale) = ShapeOf(letter);
        int glyph = glyphs.GetValueOrDefault(shape);
        return advances[Math.Min(glyph, advances.Length - 1)] * height * scale / fullHeight;
    }

    public float Width(string word, float height)
    {
        float width = 0;
        foreach (char letter in word)
            width += Width(letter, height) + Spacing(typeface, height);
        return width;
    }
}
