using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Uploads textures with mipmaps when there is no graphics card. The driver has to know the number of mipmaps first. Otherwise it allocates memory
/// for the largest one alone, and then again for all of them.
/// </summary>
static unsafe class SoftwareRenderer
{
    const int Texture = 0x0DE1, MaxLevel = 0x813D, Rgba8 = 0x8058, Rgba = 0x1908, UnsignedByte = 0x1401;

    public static readonly bool IsInUse = OperatingSystem.IsLinux() && !WindowCreation.HasGraphicsCard;

    /// <param name="pixels">The picture, followed by its mipmaps.</param>
    public static Texture2D Load(Color* pixels, int size)
    {
        int levels = BitOperations.Log2((uint)size) + 1;
        uint id = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(id);
        SetParameter(Texture, MaxLevel, levels - 1);
        for (int level = 0, levelSize = size; level < levels; level++, levelSize /= 2)
        {
            SetPicture(Texture, level, Rgba8, levelSize, levelSize, 0, Rgba, UnsignedByte, pixels);
            pixels += levelSize * levelSize;
        }
        Rlgl.DisableTexture();
        return new() { Id = id, Width = size, Height = size, Mipmaps = levels, Format = PixelFormat.UncompressedR8G8B8A8 };
    }

    [DllImport("libGL.so.1", EntryPoint = "glTexParameteri")]
    static extern void SetParameter(int target, int name, int value);

    [DllImport("libGL.so.1", EntryPoint = "glTexImage2D")]
    static extern void SetPicture(int target, int level, int internalFormat, int width, int height, int border, int format, int type, void* pixels);
}
