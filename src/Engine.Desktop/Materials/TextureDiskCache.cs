using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Disk cache of textures that take long to paint.</summary>
static class TextureDiskCache
{
    /// <param name="name">Unique for each picture.</param>
    /// <returns>The file with the pixels, or the pixels themselves if the file can't be written.</returns>
    public static (string? file, Color[] pixels) FindOrPaint(string name, int count, Func<Color[]> paint)
    {
        if (FindComplete() is { } cached)
            return (cached, []);
        Color[] painted = paint();
        DiskCache.Store(name, temporaryPath => File.WriteAllBytes(temporaryPath, MemoryMarshal.AsBytes(painted.AsSpan())));
        return FindComplete() is { } written ? (written, []) : (null, painted);

        string? FindComplete() => DiskCache.Find(name) is { } path && new FileInfo(path).Length == count * Marshal.SizeOf<Color>() ? path : null;
    }

    public static int CountWithMipmaps(int size) => (4 * size * size - 1) / 3;

    /// <summary>Adds the mipmaps, which follow the picture in the same array. Without a graphics card, the driver would take long for them.</summary>
    /// <param name="picture">The picture, with space for its mipmaps.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void AddMipmaps(Color[] picture, int size)
    {
        Span<uint> pixels = MemoryMarshal.Cast<Color, uint>(picture.AsSpan());
        while (size > 1)
        {
            Span<uint> large = pixels[..(size * size)], small = pixels[large.Length..];
            int half = size / 2;
            for (int y = 0; y < half; y++)
                for (int x = 0; x < half; x++)
                {
                    int first = 2 * (y * size + x);
                    small[y * half + x] = Mix(large[first], large[first + 1], large[first + size], large[first + size + 1]);
                }
            pixels = small;
            size = half;
        }
    }

    /// <summary>Average of four pixels. Adds two of the four channels at a time, with space between them for their sums.</summary>
    static uint Mix(uint a, uint b, uint c, uint d)
    {
        const uint Channels = 0x00FF00FF, Half = 0x00020002;
        uint even = (a & Channels) + (b & Channels) + (c & Channels) + (d & Channels) + Half;
        uint odd = (a >> 8 & Channels) + (b >> 8 & Channels) + (c >> 8 & Channels) + (d >> 8 & Channels) + Half;
        return (even >> 2 & Channels) | (odd >> 2 & Channels) << 8;
    }

    /// <summary>Buffer for one picture at a time. A level has dozens of them, which would need too much memory together.</summary>
    static Color[] readBuffer = [];

    /// <param name="hasMipmaps">True if the pixels include mipmaps.</param>
    public static unsafe Texture2D Upload((string? file, Color[] pixels) source, int width, int height, bool hasMipmaps)
    {
        if (source.file != null)
        {
            using FileStream file = File.OpenRead(source.file);
            int count = (int)file.Length / sizeof(Color);
            if (readBuffer.Length < count)
                readBuffer = new Color[count];
            file.ReadExactly(MemoryMarshal.AsBytes(readBuffer.AsSpan(0, count)));
        }
        fixed (Color* pixels = source.file != null ? readBuffer : source.pixels)
        {
            Texture2D texture = hasMipmaps && SoftwareRenderer.IsInUse ? SoftwareRenderer.Load(pixels, width) : LoadTextureFromImage(new()
            {
                Data = pixels, Width = width, Height = height,
                Mipmaps = hasMipmaps ? BitOperations.Log2((uint)width) + 1 : 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
            SetTextureFilter(texture, hasMipmaps ? TextureFilter.Trilinear : TextureFilter.Bilinear);
            SetTextureWrap(texture, TextureWrap.Repeat);
            if (hasMipmaps && WindowCreation.HasGraphicsCard)
                // Keeps distant floors sharp; comes last, because raylib resets it otherwise.
                SetTextureFilter(texture, TextureFilter.Anisotropic8X);
            return texture;
        }
    }
}
