namespace Engine.Desktop;

/// <summary>A plucked string: a short loop of noise that gets softer with each round (Karplus-Strong synthesis).</summary>
static class PluckedString
{
    /// <summary>Gut gets dull soon, wire rings longer.</summary>
    public static readonly WaveGenerator Gut = Pluck(softness: 0.42f, brightness: 0.45f, seconds: 2.2f), Wire = Pluck(0.22f, 0.7f, 4.5f);

    static WaveGenerator Pluck(float softness, float brightness, float seconds) => (sound, pitch, random) =>
    {
        // The filters in the loop cause a delay, too. The remaining fraction of a sample is corrected, to keep the string in tune.
        float period = StereoSound.Rate / pitch.From - softness;
        int length = Math.Max(2, (int)(period - 0.3f));
        float fraction = period - length, tuning = (1 - fraction) / (1 + fraction);
        float loss = Pow(0.001f, 1 / (pitch.From * seconds * Sqrt(110 / pitch.From)));   // high strings fade sooner

        float[] loop = Plucked(length, brightness, random);
        float previous = 0, tunedIn = 0, tunedOut = 0;
        for (int i = 0, index = 0; i < sound.Length; i++)
        {
            float sample = loop[index];
            sound[i] = sample;
            float soft = loss * ((1 - softness) * sample + softness * previous);
            previous = sample;
            tunedOut = tuning * (soft - tunedOut) + tunedIn;
            tunedIn = soft;
            loop[index] = tunedOut;
            index = index + 1 == length ? 0 : index + 1;
        }
    };

    /// <summary>The string is plucked at a fifth of its length, so overtones with a node there are missing.</summary>
    static float[] Plucked(int length, float brightness, Random random)
    {
        var noise = new float[length];
        float soft = 0;
        for (int i = 0; i < length; i++)
            noise[i] = soft += brightness * (Waves.SignedRandom(random) - soft);

        var plucked = new float[length];
        int finger = Math.Max(1, length / 5);
        for (int i = 0; i < length; i++)
            plucked[i] = noise[i] - noise[(i + finger) % length];
        float peak = Math.Max(0.01f, plucked.Max(Math.Abs)), average = plucked.Average();
        for (int i = 0; i < length; i++)
            plucked[i] = (plucked[i] - average) / peak;
        return plucked;
    }
}
