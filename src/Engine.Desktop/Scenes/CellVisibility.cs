namespace Engine.Desktop;

/// <summary>
/// Finds the cells that the camera can see: a search from cell to cell through their open edges, each of which narrows the view (portal culling).
/// </summary>
sealed class CellVisibility
{
    readonly HashSet<Cell> visibleCells = [];
    DungeonMap map = new();
    Vector2 eye;
    float viewDistance;
    ObstacleType? obstacleType;
    bool isEverythingVisible;

    /// <param name="map">If null, or if the camera is outside of it, all cells are visible.</param>
    /// <param name="obstacleType">Only outdoors: what fills the cells that can't be entered.
    /// The camera looks over it, unless these are houses.</param>
    public void Update(DungeonMap? map, Vector3 from, Vector3 forward,
        float halfWidth, float halfHeight, float viewDistance, ObstacleType? obstacleType = null)
    {
        this.obstacleType = obstacleType;
        visibleCells.Clear();
        Cell start = Cell.AtDrawingPosition(from);
        (this.map, eye, this.viewDistance) = (map ?? this.map, new(from.X, from.Z), viewDistance);
        bool hasEdges = FindEdges(forward, halfWidth, halfHeight, out Vector2 left, out Vector2 right);
        isEverythingVisible = map?.IsOpen(start) != true || !hasEdges;
        if (!isEverythingVisible)
            Visit(start, default, left, right);
    }

    public bool Sees(Cell cell) => isEverythingVisible || visibleCells.Contains(cell);

    /// <summary>
    /// Left and right edge of the view, seen from above. False if the camera looks up or down so steeply that it sees in all directions.
    /// </summary>
    static bool FindEdges(Vector3 forward, float halfWidth, float halfHeight, out Vector2 left, out Vector2 right)
    {
        (left, right) = (default, default);
        Vector2 forwardOnMap = new(forward.X, forward.Z);
        float forwardLength = forwardOnMap.Length(), shortestForward = forwardLength - Math.Abs(forward.Y) * halfHeight;
        if (shortestForward < 0.15f)
            return false;
        forwardOnMap /= forwardLength;
        Vector2 sideOffset = new Vector2(-forwardOnMap.Y, forwardOnMap.X) * (halfWidth / shortestForward);
        (left, right) = (forwardOnMap - sideOffset, forwardOnMap + sideOffset);
        return true;
    }

    void Visit(Cell cell, Cell entryDirection, Vector2 left, Vector2 right)
    {
        visibleCells.Add(cell);
        foreach (Cell direction in Cell.Directions)
        {
            Cell next = cell + direction;
            if (direction == -entryDirection || !CanSeeAcross(cell, next))
                continue;
            Vector2 centre = new Vector2(cell.column + direction.column / 2f, cell.row + direction.row / 2f) * Cell.Size - eye;
            Vector2 halfEdge = new Vector2(-direction.row, direction.column) * (Cell.Size / 2);
            Vector2 a = centre - halfEdge, b = centre + halfEdge;
            if (Math.Abs(centre.X * direction.column + centre.Y * direction.row) < 0.02f)
                Visit(next, direction, left, right);   // the camera is on the edge itself
            else if (ClipToLeft(ref a, ref b, left) && ClipToLeft(ref b, ref a, -right) && centre.Length() < viewDistance)
                Visit(next, direction, a, b);
        }
    }

    bool CanSeeAcross(Cell from, Cell to) => map.IsOpen(from) && map.IsOpen(to) || obstacleType != null && IsLow(from) && IsLow(to);

    bool IsLow(Cell cell) => !map.HasRoof(cell) && (obstacleType != ObstacleType.Houses || map.IsOpen(cell) || map.IsEmpty(cell));

    /// <summary>Clips the part to the left of a line from the camera. Returns false if nothing remains.</summary>
    static bool ClipToLeft(ref Vector2 a, ref Vector2 b, Vector2 line)
    {
        float sideOfA = Cross(line, a), sideOfB = Cross(line, b);
        if (sideOfA <= 0 && sideOfB <= 0)
            return false;
        if (sideOfA < 0)
            a = Vector2.Lerp(a, b, sideOfA / (sideOfA - sideOfB));
        else if (sideOfB < 0)
            b = Vector2.Lerp(b, a, sideOfB / (sideOfB - sideOfA));
        return true;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
