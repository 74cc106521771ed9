namespace Engine.Desktop;

/// <summary>Builds floors, walls, ribs, columns and ceilings for the open cells of a map.</summary>
/// <param name="levelLook">Look of all cells outside of chambers that have their own.</param>
sealed class DungeonBuilder(DungeonMap map, DungeonLook levelLook)
{
    const float Half = Vault.HalfCell;
    const float TextureSize = 7.1f, FloorTextureSize = 4.7f;   // not a whole number of cells, or the same stains would repeat in each
    const float PlinthHeight = 0.42f;
    const float PlinthDepth = 0.18f;

    /// <summary>Size in metres of the opening for a model that lies behind the wall.</summary>
    public const float AlcoveHalfWidth = 1.8f, AlcoveHeight = 2.7f;

    /// <summary>Distance in metres from which cells are drawn with a coarser mesh.</summary>
    const float FineDistance = 13;

    /// <summary>True for outdoor cells. The entrance of a cave has no stone arch there.</summary>
    public Func<Cell, bool> IsOutside { get; init; } = _ => false;

    /// <summary>In metres. It is less outdoors, where the rocks on top of a cave would stick through a high ceiling.</summary>
    public float CaveRoofUnevenness { get; init; } = 1.5f;

    public IEnumerable<StaticPart> Build(IEnumerable<Cell> cells) =>
        DedicatedThreads.Make([.. cells], cell => BuildAll(cell).ToArray()).SelectMany(parts => parts);

    /// <summary>Caves have a single level of detail, because rough rock would show gaps between two.</summary>
    IEnumerable<StaticPart> BuildAll(Cell cell) => IsCave(cell) ? [.. Build(cell, DetailLevel.Cave), BuildRoof(cell)] :
    [
        .. Build(cell, DetailLevel.Fine).Select(part => part with { VisibleTo = FineDistance }),
        .. Build(cell, DetailLevel.Coarse).Select(part => part with { VisibleFrom = FineDistance, CastsNoShadow = true }),
        BuildRoof(cell),
    ];

    List<StaticPart> Build(Cell cell, DetailLevel detailLevel)
    {
        DungeonLook look = LookOf(cell);
        Vector3 WeatherAndSoot(Vector3 position) => Weather(position) * map.SootAt(cell, position);
        MeshBuilder wall = new() { Gloss = 0.25f, Shade = WeatherAndSoot }, trim = new() { Gloss = 0.3f, Shade = WeatherAndSoot };
        MeshBuilder timber = new() { Gloss = 0.2f, Tint = Colours.Rgb(0xB09478), HasGrain = true },
            ceiling = new() { Gloss = 0.1f, Shade = WeatherAndSoot };
        foreach (Cell direction in Cell.Directions)
        {
            // Each side is built as the north side and then rotated.
            wall.Transform = trim.Transform = Matrix4x4.CreateRotationY(direction.WallYaw) * Matrix4x4.CreateTranslation(cell.DrawingCentre);
            AddSide(wall, trim, cell, direction, detailLevel);
        }
        if (map.IsGate(cell))
            AddGateWall(wall, cell, detailLevel);
        AddCorners(trim, timber, cell, detailLevel);
        if (look.IsCave)
            new CaveBuilder(map, IsCave, CaveRoofUnevenness).Add(wall, timber, cell, detailLevel);
        else
        {
            ceiling.Transform = timber.Transform = Matrix4x4.CreateTranslation(cell.DrawingCentre);
            AddCeiling(ceiling, timber, cell, detailLevel);
        }

        if (detailLevel == DetailLevel.Fine && map.FloorHoleHalfWidth(cell) == 0)
            AddLitter(trim, cell);

        var parts = new List<StaticPart>();
        Add(BuildFloor(cell, detailLevel), look.Floor);
        Add(ceiling, look.HasTimberCeiling ? Surfaces.Wood : look.Vault);
        Add(timber, Surfaces.Wood);
        Add(wall, look.Wall);
        Add(trim, look.Trim);
        return parts;

        void Add(MeshBuilder mesh, Surface surface)
        {
            if (!mesh.IsEmpty)
                parts.Add(new(mesh.Build(), surface, Matrix4x4.Identity, cell));
        }
    }

