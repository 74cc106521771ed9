/*
 * Holds a square picture as floating-point pixels, row by row, and carries it between painting,
 * layering, scaling, textures and files. Colours are multiplied by alpha in memory, which lets
 * layering and averaging work on whole vectors; they are divided by alpha on the way to an image
 * and multiplied again when loaded. Textures and saved files both go through ToImage, which
 * shrinks first.
 */
namespace Engine.Desktop;

/// <summary>An image with premultiplied alpha.</summary>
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
        var result = new Painting();
        // The top's colour already contains its alpha, so only the lower pixel is weighted.
        for (int i = 0; i < Pixels.Length; i++)
            result.Pixels[i] = Pixels[i] * (1 - top.Pixels[i].W) + top.Pixels[i];
        return result;
    }

    /// <summary>Scales the image down to any size. Each pixel is the average of those that it covers.</summary>
    public unsafe Image ToImage(int size)
    {
        Vector4[] pixels = Shrink(size);
        Image image = GenImageColor(size, size, Color.Blank);
        for (int i = 0; i < pixels.Length; i++)
        {
            // The lower limit avoids a division by zero where the picture is fully transparent.
            Vector3 colour = new Vector3(pixels[i].X, pixels[i].Y, pixels[i].Z) / Math.Max(pixels[i].W, 1e-4f);
            ((Color*)image.Data)[i] = Colours.ToColor(colour + new Vector3(0.5f / 255), pixels[i].W);
        }
        // The caller owns this image and must unload it, as Save and ToTexture do.
        return image;
    }

    /// <summary>
    /// The first pass shrinks the width and the second the height; swapping twice restores the
    /// orientation.
    /// </summary>
    public Vector4[] Shrink(int size) => Shrink(Shrink(Pixels, Size, size), Size, size);

    /// <summary>Shrinks all rows and swaps rows and columns, so that a second call shrinks the columns.</summary>
    static Vector4[] Shrink(Vector4[] source, int length, int size)
    {
        int rows = source.Length / length;
        float step = length / (float)size;
        var result = new Vector4[rows * size];
        for (int x = 0; x < size; x++)
        {
            float from = x * step, to = from + step;
            for (int pixel = (int)from; pixel < length && pixel < to; pixel++)
            {
                // The share of the result that this pixel covers. Going from 5 to 2 pixels, step
                // is 2.5, and the first result takes 0.4, 0.4 and 0.2 of pixels 0, 1 and 2.
                float weight = (Math.Min(to, pixel + 1) - Math.Max(from, pixel)) / step;
                for (int row = 0; row < rows; row++)
                    result[x * rows + row] += source[row * length + pixel] * weight;
            }
        }
        return result;
    }

    public Texture2D ToTexture(int size) => ToTexture(ToImage(size));

    public static Texture2D ToTexture(Image image)
    {
        Texture2D texture = LoadTextureFromImage(image);
        // The image is used up here, so the caller must not touch or unload it afterwards.
        UnloadImage(image);
        SetTextureFilter(texture, TextureFilter.Bilinear);
        return texture;
    }

    public void Save(string file)
    {
        Image image = ToImage(Size);
        image.Save(file);
        UnloadImage(image);
    }

    /// <summary>Null if the file isn't a painting.</summary>
    public static unsafe Painting? Load(string file)
    {
        Image image = ImageFiles.Load(file);
        if (image.Width != Size || image.Height != Size)
        {
            UnloadImage(image);
            return null;
        }
        // The loop below reads four bytes per pixel through a pointer, so the format must be
        // converted first.
        ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var painting = new Painting();
        for (int i = 0; i < painting.Pixels.Length; i++)
        {
            Color colour = ((Color*)image.Data)[i];
            float alpha = colour.A / 255f;
            painting.Pixels[i] = new(new Vector3(colour.R, colour.G, colour.B) / 255 * alpha, alpha);
        }
        UnloadImage(image);
        return painting;
    }
}
