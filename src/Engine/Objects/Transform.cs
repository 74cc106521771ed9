namespace Engine;

/// <summary>
/// Position, rotation and scale. x is right, y up, z forward; yaw is clockwise seen from above,
/// and 0 looks along +z. Angles are stored as they were set, so that quarter turns stay exact.
/// </summary>
public sealed class Transform(GameObject gameObject)
{
    Vector3 translation, rotation, scale = Vector3.One;
    Matrix4x4 world = Matrix4x4.Identity;
    bool isWorldMatrixCurrent;
    internal readonly List<Collider> colliders = [];

    public GameObject gameObject { get; } = gameObject;

    /// <summary>Changes whenever this transform or a parent changes. Caches compare it with the value that they were made for.</summary>
    public int version { get; private set; }

    public Vector3 localPosition { get => translation; set { if (translation != value) { translation = value; Changed(); } } }

    /// <summary>Degrees about x, y and z, each from 0 to under 360.</summary>
    public Vector3 localAngles
    {
        get => rotation;
        set
        {
            value = new(Angles.Normalise(value.X), Angles.Normalise(value.Y), Angles.Normalise(value.Z));
            if (rotation != value) { rotation = value; Changed(); }
        }
    }

    public Vector3 localScale { get => scale; set { if (scale != value) { scale = value; Changed(); } } }

    public Vector3 position
    {
        get => Parent == null ? translation : World.Translation;
        set => localPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    /// <summary>Rotation about the vertical axis in the world, in degrees. Exact as long as no parent is tilted.</summary>
    public float yaw
    {
        get => Angles.Normalise(rotation.Y + (Parent?.yaw ?? 0));
        set => localAngles = rotation with { Y = value - (Parent?.yaw ?? 0) };
    }

    public Vector3 forward => Direction(Vector3.UnitZ);
    public Vector3 right => Direction(Vector3.UnitX);
    public Vector3 up => Direction(Vector3.UnitY);

    /// <summary>Scale in the world, along the y axis.</summary>
    public float worldScale => scale.Y * (Parent?.worldScale ?? 1);

    public Matrix4x4 World
    {
        get
        {
            if (!isWorldMatrixCurrent)
            {
                Matrix4x4 local = Matrix4x4.CreateScale(scale) * Angles.Rotation(rotation) * Matrix4x4.CreateTranslation(translation);
                world = Parent == null ? local : local * Parent.World;
                isWorldMatrixCurrent = true;
            }
            return world;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);
    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(point, inverse) : point;

    /// <summary>Turns about the vertical axis to look at a point.</summary>
    public void LookAt(Vector3 point)
    {
        Vector3 direction = point - position;
        if (direction.X != 0 || direction.Z != 0)
            yaw = Angles.YawTowards(direction);
    }

    Transform? Parent => gameObject.parent?.transform;

    Vector3 Direction(Vector3 axis)
    {
        Vector3 direction = Vector3.TransformNormal(axis, World);
        return direction == Vector3.Zero ? axis : Vector3.Normalize(direction);
    }

    internal void Changed()
    {
        isWorldMatrixCurrent = false;
        version++;
        foreach (Collider collider in colliders)
            Runtime.Current.Space.Moved(collider);
        foreach (GameObject child in gameObject.ChildList)
            child.transform.Changed();
    }
}
