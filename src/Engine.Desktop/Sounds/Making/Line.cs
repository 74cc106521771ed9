namespace Engine.Desktop;

/// <summary>A line of a recipe that is heard.</summary>
abstract class Line
{
    /// <summary>Seconds until it is over.</summary>
    public abstract float End(float noteSeconds);
    public abstract void Play(Recording recording, in Moment moment, Random random);

    /// <summary>Other recipes that sound in it.</summary>
    public virtual IEnumerable<Recipe> Uses => [];

    /// <summary>The last two words may say where it sounds: "side -1" is left, "side 1" right.</summary>
    protected static float SideOf(ArtLine line) => line.Words is [.., "side", _] ? line.Number(line.Words.Length - 1) : 0;
}

/// <summary>Where and how a line is played: at once and as written, or as a note of a tune.</summary>
/// <param name="Freedom">How far each line may stray from what is written: 0 not at all, 1 as much as one footstep from the next.</param>
/// <param name="Slowness">What stretches the time between lines. It is the same for all of them, so that a slam stays one slam.</param>
readonly record struct Moment(
    float Start = 0, float Gain = 1, float Pitch = 1, float Side = 0, float NoteSeconds = 1, float Freedom = 0, float Slowness = 1);

/// <summary>"play NAME start gain [pitch]": another recipe as a part of this one.</summary>
sealed class OtherRecipe : Line
{
    readonly Recipe recipe;
    readonly float start, gain, pitch, side;

    public OtherRecipe(ArtLine line, SoundBook book)
    {
        int numbers = Array.FindIndex(line.Words, word => char.IsAsciiDigit(word[^1]));
        if (numbers < 2)
            throw line.Error("write: play NAME start gain [pitch].");
        recipe = book.Find(string.Join(' ', line.Words[1..numbers]), line);
        (start, gain, side) = (line.Number(numbers), line.Number(numbers + 1), SideOf(line));
        pitch = line.Words.Length > numbers + 2 && line.Words[numbers + 2] != "side" ? line.Number(numbers + 2) : 1;
    }

    public override IEnumerable<Recipe> Uses => [recipe];
    public override float End(float noteSeconds) => start + recipe.End(noteSeconds);

    public override void Play(Recording recording, in Moment moment, Random random) => recipe.Play(recording, moment with
    {
        Start = moment.Start + start * moment.Slowness, Gain = moment.Gain * gain, Pitch = moment.Pitch * pitch, Side = moment.Side + side,
    }, random);
}

/// <summary>
/// The lines below it again and again in a loop, each time a little different: "scatter 17" at random moments, "spread 8" at even
/// distances. Long swells that are spread overlap, and make wind, water or a hum without end.
/// </summary>
sealed class Repeated(int times, bool atRandom, Line[] lines) : Line
{
    public override IEnumerable<Recipe> Uses => lines.SelectMany(line => line.Uses);
    public override float End(float noteSeconds) => 0;

    public override void Play(Recording recording, in Moment moment, Random random)
    {
        for (int i = 0; i < times; i++)
        {
            float loudness = atRandom ? 0.2f + 0.8f * Pow(random.NextSingle(), 2) : 0.75f + 0.25f * random.NextSingle();   // few are near
            var once = new Moment(recording.Seconds * (i + (atRandom ? random.NextSingle() : 0)) / times, moment.Gain * loudness,
                0.85f + 0.3f * random.NextSingle(), (atRandom ? 0.8f : 0.4f) * Waves.Hiss(random));
            foreach (Line line in lines)
                line.Play(recording, once, random);
        }
    }
}
