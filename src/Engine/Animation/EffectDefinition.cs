namespace Engine;

/// <summary>Definition of an <see cref="Effect"/>: stages of particles and a light. One entry of content/art/effects.txt.</summary>
public sealed class EffectDefinition
{
    static readonly Lazy<Dictionary<string, EffectDefinition>> all = new(() => Read(ArtText.Read(Content.Find("art/effects.txt"))));

    public string Name { get; }
    public IReadOnlyList<EffectStage> Stages { get; }
    public Colour LightColour { get; } = Colour.Black;

    /// <summary>Seconds until the light has faded; infinite if it stays as long as the effect.</summary>
    public float LightSeconds { get; }

    /// <summary>Seconds until the last new particle; infinite for effects that have to be stopped.</summary>
    public float Seconds { get; }

    /// <summary>Seconds that the last particles live after that.</summary>
    public float FadeSeconds { get; }

    public static IReadOnlyCollection<EffectDefinition> All => all.Value.Values;

    /// <summary>Logs an unknown name and returns an empty effect for it.</summary>
    public static EffectDefinition Get(string name)
    {
        if (!all.Value.TryGetValue(name, out EffectDefinition? effect))
        {
            Log.Error($"There is no effect '{name}' in content/art/effects.txt.");
            all.Value[name] = effect = new(name);
        }
        return effect;
    }

    static Dictionary<string, EffectDefinition> Read(List<ArtLine> lines)
    {
        var effects = new Dictionary<string, EffectDefinition>();
        foreach (ArtLine line in lines)
            if (!effects.TryAdd(line.Word(1), new(line)))
                throw line.Error($"There are two effects named '{line.Word(1)}'.");
        return effects;
    }

    EffectDefinition(string name) => (Name, Stages) = (name, []);

    EffectDefinition(ArtLine line)
    {
        if (line.Key != "effect")
            throw line.Error("An effect must begin with 'effect NAME'.");
        Name = line.Word(1);

        var stages = new List<EffectStage>();
        foreach (ArtLine child in line.Below)
            if (child.Key == "light")
                (LightColour, LightSeconds) = (EffectStage.ColourAt(child, 1), EffectStage.SecondsAt(child, 2));
            else
                stages.Add(EffectStage.Read(child));
        Stages = stages;
        Seconds = stages.Count == 0 ? LightSeconds : stages.Max(stage => stage.To);
        FadeSeconds = stages.Count == 0 ? 0 : stages.Max(stage => stage.Life);
    }
}

/// <summary>
/// One kind of particle in an effect. Units are metres and seconds. Pairs hold the values at the start and at the end of a particle's life.
/// </summary>
public sealed record EffectStage(string Sprite)
{
    public float From { get; private set; }
    public float To { get; private set; } = 0.1f;
    public float PerSecond { get; private set; } = 20;
    public float Life { get; private set; } = 1;

    public (float start, float end) Size { get; private set; } = (0.1f, 0.1f);
    public (Colour start, Colour end) Colour { get; private set; } = (Engine.Colour.White, Engine.Colour.White);
    public float Opacity { get; private set; } = 1;

    /// <summary>True for additive blending (fire, magic), false for alpha blending (smoke).</summary>
    public bool IsAdditive { get; private set; } = true;

    public float Height { get; private set; }

    /// <summary>Offset towards the camera in metres, so that symbols aren't hidden inside the figure.</summary>
    public float Nearer { get; private set; }

    /// <summary>Radius of the circle on which particles start.</summary>
    public float Ring { get; private set; }

    /// <summary>Random offset from that start.</summary>
    public float Spread { get; private set; }

    public float Up { get; private set; }
    public float Ahead { get; private set; }

    /// <summary>Speed away from the centre of the ring; negative values move towards it.</summary>
    public float Outwards { get; private set; }

    /// <summary>Speed around the centre of the ring.</summary>
    public float Around { get; private set; }

    /// <summary>Highest random speed along each axis, in addition to the other speeds.</summary>
    public float Scatter { get; private set; }

    /// <summary>Downward acceleration.</summary>
    public float Fall { get; private set; }

    /// <summary>Speed of a horizontal wobble.</summary>
    public float Swirl { get; private set; }

    internal static EffectStage Read(ArtLine line)
    {
        var stage = new EffectStage(line.Key);
        for (int i = 1; i < line.Words.Length; i += 2)
            stage.Read(line, i);
        return stage;
    }

    void Read(ArtLine line, int i)
    {
        switch (line.Words[i])
        {
            case "from": From = line.Number(i + 1); break;
            case "to": To = SecondsAt(line, i + 1); break;
            case "rate": PerSecond = line.Number(i + 1); break;
            case "life": Life = line.Number(i + 1); break;
            case "size": Size = Pair(line, i + 1, line.ToNumber); break;
            case "colour": Colour = Pair(line, i + 1, word => ToColour(line, word)); break;
            case "opacity": Opacity = line.Number(i + 1); break;
            case "covers": IsAdditive = line.Word(i + 1) != "yes"; break;
            case "height": Height = line.Number(i + 1); break;
            case "nearer": Nearer = line.Number(i + 1); break;
            case "ring": Ring = line.Number(i + 1); break;
            case "spread": Spread = line.Number(i + 1); break;
            case "up": Up = line.Number(i + 1); break;
            case "ahead": Ahead = line.Number(i + 1); break;
            case "outwards": Outwards = line.Number(i + 1); break;
            case "around": Around = line.Number(i + 1); break;
            case "scatter": Scatter = line.Number(i + 1); break;
            case "fall": Fall = line.Number(i + 1); break;
            case "swirl": Swirl = line.Number(i + 1); break;
            default: throw line.Error($"Particles have no setting '{line.Words[i]}'.");
        }
    }

    static (T, T) Pair<T>(ArtLine line, int index, Func<string, T> read)
    {
        string[] parts = line.Word(index).Split(':');
        return (read(parts[0]), read(parts[^1]));
    }

    internal static float SecondsAt(ArtLine line, int index) => line.Word(index) == "forever" ? float.PositiveInfinity : line.Number(index);
    internal static Colour ColourAt(ArtLine line, int index) => ToColour(line, line.Word(index));

    static Colour ToColour(ArtLine line, string word) =>
        Engine.Colour.TryParse(word, out Colour colour) ? colour
            : throw line.Error($"'{word}' is not a colour. Write six hex digits, such as E8C483.");
}
