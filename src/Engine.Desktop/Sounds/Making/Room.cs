namespace Engine.Desktop;

/// <summary>
/// The echo of walls: eight ways of different length on which sound runs to and fro. At each end they mix, and stone swallows some of the high tones.
/// </summary>
sealed class Room(float share, float size)
{
    const int Ways = 8;
    const float LowestPitch = 28, LowestEcho = 140;

    /// <summary>What each ear gets of the other's echo. Two that have nothing in common cancel each other on a single loudspeaker.</summary>
    const float Shared = 0.35f;

    /// <summary>In samples; no number divides another, so that echoes never fall together.</summary>
    static readonly int[] lengths = [1123, 1303, 1481, 1693, 1877, 2083, 2311, 2521];

    /// <summary>Seconds until nothing is left of an echo.</summary>
    public float EchoSeconds => share == 0 ? 0 : 1.6f * size;

    /// <summary>Turns a recording into a finished sound. Before a loop begins, its end has already been heard: so its echo has no seam.</summary>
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

    /// <summary>Turns one click into a handful, and changes no tone's loudness. Without corners, the echo of a step rattles.</summary>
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

    /// <summary>Each way gets a little of all others, and nothing is lost.</summary>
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
