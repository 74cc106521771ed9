namespace Engine.Desktop;

/// <summary>Vertices and indices of a mesh in main memory. Can be built on any thread.</summary>
sealed record MeshData(Vertex[] Vertices, ushort[] Indices)
{
    public static readonly MeshData None = new([], []);

    /// <summary>Bounding sphere.</summary>
    public (Vector3 centre, float radius) Bounds { get; } = Around(Vertices);

    /// <summary>Copy of the mesh that ends at a vertical plane. Everything behind it is flattened onto the plane, where a wall hides it.</summary>
    /// <param name="direction">Normal of the plane, towards the part that is flattened.</param>
    public MeshData EndingAt(Vector3 plane, Vector3 direction)
    {
        var pressed = (Vertex[])Vertices.Clone();
        foreach (ref Vertex vertex in pressed.AsSpan())
            vertex.Position -= direction * Math.Max(0, Vector3.Dot(vertex.Position - plane, direction));
        return new(pressed, Indices);
    }

    public static (Vector3 centre, float radius) Around(ReadOnlySpan<Vertex> vertices)
    {
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (ref readonly Vertex vertex in vertices)
            (least, most) = (Vector3.Min(least, vertex.Position), Vector3.Max(most, vertex.Position));
        return ((least + most) / 2, (most - least).Length() / 2);
    }
}
