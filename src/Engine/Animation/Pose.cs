namespace Engine;

/// <summary>Rotation and offset of each bone at one moment. Bone numbers are the same for all figures.</summary>
public sealed class Pose
{
    static readonly Dictionary<string, int> boneNumbers = [];
    static readonly List<string> boneNames = [];

    Vector3[] rotations = new Vector3[64], offsets = new Vector3[64];

    /// <summary>Rotates the tilt and offset of the root about the vertical axis, in degrees clockwise.</summary>
    public float TiltDirection;

    /// <summary>How much of this pose comes from clips that keep the feet on the ground, from 0 to 1.</summary>
    public float Standing;

    /// <summary>Number of the bone with this name. It is the same in every figure.</summary>
    public static int BoneNumber(string name)
    {
        lock (boneNumbers)
        {
            if (!boneNumbers.TryGetValue(name, out int number))
            {
                boneNumbers[name] = number = boneNames.Count;
                boneNames.Add(name);
            }
            return number;
        }
    }

    public static string BoneName(int number)
    {
        lock (boneNumbers)
            return boneNames[number];
    }

    /// <summary>Rotation in degrees about the bone's own x, y and z.</summary>
    public Vector3 Rotation(int bone) => bone < rotations.Length ? rotations[bone] : default;

    /// <summary>Offset to the right, up and ahead: as a fraction of the figure's height, or in metres for objects.</summary>
    public Vector3 Offset(int bone) => bone < offsets.Length ? offsets[bone] : default;

    public void Clear()
    {
        Array.Clear(rotations);
        Array.Clear(offsets);
        TiltDirection = Standing = 0;
    }

    /// <summary>Adds all rotations and offsets to another pose, multiplied by <paramref name="weight"/>.</summary>
    internal void AddTo(Pose pose, float weight)
    {
        pose.MakeRoomFor(rotations.Length - 1);
        for (int bone = 0; bone < rotations.Length; bone++)
        {
            pose.rotations[bone] += rotations[bone] * weight;
            pose.offsets[bone] += offsets[bone] * weight;
        }
        pose.TiltDirection += TiltDirection * weight;
        pose.Standing += Standing * weight;
    }

    /// <summary>Removes whole turns, such as those of a somersault. A fade into another pose would turn the figure back.</summary>
    internal void RemoveWholeTurns()
    {
        for (int bone = 0; bone < rotations.Length; bone++)
            rotations[bone] -= 360 * Vector3.Round(rotations[bone] / 360);
    }

    internal void Add(int bone, int axis, float value)
    {
        MakeRoomFor(bone);
        if (axis < 3)
            rotations[bone][axis] += value;
        else
            offsets[bone][axis - 3] += value;
    }

    void MakeRoomFor(int bone)
    {
        if (bone < rotations.Length)
            return;
        int size = (bone / 32 + 1) * 32;   // the same for all poses, so that two that are added to each other in turn don't grow each time
        Array.Resize(ref rotations, size);
        Array.Resize(ref offsets, size);
    }
}
