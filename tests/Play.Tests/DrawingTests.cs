using Engine.Desktop;

namespace Play.Tests;

/// <summary>Visibility, lighting and meshes of a level, calculated without a window.</summary>
public class DrawingTests
{
    static Random random;

    [SetUp]
    public void RepeatRandomNumbers() => random = new(3);

    static Vector3 RandomPoint(float size) => new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * size;

    [Test]
    public void RayHitsTheNearestTriangle()
    {
        LitVertex[] vertices = [.. Enumerable.Range(0, 400)
            .SelectMany(_ => RandomPoint(10) is var position ? (Vector3[])[position, position + RandomPoint(2), position + RandomPoint(2)] : [])
            .Select(position => new LitVertex(position, default, default, 0))];
        int[] indices = [.. Enumerable.Range(0, vertices.Length)];
        RayTracer[] singleTriangles = [.. indices.Chunk(3).Select(triangle => new RayTracer(vertices, triangle, 1))];
        var allTriangles = new RayTracer(vertices, indices, indices.Length / 3);
        int hits = 0;
        for (int i = 0; i < 500; i++)
        {
            Vector3 from = RandomPoint(10), direction = Vector3.Normalize(RandomPoint(2) - Vector3.One);
            float nearest = 30;
            int expected = -1;
            for (int triangle = 0; triangle < singleTriangles.Length; triangle++)
                if (singleTriangles[triangle].Find(from, direction, ref nearest, out _, out _) == 0)
                    expected = triangle;

            float length = 30;
            int found = allTriangles.Find(from, direction, ref length, out _, out _);
            Assert.That(found < 0 ? found : indices[found * 3] / 3, Is.EqualTo(expected));
            Assert.That(allTriangles.IsBlocked(from, direction, 30), Is.EqualTo(expected >= 0));
            hits += expected >= 0 ? 1 : 0;
        }
        Assert.That(hits, Is.GreaterThan(100));
    }

    [TestCase(60, 60, 60)]
    [TestCase(60, 59, 60)]
    [TestCase(60, 75, 75)]
    [TestCase(60, 119, 60)]   // two refreshes at 119.88 Hz
    [TestCase(60, 144, 72)]
    [TestCase(30, 144, 36)]
    public void FrameRateDividesTheRefreshRateEvenly(int wanted, int hertz, int frames) =>
        Assert.That(Window.SteadyFrameRate(wanted, hertz), Is.EqualTo(frames));

    /// <summary>If the lighting of a level fails, the level must still load, and must not be dark.</summary>
    [Test]
    public void FailedLightingIsReplacedByUniformLight()
    {
        var errors = new List<LogLine>();
        Log.Written += errors.Add;
        BakedLight light = LightBakeJob.Begin("", [], vertexCount: 3, lamps: null!, new Atmosphere(), new DungeonMap("#.#"),
            isLowPriority: false).Light;
        new Runtime().Step(0);
        Log.Written -= errors.Add;
        Assert.That(light.VertexLights.Select(light => light.Colour.Length()), Is.All.GreaterThan(0.01f));
        Assert.That(errors, Has.Count.EqualTo(1));
    }

    /// <summary>Lamps are often exactly above the corners of stones. No light may pass between them.</summary>
    [Test]
    public void WallOfTrianglesHasNoGaps()
    {
        const int StonesPerSide = 8;
        LitVertex[] vertices = [.. Enumerable.Range(0, (StonesPerSide + 1) * (StonesPerSide + 1))
            .Select(i => new LitVertex(new(i % (StonesPerSide + 1), i / (StonesPerSide + 1), 0), default, default, 0))];
        int[] indices = [.. from y in Enumerable.Range(0, StonesPerSide) from x in Enumerable.Range(0, StonesPerSide)
            let first = y * (StonesPerSide + 1) + x
            from corner in (int[])[first, first + 1, first + StonesPerSide + 2, first, first + StonesPerSide + 2, first + StonesPerSide + 1]
            select corner];
        var wall = new RayTracer(vertices, indices, indices.Length / 3);
        for (float x = 0; x < StonesPerSide; x += 0.5f)
            for (float y = 0; y < StonesPerSide; y += 0.5f)
                Assert.That(wall.IsBlocked(new(x, y, 2), -Vector3.UnitZ, 5), Is.True, $"at {x}, {y}");
    }

