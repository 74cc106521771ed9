namespace Engine.Desktop;

/// <summary>Turns the open cells of a map into floors, walls, ribs and columns.</summary>
sealed class DungeonMason(DungeonMap map, DungeonLook look)
{
    const float Half = Vault.HalfCell;
    const float PlinthHeight = 0.42f;
    const float PlinthDepth = 0.18f;
    const float RibDepth = 0.4f;
    const int StonesPerRib = 11;

    // Height and radius, from the foot to the head.
    static readonly (float height, float radius)[] ColumnOutline =
    [
        (0, 0.80f), (0.34f, 0.80f), (0.42f, 0.70f), (0.50f, 0.72f), (0.62f, 0.56f), (1.5f, 0.54f),
        (2.15f, 0.54f), (2.2f, 0.60f), (2.28f, 0.58f), (2.5f, 0.76f), (2.56f, 0.80f), (Vault.SpringHeight + 0.1f, 0.80f),
    ];

    public IEnumerable<StillPart> Build() => map.OpenCells().ToArray().AsParallel().AsOrdered().SelectMany(Build);

    List<StillPart> Build(Cell cell)
    {
        MeshBuilder wall = new() { Gloss = 0.25f }, trim = new() { Gloss = 0.3f };
        foreach (Cell way in Cell.Directions)
        {
            // Each side is built as the north side and then turned.
            wall.Transform = trim.Transform = Matrix4x4.CreateRotationY(way.WallYaw) * Matrix4x4.CreateTranslation(cell.Centre);
            if (!map.IsOpen(cell + way))
            {
                AddWall(wall, cell);
                AddPlinth(trim);
            }
            AddRib(trim, cell, way);
        }
        AddColumns(trim, cell);
        if (map.IsGate(cell))
            AddGateWall(wall, cell);

        var parts = new List<StillPart>();
        Add(BuildFloor(cell), look.Floor);
        Add(BuildCeiling(cell), look.Vault);
        Add(wall, look.Wall);
        Add(trim, look.Trim);
        return parts;

        void Add(MeshBuilder shape, Surface surface)
        {
            if (!shape.IsEmpty)
                parts.Add(new(shape.Build(), surface, Matrix4x4.Identity, cell));
        }
    }

    static MeshBuilder BuildFloor(Cell cell)
    {
        var floor = new MeshBuilder { Gloss = 0.55f, Transform = Matrix4x4.CreateTranslation(cell.Centre) };
        floor.Quad(
            new(-Half, 0, Half), new(Half, 0, Half), new(Half, 0, -Half), new(-Half, 0, -Half),
            new(cell.X, cell.Z + 1), new(cell.X + 1, cell.Z), 16, 16);
        return floor;
    }

    static MeshBuilder BuildCeiling(Cell cell)
    {
        var ceiling = new MeshBuilder { Gloss = 0.1f, Transform = Matrix4x4.CreateTranslation(cell.Centre) };
        ceiling.Sheet(16, 16, (u, v) =>
        {
            float x = (2 * u - 1) * Half, z = (2 * v - 1) * Half;
            return new(x, Vault.CeilingHeight(x, z), z);
        }, (u, v) => new(u * 1.15f, v * 1.15f));
        return ceiling;
    }

    static void AddWall(MeshBuilder wall, Cell cell)
    {
        float Height(float u) => Vault.ArchHeight((2 * u - 1) * Half);
        wall.Sheet(16, 12,
            (u, v) => new((2 * u - 1) * Half, v * Height(u), -Half),
            (u, v) => new(u + cell.X + cell.Z, 1 - v * Height(u) / Cell.Size));
    }

    /// <summary>A wall across the cell, with an arch for the door.</summary>
    void AddGateWall(MeshBuilder wall, Cell cell)
    {
        const float HalfThickness = 0.22f;
        foreach (float turn in (float[])[0, PI])
        {
            wall.Transform = Matrix4x4.CreateRotationY(turn + (map.IsPassedNorthwards(cell) ? 0 : PI / 2)) * Matrix4x4.CreateTranslation(cell.Centre);
            Part(-Half, -Door.HalfWidth, _ => 0);
            Part(-Door.HalfWidth, Door.HalfWidth, Door.HeightAt);
            Part(Door.HalfWidth, Half, _ => 0);
        }

        void Part(float from, float to, Func<float, float> bottom) => wall.Sheet(10, 6, (u, v) =>
        {
            float x = float.Lerp(from, to, u);
            return new(x, float.Lerp(bottom(x), Vault.CeilingHeight(x, 0), v), HalfThickness);
        }, (u, v) => new((float.Lerp(from, to, u) + Half) / Cell.Size, 1 - float.Lerp(bottom(float.Lerp(from, to, u)), 4.9f, v) / Cell.Size));
    }

