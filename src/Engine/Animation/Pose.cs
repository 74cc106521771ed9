namespace Engine;

/// <summary>How each limb is turned and moved at one moment. Limbs are numbered once for all figures.</summary>
public sealed class Pose
{
    static readonly Dictionary<string, int> numbers = [];
    static readonly List<string> names = [];

    Vector3[] turns = new Vector3[64], shifts = new Vector3[64];

    /// <summary>What is ahead for the tilts and shifts of the root, in degrees to the right.</summary>
    public float LeansFrom;

    /// <summary>The number of the limb with this name, in every figure that has one.</summary>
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

    /// <summary>Degrees about the limb's own x, y and z.</summary>
    public Vector3 Turn(int limb) => limb < turns.Length ? turns[limb] : default;

    /// <summary>To the right, up and ahead: in shares of a figure's height, or in metres for things.</summary>
    public Vector3 Shift(int limb) => limb < shifts.Length ? shifts[limb] : default;

    public void Clear()
    {
        Array.Clear(turns);
        Array.Clear(shifts);
        LeansFrom = 0;
    }

    internal void Add(int limb, int axis, float value)
    {
        if (limb >= turns.Length)
        {
            Array.Resize(ref turns, limb + 32);
            Array.Resize(ref shifts, limb + 32);
        }
        if (axis < 3)
            turns[limb][axis] += value;
        else
            shifts[limb][axis - 3] += value;
    }
}
