namespace Engine.Desktop;

/// <summary>A small painting with see-through parts. The colours are already multiplied by the alpha.</summary>
sealed class Painting
{
    const int Size = Mask.Size;

    public readonly Vector4[] Pixels = new Vector4[Size * Size];

    public static Painting Paint(Func<int, int, Vector3> colourAt) => Paint((x, y) => new Vector4(colourAt(x, y), 1));

    public static Painting Paint(Func<int, int, Vector4> colourAt)
    {
        var picture = new Painting();
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                picture.Pixels[y * Size + x] = colourAt(x, y);
        return picture;
    }

    public Painting Under(Painting top)
    {
        var both = new Painting();
        for (int i = 0; i < Pixels.Length; i++)
            both.Pixels[i] = Pixels[i] * (1 - top.Pixels[i].W) + top.Pixels[i];
        return both;
    }

    /// <summary>The size must divide 256.</summary>
    public Image ToImage(int size)
    {
        Image image = GenImageColor(size, size, Color.Blank);
        for (int y = 0; y < size; y++)
            for (int x = 0; x < size; x++)
            {
                Vector4 colour = Average(x, y, Size / size);
                Vector3 full = new Vector3(colour.X, colour.Y, colour.Z) / Math.Max(colour.W, 1e-4f);
                ImageDrawPixel(ref image, x, y, Colours.Solid(full + new Vector3(0.5f / 255), colour.W));
            }
        return image;
    }

    Vector4 Average(int column, int row, int block)
    {
        Vector4 sum = Vector4.Zero;
        for (int y = row * block; y < (row + 1) * block; y++)
            for (int x = column * block; x < (column + 1) * block; x++)
                sum += Pixels[y * Size + x];
        return sum / (block * block);
    }

    public Texture2D ToTexture(int size)
    {
        Image image = ToImage(size > 128 ? Size : 128);
        ImageResize(ref image, size, size);
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        return texture;
    }
}
