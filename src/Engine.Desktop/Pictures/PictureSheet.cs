namespace Engine.Desktop;

/// <summary>Saves many pictures with captions as one image, to compare them.</summary>
public static class PictureSheet
{
    const int Columns = 12, Width = 104, Height = 118, FontSize = 13;

    static readonly Color Background = new(22, 19, 22, 255), Tile = new(34, 29, 33, 255);

    /// <param name="size">Width and height of each picture, in pixels.</param>
    public static void Save(string file, IReadOnlyList<(string name, string caption)> pictures, int size)
    {
        SetConfigFlags(ConfigFlags.HiddenWindow);
        WindowCreation.Open(320, 200, "Varnholt");   // fonts need a window
        Font font = LoadFontEx(FontMetrics.FileOf(Typeface.Text), FontSize, null, 0);

        int width = Width * size / 96, height = Height - 96 + size, columns = Columns * Width / width;
        var painted = pictures.AsParallel().AsOrdered().Select(picture => PicturePainter.Paint(picture.name)?.ToImage(size)).ToList();
        Image sheet = GenImageColor(columns * width, (pictures.Count + columns - 1) / columns * height, Background);
        for (int i = 0; i < pictures.Count; i++)
        {
            Rectangle area = new(i % columns * width + (width - size) / 2, i / columns * height + 2, size, size);
            ImageDrawRectangleRec(ref sheet, area, Tile);
            if (painted[i] is { } image)
            {
                ImageDraw(ref sheet, image, new(0, 0, size, size), area, Color.White);
                UnloadImage(image);
            }
            string caption = Shorten(pictures[i].caption, font, width - 4);
            Vector2 corner = new(area.X + (size - MeasureTextEx(font, caption, FontSize, 0).X) / 2, area.Y + size + 2);
            ImageDrawTextEx(ref sheet, font, caption, corner, FontSize, 0, Colours.ToColor(Palette.QuietText));
        }
        sheet.Save(file);
        UnloadImage(sheet);
        CloseWindow();
    }

    static string Shorten(string caption, Font font, float width)
    {
        while (caption.Length > 1 && MeasureTextEx(font, caption, FontSize, 0).X > width)
            caption = caption[..^1];
        return caption;
    }
}
