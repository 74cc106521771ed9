using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A static part of a level, such as a wall, a tree or a table.</summary>
sealed record StaticPart(MeshData Mesh, Surface Surface, Matrix4x4 Transform, Cell Cell)
{
    public Vector3 Tint { get; init; } = Vector3.One;

    /// <summary>True if it is also visible from behind.</summary>
    public bool IsTwoSided { get; init; }

    /// <summary>True for grass, which is too fine to cast a shadow, and for coarse levels of detail.</summary>
    public bool CastsNoShadow { get; init; }

    /// <summary>Distance within which nothing casts a shadow on it, such as leaves on other leaves.</summary>
    public float Clearance { get; init; }

    /// <summary>True if it only casts a shadow and isn't drawn.</summary>
    public bool IsShadowOnly { get; init; }

    /// <summary>True for the outside of a house, false for everything in its rooms.</summary>
    public bool IsOutside { get; init; }

    /// <summary>Distance in metres from which it isn't drawn, or from which a coarser level of detail replaces it.</summary>
    public float VisibleTo { get; init; } = float.PositiveInfinity;
    public float VisibleFrom { get; init; }

    /// <summary>Transforms a vertex of the mesh to world space.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // a level has a million vertices, so this must be fast from the first call
    public Vertex ToWorldSpace(Vertex vertex)
    {
        if (Transform.IsIdentity)
            return vertex;
        Vector3 tint = Tint / 255;
        vertex.Tint = Colours.ToColor(tint * new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B), vertex.Tint.A / 255f);
        vertex.Position = Vector3.Transform(vertex.Position, Transform);
        vertex.Normal = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Normal.Direction, Transform)), vertex.Normal.W / (float)sbyte.MaxValue);
        vertex.Tangent = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Tangent.Direction, Transform)),
            vertex.Tangent.W / (float)sbyte.MaxValue);
        return vertex;
    }

    /// <summary>Returns one part for each level of detail.</summary>
    /// <param name="lodMeshes">Levels of detail, see <see cref="LevelOfDetail"/>.</param>
    public IEnumerable<StaticPart> WithLevelsOfDetail(MeshData[] lodMeshes)
    {
        const float BeamClearance = 0.2f;   // coarse walls have few vertices: a beam in front of one must not make the whole wall dark
        for (int i = 0, next; i < lodMeshes.Length; i = next)
        {
            for (next = i + 1; next < lodMeshes.Length && lodMeshes[next] == lodMeshes[i]; next++) { }
            if (lodMeshes[i].Indices.Length > 0)
                yield return this with
                {
                    Mesh = lodMeshes[i],
                    VisibleFrom = LevelOfDetail.Distances[i], VisibleTo = next < lodMeshes.Length ? LevelOfDetail.Distances[next] : VisibleTo,
                    CastsNoShadow = i > 0 || CastsNoShadow,
                    Clearance = i > 0 ? Math.Max(Clearance, BeamClearance) : Clearance,
                };
        }
    }
}

/// <summary>
/// The static geometry of a level in a few large buffers, sorted by surface and then by cell. Its light is baked in the background when the level
/// is first visited, and cached on disk.
/// </summary>
sealed class StaticBatches : IDisposable
{
    /// <summary>The part of a buffer with everything in one cell that has the same surface.</summary>
    public sealed record Batch(Surface Surface, Cell Cell, Vector3 Centre, float Radius,
        VertexBuffer Buffer, int FirstIndex, int IndexCount, StaticPart Settings);

    sealed record BufferRange(VertexBuffer Buffer, int FirstVertex, int VertexCount);

    public readonly List<Batch> Batches = [];
    public LightProbeGrid LightProbes { get; private set; }

    readonly List<BufferRange> bufferRanges = [];
    LightBakeJob? bakeJob;

    /// <param name="name">Name of the light in the disk cache, unique for each level. If empty, the light isn't cached.</param>
    /// <param name="isVisible">If false, nothing is uploaded to the graphics card, and only half of the cores are used.</param>
    public StaticBatches(string name, List<StaticPart> parts, List<Light> lamps, Atmosphere atmosphere, DungeonMap map, bool isVisible = true)
    {
        int count = parts.Sum(part => part.Mesh.Vertices.Length);
        Task<BakedLight?> cachedLight = DedicatedThreads.Run(() => BakedLight.Find(name, count, map, atmosphere));
        // Sorted by surface, then by cell.
        StaticPart[] ordered = [.. parts.Select((part, index) => (part, index))
            .OrderBy(entry => GroupOf(entry.part))
            .ThenBy(entry => entry.part.Cell.row).ThenBy(entry => entry.part.Cell.column).ThenBy(entry => entry.index)
            .Select(entry => entry.part)];
        foreach (Surface surface in parts.Select(part => part.Surface).Distinct())
            if (isVisible)
                surface.SurfaceTexture.BeginLoading();
            else
                surface.SurfaceTexture.PaintAhead();
        BakedLight? bakedLight = cachedLight.GetAwaiter().GetResult();
        LightProbes = bakedLight?.LightProbes ?? new(map, atmosphere);
        if (bakedLight == null && count > 0)
            (bakeJob, Darkness) = (LightBakeJob.Begin(name, ordered, count, lamps, atmosphere, map, isLowPriority: !isVisible), 1);
        if (isVisible)
            Upload(ordered, bakedLight?.VertexLights ?? new VertexLight[count]);

        int GroupOf(StaticPart part)
        {
            var key = GroupKeyOf(part);
            if (!groupIndices.TryGetValue(key, out int index))
                groupIndices[key] = index = groupIndices.Count;
            return index;
        }
    }

