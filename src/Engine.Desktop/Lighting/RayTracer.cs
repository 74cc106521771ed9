using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine.Desktop;

/// <summary>
/// Finds the triangles that a ray hits. They are in a bounding volume hierarchy with four children for each node, which are tested at once with
/// SIMD. Can be used by several threads at a time.
/// </summary>
sealed class RayTracer
{
    const int MostInLeaf = 4, Bins = 12;

    /// <summary>Node while the tree is built. First is the index of its two children, or for a leaf that of its first triangle.</summary>
    struct Box
    {
        public Vector3 Least, Most;
        public int First, Count;

        public readonly bool IsBranch => Count == 0 && First > 0;
    }

    /// <summary>Node of the finished tree.</summary>
    struct FourBoxes
    {
        public FourVectors Least, Most;

        /// <summary>Index of a child node, or ~index of a leaf.</summary>
        public Vector128<int> Inside;
    }

    struct FourTriangles
    {
        public FourVectors Corner, Right, Up;
        public int First;
    }

    /// <summary>One corner, and the vectors to the two others.</summary>
    readonly struct Triangle(Vector3 corner, Vector3 right, Vector3 up)
    {
        public readonly Vector3 Corner = corner, Right = right, Up = up;

        public Vector3 Centre => Corner + (Right + Up) / 3;
        public Vector3 Least => Corner + Vector3.Min(Vector3.Zero, Vector3.Min(Right, Up));
        public Vector3 Most => Corner + Vector3.Max(Vector3.Zero, Vector3.Max(Right, Up));
    }

    readonly LitVertex[] points;
    readonly int[] indices;
    Box[] boxes;
    int boxCount = 1;
    FourBoxes[] branches;
    readonly FourTriangles[] leaves;
    int branchCount, leafCount;

