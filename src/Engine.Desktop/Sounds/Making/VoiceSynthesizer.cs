namespace Engine.Desktop;

/// <summary>Voices: the buzz of vocal folds, filtered by the formants of a vowel. "man:a>o" starts with one vowel and ends with another.</summary>
sealed class VoiceSynthesizer(float size, float roughness, float breath, string vowels)
{
    /// <summary>Formants of a man's voice in Hz, each with its loudness.</summary>
    static readonly Dictionary<char, (float pitch, float loudness)[]> formants = new()
    {
        ['a'] = [(730, 1), (1090, .5f), (2440, .5f), (3400, .3f)],
        ['e'] = [(530, 1), (1840, .5f), (2480, .45f), (3500, .2f)],
        ['i'] = [(270, 1), (2290, .4f), (3010, .4f), (3700, .2f)],
        ['o'] = [(500, 1), (880, .4f), (2540, .15f), (3300, .08f)],
        ['u'] = [(310, 1), (870, .2f), (2250, .08f), (3200, .05f)],
        ['m'] = [(250, 1), (1050, .06f), (2100, .03f), (2900, .01f)],
    };

    /// <summary>Smaller throats sound higher, and rough ones hoarse. Breath of 1 is a whisper.</summary>
    static readonly Dictionary<string, (float size, float roughness, float breath)> voices = new()
    {
        ["man"]     = (1, .12f, .10f),
        ["woman"]   = (.85f, .08f, .12f),
        ["choir"]   = (.95f, .03f, .05f),
        ["beast"]   = (1.35f, .7f, .25f),
        ["whisper"] = (1, 0, 1),
    };

    public static IEnumerable<string> Names => voices.Keys;

    public static VoiceSynthesizer? Find(string name) =>
        name.Split(':') is [var voiceName, var vowels] && voices.TryGetValue(voiceName, out var voice)
            && vowels.Split('>') is { Length: 1 or 2 } ends && ends.All(end => end.Length == 1 && formants.ContainsKey(end[0]))
            ? new(voice.size, voice.roughness, voice.breath, vowels) : null;

    public void Sing(Span<float> sound, Glide pitch, Random random)
    {
        var buzz = new float[sound.Length];
        Buzz(buzz, pitch, random);
        for (int formant = 0; formant < 4; formant++)
            AddFormant(buzz, sound, formants[vowels[0]][formant], formants[vowels[^1]][formant]);
    }

    void Buzz(float[] buzz, Glide pitch, Random random)
    {
        float phase = 0, phaseStep = pitch.From / StereoSound.Rate, stepFactor = pitch.FactorPerSample(buzz.Length);
        float drift = 0, strength = 1, previousFlow = 0;
        for (int i = 0; i < buzz.Length; i++)
        {
            drift += 0.0015f * (Waves.SignedRandom(random) - drift * 0.05f);
            phase += phaseStep * (1 + 0.02f * drift);
            if (phase >= 1)
            {
                phase--;
                strength = 1 - roughness * random.NextSingle();
            }
            float open = Opening(phase), flow = (1 - breath) * strength * open + breath * 0.5f * Waves.SignedRandom(random) * (0.3f + open);
            buzz[i] = flow - previousFlow;   // the sound at the lips is the change of the air flow
            previousFlow = flow;
            phaseStep *= stepFactor;
        }
    }

    /// <summary>Opening of the vocal folds. They open slowly and close quickly, which makes a voice bright.</summary>
    static float Opening(float phase)
    {
        const float Widest = 0.4f, Shut = 0.56f;
        return phase < Widest ? 0.5f - 0.5f * Cos(phase / Widest * PI) : phase < Shut ? Cos((phase - Widest) / (Shut - Widest) * PI / 2) : 0;
    }

    void AddFormant(float[] buzz, Span<float> sound, (float pitch, float loudness) from, (float pitch, float loudness) to)
    {
        const int BlockLength = 64;
        float previous = 0, secondPrevious = 0;
        for (int start = 0; start < sound.Length; start += BlockLength)
        {
            float progress = start / (float)sound.Length, pitch = (from.pitch + (to.pitch - from.pitch) * progress) / size;
            float width = 50 + pitch * 0.06f, decay = Exp(-PI * width / StereoSound.Rate);
            var (sin, cos) = SinCos(Tau * pitch / StereoSound.Rate);
            float feedback = 2 * decay * cos, loudness = (from.loudness + (to.loudness - from.loudness) * progress) * (1 - decay) * sin;
            for (int i = start; i < Math.Min(start + BlockLength, sound.Length); i++)
            {
                float output = buzz[i] + feedback * previous - decay * decay * secondPrevious;
                (secondPrevious, previous) = (previous, output);
                sound[i] += output * loudness;
            }
        }
    }
}
