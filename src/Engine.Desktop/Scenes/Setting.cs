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

    /// <summary>The house round a room, not what is in it.</summary>
    public bool IsOutside { get; init; }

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

    /// <summary>The same part once for each distance.</summary>
    /// <param name="shapes">See <see cref="Afar"/>.</param>
    public IEnumerable<StillPart> SeenAs(MeshData[] shapes)
    {
        const float BehindBeams = 0.2f;   // few points of a coarse wall know their light: a beam that lies on them must not make all of it dark
        for (int i = 0, next; i < shapes.Length; i = next)
        {
            for (next = i + 1; next < shapes.Length && shapes[next] == shapes[i]; next++) { }
            if (shapes[i].Corners.Length > 0)
                yield return this with
                {
                    Mesh = shapes[i], VisibleFrom = Afar.Steps[i], VisibleTo = next < shapes.Length ? Afar.Steps[next] : VisibleTo, IsFine = i > 0 || IsFine,
                    Clearance = i > 0 ? Math.Max(Clearance, BehindBeams) : Clearance,
                };
        }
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
        int count = parts.Sum(part => part.Mesh.Vertices.Length);
        Task<PlaceLight?> kept = OwnThreads.Run(() => PlaceLight.Find(name, count, map, air));
        // All of one surface lies together, and in it all of one cell.
        StillPart[] ordered = [.. parts.Select((part, index) => (part, index))
            .OrderBy(entry => GroupOf(entry.part)).ThenBy(entry => entry.part.Cell.row).ThenBy(entry => entry.part.Cell.column).ThenBy(entry => entry.index)
            .Select(entry => entry.part)];
        foreach (Surface surface in parts.Select(part => part.Surface).Distinct())
            if (isSeen)
                surface.Relief.Begin();
            else
                surface.Relief.PaintAhead();
        PlaceLight? known = kept.GetAwaiter().GetResult();
        Light = known?.InAir ?? new(map, air);
        if (known == null && count > 0)
            (study, Darkness) = (PlaceStudy.Begin(name, ordered, count, lamps, air, map, isForLater: !isSeen), 1);
        if (isSeen)
            Upload(ordered, known?.OnThings ?? new FallingLight[count]);

        int GroupOf(StillPart part)
        {
            var group = LooksOf(part);
            if (!groups.TryGetValue(group, out int number))
                groups[group] = number = groups.Count;
            return number;
        }
    }

    readonly Dictionary<(Surface, bool, bool, bool, float, float), int> groups = [];

    static (Surface, bool, bool, bool, float, float) LooksOf(StillPart part) => (part.Surface, part.IsUnseen, part.IsTwoSided, part.IsOutside, part.VisibleFrom, part.VisibleTo);

    /// <summary>While one portion goes to the graphics card, the next are made ready. All at once would need much memory.</summary>
    void Upload(StillPart[] parts, FallingLight[] light)
    {
        int most = Math.Min(light.Length, ushort.MaxValue);
        ReadyPortion[] shelf = [new(most), new(most), new(most)];
        var inWork = new Queue<Task<ReadyPortion>>();
        for (int first = 0, firstVertex = 0, begun = 0; first < parts.Length || inWork.Count > 0;)
            if (first < parts.Length && inWork.Count < shelf.Length)
            {
                int start = first, count = 0;
                while (first < parts.Length && count + parts[first].Mesh.Vertices.Length <= ushort.MaxValue)
                    count += parts[first++].Mesh.Vertices.Length;
                var (next, end) = (shelf[begun++ % shelf.Length], first);
                inWork.Enqueue(OwnThreads.Run(() => next.Fill(parts.AsSpan(start..end))));
            }
            else
            {
                ReadyPortion ready = inWork.Dequeue().GetAwaiter().GetResult();
                var buffer = new VertexBuffer(ready.Vertices, ready.Corners, light.AsSpan(firstVertex, ready.Vertices.Length));
                portions.Add(new(buffer, firstVertex, ready.Vertices.Length));
                Pieces.AddRange(ready.Pieces.Select(piece => piece(buffer)));
                firstVertex += ready.Vertices.Length;
            }
    }

    /// <summary>What comes into one buffer. A few of them serve for the whole place.</summary>
    sealed class ReadyPortion(int most)
    {
        readonly Vertex[] vertices = new Vertex[most];
        readonly List<ushort> corners = [];
        int count;

        public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, count);
        public ReadOnlySpan<ushort> Corners => CollectionsMarshal.AsSpan(corners);
        public readonly List<Func<VertexBuffer, Piece>> Pieces = [];

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public ReadyPortion Fill(ReadOnlySpan<StillPart> parts)
        {
            count = 0;
            corners.Clear();
            Pieces.Clear();
            for (int next = 0; next < parts.Length;)
            {
                StillPart example = parts[next] with { Mesh = MeshData.None };   // the shape itself need not stay
                int firstVertex = count, firstCorner = corners.Count;
                for (; next < parts.Length && BelongTogether(example, parts[next]); next++)
                {
                    MeshData mesh = parts[next].Mesh;
                    foreach (ushort corner in mesh.Corners)
                        corners.Add((ushort)(corner + count));
                    foreach (Vertex vertex in mesh.Vertices)
                        vertices[count++] = parts[next].Placed(vertex);
                }
                var (middle, radius) = MeshData.Around(Vertices[firstVertex..]);
                int cornerCount = corners.Count - firstCorner;
                if (!example.IsUnseen)
                    Pieces.Add(buffer => new(example.Surface, example.Cell, middle, radius, buffer, firstCorner, cornerCount, example));
            }
            return this;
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
        {
            TakeLight();
            Memory.GiveBack(isThorough: true);   // what the study needed, before the first picture needs much
        }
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