    /// <summary>A cell that is left out by mistake would be a black hole in the wall.</summary>
    [Test]
    public void EverythingInAFreeLineOfSightIsVisible()
    {
        var map = new DungeonMap("#########", "#...#...#", "#.#...#.#", "#.#.#.#.#", "#...#...#", "###.#.###", "#...|...#", "#########");
        var visibility = new CellVisibility();
        int hidden = 0;
        foreach (Cell cell in map.OpenCells())
            for (int view = 0; view < 40; view++)
            {
                Vector3 eye = cell.DrawingCentre + RandomPoint(5.8f) - new Vector3(2.9f);
                float yaw = random.NextSingle() * MathF.Tau, slope = 0.9f;
                Vector3 forward = new(MathF.Sin(yaw), 0, MathF.Cos(yaw)), right = new(forward.Z, 0, -forward.X);
                visibility.Update(map, eye, forward, slope, 0.5f, 100);
                for (float x = -slope; x <= slope; x += 0.05f)
                    for (Vector3 position = eye; map.IsOpen(Cell.AtDrawingPosition(position)); position += (forward + right * x) * 0.05f)
                        Assert.That(visibility.Sees(Cell.AtDrawingPosition(position)), Is.True, $"{Cell.AtDrawingPosition(position)} from {eye} towards {yaw}");
                hidden += map.OpenCells().Count(other => !visibility.Sees(other));
            }
        Assert.That(hidden, Is.GreaterThan(10_000), "Some cells must be hidden by walls.");
    }

    /// <summary>The camera (@) is at the left end of the row. Cells behind a thick wood aren't drawn, all others are.</summary>
    [TestCase("@#####.", 4, false, TestName = "Thin forest hides nothing")]
    [TestCase("@######.", 7, true, TestName = "Thick forest hides the cells behind it")]
    [TestCase("@######.", 5, false, TestName = "Thick forest doesn't hide its own trees")]
    [TestCase("@###  ###", 8, false, TestName = "Clearing doesn't count as forest")]
    [TestCase("@.......", 7, false, TestName = "Path hides nothing")]
    public void OnlyAThickWoodHidesWhatIsBehindIt(string row, int column, bool isHidden)
    {
        var outdoorOcclusion = new OutdoorOcclusion();
        outdoorOcclusion.Update(new DungeonMap(row, row, row), new Cell(0, 1).DrawingCentre + new Vector3(0, 1.7f, 0), ObstacleType.Firs);
        Assert.That(outdoorOcclusion.Hides(new(column, 1)), Is.EqualTo(isHidden));
        outdoorOcclusion.Update(new DungeonMap(row, row, row), new Cell(0, 1).DrawingCentre + new Vector3(0, 12, 0), ObstacleType.Firs);
        Assert.That(outdoorOcclusion.Hides(new(column, 1)), Is.False, "From above, nothing must be hidden.");
    }

    [TestCase("@#...", 4, false)]   // the next house can be visible past the first one
    [TestCase("@##..", 4, true)]
    public void TwoHousesHideAStreet(string row, int column, bool isHidden)
    {
        var outdoorOcclusion = new OutdoorOcclusion();
        outdoorOcclusion.Update(new DungeonMap(row, row, row), new Cell(0, 1).DrawingCentre + new Vector3(0, 1.7f, 0), ObstacleType.Houses);
        Assert.That(outdoorOcclusion.Hides(new(column, 1)), Is.EqualTo(isHidden));
    }

