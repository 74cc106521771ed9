namespace Engine.Desktop;

/// <summary>A shape at its place in the scene, with all that drawing wants to know about it.</summary>
sealed class SceneObject
{
    readonly Vector3 middle;
    readonly Matrix4x4 ownPlace = Matrix4x4.Identity;

    /// <summary>A part of a model; it stands where its model is moved.</summary>
    public SceneObject(ModelPart part)
    {
        (Mesh, Surface, Glow, IsTwoSided, ownPlace) = (part.Mesh, part.Surface, part.Glow, part.IsTwoSided, part.Place);
        (middle, Radius) = (part.Centre, part.Radius);
    }

    public SceneObject(Mesh mesh, Surface surface, Matrix4x4 transform, Cell cell, float glow = 0)
    {
        (Mesh, Surface, Transform, Cell, Glow) = (mesh, surface, transform, cell, glow);
        BoundingBox box = GetMeshBoundingBox(mesh);
        (middle, Radius) = ((box.Min + box.Max) / 2, (box.Max - box.Min).Length() / 2);
        Centre = Vector3.Transform(middle, transform);
        OwnsMesh = true;
    }

    public Mesh Mesh { get; }
    public Surface Surface { get; }
    public Matrix4x4 Transform { get; private set; }
    public Cell Cell { get; private set; }
    public float Glow { get; }
    public float Radius { get; }
    public Vector3 Centre { get; private set; }

    /// <summary>Models share their meshes; those of a level go with it.</summary>
    public bool OwnsMesh { get; }

    /// <summary>The version of the place for which it stands where it stands.</summary>
    public int PlacedFor { get; private set; } = -1;

    /// <summary>Seen from behind as well.</summary>
    public bool IsTwoSided { get; init; }

    /// <summary>Small things end here; for large ones a coarser shape takes over at the same distance.</summary>
    public float VisibleTo { get; set; } = float.PositiveInfinity;
    public float VisibleFrom { get; set; }

    public void MoveTo(Matrix4x4 place, int version)
    {
        Transform = ownPlace * place;
        Centre = Vector3.Transform(middle, Transform);
        Cell = Cell.At(place.Translation);
        PlacedFor = version;
    }
}
