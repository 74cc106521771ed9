namespace Engine.Desktop;

/// <summary>The small flat signs of the interface, from the table content/art/signs.txt.</summary>
static class Signs
{
    const string Prefix = "Signs/";
    const float Width = 0.92f;

    static readonly Lazy<Dictionary<string, ArtLine>> rows = new(() =>
        ArtText.Read(Content.Find("art/signs.txt")).ToDictionary(row => Prefix + row.Key));

    public static IEnumerable<string> Names => rows.Value.Keys;

    public static Painting? Paint(string name)
    {
        if (!rows.Value.TryGetValue(name, out ArtLine? row))
            return null;
        string outline = row.Word(1), path = outline.Contains(',') ? outline : Outlines.Find(outline);
        Vector3 colour = Colours.Rgb(row.Words.Length > 2 ? Convert.ToInt32(row.Word(2), 16) : Palette.Heading);

        float scale = Mask.Size / Outlines.GridSize * Width, margin = Mask.Size * (1 - Width) / 2;
        float[] shape = Mask.Fill(PathReader.Read(path), Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(margin, margin));
        float[] shadow = Mask.Blur(shape, 5);
        return Painting.Paint((x, y) =>
        {
            float cover = shape[y * Mask.Size + x], dark = shadow[Math.Max(0, y - 6) * Mask.Size + x] * 0.8f * (1 - cover);
            return new(colour * (1.04f - 0.24f * y / Mask.Size) * cover, cover + dark);
        });
    }
}
