namespace Engine.Desktop;

/// <summary>Level of detail of a cell. Light is stored per vertex, so near walls need many vertices and far ones few.</summary>
/// <param name="VertexSpacing">Approximate distance between the vertices of a large face, in metres.</param>
/// <param name="CeilingSteps">Quads along each side of a vault.</param>
/// <param name="ColumnSides">Sides of a quarter column.</param>
/// <param name="HasMouldings">True if bases, capitals and ribs have their full profile.</param>
sealed record DetailLevel(float VertexSpacing, int CeilingSteps, int ColumnSides, bool HasMouldings)
{
    public static readonly DetailLevel Fine = new(0.46f, 12, 5, true), Coarse = new(1.1f, 8, 2, false), Cave = new(0.65f, 10, 4, true);

    public int Steps(float length) => Math.Max(2, (int)Ceiling(length / VertexSpacing));
}
