namespace Engine.Desktop;

/// <summary>
/// Skeleton of a figure. Parent bones come before their children. Arms and legs are spread in the bind pose, so that their surfaces don't merge.
/// Rotations of animations are relative to hanging arms.
/// </summary>
sealed class Skeleton
{
    public sealed record Bone(string Name, int Number, int Parent, Vector3 Joint, Vector3 BindRotation, Vector3 Girth, bool IsLeft);

    readonly List<Bone> bones = [];

    public IReadOnlyList<Bone> Bones => bones;

    /// <summary>Bind pose: transform of each bone while the figure is modelled.</summary>
    public Matrix4x4[] BindPose { get; }
    public Matrix4x4[] InverseBindPose { get; }

    /// <summary>Posture of this figure, such as a stoop: rotations in degrees that are added to every pose while the figure is upright.</summary>
    readonly Vector3[] posture;
    static readonly int rootBone = Pose.BoneNumber("root");

    /// <summary>Index of the hip bone; negative if the figure has none.</summary>
    public int Hips { get; }

    public Skeleton(List<ArtLine> lines, Numbers numbers, IReadOnlyDictionary<string, Vector3> postures)
    {
        foreach (ArtLine line in lines)
            if (line.Key.EndsWith('*'))
            {
                Add(line, numbers, isLeft: false);
                Add(line, numbers, isLeft: true);
            }
            else
                Add(line, numbers, null);

        Hips = Find("hips");
        posture = [.. bones.Select(bone => postures.GetValueOrDefault(bone.Name))];
        BindPose = new Matrix4x4[bones.Count];
        for (int i = 0; i < bones.Count; i++)
            SetTransform(BindPose, i, bones[i].BindRotation, default);
        InverseBindPose = [.. BindPose.Select(transform => Matrix4x4.Invert(transform, out var inverse) ? inverse : Matrix4x4.Identity)];
    }

    void Add(ArtLine line, Numbers numbers, bool? isLeft)
    {
        string WithSide(string name) => isLeft switch { null => name, true => name.Replace("*", "L"), false => name.Replace("*", "R") };

        int parent = line.Word(1) == "-" ? -1 : Find(WithSide(line.Word(1)));
        if (parent < 0 && bones.Count > 0)
            throw line.Error($"The parent bone '{line.Word(1)}' must be defined above this line.");

        Vector3 mirror = isLeft == true ? new(-1, 1, 1) : Vector3.One, girth = Vector3.One, bindRotation = default;
        Vector3 joint = numbers.Point(line, 2) * mirror * (parent < 0 ? Vector3.One : bones[parent].Girth);
        for (int i = 3; i < line.Words.Length; i += 2)
            switch (line.Words[i])
            {
                case "girth": girth = numbers.Point(line, i + 1); break;
                case "apart": bindRotation = numbers.Point(line, i + 1) * (isLeft == true ? new(1, -1, -1) : Vector3.One); break;
                default: throw line.Error($"'{line.Words[i]}' is unknown. Write girth X,Y,Z or apart X,Y,Z.");
            }
        string name = WithSide(line.Key);
        bones.Add(new(name, Pose.BoneNumber(name), parent, joint, bindRotation, girth, isLeft == true));
    }

    /// <summary>Colour of closed eyelids. The shader paints them over the eyes.</summary>
    public Vector3 LidColour { get; init; }

    public int Find(string name) => bones.FindIndex(bone => bone.Name == name);

    /// <summary>The bones that a name in a shape file refers to: "arm" is both arms, "armL" the left one.</summary>
    public IEnumerable<int> FindAll(string name)
    {
        int exact = Find(name);
        if (exact >= 0)
            return [exact];
        return new[] { Find(name + "R"), Find(name + "L") }.Where(bone => bone >= 0);
    }

    /// <summary>Calculates the skinning matrix of each bone. Lengths are in hundredths of the figure's height; the figure faces along z.</summary>
    public void CalculateSkinMatrices(Pose pose, Matrix4x4[] result)
    {
        float upright = Math.Max(0, MathF.Cos(float.DegreesToRadians(pose.Rotation(rootBone).X)));
        for (int i = 0; i < bones.Count; i++)
        {
            SetTransform(result, i, pose.Rotation(bones[i].Number) + posture[i] * upright, pose.Offset(bones[i].Number) * 100);
            if (bones[i].Number == rootBone)   // a figure that falls sideways turns on the way, and ends up on its back
                result[i] = Rotation(new(0, -pose.TiltDirection * upright, 0)) * result[i] * Rotation(new(0, pose.TiltDirection, 0));
        }
        for (int i = 0; i < bones.Count; i++)
            result[i] = InverseBindPose[i] * result[i];
    }

    void SetTransform(Matrix4x4[] transforms, int index, Vector3 rotation, Vector3 offset)
    {
        Bone bone = bones[index];
        Matrix4x4 transform = Rotation(rotation) * Matrix4x4.CreateTranslation(bone.Joint + offset);
        transforms[index] = bone.Parent < 0 ? transform : transform * transforms[bone.Parent];
    }

    /// <summary>Like <see cref="Angles.Rotation"/>, but not exact for multiples of 90 degrees.</summary>
    public static Matrix4x4 Rotation(Vector3 degrees) =>
        Matrix4x4.CreateFromYawPitchRoll(float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));
}
