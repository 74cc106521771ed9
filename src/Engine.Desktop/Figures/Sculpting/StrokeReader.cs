namespace Engine.Desktop;

/// <summary>
/// Parses one line of a part: a bone, options, and a shape with its measures. "arm tube 0,4,0:5 0,-16,0:3" makes both upper arms, "head carve ball
/// 2.2,8,6 1.5 both" two eye sockets.
/// </summary>
sealed class StrokeReader
{
    readonly ArtLine line;
    readonly Numbers numbers;
    readonly Skeleton skeleton;
    readonly Func<string, Vector3> toColour;

    readonly List<string> words = [];   // the shape and its measures, without the options
    StrokeKind kind;
    Vector3 colour, tilt, stretch = Vector3.One, copyOffset, copyRotation;
    Vector3? tiltPivot;
    float? softness;
    float rounding = 0.5f, taper = 1, foldDepth, raggedness, copyScale = 1;
    int folds, copyCount = 1;
    bool isMirrored, hangs;
    int[]? bendingBones;

    public StrokeReader(ArtLine line, Numbers numbers, Skeleton skeleton, Func<string, Vector3> toColour)
    {
        (this.line, this.numbers, this.skeleton, this.toColour) = (line, numbers, skeleton, toColour);
        for (int i = 1; i < line.Words.Length; i++)
            i += ReadOption(line.Words[i], i);
    }

    /// <summary>Returns how many of the following words are values of this option.</summary>
    int ReadOption(string word, int i)
    {
        switch (word)
        {
            case "carve": kind = StrokeKind.Carve; return 0;
            case "pull": kind = StrokeKind.Pull; return 0;
            case "paint": (kind, colour) = (StrokeKind.Paint, toColour(line.Word(i + 1))); return 1;
            case "both": isMirrored = true; return 0;
            case "hangs": hangs = true; return 0;
            case "along": bendingBones = [.. line.Word(i + 1).Split(',').Select(FindBone)]; return 1;
            case "soft": softness = numbers.At(line, i + 1); return 1;
            case "tilt": tilt = numbers.Point(line, i + 1); return 1;
            case "about": tiltPivot = numbers.Point(line, i + 1); return 1;
            case "stretch": stretch = numbers.Point(line, i + 1); return 1;
            case "round": rounding = numbers.At(line, i + 1); return 1;
            case "taper": taper = numbers.At(line, i + 1); return 1;
            case "folds": (folds, foldDepth) = ((int)numbers.At(line, i + 1), numbers.At(line, i + 2)); return 2;
            case "ragged": raggedness = numbers.At(line, i + 1); return 1;
            case "times": copyCount = (int)numbers.At(line, i + 1); return 1;
            case "step": copyOffset = numbers.Point(line, i + 1); return 1;
            case "turn": copyRotation = numbers.Point(line, i + 1); return 1;
            case "grow": copyScale = numbers.At(line, i + 1); return 1;
            default: words.Add(word); return 0;
        }
    }

    public void AddTo(Piece piece, float defaultSoftness)
    {
        Shape shape = ReadShape();
        Vector3 pivot = tiltPivot ?? (words[0] is "ball" or "box" ? numbers.ToPoint(line, words[1]) : Vector3.Zero);
        Matrix4x4 baseTransform = Matrix4x4.CreateTranslation(-pivot) * Skeleton.Rotation(tilt)
            * Matrix4x4.CreateScale(stretch) * Matrix4x4.CreateTranslation(pivot);

        var bones = skeleton.FindAll(line.Key).ToList();
        if (bones.Count == 0)
            throw UnknownBone(line.Key);
        foreach (int bone in bones)
            for (int copy = 0; copy < copyCount; copy++)
            {
                Matrix4x4 transform = baseTransform * Matrix4x4.CreateScale(Pow(copyScale, copy)) * Skeleton.Rotation(copyRotation * copy)
                    * Matrix4x4.CreateTranslation(copyOffset * copy) * Matrix4x4.CreateScale(skeleton.Bones[bone].Girth);
                foreach (bool isFlipped in isMirrored ? (bool[])[false, true] : [false])
                    piece.Strokes.Add(new(shape,
                        transform * Matrix4x4.CreateScale(isFlipped != skeleton.Bones[bone].IsLeft ? -1 : 1, 1, 1) * skeleton.BindPose[bone],
                        kind, bone, softness ?? defaultSoftness, colour, hangs, bendingBones == null ? [bone] : [bone, .. bendingBones]));
            }
    }

    int FindBone(string name) => skeleton.Find(name) is >= 0 and var bone ? bone : throw UnknownBone(name);

    FormatException UnknownBone(string name) =>
        line.Error($"This rig has no bone '{name}'. Bones: {string.Join(", ", skeleton.Bones.Select(bone => bone.Name))}.");

    string Word(int index) => index < words.Count ? words[index] : throw line.Error("A number or point is missing at the end of the shape.");

    Shape ReadShape()
    {
        switch (Word(0))
        {
            case "ball":
                Vector3 centre = numbers.ToPoint(line, Word(1)), radii = numbers.ToPoint(line, Word(2));
                return LensShape.IsFlat(radii) ? new LensShape(centre, radii) : new BallShape(centre, radii);
            case "box": return new BoxShape(numbers.ToPoint(line, Word(1)), numbers.ToPoint(line, Word(2)), rounding, taper);
            case "tube" when words.Count > 2: return new TubeShape([.. words.Skip(1).Select(ReadTubePoint)]);
            case "rings" when words.Count > 2: return new RingsShape([.. words.Skip(1).Select(ReadSlice)], folds, foldDepth, raggedness);
            default: throw line.Error($"Write ball, box, tube or rings with all its numbers, not '{string.Join(' ', words)}'.");
        }
    }

    (Vector3, float) ReadTubePoint(string word) =>
        word.Split(':') is [var position, var radius]
            ? (numbers.ToPoint(line, position), numbers.Read(line, radius))
            : throw line.Error($"'{word}' should be a point and a radius: 0,4,0:5.");

    Slice ReadSlice(string word)
    {
        if (word.Split(':') is not [var height, var oval])
            throw line.Error($"'{word}' should be a height and an oval: 8:10.4,8.4.");
        float[] measures = numbers.List(line, oval);
        return new(numbers.Read(line, height), measures[0], measures.Length > 1 ? measures[1] : measures[0],
            measures.Length > 2 ? measures[2] : 0, measures.Length > 3 ? measures[3] : 0);
    }
}
