namespace Engine.Desktop;

/// <summary>Saves many pictures with captions as one image, to compare them.</summary>
public static class PictureSheet
{
    const int Columns = 12, Width = 104, Height = 118, LetterHeight = 13;

    static readonly Color Ground = new(22, 19, 22, 255), Tile = new(34, 29, 33, 255);

    /// <summary>Each picture has its words as a caption.</summary>
    public static void Save(string file, IReadOnlyList<(string name, string words)> pictures, int size)
    {
        SetConfigFlags(ConfigFlags.HiddenWindow);
        WindowCreation.Open(320, 200, "Varnholt");   // fonts need a window
        Font font = LoadFontEx(FontMetrics.FileOf(Typeface.Text), LetterHeight, null, 0);

        int width = Width * size / 96, height = Height - 96 + size, columns = Columns * Width / width;
        var painted = pictures.AsParallel().AsOrdered().Select(picture => PicturePainter.Paint(picture.name)?.ToImage(size)).ToList();
        Image sheet = GenImageColor(columns * width, (pictures.Count + columns - 1) / columns * height, Ground);
        for (int i = 0; i < pictures.Count; i++)
        {
            Rectangle place = new(i % columns * width + (width - size) / 2, i / columns * height + 2, size, size);
            ImageDrawRectangleRec(ref sheet, place, Tile);
            if (painted[i] is { } image)
            {
                ImageDraw(ref sheet, image, new(0, 0, size, size), place, Color.White);
                UnloadImage(image);
            }
            string words = Cut(pictures[i].words, font, width - 4);
            Vector2 corner = new(place.X + (size - MeasureTextEx(font, words, LetterHeight, 0).X) / 2, place.Y + size + 2);
            ImageDrawTextEx(ref sheet, font, words, corner, LetterHeight, 0, Colours.Solid(Palette.QuietText));
        }
        sheet.Save(file);
        UnloadImage(sheet);
        CloseWindow();
    }

    static string Cut(string words, Font font, float width)
    {
        while (words.Length > 1 && MeasureTextEx(font, words, LetterHeight, 0).X > width)
            words = words[..^1];
        return words;
    }
}
