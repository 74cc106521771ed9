namespace Engine.Desktop;

/// <summary>Triangles with all that belongs to them, before they go to the graphics card. Any thread may build them.</summary>
sealed record MeshData(Vertex[] Vertices, ushort[] Corners)
{
    /// <summary>The ball that holds it all.</summary>
    public (Vector3 middle, float radius) Bounds { get; } = Around(Vertices);

    public static (Vector3 middle, float radius) Around(ReadOnlySpan<Vertex> vertices)
    {
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (ref readonly Vertex vertex in vertices)
            (least, most) = (Vector3.Min(least, vertex.Place), Vector3.Max(most, vertex.Place));
        return ((least + most) / 2, (most - least).Length() / 2);
    }
}
