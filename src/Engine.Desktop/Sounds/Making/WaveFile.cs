using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Reads and writes 16-bit stereo WAV files.</summary>
static class WaveFile
{
    const int HeaderBytes = 44, BytesPerFrame = 4;

    /// <summary>16-bit samples, left and right alternating.</summary>
    public static short[] ToSamples(StereoSound sound)
    {
        var samples = new short[sound.Left.Length * 2];
        for (int i = 0; i < sound.Left.Length; i++)
        {
            samples[2 * i] = (short)(sound.Left[i] * short.MaxValue);
            samples[2 * i + 1] = (short)(sound.Right[i] * short.MaxValue);
        }
        return samples;
    }

    public static void Save(string path, short[] samples)
    {
        const short Uncompressed = 1, Channels = 2, BitsPerSample = 16;
        int bytes = samples.Length * sizeof(short);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(HeaderBytes - 8 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write(Uncompressed);
        file.Write(Channels);
        file.Write(StereoSound.Rate);
        file.Write(StereoSound.Rate * BytesPerFrame);
        file.Write((short)BytesPerFrame);
        file.Write(BitsPerSample);
        file.Write("data"u8);
        file.Write(bytes);
        file.Write(MemoryMarshal.AsBytes(samples.AsSpan()));
    }

    /// <summary>Reads a file written by <see cref="Save"/>. Null if it is incomplete.</summary>
    public static short[]? Load(string path)
    {
        using FileStream file = File.OpenRead(path);
        Span<byte> header = stackalloc byte[HeaderBytes];
        if (file.ReadAtLeast(header, HeaderBytes, throwOnEndOfStream: false) < HeaderBytes
            || BitConverter.ToInt32(header[^4..]) != file.Length - HeaderBytes)
            return null;
        var samples = new short[(file.Length - HeaderBytes) / sizeof(short)];
        file.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        return samples;
    }
}
