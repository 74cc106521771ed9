using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Pictures that take long to paint: painted once, kept for the next start.</summary>
static class KeptPixels
{
    /// <param name="name">Another picture needs another name.</param>
    public static Color[] FindOrPaint(string name, int count, Func<Color[]> paint)
    {
        if (MadeFiles.Find(name) is { } path && File.ReadAllBytes(path) is var kept && kept.Length == count * Marshal.SizeOf<Color>())
            return MemoryMarshal.Cast<byte, Color>(kept).ToArray();
        Color[] painted = paint();
        MadeFiles.Keep(name, unfinished => File.WriteAllBytes(unfinished, MemoryMarshal.AsBytes(painted.AsSpan()).ToArray()));
        return painted;
    }

    public static unsafe Texture2D Upload(Color[] pixels, int width, int height, bool isSeenFromAfar)
    {
        fixed (Color* data = pixels)
        {
            Texture2D texture = LoadTextureFromImage(new()
            {
                Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
            if (isSeenFromAfar)
                GenTextureMipmaps(ref texture);
            SetTextureFilter(texture, isSeenFromAfar ? TextureFilter.Trilinear : TextureFilter.Bilinear);
            SetTextureWrap(texture, TextureWrap.Repeat);
            return texture;
        }
    }
}
