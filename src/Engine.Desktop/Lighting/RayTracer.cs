using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine.Desktop;

/// <summary>
/// Finds the triangles that a ray hits. They are in a bounding volume hierarchy with four children for each node, which are tested at once with
/// SIMD. Can be used by several threads at a time.
/// </summary>
sealed class RayTracer
{
    const int MaxInLeaf = 4, Bins = 12;

    /// <summary>Node while the tree is built. First is the index of its two children, or for a leaf that of its first triangle.</summary>
    struct Box
    {
        public Vector3 Min, Max;
        public int First, Count;

        public readonly bool IsBranch => Count == 0 && First > 0;
    }

    /// <summary>Node of the finished tree.</summary>
    struct FourBoxes
    {
        public FourVectors Min, Max;

        /// <summary>Index of a child node, or ~index of a leaf.</summary>
        public Vector128<int> Children;
    }

    struct FourTriangles
    {
        public FourVectors Corner, Edge1, Edge2;
        public int First;
    }

    /// <summary>One corner, and the vectors to the two others.</summary>
    readonly struct Triangle(Vector3 corner, Vector3 edge1, Vector3 edge2)
    {
        public readonly Vector3 Corner = corner, Edge1 = edge1, Edge2 = edge2;

        public Vector3 Centre => Corner + (Edge1 + Edge2) / 3;
        public Vector3 Min => Corner + Vector3.Min(Vector3.Zero, Vector3.Min(Edge1, Edge2));
        public Vector3 Max => Corner + Vector3.Max(Vector3.Zero, Vector3.Max(Edge1, Edge2));
    }

    readonly LitVertex[] vertices;
    readonly int[] indices;
    Box[] boxes;
    int boxCount = 1;
    FourBoxes[] branches;
    readonly FourTriangles[] leaves;
    int branchCount, leafCount;

