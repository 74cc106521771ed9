namespace Engine.Desktop;

/// <summary>A rectangle on the canvas, in pixels. Right and Bottom are exclusive.</summary>
readonly record struct Area(int Left, int Top, int Right, int Bottom)
{
    public static readonly Area Canvas = new(0, 0, Mask.Size, Mask.Size);

    public int Width => Right - Left;
    public int Height => Bottom - Top;

    public Area Widened(int margin) =>
        new(Math.Max(0, Left - margin), Math.Max(0, Top - margin), Math.Min(Mask.Size, Right + margin), Math.Min(Mask.Size, Bottom + margin));
}

/// <summary>Operations on masks: one value for each pixel of the canvas, 0 outside a shape, 1 inside, and between them at its edge.</summary>
static class Mask
{
    public const int Size = 256;

    const int RowsPerPixel = 4;
    const float Unknown = 1e9f;
    const float InsideThreshold = 0.35f;

    [ThreadStatic]
    static float[]? scratch;

    public static float[] New() => new float[Size * Size];

    /// <summary>Fills polygons. Where polygons with opposite orientation overlap, there is a hole.</summary>
    public static float[] Fill(List<List<Vector2>> polygons, Matrix3x2 transform)
    {
        var crossings = new List<(float x, int direction)>?[Size * RowsPerPixel];
        foreach (var polygon in polygons.Where(polygon => polygon.Count >= 3))
            for (int i = 0; i < polygon.Count; i++)
            {
                Vector2 from = polygon[i], to = polygon[(i + 1) % polygon.Count];
                AddCrossings(crossings, Vector2.Transform(from, transform), Vector2.Transform(to, transform));
            }

        float[] mask = New();
        for (int row = 0; row < crossings.Length; row++)
            if (crossings[row] is { } inRow)
                FillRow(mask, row / RowsPerPixel * Size, inRow);
        return mask;
    }

    static void AddCrossings(List<(float, int)>?[] crossings, Vector2 from, Vector2 to)
    {
        int direction = from.Y > to.Y ? -1 : 1;
        if (direction < 0)
            (from, to) = (to, from);
        if (to.Y - from.Y < 1e-6f)
            return;

        int first = Math.Max(0, (int)Ceiling(from.Y * RowsPerPixel - 0.5f));
        int last = Math.Min(crossings.Length - 1, (int)Ceiling(to.Y * RowsPerPixel - 0.5f) - 1);
        for (int row = first; row <= last; row++)
        {
            float t = ((row + 0.5f) / RowsPerPixel - from.Y) / (to.Y - from.Y);
            (crossings[row] ??= []).Add((float.Lerp(from.X, to.X, t), direction));
        }
    }

    static void FillRow(float[] mask, int offset, List<(float x, int direction)> crossings)
    {
        crossings.Sort((a, b) => a.x.CompareTo(b.x));
        int winding = 0;
        for (int i = 0; i + 1 < crossings.Count; i++)
        {
            winding += crossings[i].direction;
            if (winding == 0)
                continue;

            float from = Math.Clamp(crossings[i].x, 0, Size), to = Math.Clamp(crossings[i + 1].x, 0, Size);
            for (int x = (int)from; x < Size && x < to; x++)
                mask[offset + x] += (Math.Min(to, x + 1) - Math.Max(from, x)) / RowsPerPixel;
        }
    }

    /// <summary>Maximum of all masks.</summary>
    public static float[] Union(IEnumerable<float[]> masks)
    {
        float[] union = New();
        foreach (float[] mask in masks)
            for (int i = 0; i < union.Length; i++)
                union[i] = Math.Max(union[i], mask[i]);
        return union;
    }

