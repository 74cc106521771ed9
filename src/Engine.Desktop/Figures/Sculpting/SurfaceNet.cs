namespace Engine.Desktop;

/// <summary>
/// Creates triangles for the surface of a distance function (surface nets algorithm): one vertex in each grid cell that the surface passes through,
/// and two triangles for each grid edge that it crosses.
/// </summary>
sealed class SurfaceNet
{
    const int Block = 4, Edge = Block + 1;   // cells are processed in blocks, and blocks far from the surface are skipped

    readonly Piece piece;
    readonly Vector3 corner;
    readonly float cell;
    readonly int width, height, depth;   // in grid points
    readonly Dictionary<int, int> pointOfCell = [];

    public readonly List<Vector3> Points = [];
    public readonly List<int> Indices = [];   // three for each triangle

    public SurfaceNet(Piece piece, Vector3 from, Vector3 to, float cell)
    {
        (this.piece, this.cell) = (piece, cell);
        corner = from - new Vector3(cell * 1.5f);
        Vector3 size = (to - from) / cell + new Vector3(4);
        (width, height, depth) = (ToBlocks(size.X), ToBlocks(size.Y), ToBlocks(size.Z));

        float[]?[] distances = MeasureAtSurface();
        for (int block = 0; block < distances.Length; block++)
            if (distances[block] is { } known)
                PlacePoints(block, known);
        for (int block = 0; block < distances.Length; block++)
            if (distances[block] is { } known)
                PlaceFaces(block, known);
    }

    static int ToBlocks(float cells) => ((int)cells / Block + 1) * Block + 1;

    int IndexOf(int x, int y, int z) => (z * height + y) * width + x;
    Vector3 PlaceOf(int x, int y, int z) => corner + new Vector3(x, y, z) * cell;

    (int x, int y, int z) FirstCell(int block)
    {
        int columns = width / Block, rows = height / Block;
        return (block % columns * Block, block / columns % rows * Block, block / columns / rows * Block);
    }

    /// <summary>Distances at the grid points of each block that may contain the surface, and null for the many others.</summary>
    float[]?[] MeasureAtSurface()
    {
        var distances = new float[]?[width / Block * (height / Block) * (depth / Block)];
        Parallel.For(0, distances.Length, block =>
        {
            if (Math.Abs(piece.Distance(MiddleOf(block))) <= Reach)
                distances[block] = Measure(block);
        });

        // Distances can be far too large at flat brims, so blocks may be missing. Add the next block wherever the surface leaves one.
        var left = new Queue<int>(Enumerable.Range(0, distances.Length).Where(block => distances[block] != null));
        while (left.TryDequeue(out int block))
            foreach (int next in NextAlongSurface(block, distances[block]!).Where(next => distances[next] == null))
            {
                distances[next] = Measure(next);
                left.Enqueue(next);
            }
        return distances;
    }

    float HalfBlock => Block * cell * 0.87f;      // half of its diagonal
    float Reach => HalfBlock * 1.5f;              // with a margin, because distances are inexact far from the surface

    Vector3 MiddleOf(int block)
    {
        var (x, y, z) = FirstCell(block);
        return PlaceOf(x, y, z) + new Vector3(Block / 2 * cell);
    }

    float[] Measure(int block)
    {
        var (x, y, z) = FirstCell(block);
        List<Stroke> strokes = piece.StrokesNear(MiddleOf(block), HalfBlock + Reach);
        var known = new float[Edge * Edge * Edge];
        for (int i = 0; i < known.Length; i++)
            known[i] = piece.Distance(PlaceOf(x + i % Edge, y + i / Edge % Edge, z + i / Edge / Edge), strokes);
        return known;
    }

