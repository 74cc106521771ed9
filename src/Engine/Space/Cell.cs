namespace Engine;

/// <summary>One square of a level's map: column and row from the top left, starting at 0. North is up and along +z.</summary>
public readonly record struct Cell(int column, int row)
{
    public const float Size = 6;

    public static readonly Cell North = new(0, -1), East = new(1, 0), South = new(0, 1), West = new(-1, 0);
    public static readonly Cell[] Directions = [North, East, South, West];

    /// <summary>Centre of its floor in the world.</summary>
    public Vector3 Centre => new(column * Size, 0, -row * Size);

    public static Cell At(Vector3 position) => new((int)MathF.Round(position.X / Size), (int)MathF.Round(-position.Z / Size));

    public static Cell operator +(Cell a, Cell b) => new(a.column + b.column, a.row + b.row);
    public static Cell operator -(Cell a, Cell b) => new(a.column - b.column, a.row - b.row);
    public static Cell operator -(Cell cell) => new(-cell.column, -cell.row);

    public override string ToString() => $"{column} {row}";
}
