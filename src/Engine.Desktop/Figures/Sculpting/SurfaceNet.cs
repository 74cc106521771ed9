namespace Engine.Desktop;

/// <summary>
/// Creates triangles for the surface of a distance function (surface nets algorithm): one vertex in each grid cell that the surface passes through,
/// and two triangles for each grid edge that it crosses.
/// </summary>
sealed class SurfaceNet
{
    const int BlockSize = 4, PointsPerSide = BlockSize + 1;   // cells are processed in blocks, and blocks far from the surface are skipped

    readonly Piece piece;
    readonly Vector3 origin;
    readonly float cellSize;

    /// <summary>
    /// Strokes further away can't affect the surface. All blocks use the same limit, so that they agree on the grid points that they share.
    /// </summary>
    readonly float reach;

    readonly int width, height, depth;   // in grid points
    readonly Dictionary<int, int> vertexOfCell = [];

    public readonly List<Vector3> Points = [];
    public readonly List<int> Indices = [];   // three for each triangle

    public SurfaceNet(Piece piece, float cellSize)
    {
        (this.piece, this.cellSize) = (piece, cellSize);
        reach = MaxDistance + piece.Strokes.Max(stroke => stroke.Softness);

        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Stroke stroke in piece.Strokes.Where(stroke => stroke.Kind == StrokeKind.Add))
            (min, max) = (Vector3.Min(min, stroke.Centre - new Vector3(stroke.Radius)), Vector3.Max(max, stroke.Centre + new Vector3(stroke.Radius)));
        origin = min - new Vector3(cellSize * 1.5f);
        Vector3 size = (max - min) / cellSize + new Vector3(4);
        (width, height, depth) = (ToBlocks(size.X), ToBlocks(size.Y), ToBlocks(size.Z));

