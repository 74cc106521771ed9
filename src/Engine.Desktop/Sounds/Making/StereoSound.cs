namespace Engine.Desktop;

/// <summary>A finished sound in stereo.</summary>
sealed record StereoSound(float[] Left, float[] Right)
{
    public const int Rate = 44100;

    /// <summary>Recipes count from the highest peak that most sounds have. What an ear adds up lies lower.</summary>
    public const float LoudnessAboveLevel = -8.5f;

    public float Seconds => Left.Length / (float)Rate;

    /// <summary>
    /// Makes it as loud as others of this level to an ear. Peaks that stand out far are pressed, as by peaks alone a falling rock would be
    /// quieter than a small bell.
    /// </summary>
    public void SetLevel(float decibels, bool isLoop)
    {
        const float PeakAboveLevel = 6, LoopsPeakAboveLevel = 8.5f, HighestPeak = -3;
        float wanted = Share(decibels + LoudnessAboveLevel);
        float ceiling = Share(Min(decibels + (isLoop ? LoopsPeakAboveLevel : PeakAboveLevel), HighestPeak));
        for (int attempt = 0; attempt < 5; attempt++)   // what is pressed grows quieter, too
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

    /// <summary>Ears add up a fifth of a second: of a sound the loudest one counts, of a loop all in which it isn't silent.</summary>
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

    /// <summary>As meters for broadcasts weigh them: what is deep counts less to an ear, and what is high 4 decibels more.</summary>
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

    /// <summary>Bends what is higher than this, and leaves all below two thirds of it alone.</summary>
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

    /// <summary>Presses the highest peaks together, as a tape does: small loudspeakers then carry what is deep, too.</summary>
    public void Press(float strength)
    {
        Scale(strength / FindPeak());
        for (int i = 0; i < Left.Length; i++)
            (Left[i], Right[i]) = (Tanh(Left[i]), Tanh(Right[i]));
    }

    /// <summary>Ends softly where nothing more can be heard.</summary>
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
