namespace Engine.Desktop;

/// <summary>A sound as text in content/sounds. docs/sound.md explains the lines.</summary>
sealed class SoundRecipe
{
    const float DefaultLevel = -2, QuickFade = 0.02f, MiddleD = 293.7f;

    /// <summary>Largest difference in decibels between the volume of a take and that of its recipe.</summary>
    const float TakeVariation = 1.2f;

    readonly ArtLine source;
    readonly List<Line> lines = [];
    Reverb reverb = new(0, 1);
    float compression = 1, loopSeconds;

    public string Name { get; }

    /// <summary>Perceived loudness in decibels: at its loudest moment, or for a loop the average without silence.</summary>
    public float Level { get; private set; } = DefaultLevel;

    public bool IsLoop { get; private set; }

    /// <summary>Shortest and longest silence in seconds between two rounds of a loop. There can also be one before the first.</summary>
    public (float min, float max) Pause { get; private set; }

    /// <summary>Number of recordings, each a little different, so that footsteps don't sound mechanical.</summary>
    public int Takes { get; private set; } = 1;

    /// <summary>Other sounds that play at the same time instead of this one. Loops of different lengths combine differently each time.</summary>
    public List<SoundRecipe> Layers { get; } = [];

    /// <summary>Text of this recipe and of all that it uses. If it changes, the cached sound is outdated.</summary>
    public string Text => Write(source) + string.Concat(lines.SelectMany(line => line.Uses).Distinct().Select(used => used.Text));

    public SoundRecipe(string name, ArtLine source) => (Name, this.source) = (name, source);

    /// <summary>Call it when all recipes are known, because they can refer to each other.</summary>
    public void Read(SoundLibrary library)
    {
        foreach (ArtLine line in source.Below)
            switch (line.Key)
            {
                case "peak": Level = line.Number(1); break;
                case "press": compression = line.Number(1); break;
                case "takes": Takes = (int)line.Number(1); break;
                case "loop": (IsLoop, loopSeconds) = (true, line.Words.Length > 1 ? line.Number(1) : 0); break;
                case "pause": Pause = (line.Number(1), line.Number(2)); break;
                case "room": reverb = new(line.Number(1), line.Words.Length > 2 ? line.Number(2) : 1); break;
                case "layer": Layers.Add(library.Find(string.Join(' ', line.Words[1..]), line)); break;
                default: lines.Add(ReadLine(line, library)); break;
            }
    }

    static Line ReadLine(ArtLine line, SoundLibrary library) => line.Key switch
    {
        "play" => new OtherRecipe(line, library),
        "tune" => new Tune(line, library),
        "scatter" or "spread" => new Repeated((int)line.Number(1), line.Key == "scatter",
            line.Below.Select(below => ReadLine(below, library)).ToArray()),
        _ => new WaveLine(line),
    };

    static string Write(ArtLine line) => string.Join(' ', line.Words) + "\n" + string.Concat(line.Below.Select(Write));

    public float End(float noteSeconds) => lines.Count == 0 ? 0 : lines.Max(line => line.End(noteSeconds));

    /// <summary>Times in seconds at which playback can start.</summary>
    public float[] StartTimes => lines.OfType<Tune>().SelectMany(tune => tune.StartTimes).DefaultIfEmpty(0).ToArray();

    /// <summary>Plays it as a part of another recording, without its own echo.</summary>
    public void Play(Recording recording, in PlaybackSettings settings, Random random)
    {
        foreach (Line line in lines)
            line.Play(recording, settings, random);
    }

    /// <summary>Makes the finished sound. Each take is a little different, but the same every time.</summary>
    public StereoSound Make(int take = 0)
    {
        var random = new Random(TextHash.Of(Name) + take);
        float length = IsLoop && loopSeconds > 0 ? loopSeconds : End(1) + (IsLoop ? 0 : reverb.EchoSeconds + QuickFade);
        var recording = new Recording(length, IsLoop);
        float pitch = Name.StartsWith("instruments/") ? MiddleD : 1;   // instruments have multiples of the note's pitch, other sounds Hz
        float variation = Takes > 1 ? 1 : 0;
        float timeFactor = 1 + 0.1f * variation * Waves.SignedRandom(random);
        Play(recording, new PlaybackSettings(Pitch: pitch, Variation: variation, TimeFactor: timeFactor), random);
        StereoSound sound = reverb.Apply(recording);
        if (!IsLoop)
            sound.Compress(compression);
        sound.SetLevel(Level + (Takes > 1 ? TakeVariation * (2f * take / (Takes - 1) - 1) : 0), IsLoop);
        return IsLoop ? sound : sound.WithoutSilence();
    }
}