    /// <summary>A wall, or the arch that leads into the next cell.</summary>
    void AddSide(MeshBuilder wall, MeshBuilder trim, Cell cell, Cell direction, DetailLevel detailLevel)
    {
        DungeonLook look = LookOf(cell);
        Cell next = cell + direction;
        float wallPosition = Vector3.Dot(cell.DrawingCentre, Vector3.Transform(Vector3.UnitX, Matrix4x4.CreateRotationY(direction.WallYaw)));
        bool hasVault = !look.HasTimberCeiling && !look.IsCave;
        if (look.IsCave && (!map.IsOpen(next) || IsCave(next)))
            return;
        if (!map.IsOpen(next))
        {
            if (map.IsWallOpen(cell, direction))
            {
                AddWall(wall, wallPosition, -Half, -AlcoveHalfWidth, _ => 0, x => WallHeightAt(cell, x), detailLevel);
                AddWall(wall, wallPosition, -AlcoveHalfWidth, AlcoveHalfWidth, _ => AlcoveHeight, x => WallHeightAt(cell, x), detailLevel);
                AddWall(wall, wallPosition, AlcoveHalfWidth, Half, _ => 0, x => WallHeightAt(cell, x), detailLevel);
                AddPlinth(trim, -Half, -AlcoveHalfWidth, detailLevel);
                AddPlinth(trim, AlcoveHalfWidth, Half, detailLevel);
                return;
            }
            if (!map.IsBare(cell, direction) || map.IsGate(cell)
                || !WallNiches.TryAdd(wall, trim, look, cell, direction, wallPosition, x => WallHeightAt(cell, x), detailLevel))
                AddWall(wall, wallPosition, -Half, Half, _ => 0, x => WallHeightAt(cell, x), detailLevel);
            AddPlinth(trim, -Half, Half, detailLevel);
        }
        else if (ArchBetween(cell, next) is { } extraHeight && (!hasVault || extraHeight < map.ExtraCeilingHeight(cell)))
        {
            AddWall(wall, wallPosition, -Half, Half, x => Vault.ArchHeight(x) + extraHeight, x => WallHeightAt(cell, x), detailLevel);
            if (!look.IsCave || HasArchTo(next))
                StoneTrim.AddRib(trim, cell, direction, extraHeight, detailLevel, hasTop: true);
        }
        if (hasVault && map.IsOpen(next) && map.ExtraCeilingHeight(next) != map.ExtraCeilingHeight(cell))
            StoneTrim.AddCorbels(trim, Math.Min(map.ExtraCeilingHeight(next), map.ExtraCeilingHeight(cell)));
        if (hasVault)   // moonlight through a broken roof would light the edge that is inside the vault
            StoneTrim.AddRib(trim, cell, direction, map.ExtraCeilingHeight(cell), detailLevel, isUnderVault: !map.HasBrokenRoof(cell));
    }

    bool IsCave(Cell cell) => LookOf(cell).IsCave;

    /// <summary>True if there is an arch between a cave and this cell next to it.</summary>
    bool HasArchTo(Cell next) => map.IsOpen(next) && !IsCave(next) && !IsOutside(next);

    DungeonLook LookOf(Cell cell) => map.ChamberOf(cell) is { look: not "" } chamber ? LevelLooks.LookOf(chamber.look) : levelLook;

    /// <summary>Height of a wall at this distance from its centre, in metres.</summary>
    float WallHeightAt(Cell cell, float x) => map.ExtraCeilingHeight(cell) + LookOf(cell) switch
    {
        { IsCave: true } => CaveBuilder.HighestRoof,
        { HasTimberCeiling: true } => TimberCeiling.Height,
        _ => Vault.ArchHeight(x),
    };

    /// <summary>
    /// Extra height of the arch between two open cells, in metres. Null if both share the same timber ceiling, which needs no arch.
    /// </summary>
    float? ArchBetween(Cell cell, Cell next)
    {
        (bool isTimber, bool isNextTimber) = (LookOf(cell).HasTimberCeiling, LookOf(next).HasTimberCeiling);
        float extraHeight = map.ExtraCeilingHeight(cell), nextExtraHeight = map.ExtraCeilingHeight(next);
        return isTimber && isNextTimber && extraHeight == nextExtraHeight ? null
            : Math.Min(extraHeight, nextExtraHeight);
    }

