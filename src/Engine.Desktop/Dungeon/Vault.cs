namespace Engine.Desktop;

/// <summary>The shape of every dungeon cell: two crossing barrels on four corner columns.</summary>
static class Vault
{
    public const float HalfCell = Cell.Size / 2;
    public const float SpringHeight = 2.7f;
    public const float Rise = 2.2f;

    /// <summary>Height of the arch, <paramref name="aside"/> away from its middle.</summary>
    public static float ArchHeight(float aside) =>
        SpringHeight + Rise * Sqrt(Math.Max(0, 1 - aside * aside / (HalfCell * HalfCell)));

    public static float CeilingHeight(float x, float z) => Math.Max(ArchHeight(x), ArchHeight(z));

    public static bool IsSolid(DungeonMap map, Vector3 point)
    {
        var cell = new Cell((int)Floor(point.X / Cell.Size + 0.5f), (int)Floor(point.Z / Cell.Size + 0.5f));
        if (!map.IsOpen(cell) || point.Y < 0)
            return true;

        Vector3 inCell = point - cell.Centre;
        bool isInColumn = Math.Abs(inCell.X) > 2.55f && Math.Abs(inCell.Z) > 2.55f;
        return isInColumn || point.Y > CeilingHeight(inCell.X, inCell.Z);
    }
}
