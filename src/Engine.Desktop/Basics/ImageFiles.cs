namespace Engine.Desktop;

/// <summary>Pictures as PNG files. Left to itself, raylib fails in a Windows folder whose name has letters of another language.</summary>
static unsafe class ImageFiles
{
    public static void Save(this Image image, string file)
    {
        int length;
        fixed (byte* kind = ".png\0"u8)
        {
            byte* png = ExportImageToMemory(image, (sbyte*)kind, &length);
            try
            {
                using FileStream stream = File.Create(file);
                stream.Write(new ReadOnlySpan<byte>(png, length));
            }
            finally
            {
                MemFree(png);
            }
        }
    }

    /// <summary>Without size, if there is no picture that can be read.</summary>
    public static Image Load(string file)
    {
        try
        {
            return LoadImageFromMemory(".png", File.ReadAllBytes(file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return default;
        }
    }
}
