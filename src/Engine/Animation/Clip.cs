namespace Engine;

/// <summary>What happens at the end of a clip.</summary>
public enum ClipEnd
{
    /// <summary>Returns to the clip that the current flags choose.</summary>
    Returns,
    Loops,

    /// <summary>The last pose stays until the game asks for something else.</summary>
    Stays,

    /// <summary>The last pose stays and all later triggers are ignored, for dead characters.</summary>
    StaysForEver,
}

/// <summary>
/// An animation clip. Each track is one line of keys: "armR.x 0:-4 .5:-90 1:-4" rotates the right
/// arm. Times run from 0 to 1. x, y and z are rotations in degrees; right, up and ahead are offsets.
/// </summary>
public sealed class Clip
{
    static readonly string[] axes = ["x", "y", "z", "right", "up", "ahead"];

    readonly List<Track> tracks = [];
    readonly List<(float time, string name)> events = [];

    public string Name { get; }
    public float Seconds { get; }
    public ClipEnd End { get; }

    /// <summary>Name of the clip that plays when the game leaves the last pose of this one, such as getting up after lying.</summary>
    public string? ExitClip { get; }

    /// <summary>True if the lowest foot is always on the ground. Legs have different lengths, so no offset in the clip suits all figures.</summary>
    public bool Stands { get; }

    /// <summary>Animation events in order of time, such as a hit that lands or a foot that touches the ground.</summary>
    public IReadOnlyList<(float time, string name)> Events => events;

    /// <summary>Numbers of the bones that this clip moves.</summary>
    public IReadOnlyList<int> Bones { get; }

    internal Clip(ArtLine line)
    {
        Name = line.Word(1);
        Seconds = line.Number(2);
        if (Seconds <= 0)
            throw line.Error("The length of a clip must be more than 0 seconds.");
        for (int i = 3; i < line.Words.Length; i++)
            switch (line.Words[i])
            {
                case "loops": End = ClipEnd.Loops; break;
                case "stays": End = ClipEnd.Stays; break;
                case "forever": End = ClipEnd.StaysForEver; break;
                case "then": ExitClip = line.Word(++i); break;
                case "stands": Stands = true; break;
                default: throw line.Error($"'{line.Words[i]}' is unknown. Write loops, stays, forever, then CLIP or stands.");
            }

        foreach (ArtLine child in line.Below)
            if (child.Key == "at")
                events.Add((child.Number(1), child.Word(2)));
            else
                tracks.Add(ReadTrack(child));
        events.Sort((a, b) => a.time.CompareTo(b.time));
        Bones = [.. tracks.Select(track => track.Bone).Distinct()];
    }

    Track ReadTrack(ArtLine line)
    {
        int dot = line.Key.LastIndexOf('.');
        int axis = Array.IndexOf(axes, line.Key[(dot + 1)..]);
        if (dot < 1 || axis < 0)
            throw line.Error($"'{line.Key}' should be a bone and an axis, such as armR.x. Axes: {string.Join(", ", axes)}.");

        var keys = line.Words.Skip(1).Select(word => word.Split(':')).ToArray();
        if (keys.Length == 0 || keys.Any(key => key.Length != 2))
            throw line.Error("Write the track's keys as time:value.");
        return new(Pose.BoneNumber(line.Key[..dot]), axis,
            [.. keys.Select(key => line.ToNumber(key[0]))], [.. keys.Select(key => line.ToNumber(key[1]))], End == ClipEnd.Loops);
    }

    /// <summary>Adds this clip's pose at <paramref name="time"/> (0 to 1), weighted by <paramref name="weight"/>.</summary>
    public void AddTo(Pose pose, float time, float weight = 1)
    {
        foreach (Track track in tracks)
            pose.Add(track.Bone, track.Axis, track.ValueAt(time) * weight);
        if (Stands)
            pose.Standing += weight;
    }
}

/// <summary>One animated value: a smooth curve through its keys that never overshoots them.</summary>
sealed class Track
{
    readonly float[] times, values, slopes;

    public readonly int Bone, Axis;

    public Track(int bone, int axis, float[] times, float[] values, bool loops)
    {
        (Bone, Axis, this.times, this.values) = (bone, axis, times, values);
        slopes = new float[times.Length];
        for (int i = 0; i < times.Length; i++)
        {
            bool isEdge = i == 0 || i == times.Length - 1;
            if (!isEdge)
                slopes[i] = SlopeThrough(Steepness(i - 1), Steepness(i));
            else if (loops && times.Length > 2)
                slopes[i] = SlopeThrough(Steepness(times.Length - 2), Steepness(0));
        }
    }

    float Steepness(int i) => (values[i + 1] - values[i]) / Math.Max(times[i + 1] - times[i], 1e-5f);

    /// <summary>Slope at a key: 0 at a turning point, otherwise the harmonic mean of the slopes on both sides.</summary>
    static float SlopeThrough(float previous, float next) => previous * next <= 0 ? 0 : 2 * previous * next / (previous + next);

    public float ValueAt(float time)
    {
        int next = 0;
        while (next < times.Length && times[next] < time)
            next++;
        if (next == 0)
            return values[0];
        if (next == times.Length)
            return values[^1];

        int previous = next - 1;
        float length = times[next] - times[previous], t = (time - times[previous]) / length;
        float t2 = t * t, t3 = t2 * t;
        return values[previous] * (2 * t3 - 3 * t2 + 1) + values[next] * (3 * t2 - 2 * t3)
            + length * (slopes[previous] * (t3 - 2 * t2 + t) + slopes[next] * (t3 - t2));
    }
}
