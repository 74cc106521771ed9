namespace Engine;

/// <summary>A part of a dungeon with a higher ceiling: the cells from one corner to the other. A cell measures 6 metres.</summary>
public sealed class Hall : Component
{
    public Cell from, to;

    /// <summary>Metres above the usual vault.</summary>
    public float rise = 3;

    /// <summary>Without them nothing stands in the way: for fights, for dancing.</summary>
    public bool hasColumns = true;
}
