namespace Engine.Desktop;

/// <summary>
/// Simplifies a mesh by collapsing edges, those with the smallest error first. The error is measured against the planes of all original triangles
/// (quadric error metric). Triangles stay small where the colour changes, so that details such as lips and eyebrows have clean outlines.
/// </summary>
sealed class MeshSimplifier
{
    /// <summary>Sum of squared distances to planes (a quadric), as the ten numbers of a symmetric 4x4 matrix.</summary>
    struct ErrorQuadric
    {
        double xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;

        public void Add(Vector3 n, float w, float weight)
        {
            xx += weight * n.X * n.X; xy += weight * n.X * n.Y; xz += weight * n.X * n.Z; xw += weight * n.X * w;
            yy += weight * n.Y * n.Y; yz += weight * n.Y * n.Z; yw += weight * n.Y * w;
            zz += weight * n.Z * n.Z; zw += weight * n.Z * w; ww += weight * w * w;
        }

        public void Add(in ErrorQuadric other)
        {
            xx += other.xx; xy += other.xy; xz += other.xz; xw += other.xw; yy += other.yy;
            yz += other.yz; yw += other.yw; zz += other.zz; zw += other.zw; ww += other.ww;
        }

        public readonly double Error(Vector3 p) =>
            xx * p.X * p.X + yy * p.Y * p.Y + zz * p.Z * p.Z + ww
            + 2 * (xy * p.X * p.Y + xz * p.X * p.Z + yz * p.Y * p.Z + xw * p.X + yw * p.Y + zw * p.Z);
    }

    const float ColourWeight = 40;

    readonly Vector3[] points;
    readonly Vector3[] colours;

    /// <summary>
    /// The largest squared difference in colour to a neighbour in the original mesh. Merged points keep the larger value: otherwise a large triangle
    /// beside an eyebrow would reach into it, and smear its colour over the skin.
    /// </summary>
    readonly float[] colourChanges;
    readonly Func<Vector3, Vector3> colourAt;
    readonly double maxError;
    readonly float colourChangeWeight;
    readonly ErrorQuadric[] errorQuadrics;
    readonly int[] versions;
    readonly List<int>[] facesOf;
    readonly int[] indices;
    readonly PriorityQueue<(int a, int b, int versions), float> edges = new();
    readonly int[] marks;
    int mark;

    MeshSimplifier(List<Vector3> from, List<int> faces, double maxError, float colourChangeWeight, Func<Vector3, Vector3> colourAt)
    {
        (this.maxError, this.colourChangeWeight, this.colourAt) = (maxError, colourChangeWeight, colourAt);
        points = [.. from];
        colours = [.. from.Select(colourAt)];
        indices = [.. faces];
        errorQuadrics = new ErrorQuadric[points.Length];
        versions = new int[points.Length];
        marks = new int[points.Length];
        facesOf = new List<int>[points.Length];
        for (int i = 0; i < points.Length; i++)
            facesOf[i] = new(8);
        for (int face = 0; face < indices.Length; face += 3)
        {
            Vector3 normal = NormalOf(points[indices[face]], points[indices[face + 1]], points[indices[face + 2]]);
            for (int i = 0; i < 3; i++)
            {
                facesOf[indices[face + i]].Add(face);
                errorQuadrics[indices[face + i]].Add(normal, -Vector3.Dot(normal, points[indices[face]]), 1);
            }
        }
        colourChanges = new float[points.Length];
        for (int i = 0; i < indices.Length; i++)
        {
            int a = indices[i], b = indices[Next(i)];
            float change = Vector3.DistanceSquared(colours[a], colours[b]);
            colourChanges[a] = Math.Max(colourChanges[a], change);
            colourChanges[b] = Math.Max(colourChanges[b], change);
        }
        PinBorders();
    }

    /// <summary>The next corner of the same triangle.</summary>
    static int Next(int corner) => corner % 3 == 2 ? corner - 2 : corner + 1;

    /// <summary>Keeps open borders in place. Otherwise the legs under a tunic would shrink and start at the knee.</summary>
    void PinBorders()
    {
        const float BorderWeight = 4;
        for (int i = 0; i < indices.Length; i++)
        {
            int a = indices[i], b = indices[Next(i)], face = i - i % 3;
            if (HasEdge(b, a))
                continue;
            Vector3 edge = points[b] - points[a], normal = NormalOf(points[indices[face]], points[indices[face + 1]], points[indices[face + 2]]);
            if (edge.LengthSquared() < 1e-9f)
                continue;
            Vector3 outwards = Vector3.Normalize(Vector3.Cross(edge, normal));
            errorQuadrics[a].Add(outwards, -Vector3.Dot(outwards, points[a]), BorderWeight);
            errorQuadrics[b].Add(outwards, -Vector3.Dot(outwards, points[a]), BorderWeight);
        }
    }

    /// <summary>True if a triangle has this edge in this direction. Its neighbour has it in the other one.</summary>
    bool HasEdge(int from, int to)
    {
        foreach (int face in facesOf[from])
            for (int i = face; i < face + 3; i++)
                if (indices[i] == from && indices[Next(i)] == to)
                    return true;
        return false;
    }

    /// <summary>Returns a mesh that deviates from the original by about <paramref name="tolerance"/> at most.</summary>
    /// <param name="colourChangeWeight">With a higher weight, triangles are smaller where the colour changes.</param>
    public static (List<Vector3> points, List<int> indices) Simplify(
        List<Vector3> points, List<int> indices, float tolerance, float colourChangeWeight, Func<Vector3, Vector3> colourAt)
    {
        var simplifier = new MeshSimplifier(points, indices, tolerance * tolerance, colourChangeWeight, colourAt);
        simplifier.CollapseEdges();
        return simplifier.RemainingMesh();
    }

