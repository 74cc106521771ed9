using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// Builds an outdoor level from its map: paths on open cells, and trees, rocks or houses on solid ones. A space in the map is a clearing that can't
/// be entered. Chambers are rooms with a house around them, or green areas in a town.
/// </summary>
sealed class OutdoorBuilder
{
    const int Margin = 3;      // cells that are built beyond the outermost path
    const int HouseKinds = 8;
    const float HouseClearance = 0.9f, AbyssDepth = 30;

    readonly DungeonMap map;
    readonly OutdoorLook levelLook;   // chambers can have another one, see LookOf
    readonly Scene scene;
    readonly HashSet<Cell> roofedCells;

    /// <summary>One for the look of the level, and one for each chamber with a look of its own.</summary>
    readonly Dictionary<OutdoorLook, Terrain> terrains = new(ReferenceEqualityComparer.Instance);   // looks change when their sky is loaded

    public OutdoorBuilder(DungeonMap map, OutdoorLook look)
    {
        (this.map, levelLook) = (map, look);
        foreach (Cell gate in map.OpenCells().Where(map.IsGate))
            if (Cell.Directions.FirstOrDefault(direction => map.IsIndoors(gate + direction)) is var inwards && inwards != default)
                map.AddToChamber(gate, map.ChamberOf(gate + inwards)!);
        roofedCells = [.. map.OpenCells().Where(map.HasRoof)];
        IEnumerable<OutdoorLook> chamberLooks = map.Chambers.Select(chamber => LevelLooks.OutdoorLookOf(chamber.look)).OfType<OutdoorLook>();
        foreach (OutdoorLook terrainLook in chamberLooks.Append(look).Distinct())
            terrains[terrainLook] = new(HeightAt, (x, z) => PathAt(terrainLook, x, z), terrainLook);
        scene = new()
        {
            Atmosphere = look.Atmosphere, Sky = look.Sky, Map = map, IsOpenAir = true, Terrain = terrains[look], Obstacles = look.Obstacles,
        };
    }

    public Scene Build()
    {
        Cell[] cells = [.. from row in Enumerable.Range(-Margin, map.Depth + 2 * Margin)
                           from column in Enumerable.Range(-Margin, map.Width + 2 * Margin)
                           let cell = new Cell(column, row)
                           where StepsToPath(cell) <= Margin
                           select cell];
        foreach (StaticPart[] parts in DedicatedThreads.Make(cells, cell => Build(cell).ToArray()))
            scene.StaticParts.AddRange(parts);
        AddRooms();
        foreach (Cell cell in cells)
            if (LookOf(cell).Obstacles == ObstacleType.Houses && StepsToPath(cell) is 1 or 2 && !map.IsEmpty(cell))
                AddHouse(cell);
        if (levelLook.Obstacles == ObstacleType.GlassHedges)
            foreach (Cell cell in cells.Where(cell => StepsToPath(cell) > 0 && !map.IsEmpty(cell)))
                AddGlassHedge(cell);
        scene.Particles.IsUnderRoof = map.IsUnderRoof;
        if (levelLook.HasRain)
            scene.Particles.Emitters.Add(new(ParticleRecipes.Rain, new(0, 5, 0)) { FollowsCamera = true });
        return scene;
    }

    OutdoorLook LookOf(Cell cell) =>
        map.ChamberOf(cell) is { } chamber && LevelLooks.OutdoorLookOf(chamber.look) is { } chamberLook ? chamberLook : levelLook;

