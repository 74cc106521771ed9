namespace Engine;

/// <summary>Moves its object along a path through the level, around obstacles.</summary>
public sealed class Agent : Component
{
    readonly List<Vector3> path = [];
    Vector3 goal;
    int nextCorner, groundVersion;

    public float speed = 3.5f;
    public float acceleration = 8;
    public float stoppingDistance;
    public float turnSpeed = 240;   // degrees a second
    public bool brakes = true;

    /// <summary>Pauses the movement without losing the path.</summary>
    public bool isStopped;

    public Vector3 velocity { get; private set; }
    public bool hasPath => nextCorner < path.Count;
    public bool isOnGround => Runtime.Current.Space.Ground.IsOnGround(transform.position);

    /// <summary>Distance to the end of the path; 0 without one.</summary>
    public float remainingDistance
    {
        get
        {
            float distance = 0;
            Vector3 previous = transform.position;
            for (int i = nextCorner; i < path.Count; previous = path[i++])
                distance += Vector3.Distance(previous with { Y = 0 }, path[i] with { Y = 0 });
            return distance;
        }
    }

    protected internal override void OnEnabled() => Runtime.Current.Space.agents.Add(this);
    protected internal override void OnDisabled() => Runtime.Current.Space.agents.Remove(this);

    /// <summary>Finds a path within this call. If the point can't be reached, the path leads to the nearest one that can.</summary>
    public bool SetDestination(Vector3 point)
    {
        goal = point;
        return UpdatePath();
    }

    public void ClearPath()
    {
        path.Clear();
        nextCorner = 0;
        velocity = Vector3.Zero;
    }

    bool UpdatePath()
    {
        nextCorner = 0;
        bool found = Runtime.Current.Space.Ground.FindPath(transform.position, goal, path);
        groundVersion = Runtime.Current.Space.Ground.version;
        return found;
    }

    internal void Walk(float seconds)
    {
        if (seconds == 0)
            return;
        if (isStopped || !hasPath)
        {
            velocity = Vector3.Zero;
            return;
        }

        NavigationGrid ground = Runtime.Current.Space.Ground;
        ground.Update();
        if (ground.version != groundVersion)
        {
            groundVersion = ground.version;
            if (!ground.IsStraightFree(transform.position, path[nextCorner]))
                UpdatePath();
        }

        float remaining = remainingDistance - stoppingDistance;
        if (remaining <= 0.01f)
        {
            ClearPath();
            return;
        }

        float targetSpeed = brakes ? Math.Min(speed, MathF.Sqrt(2 * acceleration * remaining) + 0.05f) : speed;
        float currentSpeed = Math.Min(targetSpeed, velocity.Length() + acceleration * seconds);
        Advance(Math.Min(currentSpeed * seconds, remaining));
        Turn(seconds);
        velocity = hasPath ? Vector3.Normalize(DirectionToCorner()) * currentSpeed : Vector3.Zero;
    }

    Vector3 DirectionToCorner()
    {
        Vector3 direction = path[nextCorner] - transform.position;
        direction.Y = 0;
        return direction == Vector3.Zero ? transform.forward : direction;
    }

    void Advance(float length)
    {
        while (hasPath)
        {
            Vector3 corner = path[nextCorner] with { Y = transform.position.Y };
            float distance = Vector3.Distance(transform.position, corner);
            if (distance > length)
            {
                transform.position += (corner - transform.position) * (length / distance);
                return;
            }
            transform.position = corner;
            length -= distance;
            nextCorner++;
        }
    }

    void Turn(float seconds)
    {
        if (!hasPath)
            return;
        float difference = Angles.Difference(transform.yaw, Angles.YawTowards(DirectionToCorner()));
        transform.yaw += Math.Clamp(difference, -turnSpeed * seconds, turnSpeed * seconds);
    }
}
