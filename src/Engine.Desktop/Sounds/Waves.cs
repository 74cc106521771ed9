namespace Engine.Desktop;

static class Waves
{
    // The overtones of struck things, as multiples of the lowest tone. They make metal sound like metal.
    static readonly float[] Metal = [1, 1.483f, 2.076f, 2.741f, 3.613f];
    static readonly float[] Bell = [1, 2.003f, 2.99f, 4.21f];
    static readonly float[] Wood = [1, 2.57f, 4.1f];

    public static Wave Begin(string name, float pitch, Random random) => name switch
    {
        "sine" => Turning(turn => Sine(turn)),
        "saw" => Turning(turn => (float)(2 * (turn % 1) - 1)),
        "noise" => (_, _, _) => Hiss(random),
        "metal" => Struck(Metal),
        "bell" => Struck(Bell),
        "wood" => Struck(Wood),
        "creak" => Creak(random),
        "flute" => Flute(random),
        "pluck" => Pluck(pitch, random),
        _ => throw new ArgumentException($"There is no wave \"{name}\"."),
    };

    static float Sine(double turn) => Sin((float)(turn % 1) * Tau);

    static float Hiss(Random random) => random.NextSingle() * 2 - 1;

    static float SineAt(int index, float pitch) => Sin(index * Tau * pitch / StereoSound.Rate);

    static Wave Turning(Func<double, float> shape)
    {
        double turn = 0;
        return (_, _, pitch) => shape(turn += pitch / StereoSound.Rate);
    }

    static Wave Struck(float[] overtones)
    {
        double turn = 0;
        return (_, progress, pitch) =>
        {
            turn += pitch / StereoSound.Rate;
            float sum = 0;
            for (int i = 0; i < overtones.Length; i++)
                sum += Sine(turn * overtones[i]) * Exp(-progress * (4.2f + i * 2.6f)) / (1 + i * 0.55f);
            return sum * 0.7f;
        };
    }

    /// <summary>A hinge: small knocks at uneven times, each ringing for a moment.</summary>
    static Wave Creak(Random random)
    {
        double turn = 0;
        float unevenness = 1, ringing = 0;
        return (index, _, pitch) =>
        {
            turn += pitch * unevenness / StereoSound.Rate;
            if (turn > 1)
            {
                turn--;
                unevenness = 0.7f + 0.6f * random.NextSingle();
                ringing = 1;
            }
            ringing *= 0.9965f;
            return ringing * (SineAt(index, 640) + 0.7f * SineAt(index, 1130) + 0.5f * Hiss(random));
        };
    }

    static Wave Flute(Random random)
    {
        double turn = 0;
        return (index, _, pitch) =>
        {
            turn += pitch / StereoSound.Rate;
            float vibrato = 0.06f * SineAt(index, 5.2f);
            return Sin((float)(turn % 1) * Tau + vibrato) + 0.22f * Sine(2 * turn) + 0.07f * Sine(3 * turn) + 0.05f * Hiss(random);
        };
    }

    /// <summary>A string: a short piece of noise goes round and round and gets softer each time.</summary>
    static Wave Pluck(float pitch, Random random)
    {
        var loop = new float[Math.Max(2, (int)(StereoSound.Rate / pitch))];
        float soft = 0;
        for (int i = 0; i < loop.Length; i++)
        {
            soft += 0.55f * (Hiss(random) - soft);
            loop[i] = soft * 1.6f;
        }

        int place = 0;
        return (_, _, _) =>
        {
            int next = (place + 1) % loop.Length;
            float sample = loop[place];
            loop[place] = (loop[place] + loop[next]) / 2 * 0.9968f;
            place = next;
            return sample;
        };
    }
}
