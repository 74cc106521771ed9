namespace Engine;

/// <summary>A map drawn with characters: which cells are solid, and how the place looks. All characters but '#' and space are open cells.</summary>
public abstract class TileMap : Component
{
    /// <summary>Materials, light, fog and furniture: a name from content/art.</summary>
    [LookName]
    public string look = "";

    /// <summary>Rows of the Map element in the scene file, with one character per cell.</summary>
    public string[] rows = [];

    public int width => rows.Length == 0 ? 0 : rows.Max(row => row.Length);
    public int height => rows.Length;

    public char TileAt(Cell cell) =>
        cell.row >= 0 && cell.row < rows.Length && cell.column >= 0 && cell.column < rows[cell.row].Length ? rows[cell.row][cell.column] : '#';

    public bool IsOpen(Cell cell) => TileAt(cell) is not ('#' or ' ');

    /// <summary>True for a narrow passage between two walls, with or without a door.</summary>
    public bool IsGate(Cell cell) => TileAt(cell) == '|';

    public IEnumerable<Cell> OpenCells()
    {
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column < rows[row].Length; column++)
                if (IsOpen(new(column, row)))
                    yield return new(column, row);
    }
}
