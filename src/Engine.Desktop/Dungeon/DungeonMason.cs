namespace Engine.Desktop;

/// <summary>Turns the open cells of a map into floors, walls, ribs and columns.</summary>
sealed class DungeonMason(DungeonMap map, DungeonLook look)
{
    const float Half = Vault.HalfCell;
    const float PlinthHeight = 0.42f;
    const float PlinthDepth = 0.18f;

    /// <summary>From here on, a coarser shape of each cell will do.</summary>
    const float FineTo = 13;

    public IEnumerable<StillPart> Build() => map.OpenCells().ToArray().AsParallel().AsOrdered().SelectMany(cell => (StillPart[])
    [
        .. Build(cell, Detail.Fine).Select(part => part with { VisibleTo = FineTo }),
        .. Build(cell, Detail.Coarse).Select(part => part with { VisibleFrom = FineTo, IsFine = true }),
        BuildRoof(cell),
    ]);

    List<StillPart> Build(Cell cell, Detail detail)
    {
        MeshBuilder wall = new() { Gloss = 0.25f, Shade = Weather }, trim = new() { Gloss = 0.3f, Shade = Weather };
        float lift = map.LiftOf(cell);
        foreach (Cell way in Cell.Directions)
        {
            // Each side is built as the north side and then turned.
            wall.Transform = trim.Transform = Matrix4x4.CreateRotationY(way.WallYaw) * Matrix4x4.CreateTranslation(cell.Centre);
            float nextLift = map.IsOpen(cell + way) ? map.LiftOf(cell + way) : lift;
            if (!map.IsOpen(cell + way))
            {
                if (!map.IsBare(cell, way) || map.IsGate(cell) || !WallPieces.TryAdd(wall, trim, look, cell, way, detail))
                    AddWall(wall, cell, _ => 0, lift, detail);
                AddPlinth(trim, detail);
            }
            else if (nextLift < lift)
            {
                AddWall(wall, cell, x => Vault.ArchHeight(x) + nextLift, lift, detail);
                StoneTrim.AddRib(trim, cell, way, nextLift, detail);
            }
            StoneTrim.AddRib(trim, cell, way, lift, detail);
        }
        AddCorners(trim, cell, detail);
        if (map.IsGate(cell))
            AddGateWall(wall, cell, detail);

        var parts = new List<StillPart>();
        Add(BuildFloor(cell, detail), look.Floor);
        Add(BuildCeiling(cell, lift, detail), look.Vault);
        Add(wall, look.Wall);
        Add(trim, look.Trim);
        return parts;

        void Add(MeshBuilder mesh, Surface surface)
        {
            if (!mesh.IsEmpty)
                parts.Add(new(mesh.Build(), surface, Matrix4x4.Identity, cell));
        }
    }

    /// <summary>No two walls are quite alike: large stains, damp near the floor, soot under the vault.</summary>
    static Vector3 Weather(Vector3 place)
    {
        float stains = Noise.Clouds(place.X * 0.23f + 40, place.Z * 0.23f + place.Y * 0.31f + 40, 3);
        float damp = SmoothStep(1.5f, 0, place.Y + (stains - 0.45f) * 2), soot = SmoothStep(3.4f, 5.5f, place.Y);
        return Vector3.Lerp(new Vector3(0.84f + 0.34f * stains), new(0.62f, 0.66f, 0.60f), damp * 0.55f) * (1 - 0.2f * soot);
    }

    static MeshBuilder BuildFloor(Cell cell, Detail detail)
    {
        var floor = new MeshBuilder { Gloss = 0.55f, Transform = Matrix4x4.CreateTranslation(cell.Centre), Shade = Weather };
        int steps = detail.Steps(Cell.Size);
        floor.Quad(
            new(-Half, 0, Half), new(Half, 0, Half), new(Half, 0, -Half), new(-Half, 0, -Half),
            new(cell.X, cell.Z + 1), new(cell.X + 1, cell.Z), steps, steps);
        return floor;
    }

    MeshBuilder BuildCeiling(Cell cell, float lift, Detail detail)
    {
        var ceiling = new MeshBuilder { Gloss = 0.1f, Transform = Matrix4x4.CreateTranslation(cell.Centre), Shade = Weather };
        if (map.IsRoofless(cell))
            BrokenRoof.Add(ceiling, lift);
        else
            ceiling.Sheet(detail.CeilingSteps, detail.CeilingSteps, (u, v) => OnCeiling((2 * u - 1) * Half, (2 * v - 1) * Half, lift), (u, v) => new(u * 1.15f, v * 1.15f));
        return ceiling;
    }

