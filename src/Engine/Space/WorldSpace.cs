namespace Engine;

/// <summary>Result of a ray query: the volume, the point and its distance from the start.</summary>
public readonly record struct Hit(Volume volume, Vector3 point, float distance)
{
    public GameObject gameObject => volume.gameObject;
    public string tag => volume.gameObject.tag;
}

/// <summary>
/// Volumes, bodies, agents and spatial queries. Queries use the current position of each
/// object. They find solids and triggers, but never the volume in which a ray starts.
/// </summary>
public sealed class WorldSpace
{
    readonly VolumeGrid grid = new();
    readonly List<Volume> moved = [];
    readonly Overlaps overlaps;
    readonly List<Volume> found = [];
    internal readonly List<Body> bodies = [];
    internal readonly List<Agent> agents = [];
    internal readonly List<Camera> cameras = [];

    public WorldSpace()
    {
        overlaps = new(this);
        Ground = new(this);
    }

    /// <summary>Where agents can walk.</summary>
    public WalkGrid Ground { get; }

    internal IEnumerable<Volume> Volumes => grid.All;

    // ---- Queries ----

    /// <summary>The nearest volume that a ray hits.</summary>
    public bool Ray(Vector3 from, Vector3 direction, float length, out Hit hit, int layers = Layers.All) =>
        Box(from, Vector3.Zero, direction, length, out hit, layers);

    /// <summary>All volumes that a ray hits, nearest first. Equal distances are in the order of creation.</summary>
    public List<Hit> RayAll(Vector3 from, Vector3 direction, float length, int layers = Layers.All) =>
        BoxAll(from, Vector3.Zero, direction, length, layers);

    /// <summary>As <see cref="Ray"/>, for a moving box of this half size.</summary>
    public bool Box(Vector3 from, Vector3 halfSize, Vector3 direction, float length, out Hit hit, int layers = Layers.All)
    {
        UpdateGrid();
        Vector3 way = Way(direction, length);
        Volume? nearest = grid.First(from, way, halfSize, layers, out float share);
        hit = nearest == null ? default : new(nearest, from + way * share, share * length);
        return nearest != null;
    }

    public List<Hit> BoxAll(Vector3 from, Vector3 halfSize, Vector3 direction, float length, int layers = Layers.All)
    {
        Vector3 way = Way(direction, length);
        var hits = new List<Hit>();
        foreach (Volume volume in Candidates(from, way, halfSize))
            if (Layers.Has(layers, volume.gameObject.layer) && volume.Meets(from, way, halfSize, out float share))
                hits.Add(new(volume, from + way * share, share * length));
        hits.Sort((a, b) => a.distance != b.distance ? a.distance.CompareTo(b.distance) : a.volume.serial.CompareTo(b.volume.serial));
        return hits;
    }

    /// <summary>All volumes that a sphere touches, including those around its centre. The volume with the nearest centre is the first.</summary>
    public List<Volume> Sphere(Vector3 centre, float radius, int layers = Layers.All)
    {
        var touched = new List<Volume>();
        foreach (Volume volume in Candidates(centre, Vector3.Zero, new(radius)))
            if (Layers.Has(layers, volume.gameObject.layer) && volume.Touches(centre, radius))
                touched.Add(volume);
        return touched.OrderBy(volume => Vector3.DistanceSquared(volume.WorldCentre, centre)).ThenBy(volume => volume.serial).ToList();
    }

    /// <summary>The height of the ground under (or over) a point; false where there is none.</summary>
    public bool GroundHeight(Vector3 point, out float height, int layers = 1 << Layers.Ground)
    {
        const float FromHeight = 100, Depth = 200;
        bool found = Ray(point with { Y = FromHeight }, -Vector3.UnitY, Depth, out Hit hit, layers);
        height = found ? hit.point.Y : point.Y;
        return found;
    }

    static Vector3 Way(Vector3 direction, float length) =>
        direction == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(direction) * Math.Min(length, 10000);

    List<Volume> Candidates(Vector3 from, Vector3 way, Vector3 thickness)
    {
        UpdateGrid();
        found.Clear();
        grid.Along(from, way, thickness, found);
        return found;
    }

    // ---- Frame update ----

    internal void Step(float seconds)
    {
        foreach (Agent agent in agents.ToArray())
            agent.Walk(seconds);
        foreach (Body body in bodies.ToArray())
            body.Fall(seconds, overlaps.Update);
        overlaps.Update();
    }

    internal void Add(Volume volume)
    {
        volume.transform.volumes.Add(volume);
        Moved(volume);
    }

    internal void Remove(Volume volume)
    {
        volume.transform.volumes.Remove(volume);
        moved.Remove(volume);
        volume.isMoved = false;
        grid.Remove(volume);
        overlaps.Forget(volume);
        Ground.isOutdated = true;
    }

    internal void Moved(Volume volume)
    {
        if (volume.isMoved)
            return;
        volume.isMoved = true;
        moved.Add(volume);
    }

    internal void UpdateGrid()
    {
        if (moved.Count == 0)
            return;
        foreach (Volume volume in moved)
        {
            volume.isMoved = false;
            volume.Update();
            grid.Put(volume);
            overlaps.MayHaveChanged(volume);
            if (volume is { blocksAgents: true, isTrigger: false })
                Ground.isOutdated = true;
        }
        moved.Clear();
    }

    internal List<Volume> Near(Volume volume)
    {
        found.Clear();
        grid.Within(volume.low, volume.high, found);
        return found;
    }
}