    /// <summary>Rooms are built like a dungeon. An outer door stands in the front wall of its house, with half of its cell behind it.</summary>
    void AddRooms()
    {
        var dungeonBuilder = new DungeonBuilder(map, DungeonLooks.Crypt)
            { IsOutside = cell => !map.IsIndoors(cell) && !map.IsGate(cell), CaveRoofUnevenness = 0.8f };
        scene.StaticParts.AddRange(dungeonBuilder.Build(map.OpenCells().Where(map.IsIndoors)));
        foreach (StaticPart part in dungeonBuilder.Build(map.OpenCells().Where(cell => map.ExitDirection(cell) != null)))
            if (map.ExitDirection(part.Cell) is { } direction)
                scene.StaticParts.Add(
                    part with { Mesh = part.Mesh.FlattenedBehind(part.Cell.DrawingCentre, new(direction.column, 0, direction.row)) });
        Chamber[] rooms = [.. map.Chambers.Where(chamber => LevelLooks.IsDungeon(chamber.look))];
        bool hasLight = levelLook.LitFraction > 0;
        foreach (var (house, transform) in DedicatedThreads.Make(rooms, room => RoomExterior.Build(map, room, hasLight)))
            scene.AddStaticObject(house, transform, Vector3.One, isOutside: true);
        foreach (Cell gate in roofedCells.Where(map.IsGate))
            scene.AddDoorway(gate, LevelLooks.LookOf(map.ChamberOf(gate)!.look));
    }

    IEnumerable<StaticPart> Build(Cell cell)
    {
        if (map.IsIndoors(cell))
            yield break;
        if (IsAbyss(cell))
        {
            foreach (StaticPart cliff in BuildCliff(cell))
                yield return cliff;
            yield break;
        }
        int steps = StepsToPath(cell);
        OutdoorLook look = LookOf(cell);
        Terrain terrain = terrains[look];
        IEnumerable<StaticPart> grounds = terrain.BuildGround(cell, isNear: steps == 0);
        if (map.ExitDirection(cell) is { } direction)
        {
            foreach (StaticPart ground in grounds)
                yield return ground with { Mesh = ground.Mesh.FlattenedBehind(cell.DrawingCentre, new(-direction.column, 0, -direction.row)) };
            yield break;
        }
        foreach (StaticPart ground in grounds)
            yield return ground;
        if (steps <= 1 && look.GrassBlades > 0)
            yield return terrain.BuildUndergrowth(cell, look.GrassBlades, ferns: steps == 0 ? Math.Min(1, look.Ferns) : look.Ferns, look.Flowers);
        if (map.IsEmpty(cell) && look.Obstacles == ObstacleType.Firs)
            yield return BuildStones(cell);
        if (steps == 0 || map.IsEmpty(cell))
            yield break;
        if (look.Obstacles == ObstacleType.Rocks)
            foreach (StaticPart rocks in BuildRocks(cell, steps))
                yield return rocks;
        if (look.Obstacles == ObstacleType.Hedges && steps == 1)
            yield return BuildHedge(cell);

        int trees = look.Obstacles switch
        {
            ObstacleType.Firs => 4,
            ObstacleType.Rocks => Noise.Hash(cell.column, cell.row, 15) < 0.3f ? 1 : 0,
            ObstacleType.GlassHedges => 0,
            _ => steps == 3 ? 3 : 0
        };
        for (int tree = 0; tree < trees; tree++)
        {
            float Chance(int roll) => Noise.Hash(cell.column * 31 + tree, cell.row * 17 + roll, 9);
            float size = 0.8f + 0.6f * Chance(3), radius = 1.45f * size;
            float x = cell.DrawingCentre.X + KeepOffPath(cell, (tree % 2 - 0.5f) * 3 + (Chance(1) - 0.5f) * 1.9f, radius, Cell.East);
            float z = cell.DrawingCentre.Z + KeepOffPath(cell, (tree / 2 - 0.5f) * 3 + (Chance(2) - 0.5f) * 1.9f, radius, Cell.South);
            if (IsNearRoom(new(x, 0, z), 1.4f * size + HouseClearance))
                continue;
            float hiddenTo = look.Obstacles == ObstacleType.Rocks ? RockHeight(x, z) : 0;
            if (hiddenTo > Fir.Height * 0.95f * size)
                continue;
            foreach (StaticPart part in terrain.BuildFir(x, z, size, cell.column * 7 + cell.row * 3 + tree, isNear: steps == 1, hiddenTo))
                yield return part;
        }
    }

