namespace Engine.Desktop;

/// <summary>
/// Reverberation: eight delay lines of different length with feedback. After each round they are mixed, and lose some of the high frequencies.
/// </summary>
sealed class Reverb(float share, float size)
{
    const int Ways = 8;
    const float LowestPitch = 28, LowestEcho = 140;

    /// <summary>
    /// Share of the other channel's echo that each channel gets. Channels without anything in common would partly cancel each other on a single
    /// speaker.
    /// </summary>
    const float Shared = 0.35f;

    /// <summary>Lengths of the delay lines in samples. They are prime numbers, so that echoes don't coincide.</summary>
    static readonly int[] lengths = [1123, 1303, 1481, 1693, 1877, 2083, 2311, 2521];

    /// <summary>Seconds until the echo has faded.</summary>
    public float EchoSeconds => share == 0 ? 0 : 1.6f * size;

    /// <summary>Adds the echo to a recording. For a loop, its end is processed first, so that the echo continues across the start.</summary>
    public StereoSound Fill(Recording recording)
    {
        int before = recording.IsLoop ? Math.Min(recording.Left.Length, (int)((0.1f + 2 * EchoSeconds) * StereoSound.Rate)) : 0;
        Highpass(recording.Left, before);
        Highpass(recording.Right, before);
        if (share > 0)
            AddEcho(recording.Left, recording.Right, before);
        return new(recording.Left, recording.Right);
    }

    static void Highpass(float[] samples, int before)
    {
        var filter = new HighpassFilter(LowestPitch);
        for (int i = samples.Length - before; i < samples.Length; i++)
            filter.Next(samples[i]);
        for (int i = 0; i < samples.Length; i++)
            samples[i] = filter.Next(samples[i]);
    }

    void AddEcho(float[] left, float[] right, int before)
    {
        var ways = new float[Ways][];
        Span<float> kept = stackalloc float[Ways], soft = stackalloc float[Ways], arriving = stackalloc float[Ways];
        Span<int> places = stackalloc int[Ways];
        for (int way = 0; way < Ways; way++)
        {
            ways[way] = new float[(int)(lengths[way] * (0.5f + 0.5f * size))];
            kept[way] = Pow(0.001f, ways[way].Length / (EchoSeconds * StereoSound.Rate));
        }

        HighpassFilter clearLeft = new(LowestEcho), clearRight = new(LowestEcho);
        Corner[] cornersLeft = Corners(113, 241, 337), cornersRight = Corners(127, 229, 353);
        for (int i = -before; i < left.Length; i++)
        {
            int now = i < 0 ? i + left.Length : i;
            for (int way = 0; way < Ways; way++)
                arriving[way] = soft[way] += 0.55f * (ways[way][places[way]] * kept[way] - soft[way]);
            float echoLeft = arriving[0] + arriving[2] - arriving[4] + arriving[6];
            float echoRight = arriving[1] + arriving[3] - arriving[5] + arriving[7];

            Mix(arriving);
            float newLeft = Scatter(cornersLeft, clearLeft.Next(left[now])), newRight = Scatter(cornersRight, clearRight.Next(right[now]));
            for (int way = 0; way < Ways; way++)
            {
                ways[way][places[way]] = arriving[way] + (way % 2 == 0 ? newLeft : newRight);
                places[way] = places[way] + 1 == ways[way].Length ? 0 : places[way] + 1;
            }
            if (i < 0)
                continue;
            left[now] = left[now] * (1 - share) + (echoLeft + Shared * echoRight) * share * 0.6f;
            right[now] = right[now] * (1 - share) + (echoRight + Shared * echoLeft) * share * 0.6f;
        }
    }

    Corner[] Corners(params int[] lengths) => lengths.Select(length => new Corner((int)(length * (0.5f + 0.5f * size)))).ToArray();

    static float Scatter(Corner[] corners, float sample)
    {
        foreach (Corner corner in corners)
            sample = corner.Next(sample);
        return sample;
    }

    /// <summary>
    /// Allpass filter: spreads a click over time without changing the volume of any frequency. Without it, the echo of a footstep rattles.
    /// </summary>
    sealed class Corner(int length)
    {
        const float Share = 0.6f;
        readonly float[] kept = new float[length];
        int place;

        public float Next(float sample)
        {
            float old = kept[place], now = old - Share * sample;
            kept[place] = sample + Share * now;
            place = place + 1 == length ? 0 : place + 1;
            return now;
        }
    }

    /// <summary>Mixes all delay lines with each other without changing their total energy.</summary>
    static void Mix(Span<float> ways)
    {
        for (int step = 1; step < Ways; step *= 2)
            for (int i = 0; i < Ways; i++)
                if ((i & step) == 0)
                    (ways[i], ways[i | step]) = (ways[i] + ways[i | step], ways[i] - ways[i | step]);
        for (int i = 0; i < Ways; i++)
            ways[i] *= 0.35355339f;
    }

    struct HighpassFilter(float pitch)
    {
        readonly float keep = Exp(-Tau * pitch / StereoSound.Rate);
        float high, last;

        public float Next(float sample)
        {
            high = keep * (high + sample - last);
            last = sample;
            return high;
        }
    }
}
