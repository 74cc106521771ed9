namespace Engine.Desktop;

/// <summary>A finished sound in stereo.</summary>
sealed record StereoSound(float[] Left, float[] Right)
{
    public const int Rate = 44100;

    /// <summary>Decibels from the level of a recipe, which refers to the peaks of most sounds, to its perceived loudness.</summary>
    public const float LoudnessAboveLevel = -8.5f;

    public float Seconds => Left.Length / (float)Rate;

    /// <summary>
    /// Sets the perceived loudness, and compresses high peaks. If only peaks counted, a falling rock would be quieter than a small bell.
    /// </summary>
    public void SetLevel(float decibels, bool isLoop)
    {
        const float PeakAboveLevel = 6, LoopsPeakAboveLevel = 8.5f, HighestPeak = -3;
        float wanted = Share(decibels + LoudnessAboveLevel);
        float ceiling = Share(Min(decibels + (isLoop ? LoopsPeakAboveLevel : PeakAboveLevel), HighestPeak));
        for (int attempt = 0; attempt < 5; attempt++)   // compressing makes the sound quieter, too
        {
            float missing = wanted / FindLoudness(isLoop);
            if (attempt > 0 && missing < 1.02f)
                return;
            Scale(missing);
            Limit(ceiling);
        }
    }

    static float Share(float decibels) => Pow(10, decibels / 20);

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
        const int Parts = 20, PartLength = Rate / 5 / Parts;
        var energies = new double[Left.Length / PartLength + 1];
        AddEnergies(Left, energies, PartLength);
        AddEnergies(Right, energies, PartLength);

        var heard = new double[energies.Length];
        double energy = 0;
        for (int i = 0; i < heard.Length; i++)
        {
            energy += energies[i] - (i < Parts ? 0 : energies[i - Parts]);
            heard[i] = Math.Max(1e-12, energy / (Parts * PartLength));
        }
        double silence = heard.Average() / 10;
        return (float)Math.Sqrt(isLoop ? heard.Where(now => now > silence).Average() : heard.Max());
    }

    /// <summary>Weighted as in loudness meters for broadcasts: low frequencies count less, high ones 4 decibels more.</summary>
    static void AddEnergies(float[] ear, double[] energies, int partLength)
    {
        const float Damping = 1.414f, MiddleGain = 1.259f * Damping, HighGain = 1.585f;
        float tooDeep = 1 - Exp(-Tau * 38 / Rate), share = Tan(PI * 1682 / Rate), rest = 1 / (1 + share * (share + Damping));
        float deep = 0, deeper = 0, keptMiddle = 0, keptLow = 0;
        for (int i = 0; i < ear.Length; i++)
        {
            deep += tooDeep * (ear[i] - deep);
            deeper += tooDeep * (ear[i] - deep - deeper);
            float high = (ear[i] - deep - deeper - keptLow - (share + Damping) * keptMiddle) * rest;
            float middle = keptMiddle + share * high, low = keptLow + share * middle;
            (keptMiddle, keptLow) = (middle + share * high, low + share * middle);
            float heard = low + MiddleGain * middle + HighGain * high;
            energies[i / partLength] += heard * heard;
        }
    }

    /// <summary>Compresses everything above this value into it. Samples below two thirds of it don't change.</summary>
    void Limit(float highest)
    {
        float soft = 0.66f * highest, rest = highest - soft;
        foreach (float[] ear in new[] { Left, Right })
            for (int i = 0; i < ear.Length; i++)
                if (Abs(ear[i]) > soft)
                    ear[i] = CopySign(soft + rest * Tanh((Abs(ear[i]) - soft) / rest), ear[i]);
    }

    void Scale(float factor)
    {
        for (int i = 0; i < Left.Length; i++)
            (Left[i], Right[i]) = (Left[i] * factor, Right[i] * factor);
    }

    /// <summary>Compresses the highest peaks like a tape, which makes low frequencies audible on small speakers.</summary>
    public void Press(float strength)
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
