namespace Engine;

/// <summary>A drawn map: which cells are solid, and how the place looks. Everything but '#' and blank is open.</summary>
public abstract class PlaceMap : Component
{
    /// <summary>Stone, light, haze and furniture: a name from content/art.</summary>
    [LookName]
    public string look = "";

    /// <summary>Drawn in the Map element, a sign a cell.</summary>
    public string[] rows = [];

    public int width => rows.Length == 0 ? 0 : rows.Max(row => row.Length);
    public int height => rows.Length;

    public char SignAt(Cell cell) =>
        cell.row >= 0 && cell.row < rows.Length && cell.column >= 0 && cell.column < rows[cell.row].Length ? rows[cell.row][cell.column] : '#';

    public bool IsOpen(Cell cell) => SignAt(cell) is not ('#' or ' ');

    /// <summary>A narrow place between two walls, with or without a door.</summary>
    public bool IsGate(Cell cell) => SignAt(cell) == '|';

    public IEnumerable<Cell> OpenCells()
    {
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column < rows[row].Length; column++)
                if (IsOpen(new(column, row)))
                    yield return new(column, row);
    }
}
