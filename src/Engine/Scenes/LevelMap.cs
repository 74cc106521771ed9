namespace Engine;

/// <summary>The drawn map of a level: which cells are solid, and how the place looks. Everything but '#' and blank is open.</summary>
public sealed class LevelMap : Component
{
    /// <summary>Stone, light, haze and furniture: a name from content/art.</summary>
    [LookName]
    public string look = "";

    /// <summary>Drawn in the level's Map element, a sign a cell.</summary>
    public string[] rows = [];

    public int width => rows.Length == 0 ? 0 : rows.Max(row => row.Length);
    public int height => rows.Length;

    protected internal override void OnEnabled() => Runtime.Current.Space.Ground.Level = this;

    protected internal override void OnDisabled()
    {
        if (Runtime.Current.Space.Ground.Level == this)
            Runtime.Current.Space.Ground.Level = null;
    }

    protected internal override void OnCreated()
    {
        foreach (Cell wall in OpenCells().SelectMany(cell => Cell.Directions.Select(way => cell + way)).Where(cell => !IsOpen(cell)).Distinct())
            AddBox("Wall", "wall", Layers.Default, wall.Centre + new Vector3(0, Cell.Size / 2, 0), new(Cell.Size));

        const float Thickness = 1;
        Vector3 corner = new Cell(width - 1, height - 1).Centre;
        AddBox("Floor", "", Layers.Ground, corner / 2 - new Vector3(0, Thickness / 2, 0), new(width * Cell.Size, Thickness, height * Cell.Size));
    }

    void AddBox(string name, string tag, int layer, Vector3 position, Vector3 size)
    {
        var item = new GameObject(name) { tag = tag, layer = layer };
        item.transform.localPosition = position;
        item.Add(new BoxVolume { size = size });
        Runtime.Current.Tree.Add(item, gameObject);
    }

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
