namespace Engine.Desktop;

/// <summary>The plan of a dungeon as rows of text: # is rock, everything else is open.</summary>
sealed class DungeonMap(params string[] rows)
{
    public int Width => rows.Length == 0 ? 0 : rows.Max(row => row.Length);
    public int Depth => rows.Length;

    public bool IsOpen(Cell cell) =>
        cell.Z >= 0 && cell.Z < Depth && cell.X >= 0 && cell.X < rows[cell.Z].Length && rows[cell.Z][cell.X] is not ('#' or ' ');

    /// <summary>A blank between the signs: solid, but nothing grows or stands there.</summary>
    public bool IsClearing(Cell cell) => cell.Z >= 0 && cell.Z < Depth && cell.X >= 0 && cell.X < rows[cell.Z].Length && rows[cell.Z][cell.X] == ' ';

    /// <summary>A gate lies between two walls; it is passed from north to south or from west to east.</summary>
    public bool IsGate(Cell cell) => IsOpen(cell) && rows[cell.Z][cell.X] == '|';
    public bool IsPassedNorthwards(Cell cell) => IsOpen(cell + Cell.North) || IsOpen(cell + Cell.South);

    public IEnumerable<Cell> OpenCells() =>
        from z in Enumerable.Range(0, Depth)
        from x in Enumerable.Range(0, Width)
        where IsOpen(new(x, z))
        select new Cell(x, z);

    readonly Dictionary<(Cell, int), HashSet<Cell>> cellsWithin = [];

    /// <summary>The cells that a walker reaches in so many steps.</summary>
    public HashSet<Cell> CellsWithin(Cell start, int steps)
    {
        if (!cellsWithin.TryGetValue((start, steps), out HashSet<Cell>? cells))
            cellsWithin[(start, steps)] = cells = FindCellsWithin(start, steps);
        return cells;
    }

    HashSet<Cell> FindCellsWithin(Cell start, int steps)
    {
        HashSet<Cell> reached = [start];
        List<Cell> edge = [start];
        for (int step = 0; step < steps; step++)
            edge = edge.SelectMany(cell => Cell.Directions.Select(way => cell + way)).Where(next => IsOpen(next) && reached.Add(next)).ToList();
        return reached;
    }
}
