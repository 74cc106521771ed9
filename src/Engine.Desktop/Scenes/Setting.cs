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

    /// <summary>The vertex at its place in the world.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // a place has a million of them, and there is no time for warming up
    public Vertex Placed(Vertex vertex)
    {
        if (Place.IsIdentity)
            return vertex;
        Vector3 tint = Tint / 255;
        vertex.Tint = Colours.Solid(tint * new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B), vertex.Tint.A / 255f);
        vertex.Place = Vector3.Transform(vertex.Place, Place);
        vertex.Normal = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Normal.Way, Place)), vertex.Normal.W / (float)sbyte.MaxValue);
        vertex.Tangent = new(Vector3.Normalize(Vector3.TransformNormal(vertex.Tangent.Way, Place)), vertex.Tangent.W / (float)sbyte.MaxValue);
        return vertex;
    }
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
    PlaceStudy? study;

    /// <param name="name">Under which the light is kept: another place, another name. Without a name it is not.</param>
    /// <param name="isSeen">Otherwise nothing goes to the graphics card, and it takes only half of the cores.</param>
    public Setting(string name, List<StillPart> parts, List<Light> lamps, Atmosphere air, DungeonMap map, bool isSeen = true)
    {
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
        PlaceLight? known = PlaceLight.Find(name, count, map, air);
        Light = known?.InAir ?? new(map, air);
        if (known == null && count > 0)
            (study, Darkness) = (PlaceStudy.Begin(name, ordered, count, lamps, air, map, isForLater: !isSeen), 1);
        if (isSeen)
            Upload(ordered, count, known?.OnThings);

        int GroupOf(StillPart part)
        {
            var group = LooksOf(part);
            if (!groups.TryGetValue(group, out int number))
                groups[group] = number = groups.Count;
            return number;
        }
    }

    readonly Dictionary<(Surface, bool, bool, float, float), int> groups = [];

    static (Surface, bool, bool, float, float) LooksOf(StillPart part) => (part.Surface, part.IsUnseen, part.IsTwoSided, part.VisibleFrom, part.VisibleTo);

    /// <summary>One portion after the other: all vertices of a large place at once would need much memory.</summary>
    void Upload(StillPart[] parts, int total, FallingLight[]? known)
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
                    mine[vertex] = part.Placed(part.Mesh.Vertices[vertex]);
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

    /// <summary>Takes over the light as soon as it is known. Then the place comes out of the dark.</summary>
    public void Step(float seconds)
    {
        const float FadeSeconds = 0.5f;
        if (study == null)
            Darkness = Math.Max(0, Darkness - seconds / FadeSeconds);
        else if (study.IsDone)
            TakeLight();
    }

    /// <summary>1 until the light is known, then less and less.</summary>
    public float Darkness { get; private set; }

    /// <summary>How much of the light is known.</summary>
    public float Progress => study == null ? 1 : study.Progress * 0.99f;

    public bool IsLit => study == null;

    /// <summary>For pictures that must not depend on how fast the machine is.</summary>
    public void WaitForLight()
    {
        if (study != null)
            TakeLight();
        Darkness = 0;
    }

    void TakeLight()
    {
        PlaceLight light = study!.Light;
        study = null;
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
