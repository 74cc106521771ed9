namespace Engine.Desktop;

/// <summary>All pieces of one figure with their skeleton, as described in content/art. Lengths are in hundredths of the figure's height.</summary>
sealed class Sculpture
{
    static readonly Lazy<Dictionary<string, ArtLine>> parts = new(() => ReadAll("part"));
    static readonly Lazy<Dictionary<string, ArtLine>> rigs = new(() => ReadAll("rig"));

    readonly Dictionary<string, Vector3> colours = [];
    readonly Dictionary<string, float> measures = [];
    readonly Dictionary<string, Piece> pieces = [];
    readonly Numbers numbers;

    public Skeleton Skeleton { get; }

    /// <summary>All pieces except those that only paint others, such as the hair colour under a helmet.</summary>
    public IReadOnlyList<Piece> Pieces { get; }

    static Dictionary<string, ArtLine> ReadAll(string kind)
    {
        var definitions = new Dictionary<string, ArtLine>();
        foreach (ArtLine line in Directory.GetFiles(Content.Find("art/shapes"), "*.txt").SelectMany(ArtText.Read))
            if (line.Key == kind && !definitions.TryAdd(line.Word(1), line))
                throw line.Error($"Two definitions of '{kind}' are called '{line.Word(1)}'. Rename one of them.");
        return definitions;
    }

    public Sculpture(FigureDefinition definition, string weapon)
    {
        var postures = new Dictionary<string, Vector3>();
        var wornParts = new List<(ArtLine line, string part)>();
        ArtLine? rig = null, heldLine = null;
        numbers = new(measures);

        foreach (ArtLine line in definition.Lines)
            switch (line.Key)
            {
                case "rig": rig = FindIn(rigs.Value, line, 1); break;
                case "measures": ReadPairs(line, (name, value) => measures[name] = line.ToNumber(value)); break;
                case "colours": ReadPairs(line, (name, value) => colours[name] = ToColour(line, value)); break;
                case "bears": ReadPairs(line, (name, value) => postures[name] = numbers.ToPoint(line, value)); break;
                case "wears": wornParts.AddRange(line.Words.Skip(1).Select(part => (line, part))); break;
                case "without": wornParts.RemoveAll(item => line.Words.Contains(item.part)); break;
                case "holds": heldLine = line; break;
                case "height" or "motions" or "does" or "portrait" or "whole" or "ground": break;
                default: throw line.Error($"A figure can't contain a line '{line.Key}'.");
            }
        if (rig == null)
            throw new FormatException($"The figure '{definition.Name}' needs a line 'rig NAME'.");
        if (weapon == "" && heldLine != null)
            wornParts.AddRange(heldLine.Words.Skip(1).Select(part => (heldLine, part)));
        else if (weapon is not ("" or "none"))
            wornParts.AddRange(weapon.Split(' ').Select(part => (rig, part)));

        var chosenParts = wornParts.Select(item => parts.Value.GetValueOrDefault(item.part)
            ?? throw item.line.Error($"There is no part '{item.part}' in content/art/shapes.")).ToList();
        foreach (ArtLine line in chosenParts.SelectMany(part => LinesOf(part, parts.Value)).Where(line => line.Key == "bears"))
            ReadPairs(line, (name, value) => postures[name] = postures.GetValueOrDefault(name) + numbers.ToPoint(line, value));
        Skeleton = new(JointsOf(rig), numbers, postures) { LidColour = colours.GetValueOrDefault("skin") * 0.85f };
        foreach (ArtLine part in chosenParts)
            AddPart(part);
        Pieces = [.. pieces.Values.Where(piece => piece.Strokes.Any(stroke => stroke.Kind == StrokeKind.Add))];
    }

    static ArtLine FindIn(Dictionary<string, ArtLine> definitions, ArtLine line, int index) =>
        definitions.GetValueOrDefault(line.Word(index))
            ?? throw line.Error($"'{line.Word(index)}' is unknown. Known: {string.Join(", ", definitions.Keys)}.");

    /// <summary>Lines of an item, after those that it inherits: "part hair-bun like hair-combed" adds strokes to those of hair-combed.</summary>
    static List<ArtLine> LinesOf(ArtLine item, Dictionary<string, ArtLine> definitions) =>
        item.Words.Length > 2 ? [.. LinesOf(FindIn(definitions, item, 3), definitions), .. item.Below] : item.Below;

    /// <summary>A joint replaces an inherited one of the same name, as in "rig ghoul like people".</summary>
    static List<ArtLine> JointsOf(ArtLine rig)
    {
        var joints = new OrderedDictionary<string, ArtLine>();
        foreach (ArtLine joint in LinesOf(rig, rigs.Value))
            joints[joint.Key] = joint;
        return [.. joints.Values];
    }

    static void ReadPairs(ArtLine line, Action<string, string> read)
    {
        foreach (string word in line.Words.Skip(1))
        {
            string[] pair = word.Split(':');
            if (pair.Length != 2)
                throw line.Error($"'{word}' should be name:value.");
            read(pair[0], pair[1]);
        }
    }

    Vector3 ToColour(ArtLine line, string word) =>
        colours.TryGetValue(word, out Vector3 ownColour) ? ownColour
        : Colour.TryParse(word, out Colour colour) ? new(colour.r, colour.g, colour.b)
        : throw line.Error($"'{word}' is neither six hex digits nor one of the figure's colours: {string.Join(", ", colours.Keys)}.");

    void AddPart(ArtLine part)
    {
        Piece? piece = null;
        float softness = 1;
        foreach (ArtLine line in LinesOf(part, parts.Value))
            if (line.Key == "bears")
                continue;
            else if (line.Key == "of")
                (piece, softness) = FindOrCreatePiece(line);
            else
                new StrokeReader(line, numbers, Skeleton, word => ToColour(line, word))
                    .AddTo(piece ?? throw line.Error("A line 'of MATERIAL COLOUR DETAIL-SIZE' must come before the first shape."), softness);
    }

    /// <summary>Shapes with the same material, colour and detail size merge into one piece, unless the line has the option "apart".</summary>
    (Piece, float softness) FindOrCreatePiece(ArtLine line)
    {
        string key = string.Join(' ', line.Words[1..4]);
        if (line.Words.Contains("apart"))
            key += pieces.Count;
        if (!pieces.TryGetValue(key, out Piece? piece))
            pieces[key] = piece = new(PieceMaterial.Find(line, line.Word(1)), ToColour(line, line.Word(2)), numbers.At(line, 3));

        float softness = 1;
        for (int i = 4; i < line.Words.Length; i += line.Words[i] == "apart" ? 1 : 2)
            switch (line.Words[i])
            {
                case "apart": break;
                case "soft": softness = numbers.At(line, i + 1); break;
                case "follows":
                    piece.FollowedBones = [.. Skeleton.FindAll(line.Word(i + 1))];
                    if (piece.FollowedBones.Length == 0)
                        throw line.Error($"This rig has no bone '{line.Word(i + 1)}'.");
                    break;
                case "rough": (piece.Roughness, piece.RoughnessSize) = numbers.List(line, line.Word(i + 1)) switch
                    {
                        [var height, var size] => (height, new Vector3(size)),
                        [var height, var x, var y, var z] => (height, new Vector3(x, y, z)),
                        _ => throw line.Error("Write rough HEIGHT,SIZE or rough HEIGHT,X,Y,Z."),
                    }; break;
                default: throw line.Error($"'{line.Words[i]}' is unknown. Write apart, soft N, follows BONE or rough HEIGHT,SIZE.");
            }
        return (piece, softness);
    }
}
