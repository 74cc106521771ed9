using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>Simplifies a curved surface that is seen from far away: finds the rows or columns that it needs to keep its shape.</summary>
static class SheetLines
{
    /// <param name="lines">All rows or columns of the surface, evenly spaced, each with its points.</param>
    /// <param name="tolerance">Distance that a point can move without being noticed.</param>
    /// <param name="maxSpacing">Largest distance between two lines. With more, baked light would lose its detail.</param>
    /// <returns>Positions of the remaining lines, from 0 to 1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // levels are built right after the start, so this must be fast from the first call
    public static float[] Needed(Vector3[][] lines, int minCount, float tolerance, float maxSpacing)
    {
        List<int> remaining = [.. Enumerable.Range(0, lines.Length)];
        List<float> errors = [.. remaining.Select(_ => float.PositiveInfinity)];
        for (int i = 1; i + 1 < remaining.Count; i++)
            errors[i] = ErrorWithout(lines, remaining[i - 1], remaining[i + 1], maxSpacing);
        while (remaining.Count > minCount)
        {
            int smallest = errors.IndexOf(errors.Min());
            if (errors[smallest] > tolerance)
                break;
            remaining.RemoveAt(smallest);
            errors.RemoveAt(smallest);
            foreach (int i in (ReadOnlySpan<int>)[smallest - 1, smallest])
                if (i > 0 && i + 1 < remaining.Count)
                    errors[i] = ErrorWithout(lines, remaining[i - 1], remaining[i + 1], maxSpacing);
        }
        return [.. remaining.Select(line => line / (lines.Length - 1f))];
    }

    /// <summary>Largest error of a point if straight edges replace all lines between these two.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float ErrorWithout(Vector3[][] lines, int from, int to, float maxSpacing)
    {
        float error = 0;
        for (int point = 0; point < lines[from].Length; point++)
        {
            Vector3 start = lines[from][point], end = lines[to][point];
            if (Vector3.DistanceSquared(start, end) > maxSpacing * maxSpacing)
                return float.PositiveInfinity;
            for (int line = from + 1; line < to; line++)
                error = Math.Max(error, Vector3.DistanceSquared(lines[line][point], Vector3.Lerp(start, end, (line - from) / (float)(to - from))));
        }
        return Sqrt(error);
    }
}
