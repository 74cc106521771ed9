namespace Engine.Desktop;

/// <summary>A finished sound in stereo.</summary>
sealed record StereoSound(float[] Left, float[] Right)
{
    public const int Rate = 44100;

    public float Seconds => Left.Length / (float)Rate;

    /// <summary>
    /// Makes it as loud as others of this level to an ear, which adds up a fifth of a second. Peaks that stand out far are pressed, as by
    /// peaks alone a falling rock would be quieter than a small bell.
    /// </summary>
    public void SetLevel(float decibels)
    {
        const float BodyBelowLevel = -8.5f, PeakAboveLevel = 6, HighestPeak = -3, MostPressed = 9;
        float ceiling = Min(decibels + PeakAboveLevel, HighestPeak);
        Scale(Min(Share(decibels + BodyBelowLevel) / FindLoudness(), Share(ceiling + MostPressed) / FindPeak()));
        Limit(Share(ceiling));
    }

    static float Share(float decibels) => Pow(10, decibels / 20);

    float FindPeak()
    {
        float loudest = 1e-6f;
        for (int i = 0; i < Left.Length; i++)
            loudest = Max(loudest, Max(Abs(Left[i]), Abs(Right[i])));
        return loudest;
    }

    /// <summary>How loud its loudest fifth of a second is: ears hear high tones better, and small loudspeakers lose the deep ones.</summary>
    float FindLoudness()
    {
        const int Window = Rate / 5;
        var energies = new float[Left.Length];
        foreach (float[] ear in new[] { Left, Right })
        {
            float deep = 0, low = 0, deepShare = 1 - Exp(-Tau * 120 / Rate), lowShare = 1 - Exp(-Tau * 1700 / Rate);
            for (int i = 0; i < ear.Length; i++)
            {
                deep += deepShare * (ear[i] - deep);
                float heard = ear[i] - deep;
                low += lowShare * (heard - low);
                heard += 0.58f * (heard - low);
                energies[i] += heard * heard;
            }
        }
        double energy = 0, loudest = 1e-9;
        for (int i = 0; i < energies.Length; i++)
        {
            energy += energies[i] - (i < Window ? 0 : energies[i - Window]);
            loudest = Math.Max(loudest, energy / Window);
        }
        return (float)Math.Sqrt(loudest);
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
