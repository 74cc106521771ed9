namespace Engine.Desktop;

/// <summary>One square of a level's grid. X grows to the east, Z to the south.</summary>
readonly record struct Cell(int X, int Z)
{
    public const float Size = 6;

    public static readonly Cell North = new(0, -1), East = new(1, 0), South = new(0, 1), West = new(-1, 0);
    public static readonly Cell[] Directions = [North, East, South, West];

    public Vector3 Centre => new(X * Size, 0, Z * Size);

    /// <summary>Turns a thing at the wall on this side so that it looks into the cell.</summary>
    public float WallYaw => Atan2(-X, -Z);

    /// <summary>A point on the floor, so far from the middle towards one side.</summary>
    public Vector3 Towards(Cell way, float distance) => Centre + new Vector3(way.X, 0, way.Z) * distance;

    public static Cell At(Vector3 position) => new((int)Round(position.X / Size), (int)Round(position.Z / Size));

    public static Cell operator +(Cell a, Cell b) => new(a.X + b.X, a.Z + b.Z);
}
