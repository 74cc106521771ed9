namespace Engine.Desktop;

/// <summary>A line of a recipe that makes a sound.</summary>
abstract class Line
{
    /// <summary>Time in seconds at which it ends.</summary>
    public abstract float End(float noteSeconds);
    public abstract void Play(Recording recording, in PlaybackSettings settings, Random random);

    /// <summary>Other recipes that it plays.</summary>
    public virtual IEnumerable<SoundRecipe> Uses => [];

    /// <summary>Stereo position. A line can end with "side -1" (left) to "side 1" (right).</summary>
    protected static float PanOf(ArtLine line) => line.Words is [.., "side", _] ? line.Number(line.Words.Length - 1) : 0;
}

/// <summary>When and how a line is played. By default at once and as written; the notes of a tune have other values.</summary>
/// <param name="Variation">Random variation of each line: 0 for none, 1 for as much as between two footsteps.</param>
/// <param name="TimeFactor">Factor for the time between lines. It is the same for all of them, so that a slam is still heard as one.</param>
readonly record struct PlaybackSettings(
    float Start = 0, float Gain = 1, float Pitch = 1, float Pan = 0, float NoteSeconds = 1, float Variation = 0, float TimeFactor = 1);

/// <summary>"play NAME start gain [pitch]": another recipe as a part of this one.</summary>
sealed class OtherRecipe : Line
{
    readonly SoundRecipe recipe;
    readonly float start, gain, pitch, pan;

    public OtherRecipe(ArtLine line, SoundLibrary library)
    {
        int firstNumber = Array.FindIndex(line.Words, word => char.IsAsciiDigit(word[^1]));
        if (firstNumber < 2)
            throw line.Error("write: play NAME start gain [pitch].");
        recipe = library.Find(string.Join(' ', line.Words[1..firstNumber]), line);
        (start, gain, pan) = (line.Number(firstNumber), line.Number(firstNumber + 1), PanOf(line));
        pitch = line.Words.Length > firstNumber + 2 && line.Words[firstNumber + 2] != "side" ? line.Number(firstNumber + 2) : 1;
    }

    public override IEnumerable<SoundRecipe> Uses => [recipe];
    public override float End(float noteSeconds) => start + recipe.End(noteSeconds);

    public override void Play(Recording recording, in PlaybackSettings settings, Random random) => recipe.Play(recording, settings with
    {
        Start = settings.Start + start * settings.TimeFactor, Gain = settings.Gain * gain, Pitch = settings.Pitch * pitch, Pan = settings.Pan + pan,
    }, random);
}

/// <summary>
/// Repeats the lines below it in a loop, with variations: "scatter 17" at random moments, "spread 8" at even distances. Long, overlapping swells
/// make a continuous sound such as wind, water or a hum.
/// </summary>
sealed class Repeated(int times, bool isRandom, Line[] lines) : Line
{
    public override IEnumerable<SoundRecipe> Uses => lines.SelectMany(line => line.Uses);
    public override float End(float noteSeconds) => 0;

    public override void Play(Recording recording, in PlaybackSettings settings, Random random)
    {
        for (int i = 0; i < times; i++)
        {
            // Few are loud, as if they were near.
            float loudness = isRandom ? 0.2f + 0.8f * Pow(random.NextSingle(), 2) : 0.75f + 0.25f * random.NextSingle();
            var repetition = new PlaybackSettings(recording.Seconds * (i + (isRandom ? random.NextSingle() : 0)) / times, settings.Gain * loudness,
                0.85f + 0.3f * random.NextSingle(), (isRandom ? 0.8f : 0.4f) * Waves.SignedRandom(random));
            foreach (Line line in lines)
                line.Play(recording, repetition, random);
        }
    }
}
