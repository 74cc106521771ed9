namespace Engine.Desktop;

/// <summary>A finished sound in stereo.</summary>
sealed record StereoSound(float[] Left, float[] Right)
{
    public const int Rate = 44100;

    const float EchoSeconds = 3.2f;
    const int FadeOut = Rate / 50;

    public static StereoSound FromRecipe(string name)
    {
        string[] lines = SoundRecipes.All[name].text.Split('\n');
        Voice[] voices = lines[..^1].Select(Voice.Parse).ToArray();
        float echo = float.Parse(lines[^1].Replace("room", ""), System.Globalization.CultureInfo.InvariantCulture);

        var recording = new float[(int)((voices.Max(voice => voice.End) + echo * EchoSeconds) * Rate)];
        var random = new Random(name.Length);
        foreach (Voice voice in voices)
            voice.AddTo(recording, random);

        StereoSound sound = Room.Fill(recording, echo);
        sound.Fade();
        return sound;
    }

    void Fade()
    {
        for (int i = 0; i < FadeOut; i++)
        {
            Left[^(i + 1)] *= i / (float)FadeOut;
            Right[^(i + 1)] *= i / (float)FadeOut;
        }
    }

    /// <summary>Writes a WAV file of 16 bits whose loudest point has this height.</summary>
    public void Save(string path, float peak)
    {
        const short Channels = 2, BytesPerFrame = 4, BitsPerSample = 16, Uncompressed = 1;
        float scale = peak * short.MaxValue / Left.Concat(Right).Max(Math.Abs);
        int bytes = Left.Length * BytesPerFrame;

        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write(Uncompressed);
        file.Write(Channels);
        file.Write(Rate);
        file.Write(Rate * BytesPerFrame);
        file.Write(BytesPerFrame);
        file.Write(BitsPerSample);
        file.Write("data"u8);
        file.Write(bytes);
        for (int i = 0; i < Left.Length; i++)
        {
            file.Write((short)(Left[i] * scale));
            file.Write((short)(Right[i] * scale));
        }
    }
}
