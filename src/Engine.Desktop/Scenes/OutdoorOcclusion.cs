namespace Engine.Desktop;

/// <summary>Finds cells outdoors that are hidden behind forest, rocks or houses.</summary>
sealed class OutdoorOcclusion
{
    const float Step = Cell.Size / 2f;
    const float HalfDiagonal = 4.2f;   // half the diagonal of a cell

    /// <summary>Height in metres from which the camera looks over the trees.</summary>
    const float OverlookHeight = 4;

    readonly Dictionary<Cell, bool> hiddenCells = [];
    DungeonMap? map;
    Vector2 eye;
    float minHidingDepth;

    /// <param name="obstacleType">What fills the cells that are neither open nor clearings.</param>
    public void Update(DungeonMap? map, Vector3 from, ObstacleType? obstacleType)
    {
        minHidingDepth = MinHidingDepth(obstacleType);
        hiddenCells.Clear();
        this.map = from.Y < OverlookHeight && minHidingDepth < float.PositiveInfinity ? map : null;
        eye = new(from.X, from.Z);
    }

    /// <summary>
    /// Metres of forest, rocks or houses that hide everything behind them. It takes two houses, because there are gaps between them.
    /// </summary>
    static float MinHidingDepth(ObstacleType? obstacleType) => obstacleType switch
    {
        ObstacleType.Firs   => 30,
        ObstacleType.Rocks  => 18,
        ObstacleType.Houses => 12,
        _                   => float.PositiveInfinity,
    };

    public bool Hides(Cell cell)
    {
        if (map == null)
            return false;
        if (!hiddenCells.TryGetValue(cell, out bool isHidden))
            hiddenCells[cell] = isHidden = IsBehindObstacles(cell);
        return isHidden;
    }

    /// <summary>True if the centre and both sides of the cell are hidden.</summary>
    bool IsBehindObstacles(Cell cell)
    {
        Vector2 centre = new(cell.DrawingCentre.X, cell.DrawingCentre.Z), direction = centre - eye;
        float distance = direction.Length();
        if (distance < minHidingDepth + Cell.Size)
            return false;
        Vector2 sideOffset = new Vector2(-direction.Y, direction.X) / distance * HalfDiagonal;
        return IsBehindObstacles(centre) && IsBehindObstacles(centre + sideOffset) && IsBehindObstacles(centre - sideOffset);
    }

    bool IsBehindObstacles(Vector2 position)
    {
        float distance = Vector2.Distance(eye, position), obstacleDepth = 0;
        for (float travelled = Step / 2; travelled < distance - Cell.Size; travelled += Step)
        {
            Vector2 point = Vector2.Lerp(eye, position, travelled / distance);
            var cell = Cell.AtDrawingPosition(new(point.X, 0, point.Y));
            if (!map!.IsOpen(cell) && !map.IsEmpty(cell) && (obstacleDepth += Step) >= minHidingDepth)
                return true;
        }
        return false;
    }
}
