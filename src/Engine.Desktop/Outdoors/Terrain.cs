namespace Engine.Desktop;

/// <summary>Outdoor ground: hills, worn paths, and the plants on it. Each cell has its own mesh.</summary>
sealed class Terrain(Func<float, float, float> heightAt, Func<float, float, float> pathAt, OutdoorLook look)
{
    const float Half = Cell.Size / 2;
    const float GrassVisibleTo = 19, FineTo = 21;
    const int BladesInTuft = 5;

    /// <summary>Quads along a side of a cell.</summary>
    const int CoarseSquares = 4, FineSquares = 3 * CoarseSquares;

    public float HeightAt(float x, float z) => heightAt(x, z);

    public Vector3 Ground(float x, float z) => new(x, heightAt(x, z), z);

    /// <summary>Grass, which blends into earth on paths.</summary>
    /// <param name="isNear">True if the player can get close enough to see small bumps.</param>
    public IEnumerable<StaticPart> BuildGround(Cell cell, bool isNear) => !isNear ? [BuildGround(cell, CoarseSquares)] :
    [
        BuildGround(cell, FineSquares) with { VisibleTo = FineTo },
        BuildGround(cell, CoarseSquares) with { VisibleFrom = FineTo, IsFine = true },
    ];

    StaticPart BuildGround(Cell cell, int squares)
    {
        var ground = new MeshBuilder
        {
            Gloss = 0.5f,
            Blend = position => 2 * pathAt(position.X, position.Z) - 1,
            Shade = position => new(0.75f + 0.5f * Noise.Clouds(position.X * 0.17f + 70, position.Z * 0.17f + 70, 5)),
        };
        Vector3 centre = cell.Centre;
        ground.Sheet(squares, squares,
            (u, v) => Ground(centre.X + (2 * u - 1) * Half, centre.Z + (1 - 2 * v) * Half),
            (u, v) => new Vector2(centre.X + (2 * u - 1) * Half, centre.Z + (1 - 2 * v) * Half) / 5);
        MeshData built = ground.Build();
        StraightenEdges(built.Vertices, squares);
        return new(built, look.Ground, Matrix4x4.Identity, cell);
    }

    /// <summary>Aligns the border of the mesh with the coarse mesh, so that no gap shows next to a coarser cell.</summary>
    static void StraightenEdges(Vertex[] points, int squares)
    {
        int line = squares / CoarseSquares, row = squares + 1;
        foreach (var (corner, next) in ((int, int)[])[(0, 1), (0, row), (squares * row, 1), (squares, row)])
            for (int step = 0; step < squares; step++)
            {
                int from = corner + step / line * line * next;
                points[corner + step * next].Position.Y = float.Lerp(points[from].Position.Y,
                    points[from + line * next].Position.Y, step % line / (float)line);
            }
    }

    /// <summary>Grass, ferns and flowers, fewer of them on paths.</summary>
    public StaticPart BuildUndergrowth(Cell cell, int blades, int ferns, int flowers = 0)
    {
        var random = new Random(cell.column * 71 + cell.row * 13);
        var growth = new MeshBuilder { Gloss = 0.1f };
        for (int tuft = 0; tuft < blades / BladesInTuft; tuft++)
            AddTuft(growth, cell, random);
        for (int plant = 0; plant < ferns + flowers; plant++)
        {
            var (x, z) = Somewhere(cell, random);
            if (pathAt(x, z) > 0.15f)
                continue;
            Vector3 foot = Root(x, z);
            if (plant < ferns)
                Undergrowth.AddFern(growth, foot, random);
            else
                Undergrowth.AddFlower(growth, foot, random, Flowers[random.Next(Flowers.Length)]);
        }
        return new(growth.Build(), Surfaces.Plain, Matrix4x4.Identity, cell)
            { IsTwoSided = true, IsFine = true, Clearance = 0.35f, VisibleTo = GrassVisibleTo };
    }

    /// <summary>A tuft of grass with blades that lean apart. Grass is high and dark in some areas, short and light in others.</summary>
    void AddTuft(MeshBuilder growth, Cell cell, Random random)
    {
        var (x, z) = Somewhere(cell, random);
        float size = 0.35f + 1.1f * SmoothStep(0.25f, 0.7f, Noise.Clouds(x * 0.3f + 40, z * 0.3f + 40, 11)) * (0.5f + random.NextSingle());
        Vector3 colour = look.GrassColour * (1.15f - 0.2f * size);
        for (int blade = 0; blade < BladesInTuft; blade++)
        {
            float around = random.NextSingle() * Tau, aside = random.NextSingle() * 0.22f;
            Vector3 away = new Vector3(Cos(around), 0, Sin(around)) * aside;
            float path = pathAt(x + away.X, z + away.Z);
            if (random.NextSingle() > path * 1.6f)
                Undergrowth.AddGrass(growth, Root(x + away.X, z + away.Z), random, colour, size * (1 - path * 0.5f), lean: away * 0.9f);
        }
    }

    static (float x, float z) Somewhere(Cell cell, Random random) =>
        (cell.Centre.X + (random.NextSingle() * 2 - 1) * Half, cell.Centre.Z + (random.NextSingle() * 2 - 1) * Half);

    /// <summary>Point slightly below the ground, where a plant starts.</summary>
    Vector3 Root(float x, float z) => Ground(x, z) - new Vector3(0, 0.02f, 0);

    static readonly Vector3[] Flowers = [new(0.85f, 0.80f, 0.70f), new(0.80f, 0.55f, 0.15f), new(0.50f, 0.38f, 0.72f)];

    /// <summary>A fir. If it is near, a coarser mesh replaces it at a distance.</summary>
    public IEnumerable<StaticPart> BuildPine(float x, float z, float size, int seed, bool isNear)
    {
        Matrix4x4 transform = Matrix4x4.CreateRotationY(seed) * Matrix4x4.CreateTranslation(Ground(x, z));
        var cell = Cell.Under(new(x, 0, z));
        yield return Part(Surfaces.Bark, mesh => Pine.BuildTrunk(mesh, size)) with { VisibleTo = FineTo };
        if (isNear)
            yield return Part(Surfaces.Fir, mesh => Pine.BuildBranches(mesh, size, seed, tiers: 8, branches: 12)) with
                { IsTwoSided = true, Clearance = 0.3f, VisibleTo = FineTo };
        yield return Part(Surfaces.Fir, mesh => Pine.BuildBranches(mesh, size, seed, tiers: isNear ? 5 : 4, branches: isNear ? 6 : 5)) with
        {
            IsFine = isNear, Clearance = isNear ? 1 : 0.3f, VisibleFrom = isNear ? FineTo : 0,
        };

        StaticPart Part(Surface surface, Action<MeshBuilder> build)
        {
            var mesh = new MeshBuilder { Gloss = 0.15f };
            build(mesh);
            return new(mesh.Build(), surface, transform, cell);
        }
    }
}