    /// <summary>Stones in a clearing, most of them small.</summary>
    StaticPart BuildStones(Cell cell)
    {
        const int Stones = 7;
        var mesh = new MeshBuilder { Gloss = 0.15f, Tint = new(0.42f, 0.41f, 0.38f) };
        for (int stone = 0; stone < Stones; stone++)
        {
            float Chance(int roll) => Noise.Hash(cell.column * 23 + stone, cell.row * 37 + roll, 27);
            float size = 0.12f + 0.4f * Chance(1) * Chance(2);
            Vector3 offset = new Vector3(Chance(3) - 0.5f, 0, Chance(4) - 0.5f) * Cell.Size;
            mesh.Rock(terrains[levelLook].GroundPoint(cell.DrawingCentre.X + offset.X, cell.DrawingCentre.Z + offset.Z),
                new(size, size * 0.7f, size * 0.8f), stone, 7);
        }
        return new(mesh.Build(), Surfaces.Rock, Matrix4x4.Identity, cell);
    }

    /// <summary>Steep ground that goes down into the fog.</summary>
    IEnumerable<StaticPart> BuildCliff(Cell cell)
    {
        MeshData[] lodMeshes = LevelOfDetail.Build(viewDistance =>
        {
            var mesh = new MeshBuilder { Gloss = 0.2f, Tint = new(0.50f, 0.47f, 0.44f), ViewDistance = viewDistance };
            mesh.Sheet(16, 16, GroundAt, (u, v) => new(cell.column + cell.row + u - v, GroundAt(u, v).Y / Cell.Size));
            return mesh;
        });
        return new StaticPart(lodMeshes[0], Surfaces.Rock, Matrix4x4.Identity, cell).WithLevelsOfDetail(lodMeshes);

        Vector3 PointAt(float u, float v) => terrains[levelLook].GroundPoint(
            cell.DrawingCentre.X + (2 * u - 1) * Cell.Size / 2, cell.DrawingCentre.Z + (1 - 2 * v) * Cell.Size / 2);

        // Edges beside solid ground are as straight as those of the ground. Otherwise there would be gaps. Points within 0.01 of an edge follow it:
        // the mesh calculates its normals from them.
        Vector3 GroundAt(float u, float v)
        {
            float bend = u < 0.01f && HasGround(cell + Cell.West) || u > 0.99f && HasGround(cell + Cell.East) ? BendAt(v, t => PointAt(Round(u), t).Y)
                : v < 0.01f && HasGround(cell + Cell.South) || v > 0.99f && HasGround(cell + Cell.North) ? BendAt(u, t => PointAt(t, Round(v)).Y) : 0;
            return PointAt(u, v) - new Vector3(0, bend, 0);
        }

        // Height of the ground above the straight edge of a coarse quad.
        static float BendAt(float t, Func<float, float> heightAt)
        {
            const int Quads = Terrain.CoarseQuadsPerSide;
            float from = Math.Min(Floor(t * Quads), Quads - 1) / Quads;
            return heightAt(t) - float.Lerp(heightAt(from), heightAt(from + 1f / Quads), (t - from) * Quads);
        }
    }

    IEnumerable<StaticPart> BuildRocks(Cell cell, int steps)
    {
        MeshData[] lodMeshes = LevelOfDetail.Build(viewDistance =>
        {
            var mesh = new MeshBuilder { Gloss = 0.2f, ViewDistance = viewDistance };
            foreach (var (rock, centre, radius, brightness) in RocksIn(cell, steps))
            {
                mesh.Tint = new Vector3(0.50f, 0.47f, 0.44f) * brightness;
                mesh.Rock(centre, radius, rock + cell.column * 5 + cell.row, steps == 1 ? 14 : 9);
            }
            return mesh;
        });
        return new StaticPart(lodMeshes[0], Surfaces.Rock, Matrix4x4.Identity, cell).WithLevelsOfDetail(lodMeshes);
    }

