namespace Engine;

/// <summary>A falling or thrown object. It bounces off solid colliders, comes to rest on them, and activates triggers on its way.</summary>
public sealed class RigidBody : Component
{
    const float Gravity = 9.81f;
    const float LongestStep = 0.2f;   // metres; longer movements are split, so that thin colliders aren't skipped
    const float Bounce = 0.25f;
    const float RestSpeed = 0.6f;

    /// <summary>Only code moves it.</summary>
    public bool isKinematic;
    public float radius = 0.25f;
    public Vector3 velocity;

    public bool isResting { get; private set; }

    /// <summary>Called with each object that it hits.</summary>
    public Action<GameObject>? touched;

    protected internal override void OnEnabled() => Runtime.Current.Space.bodies.Add(this);
    protected internal override void OnDisabled() => Runtime.Current.Space.bodies.Remove(this);

    /// <summary>Sets its velocity. From then on only gravity acts on it.</summary>
    public void Push(Vector3 newVelocity) => (velocity, isResting, isKinematic) = (newVelocity, false, false);

    internal void Fall(float seconds, Action updateTriggers)
    {
        if (isKinematic || isResting || seconds == 0)
            return;

        velocity -= new Vector3(0, Gravity * seconds, 0);
        float length = velocity.Length() * seconds;
        int steps = Math.Max(1, (int)MathF.Ceiling(length / LongestStep));
        for (int i = 0; i < steps && !isResting && !isRemoved; i++)
        {
            Move(seconds / steps);
            updateTriggers();
        }
    }

    void Move(float seconds)
    {
        Vector3 direction = velocity * seconds;
        float length = direction.Length();
        if (length < 1e-6f)
            return;   // no movement, for example at the top of a bounce
        if (FirstSolid(transform.position, direction / length, length + radius) is not { } hit)
        {
            transform.position += direction;
            return;
        }

        touched?.Invoke(hit.gameObject);
        Vector3 normal = NormalAt(hit);
        if (normal.Y > 0.5f && HangsOnWall(hit))
        {
            transform.position += direction;
            return;
        }
        transform.position += direction / length * Math.Max(0, hit.distance - radius);
        if (normal.Y > 0.5f)
            transform.position = transform.position with { Y = hit.point.Y + radius };   // after a flat impact it would otherwise be partly inside
        velocity -= normal * ((1 + Bounce) * Vector3.Dot(velocity, normal));
        velocity *= 0.8f;
        if (normal.Y > 0.5f && velocity.Length() < RestSpeed)
            (velocity, isResting) = (Vector3.Zero, true);
    }

    /// <summary>True for objects with air below them, such as levers and signs. Bodies fall through them instead of coming to rest there.</summary>
    static bool HangsOnWall(Hit support)
    {
        const float MaxDistance = 100, MinGap = 0.3f;
        if (support.gameObject.Get<RigidBody>() != null)
            return false;
        float underside = support.collider.Bounds.min.Y;
        foreach (Hit hitBelow in Runtime.Current.Space.RaycastAll(support.point, -Vector3.UnitY, MaxDistance))
            if (!hitBelow.collider.isTrigger && hitBelow.collider != support.collider)
                return hitBelow.point.Y < underside - MinGap;
        return false;
    }

    Hit? FirstSolid(Vector3 from, Vector3 direction, float length)
    {
        foreach (Hit hit in Runtime.Current.Space.RaycastAll(from, direction, length))
            if (!hit.collider.isTrigger && !hit.gameObject.IsBelow(gameObject))
                return hit;
        return null;
    }

    static Vector3 NormalAt(Hit hit)
    {
        const float SampleDistance = 0.01f;
        Vector3 normal = Vector3.Zero;
        foreach (Vector3 axis in (Vector3[])[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])
            foreach (int side in (int[])[-1, 1])
            {
                Vector3 sample = hit.point + axis * (side * SampleDistance);
                normal += axis * (side * Vector3.Distance(hit.collider.NearestPoint(sample), sample));
            }
        return normal == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(normal);
    }
}