    /// <summary>Tint of the stone: large stains, damp near the floor, streaks, and soot near the ceiling.</summary>
    static Vector3 Weather(Vector3 position)
    {
        float stains = Noise.Clouds(position.X * 0.23f + 40, position.Z * 0.23f + position.Y * 0.31f + 40, 3);
        float damp = SmoothStep(1.5f, 0, position.Y + (stains - 0.45f) * 2), soot = SmoothStep(3.4f, 5.5f, position.Y);
        float streaks = SmoothStep(0.50f, 0.72f, Noise.Clouds((position.X + position.Z) * 1.3f + 80, position.Y * 0.16f + 80, 7))
            * SmoothStep(0.2f, 1.6f, position.Y);
        return Vector3.Lerp(new Vector3(0.84f + 0.34f * stains), new(0.62f, 0.66f, 0.60f), damp * 0.55f) * (1 - 0.2f * soot) * (1 - 0.30f * streaks);
    }

    /// <summary>Wear of the floor. It is light and dry on the way between the exits of the cell, dirty and damp along the walls.</summary>
    /// <returns>From 1 on the way to -1 in a corner.</returns>
    float WearAt(Cell cell, Vector3 position)
    {
        if (LookOf(cell).Litter == 0)
            return 0;   // clean floors have no wear
        Vector3 offset = position - cell.DrawingCentre;
        float pathDistance = offset.Length(), wallDistance = Half;
        foreach (Cell direction in Cell.Directions)
        {
            float along = offset.X * direction.column + offset.Z * direction.row;
            float across = Math.Abs(offset.X * direction.row) + Math.Abs(offset.Z * direction.column);
            if (!map.IsOpen(cell + direction))
                wallDistance = Math.Min(wallDistance, Half - along);
            else if (along > 0)
                pathDistance = Math.Min(pathDistance, across);
        }
        float edgeNoise = (Noise.Clouds(position.X * 0.9f + 60, position.Z * 0.9f + 60, 9) - 0.45f) * 1.6f;
        return SmoothStep(1.7f, 0.3f, pathDistance + edgeNoise) - SmoothStep(1.5f, 0.1f, wallDistance + edgeNoise);
    }

    /// <summary>Chips of stone along the walls.</summary>
    void AddLitter(MeshBuilder trim, Cell cell)
    {
        foreach (Cell direction in Cell.Directions)
            for (int chip = 0; chip < 9 && !map.IsOpen(cell + direction); chip++)
            {
                float Roll(int roll) => Noise.Hash(cell.column * 40 + direction.column * 9 + chip, cell.row * 40 + direction.row * 9, 70 + roll);
                if (Roll(0) > LookOf(cell).Litter)
                    continue;
                float size = 0.025f + 0.085f * Roll(1) * Roll(2);
                trim.Transform = Matrix4x4.CreateRotationY(direction.WallYaw) * Matrix4x4.CreateTranslation(cell.DrawingCentre);
                trim.Rock(new((Roll(3) - 0.5f) * 4.6f, size * 0.3f, PlinthDepth + 0.05f + 0.65f * Roll(4) * Roll(5) - Half),
                    new(size, size * 0.6f, size * 0.8f), chip, 5);
            }
    }

    MeshBuilder BuildFloor(Cell cell, DetailLevel detailLevel)
    {
        var floor = new MeshBuilder
        {
            Gloss = 0.55f, Transform = Matrix4x4.CreateTranslation(cell.DrawingCentre),
            Shade = position => Weather(position) * (0.86f + 0.30f * WearAt(cell, position)), Blend = position => -0.35f * WearAt(cell, position),
        };
        float hole = map.FloorHoleHalfWidth(cell);
        if (hole == 0)
            Part(-Half, Half, -Half, Half);
        else if (hole < Half)
            foreach (int side in BothSides)
            {
                Part(-Half, Half, side < 0 ? -Half : hole, side < 0 ? -hole : Half);
                Part(side < 0 ? -Half : hole, side < 0 ? -hole : Half, -hole, hole);
            }
        return floor;

        void Part(float left, float right, float back, float front) => floor.Quad(
            new(left, 0, front), new(right, 0, front), new(right, 0, back), new(left, 0, back),
            UvAt(left, front), UvAt(right, back), detailLevel.Steps(right - left), detailLevel.Steps(front - back));

        Vector2 UvAt(float x, float z) => new Vector2(cell.DrawingCentre.X + x, cell.DrawingCentre.Z + z) / FloorTextureSize;
    }

