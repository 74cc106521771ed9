namespace Engine;

/// <summary>A collider: solid, or a trigger that only reports which objects are inside.</summary>
public abstract class Collider : Component
{
    public Vector3 centre;
    public bool isTrigger;

    /// <summary>True if agents walk around it. Triggers never block them.</summary>
    public bool blocksAgents
    {
        get;
        set
        {
            field = value;
            if (isEnabled)
                Runtime.Current.Space.Ground.isOutdated = true;
        }
    } = true;

    internal Vector3 min, max;
    internal bool isWaitingForGridUpdate;
    internal int gridFromX, gridFromZ, gridToX, gridToZ;
    internal bool isInGrid;
    internal int lastQueryNumber;

    Matrix4x4 toLocal;
    int version = -1;

    protected internal override void OnEnabled() => Runtime.Current.Space.Add(this);
    protected internal override void OnDisabled() => Runtime.Current.Space.Remove(this);

    /// <summary>Call this after changing its size or centre in code.</summary>
    public void Refresh()
    {
        version = -1;
        if (isEnabled)
            Runtime.Current.Space.Moved(this);
    }

    public Vector3 WorldCentre => transform.ToWorld(centre);

    /// <summary>Axis-aligned bounding box in the world.</summary>
    public (Vector3 min, Vector3 max) Bounds { get { Update(); return (min, max); } }

    protected Matrix4x4 ToLocal { get { Update(); return toLocal; } }

    internal void Update()
    {
        if (version == transform.version)
            return;
        version = transform.version;
        Matrix4x4.Invert(transform.World, out toLocal);
        Vector3 half = HalfSize, centre = WorldCentre;
        Matrix4x4 world = transform.World;
        Vector3 extents = new(
            MathF.Abs(world.M11) * half.X + MathF.Abs(world.M21) * half.Y + MathF.Abs(world.M31) * half.Z,
            MathF.Abs(world.M12) * half.X + MathF.Abs(world.M22) * half.Y + MathF.Abs(world.M32) * half.Z,
            MathF.Abs(world.M13) * half.X + MathF.Abs(world.M23) * half.Y + MathF.Abs(world.M33) * half.Z);
        (min, max) = (centre - extents, centre + extents);
    }

    /// <summary>Half the size of its bounding box, in local space.</summary>
    internal abstract Vector3 HalfSize { get; }

    /// <summary>Tests a ray, or a moving box if it has a thickness. The hit is at this fraction of the ray. False if the start is inside.</summary>
    internal abstract bool Intersects(Vector3 from, Vector3 direction, Vector3 thickness, out float fraction);

    internal abstract Vector3 NearestPoint(Vector3 point);

    internal bool Touches(Vector3 point, float radius) => Vector3.DistanceSquared(NearestPoint(point), point) <= radius * radius;
}

public sealed class BoxCollider : Collider
{
    public Vector3 size = Vector3.One;

    internal override Vector3 HalfSize => size / 2;

    internal override bool Intersects(Vector3 from, Vector3 direction, Vector3 thickness, out float fraction)
    {
        Matrix4x4 toLocal = ToLocal;
        Vector3 start = Vector3.Transform(from, toLocal) - centre, step = Vector3.TransformNormal(direction, toLocal), half = size / 2;
        if (thickness != Vector3.Zero)
            half += Vector3.Abs(Vector3.TransformNormal(thickness with { Y = 0, Z = 0 }, toLocal))
                + Vector3.Abs(Vector3.TransformNormal(thickness with { X = 0, Z = 0 }, toLocal))
                + Vector3.Abs(Vector3.TransformNormal(thickness with { X = 0, Y = 0 }, toLocal));

        // Avoid a division by zero if the ray is parallel to an axis. The added value is too small to change the result.
        const float Epsilon = 1e-9f;
        step += new Vector3(step.X == 0 ? Epsilon : 0, step.Y == 0 ? Epsilon : 0, step.Z == 0 ? Epsilon : 0);
        Vector3 t1 = (-half - start) / step, t2 = (half - start) / step;
        Vector3 entry = Vector3.Min(t1, t2), exit = Vector3.Max(t1, t2);
        fraction = MathF.Max(entry.X, MathF.Max(entry.Y, entry.Z));
        return fraction is > 0 and <= 1 && fraction <= MathF.Min(exit.X, MathF.Min(exit.Y, exit.Z));
    }

    internal override Vector3 NearestPoint(Vector3 point)
    {
        Vector3 local = Vector3.Transform(point, ToLocal) - centre;
        return transform.ToWorld(Vector3.Clamp(local, -size / 2, size / 2) + centre);
    }
}

public sealed class SphereCollider : Collider
{
    public float radius = 0.5f;

    internal override Vector3 HalfSize => new(radius);

    float WorldRadius => radius * Vector3.TransformNormal(Vector3.UnitX, transform.World).Length();

    internal override bool Intersects(Vector3 from, Vector3 direction, Vector3 thickness, out float fraction)
    {
        float totalRadius = WorldRadius + MathF.Max(thickness.X, MathF.Max(thickness.Y, thickness.Z));
        Vector3 toStart = from - WorldCentre;
        float a = direction.LengthSquared(), b = Vector3.Dot(toStart, direction), c = toStart.LengthSquared() - totalRadius * totalRadius;
        fraction = 0;
        float discriminant = b * b - a * c;
        if (a == 0 || c < 0 || discriminant < 0)
            return false;
        fraction = (-b - MathF.Sqrt(discriminant)) / a;
        return fraction is > 0 and <= 1;
    }

    internal override Vector3 NearestPoint(Vector3 point)
    {
        Vector3 direction = point - WorldCentre;
        float distance = direction.Length(), worldRadius = WorldRadius;
        return distance <= worldRadius ? point : WorldCentre + direction * (worldRadius / distance);
    }
}