    /// <param name="indices">Three indices for each triangle. They are reordered in place, because a copy would need too much memory.</param>
    /// <param name="triangleCount">Number of triangles that block rays. They are at the beginning.</param>
    public RayTracer(LitVertex[] points, int[] indices, int triangleCount)
    {
        (this.points, this.indices) = (points, indices);
        boxes = new Box[triangleCount * 4 / 5 + 1];   // nearly always enough
        boxes[0] = new() { First = 0, Count = triangleCount };
        Split(0);
        leaves = new FourTriangles[boxCount / 2 + 1];
        branches = new FourBoxes[leaves.Length / 2 + 1];   // nearly always enough
        Join(0);
        boxes = [];
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    Triangle At(int number)
    {
        Vector3 corner = points[indices[number * 3]].Position;
        return new(corner, points[indices[number * 3 + 1]].Position - corner, points[indices[number * 3 + 2]].Position - corner);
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
            (least, most) = (Vector3.Min(least, triangle.Centre), Vector3.Max(most, triangle.Centre));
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
            middle = (first + end) / 2;   // all triangles are at the same position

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
            (indices[a * 3 + i], indices[b * 3 + i]) = (indices[b * 3 + i], indices[a * 3 + i]);
    }

    /// <summary>Divides a box into equal slices along its longest axis.</summary>
    readonly struct Binning(int axis, float from, float perUnit)
    {
        public int Of(in Triangle triangle) => Math.Min(Bins - 1, (int)((triangle.Centre[axis] - from) * perUnit));
    }

    /// <summary>Finds the cut after which a ray needs the least work (surface area heuristic).</summary>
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
            fromLeft[cut] = count == 0 ? 0 : Leaves(count) * Area(b - a);
        }
        (a, b, count) = (new(float.MaxValue), new(float.MinValue), 0);
        (int best, float bestCost) = (Bins / 2, float.MaxValue);
        for (int cut = Bins - 1; cut > 0; cut--)
        {
            (a, b, count) = (Vector3.Min(a, least[cut]), Vector3.Max(b, most[cut]), count + counts[cut]);
            float cost = fromLeft[cut] + (count == 0 ? 0 : Leaves(count) * Area(b - a));
            if (cost < bestCost)
                (best, bestCost) = (cut, cost);
        }
        return best;
    }

    static int Leaves(int triangles) => (triangles + MostInLeaf - 1) / MostInLeaf;

    static float Area(Vector3 size) => size.X * size.Y + size.Y * size.Z + size.Z * size.X;

    /// <summary>Combines up to four nodes into one: as long as there is room, the largest is replaced by its two children.</summary>
    int Join(int root)
    {
        Span<int> joined = stackalloc int[4];
        (joined[0], int count) = (root, 1);
        for (int largest; count < 4 && (largest = LargestBranch(joined[..count])) >= 0; count++)
            (joined[largest], joined[count]) = (boxes[joined[largest]].First, boxes[joined[largest]].First + 1);

        int number = branchCount++;
        if (branchCount > branches.Length)
            Array.Resize(ref branches, branchCount * 3 / 2);
        var nowhere = new FourVectors(new Vector3(float.MaxValue));
        var four = new FourBoxes { Least = nowhere, Most = nowhere };
        for (int i = 0; i < count; i++)
        {
            Box box = boxes[joined[i]];
            four.Least.Set(i, box.Least);
            four.Most.Set(i, box.Most);
            four.Inside = four.Inside.WithElement(i, box.IsBranch ? Join(joined[i]) : ~AddLeaf(box));
        }
        branches[number] = four;
        return number;
    }

    int LargestBranch(ReadOnlySpan<int> some)
    {
        (int largest, float most) = (-1, -1);
        for (int i = 0; i < some.Length; i++)
            if (boxes[some[i]] is { IsBranch: true } box && Area(box.Most - box.Least) is var area && area > most)
                (largest, most) = (i, area);
        return largest;
    }

    int AddLeaf(in Box box)
    {
        ref FourTriangles leaf = ref leaves[leafCount];
        leaf.First = box.First;
        for (int i = 0; i < box.Count; i++)
        {
            Triangle triangle = At(box.First + i);
            leaf.Corner.Set(i, triangle.Corner);
            leaf.Right.Set(i, triangle.Right);
            leaf.Up.Set(i, triangle.Up);
        }
        return leafCount++;
    }

    /// <summary>True if anything is in the way.</summary>
    public bool IsBlocked(Vector3 from, Vector3 direction, float length) => Find(from, direction, ref length, any: true, out _, out _) >= 0;

    /// <summary>
    /// Index of the nearest triangle in the new order, or -1. <paramref name="length"/> becomes its distance; <paramref name="right"/> and
    /// <paramref name="up"/> are the barycentric coordinates for its second and third corner.
    /// </summary>
    public int Find(Vector3 from, Vector3 direction, ref float length, out float right, out float up) =>
        Find(from, direction, ref length, any: false, out right, out up);

    [MethodImpl(MethodImplOptions.AggressiveOptimization), SkipLocalsInit]   // must be fast from the first call
    int Find(Vector3 from, Vector3 direction, ref float length, bool any, out float right, out float up)
    {
        (right, up) = (0, 0);
        int found = -1, waiting = 1;
        FourVectors start = new(from), ray = new(direction), perUnit = new(Vector3.One / Slanting(direction));
        Vector128<float> farthest = Vector128.Create(length);
        Span<(int inside, float distance)> open = stackalloc (int, float)[256];
        open[0] = (0, 0);
        while (waiting > 0)
        {
            var (at, distance) = open[--waiting];
            if (distance >= length)
                continue;   // something nearer was found since
            if (at >= 0)
            {
                ref readonly FourBoxes boxes = ref branches[at];
                FourVectors a = (boxes.Least - start) * perUnit, b = (boxes.Most - start) * perUnit;
                FourVectors enter = FourVectors.Min(a, b), leave = FourVectors.Max(a, b);
                Vector128<float> near = Vector128.MaxNative(Vector128.MaxNative(enter.X, enter.Y),
                    Vector128.MaxNative(enter.Z, Vector128<float>.Zero));
                Vector128<float> far = Vector128.MinNative(Vector128.MinNative(leave.X, leave.Y), Vector128.MinNative(leave.Z, farthest));
                int first = waiting;
                for (uint met = Vector128.LessThanOrEqual(near, far).ExtractMostSignificantBits(); met != 0; met &= met - 1)
                {
                    int i = BitOperations.TrailingZeroCount(met), place = waiting++;
                    float toBox = near.GetElement(i);
                    for (; place > first && open[place - 1].distance < toBox; place--)
                        open[place] = open[place - 1];
                    open[place] = (boxes.Inside.GetElement(i), toBox);   // sorted: the nearest is last, and comes next
                }
            }
            else
            {
                ref readonly FourTriangles triangles = ref leaves[~at];
                FourVectors across = FourVectors.Cross(ray, triangles.Up),
                    toStart = start - triangles.Corner, aside = FourVectors.Cross(toStart, triangles.Right);
                // Infinite for unused places, which are never hit.
                Vector128<float> perArea = Vector128<float>.One / FourVectors.Dot(triangles.Right, across);
                Vector128<float> u = FourVectors.Dot(toStart, across) * perArea,
                    v = FourVectors.Dot(ray, aside) * perArea, away = FourVectors.Dot(triangles.Up, aside) * perArea;
                Vector128<float> isMet = Vector128.GreaterThanOrEqual(Vector128.MinNative(u, v), Vector128<float>.Zero)
                    & Vector128.LessThanOrEqual(u + v, Vector128<float>.One)
                    & Vector128.GreaterThan(away, Vector128.Create(1e-4f)) & Vector128.LessThan(away, farthest);
                for (uint met = isMet.ExtractMostSignificantBits(); met != 0; met &= met - 1)
                {
                    int i = BitOperations.TrailingZeroCount(met);
                    if (away.GetElement(i) < length)
                        (length, right, up, found) = (away.GetElement(i), u.GetElement(i), v.GetElement(i), triangles.First + i);
                    if (any)
                        return found;
                }
                farthest = Vector128.Create(length);
            }
        }
        return found;
    }

    /// <summary>Replaces zeros by a tiny value, because they would cause a division by zero.</summary>
    static Vector3 Slanting(Vector3 direction)
    {
        const float Hardly = 1e-12f;
        return new(direction.X == 0 ? Hardly : direction.X, direction.Y == 0 ? Hardly : direction.Y, direction.Z == 0 ? Hardly : direction.Z);
    }
}
