namespace Engine;

/// <summary>Sorts colliders into squares of the ground, so that queries only check those nearby.</summary>
sealed class ColliderGrid
{
    const float SquareSize = Cell.Size;

    /// <summary>Colliders that cover more squares than this are checked by every query.</summary>
    const int MaxSquares = 64;

    readonly Dictionary<long, List<Collider>> squares = [];
    readonly List<Collider> large = [];
    readonly HashSet<Collider> allColliders = [];
    int queryNumber;

    // Buffer, reused by each query.
    readonly List<(List<Collider> colliders, float entryFraction)> crossed = [];

    public IEnumerable<Collider> All => allColliders;

    static int Square(float value) => (int)MathF.Floor(Math.Clamp(value, -1e6f, 1e6f) / SquareSize);
    static long Key(int x, int z) => (long)x << 32 ^ (uint)z;

    public void Put(Collider collider)
    {
        int fromX = Square(collider.min.X), toX = Square(collider.max.X), fromZ = Square(collider.min.Z), toZ = Square(collider.max.Z);
        bool sameSquares = (fromX, toX, fromZ, toZ) == (collider.gridFromX, collider.gridToX, collider.gridFromZ, collider.gridToZ);
        if (collider.isInGrid && sameSquares)
            return;
        Remove(collider);
        (collider.gridFromX, collider.gridToX, collider.gridFromZ, collider.gridToZ) = (fromX, toX, fromZ, toZ);
        collider.isInGrid = true;
        allColliders.Add(collider);
        ForEachList(collider, list => list.Add(collider));
    }

    public void Remove(Collider collider)
    {
        if (!collider.isInGrid)
            return;
        ForEachList(collider, list => list.Remove(collider));
        collider.isInGrid = false;
        allColliders.Remove(collider);
    }

    void ForEachList(Collider collider, Action<List<Collider>> action)
    {
        long count = (collider.gridToX - collider.gridFromX + 1L) * (collider.gridToZ - collider.gridFromZ + 1L);
        if (count > MaxSquares)
        {
            action(large);
            return;
        }
        for (int x = collider.gridFromX; x <= collider.gridToX; x++)
            for (int z = collider.gridFromZ; z <= collider.gridToZ; z++)
            {
                if (!squares.TryGetValue(Key(x, z), out var list))
                    squares[Key(x, z)] = list = [];
                action(list);
            }
    }

    public void Within(Vector3 min, Vector3 max, List<Collider> found)
    {
        queryNumber++;
        CollectTouching(large, min, max, found);
        int fromX = Square(min.X), toX = Square(max.X), fromZ = Square(min.Z), toZ = Square(max.Z);
        if ((toX - fromX + 1L) * (toZ - fromZ + 1L) > squares.Count)
        {
            foreach (List<Collider> list in squares.Values)
                CollectTouching(list, min, max, found);
            return;
        }
        for (int x = fromX; x <= toX; x++)
            for (int z = fromZ; z <= toZ; z++)
                if (squares.TryGetValue(Key(x, z), out var list))
                    CollectTouching(list, min, max, found);
    }

    /// <summary>The nearest collider that a ray hits. Of two at the same distance, the one that was created first.</summary>
    public Collider? First(Vector3 from, Vector3 direction, Vector3 thickness, int layers, out float hitFraction)
    {
        hitFraction = float.PositiveInfinity;
        Collider? nearest = null;
        FindCrossedSquares(from, direction, thickness);
        var line = new Line(from, direction, thickness);
        foreach (var (list, entryFraction) in crossed)
        {
            if (entryFraction > hitFraction)
                continue;   // a hit before this square is already known
            foreach (Collider collider in list)
                if (MarkVisited(collider) && line.Crosses(collider, hitFraction) && Layers.Has(layers, collider.gameObject.layer)
                    && collider.Intersects(from, direction, thickness, out float fraction)
                    && (fraction < hitFraction || fraction == hitFraction && collider.serial < nearest!.serial))
                    (nearest, hitFraction) = (collider, fraction);
        }
        return nearest;
    }

