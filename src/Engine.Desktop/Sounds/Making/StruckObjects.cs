namespace Engine.Desktop;

/// <summary>Objects that ring when they are struck. Their material determines the overtones and how long each of them lasts.</summary>
static class StruckObjects
{
    /// <summary>An overtone: its pitch as a factor of the sound's pitch, its loudness, and how fast it fades.</summary>
    readonly record struct Overtone(float Pitch, float Loudness, float Damping);

    public static readonly WaveGenerator
        Metal = Struck(4.5f, (1, .8f, 1), (1.483f, .6f, 1.3f), (2.076f, .5f, 1.7f), (2.741f, .45f, 2.2f), (3.613f, .3f, 3), (4.86f, .2f, 4)),
        Bell  = Struck(4.2f, (.5f, .35f, .7f), (1, .8f, 1), (1.19f, .3f, 1.2f), (2.003f, .5f, 1.6f), (2.99f, .25f, 2.4f), (4.21f, .15f, 3.5f)),
        Glass = Struck(4.6f, (1, .9f, 1), (2.32f, .4f, 1.9f), (4.25f, .25f, 3), (6.63f, .12f, 4.5f)),
        Wood  = Struck(6, (1, .9f, 1), (2.57f, .5f, 1.7f), (4.1f, .3f, 2.6f), (5.4f, .15f, 3.6f)),
        Stone = Struck(8, (1, .7f, 1), (1.34f, .6f, 1.1f), (1.87f, .55f, 1.3f), (2.63f, .5f, 1.6f), (3.71f, .4f, 2), (5.2f, .3f, 2.6f)),
        Skin  = Struck(5.5f, (1, 1, 1), (1.59f, .55f, 1.6f), (2.14f, .4f, 2.1f), (2.65f, .25f, 2.6f), (3.16f, .18f, 3.2f));

    static WaveGenerator Struck(float damping, params (float pitch, float loudness, float damping)[] overtones)
    {
        Overtone[] scaledOvertones = overtones.Select(tone => new Overtone(tone.pitch, tone.loudness, tone.damping * damping)).ToArray();
        return (sound, pitch, random) =>
        {
            foreach (Overtone overtone in scaledOvertones)
                Ring(sound, pitch * (overtone.Pitch * (1 + 0.006f * Waves.SignedRandom(random))), overtone);
        };
    }

    /// <summary>A fading sine wave, calculated as a point that circles the origin and comes closer with each sample.</summary>
    static void Ring(Span<float> sound, Glide pitch, Overtone overtone)
    {
        const int BlockLength = 32;   // number of samples with the same pitch
        if (pitch.From > StereoSound.Rate * 0.45f)
            return;
        float x = 0, y = overtone.Loudness, decay = Exp(-overtone.Damping / sound.Length);
        for (int start = 0; start < sound.Length; start += BlockLength)
        {
            var (sin, cos) = SinCos(Tau * pitch.At(start / (float)sound.Length) / StereoSound.Rate);
            (sin, cos) = (sin * decay, cos * decay);
            for (int i = start; i < Math.Min(start + BlockLength, sound.Length); i++)
            {
                sound[i] += x;
                (x, y) = (x * cos + y * sin, y * cos - x * sin);
            }
        }
    }
}
