namespace Engine.Desktop;

/// <summary>
/// The echo of walls: eight ways of different length on which sound runs to and fro. At each end they mix, and stone swallows some of the high tones.
/// </summary>
sealed class Room(float share, float size)
{
    const int Ways = 8;
    const float LowestPitch = 28, LowestEcho = 140;

    /// <summary>In samples; no number divides another, so that echoes never fall together.</summary>
    static readonly int[] lengths = [1123, 1303, 1481, 1693, 1877, 2083, 2311, 2521];

    /// <summary>Seconds until nothing is left of an echo.</summary>
    public float EchoSeconds => share == 0 ? 0 : 1.6f * size;

    /// <summary>Before a loop begins, its end has already been heard: so its echo has no seam.</summary>
    public StereoSound Fill(Recording recording)
    {
        int before = recording.IsLoop ? Math.Min(recording.Left.Length, (int)(2 * EchoSeconds * StereoSound.Rate)) : 0;
        float[] left = Highpass(recording.Left, LowestPitch, before), right = Highpass(recording.Right, LowestPitch, before);
        if (share > 0)
            AddEcho(left, right, before);
        return new(left, right);
    }

    static float[] Highpass(float[] samples, float pitch, int before)
    {
        var result = new float[samples.Length];
        float keep = Exp(-Tau * pitch / StereoSound.Rate), high = 0, last = 0;
        for (int i = -before; i < samples.Length; i++)
        {
            int place = i < 0 ? i + samples.Length : i;
            result[place] = high = keep * (high + samples[place] - last);
            last = samples[place];
        }
        return result;
    }

    void AddEcho(float[] left, float[] right, int before)
    {
        float[] dryLeft = Highpass(left, LowestEcho, before), dryRight = Highpass(right, LowestEcho, before);
        var ways = new float[Ways][];
        var kept = new float[Ways];
        for (int way = 0; way < Ways; way++)
        {
            ways[way] = new float[(int)(lengths[way] * (0.5f + 0.5f * size))];
            kept[way] = Pow(0.001f, ways[way].Length / (EchoSeconds * StereoSound.Rate));
        }

        Span<float> soft = stackalloc float[Ways], arriving = stackalloc float[Ways];
        Span<int> places = stackalloc int[Ways];
        for (int i = -before; i < left.Length; i++)
        {
            int now = i < 0 ? i + left.Length : i;
            for (int way = 0; way < Ways; way++)
            {
                soft[way] += 0.55f * (ways[way][places[way]] * kept[way] - soft[way]);
                arriving[way] = soft[way];
            }
            float echoLeft = arriving[0] + arriving[2] - arriving[4] + arriving[6];
            float echoRight = arriving[1] + arriving[3] - arriving[5] + arriving[7];

            Mix(arriving);
            for (int way = 0; way < Ways; way++)
            {
                ways[way][places[way]] = arriving[way] + (way % 2 == 0 ? dryLeft[now] : dryRight[now]);
                places[way] = places[way] + 1 == ways[way].Length ? 0 : places[way] + 1;
            }
            if (i >= 0)
            {
                left[now] = left[now] * (1 - share) + echoLeft * share * 0.6f;
                right[now] = right[now] * (1 - share) + echoRight * share * 0.6f;
            }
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
}
