namespace Engine.Desktop;

/// <summary>
/// A line of a recipe: a wave with an envelope and filters. Its gain is the height of its highest peak. In an instrument, pitches are multiples of
/// the note's pitch, and length and attack can be multiples of the note's length: "*1.2".
/// </summary>
sealed class WaveLine : Line
{
    readonly WaveGenerator waveGenerator;
    readonly Envelope envelope;
    readonly (float value, bool isRelative) length, attack;
    readonly float start, gain, highpass, pan;
    readonly Glide pitch, lowpass;

    /// <summary>True for musical sounds. Their pitch doesn't vary, because they would be out of tune.</summary>
    readonly bool isTuned;

    /// <summary>Reads "wave start length pitch gain attack lowpass [highpass] [side S]".</summary>
    public WaveLine(ArtLine line)
    {
        (waveGenerator, envelope) = Waves.Find(line.Key)
            ?? throw line.Error($"there is no wave '{line.Key}'.{SceneProblems.Suggest(line.Key, Waves.Names.Concat(VoiceSynthesizer.Names))}");
        isTuned = line.Key is "bell" or "glass" or "lute" or "harp" or "strings" or "flute" or "horn" || line.Key.StartsWith("choir");
        (start, length, pitch, gain) = (line.Number(1), ReadTime(line, 2), ReadGlide(line, 3), line.Number(4));
        (attack, lowpass) = (ReadTime(line, 5), ReadGlide(line, 6));
        highpass = line.Words.Length > 7 && line.Words[7] != "side" ? line.Number(7) : 0;
        pan = PanOf(line);
    }

    static (float, bool) ReadTime(ArtLine line, int index) =>
        line.Word(index).StartsWith('*') ? (line.ToNumber(line.Words[index][1..]), true) : (line.Number(index), false);

    static Glide ReadGlide(ArtLine line, int index)
    {
        string[] ends = line.Word(index).Split('>');
        return new(line.ToNumber(ends[0]), line.ToNumber(ends[^1]));
    }

    static float Seconds((float value, bool isRelative) time, float note) => time.isRelative ? time.value * note : time.value;

    public override float End(float noteSeconds) => start + Seconds(length, noteSeconds);

    public override void Play(Recording recording, in PlaybackSettings settings, Random random)
    {
        float gainFactor = Pow(2, 0.8f * settings.Variation * Waves.SignedRandom(random));
        float pitchFactor = isTuned ? 1 : 1 + 0.06f * settings.Variation * Waves.SignedRandom(random);
        float[] sound = MakeSamples(settings with { Pitch = settings.Pitch * pitchFactor }, random);
        recording.Add(sound, settings.Start + start * settings.TimeFactor, gain * gainFactor * settings.Gain, Math.Clamp(pan + settings.Pan, -1, 1));
    }

    float[] MakeSamples(in PlaybackSettings settings, Random random)
    {
        var sound = new float[Math.Max(1, (int)(Seconds(length, settings.NoteSeconds) * StereoSound.Rate))];
        waveGenerator(sound, pitch * settings.Pitch, random);
        ApplyEnvelope(sound, Seconds(attack, settings.NoteSeconds) * StereoSound.Rate);
        Filter(sound, lowpass * Pow(2, 0.5f * settings.Variation * Waves.SignedRandom(random)));
        float peak = 1e-6f;
        foreach (float sample in sound)
            peak = Max(peak, Abs(sample));
        for (int i = 0; i < sound.Length; i++)
            sound[i] /= peak;
        return sound;
    }

    void ApplyEnvelope(float[] sound, float attackSamples)
    {
        const float ShortestEnd = 0.004f * StereoSound.Rate;
        bool isSwell = attackSamples > sound.Length * 0.4f;
        float end = envelope switch
        {
            Envelope.Holds when !isSwell => Max(ShortestEnd, sound.Length * 0.3f),
            Envelope.Rings when !isSwell => Max(ShortestEnd, sound.Length * 0.15f),
            _ => Max(ShortestEnd, sound.Length - attackSamples),
        };
        for (int i = 0; i < sound.Length; i++)
        {
            float fading = Min(1, (sound.Length - 1 - i) / end);
            if (envelope == Envelope.Fades && !isSwell)
                fading = Pow(fading, 2.2f);
            else if (envelope == Envelope.Holds)
                fading *= fading * (3 - 2 * fading);
            sound[i] *= fading * Min(1, i / Max(1, attackSamples));
        }
    }

    void Filter(float[] sound, Glide lowpass)
    {
        const int BlockLength = 16;
        float low1 = 0, low2 = 0, high = 0, previous = 0, highpassFactor = Exp(-Tau * highpass / StereoSound.Rate);
        for (int start = 0; start < sound.Length; start += BlockLength)
        {
            float lowpassFactor = 1 - Exp(-Tau * lowpass.At(start / (float)sound.Length) / StereoSound.Rate);
            for (int i = start; i < Math.Min(start + BlockLength, sound.Length); i++)
            {
                low1 += lowpassFactor * (sound[i] - low1);
                low2 += lowpassFactor * (low1 - low2);
                high = highpassFactor * (high + low2 - previous);
                previous = low2;
                sound[i] = highpass > 0 ? high : low2;
            }
        }
    }
}
