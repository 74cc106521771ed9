namespace Engine.Desktop;

/// <summary>Finds the cells that nobody sees because a whole wood stands before them, or some rocks or houses.</summary>
sealed class Thicket
{
    const float Step = Cell.Size / 2f;
    const float HalfACell = 4.2f;   // from corner to corner

    /// <summary>From up there one looks over the trees.</summary>
    const float HighUp = 4;

    readonly Dictionary<Cell, bool> hidden = [];
    DungeonMap? woods;
    Vector2 eye;
    float depth;

    /// <param name="wilds">They stand wherever it is neither open nor a clearing.</param>
    public void Look(DungeonMap? woods, Vector3 from, Wilds? wilds)
    {
        depth = MetresToHide(wilds);
        hidden.Clear();
        this.woods = from.Y < HighUp && depth < float.PositiveInfinity ? woods : null;
        eye = new(from.X, from.Z);
    }

    /// <summary>Behind so many metres of them one sees nothing but more of them. Between two houses one may see a third.</summary>
    static float MetresToHide(Wilds? wilds) => wilds switch
    {
        Wilds.Firs   => 30,
        Wilds.Rocks  => 18,
        Wilds.Houses => 12,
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

    /// <summary>Its middle and both its edges.</summary>
    bool IsBehindTrees(Cell cell)
    {
        Vector2 middle = new(cell.Middle.X, cell.Middle.Z), way = middle - eye;
        float distance = way.Length();
        if (distance < depth + Cell.Size)
            return false;
        Vector2 aside = new Vector2(-way.Y, way.X) / distance * HalfACell;
        return IsBehindTrees(middle) && IsBehindTrees(middle + aside) && IsBehindTrees(middle - aside);
    }

    bool IsBehindTrees(Vector2 place)
    {
        float distance = Vector2.Distance(eye, place), trees = 0;
        for (float at = Step / 2; at < distance - Cell.Size; at += Step)
        {
            Vector2 point = Vector2.Lerp(eye, place, at / distance);
            var cell = Cell.Under(new(point.X, 0, point.Y));
            if (!woods!.IsOpen(cell) && !woods.IsClearing(cell) && (trees += Step) >= depth)
                return true;
        }
        return false;
    }
}
