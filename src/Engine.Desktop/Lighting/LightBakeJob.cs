namespace Engine.Desktop;

/// <summary>
/// Bakes the light of a level in the background. This needs much memory, so levels are baked one after the other, but those that the player waits
/// for come first. Returning to a level finds the work that is still running.
/// </summary>
sealed class LightBakeJob
{
    static readonly Dictionary<(string name, int vertices), LightBakeJob> running = [];

    readonly Task<BakedLight> work;
    LightBaker? baker;
    volatile bool isLowPriority;

    /// <param name="name">Name in the disk cache.</param>
    /// <param name="isLowPriority">True while the light isn't needed yet. Another call for the same level with false makes it urgent.</param>
    public static LightBakeJob Begin(string name, StaticPart[] parts, int vertices, List<Light> lamps, Atmosphere air, DungeonMap map, bool isLowPriority)
    {
        lock (running)
        {
            if (name == "" || !running.TryGetValue((name, vertices), out LightBakeJob? job))
                running[(name, vertices)] = job = new(name, parts, vertices, lamps, air, map, isLowPriority);
            job.isLowPriority &= isLowPriority;
            UpdatePriorities();
            return job;
        }
    }

    LightBakeJob(string name, StaticPart[] parts, int vertices, List<Light> lamps, Atmosphere air, DungeonMap map, bool isLowPriority)
    {
        this.isLowPriority = isLowPriority;
        Task before = Task.WhenAll(running.Values.Where(other => isLowPriority || !other.isLowPriority).Select(other => other.work));
        Task people = FigureCache.WorldMeshesInWork;   // figures are needed first, and also use much memory
        work = DedicatedThreads.Run(() =>
        {
            try
            {
                var (points, indices, casting) = CollectGeometry(parts, vertices);
                parts = [];   // the meshes can be freed
                before.Wait();
                people.Wait();
                DedicatedThreads.isLowPriority = () => this.isLowPriority;
                if (!isLowPriority)
                    Memory.ReleaseUnused(isThorough: true);   // building the level left much garbage, and the player can't move yet
                baker = new(points, indices, casting, lamps, air);
                var light = new BakedLight(baker.Run(), new(map, air));
                light.InAir.Fill(baker, map);
                light.Keep(name);
                return light;
            }
            catch (Exception error)   // use even light: loading must end, and the level must not be dark
            {
                Log.Error("The light of the level couldn't be computed", error);
                return BakedLight.Even(vertices, new(map, air));
            }
            finally
            {
                lock (running)
                {
                    running.Remove((name, vertices));
                    UpdatePriorities();
                }
            }
        });
    }

    static void UpdatePriorities() => DedicatedThreads.isUrgentWorkWaiting = running.Values.Any(job => !job.isLowPriority);

    static (LitVertex[] points, int[] indices, int casting) CollectGeometry(StaticPart[] parts, int vertices)
    {
        var points = new LitVertex[vertices];
        int casting = parts.Where(part => !part.IsFine).Sum(part => part.Mesh.Indices.Length), nextCasting = 0, nextOther = casting, next = 0;
        var indices = new int[parts.Sum(part => part.Mesh.Indices.Length)];
        foreach (StaticPart part in parts)
        {
            foreach (ushort corner in part.Mesh.Indices)
                indices[part.IsFine ? nextOther++ : nextCasting++] = next + corner;
            Vector3 surface = part.Surface.LinearColour / (SurfaceTexture.LightestTone * SurfaceTexture.LightestTone);
            foreach (Vertex vertex in part.Mesh.Vertices)
            {
                Vertex placed = part.Placed(vertex);
                Vector3 colour = new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B) / 255;
                points[next++] = new(placed.Position, placed.Normal, surface * colour * colour, part.Clearance);
            }
        }
        return (points, indices, casting);
    }

    /// <summary>From 0 to 1.</summary>
    public float Progress => baker?.Progress ?? 0;

    public bool IsDone => work.IsCompleted;

    /// <summary>Waits until the light is calculated.</summary>
    public BakedLight Light => work.GetAwaiter().GetResult();
}
