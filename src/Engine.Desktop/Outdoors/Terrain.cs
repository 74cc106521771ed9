namespace Engine.Desktop;

/// <summary>Outdoor ground: hills, worn paths, and the plants on it. Each cell has its own mesh.</summary>
/// <param name="heightAt">Height of the ground at x and z, in metres.</param>
/// <param name="pathAt">How worn the ground is at x and z: 0 for grass, 1 for bare earth.</param>
sealed class Terrain(Func<float, float, float> heightAt, Func<float, float, float> pathAt, OutdoorLook look)
{
    const float Half = Cell.Size / 2;
    const float GrassDistance = 19, FineDistance = 21;
    const int BladesInTuft = 5;

    /// <summary>Quads along a side of a cell.</summary>
    public const int CoarseQuadsPerSide = 4;
    const int FineQuadsPerSide = 3 * CoarseQuadsPerSide;

    public float HeightAt(float x, float z) => heightAt(x, z);

    public Vector3 GroundPoint(float x, float z) => new(x, heightAt(x, z), z);

    /// <summary>Grass, which blends into earth on paths.</summary>
    /// <param name="isNear">True if the player can get close enough to see small bumps.</param>
    public IEnumerable<StaticPart> BuildGround(Cell cell, bool isNear) => !isNear ? [BuildGround(cell, CoarseQuadsPerSide)] :
    [
        BuildGround(cell, FineQuadsPerSide) with { VisibleTo = FineDistance },
        BuildGround(cell, CoarseQuadsPerSide) with { VisibleFrom = FineDistance, CastsNoShadow = true },
    ];

    StaticPart BuildGround(Cell cell, int quadsPerSide)
    {
        var mesh = new MeshBuilder
        {
            Gloss = 0.5f,
            Blend = position => 2 * pathAt(position.X, position.Z) - 1,
            Shade = position => new(0.75f + 0.5f * Noise.Clouds(position.X * 0.17f + 70, position.Z * 0.17f + 70, 5)),
        };
        Vector3 centre = cell.DrawingCentre;
        mesh.Sheet(quadsPerSide, quadsPerSide,
            (u, v) => GroundPoint(centre.X + (2 * u - 1) * Half, centre.Z + (1 - 2 * v) * Half),
            (u, v) => new Vector2(centre.X + (2 * u - 1) * Half, centre.Z + (1 - 2 * v) * Half) / 5);
        MeshData meshData = mesh.Build();
        StraightenEdges(meshData.Vertices, quadsPerSide);
        return new(meshData, look.Ground, Matrix4x4.Identity, cell);
    }

    /// <summary>Aligns the border of the mesh with the coarse mesh, so that no gap shows next to a coarser cell.</summary>
    static void StraightenEdges(Vertex[] vertices, int quadsPerSide)
    {
        int quadsPerCoarseQuad = quadsPerSide / CoarseQuadsPerSide, row = quadsPerSide + 1;
        foreach (var (corner, stride) in ((int, int)[])[(0, 1), (0, row), (quadsPerSide * row, 1), (quadsPerSide, row)])
            for (int step = 0; step < quadsPerSide; step++)
            {
                int from = corner + step / quadsPerCoarseQuad * quadsPerCoarseQuad * stride;
                vertices[corner + step * stride].Position.Y = float.Lerp(vertices[from].Position.Y,
                    vertices[from + quadsPerCoarseQuad * stride].Position.Y, step % quadsPerCoarseQuad / (float)quadsPerCoarseQuad);
            }
    }