    /// <summary>Neighbours across those sides of a block that the surface crosses: they have grid points inside and outside the solid.</summary>
    IEnumerable<int> NextAlongSurface(int block, float[] distances)
    {
        int[] blocks = [width / Block, height / Block, depth / Block], steps = [1, blocks[0], blocks[0] * blocks[1]], grid = [1, Edge, Edge * Edge];
        for (int axis = 0; axis < 3; axis++)
            foreach (int side in (int[])[0, Block])
            {
                int place = block / steps[axis] % blocks[axis] + (side == 0 ? -1 : 1);
                if (place < 0 || place == blocks[axis])
                    continue;
                int across = grid[(axis + 1) % 3], along = grid[(axis + 2) % 3];
                var isInside = Enumerable.Range(0, Edge * Edge).Select(i => distances[side * grid[axis] + i % Edge * across + i / Edge * along] < 0);
                if (isInside.Distinct().Count() == 2)
                    yield return block + (side == 0 ? -steps[axis] : steps[axis]);
            }
    }

    static int Within(int dx, int dy, int dz) => (dz * Edge + dy) * Edge + dx;

    void PlacePoints(int block, float[] distances)
    {
        var (x, y, z) = FirstCell(block);
        for (int dz = 0; dz < Block; dz++)
            for (int dy = 0; dy < Block; dy++)
                for (int dx = 0; dx < Block; dx++)
                    if (MiddleOfCuts(distances, dx, dy, dz) is { } centre)
                    {
                        pointOfCell[IndexOf(x + dx, y + dy, z + dz)] = Points.Count;
                        Points.Add(PlaceOf(x, y, z) + centre * cell);
                    }
    }

    /// <summary>Average of the points where the surface crosses the cell's edges, or null if it doesn't pass through the cell.</summary>
    static Vector3? MiddleOfCuts(float[] distances, int x, int y, int z)
    {
        Vector3 sum = default;
        int cuts = 0;
        for (int edge = 0; edge < 12; edge++)
        {
            int axis = edge / 4, first = (axis + 1) % 3, second = (axis + 2) % 3;
            Span<int> at = [x, y, z];
            at[first] += edge & 1;
            at[second] += edge >> 1 & 1;
            float from = distances[Within(at[0], at[1], at[2])];
            var position = new Vector3(at[0], at[1], at[2]);
            at[axis]++;
            float to = distances[Within(at[0], at[1], at[2])];
            if (from < 0 == to < 0)
                continue;
            position[axis] += from / (from - to);
            sum += position;
            cuts++;
        }
        return cuts == 0 ? null : sum / cuts;
    }

    void PlaceFaces(int block, float[] distances)
    {
        var (x0, y0, z0) = FirstCell(block);
        for (int z = Math.Max(z0, 1); z < z0 + Block; z++)
            for (int y = Math.Max(y0, 1); y < y0 + Block; y++)
                for (int x = Math.Max(x0, 1); x < x0 + Block; x++)
                {
                    int here = Within(x - x0, y - y0, z - z0);
                    bool isInside = distances[here] < 0;
                    Face(isInside, distances[here + Within(1, 0, 0)] < 0, x, y, z, 0, 1, 0, 0, 0, 1);
                    Face(isInside, distances[here + Within(0, 1, 0)] < 0, x, y, z, 0, 0, 1, 1, 0, 0);
                    Face(isInside, distances[here + Within(0, 0, 1)] < 0, x, y, z, 1, 0, 0, 0, 1, 0);
                }
    }

    /// <summary>Connects the vertices of the four cells around a grid edge, if the surface crosses that edge.</summary>
    void Face(bool isInside, bool isInsideNext, int x, int y, int z, int ax, int ay, int az, int bx, int by, int bz)
    {
        if (isInside == isInsideNext)
            return;
        if (!pointOfCell.TryGetValue(IndexOf(x - ax - bx, y - ay - by, z - az - bz), out int a)
            || !pointOfCell.TryGetValue(IndexOf(x - bx, y - by, z - bz), out int b)
            || !pointOfCell.TryGetValue(IndexOf(x, y, z), out int c) || !pointOfCell.TryGetValue(IndexOf(x - ax, y - ay, z - az), out int d))
            return;
        if (isInside)
            (b, d) = (d, b);
        Indices.AddRange([a, b, c, a, c, d]);
    }
}
