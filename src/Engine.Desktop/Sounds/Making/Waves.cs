namespace Engine.Desktop;

/// <summary>Fills a buffer with one kind of wave, about as loud as a sine.</summary>
delegate void WaveGenerator(Span<float> sound, Glide pitch, Random random);

/// <summary>Envelope of a wave, unless the recipe defines another one.</summary>
enum Envelope { Fades, Rings, Holds }

/// <summary>The kinds of waves that recipes are made of, by name.</summary>
static class Waves
{
    const float Rate = StereoSound.Rate;

    static readonly Dictionary<string, (WaveGenerator wave, Envelope envelope)> all = new()
    {
        ["sine"]    = (Sine, Envelope.Fades),
        ["saw"]     = (Saw, Envelope.Holds),
        ["noise"]   = (Noise, Envelope.Fades),
        ["wind"]    = (Wind, Envelope.Fades),
        ["grit"]    = (Grit, Envelope.Fades),
        ["creak"]   = (Creak, Envelope.Holds),
        ["metal"]   = (StruckObjects.Metal, Envelope.Rings),
        ["bell"]    = (StruckObjects.Bell, Envelope.Rings),
        ["glass"]   = (StruckObjects.Glass, Envelope.Rings),
        ["wood"]    = (StruckObjects.Wood, Envelope.Rings),
        ["stone"]   = (StruckObjects.Stone, Envelope.Rings),
        ["skin"]    = (StruckObjects.Skin, Envelope.Rings),
        ["lute"]    = (PluckedString.Gut, Envelope.Rings),
        ["harp"]    = (PluckedString.Wire, Envelope.Rings),
        ["strings"] = (Strings, Envelope.Holds),
        ["flute"]   = (Flute, Envelope.Holds),
        ["horn"]    = (Horn, Envelope.Holds),
    };

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>Names of voices also contain their vowels: "man:a>o".</summary>
    public static (WaveGenerator wave, Envelope envelope)? Find(string name) =>
        all.TryGetValue(name, out var found) ? found : VoiceSynthesizer.Find(name) is { } voiceSynthesizer ? (voiceSynthesizer.Sing, Envelope.Holds) : null;

    /// <summary>Keeps a phase between 0 and 1.</summary>
    static float Wrap(float phase) => phase >= 1 ? phase - 1 : phase;

    public static float SignedRandom(Random random) => random.NextSingle() * 2 - 1;

    static void Sine(Span<float> sound, Glide pitch, Random random)
    {
        float phase = 0, phaseStep = pitch.From / Rate, stepFactor = pitch.FactorPerSample(sound.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            sound[i] = Sin(phase * Tau);
            phase = Wrap(phase + phaseStep);
            phaseStep *= stepFactor;
        }
    }

    static void Saw(Span<float> sound, Glide pitch, Random random)
    {
        float phase = random.NextSingle(), phaseStep = pitch.From / Rate, stepFactor = pitch.FactorPerSample(sound.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            sound[i] = SawAt(phase, phaseStep);
            phase = Wrap(phase + phaseStep);
            phaseStep *= stepFactor;
        }
    }

    /// <summary>A sawtooth wave with a rounded jump, because a sharp one would cause aliasing.</summary>
    public static float SawAt(float phase, float phaseStep)
    {
        float saw = 2 * phase - 1;
        return phase < phaseStep ? saw + Square(phase / phaseStep - 1) : phase > 1 - phaseStep ? saw - Square((phase - 1) / phaseStep + 1) : saw;

        static float Square(float x) => x * x;
    }

    static void Noise(Span<float> sound, Glide pitch, Random random)
    {
        for (int i = 0; i < sound.Length; i++)
            sound[i] = SignedRandom(random);
    }

    /// <summary>Noise around one frequency, like moving air.</summary>
    static void Wind(Span<float> sound, Glide pitch, Random random)
    {
        const float Damping = 0.35f;
        float low = 0, band = 0, factor = Tau * pitch.From / Rate, stepFactor = pitch.FactorPerSample(sound.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            low += factor * band;
            band += factor * (SignedRandom(random) - low - Damping * band);
            sound[i] = band;
            factor *= stepFactor;
        }
    }

    /// <summary>Random short bursts of noise, such as gravel, fire or rain. The pitch is their number per second.</summary>
    static void Grit(Span<float> sound, Glide pitch, Random random)
    {
        float chance = pitch.From / Rate, stepFactor = pitch.FactorPerSample(sound.Length), volume = 0, decay = 0.99f;
        for (int i = 0; i < sound.Length; i++)
        {
            if (random.NextSingle() < chance)
            {
                volume = 0.25f + 1.5f * Pow(random.NextSingle(), 3);
                decay = 0.96f + 0.035f * random.NextSingle();
            }
            sound[i] = volume * SignedRandom(random);
            volume *= decay;
            chance *= stepFactor;
        }
    }

