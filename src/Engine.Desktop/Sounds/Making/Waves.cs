namespace Engine.Desktop;

/// <summary>Fills a buffer with one kind of wave, about as loud as a sine.</summary>
delegate void Wave(Span<float> sound, Glide pitch, Random random);

/// <summary>Envelope of a wave, unless the recipe defines another one.</summary>
enum Envelope { Fades, Rings, Holds }

/// <summary>The kinds of waves that recipes are made of, by name.</summary>
static class Waves
{
    const float Rate = StereoSound.Rate;

    static readonly Dictionary<string, (Wave wave, Envelope envelope)> all = new()
    {
        ["sine"]    = (Sine, Envelope.Fades),
        ["saw"]     = (Saw, Envelope.Holds),
        ["noise"]   = (Noise, Envelope.Fades),
        ["wind"]    = (Wind, Envelope.Fades),
        ["grit"]    = (Grit, Envelope.Fades),
        ["creak"]   = (Creak, Envelope.Holds),
        ["metal"]   = (StruckThings.Metal, Envelope.Rings),
        ["bell"]    = (StruckThings.Bell, Envelope.Rings),
        ["glass"]   = (StruckThings.Glass, Envelope.Rings),
        ["wood"]    = (StruckThings.Wood, Envelope.Rings),
        ["stone"]   = (StruckThings.Stone, Envelope.Rings),
        ["skin"]    = (StruckThings.Skin, Envelope.Rings),
        ["lute"]    = (PluckedString.Gut, Envelope.Rings),
        ["harp"]    = (PluckedString.Wire, Envelope.Rings),
        ["strings"] = (Strings, Envelope.Holds),
        ["flute"]   = (Flute, Envelope.Holds),
        ["horn"]    = (Horn, Envelope.Holds),
    };

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>Names of voices also contain their vowels: "man:a>o".</summary>
    public static (Wave wave, Envelope envelope)? Find(string name) =>
        all.TryGetValue(name, out var found) ? found : VoiceSynthesizer.Find(name) is { } voiceSynthesizer ? (voiceSynthesizer.Sing, Envelope.Holds) : null;

    /// <summary>Keeps a phase between 0 and 1.</summary>
    static float Wrap(float turn) => turn >= 1 ? turn - 1 : turn;

    public static float SignedRandom(Random random) => random.NextSingle() * 2 - 1;

    static void Sine(Span<float> sound, Glide pitch, Random random)
    {
        float turn = 0, pace = pitch.From / Rate, faster = pitch.StepOver(sound.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            sound[i] = Sin(turn * Tau);
            turn = Wrap(turn + pace);
            pace *= faster;
        }
    }

    static void Saw(Span<float> sound, Glide pitch, Random random)
    {
        float turn = random.NextSingle(), pace = pitch.From / Rate, faster = pitch.StepOver(sound.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            sound[i] = SawAt(turn, pace);
            turn = Wrap(turn + pace);
            pace *= faster;
        }
    }

    /// <summary>A sawtooth wave with a rounded jump, because a sharp one would cause aliasing.</summary>
    public static float SawAt(float turn, float pace)
    {
        float saw = 2 * turn - 1;
        return turn < pace ? saw + Square(turn / pace - 1) : turn > 1 - pace ? saw - Square((turn - 1) / pace + 1) : saw;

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
        float low = 0, band = 0, share = Tau * pitch.From / Rate, faster = pitch.StepOver(sound.Length);
        for (int i = 0; i < sound.Length; i++)
        {
            low += share * band;
            band += share * (SignedRandom(random) - low - Damping * band);
            sound[i] = band;
            share *= faster;
        }
    }

    /// <summary>Random short bursts of noise, such as gravel, fire or rain. The pitch is their number per second.</summary>
    static void Grit(Span<float> sound, Glide pitch, Random random)
    {
        float chance = pitch.From / Rate, faster = pitch.StepOver(sound.Length), ringing = 0, fading = 0.99f;
        for (int i = 0; i < sound.Length; i++)
        {
            if (random.NextSingle() < chance)
            {
                ringing = 0.25f + 1.5f * Pow(random.NextSingle(), 3);
                fading = 0.96f + 0.035f * random.NextSingle();
            }
            sound[i] = ringing * SignedRandom(random);
            ringing *= fading;
            chance *= faster;
        }
    }