    readonly Dictionary<(Surface, bool, bool, bool, float, float), int> groupIndices = [];

    static (Surface, bool, bool, bool, float, float) GroupKeyOf(StaticPart part) =>
        (part.Surface, part.IsShadowOnly, part.IsTwoSided, part.IsOutside, part.VisibleFrom, part.VisibleTo);

    /// <summary>
    /// Uploads the geometry in portions. The next ones are prepared in the background; preparing all at once would need much memory.
    /// </summary>
    void Upload(StaticPart[] parts, VertexLight[] light)
    {
        int maxVertices = Math.Min(light.Length, ushort.MaxValue);
        BufferData[] buffers = [new(maxVertices), new(maxVertices), new(maxVertices)];
        var pending = new Queue<Task<BufferData>>();
        for (int first = 0, firstVertex = 0, startedCount = 0; first < parts.Length || pending.Count > 0;)
            if (first < parts.Length && pending.Count < buffers.Length)
            {
                int start = first, count = 0;
                while (first < parts.Length && count + parts[first].Mesh.Vertices.Length <= ushort.MaxValue)
                    count += parts[first++].Mesh.Vertices.Length;
                var (next, end) = (buffers[startedCount++ % buffers.Length], first);
                pending.Enqueue(DedicatedThreads.Run(() => next.Fill(parts.AsSpan(start..end))));
            }
            else
            {
                BufferData ready = pending.Dequeue().GetAwaiter().GetResult();
                var buffer = new VertexBuffer(ready.Vertices, ready.Indices, light.AsSpan(firstVertex, ready.Vertices.Length));
                bufferRanges.Add(new(buffer, firstVertex, ready.Vertices.Length));
                Batches.AddRange(ready.Batches.Select(batch => batch(buffer)));
                firstVertex += ready.Vertices.Length;
            }
    }

    /// <summary>Data for one buffer. A few instances are reused for the whole level.</summary>
    sealed class BufferData(int maxVertices)
    {
        readonly Vertex[] vertices = new Vertex[maxVertices];
        readonly List<ushort> indices = [];
        int count;

        public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, count);
        public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(indices);
        public readonly List<Func<VertexBuffer, Batch>> Batches = [];

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public BufferData Fill(ReadOnlySpan<StaticPart> parts)
        {
            count = 0;
            indices.Clear();
            Batches.Clear();
            for (int next = 0; next < parts.Length;)
            {
                StaticPart example = parts[next] with { Mesh = MeshData.None };   // without the mesh, so that it can be freed
                int firstVertex = count, firstIndex = indices.Count;
                for (; next < parts.Length && BelongTogether(example, parts[next]); next++)
                {
                    MeshData mesh = parts[next].Mesh;
                    foreach (ushort index in mesh.Indices)
                        indices.Add((ushort)(index + count));
                    foreach (Vertex vertex in mesh.Vertices)
                        vertices[count++] = parts[next].ToWorldSpace(vertex);
                }
                var (centre, radius) = MeshData.BoundingSphere(Vertices[firstVertex..]);
                int indexCount = indices.Count - firstIndex;
                if (!example.IsShadowOnly)
                    Batches.Add(buffer => new(example.Surface, example.Cell, centre, radius, buffer, firstIndex, indexCount, example));
            }
            return this;
        }
    }

    static bool BelongTogether(StaticPart a, StaticPart b) => a.Cell == b.Cell && GroupKeyOf(a) == GroupKeyOf(b);

    // ---- Light ----

    /// <summary>Uses the baked light as soon as it is ready, and then fades the level in.</summary>
    public void Step(float seconds)
    {
        const float FadeSeconds = 0.5f;
        if (bakeJob == null)
            Darkness = Math.Max(0, Darkness - seconds / FadeSeconds);
        else if (bakeJob.IsDone)
        {
            ApplyBakedLight();
            Memory.ReleaseUnused(isThorough: true);   // frees the memory of the light baking before the first frame is drawn
        }
    }

    /// <summary>1 until the light is ready, then falls to 0.</summary>
    public float Darkness { get; private set; }

    /// <summary>Starts dark, even if the light is ready.</summary>
    public void FadeIn() => Darkness = 1;

    /// <summary>Progress of the light baking, from 0 to 1.</summary>
    public float Progress => bakeJob == null ? 1 : bakeJob.Progress * 0.99f;

    public bool IsLit => bakeJob == null;

    /// <summary>Waits for the baked light and skips the fade. For pictures that must not depend on the speed of the computer.</summary>
    public void WaitForLight()
    {
        if (bakeJob != null)
            ApplyBakedLight();
        Darkness = 0;
    }

    void ApplyBakedLight()
    {
        BakedLight light = bakeJob!.Light;
        bakeJob = null;
        LightProbes = light.LightProbes;
        foreach (var (buffer, first, count) in bufferRanges)
            buffer.Update(light.VertexLights.AsSpan(first, count));
    }

    public void Dispose()
    {
        foreach (BufferRange bufferRange in bufferRanges)
            bufferRange.Buffer.Dispose();
    }
}
