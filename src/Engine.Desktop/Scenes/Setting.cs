using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A part of a place that never moves: a wall, a tree, a table.</summary>
sealed record StillPart(MeshData Mesh, Surface Surface, Matrix4x4 Place, Cell Cell)
{
    public Vector3 Tint { get; init; } = Vector3.One;

    /// <summary>Seen from behind as well.</summary>
    public bool IsTwoSided { get; init; }

    /// <summary>Grass and the like: too fine for a shadow of its own.</summary>
    public bool IsFine { get; init; }

    /// <summary>What lies nearer than this throws no shadow on it: leaves among leaves, grass in grass.</summary>
    public float Clearance { get; init; }

    /// <summary>Only there for its shadow.</summary>
    public bool IsUnseen { get; init; }

    /// <summary>Small things end here; for large ones a coarser shape takes over at the same distance.</summary>
    public float VisibleTo { get; init; } = float.PositiveInfinity;
    public float VisibleFrom { get; init; }
}

/// <summary>
/// All that never moves in a place, in a few large buffers: one for each surface, with the cells one after the other. The light on it
/// is reckoned in the background when the place is seen for the first time, and kept.
/// </summary>
sealed class Setting : IDisposable
{
    /// <summary>What lies in one cell and has one surface.</summary>
    public sealed record Piece(Surface Surface, Cell Cell, Vector3 Middle, float Radius, VertexBuffer Buffer, int FirstCorner, int CornerCount, StillPart Example);

    sealed record Portion(VertexBuffer Buffer, int First, int Count);

    public readonly List<Piece> Pieces = [];
    public LightGrid Light { get; private set; }

    readonly List<Portion> portions = [];
    readonly string name;
    Task<(FallingLight[] light, LightGrid grid)>? study;

    /// <param name="name">Under which the light is kept: another place, another name. Without a name it is not.</param>
    /// <param name="isSeen">Otherwise nothing goes to the graphics card, and it takes only half of the cores.</param>
    public Setting(string name, List<StillPart> parts, List<Light> lamps, Atmosphere air, DungeonMap map, bool isSeen = true)
    {
        this.name = name;
        // All of one surface lies together, and in it all of one cell.
        StillPart[] ordered = [.. parts.Select((part, index) => (part, index))
            .OrderBy(entry => GroupOf(entry.part)).ThenBy(entry => entry.part.Cell.row).ThenBy(entry => entry.part.Cell.column).ThenBy(entry => entry.index)
            .Select(entry => entry.part)];
        foreach (Surface surface in parts.Select(part => part.Surface).Distinct())
            if (isSeen)
                surface.Relief.Begin();
            else
                surface.Relief.PaintAhead();
        int count = ordered.Sum(part => part.Mesh.Vertices.Length);
        Light = new(map, air);
        FallingLight[]? known = null;
        if (ReadKept(count, map, air) is { } kept)
            (known, Light) = kept;
        else if (count > 0)
            study = BeginStudy(ordered, count, lamps, air, map, isUrgent: isSeen);
        if (isSeen)
            Upload(ordered, count, known, new(lamps, air, map));

        int GroupOf(StillPart part)
        {
            var group = LooksOf(part);
            if (!groups.TryGetValue(group, out int number))
                groups[group] = number = groups.Count;
            return number;
        }
    }

    readonly Dictionary<(Surface, bool, bool, float, float), int> groups = [];

    /// <summary>
    /// Each needs all cores and much memory, so they come one after the other. Who leaves a place and returns finds the study that
    /// he started before.
    /// </summary>
    static readonly Dictionary<(string name, int vertices), Task<(FallingLight[] light, LightGrid grid)>> studies = [];

    static (Surface, bool, bool, float, float) LooksOf(StillPart part) => (part.Surface, part.IsUnseen, part.IsTwoSided, part.VisibleFrom, part.VisibleTo);

