namespace Engine;

/// <summary>One kind of person, creature or monster in content/art/figures. Rules use its height and motions, the renderer the other lines.</summary>
public sealed class FigureDefinition
{
    static readonly Lazy<Dictionary<string, FigureDefinition>> all = new(() => ReadAll(Content.Find("art/figures")));

    readonly Dictionary<string, string> clips = [];

    public string Name { get; }

    /// <summary>Its own lines, after those of the figure that it is based on.</summary>
    public IReadOnlyList<ArtLine> Lines { get; }

    /// <summary>Metres from the ground to the top of the head.</summary>
    public float Height { get; } = 2.4f;

    /// <summary>Name of a file in content/art/motions.</summary>
    public string Motions { get; } = "people";

    /// <summary>Clips that replace others, by trigger or by the usual clip's name: an archer shoots where others strike.</summary>
    public IReadOnlyDictionary<string, string> Clips => clips;

    public static IReadOnlyCollection<FigureDefinition> All => all.Value.Values;
    public static FigureDefinition? Find(string name) => all.Value.GetValueOrDefault(name);

    /// <summary>Used for figures that are unknown or can't be drawn.</summary>
    public static FigureDefinition Fallback => Find("Townsman")!;

    FigureDefinition(string name, List<ArtLine> lines)
    {
        (Name, Lines) = (name, lines);
        foreach (ArtLine line in lines)
            switch (line.Key)
            {
                case "height":
                    Height = line.Number(1);
                    break;
                case "motions":
                    Motions = line.Word(1);
                    clips.Clear();
                    break;
                case "does":
                    clips[line.Word(1)] = line.Word(2);
                    break;
            }
    }

    static Dictionary<string, FigureDefinition> ReadAll(string folder)
    {
        var lines = Directory.GetFiles(folder, "*.txt").Order().SelectMany(ArtText.Read).Where(line => line.Key == "body").ToList();
        var definitions = new Dictionary<string, FigureDefinition>();
        foreach (ArtLine line in lines)
        {
            var figureLines = new List<ArtLine>();
            if (line.Words.Length > 2)
            {
                if (line.Word(2) != "like" || !definitions.TryGetValue(line.Word(3), out FigureDefinition? baseFigure))
                    throw line.Error("Write 'body NAME' or 'body NAME like OTHER', where OTHER is defined above.");
                figureLines.AddRange(baseFigure.Lines);
            }
            figureLines.AddRange(line.Below);
            if (!definitions.TryAdd(line.Word(1), new(line.Word(1), figureLines)))
                throw line.Error($"There are two figures named '{line.Word(1)}'.");
        }
        return definitions;
    }
}