    /// <summary>Players must not see how an object changes its size or appears when they come closer.</summary>
    [TestCase("house", 0.5f)]
    [TestCase("barrel", 0.2f)]
    [TestCase("fruit stand", 0.2f)]   // many small parts that must keep their positions
    [TestCase("glass hedge side", 0.7f)]
    public void LowerDetailHasFewerVerticesButTheSameSize(string name, float maxFraction)
    {
        ModelBuilder model = ModelLibrary.Find(name, DungeonLooks.Crypt, 0)!;
        var meshes = LevelOfDetail.Distances.Select(step => model.Parts.Select(part => part.MeshFor(step)).ToArray()).ToArray();
        int Indices(MeshData[] parts) => parts.Sum(part => part.Indices.Length);
        Assert.That(Indices(meshes[2]), Is.LessThanOrEqualTo(Indices(meshes[1])));
        Assert.That(Indices(meshes[1]), Is.LessThan(Indices(meshes[0]) * maxFraction));
        for (int step = 1; step < meshes.Length; step++)
            foreach (Func<Vector3, Vector3, Vector3> minOrMax in (Func<Vector3, Vector3, Vector3>[])[Vector3.Min, Vector3.Max])
            {
                Vector3 Corner(MeshData[] parts) => parts.SelectMany(part => part.Vertices).Select(vertex => vertex.Position).Aggregate(minOrMax);
                Assert.That(Vector3.Distance(Corner(meshes[0]), Corner(meshes[step])),
                    Is.LessThan(0.015f * LevelOfDetail.Distances[step]), $"step {step}");
            }
    }

    /// <summary>Houses are built around their rooms and end in the middle of their doors. Rain ends there, too.</summary>
    [TestCase("r|.", true, false, 1)]
    [TestCase(".|r", false, true, -1)]
    [TestCase("r|r", true, true, 0)]     // a door between two rooms
    [TestCase(".|.", false, false, 0)]   // a gate in the open
    public void HouseEndsInTheMiddleOfItsDoor(string row, bool isFirstRoom, bool isLastRoom, int exitColumn)
    {
        var map = new DungeonMap(row);
        if (isFirstRoom)
            map.AddToChamber(new(0, 0), new() { look = "timbered" });
        if (isLastRoom)
            map.AddToChamber(new(2, 0), new() { look = "timbered" });
        Assert.That((map.ExitDirection(new(1, 0))?.column ?? 0, map.IsIndoors(new(1, 0))), Is.EqualTo((exitColumn, isFirstRoom && isLastRoom)));
        foreach (float offsetX in (float[])[-1, 1])
            Assert.That(map.IsUnderRoof(new Cell(1, 0).DrawingCentre + new Vector3(offsetX, 9, 0)),
                Is.EqualTo(offsetX < 0 ? isFirstRoom : isLastRoom));
    }

    /// <summary>Only objects that never move can have precalculated light. Components of the level itself don't matter.</summary>
    [Test]
    public void ObjectsThatMoveAreNotStatic()
    {
        var level = new GameObject("level");
        level.Add(new LevelMap());
        level.Add(new AmbientSound());
        Model AddModelBelow(Component? group)
        {
            var (outer, inner) = (new GameObject("group"), new GameObject("thing"));
            if (group != null)
                outer.Add(group);
            outer.SetParent(level);
            inner.SetParent(outer);
            return inner.Add(new Model());
        }
        Assert.That(LevelBuilder.IsStatic(AddModelBelow(null)), Is.True);
        Assert.That(LevelBuilder.IsStatic(AddModelBelow(new BoxCollider())), Is.True, "A collider must not prevent an object from being static.");
        Assert.That(LevelBuilder.IsStatic(AddModelBelow(new Animator())), Is.False, "Animated objects must not be static.");
    }

