namespace Engine.Desktop;

/// <summary>A finished sound in stereo.</summary>
sealed record StereoSound(float[] Left, float[] Right)
{
    public const int Rate = 44100;

    /// <summary>
    /// Difference in decibels between the perceived loudness of a sound and the level in its recipe. Levels refer to the peaks of a typical sound,
    /// which are higher than its loudness.
    /// </summary>
    public const float LoudnessAboveLevel = -8.5f;

    public float Seconds => Left.Length / (float)Rate;

    /// <summary>
    /// Sets the perceived loudness, and compresses high peaks. If only peaks counted, a falling rock would be quieter than a small bell.
    /// </summary>
    public void SetLevel(float decibels, bool isLoop)
    {
        const float PeakAboveLevel = 6, LoopsPeakAboveLevel = 8.5f, HighestPeak = -3;
        float target = FromDecibels(decibels + LoudnessAboveLevel);
        float ceiling = FromDecibels(Min(decibels + (isLoop ? LoopsPeakAboveLevel : PeakAboveLevel), HighestPeak));
        for (int attempt = 0; attempt < 5; attempt++)   // compressing makes the sound quieter, too
        {
            float factor = target / FindLoudness(isLoop);
            if (attempt > 0 && factor < 1.02f)
                return;
            Scale(factor);
            Limit(ceiling);
        }
    }

    static float FromDecibels(float decibels) => Pow(10, decibels / 20);

    float FindPeak()
    {
        float loudest = 1e-6f;
        for (int i = 0; i < Left.Length; i++)
            loudest = Max(loudest, Max(Abs(Left[i]), Abs(Right[i])));
        return loudest;
    }

    /// <summary>
    /// Perceived loudness over a fifth of a second: the loudest one of a sound, or for a loop the average of all that aren't silent.
    /// </summary>
    public float FindLoudness(bool isLoop)
    {
        const int Blocks = 20, BlockLength = Rate / 5 / Blocks;
        var energies = new double[Left.Length / BlockLength + 1];
        AddEnergies(Left, energies, BlockLength);
        AddEnergies(Right, energies, BlockLength);

        var loudness = new double[energies.Length];
        double energy = 0;
        for (int i = 0; i < loudness.Length; i++)
        {
            energy += energies[i] - (i < Blocks ? 0 : energies[i - Blocks]);
            loudness[i] = Math.Max(1e-12, energy / (Blocks * BlockLength));
        }
        double silence = loudness.Average() / 10;
        return (float)Math.Sqrt(isLoop ? loudness.Where(value => value > silence).Average() : loudness.Max());
    }

    /// <summary>Weighted as in loudness meters for broadcasts: low frequencies count less, high ones 4 decibels more.</summary>
    static void AddEnergies(float[] channel, double[] energies, int blockLength)
    {
        const float Damping = 1.414f, BandGain = 1.259f * Damping, HighGain = 1.585f;
        float bassFactor = 1 - Exp(-Tau * 38 / Rate), coefficient = Tan(PI * 1682 / Rate),
            normalization = 1 / (1 + coefficient * (coefficient + Damping));
        float bass = 0, secondBass = 0, bandState = 0, lowState = 0;
        for (int i = 0; i < channel.Length; i++)
        {
            bass += bassFactor * (channel[i] - bass);
            secondBass += bassFactor * (channel[i] - bass - secondBass);
            float high = (channel[i] - bass - secondBass - lowState - (coefficient + Damping) * bandState) * normalization;
            float band = bandState + coefficient * high, low = lowState + coefficient * band;
            (bandState, lowState) = (band + coefficient * high, low + coefficient * band);
            float weighted = low + BandGain * band + HighGain * high;
            energies[i / blockLength] += weighted * weighted;
        }
    }

    /// <summary>Compresses the peaks, so that no sample is above this value. Samples below two thirds of it don't change.</summary>
    void Limit(float highest)
    {
        float threshold = 0.66f * highest, headroom = highest - threshold;
        foreach (float[] channel in new[] { Left, Right })
            for (int i = 0; i < channel.Length; i++)
                if (Abs(channel[i]) > threshold)
                    channel[i] = CopySign(threshold + headroom * Tanh((Abs(channel[i]) - threshold) / headroom), channel[i]);
    }

    void Scale(float factor)
    {
        for (int i = 0; i < Left.Length; i++)
            (Left[i], Right[i]) = (Left[i] * factor, Right[i] * factor);
    }

    /// <summary>Compresses the highest peaks like a tape, which makes low frequencies audible on small speakers.</summary>
    public void Compress(float strength)
    {
        Scale(strength / FindPeak());
        for (int i = 0; i < Left.Length; i++)
            (Left[i], Right[i]) = (Tanh(Left[i]), Tanh(Right[i]));
    }

    /// <summary>Removes the inaudible end, with a short fade.</summary>
    public StereoSound WithoutSilence()
    {
        const float Inaudible = 0.0015f;
        int end = Left.Length, fade = Rate / 50;
        while (end > fade && Abs(Left[end - 1]) < Inaudible && Abs(Right[end - 1]) < Inaudible)
            end--;
        for (int i = 0; i < Math.Min(fade, end); i++)
        {
            Left[end - 1 - i] *= i / (float)fade;
            Right[end - 1 - i] *= i / (float)fade;
        }
        return new(Left[..end], Right[..end]);
    }
}
