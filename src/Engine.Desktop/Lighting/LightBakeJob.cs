namespace Engine.Desktop;

/// <summary>
/// Bakes the light of a level in the background. This needs much memory, so levels are baked one after the other, but those that the player waits
/// for come first. A level that is already being baked isn't baked twice.
/// </summary>
sealed class LightBakeJob
{
    static readonly Dictionary<(string name, int vertexCount), LightBakeJob> running = [];

    readonly Task<BakedLight> work;
    LightBaker? baker;
    volatile bool isLowPriority;

    /// <param name="name">Name in the disk cache.</param>
    /// <param name="isLowPriority">True while the light isn't needed yet. Another call for the same level with false makes it urgent.</param>
    public static LightBakeJob Begin(string name, StaticPart[] parts, int vertexCount,
        List<Light> lamps, Atmosphere atmosphere, DungeonMap map, bool isLowPriority)
    {
        lock (running)
        {
            if (name == "" || !running.TryGetValue((name, vertexCount), out LightBakeJob? job))
                running[(name, vertexCount)] = job = new(name, parts, vertexCount, lamps, atmosphere, map, isLowPriority);
            job.isLowPriority &= isLowPriority;
            UpdatePriorities();
            return job;
        }
    }

    LightBakeJob(string name, StaticPart[] parts, int vertexCount, List<Light> lamps, Atmosphere atmosphere, DungeonMap map, bool isLowPriority)
    {
        this.isLowPriority = isLowPriority;
        Task earlierJobs = Task.WhenAll(running.Values.Where(other => isLowPriority || !other.isLowPriority).Select(other => other.work));
        Task figures = FigureCache.PendingWorldMeshes;   // figures are needed first, and also use much memory
        work = DedicatedThreads.Run(() =>
        {
            try
            {
                var (litVertices, indices, shadowIndexCount) = CollectGeometry(parts, vertexCount);
                parts = [];   // the meshes can be freed
                earlierJobs.Wait();
                figures.Wait();
                DedicatedThreads.isLowPriority = () => this.isLowPriority;
                if (!isLowPriority)
                    Memory.ReleaseUnused(isThorough: true);   // building the level left much garbage, and the player can't move yet
                baker = new(litVertices, indices, shadowIndexCount, lamps, atmosphere);
                var light = new BakedLight(baker.Run(), new(map, atmosphere));
                light.LightProbes.Fill(baker, map);
                light.Save(name);
                return light;
            }
            catch (Exception error)   // use even light: loading must end, and the level must not be dark
            {
                Log.Error("The light of the level couldn't be computed", error);
                return BakedLight.Uniform(vertexCount, new(map, atmosphere));
            }
            finally
            {
                lock (running)
                {
                    running.Remove((name, vertexCount));
                    UpdatePriorities();
                }
            }
        });
    }

    static void UpdatePriorities() => DedicatedThreads.isUrgentWorkWaiting = running.Values.Any(job => !job.isLowPriority);

    static (LitVertex[] litVertices, int[] indices, int shadowIndexCount) CollectGeometry(StaticPart[] parts, int vertexCount)
    {
        var litVertices = new LitVertex[vertexCount];
        int shadowIndexCount = parts.Where(part => !part.CastsNoShadow).Sum(part => part.Mesh.Indices.Length);
        int nextShadowIndex = 0, nextOtherIndex = shadowIndexCount, nextVertex = 0;
        var indices = new int[parts.Sum(part => part.Mesh.Indices.Length)];
        foreach (StaticPart part in parts)
        {
            foreach (ushort index in part.Mesh.Indices)
                indices[part.CastsNoShadow ? nextOtherIndex++ : nextShadowIndex++] = nextVertex + index;
            Vector3 surfaceColour = part.Surface.LinearColour / (SurfaceTexture.LightestTone * SurfaceTexture.LightestTone);
            foreach (Vertex vertex in part.Mesh.Vertices)
            {
                Vertex worldVertex = part.ToWorldSpace(vertex);
                Vector3 colour = new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B) / 255;
                litVertices[nextVertex++] = new(worldVertex.Position, worldVertex.Normal, surfaceColour * colour * colour, part.Clearance);
            }
        }
        return (litVertices, indices, shadowIndexCount);
    }

    /// <summary>From 0 to 1.</summary>
    public float Progress => baker?.Progress ?? 0;

    public bool IsDone => work.IsCompleted;

    /// <summary>Waits until the light is calculated.</summary>
    public BakedLight Light => work.GetAwaiter().GetResult();
}