    /// <summary>The vertex at its place in the world.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // a place has a million of them, and there is no time for warming up
    static Vertex Placed(Vertex vertex, StillPart part)
    {
        if (part.Place.IsIdentity)
            return vertex;
        Vector3 tint = part.Tint / 255;
        vertex.Tint = Colours.Solid(tint * new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B), vertex.Tint.A / 255f);
        vertex.Place = Vector3.Transform(vertex.Place, part.Place);
        vertex.Normal = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Normal.Way, part.Place)), vertex.Normal.W / (float)sbyte.MaxValue);
        vertex.Tangent = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Tangent.Way, part.Place)), vertex.Tangent.W / (float)sbyte.MaxValue);
        return vertex;
    }

    /// <summary>One portion after the other: all vertices of a large place at once would need much memory.</summary>
    void Upload(StillPart[] parts, int total, FallingLight[]? known, RoughLight rough)
    {
        int most = Math.Min(total, ushort.MaxValue);
        var vertices = new Vertex[most];
        var light = new FallingLight[most];
        var starts = new int[parts.Length];   // within the portion
        for (int first = 0, firstVertex = 0; first < parts.Length;)
        {
            int end = first, count = 0;
            var corners = new List<ushort>();
            var pieces = new List<(int first, int end, int corner)>();
            while (end < parts.Length && count + parts[end].Mesh.Vertices.Length <= ushort.MaxValue)
            {
                StillPart part = parts[end];
                if (pieces.Count == 0 || !BelongTogether(parts[pieces[^1].first], part))
                    pieces.Add((end, end, corners.Count));
                foreach (ushort corner in part.Mesh.Corners)
                    corners.Add((ushort)(corner + count));
                starts[end] = count;
                count += part.Mesh.Vertices.Length;
                end++;
                pieces[^1] = pieces[^1] with { end = end };
            }
            known?.AsSpan(firstVertex, count).CopyTo(light);
            int start = first;
            OwnThreads.For(end - first, i =>
            {
                StillPart part = parts[start + i];
                Span<Vertex> mine = vertices.AsSpan(starts[start + i], part.Mesh.Vertices.Length);
                for (int vertex = 0; vertex < mine.Length; vertex++)
                    mine[vertex] = Placed(part.Mesh.Vertices[vertex], part);
                if (known == null)
                    rough.Fill(part.Cell, mine, light.AsSpan(starts[start + i]));
            });

            var buffer = new VertexBuffer(vertices.AsSpan(0, count), CollectionsMarshal.AsSpan(corners), light.AsSpan(0, count));
            portions.Add(new(buffer, firstVertex, count));
            for (int i = 0; i < pieces.Count; i++)
            {
                var (from, to, corner) = pieces[i];
                int nextCorner = i + 1 < pieces.Count ? pieces[i + 1].corner : corners.Count, lastVertex = to < end ? starts[to] : count;
                var (middle, radius) = MeshData.Around(vertices.AsSpan(starts[from], lastVertex - starts[from]));
                if (!parts[from].IsUnseen)
                    Pieces.Add(new(parts[from].Surface, parts[from].Cell, middle, radius, buffer, corner, nextCorner - corner, parts[from]));
            }
            (first, firstVertex) = (end, firstVertex + count);
        }
    }

    static bool BelongTogether(StillPart a, StillPart b) => a.Cell == b.Cell && LooksOf(a) == LooksOf(b);

    // ---- Light ----

    /// <param name="isUrgent">Otherwise it takes only half of the cores.</param>
    Task<(FallingLight[] light, LightGrid grid)> BeginStudy(StillPart[] parts, int count, List<Light> lamps, Atmosphere air, DungeonMap map, bool isUrgent)
    {
        var key = (name, count);
        lock (studies)
        {
            if (studies.TryGetValue(key, out var running) && name != "")
                return running;
            var (points, corners, casting) = WhatIsLit(parts, count);   // now, so that the shapes themselves may go
            Task before = Task.WhenAll(studies.Values).ContinueWith(_ => { });   // even if one of them failed
            return studies[key] = OwnThreads.Run(() =>
            {
                before.Wait();
                FigureShelf.WaitForAll();   // they are missed first, and need much memory, too
                OwnThreads.leavesRoom = !isUrgent;
                try
                {
                    var study = new LightStudy(points, corners, casting, lamps, air);
                    FallingLight[] light = study.Run();
                    var grid = new LightGrid(map, air);
                    grid.Fill(study, map);
                    if (name != "")
                        Keep(light, grid);
                    return (light, grid);
                }
                finally
                {
                    lock (studies)
                        studies.Remove(key);
                }
            });
        }
    }

    static (LitPoint[] points, int[] corners, int casting) WhatIsLit(StillPart[] parts, int count)
    {
        var points = new LitPoint[count];
        int casting = parts.Where(part => !part.IsFine).Sum(part => part.Mesh.Corners.Length), nextCasting = 0, nextOther = casting, next = 0;
        var corners = new int[parts.Sum(part => part.Mesh.Corners.Length)];
        foreach (StillPart part in parts)
        {
            foreach (ushort corner in part.Mesh.Corners)
                corners[part.IsFine ? nextOther++ : nextCasting++] = next + corner;
            Vector3 surface = part.Surface.Stuff / (Relief.LightestTone * Relief.LightestTone);
            foreach (Vertex vertex in part.Mesh.Vertices)
            {
                Vertex placed = Placed(vertex, part);
                Vector3 colour = new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B) / 255;
                points[next++] = new(placed.Place, placed.Normal, surface * colour * colour, part.Clearance);
            }
        }
        return (points, corners, casting);
    }

    /// <summary>Takes over the light as soon as it is known. True in the moment in which that happens.</summary>
    public bool Step()
    {
        if (study?.IsCompleted != true)
            return false;
        (FallingLight[] light, Light) = study.GetAwaiter().GetResult();
        study = null;
        foreach (var (buffer, first, count) in portions)
            buffer.Update(light.AsSpan(first, count));
        return true;
    }

    public bool IsLit => study == null;

    /// <summary>For pictures that must not depend on how fast the machine is.</summary>
    public void WaitForLight() => study?.Wait();

    void Keep(FallingLight[] light, LightGrid grid) => MadeFiles.Keep(name, unfinished =>
    {
        using FileStream file = File.Create(unfinished);
        file.Write(MemoryMarshal.AsBytes(light.AsSpan()));
        file.Write(grid.Bytes);
    });

    (FallingLight[], LightGrid)? ReadKept(int vertices, DungeonMap map, Atmosphere air)
    {
        if (name == "" || MadeFiles.Find(name) is not { } path)
            return null;
        using FileStream file = File.OpenRead(path);
        long lightBytes = (long)vertices * Marshal.SizeOf<FallingLight>();
        if (file.Length != lightBytes + Light.Bytes.Length)
            return null;
        var light = new FallingLight[vertices];
        var grid = new Vector3[Light.Bytes.Length / Marshal.SizeOf<Vector3>()];
        file.ReadExactly(MemoryMarshal.AsBytes(light.AsSpan()));
        file.ReadExactly(MemoryMarshal.AsBytes(grid.AsSpan()));
        return (light, new(map, air, grid));
    }

    public void Dispose()
    {
        foreach (Portion portion in portions)
            portion.Buffer.Dispose();
    }
}