    /// <summary>All colliders whose bounding box is hit by a ray.</summary>
    public void Along(Vector3 from, Vector3 direction, Vector3 thickness, List<Collider> found)
    {
        FindCrossedSquares(from, direction, thickness);
        var line = new Line(from, direction, thickness);
        foreach (var (list, _) in crossed)
            foreach (Collider collider in list)
                if (MarkVisited(collider) && line.Crosses(collider, 1))
                    found.Add(collider);
    }

    /// <summary>Finds the squares that a ray crosses, column by column, and the fraction of the ray at which it enters each.</summary>
    void FindCrossedSquares(Vector3 from, Vector3 direction, Vector3 thickness)
    {
        queryNumber++;
        crossed.Clear();
        crossed.Add((large, 0));
        Vector3 min = Vector3.Min(from, from + direction) - thickness, max = Vector3.Max(from, from + direction) + thickness;
        float slope = MathF.Abs(direction.X) < 1e-4f ? 0 : direction.Z / direction.X;
        for (int x = Square(min.X), toX = Square(max.X); x <= toX; x++)
        {
            (float minZ, float maxZ) = (min.Z, max.Z);
            if (slope != 0)
            {
                float entryX = Math.Clamp(x * SquareSize - thickness.X, min.X, max.X),
                    exitX = Math.Clamp((x + 1) * SquareSize + thickness.X, min.X, max.X);
                float entryZ = from.Z + (entryX - from.X) * slope, exitZ = from.Z + (exitX - from.X) * slope;
                (minZ, maxZ) = (MathF.Max(minZ, MathF.Min(entryZ, exitZ) - thickness.Z), MathF.Min(maxZ, MathF.Max(entryZ, exitZ) + thickness.Z));
            }
            for (int z = Square(minZ), toZ = Square(maxZ); z <= toZ; z++)
                if (squares.TryGetValue(Key(x, z), out var list) && list.Count > 0)
                    crossed.Add((list, MathF.Max(
                        EntryFraction(x, from.X, direction.X, thickness.X), EntryFraction(z, from.Z, direction.Z, thickness.Z))));
        }
    }

    static float EntryFraction(int square, float from, float direction, float thickness) =>
        direction > 0 ? (square * SquareSize - thickness - from) / direction
        : direction < 0 ? ((square + 1) * SquareSize + thickness - from) / direction : 0;

    bool MarkVisited(Collider collider)
    {
        if (collider.lastQueryNumber == queryNumber)
            return false;
        collider.lastQueryNumber = queryNumber;
        return true;
    }

    /// <summary>A ray, prepared for tests against many boxes.</summary>
    readonly struct Line(Vector3 from, Vector3 direction, Vector3 thickness)
    {
        // Avoid a division by zero if the ray is parallel to an axis. The added value is too small to change the result.
        const float Epsilon = 1e-9f;
        readonly Vector3 inverse = Vector3.One / (direction
            + new Vector3(direction.X == 0 ? Epsilon : 0, direction.Y == 0 ? Epsilon : 0, direction.Z == 0 ? Epsilon : 0));

        // Tolerance for rounding errors, so that boxes that are only just touched are found.
        readonly Vector3 margin = thickness + new Vector3(0.001f);

        /// <summary>True if the ray enters the collider's bounding box within this fraction of its length.</summary>
        public bool Crosses(Collider collider, float fraction)
        {
            Vector3 t1 = (collider.min - margin - from) * inverse, t2 = (collider.max + margin - from) * inverse;
            Vector3 entry = Vector3.Min(t1, t2), exit = Vector3.Max(t1, t2);
            return MathF.Max(MathF.Max(entry.X, entry.Y), MathF.Max(entry.Z, 0))
                <= MathF.Min(MathF.Min(exit.X, exit.Y), MathF.Min(exit.Z, MathF.Min(fraction, 1)));
        }
    }

    void CollectTouching(List<Collider> list, Vector3 min, Vector3 max, List<Collider> found)
    {
        foreach (Collider collider in list)
            if (MarkVisited(collider) && collider.min.X <= max.X && collider.max.X >= min.X && collider.min.Z <= max.Z && collider.max.Z >= min.Z
                && collider.min.Y <= max.Y && collider.max.Y >= min.Y)
                found.Add(collider);
    }
}