    /// <summary>Cliffs beside the path, and higher ones behind them.</summary>
    IEnumerable<(int rock, Vector3 centre, Vector3 radius, float brightness)> RocksIn(Cell cell, int steps)
    {
        for (int rock = 0; rock < (steps == 1 ? 3 : 1); rock++)
        {
            float Chance(int roll) => Noise.Hash(cell.column * 13 + rock, cell.row * 29 + roll, 19);
            float width = 1.9f + 0.8f * Chance(1) + (steps > 1 ? 1.2f : 0), height = (3 + 3.5f * Chance(2)) * (0.7f + 0.5f * steps);
            float x = cell.DrawingCentre.X + KeepOffPath(cell, (Chance(3) - 0.5f) * 4.5f, width, Cell.East),
                z = cell.DrawingCentre.Z + KeepOffPath(cell, (Chance(4) - 0.5f) * 4.5f, width, Cell.South);
            yield return (rock, terrains[levelLook].GroundPoint(x, z) + new Vector3(0, height * 0.25f, 0),
                new(width, height, width * (0.8f + 0.3f * Chance(6))), 0.85f + 0.3f * Chance(5));
        }
    }

    /// <summary>Height above the ground up to which rocks cover this point.</summary>
    float RockHeight(float x, float z)
    {
        const float MeanRadius = 0.85f;   // rocks have flat faces
        var cell = Cell.AtDrawingPosition(new(x, 0, z));
        float ground = terrains[levelLook].HeightAt(x, z), top = ground;
        for (int row = -1; row <= 1; row++)
            for (int column = -1; column <= 1; column++)
                if (cell + new Cell(column, row) is var neighbour && StepsToPath(neighbour) is > 0 and <= Margin and var steps
                    && !map.IsEmpty(neighbour) && !IsAbyss(neighbour))
                    foreach (var (_, centre, radius, _) in RocksIn(neighbour, steps))
                    {
                        float distance = new Vector2((x - centre.X) / radius.X, (z - centre.Z) / radius.Z).Length() / MeanRadius;
                        if (distance < 1)
                            top = Math.Max(top, centre.Y + radius.Y * MeanRadius * Sqrt(1 - distance * distance));
                    }
        return top - ground;
    }

    /// <summary>Trimmed hedges along the path, slightly above eye level.</summary>
    StaticPart BuildHedge(Cell cell)
    {
        const float Height = 2.6f, HalfDepth = 0.55f;
        var mesh = new MeshBuilder { Gloss = 0.1f };
        foreach (Cell direction in Cell.Directions.Where(direction => map.IsOpen(cell + direction)))
        {
            Vector3 along = new(direction.row, 0, direction.column), outwards = new(direction.column, 0, direction.row);
            Vector3 groundPoint = cell.DrawingCentre + outwards * (Cell.Size / 2 - HalfDepth);
            mesh.Tint = new(0.16f, 0.30f, 0.09f);
            mesh.Box(groundPoint + new Vector3(0, Height / 2, 0),
                Vector3.Abs(along) * Cell.Size / 2 + Vector3.Abs(outwards) * HalfDepth + new Vector3(0, Height / 2, 0), 0.5f);
        }
        return new(mesh.Build(), Surfaces.Leaf, Matrix4x4.Identity, cell);
    }

    /// <summary>Glass hedges along paths and clearings, and cypresses behind them that are taller.</summary>
    void AddGlassHedge(Cell cell)
    {
        int variant = (int)(Noise.Hash(cell.column, cell.row, 41) * 6);
        foreach (Cell direction in Cell.Directions.Where(direction => map.IsOpen(cell + direction) || map.IsEmpty(cell + direction)))
            Add("glass hedge side", variant, (cell + direction).DrawingCentre - new Vector3(direction.column, 0, direction.row) * 2.5f,
                Atan2(direction.column, direction.row));
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            if (map.IsOpen(cell + new Cell(x, z)) && !map.IsOpen(cell + new Cell(x, 0)) && !map.IsOpen(cell + new Cell(0, z)))
                Add("glass hedge corner", variant, (cell + new Cell(x, z)).DrawingCentre - new Vector3(x, 0, z) * 3.1f, Atan2(x, z));
        if (StepsToPath(cell) == 2 && variant < 3)
            Add("glass cypress", variant, cell.DrawingCentre, variant);

        void Add(string model, int variant, Vector3 position, float yaw) => scene.AddStaticObject(
            ModelLibrary.Find(model, DungeonLooks.Crypt, variant)!,
            Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(position), Vector3.One);
    }