    /// <param name="indices">Three indices for each triangle. They are reordered in place, because a copy would need too much memory.</param>
    /// <param name="triangleCount">Number of triangles that block rays. They are at the beginning.</param>
    public RayTracer(LitVertex[] vertices, int[] indices, int triangleCount)
    {
        (this.vertices, this.indices) = (vertices, indices);
        boxes = new Box[triangleCount * 4 / 5 + 1];   // nearly always enough
        boxes[0] = new() { First = 0, Count = triangleCount };
        Split(0);
        leaves = new FourTriangles[boxCount / 2 + 1];
        branches = new FourBoxes[leaves.Length / 2 + 1];   // nearly always enough
        Merge(0);
        boxes = [];
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    Triangle TriangleAt(int index)
    {
        Vector3 corner = vertices[indices[index * 3]].Position;
        return new(corner, vertices[indices[index * 3 + 1]].Position - corner, vertices[indices[index * 3 + 2]].Position - corner);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Split(int index)
    {
        Box box = boxes[index];
        int first = box.First, end = first + box.Count;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        (box.Min, box.Max) = (min, max);
        for (int i = first; i < end; i++)
        {
            Triangle triangle = TriangleAt(i);
            (box.Min, box.Max) = (Vector3.Min(box.Min, triangle.Min), Vector3.Max(box.Max, triangle.Max));
            (min, max) = (Vector3.Min(min, triangle.Centre), Vector3.Max(max, triangle.Centre));
        }
        boxes[index] = box;
        if (box.Count <= MaxInLeaf)
            return;

        Vector3 size = max - min;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        var bins = new Binning(axis, min[axis], Bins / Math.Max(size[axis], 1e-6f));
        int cut = CheapestCut(first, end, bins), boundary = first;
        for (int i = first; i < end; i++)
            if (bins.BinOf(TriangleAt(i)) < cut)
                Swap(i, boundary++);
        if (boundary == first || boundary == end)
            boundary = (first + end) / 2;   // all triangles are at the same position

        int children = boxCount;
        boxCount += 2;
        if (boxCount > boxes.Length)
            Array.Resize(ref boxes, boxCount * 3 / 2);
        boxes[children] = new() { First = first, Count = boundary - first };
        boxes[children + 1] = new() { First = boundary, Count = end - boundary };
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
    readonly struct Binning(int axis, float start, float binsPerUnit)
    {
        public int BinOf(in Triangle triangle) => Math.Min(Bins - 1, (int)((triangle.Centre[axis] - start) * binsPerUnit));
    }

    /// <summary>Finds the cut after which a ray needs the least work (surface area heuristic).</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int CheapestCut(int from, int to, Binning bins)
    {
        Span<int> counts = stackalloc int[Bins];
        Span<Vector3> mins = stackalloc Vector3[Bins], maxs = stackalloc Vector3[Bins];
        counts.Clear();
        mins.Fill(new(float.MaxValue));
        maxs.Fill(new(float.MinValue));
        for (int i = from; i < to; i++)
        {
            Triangle triangle = TriangleAt(i);
            int bin = bins.BinOf(triangle);
            counts[bin]++;
            (mins[bin], maxs[bin]) = (Vector3.Min(mins[bin], triangle.Min), Vector3.Max(maxs[bin], triangle.Max));
        }

        Span<float> leftCosts = stackalloc float[Bins];
        (Vector3 min, Vector3 max, int count) = (new(float.MaxValue), new(float.MinValue), 0);
        for (int cut = 1; cut < Bins; cut++)
        {
            (min, max, count) = (Vector3.Min(min, mins[cut - 1]), Vector3.Max(max, maxs[cut - 1]), count + counts[cut - 1]);
            leftCosts[cut] = count == 0 ? 0 : LeafCount(count) * Area(max - min);
        }
        (min, max, count) = (new(float.MaxValue), new(float.MinValue), 0);
        (int best, float bestCost) = (Bins / 2, float.MaxValue);
        for (int cut = Bins - 1; cut > 0; cut--)
        {
            (min, max, count) = (Vector3.Min(min, mins[cut]), Vector3.Max(max, maxs[cut]), count + counts[cut]);
            float cost = leftCosts[cut] + (count == 0 ? 0 : LeafCount(count) * Area(max - min));
            if (cost < bestCost)
                (best, bestCost) = (cut, cost);
        }
        return best;
    }

    static int LeafCount(int triangles) => (triangles + MaxInLeaf - 1) / MaxInLeaf;

    static float Area(Vector3 size) => size.X * size.Y + size.Y * size.Z + size.Z * size.X;

    /// <summary>Combines up to four nodes into one: as long as there is room, the largest is replaced by its two children.</summary>
    int Merge(int root)
    {
        Span<int> merged = stackalloc int[4];
        (merged[0], int count) = (root, 1);
        for (int largest; count < 4 && (largest = LargestBranch(merged[..count])) >= 0; count++)
            (merged[largest], merged[count]) = (boxes[merged[largest]].First, boxes[merged[largest]].First + 1);

        int index = branchCount++;
        if (branchCount > branches.Length)
            Array.Resize(ref branches, branchCount * 3 / 2);
        var unreachable = new FourVectors(new Vector3(float.MaxValue));
        var node = new FourBoxes { Min = unreachable, Max = unreachable };
        for (int i = 0; i < count; i++)
        {
            Box box = boxes[merged[i]];
            node.Min.Set(i, box.Min);
            node.Max.Set(i, box.Max);
            node.Children = node.Children.WithElement(i, box.IsBranch ? Merge(merged[i]) : ~AddLeaf(box));
        }
        branches[index] = node;
        return index;
    }

    int LargestBranch(ReadOnlySpan<int> nodes)
    {
        (int largest, float maxArea) = (-1, -1);
        for (int i = 0; i < nodes.Length; i++)
            if (boxes[nodes[i]] is { IsBranch: true } box && Area(box.Max - box.Min) is var area && area > maxArea)
                (largest, maxArea) = (i, area);
        return largest;
    }

    int AddLeaf(in Box box)
    {
        ref FourTriangles leaf = ref leaves[leafCount];
        leaf.First = box.First;
        for (int i = 0; i < box.Count; i++)
        {
            Triangle triangle = TriangleAt(box.First + i);
            leaf.Corner.Set(i, triangle.Corner);
            leaf.Edge1.Set(i, triangle.Edge1);
            leaf.Edge2.Set(i, triangle.Edge2);
        }
        return leafCount++;
    }

    /// <summary>True if anything is in the way.</summary>
    public bool IsBlocked(Vector3 from, Vector3 direction, float length) => Find(from, direction, ref length, stopAtFirst: true, out _, out _) >= 0;

    /// <summary>
    /// Index of the nearest triangle in the new order, or -1. <paramref name="length"/> becomes its distance; <paramref name="u"/> and
    /// <paramref name="v"/> are the barycentric coordinates for its second and third corner.
    /// </summary>
    public int Find(Vector3 from, Vector3 direction, ref float length, out float u, out float v) =>
        Find(from, direction, ref length, stopAtFirst: false, out u, out v);

    [MethodImpl(MethodImplOptions.AggressiveOptimization), SkipLocalsInit]   // must be fast from the first call
    int Find(Vector3 from, Vector3 direction, ref float length, bool stopAtFirst, out float u, out float v)
    {
        (u, v) = (0, 0);
        int found = -1, stackSize = 1;
        FourVectors origin = new(from), ray = new(direction), inverseDirection = new(Vector3.One / WithoutZeros(direction));
        Vector128<float> farthest = Vector128.Create(length);
        Span<(int node, float distance)> stack = stackalloc (int, float)[256];
        stack[0] = (0, 0);
        while (stackSize > 0)
        {
            var (node, distance) = stack[--stackSize];
            if (distance >= length)
                continue;   // something nearer was found since
            if (node >= 0)
            {
                ref readonly FourBoxes boxes = ref branches[node];
                FourVectors a = (boxes.Min - origin) * inverseDirection, b = (boxes.Max - origin) * inverseDirection;
                FourVectors enter = FourVectors.Min(a, b), leave = FourVectors.Max(a, b);
                Vector128<float> near = Vector128.MaxNative(Vector128.MaxNative(enter.X, enter.Y),
                    Vector128.MaxNative(enter.Z, Vector128<float>.Zero));
                Vector128<float> far = Vector128.MinNative(Vector128.MinNative(leave.X, leave.Y), Vector128.MinNative(leave.Z, farthest));
                int first = stackSize;
                for (uint hits = Vector128.LessThanOrEqual(near, far).ExtractMostSignificantBits(); hits != 0; hits &= hits - 1)
                {
                    int i = BitOperations.TrailingZeroCount(hits), slot = stackSize++;
                    float boxDistance = near.GetElement(i);
                    for (; slot > first && stack[slot - 1].distance < boxDistance; slot--)
                        stack[slot] = stack[slot - 1];
                    stack[slot] = (boxes.Children.GetElement(i), boxDistance);   // sorted: the nearest is last, and comes next
                }
            }
            else
            {
                ref readonly FourTriangles triangles = ref leaves[~node];
                // Moller-Trumbore test of the ray against four triangles.
                FourVectors p = FourVectors.Cross(ray, triangles.Edge2),
                    toOrigin = origin - triangles.Corner, q = FourVectors.Cross(toOrigin, triangles.Edge1);
                // Infinite for unused slots, which are never hit.
                Vector128<float> inverseDeterminant = Vector128<float>.One / FourVectors.Dot(triangles.Edge1, p);
                Vector128<float> us = FourVectors.Dot(toOrigin, p) * inverseDeterminant,
                    vs = FourVectors.Dot(ray, q) * inverseDeterminant, distances = FourVectors.Dot(triangles.Edge2, q) * inverseDeterminant;
                Vector128<float> isHit = Vector128.GreaterThanOrEqual(Vector128.MinNative(us, vs), Vector128<float>.Zero)
                    & Vector128.LessThanOrEqual(us + vs, Vector128<float>.One)
                    & Vector128.GreaterThan(distances, Vector128.Create(1e-4f)) & Vector128.LessThan(distances, farthest);
                for (uint hits = isHit.ExtractMostSignificantBits(); hits != 0; hits &= hits - 1)
                {
                    int i = BitOperations.TrailingZeroCount(hits);
                    if (distances.GetElement(i) < length)
                        (length, u, v, found) = (distances.GetElement(i), us.GetElement(i), vs.GetElement(i), triangles.First + i);
                    if (stopAtFirst)
                        return found;
                }
                farthest = Vector128.Create(length);
            }
        }
        return found;
    }

    /// <summary>Replaces zeros by a tiny value, because they would cause a division by zero.</summary>
    static Vector3 WithoutZeros(Vector3 direction)
    {
        const float Tiny = 1e-12f;
        return new(direction.X == 0 ? Tiny : direction.X, direction.Y == 0 ? Tiny : direction.Y, direction.Z == 0 ? Tiny : direction.Z);
    }
}
