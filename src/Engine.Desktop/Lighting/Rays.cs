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

    readonly struct Triangle(Vector3 corner, Vector3 right, Vector3 up, int number)
    {
        public readonly Vector3 Corner = corner, Right = right, Up = up;
        public readonly int Number = number;
    }

    readonly Box[] boxes;
    readonly Triangle[] triangles;
    int boxCount = 1;

    /// <param name="corners">Three for each triangle.</param>
    public Rays(Vector3[] corners)
    {
        int count = corners.Length / 3;
        var middles = new Vector3[count];
        var order = new int[count];
        for (int i = 0; i < count; i++)
            (middles[i], order[i]) = ((corners[i * 3] + corners[i * 3 + 1] + corners[i * 3 + 2]) / 3, i);
        boxes = new Box[Math.Max(1, 2 * count)];
        boxes[0] = new() { First = 0, Count = count };
        Split(0, corners, middles, order);

        triangles = new Triangle[count];
        for (int i = 0; i < count; i++)
        {
            int first = order[i] * 3;
            triangles[i] = new(corners[first], corners[first + 1] - corners[first], corners[first + 2] - corners[first], order[i]);
        }
    }

    void Split(int index, Vector3[] corners, Vector3[] middles, int[] order)
    {
        ref Box box = ref boxes[index];
        var mine = order.AsSpan(box.First, box.Count);
        (box.Least, box.Most) = (new(float.MaxValue), new(float.MinValue));
        Vector3 least = box.Least, most = box.Most;
        foreach (int triangle in mine)
        {
            for (int corner = 0; corner < 3; corner++)
                (box.Least, box.Most) = (Vector3.Min(box.Least, corners[triangle * 3 + corner]), Vector3.Max(box.Most, corners[triangle * 3 + corner]));
            (least, most) = (Vector3.Min(least, middles[triangle]), Vector3.Max(most, middles[triangle]));
        }
        if (box.Count <= MostInLeaf)
            return;

        Vector3 size = most - least;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        float from = least[axis], perUnit = Bins / Math.Max(size[axis], 1e-6f);
        int BinOf(int triangle) => Math.Min(Bins - 1, (int)((middles[triangle][axis] - from) * perUnit));
        int cut = CheapestCut(mine, corners, BinOf);

        int left = 0;
        for (int i = 0; i < mine.Length; i++)
            if (BinOf(mine[i]) < cut)
                (mine[left], mine[i], left) = (mine[i], mine[left], left + 1);
        if (left == 0 || left == mine.Length)
            left = mine.Length / 2;   // they all lie in one place

        int children = boxCount;
        boxCount += 2;
        boxes[children] = new() { First = box.First, Count = left };
        boxes[children + 1] = new() { First = box.First + left, Count = box.Count - left };
        (box.First, box.Count) = (children, 0);
        Split(children, corners, middles, order);
        Split(children + 1, corners, middles, order);
    }

    /// <summary>Where both halves together are the least work for a ray.</summary>
    static int CheapestCut(Span<int> mine, Vector3[] corners, Func<int, int> binOf)
    {
        Span<int> counts = stackalloc int[Bins];
        Span<Vector3> least = stackalloc Vector3[Bins], most = stackalloc Vector3[Bins];
        counts.Clear();
        least.Fill(new(float.MaxValue));
        most.Fill(new(float.MinValue));
        foreach (int triangle in mine)
        {
            int bin = binOf(triangle);
            counts[bin]++;
            for (int corner = 0; corner < 3; corner++)
                (least[bin], most[bin]) = (Vector3.Min(least[bin], corners[triangle * 3 + corner]), Vector3.Max(most[bin], corners[triangle * 3 + corner]));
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
    /// The number of the nearest triangle, or -1. <paramref name="length"/> becomes the distance; <paramref name="right"/> and
    /// <paramref name="up"/> say how near the hit is to the second and third corner.
    /// </summary>
    public int Find(Vector3 from, Vector3 way, ref float length, out float right, out float up) => Find(from, way, ref length, any: false, out right, out up);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // there is no time for warming up
    int Find(Vector3 from, Vector3 way, ref float length, bool any, out float right, out float up)
    {
        (right, up) = (0, 0);
        int found = -1, waiting = 0;
        if (triangles.Length == 0)
            return found;
        Vector3 perUnit = Vector3.One / way;
        Span<int> open = stackalloc int[64];
        open[waiting++] = 0;
        while (waiting > 0)
        {
            ref readonly Box box = ref boxes[open[--waiting]];
            if (DistanceTo(box, from, perUnit, length) == float.MaxValue)
                continue;   // something nearer was found since
            if (box.Count == 0)
            {
                float a = DistanceTo(boxes[box.First], from, perUnit, length), b = DistanceTo(boxes[box.First + 1], from, perUnit, length);
                int nearer = a <= b ? box.First : box.First + 1;
                if (Math.Max(a, b) < float.MaxValue)
                    open[waiting++] = 2 * box.First + 1 - nearer;
                if (Math.Min(a, b) < float.MaxValue)
                    open[waiting++] = nearer;
                continue;
            }
            for (int i = box.First; i < box.First + box.Count; i++)
            {
                ref readonly Triangle triangle = ref triangles[i];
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
                (length, right, up, found) = (distance, u, v, triangle.Number);
                if (any)
                    return found;
            }
        }
        return found;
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