    /// <summary>
    /// Something that sticks and slips, such as a hinge or a rope. The pitch is the number of slips per second. Each creak has its own resonance,
    /// which changes gradually.
    /// </summary>
    static void Creak(Span<float> sound, Glide pitch, Random random)
    {
        float turn = 0, pace = pitch.From / Rate, faster = pitch.StepOver(sound.Length), unevenness = 1, ringing = 0;
        float voice = 400 + 400 * random.NextSingle(), second = 1.8f + 0.8f * random.NextSingle(), third = 3.2f + 1.2f * random.NextSingle();
        float sliding = Pow(0.75f + 0.6f * random.NextSingle(), 1f / sound.Length), lower = 0, turnOfLower = 0, turnOfUpper = 0, turnOfHighest = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            turn += pace * unevenness;
            if (turn > 1)
            {
                turn--;
                unevenness = Pow(2, 1.6f * (random.NextSingle() - 0.5f));
                ringing = 0.35f + 0.9f * random.NextSingle();
                lower = Tau * voice * (0.95f + 0.1f * random.NextSingle()) / Rate;
            }
            ringing *= 0.9962f;
            voice *= sliding;
            sound[i] = ringing * (Sin(turnOfLower += lower) + 0.7f * Sin(turnOfUpper += lower * second) + 0.4f * Sin(turnOfHighest += lower * third)
                + 0.3f * SignedRandom(random));
            pace *= faster;
        }
    }

    /// <summary>Five players who are slightly out of tune.</summary>
    static void Strings(Span<float> sound, Glide pitch, Random random)
    {
        const int Players = 5;
        float faster = pitch.StepOver(sound.Length);
        for (int player = 0; player < Players; player++)
        {
            float turn = random.NextSingle(), pace = pitch.From / Rate * (1 + 0.006f * (random.NextSingle() - 0.5f));
            float sway = random.NextSingle() * Tau, swayPace = Tau * (4.6f + 1.2f * random.NextSingle()) / Rate;
            for (int i = 0; i < sound.Length; i++)
            {
                float now = pace * (1 + 0.003f * Sin(sway));
                sound[i] += 0.4f * SawAt(turn, now);
                turn = Wrap(turn + now);
                sway += swayPace;
                pace *= faster;
            }
        }
    }

    static void Flute(Span<float> sound, Glide pitch, Random random)
    {
        float turn = 0, pace = pitch.From / Rate, faster = pitch.StepOver(sound.Length), breath = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float vibrato = Math.Min(1, i / (0.5f * Rate)) * Sin(Tau * 5.1f * i / Rate);   // vibrato begins gradually
            float angle = turn * Tau;
            breath += 0.25f * (SignedRandom(random) - breath);
            sound[i] = (Sin(angle) + 0.25f * Sin(2 * angle) + 0.10f * Sin(3 * angle) + 0.03f * Sin(4 * angle))
                * (1 + 0.12f * vibrato) * 0.8f + 0.10f * breath;
            turn = Wrap(turn + pace * (1 + 0.0035f * vibrato));
            pace *= faster;
        }
    }

    /// <summary>Brass: the louder, the brighter.</summary>
    static void Horn(Span<float> sound, Glide pitch, Random random)
    {
        float first = random.NextSingle(), second = random.NextSingle(), pace = pitch.From / Rate, faster = pitch.StepOver(sound.Length);
        float low1 = 0, low2 = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float progress = i / (float)sound.Length, blowing = Min(1, i / (0.12f * Rate)) * (1 - 0.6f * progress);
            float share = Min(0.9f, Tau * pace * (1.2f + 5 * blowing));
            low1 += share * (SawAt(first, pace) + SawAt(second, pace * 1.003f) - low1);
            low2 += share * (low1 - low2);
            sound[i] = low2;
            first = Wrap(first + pace);
            second = Wrap(second + pace * 1.003f);
            pace *= faster;
        }
    }
}
