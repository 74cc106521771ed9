namespace Engine.Desktop;

/// <summary>Loads and saves PNG files with .NET, because raylib fails on Windows if the path has characters outside the system's code page.</summary>
static unsafe class ImageFiles
{
    public static void Save(this Image image, string file)
    {
        int length;
        fixed (byte* extension = ".png\0"u8)
        {
            byte* png = ExportImageToMemory(image, (sbyte*)extension, &length);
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

    /// <summary>Returns an image of size 0 if the file can't be read.</summary>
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
