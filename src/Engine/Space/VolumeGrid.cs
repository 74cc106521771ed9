namespace Engine;

/// <summary>Sorts volumes into squares of the ground, so that queries only check those nearby.</summary>
sealed class VolumeGrid
{
    const float SquareSize = Cell.Size;

    /// <summary>Volumes that cover more squares than this are checked by every query.</summary>
    const int MostSquares = 64;

    readonly Dictionary<long, List<Volume>> squares = [];
    readonly List<Volume> large = [];
    readonly HashSet<Volume> all = [];
    int queryNumber;

    // Buffer, reused by each query.
    readonly List<(List<Volume> volumes, float entersAt)> crossed = [];

    public IEnumerable<Volume> All => all;

    static int Square(float value) => (int)MathF.Floor(Math.Clamp(value, -1e6f, 1e6f) / SquareSize);
    static long Key(int x, int z) => (long)x << 32 ^ (uint)z;

    public void Put(Volume volume)
    {
        int fromX = Square(volume.low.X), toX = Square(volume.high.X), fromZ = Square(volume.low.Z), toZ = Square(volume.high.Z);
        bool sameSquares = (fromX, toX, fromZ, toZ) == (volume.gridFromX, volume.gridToX, volume.gridFromZ, volume.gridToZ);
        if (volume.isInGrid && sameSquares)
            return;
        Remove(volume);
        (volume.gridFromX, volume.gridToX, volume.gridFromZ, volume.gridToZ) = (fromX, toX, fromZ, toZ);
        volume.isInGrid = true;
        all.Add(volume);
        ForEachList(volume, list => list.Add(volume));
    }

    public void Remove(Volume volume)
    {
        if (!volume.isInGrid)
            return;
        ForEachList(volume, list => list.Remove(volume));
        volume.isInGrid = false;
        all.Remove(volume);
    }

    void ForEachList(Volume volume, Action<List<Volume>> action)
    {
        long count = (volume.gridToX - volume.gridFromX + 1L) * (volume.gridToZ - volume.gridFromZ + 1L);
        if (count > MostSquares)
        {
            action(large);
            return;
        }
        for (int x = volume.gridFromX; x <= volume.gridToX; x++)
            for (int z = volume.gridFromZ; z <= volume.gridToZ; z++)
            {
                if (!squares.TryGetValue(Key(x, z), out var list))
                    squares[Key(x, z)] = list = [];
                action(list);
            }
    }

    public void Within(Vector3 low, Vector3 high, List<Volume> found)
    {
        queryNumber++;
        Take(large, low, high, found);
        int fromX = Square(low.X), toX = Square(high.X), fromZ = Square(low.Z), toZ = Square(high.Z);
        if ((toX - fromX + 1L) * (toZ - fromZ + 1L) > squares.Count)
        {
            foreach (List<Volume> list in squares.Values)
                Take(list, low, high, found);
            return;
        }
        for (int x = fromX; x <= toX; x++)
            for (int z = fromZ; z <= toZ; z++)
                if (squares.TryGetValue(Key(x, z), out var list))
                    Take(list, low, high, found);
    }

    /// <summary>The nearest volume that a ray hits. Of two at the same distance, the one that was created first.</summary>
    public Volume? First(Vector3 from, Vector3 way, Vector3 thickness, int layers, out float best)
    {
        best = float.PositiveInfinity;
        Volume? nearest = null;
        CrossSquares(from, way, thickness);
        var line = new Line(from, way, thickness);
        foreach (var (list, entersAt) in crossed)
        {
            if (entersAt > best)
                continue;   // a hit before this square is already known
            foreach (Volume volume in list)
                if (IsNew(volume) && line.Crosses(volume, best) && Layers.Has(layers, volume.gameObject.layer)
                    && volume.Meets(from, way, thickness, out float share) && (share < best || share == best && volume.serial < nearest!.serial))
                    (nearest, best) = (volume, share);
        }
        return nearest;
    }

    /// <summary>All volumes whose bounding box is hit by a ray.</summary>
    public void Along(Vector3 from, Vector3 way, Vector3 thickness, List<Volume> found)
    {
        CrossSquares(from, way, thickness);
        var line = new Line(from, way, thickness);
        foreach (var (list, _) in crossed)
            foreach (Volume volume in list)
                if (IsNew(volume) && line.Crosses(volume, 1))
                    found.Add(volume);
    }

    /// <summary>Finds the squares that a ray crosses, column by column, and the part of the way after which it enters each.</summary>
    void CrossSquares(Vector3 from, Vector3 way, Vector3 thickness)
    {
        queryNumber++;
        crossed.Clear();
        crossed.Add((large, 0));
        Vector3 low = Vector3.Min(from, from + way) - thickness, high = Vector3.Max(from, from + way) + thickness;
        float slope = MathF.Abs(way.X) < 1e-4f ? 0 : way.Z / way.X;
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
                    crossed.Add((list, MathF.Max(EntersAt(x, from.X, way.X, thickness.X), EntersAt(z, from.Z, way.Z, thickness.Z))));
        }
    }

    static float EntersAt(int square, float from, float way, float thickness) =>
        way > 0 ? (square * SquareSize - thickness - from) / way : way < 0 ? ((square + 1) * SquareSize + thickness - from) / way : 0;

    bool IsNew(Volume volume)
    {
        if (volume.seenByQuery == queryNumber)
            return false;
        volume.seenByQuery = queryNumber;
        return true;
    }

    /// <summary>A ray, prepared for tests against many boxes.</summary>
    readonly struct Line(Vector3 from, Vector3 way, Vector3 thickness)
    {
        // Avoid a division by zero if the ray is parallel to an axis. The added value is too small to change the result.
        const float Tiny = 1e-9f;
        readonly Vector3 inverse = Vector3.One / (way + new Vector3(way.X == 0 ? Tiny : 0, way.Y == 0 ? Tiny : 0, way.Z == 0 ? Tiny : 0));

        // Tolerance for rounding errors, so that boxes that are only just touched are found.
        readonly Vector3 reach = thickness + new Vector3(0.001f);

        /// <summary>True if the ray enters the volume's bounding box within this part of its length.</summary>
        public bool Crosses(Volume volume, float share)
        {
            Vector3 one = (volume.low - reach - from) * inverse, other = (volume.high + reach - from) * inverse;
            Vector3 enters = Vector3.Min(one, other), leaves = Vector3.Max(one, other);
            return MathF.Max(MathF.Max(enters.X, enters.Y), MathF.Max(enters.Z, 0))
                <= MathF.Min(MathF.Min(leaves.X, leaves.Y), MathF.Min(leaves.Z, MathF.Min(share, 1)));
        }
    }

    void Take(List<Volume> list, Vector3 low, Vector3 high, List<Volume> found)
    {
        foreach (Volume volume in list)
            if (IsNew(volume) && volume.low.X <= high.X && volume.high.X >= low.X && volume.low.Z <= high.Z && volume.high.Z >= low.Z
                && volume.low.Y <= high.Y && volume.high.Y >= low.Y)
                found.Add(volume);
    }
}
