namespace Engine;

/// <summary>A part of a dungeon that differs from the rest: the cells from one corner to the other.</summary>
public sealed class Chamber : Component
{
    public Cell from, to;

    /// <summary>Other stone, or a ceiling of wood. Haze and fires stay those of the level.</summary>
    [LookName]
    public string look = "";

    /// <summary>So many metres higher is the ceiling.</summary>
    public float rise;

    /// <summary>Without them nothing stands in the way: for fights, for dancing.</summary>
    public bool hasColumns = true;

    /// <summary>What one treads on, if it differs from the level.</summary>
    [SoundName] public string steps = "";

    public bool Contains(Cell cell) => cell.column >= from.column && cell.column <= to.column && cell.row >= from.row && cell.row <= to.row;
}
