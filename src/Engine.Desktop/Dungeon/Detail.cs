namespace Engine.Desktop;

/// <summary>How finely a cell is built. Light is only known at the corners of triangles, so near walls need many; far ones don't.</summary>
/// <param name="Fineness">About how many metres lie between two points of a large face.</param>
/// <param name="CeilingSteps">Squares along a vault.</param>
/// <param name="ColumnSides">Of a quarter column.</param>
/// <param name="HasMouldings">Feet, heads and ribs have their full profile.</param>
sealed record Detail(float Fineness, int CeilingSteps, int ColumnSides, bool HasMouldings)
{
    public static readonly Detail Fine = new(0.46f, 12, 5, true), Coarse = new(1.1f, 8, 2, false), Rough = new(0.65f, 10, 4, true);

    public int Steps(float length) => Math.Max(2, (int)Ceiling(length / Fineness));
}
