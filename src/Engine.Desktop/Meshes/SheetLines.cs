using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>Simplifies a curved surface that is seen from far away: finds the rows or columns that it needs to keep its shape.</summary>
static class SheetLines
{
    /// <param name="lines">All rows or columns of the surface, evenly spaced, each with its points.</param>
    /// <param name="unseen">Distance that a point can move without being noticed.</param>
    /// <param name="apart">Largest distance between two lines. With more, baked light would lose its detail.</param>
    /// <returns>Positions of the remaining lines, from 0 to 1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // levels are built right after the start, so this must be fast from the first call
    public static float[] Needed(Vector3[][] lines, int fewest, float unseen, float apart)
    {
        List<int> left = [.. Enumerable.Range(0, lines.Length)];
        List<float> changes = [.. left.Select(_ => float.PositiveInfinity)];
        for (int place = 1; place + 1 < left.Count; place++)
            changes[place] = ChangeWithout(lines, left[place - 1], left[place + 1], apart);
        while (left.Count > fewest)
        {
            int least = changes.IndexOf(changes.Min());
            if (changes[least] > unseen)
                break;
            left.RemoveAt(least);
            changes.RemoveAt(least);
            foreach (int place in (ReadOnlySpan<int>)[least - 1, least])
                if (place > 0 && place + 1 < left.Count)
                    changes[place] = ChangeWithout(lines, left[place - 1], left[place + 1], apart);
        }
        return [.. left.Select(line => line / (lines.Length - 1f))];
    }

    /// <summary>Largest error of a point if straight edges replace all lines between these two.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float ChangeWithout(Vector3[][] lines, int from, int to, float apart)
    {
        float change = 0;
        for (int at = 0; at < lines[from].Length; at++)
        {
            Vector3 start = lines[from][at], end = lines[to][at];
            if (Vector3.DistanceSquared(start, end) > apart * apart)
                return float.PositiveInfinity;
            for (int line = from + 1; line < to; line++)
                change = Math.Max(change, Vector3.DistanceSquared(lines[line][at], Vector3.Lerp(start, end, (line - from) / (float)(to - from))));
        }
        return Sqrt(change);
    }
}
