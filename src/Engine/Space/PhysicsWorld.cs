namespace Engine;

/// <summary>Result of a ray query: the collider, the point and its distance from the start.</summary>
public readonly record struct Hit(Collider collider, Vector3 point, float distance)
{
    public GameObject gameObject => collider.gameObject;
    public string tag => collider.gameObject.tag;
}

/// <summary>
/// Colliders, bodies, agents and spatial queries. Queries use the current position of each
/// object. They find solids and triggers, but never the collider in which a ray starts.
/// </summary>
public sealed class PhysicsWorld
{
    readonly ColliderGrid grid = new();
    readonly List<Collider> moved = [];
    readonly TriggerTracker triggerTracker;

    /// <summary>Result of the last query. The next one reuses this list.</summary>
    readonly List<Collider> found = [];

    internal readonly List<RigidBody> bodies = [];
    internal readonly List<Agent> agents = [];
    internal readonly List<Camera> cameras = [];

    public PhysicsWorld()
    {
        triggerTracker = new(this);
        Ground = new(this);
    }

    /// <summary>Where agents can walk.</summary>
    public NavigationGrid Ground { get; }

    internal IEnumerable<Collider> Colliders => grid.All;

    // ---- Queries ----

    /// <summary>The nearest collider that a ray hits.</summary>
    public bool Raycast(Vector3 from, Vector3 direction, float length, out Hit hit, int layers = Layers.All) =>
        BoxCast(from, Vector3.Zero, direction, length, out hit, layers);

    /// <summary>All colliders that a ray hits, nearest first. Equal distances are in the order of creation.</summary>
    public List<Hit> RaycastAll(Vector3 from, Vector3 direction, float length, int layers = Layers.All) =>
        BoxCastAll(from, Vector3.Zero, direction, length, layers);

    /// <summary>As <see cref="Raycast"/>, for a moving box of this half size.</summary>
    public bool BoxCast(Vector3 from, Vector3 halfSize, Vector3 direction, float length, out Hit hit, int layers = Layers.All)
    {
        UpdateGrid();
        Vector3 ray = RayVector(direction, length);
        Collider? nearest = grid.First(from, ray, halfSize, layers, out float fraction);
        hit = nearest == null ? default : new(nearest, from + ray * fraction, fraction * ray.Length());
        return nearest != null;
    }

    public List<Hit> BoxCastAll(Vector3 from, Vector3 halfSize, Vector3 direction, float length, int layers = Layers.All)
    {
        Vector3 ray = RayVector(direction, length);
        var hits = new List<Hit>();
        foreach (Collider collider in Candidates(from, ray, halfSize))
            if (Layers.Has(layers, collider.gameObject.layer) && collider.Intersects(from, ray, halfSize, out float fraction))
                hits.Add(new(collider, from + ray * fraction, fraction * ray.Length()));
        hits.Sort((a, b) => a.distance != b.distance ? a.distance.CompareTo(b.distance) : a.collider.serial.CompareTo(b.collider.serial));
        return hits;
    }

    /// <summary>All colliders that a sphere touches, including those around its centre. The collider with the nearest centre is the first.</summary>
    public List<Collider> OverlapSphere(Vector3 centre, float radius, int layers = Layers.All)
    {
        var touched = new List<Collider>();
        foreach (Collider collider in Candidates(centre, Vector3.Zero, new(radius)))
            if (Layers.Has(layers, collider.gameObject.layer) && collider.Touches(centre, radius))
                touched.Add(collider);
        return touched.OrderBy(collider => Vector3.DistanceSquared(collider.WorldCentre, centre)).ThenBy(collider => collider.serial).ToList();
    }

    /// <summary>The height of the ground under (or over) a point; false where there is none.</summary>
    public bool GroundHeight(Vector3 point, out float height, int layers = 1 << Layers.Ground)
    {
        const float FromHeight = 100, Depth = 200;
        bool found = Raycast(point with { Y = FromHeight }, -Vector3.UnitY, Depth, out Hit hit, layers);
        height = found ? hit.point.Y : point.Y;
        return found;
    }

    static Vector3 RayVector(Vector3 direction, float length) =>
        direction == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(direction) * Math.Min(length, 10000);

    List<Collider> Candidates(Vector3 from, Vector3 ray, Vector3 thickness)
    {
        UpdateGrid();
        found.Clear();
        grid.Along(from, ray, thickness, found);
        return found;
    }

    // ---- Frame update ----

    internal void Step(float seconds)
    {
        foreach (Agent agent in agents.ToArray())
            agent.Walk(seconds);
        foreach (RigidBody body in bodies.ToArray())
            body.Fall(seconds, triggerTracker.Update);
        triggerTracker.Update();
    }

    internal void Add(Collider collider)
    {
        collider.transform.colliders.Add(collider);
        Moved(collider);
    }

    internal void Remove(Collider collider)
    {
        collider.transform.colliders.Remove(collider);
        moved.Remove(collider);
        collider.isWaitingForGridUpdate = false;
        grid.Remove(collider);
        triggerTracker.Forget(collider);
        Ground.isOutdated = true;
    }

    internal void Moved(Collider collider)
    {
        if (collider.isWaitingForGridUpdate)
            return;
        collider.isWaitingForGridUpdate = true;
        moved.Add(collider);
    }

    internal void UpdateGrid()
    {
        if (moved.Count == 0)
            return;
        foreach (Collider collider in moved)
        {
            collider.isWaitingForGridUpdate = false;
            collider.Update();
            grid.Put(collider);
            triggerTracker.MayHaveChanged(collider);
            if (collider is { blocksAgents: true, isTrigger: false })
                Ground.isOutdated = true;
        }
        moved.Clear();
    }

    internal List<Collider> Near(Collider collider)
    {
        found.Clear();
        grid.Within(collider.min, collider.max, found);
        return found;
    }
}
