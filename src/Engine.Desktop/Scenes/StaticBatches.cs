using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A static part of a level, such as a wall, a tree or a table.</summary>
sealed record StaticPart(MeshData Mesh, Surface Surface, Matrix4x4 Place, Cell Cell)
{
    public Vector3 Tint { get; init; } = Vector3.One;

    /// <summary>True if it is also visible from behind.</summary>
    public bool IsTwoSided { get; init; }

    /// <summary>True for grass and other parts that are too fine to cast a shadow.</summary>
    public bool IsFine { get; init; }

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
    public Vertex Placed(Vertex vertex)
    {
        if (Place.IsIdentity)
            return vertex;
        Vector3 tint = Tint / 255;
        vertex.Tint = Colours.Solid(tint * new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B), vertex.Tint.A / 255f);
        vertex.Position = Vector3.Transform(vertex.Position, Place);
        vertex.Normal = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Normal.Direction, Place)), vertex.Normal.W / (float)sbyte.MaxValue);
        vertex.Tangent = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Tangent.Direction, Place)), vertex.Tangent.W / (float)sbyte.MaxValue);
        return vertex;
    }

    /// <summary>Returns one part for each level of detail.</summary>
    /// <param name="shapes">Levels of detail, see <see cref="LevelOfDetail"/>.</param>
    public IEnumerable<StaticPart> SeenAs(MeshData[] shapes)
    {
        const float BehindBeams = 0.2f;   // coarse walls have few vertices: a beam in front of one must not make the whole wall dark
        for (int i = 0, next; i < shapes.Length; i = next)
        {
            for (next = i + 1; next < shapes.Length && shapes[next] == shapes[i]; next++) { }
            if (shapes[i].Indices.Length > 0)
                yield return this with
                {
                    Mesh = shapes[i],
                    VisibleFrom = LevelOfDetail.Steps[i], VisibleTo = next < shapes.Length ? LevelOfDetail.Steps[next] : VisibleTo,
                    IsFine = i > 0 || IsFine,
                    Clearance = i > 0 ? Math.Max(Clearance, BehindBeams) : Clearance,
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
    public sealed record Piece(Surface Surface, Cell Cell, Vector3 Centre, float Radius,
        VertexBuffer Buffer, int FirstCorner, int CornerCount, StaticPart Example);

    sealed record Portion(VertexBuffer Buffer, int First, int Count);

    public readonly List<Piece> Pieces = [];
    public LightProbeGrid Light { get; private set; }

    readonly List<Portion> portions = [];
    LightBakeJob? bakeJob;

    /// <param name="name">Name of the light in the disk cache, unique for each level. If empty, the light isn't cached.</param>
    /// <param name="isSeen">If false, nothing is uploaded to the graphics card, and only half of the cores are used.</param>
    public StaticBatches(string name, List<StaticPart> parts, List<Light> lamps, Atmosphere air, DungeonMap map, bool isSeen = true)
    {
        int count = parts.Sum(part => part.Mesh.Vertices.Length);
        Task<BakedLight?> kept = DedicatedThreads.Run(() => BakedLight.Find(name, count, map, air));
        // Sorted by surface, then by cell.
        StaticPart[] ordered = [.. parts.Select((part, index) => (part, index))
            .OrderBy(entry => GroupOf(entry.part))
            .ThenBy(entry => entry.part.Cell.row).ThenBy(entry => entry.part.Cell.column).ThenBy(entry => entry.index)
            .Select(entry => entry.part)];
        foreach (Surface surface in parts.Select(part => part.Surface).Distinct())
            if (isSeen)
                surface.SurfaceTexture.Begin();
            else
                surface.SurfaceTexture.PaintAhead();
        BakedLight? known = kept.GetAwaiter().GetResult();
        Light = known?.InAir ?? new(map, air);
        if (known == null && count > 0)
            (bakeJob, Darkness) = (LightBakeJob.Begin(name, ordered, count, lamps, air, map, isLowPriority: !isSeen), 1);
        if (isSeen)
            Upload(ordered, known?.OnThings ?? new VertexLight[count]);

        int GroupOf(StaticPart part)
        {
            var group = LooksOf(part);
            if (!groups.TryGetValue(group, out int number))
                groups[group] = number = groups.Count;
            return number;
        }
    }

    readonly Dictionary<(Surface, bool, bool, bool, float, float), int> groups = [];

    static (Surface, bool, bool, bool, float, float) LooksOf(StaticPart part) =>
        (part.Surface, part.IsShadowOnly, part.IsTwoSided, part.IsOutside, part.VisibleFrom, part.VisibleTo);

    /// <summary>
    /// Uploads the geometry in portions. The next ones are prepared in the background; preparing all at once would need much memory.
    /// </summary>
    void Upload(StaticPart[] parts, VertexLight[] light)
    {
        int most = Math.Min(light.Length, ushort.MaxValue);
        ReadyPortion[] buffers = [new(most), new(most), new(most)];
        var inWork = new Queue<Task<ReadyPortion>>();
        for (int first = 0, firstVertex = 0, begun = 0; first < parts.Length || inWork.Count > 0;)
            if (first < parts.Length && inWork.Count < buffers.Length)
            {
                int start = first, count = 0;
                while (first < parts.Length && count + parts[first].Mesh.Vertices.Length <= ushort.MaxValue)
                    count += parts[first++].Mesh.Vertices.Length;
                var (next, end) = (buffers[begun++ % buffers.Length], first);
                inWork.Enqueue(DedicatedThreads.Run(() => next.Fill(parts.AsSpan(start..end))));
            }
            else
            {
                ReadyPortion ready = inWork.Dequeue().GetAwaiter().GetResult();
                var buffer = new VertexBuffer(ready.Vertices, ready.Indices, light.AsSpan(firstVertex, ready.Vertices.Length));
                portions.Add(new(buffer, firstVertex, ready.Vertices.Length));
                Pieces.AddRange(ready.Pieces.Select(piece => piece(buffer)));
                firstVertex += ready.Vertices.Length;
            }
    }

    /// <summary>Data for one buffer. A few instances are reused for the whole level.</summary>
    sealed class ReadyPortion(int most)
    {
        readonly Vertex[] vertices = new Vertex[most];
        readonly List<ushort> indices = [];
        int count;

        public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, count);
        public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(indices);
        public readonly List<Func<VertexBuffer, Piece>> Pieces = [];

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public ReadyPortion Fill(ReadOnlySpan<StaticPart> parts)
        {
            count = 0;
            indices.Clear();
            Pieces.Clear();
            for (int next = 0; next < parts.Length;)
            {
                StaticPart example = parts[next] with { Mesh = MeshData.None };   // without the mesh, so that it can be freed
                int firstVertex = count, firstIndex = indices.Count;
                for (; next < parts.Length && BelongTogether(example, parts[next]); next++)
                {
                    MeshData mesh = parts[next].Mesh;
                    foreach (ushort corner in mesh.Indices)
                        indices.Add((ushort)(corner + count));
                    foreach (Vertex vertex in mesh.Vertices)
                        vertices[count++] = parts[next].Placed(vertex);
                }
                var (centre, radius) = MeshData.Around(Vertices[firstVertex..]);
                int indexCount = indices.Count - firstIndex;
                if (!example.IsShadowOnly)
                    Pieces.Add(buffer => new(example.Surface, example.Cell, centre, radius, buffer, firstIndex, indexCount, example));
            }
            return this;
        }
    }

    static bool BelongTogether(StaticPart a, StaticPart b) => a.Cell == b.Cell && LooksOf(a) == LooksOf(b);

    // ---- Light ----

    /// <summary>Uses the baked light as soon as it is ready, and then fades the level in.</summary>
    public void Step(float seconds)
    {
        const float FadeSeconds = 0.5f;
        if (bakeJob == null)
            Darkness = Math.Max(0, Darkness - seconds / FadeSeconds);
        else if (bakeJob.IsDone)
        {
            TakeLight();
            Memory.ReleaseUnused(isThorough: true);   // frees the memory of the light baking before the first frame is drawn
        }
    }

    /// <summary>1 until the light is ready, then falls to 0.</summary>
    public float Darkness { get; private set; }

    /// <summary>Progress of the light baking, from 0 to 1.</summary>
    public float Progress => bakeJob == null ? 1 : bakeJob.Progress * 0.99f;

    public bool IsLit => bakeJob == null;

    /// <summary>Waits for the baked light and skips the fade. For pictures that must not depend on the speed of the computer.</summary>
    public void WaitForLight()
    {
        if (bakeJob != null)
            TakeLight();
        Darkness = 0;
    }

    void TakeLight()
    {
        BakedLight light = bakeJob!.Light;
        bakeJob = null;
        Light = light.InAir;
        foreach (var (buffer, first, count) in portions)
            buffer.Update(light.OnThings.AsSpan(first, count));
    }

    public void Dispose()
    {
        foreach (Portion portion in portions)
            portion.Buffer.Dispose();
    }
}
