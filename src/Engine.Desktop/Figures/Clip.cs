using System.Globalization;

namespace Engine.Desktop;

/// <summary>
/// A movement as text, one line for each track: "armR.x 0:-4 .5:-90 1:-4" turns the right arm.
/// The times run from 0 to 1. Tracks x, y and z turn a limb by degrees, "lift" raises it by a share of the figure's height.
/// </summary>
sealed class Clip
{
    readonly Dictionary<string, (float time, float value)[]> tracks = [];
    readonly float seconds;
    readonly bool isLoop;

    public Clip(float seconds, bool isLoop, string text)
    {
        (this.seconds, this.isLoop) = (seconds, isLoop);
        foreach (string line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            tracks[words[0]] = words[1..].Select(ParseKey).ToArray();
        }
    }

    static (float, float) ParseKey(string word)
    {
        string[] pair = word.Split(':');
        return (float.Parse(pair[0], CultureInfo.InvariantCulture), float.Parse(pair[1], CultureInfo.InvariantCulture));
    }

    /// <summary>Where the clip stands, from 0 to 1.</summary>
    public float MomentAt(float time) => isLoop ? time / seconds - Floor(time / seconds) : Math.Min(time / seconds, 1);

    public Vector3 Turn(string limb, float moment) =>
        new(Value(limb + ".x", moment), Value(limb + ".y", moment), Value(limb + ".z", moment));

    public float Lift(string limb, float moment) => Value(limb + ".lift", moment);

    float Value(string track, float moment)
    {
        if (!tracks.TryGetValue(track, out var keys))
            return 0;

        int next = Array.FindIndex(keys, key => key.time >= moment);
        if (next < 0)
            return keys[^1].value;
        if (next == 0)
            return keys[0].value;

        var (from, to) = (keys[next - 1], keys[next]);
        return float.Lerp(from.value, to.value, SmoothStep(from.time, to.time, moment));
    }
}
