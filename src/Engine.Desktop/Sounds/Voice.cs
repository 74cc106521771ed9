using System.Globalization;

namespace Engine.Desktop;

/// <summary>One wave with its loudness and filters: a line of a sound recipe.</summary>
sealed record Voice(
    string Wave, float Start, float Length, (float from, float to) Pitch, float Gain, float Attack, (float from, float to) Lowpass, float Highpass = 0)
{
    public float End => Start + Length;

    public static Voice Parse(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return new(
            words[0], Number(words[1]), Number(words[2]), Range(words[3]), Number(words[4]), Number(words[5]), Range(words[6]),
            words.Length > 7 ? Number(words[7]) : 0);
    }

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    static (float, float) Range(string word)
    {
        string[] ends = word.Split('>');
        return (Number(ends[0]), Number(ends[1]));
    }

    /// <summary>Adds the voice to a recording. In a loop, what runs past the end comes back at the start.</summary>
    public void AddTo(float[] recording, Random random, bool isLoop = false)
    {
        Wave wave = Waves.Begin(Wave, Pitch.from, random);
        int first = (int)(Start * StereoSound.Rate), count = (int)(Length * StereoSound.Rate);
        float low1 = 0, low2 = 0, high = 0, before = 0;
        float highpassShare = Exp(-Tau * Highpass / StereoSound.Rate);

        for (int i = 0; i < count; i++)
        {
            float progress = i / (float)count;
            float sample = wave(i, progress, Glide(Pitch, progress)) * Loudness(i, progress);

            float lowpassShare = 1 - Exp(-Tau * Glide(Lowpass, progress) / StereoSound.Rate);
            low1 += lowpassShare * (sample - low1);
            low2 += lowpassShare * (low1 - low2);
            sample = low2;
            if (Highpass > 0)
            {
                high = highpassShare * (high + sample - before);
                before = sample;
                sample = high;
            }

            int place = isLoop ? (first + i) % recording.Length : first + i;
            if (place < recording.Length)
                recording[place] += sample * Gain;
        }
    }

    static float Glide((float from, float to) range, float progress) =>
        range.from > 0 ? range.from * Pow(range.to / range.from, progress) : 0;

    float Loudness(int i, float progress)
    {
        float rest = 1 - progress;
        bool isSwell = Attack > Length * 0.4f;
        float fade = Wave switch
        {
            "pluck" => Math.Min(1, rest * 12),
            "flute" or "saw" => SmoothStep(1, 0.72f, progress),
            "creak" => Sin(progress * PI),
            _ when isSwell => Math.Min(1, rest * Length / Math.Max(0.02f, Length - Attack)),
            _ => Pow(1 - Math.Max(0, (progress * Length - Attack) / (Length - Attack)), 2.2f),
        };
        return fade * Math.Min(1, i / Math.Max(1, Attack * StereoSound.Rate));
    }
}
