using System.IO.Compression;
using System.Text;

namespace Pell2;

/// <summary>Compresses the text of a house to a code that can be sent in a message: raw DEFLATE in Base64.</summary>
public static class StringCompression
{
    /// <summary>Limit for the unpacked text, about ten times the size of a full house. Without it, a short code could unpack to gigabytes.</summary>
    public const int MaxBytes = 1 << 20;

    public static string Compress(string text)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
            deflate.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.ToArray());
    }

    /// <summary>Throws <see cref="FormatException"/> or <see cref="InvalidDataException"/> if the code is invalid.</summary>
    public static string Decompress(string code)
    {
        using var deflate = new DeflateStream(new MemoryStream(Convert.FromBase64String(code)), CompressionMode.Decompress);
        var text = new byte[MaxBytes + 1];
        int length = deflate.ReadAtLeast(text, text.Length, throwOnEndOfStream: false);
        return length <= MaxBytes ? Encoding.UTF8.GetString(text, 0, length)
            : throw new InvalidDataException($"The house code unpacks to more than {MaxBytes} bytes.");
    }
}