    void AddCeiling(MeshBuilder ceiling, MeshBuilder timber, Cell cell, DetailLevel detailLevel)
    {
        float extraHeight = map.ExtraCeilingHeight(cell);
        if (LookOf(cell).HasTimberCeiling)
            TimberCeiling.Add(ceiling, timber, extraHeight, detailLevel);
        else if (map.HasBrokenRoof(cell))
            BrokenRoof.Add(ceiling, extraHeight);
        else
            ceiling.Sheet(detailLevel.CeilingSteps, detailLevel.CeilingSteps,
                (u, v) => OnCeiling(PositionAt(u), PositionAt(v), extraHeight),
                // Ribs hide the seam between two cells.
                (u, v) => new(TextureAt(u) + Noise.Hash(cell.column, cell.row, 1), TextureAt(v) + Noise.Hash(cell.column, cell.row, 2)));

        // The outermost quads lie behind the ribs. Quads that reach past them would leave a hole in the corner between two ribs.
        float PositionAt(float u)
        {
            const float RibFront = Half - StoneTrim.RibDepth;
            float position = 2 * u - 1, lastStep = 1 - 2f / detailLevel.CeilingSteps, distance = Math.Abs(position);
            return Math.Sign(position) * (distance < lastStep ? distance / lastStep * RibFront
                : float.Lerp(RibFront, Half, (distance - lastStep) / (1 - lastStep)));
        }

        float TextureAt(float u) => (PositionAt(u) / Half + 1) / 2 * 1.15f;
    }

    /// <summary>Invisible. Keeps light from above out of the gaps between ribs and vault; a broken roof lets it in only above its own cell.</summary>
    StaticPart BuildRoof(Cell cell)
    {
        float height = IsCave(cell) ? CaveBuilder.HighestRoof + 0.1f : 5.2f;
        var roof = new MeshBuilder();
        if (map.HasBrokenRoof(cell))
            foreach (Cell direction in Cell.Directions)
            {
                const float ShaftHeight = 9;
                roof.Transform = Matrix4x4.CreateRotationY(direction.WallYaw);
                roof.Quad(new(-Half, -0.4f, -Half), new(Half, -0.4f, -Half), new(Half, ShaftHeight, -Half), new(-Half, ShaftHeight, -Half),
                    Vector2.Zero, Vector2.One);
            }
        else
            roof.Quad(new(-Half, 0, Half), new(Half, 0, Half), new(Half, 0, -Half), new(-Half, 0, -Half), Vector2.Zero, Vector2.One);
        return new(roof.Build(), Surfaces.Plain,
            Matrix4x4.CreateTranslation(cell.DrawingCentre + new Vector3(0, map.ExtraCeilingHeight(cell) + height, 0)), cell) { IsShadowOnly = true };
    }

    public static Vector3 OnCeiling(float x, float z, float extraHeight) => new(x, Vault.CeilingHeight(x, z) + extraHeight, z);

    /// <summary>Part of a north wall between two heights, which may be curves.</summary>
    /// <param name="wallPosition">Position of the cell along the wall in metres, so that the texture continues from cell to cell.</param>
    public static void AddWall(MeshBuilder wall, float wallPosition, float from, float to,
        Func<float, float> bottom, Func<float, float> top, DetailLevel detailLevel, float z = -Half)
    {
        const int MinColumns = 6;   // fewer would make an arch look angular
        int columns = Math.Max(MinColumns, detailLevel.Steps(to - from)), rows = detailLevel.Steps(top((from + to) / 2) - bottom((from + to) / 2));
        float X(float u) => float.Lerp(from, to, u);
        float Y(float u, float v) => float.Lerp(bottom(X(u)), Math.Max(bottom(X(u)), top(X(u))), v);
        wall.Sheet(columns, rows, (u, v) => new(X(u), Y(u, v), z), (u, v) => new((X(u) + wallPosition) / TextureSize, 1 - Y(u, v) / TextureSize),
            textureDirection: Vector3.UnitX);
    }