    /// <summary>Keeps light from above out of the gaps between ribs and vault; a broken roof lets it in only above its own cell.</summary>
    StillPart BuildRoof(Cell cell)
    {
        var roof = new MeshBuilder();
        if (map.IsRoofless(cell))
            foreach (Cell way in Cell.Directions)
            {
                const float ShaftHeight = 9;
                roof.Transform = Matrix4x4.CreateRotationY(way.WallYaw);
                roof.Quad(new(-Half, -0.4f, -Half), new(Half, -0.4f, -Half), new(Half, ShaftHeight, -Half), new(-Half, ShaftHeight, -Half), Vector2.Zero, Vector2.One);
            }
        else
            roof.Quad(new(-Half, 0, Half), new(Half, 0, Half), new(Half, 0, -Half), new(-Half, 0, -Half), Vector2.Zero, Vector2.One);
        return new(roof.Build(), Surfaces.Plain, Matrix4x4.CreateTranslation(cell.Centre + new Vector3(0, map.LiftOf(cell) + 5.2f, 0)), cell) { IsUnseen = true };
    }

    public static Vector3 OnCeiling(float x, float z, float lift) => new(x, Vault.CeilingHeight(x, z) + lift, z);

    static void AddWall(MeshBuilder wall, Cell cell, Func<float, float> bottom, float lift, Detail detail) =>
        AddWall(wall, cell, -Half, Half, bottom, x => Vault.ArchHeight(x) + lift, detail);

    /// <summary>A part of a north wall, between two heights that may be curves.</summary>
    public static void AddWall(MeshBuilder wall, Cell cell, float from, float to, Func<float, float> bottom, Func<float, float> top, Detail detail, float z = -Half)
    {
        int columns = detail.Steps(to - from), rows = detail.Steps(top((from + to) / 2) - bottom((from + to) / 2));
        float X(float u) => float.Lerp(from, to, u);
        float Y(float u, float v) => float.Lerp(bottom(X(u)), Math.Max(bottom(X(u)), top(X(u))), v);
        wall.Sheet(columns, rows, (u, v) => new(X(u), Y(u, v), z), (u, v) => new(X(u) / Cell.Size + 0.5f + cell.X + cell.Z, 1 - Y(u, v) / Cell.Size));
    }

    /// <summary>A wall across the cell, with an arch for the door.</summary>
    void AddGateWall(MeshBuilder wall, Cell cell, Detail detail)
    {
        const float HalfThickness = 0.22f;
        foreach (float turn in (float[])[0, PI])
        {
            wall.Transform = Matrix4x4.CreateRotationY(turn + (map.IsPassedNorthwards(cell) ? 0 : PI / 2)) * Matrix4x4.CreateTranslation(cell.Centre);
            Part(-Half, -Door.HalfWidth, _ => 0);
            Part(-Door.HalfWidth, Door.HalfWidth, Door.HeightAt);
            Part(Door.HalfWidth, Half, _ => 0);
        }

        void Part(float from, float to, Func<float, float> bottom) =>
            AddWall(wall, cell, from, to, bottom, x => Vault.CeilingHeight(x, 0), detail, HalfThickness);
    }

    static void AddPlinth(MeshBuilder trim, Detail detail)
    {
        const float Front = -Half + PlinthDepth, Top = PlinthHeight + 0.08f;
        int steps = detail.Steps(Cell.Size);
        trim.Quad(
            new(-Half, 0, Front), new(Half, 0, Front), new(Half, PlinthHeight, Front), new(-Half, PlinthHeight, Front),
            new(0, 0.1f), new(3, 0), steps, 1);
        trim.Quad(
            new(-Half, PlinthHeight, Front), new(Half, PlinthHeight, Front), new(Half, Top, -Half), new(-Half, Top, -Half),
            new(0, 0.06f), new(3, 0), steps, 1);
    }

    /// <summary>Free corners have round columns; where a wall runs on, a slim pier stands before it.</summary>
    void AddCorners(MeshBuilder trim, Cell cell, Detail detail)
    {
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
        {
            bool besideIsOpen = map.IsOpen(cell + new Cell(x, 0)), aheadIsOpen = map.IsOpen(cell + new Cell(0, z));
            float lift = Enumerable.Max([map.LiftOf(cell), map.LiftOf(cell + new Cell(x, 0)), map.LiftOf(cell + new Cell(0, z)), map.LiftOf(cell + new Cell(x, z))]);
            trim.Transform = Matrix4x4.CreateTranslation(cell.Centre + new Vector3(x, 0, z) * Half);
            bool diagonalIsOpen = map.IsOpen(cell + new Cell(x, z));
            int solid = (besideIsOpen ? 0 : 1) + (aheadIsOpen ? 0 : 1) + (diagonalIsOpen ? 0 : 1);
            Hall? hall = map.HallOf(cell);
            bool hangsFree = hall is { hasColumns: false } && map.HallOf(cell + new Cell(x, 0)) == hall
                && map.HallOf(cell + new Cell(0, z)) == hall && map.HallOf(cell + new Cell(x, z)) == hall;
            if (hangsFree)
                StoneTrim.AddPendant(trim, x, z, lift, detail);
            else if (solid < 2)
                StoneTrim.AddColumn(trim, x, z, lift, detail);
            else
                StoneTrim.AddPier(trim, x, z, besideIsOpen ? 0.42f : 0.54f, aheadIsOpen ? 0.42f : 0.54f, lift, detail);
        }
    }
}
