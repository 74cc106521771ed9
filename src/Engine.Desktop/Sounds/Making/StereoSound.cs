namespace Engine.Desktop;

/// <summary>A finished sound in stereo.</summary>
sealed record StereoSound(float[] Left, float[] Right)
{
    public const int Rate = 44100;

    public float Seconds => Left.Length / (float)Rate;

    /// <summary>
    /// Makes it as loud as others of this level: its peaks stay below so many decibels, and its body some way below that.
    /// By peaks alone, a small bell would be far louder than a heavy door.
    /// </summary>
    public void SetLevel(float decibels)
    {
        const float BodyBelowPeak = -14;
        float byPeak = Pow(10, decibels / 20) / FindPeak(), byBody = Pow(10, (decibels + BodyBelowPeak) / 20) / FindLoudness();
        Scale(Min(byPeak, byBody));
    }

    float FindPeak()
    {
        float loudest = 1e-6f;
        for (int i = 0; i < Left.Length; i++)
            loudest = Max(loudest, Max(Abs(Left[i]), Abs(Right[i])));
        return loudest;
    }

    /// <summary>How loud its loudest tenth of a second is to an ear, which hardly hears what is deep.</summary>
    float FindLoudness()
    {
        const int Window = Rate / 10;
        const float DeepPitch = 450;
        float share = 1 - Exp(-Tau * DeepPitch / Rate), deep = 0, energy = 0, loudest = 1e-6f;
        for (int i = 0; i < Left.Length; i++)
        {
            float sample = (Left[i] + Right[i]) / 2;
            deep += share * (sample - deep);
            energy += ((sample - deep) * (sample - deep) - energy) / Window;
            loudest = Max(loudest, energy);
        }
        return Sqrt(loudest);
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
