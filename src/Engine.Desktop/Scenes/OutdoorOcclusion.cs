namespace Engine.Desktop;

/// <summary>Finds cells outdoors that are hidden behind forest, rocks or houses.</summary>
sealed class OutdoorOcclusion
{
    const float Step = Cell.Size / 2f;
    const float HalfACell = 4.2f;   // half the diagonal of a cell

    /// <summary>Height in metres from which the camera looks over the trees.</summary>
    const float HighUp = 4;

    readonly Dictionary<Cell, bool> hidden = [];
    DungeonMap? woods;
    Vector2 eye;
    float depth;

    /// <param name="obstacleType">What fills the cells that are neither open nor clearings.</param>
    public void Look(DungeonMap? woods, Vector3 from, ObstacleType? obstacleType)
    {
        depth = MetresToHide(obstacleType);
        hidden.Clear();
        this.woods = from.Y < HighUp && depth < float.PositiveInfinity ? woods : null;
        eye = new(from.X, from.Z);
    }

    /// <summary>
    /// Metres of forest, rocks or houses that hide everything behind them. It takes two houses, because there are gaps between them.
    /// </summary>
    static float MetresToHide(ObstacleType? obstacleType) => obstacleType switch
    {
        ObstacleType.Firs   => 30,
        ObstacleType.Rocks  => 18,
        ObstacleType.Houses => 12,
        _            => float.PositiveInfinity,
    };

    public bool Hides(Cell cell)
    {
        if (woods == null)
            return false;
        if (!hidden.TryGetValue(cell, out bool isHidden))
            hidden[cell] = isHidden = IsBehindTrees(cell);
        return isHidden;
    }

    /// <summary>True if the centre and both sides of the cell are hidden.</summary>
    bool IsBehindTrees(Cell cell)
    {
        Vector2 centre = new(cell.Centre.X, cell.Centre.Z), direction = centre - eye;
        float distance = direction.Length();
        if (distance < depth + Cell.Size)
            return false;
        Vector2 aside = new Vector2(-direction.Y, direction.X) / distance * HalfACell;
        return IsBehindTrees(centre) && IsBehindTrees(centre + aside) && IsBehindTrees(centre - aside);
    }

    bool IsBehindTrees(Vector2 position)
    {
        float distance = Vector2.Distance(eye, position), trees = 0;
        for (float at = Step / 2; at < distance - Cell.Size; at += Step)
        {
            Vector2 point = Vector2.Lerp(eye, position, at / distance);
            var cell = Cell.Under(new(point.X, 0, point.Y));
            if (!woods!.IsOpen(cell) && !woods.IsClearing(cell) && (trees += Step) >= depth)
                return true;
        }
        return false;
    }
}