    /// <summary>True if a room is closer than this distance. Walls and eaves stick out of the cells of a room.</summary>
    bool IsNearRoom(Vector3 position, float distance)
    {
        if (roofedCells.Count == 0)
            return false;
        var cell = Cell.AtDrawingPosition(position);
        for (int row = -1; row <= 1; row++)
            for (int column = -1; column <= 1; column++)
                if (cell + new Cell(column, row) is var neighbour && roofedCells.Contains(neighbour)
                    && Math.Max(Math.Abs(position.X - neighbour.DrawingCentre.X), Math.Abs(position.Z - neighbour.DrawingCentre.Z))
                        < Cell.Size / 2 + distance)
                    return true;
        return false;
    }

    /// <summary>The front faces the street. The look decides how many houses have light.</summary>
    void AddHouse(Cell cell)
    {
        float chance = Noise.Hash(cell.column, cell.row, 33);
        Cell front = Cell.Directions.FirstOrDefault(direction => map.IsOpen(cell + direction) && !map.IsIndoors(cell + direction),
            Cell.Directions[(int)(chance * 4)]);
        ModelBuilder house = ModelLibrary.Find(chance < levelLook.LitFraction ? "lit house" : "house",
            DungeonLooks.Crypt, (int)(chance * 100) % HouseKinds)!;
        const float BackFromStreet = 0.9f;
        // Smaller where it would stick through the wall of a room, or into the street behind it.
        bool isTight = IsNearRoom(cell.DrawingCentre, Cell.Size / 2 + 0.1f) || map.IsOpen(cell - front);
        float tightDepth = map.HasRoof(cell + front) || map.HasRoof(cell - front) ? 0.6f : 0.8f;   // the roof of a room would cut through a gable
        Matrix4x4 transform = Matrix4x4.CreateScale(isTight ? new Vector3(0.8f, 1, tightDepth) : Vector3.One)
            * Matrix4x4.CreateRotationY(Atan2(front.column, front.row))
            * Matrix4x4.CreateTranslation(cell.DrawingCentre - new Vector3(front.column, 0, front.row) * (isTight ? 0 : BackFromStreet));
        scene.AddStaticObject(house, transform, Vector3.One);
    }

    int StepsToPath(Cell cell)
    {
        for (int steps = 0; steps <= Margin; steps++)
            for (int z = -steps; z <= steps; z++)
                for (int x = -steps; x <= steps; x++)
                    if (Math.Max(Math.Abs(x), Math.Abs(z)) == steps && map.IsOpen(cell + new Cell(x, z)))
                        return steps;
        return Margin + 1;
    }

    /// <summary>True for cells of the abyss, including those beyond the edge of the map.</summary>
    bool IsAbyss(Cell cell) =>
        levelLook.HasAbyss && map.IsEmpty(new(Math.Clamp(cell.column, 0, map.Width - 1), Math.Clamp(cell.row, 0, map.Depth - 1)));

    /// <summary>False for the abyss, and for cells that are too far from a path to be built.</summary>
    bool HasGround(Cell cell) => !IsAbyss(cell) && StepsToPath(cell) <= Margin;

    /// <summary>Distance to the nearest solid ground in metres, at most one cell. 0 if there is no abyss nearby.</summary>
    float DistanceToGround(Cell cell, float x, float z)
    {
        if (HasGround(cell))
            return 0;
        float distance = Cell.Size;
        bool isNearAbyss = false;
        for (int dz = -1; dz <= 1; dz++)
            for (int dx = -1; dx <= 1; dx++)
            {
                Cell neighbour = cell + new Cell(dx, dz);
                isNearAbyss |= IsAbyss(neighbour);
                if (HasGround(neighbour))
                    distance = Math.Min(distance,
                        Math.Max(Math.Abs(x - neighbour.DrawingCentre.X), Math.Abs(z - neighbour.DrawingCentre.Z)) - Cell.Size / 2);
            }
        return isNearAbyss ? Math.Max(0, distance) : 0;
    }

