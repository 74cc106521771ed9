namespace Engine.Desktop;

/// <summary>Triangles with all that belongs to them, before they go to the graphics card. Any thread may build them.</summary>
sealed record MeshData(Vertex[] Vertices, ushort[] Corners)
{
    public static readonly MeshData None = new([], []);

    /// <summary>The ball that holds it all.</summary>
    public (Vector3 middle, float radius) Bounds { get; } = Around(Vertices);

    /// <summary>Ends at an upright plane: what lies beyond is pressed flat against it, where a wall should hide it.</summary>
    /// <param name="way">From the plane to what has to go.</param>
    public MeshData EndingAt(Vector3 plane, Vector3 way)
    {
        var pressed = (Vertex[])Vertices.Clone();
        foreach (ref Vertex vertex in pressed.AsSpan())
            vertex.Place -= way * Math.Max(0, Vector3.Dot(vertex.Place - plane, way));
        return new(pressed, Corners);
    }

    public static (Vector3 middle, float radius) Around(ReadOnlySpan<Vertex> vertices)
    {
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (ref readonly Vertex vertex in vertices)
            (least, most) = (Vector3.Min(least, vertex.Place), Vector3.Max(most, vertex.Place));
        return ((least + most) / 2, (most - least).Length() / 2);
    }
}