    static Vector3 NormalOf(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 normal = Vector3.Cross(b - a, c - a);
        float length = normal.Length();
        return length < 1e-9f ? Vector3.Zero : normal / length;
    }

    void CollapseEdges()
    {
        for (int face = 0; face < indices.Length; face += 3)
            for (int i = 0; i < 3; i++)
                if (indices[face + i] < indices[face + (i + 1) % 3])
                    AddEdge(indices[face + i], indices[face + (i + 1) % 3]);

        while (edges.TryDequeue(out var edge, out _))
            if (edge.versions == versions[edge.a] + versions[edge.b] && versions[edge.a] >= 0 && versions[edge.b] >= 0)
                CollapseEdge(edge.a, edge.b);
    }

    void AddEdge(int a, int b)
    {
        double error = BestPoint(a, b).error;
        if (error < maxError)
            edges.Enqueue((a, b, versions[a] + versions[b]), (float)error);
    }

    (Vector3 point, double error) BestPoint(int a, int b)
    {
        ErrorQuadric quadric = errorQuadrics[a];
        quadric.Add(errorQuadrics[b]);
        Vector3 centre = (points[a] + points[b]) / 2;
        double errorA = quadric.Error(points[a]), errorB = quadric.Error(points[b]), errorCentre = quadric.Error(centre);
        // Long edges have a small penalty, so that flat areas get even triangles instead of long, thin ones.
        double penalty = Vector3.DistanceSquared(points[a], points[b]) * (6e-4 + ColourWeight * Vector3.DistanceSquared(colours[a], colours[b])
            + colourChangeWeight * Math.Max(colourChanges[a], colourChanges[b]));
        return errorCentre <= errorA && errorCentre <= errorB ? (centre, errorCentre + penalty)
            : errorA < errorB ? (points[a], errorA + penalty) : (points[b], errorB + penalty);
    }

    void CollapseEdge(int a, int b)
    {
        Vector3 merged = BestPoint(a, b).point;
        if (WouldFlip(a, b, merged) || WouldFlip(b, a, merged) || !ShareTwoNeighbours(a, b))
            return;

        points[a] = merged;
        colours[a] = colourAt(merged);
        errorQuadrics[a].Add(errorQuadrics[b]);
        colourChanges[a] = Math.Max(colourChanges[a], colourChanges[b]);
        foreach (int face in facesOf[b])
        {
            if (HasCorner(face, a))
            {
                for (int i = 0; i < 3; i++)
                    if (indices[face + i] != b)
                        facesOf[indices[face + i]].Remove(face);
                indices[face] = -1;
                continue;
            }
            for (int i = 0; i < 3; i++)
                if (indices[face + i] == b)
                    indices[face + i] = a;
            facesOf[a].Add(face);
        }
        versions[a]++;
        versions[b] = -1;
        facesOf[b].Clear();
        AddEdgesAt(a);
    }

    void AddEdgesAt(int point)
    {
        marks[point] = ++mark;
        foreach (int face in facesOf[point])
            for (int i = 0; i < 3; i++)
                if (marks[indices[face + i]] != mark)
                {
                    marks[indices[face + i]] = mark;
                    AddEdge(point, indices[face + i]);
                }
    }

    bool HasCorner(int face, int point) => indices[face] == point || indices[face + 1] == point || indices[face + 2] == point;

    /// <summary>True if a triangle at this point would flip or become very thin. Triangles that contain the edge itself don't count.</summary>
    bool WouldFlip(int point, int other, Vector3 moved)
    {
        foreach (int face in facesOf[point])
        {
            if (HasCorner(face, other))
                continue;
            int i = indices[face] == point ? 0 : indices[face + 1] == point ? 1 : 2;
            Vector3 next = points[indices[face + (i + 1) % 3]], previous = points[indices[face + (i + 2) % 3]];
            Vector3 before = NormalOf(points[point], next, previous), after = NormalOf(moved, next, previous);
            if (Vector3.Dot(before, after) < 0.5f)
                return true;
        }
        return false;
    }

    /// <summary>True if both ends share exactly two neighbours. Otherwise collapsing the edge would pinch the surface.</summary>
    bool ShareTwoNeighbours(int a, int b)
    {
        mark += 2;
        foreach (int face in facesOf[a])
            for (int i = 0; i < 3; i++)
                marks[indices[face + i]] = mark - 1;
        marks[a] = marks[b] = mark;
        int shared = 0;
        foreach (int face in facesOf[b])
            for (int i = 0; i < 3; i++)
                if (marks[indices[face + i]] == mark - 1)
                {
                    marks[indices[face + i]] = mark;
                    shared++;
                }
        return shared == 2;
    }

    (List<Vector3>, List<int>) RemainingMesh()
    {
        var keptPoints = new List<Vector3>();
        var newIndices = new int[points.Length];
        Array.Fill(newIndices, -1);
        var faces = new List<int>();
        for (int face = 0; face < indices.Length; face += 3)
            if (indices[face] >= 0)
                for (int i = 0; i < 3; i++)
                {
                    int point = indices[face + i];
                    if (newIndices[point] < 0)
                    {
                        newIndices[point] = keptPoints.Count;
                        keptPoints.Add(points[point]);
                    }
                    faces.Add(newIndices[point]);
                }
        return (keptPoints, faces);
    }
}