    /// <summary>The graphics driver uses these mipmaps as they are.</summary>
    [Test]
    public void MipmapsAreAverages()
    {
        var pixels = new Raylib_cs.Color[TextureDiskCache.CountWithMipmaps(4)];
        Assert.That(pixels, Has.Length.EqualTo(16 + 4 + 1));
        for (int i = 0; i < 16; i++)
            pixels[i] = new((byte)(i * 16), (byte)255, (byte)0, (byte)(i % 2 * 255));
        TextureDiskCache.AddMipmaps(pixels, 4);
        Assert.That((pixels[16].R, pixels[19].R, pixels[20].R), Is.EqualTo((40, 200, 120)));
        Assert.That((pixels[20].G, pixels[20].B, pixels[20].A), Is.EqualTo((255, 0, 128)));
    }

    static readonly Func<float, float, Texel>[] seamlessRecipes =
    [
        SurfaceRecipes.Blocks(new(9, 6)), SurfaceRecipes.WornPlaster(new(10, 6)), SurfaceRecipes.CutStone(4, 4), SurfaceRecipes.Turf(3),
        SurfaceRecipes.Plaster, SurfaceRecipes.Ripples, SurfaceRecipes.RockFace, SurfaceRecipes.Bark,
    ];

    /// <summary>Otherwise a thin line shows where the texture repeats. From side to side, planks end at a joint anyway.</summary>
    [Test]
    public void TexturesRepeatWithoutASeam()
    {
        for (float t = 0.005f; t < 1; t += 0.01f)
        {
            foreach (var recipe in seamlessRecipes)
                Assert.That(recipe(0, t).Height, Is.EqualTo(recipe(1, t).Height).Within(0.03f));
            foreach (var recipe in seamlessRecipes.Append(SurfaceRecipes.Planks(5, 5)))
                Assert.That(recipe(t, 0).Height, Is.EqualTo(recipe(t, 1).Height).Within(0.03f));
        }
    }

    /// <summary>A torch at the end of its wall is also near the next wall.</summary>
    [Test]
    public void ObjectsHangOnTheNearestWall()
    {
        var map = new DungeonMap("###", "#.#", "###");
        var cell = new Cell(1, 1);
        Assert.That(map.ReserveWall(cell.DrawingCentre + new Vector3(2.5f, 2, -1.8f)), Is.EqualTo((cell, Cell.East)));
        Assert.That(map.ObjectsOnWall(cell, Cell.East), Is.EqualTo(new[] { -1.8f }).Within(0.001f));
    }

    [Test]
    public void WallCastsAShadow()
    {
        var floor = new MeshBuilder();
        floor.Quad(new(-4, 0, 4), new(4, 0, 4), new(4, 0, -4), new(-4, 0, -4), default, Vector2.One, 8, 1);
        var wall = new MeshBuilder();
        wall.Quad(new(0, 0, 5), new(0, 0, -5), new(0, 3, -5), new(0, 3, 5), default, Vector2.One);
        MeshData ground = floor.Build(), wallMesh = wall.Build();
        LitVertex[] vertices = [.. ground.Vertices.Concat(wallMesh.Vertices)
            .Select(vertex => new LitVertex(vertex.Position, vertex.Normal, default, 0))];
        int[] indices = [.. ground.Indices, .. wallMesh.Indices.Select(corner => corner + ground.Vertices.Length)];
        var lamp = new Light(new(-2, 2, 0), Vector3.One * 5, 20);
        var atmosphere = new Atmosphere { Sky = default, Ground = default };

        VertexLight[] light = new LightBaker(vertices, indices, indices.Length, [lamp], atmosphere).Run();

        for (int i = 0; i < ground.Vertices.Length; i++)
            if (ground.Vertices[i].Position.X != 0)
                Assert.That(light[i].Colour.X > 0.05f, Is.EqualTo(ground.Vertices[i].Position.X < 0), $"at {ground.Vertices[i].Position}");
    }
}
