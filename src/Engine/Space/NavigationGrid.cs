namespace Engine;

/// <summary>
/// Navigation grid: the open cells of the level's map in squares of one unit, except where solid
/// colliders stand. A closed door blocks; an open one does not, because its collider has moved.
/// </summary>
public sealed class NavigationGrid(PhysicsWorld space)
{
    const float AgentRadius = 0.45f;
    const string HallTag = "hall";
    const float FeetHeight = 0.35f, HeadHeight = 1.9f;   // lower colliders are stepped over, higher ones are above the head

    int originX, originZ, width, height;
    bool[] isOpenGround = [];
    bool[] isFree = [];
    LevelMap? map;

    /// <summary>Map of the current level.</summary>
    public LevelMap? Level { get; internal set; }

    // Buffers of the path search, reused.
    float[] costs = [];
    int[] cameFrom = [], visits = [];
    int searchNumber;
    readonly PriorityQueue<int, float> frontier = new();

    internal bool isOutdated = true;

    /// <summary>Changes whenever obstacles appear, disappear or move. Agents then check their path again.</summary>
    internal int version { get; private set; }

    /// <summary>Builds the grid for places without a map, from the floors and obstacles below this object.</summary>
    public void Rebuild(GameObject root)
    {
        map = null;
        var colliders = root.GetAllBelow<Collider>().Where(collider => collider.gameObject.isActive && !collider.isTrigger).ToList();
        var floors = colliders.Where(IsFloor).Select(collider => collider.Bounds).ToList();
        if (floors.Count == 0)
        {
            Resize(0, 0, 0, 0);
            return;
        }
        int minX = (int)MathF.Floor(floors.Min(floor => floor.min.X)), maxX = (int)MathF.Ceiling(floors.Max(floor => floor.max.X));
        int minZ = (int)MathF.Floor(floors.Min(floor => floor.min.Z)), maxZ = (int)MathF.Ceiling(floors.Max(floor => floor.max.Z));
        Resize(minX, minZ, maxX - minX + 1, maxZ - minZ + 1);
        for (int square = 0; square < isOpenGround.Length; square++)
        {
            Vector3 centre = CentreOf(square);
            isOpenGround[square] = floors.Exists(floor =>
                centre.X >= floor.min.X && centre.X <= floor.max.X && centre.Z >= floor.min.Z && centre.Z <= floor.max.Z);
        }
        isOutdated = true;
    }

    static bool IsFloor(Collider collider) => collider.Bounds.max.Y <= FeetHeight;

    internal void Update()
    {
        if (Level != map && Level is { width: > 0 })
            BuildFromMap(Level);
        space.UpdateGrid();
        if (!isOutdated)
            return;

        isOutdated = false;
        version++;
        isOpenGround.CopyTo(isFree, 0);
        foreach (Collider collider in space.Colliders)
            if (collider is { blocksAgents: true, isTrigger: false } && collider.max.Y > FeetHeight && collider.min.Y < HeadHeight
                && collider.Get<Agent>() == null)
                Block(collider);
        foreach (Collider collider in space.Colliders)
            if (collider.gameObject.tag == HallTag)
                MakeWalkable(collider);
    }

    /// <summary>Makes the room behind a front door walkable, whatever the map says.</summary>
    void MakeWalkable(Collider room)
    {
        for (int square = 0; square < isFree.Length; square++)
            if (CentreOf(square) is var centre && centre.X > room.min.X && centre.X < room.max.X && centre.Z > room.min.Z && centre.Z < room.max.Z)
                isFree[square] = true;
    }

    void BuildFromMap(LevelMap newMap)
    {
        map = newMap;
        const int SquaresPerCell = (int)Cell.Size;
        Resize(-SquaresPerCell / 2, -(newMap.height - 1) * SquaresPerCell - SquaresPerCell / 2,
            newMap.width * SquaresPerCell, newMap.height * SquaresPerCell);
        for (int square = 0; square < isOpenGround.Length; square++)
            isOpenGround[square] = newMap.IsOpen(Cell.At(CentreOf(square)));
        isOutdated = true;
    }

    void Resize(int newOriginX, int newOriginZ, int newWidth, int newHeight)
    {
        (originX, originZ, width, height) = (newOriginX, newOriginZ, newWidth, newHeight);
        isOpenGround = new bool[width * height];
        isFree = new bool[width * height];
        costs = new float[width * height];
        cameFrom = new int[width * height];
        visits = new int[width * height];
    }

    void Block(Collider collider)
    {
        int fromX = Math.Max(0, (int)MathF.Floor(collider.min.X - AgentRadius) - originX),
            toX = Math.Min(width - 1, (int)MathF.Floor(collider.max.X + AgentRadius) - originX);
        int fromZ = Math.Max(0, (int)MathF.Floor(collider.min.Z - AgentRadius) - originZ),
            toZ = Math.Min(height - 1, (int)MathF.Floor(collider.max.Z + AgentRadius) - originZ);
        for (int z = fromZ; z <= toZ; z++)
            for (int x = fromX; x <= toX; x++)
            {
                int square = z * width + x;
                Vector3 centre = CentreOf(square) with { Y = Math.Clamp((collider.min.Y + collider.max.Y) / 2, FeetHeight, HeadHeight) };
                if (isFree[square] && collider.Touches(centre, AgentRadius))
                    isFree[square] = false;
            }
    }