    static void AddPlinth(MeshBuilder trim)
    {
        const float Front = -Half + PlinthDepth, Top = PlinthHeight + 0.08f;
        trim.Quad(
            new(-Half, 0, Front), new(Half, 0, Front), new(Half, PlinthHeight, Front), new(-Half, PlinthHeight, Front),
            new(0, 0.1f), new(1.6f, 0), 8, 1);
        trim.Quad(
            new(-Half, PlinthHeight, Front), new(Half, PlinthHeight, Front), new(Half, Top, -Half), new(-Half, Top, -Half),
            new(0, 0.06f), new(1.6f, 0), 8, 1);
    }

    /// <summary>The arch over a cell's edge. The neighbour builds the other half.</summary>
    static void AddRib(MeshBuilder trim, Cell cell, Cell way)
    {
        static Vector3 Inner(float share, float z) =>
            new(-2.48f * Cos(share * PI), Vault.SpringHeight + (Vault.Rise - 0.34f) * Sin(share * PI), z);
        static Vector3 Outer(float share, float z) =>
            new(-3.02f * Cos(share * PI), Vault.SpringHeight + (Vault.Rise + 0.02f) * Sin(share * PI), z);

        const float Front = -Half + RibDepth;
        Vector3 plainTint = trim.Tint;
        for (int stone = 0; stone < StonesPerRib; stone++)
        {
            float from = stone / (float)StonesPerRib, to = (stone + 1) / (float)StonesPerRib, textureStart = stone * 0.21f;
            trim.Tint = new Vector3(0.95f, 0.92f, 0.86f) * (0.8f + 0.3f * Noise.Hash(stone, cell.X * 7 + cell.Z, way.X + 2 * way.Z + 9));
            trim.Quad(
                Inner(from, Front), Inner(to, Front), Outer(to, Front), Outer(from, Front),
                new(textureStart, 0.2f), new(textureStart + 0.16f, 0), 2, 2);
            trim.Quad(
                Inner(from, -Half), Inner(to, -Half), Inner(to, Front), Inner(from, Front),
                new(textureStart, 0.1f), new(textureStart + 0.16f, 0), 1, 2);
        }
        trim.Tint = plainTint;
    }

    /// <summary>A quarter of a column in each corner.</summary>
    static void AddColumns(MeshBuilder trim, Cell cell)
    {
        const int Sides = 4;
        trim.Gloss = 0.35f;
        foreach (var (x, z) in ((float, float)[])[(-Half, -Half), (Half, -Half), (-Half, Half), (Half, Half)])
        {
            trim.Transform = Matrix4x4.CreateTranslation(cell.Centre + new Vector3(x, 0, z));
            float start = Atan2(-x, -z) - PI / 4;
            for (int i = 0; i + 1 < ColumnOutline.Length; i++)
                for (int side = 0; side < Sides; side++)
                {
                    float from = start + side * PI / 2 / Sides, to = start + (side + 1) * PI / 2 / Sides;
                    var (lower, upper) = (ColumnOutline[i], ColumnOutline[i + 1]);
                    trim.Quad(
                        OnColumn(from, lower), OnColumn(to, lower), OnColumn(to, upper), OnColumn(from, upper),
                        new(side * 0.1f, 1 - lower.height * 0.2f), new(side * 0.1f + 0.1f, 1 - upper.height * 0.2f));
                }
        }
    }

    static Vector3 OnColumn(float angle, (float height, float radius) ring)
    {
        float radius = ring.radius;
        bool isSquare = ring.height < 0.35f || ring.height > 2.55f;
        if (isSquare)
            radius /= 1.12f * Math.Max(Math.Abs(Sin(angle)), Math.Abs(Cos(angle)));
        return new(Sin(angle) * radius, ring.height, Cos(angle) * radius);
    }
}
