namespace Engine;

/// <summary>Sorts volumes into squares of the ground, so that a query only looks at what is near.</summary>
sealed class VolumeGrid
{
    const float SquareSize = Cell.Size;

    /// <summary>Volumes over more squares than this are looked at by every query.</summary>
    const int MostSquares = 64;

    readonly Dictionary<long, List<Volume>> squares = [];
    readonly List<Volume> large = [];
    readonly HashSet<Volume> all = [];
    int queryNumber;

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

    /// <summary>Rays of this game are short or follow an axis, so the squares of the box round them are few enough.</summary>
    public void Along(Vector3 from, Vector3 way, Vector3 thickness, List<Volume> found)
    {
        Vector3 to = from + way;
        Within(Vector3.Min(from, to) - thickness, Vector3.Max(from, to) + thickness, found);
    }

    void Take(List<Volume> list, Vector3 low, Vector3 high, List<Volume> found)
    {
        foreach (Volume volume in list)
        {
            if (volume.seenByQuery == queryNumber)
                continue;
            volume.seenByQuery = queryNumber;
            if (volume.low.X <= high.X && volume.high.X >= low.X && volume.low.Z <= high.Z && volume.high.Z >= low.Z
                && volume.low.Y <= high.Y && volume.high.Y >= low.Y)
                found.Add(volume);
        }
    }
}
