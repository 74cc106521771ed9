namespace Engine.Desktop;

/// <summary>
/// Reverberation: eight delay lines of different length with feedback. After each round they are mixed, and lose some of the high frequencies.
/// </summary>
sealed class Reverb(float echoFraction, float size)
{
    const int DelayLines = 8;
    const float SoundCutoff = 28, EchoCutoff = 140;

    /// <summary>
    /// Fraction of the other channel's echo that each channel gets. Channels without anything in common would partly cancel each other on a single
    /// speaker.
    /// </summary>
    const float CrossFeed = 0.35f;

    /// <summary>Lengths of the delay lines in samples. They are prime numbers, so that echoes don't coincide.</summary>
    static readonly int[] lengths = [1123, 1303, 1481, 1693, 1877, 2083, 2311, 2521];

    /// <summary>Seconds until the echo has faded.</summary>
    public float EchoSeconds => echoFraction == 0 ? 0 : 1.6f * size;

    /// <summary>Adds the echo to a recording. For a loop, its end is processed first, so that the echo continues across the start.</summary>
    public StereoSound Apply(Recording recording)
    {
        int leadIn = recording.IsLoop ? Math.Min(recording.Left.Length, (int)((0.1f + 2 * EchoSeconds) * StereoSound.Rate)) : 0;
        Highpass(recording.Left, leadIn);
        Highpass(recording.Right, leadIn);
        if (echoFraction > 0)
            AddEcho(recording.Left, recording.Right, leadIn);
        return new(recording.Left, recording.Right);
    }

    static void Highpass(float[] samples, int leadIn)
    {
        var filter = new HighpassFilter(SoundCutoff);
        for (int i = samples.Length - leadIn; i < samples.Length; i++)
            filter.Next(samples[i]);
        for (int i = 0; i < samples.Length; i++)
            samples[i] = filter.Next(samples[i]);
    }

    void AddEcho(float[] left, float[] right, int leadIn)
    {
        var delayLines = new float[DelayLines][];
        Span<float> decay = stackalloc float[DelayLines], filtered = stackalloc float[DelayLines], outputs = stackalloc float[DelayLines];
        Span<int> positions = stackalloc int[DelayLines];
        for (int line = 0; line < DelayLines; line++)
        {
            delayLines[line] = new float[(int)(lengths[line] * (0.5f + 0.5f * size))];
            decay[line] = Pow(0.001f, delayLines[line].Length / (EchoSeconds * StereoSound.Rate));
        }

        HighpassFilter highpassLeft = new(EchoCutoff), highpassRight = new(EchoCutoff);
        AllpassFilter[] diffusersLeft = CreateDiffusers(113, 241, 337), diffusersRight = CreateDiffusers(127, 229, 353);
        for (int i = -leadIn; i < left.Length; i++)
        {
            int index = i < 0 ? i + left.Length : i;
            for (int line = 0; line < DelayLines; line++)
                outputs[line] = filtered[line] += 0.55f * (delayLines[line][positions[line]] * decay[line] - filtered[line]);
            float echoLeft = outputs[0] + outputs[2] - outputs[4] + outputs[6];
            float echoRight = outputs[1] + outputs[3] - outputs[5] + outputs[7];

            Mix(outputs);
            float newLeft = Diffuse(diffusersLeft, highpassLeft.Next(left[index]));
            float newRight = Diffuse(diffusersRight, highpassRight.Next(right[index]));
            for (int line = 0; line < DelayLines; line++)
            {
                delayLines[line][positions[line]] = outputs[line] + (line % 2 == 0 ? newLeft : newRight);
                positions[line] = positions[line] + 1 == delayLines[line].Length ? 0 : positions[line] + 1;
            }
            if (i < 0)
                continue;
            left[index] = left[index] * (1 - echoFraction) + (echoLeft + CrossFeed * echoRight) * echoFraction * 0.6f;
            right[index] = right[index] * (1 - echoFraction) + (echoRight + CrossFeed * echoLeft) * echoFraction * 0.6f;
        }
    }

    AllpassFilter[] CreateDiffusers(params int[] lengths) =>
        lengths.Select(length => new AllpassFilter((int)(length * (0.5f + 0.5f * size)))).ToArray();

    static float Diffuse(AllpassFilter[] diffusers, float sample)
    {
        foreach (AllpassFilter diffuser in diffusers)
            sample = diffuser.Next(sample);
        return sample;
    }

    /// <summary>
    /// Allpass filter: spreads a click over time without changing the volume of any frequency. Without it, the echo of a footstep rattles.
    /// </summary>
    sealed class AllpassFilter(int length)
    {
        const float Gain = 0.6f;
        readonly float[] buffer = new float[length];
        int index;

        public float Next(float sample)
        {
            float delayed = buffer[index], output = delayed - Gain * sample;
            buffer[index] = sample + Gain * output;
            index = index + 1 == length ? 0 : index + 1;
            return output;
        }
    }

    /// <summary>Mixes all delay lines with each other without changing their total energy.</summary>
    static void Mix(Span<float> samples)
    {
        for (int step = 1; step < DelayLines; step *= 2)
            for (int i = 0; i < DelayLines; i++)
                if ((i & step) == 0)
                    (samples[i], samples[i | step]) = (samples[i] + samples[i | step], samples[i] - samples[i | step]);
        for (int i = 0; i < DelayLines; i++)
            samples[i] *= 0.35355339f;
    }

    struct HighpassFilter(float cutoff)
    {
        readonly float factor = Exp(-Tau * cutoff / StereoSound.Rate);
        float output, previous;

        public float Next(float sample)
        {
            output = factor * (output + sample - previous);
            previous = sample;
            return output;
        }
    }
}