    /// <summary>
    /// Something that sticks and slips, such as a hinge or a rope. The pitch is the number of slips per second. Each creak has its own resonance,
    /// which changes gradually.
    /// </summary>
    static void Creak(Span<float> sound, Glide pitch, Random random)
    {
        float phase = 0, phaseStep = pitch.From / Rate, stepFactor = pitch.FactorPerSample(sound.Length), unevenness = 1, volume = 0;
        float frequency = 400 + 400 * random.NextSingle();
        float secondOvertone = 1.8f + 0.8f * random.NextSingle(), thirdOvertone = 3.2f + 1.2f * random.NextSingle();
        float frequencyFactor = Pow(0.75f + 0.6f * random.NextSingle(), 1f / sound.Length), frequencyStep = 0, phase1 = 0, phase2 = 0, phase3 = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            phase += phaseStep * unevenness;
            if (phase > 1)
            {
                phase--;
                unevenness = Pow(2, 1.6f * (random.NextSingle() - 0.5f));
                volume = 0.35f + 0.9f * random.NextSingle();
                frequencyStep = Tau * frequency * (0.95f + 0.1f * random.NextSingle()) / Rate;
            }
            volume *= 0.9962f;
            frequency *= frequencyFactor;
            sound[i] = volume * (Sin(phase1 += frequencyStep) + 0.7f * Sin(phase2 += frequencyStep * secondOvertone)
                + 0.4f * Sin(phase3 += frequencyStep * thirdOvertone)
                + 0.3f * SignedRandom(random));
            phaseStep *= stepFactor;
        }
    }

    /// <summary>Five players who are slightly out of tune.</summary>
    static void Strings(Span<float> sound, Glide pitch, Random random)
    {
        const int Players = 5;
        float stepFactor = pitch.FactorPerSample(sound.Length);
        for (int player = 0; player < Players; player++)
        {
            float phase = random.NextSingle(), phaseStep = pitch.From / Rate * (1 + 0.006f * (random.NextSingle() - 0.5f));
            float vibratoPhase = random.NextSingle() * Tau, vibratoStep = Tau * (4.6f + 1.2f * random.NextSingle()) / Rate;
            for (int i = 0; i < sound.Length; i++)
            {
                float playedStep = phaseStep * (1 + 0.003f * Sin(vibratoPhase));
                sound[i] += 0.4f * SawAt(phase, playedStep);
                phase = Wrap(phase + playedStep);
                vibratoPhase += vibratoStep;
                phaseStep *= stepFactor;
            }
        }
    }

    static void Flute(Span<float> sound, Glide pitch, Random random)
    {
        float phase = 0, phaseStep = pitch.From / Rate, stepFactor = pitch.FactorPerSample(sound.Length), breath = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float vibrato = Math.Min(1, i / (0.5f * Rate)) * Sin(Tau * 5.1f * i / Rate);   // vibrato begins gradually
            float angle = phase * Tau;
            breath += 0.25f * (SignedRandom(random) - breath);
            sound[i] = (Sin(angle) + 0.25f * Sin(2 * angle) + 0.10f * Sin(3 * angle) + 0.03f * Sin(4 * angle))
                * (1 + 0.12f * vibrato) * 0.8f + 0.10f * breath;
            phase = Wrap(phase + phaseStep * (1 + 0.0035f * vibrato));
            phaseStep *= stepFactor;
        }
    }

    /// <summary>Brass: the louder, the brighter.</summary>
    static void Horn(Span<float> sound, Glide pitch, Random random)
    {
        float phase1 = random.NextSingle(), phase2 = random.NextSingle(), phaseStep = pitch.From / Rate, stepFactor = pitch.FactorPerSample(sound.Length);
        float low1 = 0, low2 = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float progress = i / (float)sound.Length, pressure = Min(1, i / (0.12f * Rate)) * (1 - 0.6f * progress);
            float factor = Min(0.9f, Tau * phaseStep * (1.2f + 5 * pressure));
            low1 += factor * (SawAt(phase1, phaseStep) + SawAt(phase2, phaseStep * 1.003f) - low1);
            low2 += factor * (low1 - low2);
            sound[i] = low2;
            phase1 = Wrap(phase1 + phaseStep);
            phase2 = Wrap(phase2 + phaseStep * 1.003f);
            phaseStep *= stepFactor;
        }
    }
}
