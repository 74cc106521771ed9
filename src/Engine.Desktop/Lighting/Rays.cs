using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// Answers what a ray meets among many triangles. They lie in a tree of boxes, so that a ray looks at a few of them only. Any number of
/// threads may ask at once.
/// </summary>
sealed class Rays
{
    const int MostInLeaf = 4, Bins = 12;

    /// <summary>Its children follow each other; a leaf has triangles instead.</summary>
    struct Box
    {
        public Vector3 Least, Most;
        public int First, Count;
    }

    /// <summary>One corner, and the way to both others.</summary>
    readonly struct Triangle(Vector3 corner, Vector3 right, Vector3 up)
    {
        public readonly Vector3 Corner = corner, Right = right, Up = up;

        public Vector3 Middle => Corner + (Right + Up) / 3;
        public Vector3 Least => Corner + Vector3.Min(Vector3.Zero, Vector3.Min(Right, Up));
        public Vector3 Most => Corner + Vector3.Max(Vector3.Zero, Vector3.Max(Right, Up));
    }

    Box[] boxes;
    readonly LitPoint[] points;
    readonly int[] corners;
    int boxCount = 1;

    /// <param name="corners">Three points for each triangle. They get another order, as places are large, and a copy would be, too.</param>
    /// <param name="triangleCount">So many of them, from the first on, are in the way.</param>
    public Rays(LitPoint[] points, int[] corners, int triangleCount)
    {
        (this.points, this.corners) = (points, corners);
        boxes = new Box[triangleCount * 4 / 5 + 1];   // nearly always enough
        boxes[0] = new() { First = 0, Count = triangleCount };
        Split(0);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    Triangle At(int number)
    {
        Vector3 corner = points[corners[number * 3]].Place;
        return new(corner, points[corners[number * 3 + 1]].Place - corner, points[corners[number * 3 + 2]].Place - corner);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Split(int index)
    {
        Box box = boxes[index];
        int first = box.First, end = first + box.Count;
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        (box.Least, box.Most) = (least, most);
        for (int i = first; i < end; i++)
        {
            Triangle triangle = At(i);
            (box.Least, box.Most) = (Vector3.Min(box.Least, triangle.Least), Vector3.Max(box.Most, triangle.Most));
            (least, most) = (Vector3.Min(least, triangle.Middle), Vector3.Max(most, triangle.Middle));
        }
        boxes[index] = box;
        if (box.Count <= MostInLeaf)
            return;

        Vector3 size = most - least;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        var bins = new Binning(axis, least[axis], Bins / Math.Max(size[axis], 1e-6f));
        int cut = CheapestCut(first, end, bins), middle = first;
        for (int i = first; i < end; i++)
            if (bins.Of(At(i)) < cut)
                Swap(i, middle++);
        if (middle == first || middle == end)
            middle = (first + end) / 2;   // they all lie in one place

        int children = boxCount;
        boxCount += 2;
        if (boxCount > boxes.Length)
            Array.Resize(ref boxes, boxCount * 3 / 2);
        boxes[children] = new() { First = first, Count = middle - first };
        boxes[children + 1] = new() { First = middle, Count = end - middle };
        (boxes[index].First, boxes[index].Count) = (children, 0);
        Split(children);
        Split(children + 1);
    }

    void Swap(int a, int b)
    {
        for (int i = 0; i < 3; i++)
            (corners[a * 3 + i], corners[b * 3 + i]) = (corners[b * 3 + i], corners[a * 3 + i]);
    }

    /// <summary>Slices of a box, across its longest side.</summary>
    readonly struct Binning(int axis, float from, float perUnit)
    {
        public int Of(in Triangle triangle) => Math.Min(Bins - 1, (int)((triangle.Middle[axis] - from) * perUnit));
    }

    /// <summary>Where both halves together are the least work for a ray.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int CheapestCut(int from, int to, Binning bins)
    {
        Span<int> counts = stackalloc int[Bins];
        Span<Vector3> least = stackalloc Vector3[Bins], most = stackalloc Vector3[Bins];
        counts.Clear();
        least.Fill(new(float.MaxValue));
        most.Fill(new(float.MinValue));
        for (int i = from; i < to; i++)
        {
            Triangle triangle = At(i);
            int bin = bins.Of(triangle);
            counts[bin]++;
            (least[bin], most[bin]) = (Vector3.Min(least[bin], triangle.Least), Vector3.Max(most[bin], triangle.Most));
        }

        Span<float> fromLeft = stackalloc float[Bins];
        (Vector3 a, Vector3 b, int count) = (new(float.MaxValue), new(float.MinValue), 0);
        for (int cut = 1; cut < Bins; cut++)
        {
            (a, b, count) = (Vector3.Min(a, least[cut - 1]), Vector3.Max(b, most[cut - 1]), count + counts[cut - 1]);
            fromLeft[cut] = count == 0 ? 0 : count * Area(b - a);
        }
        (a, b, count) = (new(float.MaxValue), new(float.MinValue), 0);
        (int best, float bestCost) = (Bins / 2, float.MaxValue);
        for (int cut = Bins - 1; cut > 0; cut--)
        {
            (a, b, count) = (Vector3.Min(a, least[cut]), Vector3.Max(b, most[cut]), count + counts[cut]);
            float cost = fromLeft[cut] + (count == 0 ? 0 : count * Area(b - a));
            if (cost < bestCost)
                (best, bestCost) = (cut, cost);
        }
        return best;
    }

    static float Area(Vector3 size) => size.X * size.Y + size.Y * size.Z + size.Z * size.X;

    /// <summary>Whether anything lies in the way.</summary>
    public bool IsBlocked(Vector3 from, Vector3 way, float length) => Find(from, way, ref length, any: true, out _, out _) >= 0;

    /// <summary>
    /// The number of the nearest triangle by now, or -1. <paramref name="length"/> becomes the distance; <paramref name="right"/> and
    /// <paramref name="up"/> say how near the hit is to the second and third corner.
    /// </summary>
    public int Find(Vector3 from, Vector3 way, ref float length, out float right, out float up) => Find(from, way, ref length, any: false, out right, out up);

    [MethodImpl(MethodImplOptions.AggressiveOptimization), SkipLocalsInit]   // there is no time for warming up
    int Find(Vector3 from, Vector3 way, ref float length, bool any, out float right, out float up)
    {
        (right, up) = (0, 0);
        int found = -1, waiting = 0, at = 0;
        Vector3 perUnit = Vector3.One / way;
        Span<(int box, float distance)> open = stackalloc (int, float)[64];
        while (true)
        {
            ref readonly Box box = ref boxes[at];
            if (box.Count == 0 && box.First > 0)
            {
                float a = DistanceTo(boxes[box.First], from, perUnit, length), b = DistanceTo(boxes[box.First + 1], from, perUnit, length);
                int nearer = a <= b ? box.First : box.First + 1;
                if (Math.Max(a, b) < float.MaxValue)
                    open[waiting++] = (2 * box.First + 1 - nearer, Math.Max(a, b));
                if (Math.Min(a, b) < float.MaxValue)
                {
                    at = nearer;
                    continue;
                }
            }
            for (int i = box.First; i < box.First + box.Count; i++)
            {
                Triangle triangle = At(i);
                Vector3 across = Vector3.Cross(way, triangle.Up);
                float area = Vector3.Dot(triangle.Right, across);
                if (Math.Abs(area) < 1e-9f)
                    continue;
                Vector3 toStart = from - triangle.Corner;
                float u = Vector3.Dot(toStart, across) / area;
                if (u is < 0 or > 1)
                    continue;
                Vector3 aside = Vector3.Cross(toStart, triangle.Right);
                float v = Vector3.Dot(way, aside) / area;
                if (v < 0 || u + v > 1)
                    continue;
                float distance = Vector3.Dot(triangle.Up, aside) / area;
                if (distance <= 1e-4f || distance >= length)
                    continue;
                (length, right, up, found) = (distance, u, v, i);
                if (any)
                    return found;
            }
            do
            {
                if (waiting == 0)
                    return found;
                at = open[--waiting].box;
            }
            while (open[waiting].distance >= length);   // something nearer was found since
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float DistanceTo(in Box box, Vector3 from, Vector3 perUnit, float length)
    {
        Vector3 a = (box.Least - from) * perUnit, b = (box.Most - from) * perUnit;
        Vector3 enter = Vector3.Min(a, b), leave = Vector3.Max(a, b);
        float near = Math.Max(Math.Max(enter.X, enter.Y), Math.Max(enter.Z, 0)), far = Math.Min(Math.Min(leave.X, leave.Y), leave.Z);
        return near <= far && near < length ? near : float.MaxValue;
    }
}
