namespace Engine.Desktop;

/// <summary>
/// Finds the cells that the camera can see: a search from cell to cell through their open edges, each of which narrows the view (portal culling).
/// </summary>
sealed class CellVisibility
{
    readonly HashSet<Cell> seen = [];
    DungeonMap map = new();
    Vector2 eye;
    float farthest;
    ObstacleType? obstacleType;
    bool seesAll;

    /// <param name="map">If null, or if the camera is outside of it, all cells are visible.</param>
    /// <param name="obstacleType">Only outdoors: what fills the cells that can't be entered.
    /// The camera looks over it, unless these are houses.</param>
    public void Look(DungeonMap? map, Vector3 from, Vector3 forward,
        float halfWidth, float halfHeight, float farthest, ObstacleType? obstacleType = null)
    {
        this.obstacleType = obstacleType;
        seen.Clear();
        Cell start = Cell.Under(from);
        (this.map, eye, this.farthest) = (map ?? this.map, new(from.X, from.Z), farthest);
        bool hasEdges = FindEdges(forward, halfWidth, halfHeight, out Vector2 left, out Vector2 right);
        seesAll = map?.IsOpen(start) != true || !hasEdges;
        if (!seesAll)
            Visit(start, default, left, right);
    }

    public bool Sees(Cell cell) => seesAll || seen.Contains(cell);

    /// <summary>
    /// Left and right edge of the view, seen from above. False if the camera looks up or down so steeply that it sees in all directions.
    /// </summary>
    static bool FindEdges(Vector3 forward, float halfWidth, float halfHeight, out Vector2 left, out Vector2 right)
    {
        (left, right) = (default, default);
        Vector2 ahead = new(forward.X, forward.Z);
        float flat = ahead.Length(), nearest = flat - Math.Abs(forward.Y) * halfHeight;
        if (nearest < 0.15f)
            return false;
        ahead /= flat;
        Vector2 aside = new Vector2(-ahead.Y, ahead.X) * (halfWidth / nearest);
        (left, right) = (ahead - aside, ahead + aside);
        return true;
    }

    void Visit(Cell cell, Cell cameBy, Vector2 left, Vector2 right)
    {
        seen.Add(cell);
        foreach (Cell direction in Cell.Directions)
        {
            Cell next = cell + direction;
            if (direction == new Cell(-cameBy.column, -cameBy.row) || !Passes(cell, next))
                continue;
            Vector2 centre = new Vector2(cell.column + direction.column / 2f, cell.row + direction.row / 2f) * Cell.Size - eye;
            Vector2 half = new Vector2(-direction.row, direction.column) * (Cell.Size / 2);
            Vector2 a = centre - half, b = centre + half;
            if (Math.Abs(centre.X * direction.column + centre.Y * direction.row) < 0.02f)
                Visit(next, direction, left, right);   // the camera is on the edge itself
            else if (IsBefore(ref a, ref b, left) && IsBefore(ref b, ref a, -right) && centre.Length() < farthest)
                Visit(next, direction, a, b);
        }
    }

    bool Passes(Cell from, Cell to) => map.IsOpen(from) && map.IsOpen(to) || obstacleType != null && IsLow(from) && IsLow(to);

    bool IsLow(Cell cell) => !map.HasRoof(cell) && (obstacleType != ObstacleType.Houses || map.IsOpen(cell) || map.IsClearing(cell));

    /// <summary>Clips the part to the left of a line from the camera. Returns false if nothing remains.</summary>
    static bool IsBefore(ref Vector2 a, ref Vector2 b, Vector2 line)
    {
        float sideOfA = Across(line, a), sideOfB = Across(line, b);
        if (sideOfA <= 0 && sideOfB <= 0)
            return false;
        if (sideOfA < 0)
            a = Vector2.Lerp(a, b, sideOfA / (sideOfA - sideOfB));
        else if (sideOfB < 0)
            b = Vector2.Lerp(b, a, sideOfB / (sideOfB - sideOfA));
        return true;
    }

    static float Across(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
