namespace Engine.Desktop;

/// <summary>A small flat icon of the interface.</summary>
static class Sign
{
    const float Width = 0.92f;

    /// <summary>Sum of red, green and blue up to which an icon has no shadow. Dark icons are on paper, where a shadow would look dirty.</summary>
    const float DarkInk = 1.2f;

    public static Painting Paint(ArtLine row)
    {
        Vector3 colour = Colours.Rgb(row.Words.Length > 2 ? Convert.ToInt32(row.Word(2), 16) : Palette.Heading);

        float scale = Mask.Size / Outlines.GridSize * Width, margin = Mask.Size * (1 - Width) / 2;
        float[] shape = Mask.Fill(PathReader.Read(PathOf(row)), Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(margin, margin));
        float[] shadow = Mask.Blur(shape, 5);
        float shadowStrength = colour.X + colour.Y + colour.Z > DarkInk ? 0.8f : 0;
        return Painting.Paint((x, y) =>
        {
            float coverage = shape[y * Mask.Size + x], shade = shadow[Math.Max(0, y - 6) * Mask.Size + x] * shadowStrength * (1 - coverage);
            return new(colour * (1.04f - 0.24f * y / Mask.Size) * coverage, coverage + shade);
        });
    }

    public static string PathOf(ArtLine row) => row.Word(1) is var outline && outline.Contains(',')
        ? outline : Outlines.Find(outline) ?? throw row.Error($"there is no outline '{outline}'.");
}
