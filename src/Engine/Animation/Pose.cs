namespace Engine;

/// <summary>Rotation and offset of each limb at one moment. Limb numbers are the same for all figures.</summary>
public sealed class Pose
{
    static readonly Dictionary<string, int> numbers = [];
    static readonly List<string> names = [];

    Vector3[] turns = new Vector3[64], shifts = new Vector3[64];

    /// <summary>Rotates the tilt and offset of the root about the vertical axis, in degrees clockwise.</summary>
    public float LeansFrom;

    /// <summary>Number of the limb with this name. It is the same in every figure.</summary>
    public static int LimbNumber(string name)
    {
        lock (numbers)
        {
            if (!numbers.TryGetValue(name, out int number))
            {
                numbers[name] = number = names.Count;
                names.Add(name);
            }
            return number;
        }
    }

    public static string LimbName(int number)
    {
        lock (numbers)
            return names[number];
    }

    /// <summary>Rotation in degrees about the limb's own x, y and z.</summary>
    public Vector3 Turn(int bone) => bone < turns.Length ? turns[bone] : default;

    /// <summary>Offset to the right, up and ahead: as a share of the figure's height, or in metres for objects.</summary>
    public Vector3 Shift(int bone) => bone < shifts.Length ? shifts[bone] : default;

    public void Clear()
    {
        Array.Clear(turns);
        Array.Clear(shifts);
        LeansFrom = 0;
    }

    internal void Add(int bone, int axis, float value)
    {
        if (bone >= turns.Length)
        {
            Array.Resize(ref turns, bone + 32);
            Array.Resize(ref shifts, bone + 32);
        }
        if (axis < 3)
            turns[bone][axis] += value;
        else
            shifts[bone][axis - 3] += value;
    }
}
