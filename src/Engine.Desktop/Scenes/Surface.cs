using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// What a shape is made of: a colour texture and the bumps that belong to it. Made when first drawn, and kept for the next start.
/// </summary>
sealed class Surface(int size, float relief, Func<float, float, Texel> recipe, float bumpiness = 1)
{
    readonly Lazy<(Texture2D colours, Texture2D normals)> textures = new(() => Make(size, relief, recipe));

    public float Bumpiness => bumpiness;
    public Texture2D Colours => textures.Value.colours;
    public Texture2D Normals => textures.Value.normals;

    static (Texture2D, Texture2D) Make(int size, float relief, Func<float, float, Texel> recipe)
    {
        string name = NameOf(size, relief, recipe);
        byte[]? kept = MadeFiles.Find(name) is { } path ? File.ReadAllBytes(path) : null;
        if (kept?.Length != 2 * size * size * Marshal.SizeOf<Color>())
        {
            kept = MemoryMarshal.AsBytes(Paint(size, relief, recipe).AsSpan()).ToArray();
            MadeFiles.Keep(name, unfinished => File.WriteAllBytes(unfinished, kept));
        }
        ReadOnlySpan<Color> both = MemoryMarshal.Cast<byte, Color>(kept);
        return (Upload(both[..(size * size)], size), Upload(both[(size * size)..], size));
    }

    /// <summary>Recipes have no names; a few of their dots tell them apart.</summary>
    static string NameOf(int size, float relief, Func<float, float, Texel> recipe)
    {
        const int Dots = 40;
        var dots = Enumerable.Range(0, Dots).Select(i => recipe((i + 0.5f) / Dots, i * 7 % Dots / (float)Dots));
        return $"surface {size} {(uint)TextHash.Of($"{relief} {string.Concat(dots)}"):x8}";
    }

    /// <summary>All colours, then all normals.</summary>
    static Color[] Paint(int size, float relief, Func<float, float, Texel> recipe)
    {
        var texels = new Texel[size * size];
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
                texels[y * size + x] = recipe((x + 0.5f) / size, (y + 0.5f) / size);
        });

        float HeightAt(int x, int y) => texels[Noise.Wrap(y, size) * size + Noise.Wrap(x, size)].Height;

        Vector3 NormalAt(int x, int y)
        {
            float right = HeightAt(x + 1, y) - HeightAt(x - 1, y), down = HeightAt(x, y + 1) - HeightAt(x, y - 1);
            float steepness = relief * size / 512;
            return Vector3.Normalize(new(-right * steepness, -down * steepness, 1));
        }

        var both = new Color[2 * size * size];
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                int dot = y * size + x;
                both[dot] = Desktop.Colours.Solid(texels[dot].Colour, texels[dot].Gloss);
                both[size * size + dot] = Desktop.Colours.Solid(NormalAt(x, y) * 0.5f + new Vector3(0.5f));
            }
        });
        return both;
    }

    static unsafe Texture2D Upload(ReadOnlySpan<Color> pixels, int size)
    {
        fixed (Color* data = pixels)
        {
            Texture2D texture = LoadTextureFromImage(new()
            {
                Data = data, Width = size, Height = size, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
            GenTextureMipmaps(ref texture);
            SetTextureFilter(texture, TextureFilter.Trilinear);
            SetTextureWrap(texture, TextureWrap.Repeat);
            return texture;
        }
    }
}
