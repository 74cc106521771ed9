namespace Engine;

/// <summary>Sorts colliders into squares of the ground, so that queries only check those nearby.</summary>
sealed class ColliderGrid
{
    const float SquareSize = Cell.Size;

    /// <summary>Colliders that cover more squares than this are checked by every query.</summary>
    const int MostSquares = 64;

    readonly Dictionary<long, List<Collider>> squares = [];
    readonly List<Collider> large = [];
    readonly HashSet<Collider> all = [];
    int queryNumber;

    // Buffer, reused by each query.
    readonly List<(List<Collider> colliders, float entersAt)> crossed = [];

    public IEnumerable<Collider> All => all;

    static int Square(float value) => (int)MathF.Floor(Math.Clamp(value, -1e6f, 1e6f) / SquareSize);
    static long Key(int x, int z) => (long)x << 32 ^ (uint)z;

    public void Put(Collider collider)
    {
        int fromX = Square(collider.low.X), toX = Square(collider.high.X), fromZ = Square(collider.low.Z), toZ = Square(collider.high.Z);
        bool sameSquares = (fromX, toX, fromZ, toZ) == (collider.gridFromX, collider.gridToX, collider.gridFromZ, collider.gridToZ);
        if (collider.isInGrid && sameSquares)
            return;
        Remove(collider);
        (collider.gridFromX, collider.gridToX, collider.gridFromZ, collider.gridToZ) = (fromX, toX, fromZ, toZ);
        collider.isInGrid = true;
        all.Add(collider);
        ForEachList(collider, list => list.Add(collider));
    }

    public void Remove(Collider collider)
    {
        if (!collider.isInGrid)
            return;
        ForEachList(collider, list => list.Remove(collider));
        collider.isInGrid = false;
        all.Remove(collider);
    }

    void ForEachList(Collider collider, Action<List<Collider>> action)
    {
        long count = (collider.gridToX - collider.gridFromX + 1L) * (collider.gridToZ - collider.gridFromZ + 1L);
        if (count > MostSquares)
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

    public void Within(Vector3 low, Vector3 high, List<Collider> found)
    {
        queryNumber++;
        Take(large, low, high, found);
        int fromX = Square(low.X), toX = Square(high.X), fromZ = Square(low.Z), toZ = Square(high.Z);
        if ((toX - fromX + 1L) * (toZ - fromZ + 1L) > squares.Count)
        {
            foreach (List<Collider> list in squares.Values)
                Take(list, low, high, found);
            return;
        }
        for (int x = fromX; x <= toX; x++)
            for (int z = fromZ; z <= toZ; z++)
                if (squares.TryGetValue(Key(x, z), out var list))
                    Take(list, low, high, found);
    }

    /// <summary>The nearest collider that a ray hits. Of two at the same distance, the one that was created first.</summary>
    public Collider? First(Vector3 from, Vector3 direction, Vector3 thickness, int layers, out float best)
    {
        best = float.PositiveInfinity;
        Collider? nearest = null;
        CrossSquares(from, direction, thickness);
        var line = new Line(from, direction, thickness);
        foreach (var (list, entersAt) in crossed)
        {
            if (entersAt > best)
                continue;   // a hit before this square is already known
            foreach (Collider collider in list)
                if (IsNew(collider) && line.Crosses(collider, best) && Layers.Has(layers, collider.gameObject.layer)
                    && collider.Meets(from, direction, thickness, out float share) && (share < best || share == best && collider.serial < nearest!.serial))
                    (nearest, best) = (collider, share);
        }
        return nearest;
    }

    /// <summary>All colliders whose bounding box is hit by a ray.</summary>
    public void Along(Vector3 from, Vector3 direction, Vector3 thickness, List<Collider> found)
    {
        CrossSquares(from, direction, thickness);
        var line = new Line(from, direction, thickness);
        foreach (var (list, _) in crossed)
            foreach (Collider collider in list)
                if (IsNew(collider) && line.Crosses(collider, 1))
                    found.Add(collider);
    }

    /// <summary>Finds the squares that a ray crosses, column by column, and the part of the way after which it enters each.</summary>
    void CrossSquares(Vector3 from, Vector3 direction, Vector3 thickness)
    {
        queryNumber++;
        crossed.Clear();
        crossed.Add((large, 0));
        Vector3 low = Vector3.Min(from, from + direction) - thickness, high = Vector3.Max(from, from + direction) + thickness;
        float slope = MathF.Abs(direction.X) < 1e-4f ? 0 : direction.Z / direction.X;
        for (int x = Square(low.X), toX = Square(high.X); x <= toX; x++)
        {
            (float nearZ, float farZ) = (low.Z, high.Z);
            if (slope != 0)
            {
                float enters = Math.Clamp(x * SquareSize - thickness.X, low.X, high.X),
                    leaves = Math.Clamp((x + 1) * SquareSize + thickness.X, low.X, high.X);
                float one = from.Z + (enters - from.X) * slope, other = from.Z + (leaves - from.X) * slope;
                (nearZ, farZ) = (MathF.Max(nearZ, MathF.Min(one, other) - thickness.Z), MathF.Min(farZ, MathF.Max(one, other) + thickness.Z));
            }
            for (int z = Square(nearZ), toZ = Square(farZ); z <= toZ; z++)
                if (squares.TryGetValue(Key(x, z), out var list) && list.Count > 0)
                    crossed.Add((list, MathF.Max(EntersAt(x, from.X, direction.X, thickness.X), EntersAt(z, from.Z, direction.Z, thickness.Z))));
        }
    }

    static float EntersAt(int square, float from, float way, float thickness) =>
        way > 0 ? (square * SquareSize - thickness - from) / way : way < 0 ? ((square + 1) * SquareSize + thickness - from) / way : 0;

    bool IsNew(Collider collider)
    {
        if (collider.seenByQuery == queryNumber)
            return false;
        collider.seenByQuery = queryNumber;
        return true;
    }

    /// <summary>A ray, prepared for tests against many boxes.</summary>
    readonly struct Line(Vector3 from, Vector3 direction, Vector3 thickness)
    {
        // Avoid a division by zero if the ray is parallel to an axis. The added value is too small to change the result.
        const float Tiny = 1e-9f;
        readonly Vector3 inverse = Vector3.One / (direction + new Vector3(direction.X == 0 ? Tiny : 0, direction.Y == 0 ? Tiny : 0, direction.Z == 0 ? Tiny : 0));

        // Tolerance for rounding errors, so that boxes that are only just touched are found.
        readonly Vector3 reach = thickness + new Vector3(0.001f);

        /// <summary>True if the ray enters the collider's bounding box within this part of its length.</summary>
        public bool Crosses(Collider collider, float share)
        {
            Vector3 one = (collider.low - reach - from) * inverse, other = (collider.high + reach - from) * inverse;
            Vector3 enters = Vector3.Min(one, other), leaves = Vector3.Max(one, other);
            return MathF.Max(MathF.Max(enters.X, enters.Y), MathF.Max(enters.Z, 0))
                <= MathF.Min(MathF.Min(leaves.X, leaves.Y), MathF.Min(leaves.Z, MathF.Min(share, 1)));
        }
    }

    void Take(List<Collider> list, Vector3 low, Vector3 high, List<Collider> found)
    {
        foreach (Collider collider in list)
            if (IsNew(collider) && collider.low.X <= high.X && collider.high.X >= low.X && collider.low.Z <= high.Z && collider.high.Z >= low.Z
                && collider.low.Y <= high.Y && collider.high.Y >= low.Y)
                found.Add(collider);
    }
}
