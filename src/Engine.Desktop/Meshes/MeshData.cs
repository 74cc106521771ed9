namespace Engine.Desktop;

/// <summary>Vertices and indices of a mesh in main memory. Can be built on any thread.</summary>
sealed record MeshData(Vertex[] Vertices, ushort[] Indices)
{
    public static readonly MeshData None = new([], []);

    /// <summary>Bounding sphere.</summary>
    public (Vector3 centre, float radius) Bounds { get; } = BoundingSphere(Vertices);

    /// <summary>Copy of the mesh that ends at a vertical plane. Everything behind it is flattened onto the plane, where a wall hides it.</summary>
    /// <param name="normal">Normal of the plane, towards the part that is flattened.</param>
    public MeshData FlattenedBehind(Vector3 pointOnPlane, Vector3 normal)
    {
        var flattened = (Vertex[])Vertices.Clone();
        foreach (ref Vertex vertex in flattened.AsSpan())
            vertex.Position -= normal * Math.Max(0, Vector3.Dot(vertex.Position - pointOnPlane, normal));
        return new(flattened, Indices);
    }

    public static (Vector3 centre, float radius) BoundingSphere(ReadOnlySpan<Vertex> vertices)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly Vertex vertex in vertices)
            (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        return ((min + max) / 2, (max - min).Length() / 2);
    }
}
