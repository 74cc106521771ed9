namespace Engine.Desktop;

sealed class SceneObject(Mesh mesh, Surface surface, Matrix4x4 transform, Cell cell, float glow = 0)
{
    public Mesh Mesh => mesh;
    public Surface Surface => surface;
    public Matrix4x4 Transform => transform;
    public Cell Cell => cell;
    public float Glow => glow;

    /// <summary>Seen from behind as well.</summary>
    public bool IsTwoSided { get; init; }

    /// <summary>Small things end here; for large ones a coarser shape takes over at the same distance.</summary>
    public float VisibleTo { get; set; } = float.PositiveInfinity;
    public float VisibleFrom { get; set; }

    public Vector3 Centre { get; } = Vector3.Transform(Middle(GetMeshBoundingBox(mesh)), transform);
    public float Radius { get; } = HalfDiagonal(GetMeshBoundingBox(mesh));

    static Vector3 Middle(BoundingBox box) => (box.Min + box.Max) / 2;
    static float HalfDiagonal(BoundingBox box) => (box.Max - box.Min).Length() / 2;
}