    /// <summary>Smallest area that contains all pixels that aren't 0.</summary>
    public static Area Bounds(float[] mask)
    {
        int left = Size, top = Size, right = 0, bottom = 0;
        for (int y = 0; y < Size; y++)
        {
            ReadOnlySpan<float> row = mask.AsSpan(y * Size, Size);
            int first = row.IndexOfAnyExcept(0);
            if (first < 0)
                continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        return bottom == 0 ? default : new(left, top, right, bottom);
    }

    /// <summary>
    /// For each pixel inside, the distance to the nearest one outside; or the other way round. It includes the covered share of the pixels at the
    /// edge, or slanted edges would look like stairs.
    /// </summary>
    public static float[] Distance(float[] mask, bool fromInside = true)
    {
        float[] distance = New(), covered = fromInside ? mask : Array.ConvertAll(mask, share => 1 - share);
        int[] nearest = new int[Size * Size];
        Area area = fromInside ? Bounds(mask).Widened(1) : Area.Canvas;
        for (int y = area.Top; y < area.Bottom; y++)
            for (int i = y * Size + area.Left; i < y * Size + area.Right; i++)
                (distance[i], nearest[i]) = (covered[i] > 0.999f ? Unknown : 0, i);

        for (int x = area.Left; x < area.Right; x++)
            SpreadDistance(distance, nearest, area.Top * Size + x, Size, area.Height);
        for (int y = area.Top; y < area.Bottom; y++)
            SpreadDistance(distance, nearest, y * Size + area.Left, 1, area.Width);
        for (int y = area.Top; y < area.Bottom; y++)
            for (int x = area.Left; x < area.Right; x++)
                if (covered[y * Size + x] > 0)
                    distance[y * Size + x] = DistanceToEdge(covered, x, y, nearest[y * Size + x]);
        return distance;
    }

    /// <param name="nearest">Nearest pixel that isn't fully covered. One next to it can be closer, if less of it is covered.</param>
    static float DistanceToEdge(float[] covered, int x, int y, int nearest)
    {
        int column = nearest % Size, row = nearest / Size;
        float distance = 1e3f;
        for (int j = Math.Max(0, row - 1); j <= Math.Min(Size - 1, row + 1); j++)
            for (int i = Math.Max(0, column - 1); i <= Math.Min(Size - 1, column + 1); i++)
                if ((i - x) * (i - x) + (j - y) * (j - y) is var squared && squared < distance * distance && covered[j * Size + i] <= 0.999f)
                    distance = Math.Min(distance, Sqrt(squared) + covered[j * Size + i]);
        return distance;
    }

    /// <summary>Spreads squared distances along a row or column: each pixel defines a parabola, and the lowest one counts.</summary>
    static void SpreadDistance(float[] squared, int[] nearest, int offset, int step, int count)
    {
        if (count == 0)
            return;
        Span<float> heights = stackalloc float[Size];
        Span<int> sources = stackalloc int[Size];
        for (int i = 0; i < count; i++)
            (heights[i], sources[i]) = (squared[offset + i * step], nearest[offset + i * step]);

        Span<int> lowest = stackalloc int[Size];
        Span<float> starts = stackalloc float[Size + 1];
        int last = 0;
        starts[0] = -Unknown;
        starts[1] = Unknown;
        for (int i = 1; i < count; i++)
        {
            float start = Intersection(heights, lowest[last], i);
            while (start <= starts[last] && last > 0)
                start = Intersection(heights, lowest[--last], i);
            if (start > starts[last])
                last++;
            lowest[last] = i;
            starts[last] = last == 0 ? -Unknown : start;
            starts[last + 1] = Unknown;
        }

        for (int i = 0, current = 0; i < count; i++)
        {
            while (starts[current + 1] < i)
                current++;
            int source = lowest[current];
            squared[offset + i * step] = (i - source) * (i - source) + heights[source];
            nearest[offset + i * step] = sources[source];
        }
    }

    static float Intersection(Span<float> heights, int a, int b) =>
        (heights[b] + b * b - (heights[a] + a * a)) / (2f * (b - a));

    /// <summary>Box blur in both directions. Two rounds are close to a Gaussian blur.</summary>
    public static float[] Blur(float[] mask, int radius, int rounds = 2)
    {
        Area area = Bounds(mask).Widened(radius * rounds + 1);
        float[] rows = scratch ??= New(), result = New();
        for (int round = 0; round < rounds; round++)
        {
            for (int y = area.Top; y < area.Bottom; y++)
                BlurLine(mask, rows, y * Size + area.Left, 1, area.Width, radius);
            for (int x = area.Left; x < area.Right; x++)
                BlurLine(rows, result, area.Top * Size + x, Size, area.Height, radius);
            mask = result;
        }
        return result;
    }

    static void BlurLine(float[] source, float[] result, int offset, int step, int count, int radius)
    {
        float sum = 0, weight = 1f / (2 * radius + 1);
        int last = count - 1;
        for (int i = -radius; i <= radius; i++)
            sum += source[offset + Math.Clamp(i, 0, last) * step];
        for (int i = 0; i < count; i++)
        {
            result[offset + i * step] = sum * weight;
            sum += source[offset + Math.Min(i + radius + 1, last) * step] - source[offset + Math.Max(i - radius, 0) * step];
        }
    }

    /// <summary>Splits a shape into its connected areas, the largest first.</summary>
    public static List<float[]> Islands(float[] mask)
    {
        var islandOf = new int[mask.Length];
        List<(int islandNumber, int area)> found = [];
        for (int i = 0; i < mask.Length; i++)
            if (mask[i] >= InsideThreshold && islandOf[i] == 0)
                found.Add((found.Count + 1, Flood(mask, islandOf, i, found.Count + 1)));

        var islands = new Dictionary<int, float[]>();
        foreach (var (islandNumber, _) in found.OrderByDescending(island => island.area))
            islands[islandNumber] = New();

        for (int i = 0; i < mask.Length; i++)
        {
            if (mask[i] <= 0)
                continue;
            int island = islandOf[i];
            if (island == 0)   // a faint pixel at the edge belongs to the area next to it
                island = Neighbours(i).Select(neighbour => islandOf[neighbour]).FirstOrDefault(islandNumber => islandNumber > 0);
            if (island > 0)
                islands[island][i] = mask[i];
        }
        return [.. islands.Values];
    }

    static int Flood(float[] mask, int[] islandOf, int start, int islandNumber)
    {
        var stack = new Stack<int>([start]);
        islandOf[start] = islandNumber;
        int area = 0;
        while (stack.TryPop(out int pixel))
        {
            area++;
            foreach (int neighbour in Neighbours(pixel))
                if (mask[neighbour] >= InsideThreshold && islandOf[neighbour] == 0)
                {
                    islandOf[neighbour] = islandNumber;
                    stack.Push(neighbour);
                }
        }
        return area;
    }

    static IEnumerable<int> Neighbours(int pixel)
    {
        int x = pixel % Size;
        if (x > 0)
            yield return pixel - 1;
        if (x < Size - 1)
            yield return pixel + 1;
        if (pixel >= Size)
            yield return pixel - Size;
        if (pixel < Size * (Size - 1))
            yield return pixel + Size;
    }
}