    /// <summary>A wall across the cell, with an arch for the door.</summary>
    void AddGateWall(MeshBuilder wall, Cell cell, DetailLevel detailLevel)
    {
        foreach (float yaw in (float[])[0, PI])
        {
            wall.Transform = Matrix4x4.CreateRotationY(yaw + (map.RunsNorthSouth(cell) ? 0 : PI / 2))
                * Matrix4x4.CreateTranslation(cell.DrawingCentre);
            Part(-Half, -Door.WallOpening.HalfWidth, _ => 0);
            Part(-Door.WallOpening.HalfWidth, Door.WallOpening.HalfWidth, Door.WallOpening.TopAt);
            Part(Door.WallOpening.HalfWidth, Half, _ => 0);
        }

        void Part(float from, float to, Func<float, float> bottom) =>
            AddWall(wall, 0, from, to, bottom,
                x => map.ExtraCeilingHeight(cell) + (LookOf(cell).HasTimberCeiling ? TimberCeiling.Height : Vault.CeilingHeight(x, 0)),
                detailLevel, Door.WallFace);
    }

    static void AddPlinth(MeshBuilder trim, float from, float to, DetailLevel detailLevel)
    {
        const float Front = -Half + PlinthDepth, Top = PlinthHeight + 0.08f;
        int steps = detailLevel.Steps(to - from);
        float stones = (to - from) / 2;
        trim.Quad(
            new(from, 0, Front), new(to, 0, Front), new(to, PlinthHeight, Front), new(from, PlinthHeight, Front),
            new(0, 0.1f), new(stones, 0), steps, 1);
        trim.Quad(
            new(from, PlinthHeight, Front), new(to, PlinthHeight, Front), new(to, Top, -Half), new(from, Top, -Half),
            new(0, 0.06f), new(stones, 0), steps, 1);
    }

    /// <summary>Round columns at free corners, slim piers along walls, and posts under a timber ceiling. Caves have them only at arches.</summary>
    void AddCorners(MeshBuilder trim, MeshBuilder timber, Cell cell, DetailLevel detailLevel)
    {
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
        {
            Cell besideX = cell + new Cell(x, 0), besideZ = cell + new Cell(0, z), diagonal = cell + new Cell(x, z);
            if (IsCave(cell) && !HasArchTo(besideX) && !HasArchTo(besideZ))
                continue;
            Cell[] cornerCells = [cell, besideX, besideZ, diagonal];
            int solidCount = cornerCells.Count(other => !map.IsOpen(other));
            float extraHeight = cornerCells.Max(map.ExtraCeilingHeight);
            trim.Transform = timber.Transform = Matrix4x4.CreateTranslation(cell.DrawingCentre + new Vector3(x, 0, z) * Half);
            // A corner of a house can touch an outdoor cell between two walls, which has no ceiling to carry and no arch that needs a pier.
            bool isOutsideBehindCorner = IsOutside(diagonal) && solidCount == 2;
            if (cornerCells.All(other => !map.IsOpen(other) || LookOf(other).HasTimberCeiling || other == diagonal && isOutsideBehindCorner))
            {
                if (solidCount > 0)
                    TimberCeiling.AddPost(timber, x, z, extraHeight);
            }
            else if (map.ChamberOf(cell) is { hasColumns: false } chamber && cornerCells.All(other => map.ChamberOf(other) == chamber))
                StoneTrim.AddPendant(trim, x, z, extraHeight, detailLevel);
            else if (solidCount < 2)
                StoneTrim.AddColumn(trim, x, z, extraHeight, detailLevel);
            else
                StoneTrim.AddPier(trim, x, z, map.IsOpen(besideX) ? 0.42f : 0.54f, map.IsOpen(besideZ) ? 0.42f : 0.54f, extraHeight, detailLevel);
        }
    }
}
