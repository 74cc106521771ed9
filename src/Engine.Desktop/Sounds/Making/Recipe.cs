namespace Engine.Desktop;

/// <summary>A sound as text in content/sounds. docs/sound.md explains the lines.</summary>
sealed class Recipe
{
    const float Loudest = -2, QuickFade = 0.02f, MiddleD = 293.7f;

    /// <summary>So many decibels a take may be louder or quieter than its recipe says.</summary>
    const float Variety = 1.2f;

    readonly ArtLine written;
    readonly List<Line> lines = [];
    Room room = new(0, 1);
    float press = 1, loopSeconds;

    public string Name { get; }

    /// <summary>How loud it is to an ear: at its loudest, or, as a loop, while it isn't silent.</summary>
    public float Level { get; private set; } = Loudest;

    public bool IsLoop { get; private set; }

    /// <summary>A loop may be silent for a while between its rounds, and before the first: at least and at most so many seconds.</summary>
    public (float least, float most) Pause { get; private set; }

    /// <summary>How many recordings there are of it, each a little different, so that steps don't sound like a machine.</summary>
    public int Takes { get; private set; } = 1;

    /// <summary>Other sounds that play in its place, all at once. As loops of different length they never meet in the same way again.</summary>
    public List<Recipe> Layers { get; } = [];

    /// <summary>Changes with every word that can be heard, also in the recipes that it uses.</summary>
    public string Text => Write(written) + string.Concat(lines.SelectMany(line => line.Uses).Distinct().Select(used => used.Text));

    public Recipe(string name, ArtLine written) => (Name, this.written) = (name, written);

    /// <summary>Once all recipes are known: they may name each other.</summary>
    public void Read(SoundBook book)
    {
        foreach (ArtLine line in written.Below)
            switch (line.Key)
            {
                case "peak": Level = line.Number(1); break;
                case "press": press = line.Number(1); break;
                case "takes": Takes = (int)line.Number(1); break;
                case "loop": (IsLoop, loopSeconds) = (true, line.Words.Length > 1 ? line.Number(1) : 0); break;
                case "pause": Pause = (line.Number(1), line.Number(2)); break;
                case "room": room = new(line.Number(1), line.Words.Length > 2 ? line.Number(2) : 1); break;
                case "layer": Layers.Add(book.Find(string.Join(' ', line.Words[1..]), line)); break;
                default: lines.Add(ReadLine(line, book)); break;
            }
    }

    static Line ReadLine(ArtLine line, SoundBook book) => line.Key switch
    {
        "play" => new OtherRecipe(line, book),
        "tune" => new Tune(line, book),
        "scatter" or "spread" => new Repeated((int)line.Number(1), line.Key == "scatter",
            line.Below.Select(below => ReadLine(below, book)).ToArray()),
        _ => new Voice(line),
    };

    static string Write(ArtLine line) => string.Join(' ', line.Words) + "\n" + string.Concat(line.Below.Select(Write));

    public float End(float noteSeconds) => lines.Count == 0 ? 0 : lines.Max(line => line.End(noteSeconds));

    /// <summary>Seconds at which it may begin when somebody asks for it.</summary>
    public float[] Openings => lines.OfType<Tune>().SelectMany(tune => tune.Openings).DefaultIfEmpty(0).ToArray();

    /// <summary>As a part of another recording: without a room of its own.</summary>
    public void Play(Recording recording, in Moment moment, Random random)
    {
        foreach (Line line in lines)
            line.Play(recording, moment, random);
    }

    /// <summary>Makes the finished sound. Each take is a little different, but the same every time.</summary>
    public StereoSound Make(int take = 0)
    {
        var random = new Random(TextHash.Of(Name) + take);
        float length = IsLoop && loopSeconds > 0 ? loopSeconds : End(1) + (IsLoop ? 0 : room.EchoSeconds + QuickFade);
        var recording = new Recording(length, IsLoop);
        float pitch = Name.StartsWith("instruments/") ? MiddleD : 1;   // whoever listens to an instrument hears one note of it
        float freedom = Takes > 1 ? 1 : 0;
        Play(recording, new Moment(Pitch: pitch, Freedom: freedom, Slowness: 1 + 0.1f * freedom * Waves.Hiss(random)), random);
        StereoSound sound = room.Fill(recording);
        if (!IsLoop)
            sound.Press(press);
        sound.SetLevel(Level + (Takes > 1 ? Variety * (2f * take / (Takes - 1) - 1) : 0), IsLoop);
        return IsLoop ? sound : sound.WithoutSilence();
    }
}