    /// <summary>Height of the ground in metres. Paths are flat; the ground rises behind the first trees.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // called about a million times for a forest
    float HeightAt(float x, float z)
    {
        var cell = Cell.AtDrawingPosition(new(x, 0, z));
        float toPath = 12;
        for (int dz = -2; dz <= 2; dz++)
            for (int dx = -2; dx <= 2; dx++)
                if (map.IsOpen(cell + new Cell(dx, dz)))
                {
                    Vector3 centre = (cell + new Cell(dx, dz)).DrawingCentre;
                    toPath = Math.Min(toPath, Math.Max(Math.Abs(x - centre.X), Math.Abs(z - centre.Z)) - Cell.Size / 2);
                }
        float rise = levelLook.IsPaved || levelLook.Obstacles is ObstacleType.Houses or ObstacleType.Hedges or ObstacleType.GlassHedges ? 0
            : SmoothStep(0.5f, 9, toPath);
        float fall = levelLook.HasAbyss ? SmoothStep(0, 2.2f, DistanceToGround(cell, x, z)) * AbyssDepth : 0;
        return -fall + rise * (1.2f + 2.4f * Noise.Soft(x * 0.13f + 90, z * 0.13f + 90, 5))
            + (Noise.Soft(x * 0.6f + 50, z * 0.6f + 50, 4) - 0.5f) * 0.1f * Math.Min(1, Math.Max(0, toPath));
    }

    /// <summary>How worn the ground is: 0 for grass, 1 for bare earth. A path connects the cells; larger open areas only have bare patches.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    float PathAt(OutdoorLook look, float x, float z)
    {
        var cell = Cell.AtDrawingPosition(new(x, 0, z));
        if (!map.IsOpen(cell) && IsNearRoom(new(x, 0, z), HouseClearance))
            return 0.8f;   // no grass inside a house
        if (look.IsPaved)
            return 0.75f + 0.5f * (Noise.Clouds(x * 0.4f + 60, z * 0.4f + 60, 9) - 0.3f);
        if (!map.IsOpen(cell))
            return 0;
        Vector2 position = new(x - cell.DrawingCentre.X, z - cell.DrawingCentre.Z);
        float toPath = 9;
        foreach (Cell direction in Cell.Directions)
            if (map.IsOpen(cell + direction) && !IsInOpenArea(cell, direction))
            {
                float distanceAlong = Math.Clamp(position.X * direction.column + position.Y * direction.row, 0, Cell.Size / 2);
                toPath = Math.Min(toPath, Vector2.Distance(position, new Vector2(direction.column, direction.row) * distanceAlong));
            }
        float edgeNoise = (Noise.Clouds(x * 0.9f + 60, z * 0.9f + 60, 9) - 0.45f) * 1.6f;
        float patches = SmoothStep(0.52f, 0.68f, Noise.Clouds(x * 0.35f + 30, z * 0.35f + 30, 6)) * 0.8f;
        return Math.Max(1 - SmoothStep(0.9f, 1.9f, toPath + edgeNoise), toPath > 8 ? patches : 0);
    }

    /// <summary>True if both cells belong to an open square of 2 x 2 cells.</summary>
    bool IsInOpenArea(Cell cell, Cell direction)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            if (new Cell(-direction.row * side, direction.column * side) is var neighbour && map.IsOpen(cell + neighbour)
                && map.IsOpen(cell + neighbour + direction))
                return true;
        return false;
    }

    /// <summary>
    /// Limits the offset of a tree or rock from the centre of its cell, so that it neither reaches into the path nor hangs over the edge of a cliff.
    /// </summary>
    /// <param name="direction">Direction in which offsets are positive: east or south.</param>
    float KeepOffPath(Cell cell, float offset, float radius, Cell direction)
    {
        float maxOffset = Cell.Size / 2 - radius;
        if (MustStayFree(cell + direction))
            offset = Math.Min(offset, maxOffset);
        if (MustStayFree(cell - direction))
            offset = Math.Max(offset, -maxOffset);
        return offset;

        bool MustStayFree(Cell neighbour) => map.IsOpen(neighbour) || IsAbyss(neighbour);
    }
}