        float[]?[] distances = MeasureAtSurface();
        for (int block = 0; block < distances.Length; block++)
            if (distances[block] is { } blockDistances)
                AddVertices(block, blockDistances);
        for (int block = 0; block < distances.Length; block++)
            if (distances[block] is { } blockDistances)
                AddFaces(block, blockDistances);
    }

    static int ToBlocks(float cells) => ((int)cells / BlockSize + 1) * BlockSize + 1;

    int IndexOf(int x, int y, int z) => (z * height + y) * width + x;
    Vector3 PositionOf(int x, int y, int z) => origin + new Vector3(x, y, z) * cellSize;

    (int x, int y, int z) FirstCell(int block)
    {
        int columns = width / BlockSize, rows = height / BlockSize;
        return (block % columns * BlockSize, block / columns % rows * BlockSize, block / columns / rows * BlockSize);
    }

    /// <summary>Distances at the grid points of each block that may contain the surface, and null for the many others.</summary>
    float[]?[] MeasureAtSurface()
    {
        var distances = new float[]?[width / BlockSize * (height / BlockSize) * (depth / BlockSize)];
        Parallel.For(0, distances.Length, block =>
        {
            if (Math.Abs(piece.Distance(CentreOf(block))) <= MaxDistance)
                distances[block] = Measure(block);
        });

        // The distance to strongly flattened shapes, such as the brim of a hat, can be far too large, so blocks may be missing. Add the next block
        // wherever the surface leaves one.
        var queue = new Queue<int>(Enumerable.Range(0, distances.Length).Where(block => distances[block] != null));
        while (queue.TryDequeue(out int block))
            foreach (int neighbour in NeighboursAlongSurface(block, distances[block]!).Where(neighbour => distances[neighbour] == null))
            {
                distances[neighbour] = Measure(neighbour);
                queue.Enqueue(neighbour);
            }
        return distances;
    }

    float BlockRadius => BlockSize * cellSize * 0.87f;   // half of its diagonal
    float MaxDistance => BlockRadius * 1.5f;             // with a margin, because distances are inexact far from the surface

    Vector3 CentreOf(int block)
    {
        var (x, y, z) = FirstCell(block);
        return PositionOf(x, y, z) + new Vector3(BlockSize / 2 * cellSize);
    }

    float[] Measure(int block)
    {
        var (x, y, z) = FirstCell(block);
        List<Stroke> strokes = piece.StrokesNear(CentreOf(block), BlockRadius + reach);
        var distances = new float[PointsPerSide * PointsPerSide * PointsPerSide];
        for (int i = 0; i < distances.Length; i++)
            distances[i] = piece.Distance(
                PositionOf(x + i % PointsPerSide, y + i / PointsPerSide % PointsPerSide, z + i / PointsPerSide / PointsPerSide), strokes, reach);
        return distances;
    }

    /// <summary>Neighbours across those sides of a block that the surface crosses: they have grid points inside and outside the solid.</summary>
    IEnumerable<int> NeighboursAlongSurface(int block, float[] distances)
    {
        int[] blocks = [width / BlockSize, height / BlockSize, depth / BlockSize], steps = [1, blocks[0], blocks[0] * blocks[1]];
        int[] grid = [1, PointsPerSide, PointsPerSide * PointsPerSide];
        for (int axis = 0; axis < 3; axis++)
            foreach (int side in (int[])[0, BlockSize])
            {
                int neighbour = block / steps[axis] % blocks[axis] + (side == 0 ? -1 : 1);
                if (neighbour < 0 || neighbour == blocks[axis])
                    continue;
                int across = grid[(axis + 1) % 3], along = grid[(axis + 2) % 3];
                var isInside = Enumerable.Range(0, PointsPerSide * PointsPerSide)
                    .Select(i => distances[side * grid[axis] + i % PointsPerSide * across + i / PointsPerSide * along] < 0);
                if (isInside.Distinct().Count() == 2)
                    yield return block + (side == 0 ? -steps[axis] : steps[axis]);
            }
    }

    static int IndexInBlock(int dx, int dy, int dz) => (dz * PointsPerSide + dy) * PointsPerSide + dx;

    /// <summary>The eight corners of a cell, relative to the index of the first.</summary>
    static readonly int[] cornerOffsets = [.. Enumerable.Range(0, 8).Select(i => IndexInBlock(i & 1, i >> 1 & 1, i >> 2))];

    void AddVertices(int block, float[] distances)
    {
        var (x, y, z) = FirstCell(block);
        for (int dz = 0; dz < BlockSize; dz++)
            for (int dy = 0; dy < BlockSize; dy++)
                for (int dx = 0; dx < BlockSize; dx++)
                    if (AverageCrossing(distances, dx, dy, dz) is { } centre)
                    {
                        vertexOfCell[IndexOf(x + dx, y + dy, z + dz)] = Points.Count;
                        Points.Add(PositionOf(x, y, z) + centre * cellSize);
                    }
    }

    /// <summary>Average of the points where the surface crosses the cell's edges, or null if it doesn't pass through the cell.</summary>
    static Vector3? AverageCrossing(float[] distances, int x, int y, int z)
    {
        int corner = IndexInBlock(x, y, z), insideCount = 0;
        foreach (int offset in cornerOffsets)
            insideCount += distances[corner + offset] < 0 ? 1 : 0;
        if (insideCount is 0 or 8)
            return null;
        Vector3 sum = default;
        int crossings = 0;
        for (int edge = 0; edge < 12; edge++)
        {
            int axis = edge / 4, first = (axis + 1) % 3, second = (axis + 2) % 3;
            Span<int> gridPoint = [x, y, z];
            gridPoint[first] += edge & 1;
            gridPoint[second] += edge >> 1 & 1;
            float from = distances[IndexInBlock(gridPoint[0], gridPoint[1], gridPoint[2])];
            var position = new Vector3(gridPoint[0], gridPoint[1], gridPoint[2]);
            gridPoint[axis]++;
            float to = distances[IndexInBlock(gridPoint[0], gridPoint[1], gridPoint[2])];
            if (from < 0 == to < 0)
                continue;
            position[axis] += from / (from - to);
            sum += position;
            crossings++;
        }
        return sum / crossings;
    }

    void AddFaces(int block, float[] distances)
    {
        var (x0, y0, z0) = FirstCell(block);
        for (int z = Math.Max(z0, 1); z < z0 + BlockSize; z++)
            for (int y = Math.Max(y0, 1); y < y0 + BlockSize; y++)
                for (int x = Math.Max(x0, 1); x < x0 + BlockSize; x++)
                {
                    int index = IndexInBlock(x - x0, y - y0, z - z0);
                    bool isInside = distances[index] < 0;
                    AddFace(isInside, distances[index + IndexInBlock(1, 0, 0)] < 0, x, y, z, 0, 1, 0, 0, 0, 1);
                    AddFace(isInside, distances[index + IndexInBlock(0, 1, 0)] < 0, x, y, z, 0, 0, 1, 1, 0, 0);
                    AddFace(isInside, distances[index + IndexInBlock(0, 0, 1)] < 0, x, y, z, 1, 0, 0, 0, 1, 0);
                }
    }

    /// <summary>
    /// Connects the vertices of the four cells around a grid edge, if the surface crosses it. a and b are the two directions at right angles to it.
    /// </summary>
    void AddFace(bool isInside, bool isInsideNext, int x, int y, int z, int ax, int ay, int az, int bx, int by, int bz)
    {
        if (isInside == isInsideNext)
            return;
        if (!vertexOfCell.TryGetValue(IndexOf(x - ax - bx, y - ay - by, z - az - bz), out int a)
            || !vertexOfCell.TryGetValue(IndexOf(x - bx, y - by, z - bz), out int b)
            || !vertexOfCell.TryGetValue(IndexOf(x, y, z), out int c) || !vertexOfCell.TryGetValue(IndexOf(x - ax, y - ay, z - az), out int d))
            return;
        if (isInside)
            (b, d) = (d, b);
        Indices.AddRange([a, b, c, a, c, d]);
    }
}