    Vector3 CentreOf(int square) => new(originX + square % width + 0.5f, 0, originZ + square / width + 0.5f);

    int SquareAt(Vector3 point)
    {
        int x = (int)MathF.Floor(point.X) - originX, z = (int)MathF.Floor(point.Z) - originZ;
        return x < 0 || z < 0 || x >= width || z >= height ? -1 : z * width + x;
    }

    bool IsFree(int square) => square >= 0 && isFree[square];

    // ---- Queries ----

    public bool IsOnGround(Vector3 point)
    {
        Update();
        return IsFree(SquareAt(point));
    }

    /// <summary>The nearest point where an agent can stand; false, and the point itself, if there is none within the radius.</summary>
    public bool TryNearest(Vector3 point, float radius, out Vector3 nearest)
    {
        Update();
        nearest = point;
        if (IsFree(SquareAt(point)))
            return true;
        float bestDistance = radius * radius;
        bool found = false;
        int range = (int)MathF.Ceiling(radius);
        for (int z = -range; z <= range; z++)
            for (int x = -range; x <= range; x++)
            {
                int square = SquareAt(point + new Vector3(x, 0, z));
                if (!IsFree(square))
                    continue;
                Vector3 centre = CentreOf(square) with { Y = point.Y };
                Vector3 candidate = Vector3.Clamp(point, centre - new Vector3(0.49f), centre + new Vector3(0.49f)) with { Y = point.Y };
                float distance = Vector3.DistanceSquared(candidate, point);
                if (distance > bestDistance || found && distance == bestDistance)
                    continue;
                (bestDistance, found, nearest) = (distance, true, candidate);
            }
        return found;
    }

    /// <summary>Finds the corners of the shortest path. If the goal can't be reached, the path leads to the nearest point that can.</summary>
    internal bool FindPath(Vector3 from, Vector3 to, List<Vector3> path)
    {
        path.Clear();
        if (!TryNearest(from, 3, out Vector3 startPoint))
            return false;
        int start = SquareAt(startPoint), goal = SquareAt(to);
        int end = Search(start, goal, to);

        for (int square = end; square != start; square = cameFrom[square])
            path.Add(CentreOf(square) with { Y = from.Y });
        path.Reverse();
        if (end == goal)
        {
            if (path.Count > 0)
                path.RemoveAt(path.Count - 1);
            path.Add(to with { Y = from.Y });
        }
        else if (path.Count == 0)
            path.Add(from);
        TakeShortcuts(from, path);
        return true;
    }

    int Search(int start, int goal, Vector3 goalPoint)
    {
        searchNumber++;
        frontier.Clear();
        (costs[start], cameFrom[start], visits[start]) = (0, start, searchNumber);
        frontier.Enqueue(start, 0);
        int nearest = start;
        float nearestDistance = HorizontalDistance(CentreOf(start), goalPoint);

        while (frontier.TryDequeue(out int square, out _))
        {
            if (square == goal)
                return goal;
            float distance = HorizontalDistance(CentreOf(square), goalPoint);
            if (distance < nearestDistance)
                (nearest, nearestDistance) = (square, distance);

            int x = square % width, z = square / width;
            for (int stepZ = -1; stepZ <= 1; stepZ++)
                for (int stepX = -1; stepX <= 1; stepX++)
                {
                    if (stepX == 0 && stepZ == 0 || x + stepX < 0 || x + stepX >= width || z + stepZ < 0 || z + stepZ >= height)
                        continue;
                    int next = square + stepZ * width + stepX;
                    bool isDiagonal = stepX != 0 && stepZ != 0;
                    if (!isFree[next] || isDiagonal && !(isFree[square + stepX] && isFree[square + stepZ * width]))
                        continue;
                    float cost = costs[square] + (isDiagonal ? 1.4142f : 1);
                    if (visits[next] == searchNumber && cost >= costs[next])
                        continue;
                    (costs[next], cameFrom[next], visits[next]) = (cost, square, searchNumber);
                    frontier.Enqueue(next, cost + HorizontalDistance(CentreOf(next), goalPoint));
                }
        }
        return nearest;
    }

    static float HorizontalDistance(Vector3 a, Vector3 b) => MathF.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Z - b.Z) * (a.Z - b.Z));

    /// <summary>Removes corners that can be skipped in a straight line.</summary>
    void TakeShortcuts(Vector3 from, List<Vector3> path)
    {
        int keptCount = 0;
        Vector3 current = from;
        for (int i = 0; i < path.Count;)
        {
            int next = path.Count - 1;
            while (next > i && !IsStraightFree(current, path[next]))
                next--;
            current = path[keptCount++] = path[next];
            i = next + 1;
        }
        path.RemoveRange(keptCount, path.Count - keptCount);
    }

    internal bool IsStraightFree(Vector3 from, Vector3 to)
    {
        int steps = (int)MathF.Ceiling(HorizontalDistance(from, to) * 3);
        for (int i = 1; i <= steps; i++)
            if (!IsFree(SquareAt(Vector3.Lerp(from, to, i / (float)steps))))
                return false;
        return true;
    }
}
