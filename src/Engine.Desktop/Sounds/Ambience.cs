namespace Engine.Desktop;

/// <summary>Half a minute of a dungeon: wind, a low hum, drops and a fire far away. It repeats without a seam.</summary>
static class Ambience
{
    const float Seconds = 30;
    const int Samples = (int)(Seconds * StereoSound.Rate);
    const int Overlap = 3 * StereoSound.Rate;

    public static StereoSound Play()
    {
        var random = new Random(7);
        float[] recording = Wind(random);
        AddHum(recording);
        AddDrops(recording, random);
        AddCrackles(recording, random);
        AddRumbles(recording, random);
        return Room.Fill(recording, 0.35f, 1.6f, isLoop: true);
    }

    /// <summary>Two bands of noise that breathe. All rhythms fit a whole number of times into the loop.</summary>
    static float[] Wind(Random random)
    {
        var wind = new float[Samples + Overlap];
        var low = new Band(0.16f);
        var high = new Band(0.08f);
        float rumble = 0;
        for (int i = 0; i < wind.Length; i++)
        {
            float noise = random.NextSingle() * 2 - 1, turn = i / (float)Samples * Tau;
            rumble += 0.012f * (noise - rumble);
            wind[i] = low.Next(noise, 230 + 130 * Sin(turn * 3) + 70 * Sin(turn * 7 + 1)) * 0.075f * (0.6f + 0.4f * Sin(turn * 2))
                + high.Next(noise, 640 + 190 * Sin(turn * 5 + 2)) * 0.016f * (0.5f + 0.5f * Sin(turn * 3 + 2))
                + rumble * 0.55f;
        }

        for (int i = 0; i < Overlap; i++)
        {
            float share = i / (float)Overlap;
            wind[i] = wind[i] * Sqrt(share) + wind[Samples + i] * Sqrt(1 - share);
        }
        return wind[..Samples];
    }

    static void AddHum(float[] recording)
    {
        for (int i = 0; i < recording.Length; i++)
        {
            float time = i / (float)StereoSound.Rate;
            float Tone(float pitch) => Sin(Tau * Round(pitch * Seconds) / Seconds * time);
            float tones = Tone(55) + 0.7f * Tone(55.4f) + 0.5f * Tone(82.3f) + 0.3f * Tone(110.2f);
            recording[i] += 0.045f * tones * (0.7f + 0.3f * Sin(Tau * 2 * time / Seconds));
        }
    }

    static void AddDrops(float[] recording, Random random)
    {
        for (int drop = 0; drop < 17; drop++)
        {
            float start = random.NextSingle() * Seconds, pitch = 900 + 900 * random.NextSingle(), gain = 0.05f + 0.10f * random.NextSingle();
            new Voice("sine", start, 0.07f, (pitch, pitch * 1.5f), gain, 0.002f, (9000, 9000)).AddTo(recording, random, isLoop: true);
            new Voice("sine", start + 0.09f, 0.07f, (pitch * 1.25f, pitch * 1.875f), gain * 0.4f, 0.002f, (9000, 9000)).AddTo(recording, random, isLoop: true);
        }
    }

    static void AddCrackles(float[] recording, Random random)
    {
        for (int crackle = 0; crackle < 150; crackle++)
        {
            float start = random.NextSingle() * Seconds, length = 0.004f + 0.012f * random.NextSingle();
            float gain = 0.02f + 0.09f * Pow(random.NextSingle(), 3);
            new Voice("noise", start, length, (0, 0), gain, 0.0005f, (6000, 2500), 700).AddTo(recording, random, isLoop: true);
        }
    }

    static void AddRumbles(float[] recording, Random random)
    {
        foreach (var (start, pitch) in ((float, float)[])[(7.5f, 61), (21, 52)])
            new Voice("sine", start, 3.2f, (pitch, pitch * 0.7f), 0.16f, 1.1f, (300, 200)).AddTo(recording, random, isLoop: true);
    }

    /// <summary>Lets only the tones near one pitch through.</summary>
    sealed class Band(float damping)
    {
        float low, band;

        public float Next(float sample, float pitch)
        {
            float share = Tau * pitch / StereoSound.Rate;
            low += share * band;
            band += share * (sample - low - damping * band);
            return band;
        }
    }
}