    /// <summary>Grass, ferns and flowers, fewer of them on paths.</summary>
    public StaticPart BuildUndergrowth(Cell cell, int blades, int ferns, int flowers = 0)
    {
        var random = new Random(cell.column * 71 + cell.row * 13);
        var mesh = new MeshBuilder { Gloss = 0.1f };
        for (int tuft = 0; tuft < blades / BladesInTuft; tuft++)
            AddTuft(mesh, cell, random);
        for (int plant = 0; plant < ferns + flowers; plant++)
        {
            var (x, z) = RandomPosition(cell, random);
            if (pathAt(x, z) > 0.15f)
                continue;
            Vector3 groundPoint = Root(x, z);
            if (plant < ferns)
                Undergrowth.AddFern(mesh, groundPoint, random);
            else
                Undergrowth.AddFlower(mesh, groundPoint, random, Flowers[random.Next(Flowers.Length)]);
        }
        return new(mesh.Build(), Surfaces.Plain, Matrix4x4.Identity, cell)
            { IsTwoSided = true, CastsNoShadow = true, Clearance = 0.35f, VisibleTo = GrassDistance };
    }

    /// <summary>A tuft of grass with blades that lean apart. Grass is high and dark in some areas, short and light in others.</summary>
    void AddTuft(MeshBuilder mesh, Cell cell, Random random)
    {
        var (x, z) = RandomPosition(cell, random);
        float size = 0.35f + 1.1f * SmoothStep(0.25f, 0.7f, Noise.Clouds(x * 0.3f + 40, z * 0.3f + 40, 11)) * (0.5f + random.NextSingle());
        Vector3 colour = look.GrassColour * (1.15f - 0.2f * size);
        for (int blade = 0; blade < BladesInTuft; blade++)
        {
            float angle = random.NextSingle() * Tau, distance = random.NextSingle() * 0.22f;
            Vector3 offset = new Vector3(Cos(angle), 0, Sin(angle)) * distance;
            float path = pathAt(x + offset.X, z + offset.Z);
            if (random.NextSingle() > path * 1.6f)
                Undergrowth.AddGrass(mesh, Root(x + offset.X, z + offset.Z), random, colour, size * (1 - path * 0.5f), tipOffset: offset * 0.9f);
        }
    }

    static (float x, float z) RandomPosition(Cell cell, Random random) =>
        (cell.DrawingCentre.X + (random.NextSingle() * 2 - 1) * Half, cell.DrawingCentre.Z + (random.NextSingle() * 2 - 1) * Half);

    /// <summary>Point slightly below the ground, where a plant starts.</summary>
    Vector3 Root(float x, float z) => GroundPoint(x, z) - new Vector3(0, 0.02f, 0);

    static readonly Vector3[] Flowers = [new(0.85f, 0.80f, 0.70f), new(0.80f, 0.55f, 0.15f), new(0.50f, 0.38f, 0.72f)];

    /// <summary>A fir. If it is near, a coarser mesh replaces it at a distance.</summary>
    /// <param name="hiddenTo">Height in metres up to which it is inside a rock. Branches below would stick out of the rock.</param>
    public IEnumerable<StaticPart> BuildFir(float x, float z, float size, int seed, bool isNear, float hiddenTo = 0)
    {
        Matrix4x4 transform = Matrix4x4.CreateRotationY(seed) * Matrix4x4.CreateTranslation(GroundPoint(x, z));
        var cell = Cell.AtDrawingPosition(new(x, 0, z));
        yield return Part(Surfaces.Bark, mesh => Fir.BuildTrunk(mesh, size)) with { VisibleTo = FineDistance };
        if (isNear)
            yield return Part(Surfaces.Fir, mesh => Fir.BuildBranches(mesh, size, seed, tiers: 8, branches: 12, hiddenTo)) with
                { IsTwoSided = true, Clearance = 0.3f, VisibleTo = FineDistance };
        yield return Part(Surfaces.Fir, mesh => Fir.BuildBranches(mesh, size, seed, tiers: isNear ? 5 : 4, branches: isNear ? 6 : 5, hiddenTo)) with
        {
            CastsNoShadow = isNear, Clearance = isNear ? 1 : 0.3f, VisibleFrom = isNear ? FineDistance : 0,
        };

        StaticPart Part(Surface surface, Action<MeshBuilder> build)
        {
            var mesh = new MeshBuilder { Gloss = 0.15f };
            build(mesh);
            return new(mesh.Build(), surface, transform, cell);
        }
    }
}
