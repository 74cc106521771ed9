namespace Engine;

/// <summary>A rectangular part of a dungeon that looks different: the cells from one corner to the other.</summary>
public sealed class Chamber : Component
{
    public Cell from, to;

    /// <summary>Material of walls and ceiling. Fog and fires stay those of the level.</summary>
    [LookName]
    public string look = "";

    /// <summary>Extra height of the ceiling, in metres.</summary>
    public float rise;

    /// <summary>False leaves the room free of columns, for example for fights.</summary>
    public bool hasColumns = true;

    /// <summary>Footstep sound, if it differs from that of the level.</summary>
    [SoundName] public string steps = "";

    public bool Contains(Cell cell) => cell.column >= from.column && cell.column <= to.column && cell.row >= from.row && cell.row <= to.row;
}
