namespace Engine.Desktop;

/// <summary>
/// Builds the cells of mines and caves: rock walls that lean inwards, an uneven ceiling, and timber frames in narrow passages. All noise depends on
/// the world position, so that neighbouring cells fit together.
/// </summary>
sealed class CaveBuilder(DungeonMap map, Func<Cell, bool> isCave)
{
    public const float HighestRoof = 5.6f;
    const float Half = Vault.HalfCell;

    /// <summary>Height in metres by which walls continue above the ceiling, which may be higher where they meet it.</summary>
    const float AboveRoof = 0.5f;

    public void Add(MeshBuilder rock, MeshBuilder timber, Cell cell, DetailLevel detailLevel)
    {
        rock.Transform = Matrix4x4.CreateTranslation(cell.Centre);
        int steps = detailLevel.Steps(Cell.Size);
        rock.Sheet(steps, steps, (u, v) =>
        {
            const float Inside = 0.999f;   // the border may belong to solid rock with a low ceiling, which would hang down in front of the wall
            float x = (2 * u - 1) * Half, z = (2 * v - 1) * Half;
            return new(x, RoofAt(cell.Centre + new Vector3(x, 0, z) * Inside), z);
        }, (u, v) => new Vector2(cell.column + u, cell.row + v) * 1.3f);

        foreach (Cell direction in Cell.Directions)
        {
            Matrix4x4 turn = Matrix4x4.CreateRotationY(direction.WallYaw) * Matrix4x4.CreateTranslation(cell.Centre);
            if (!map.IsOpen(cell + direction))
                AddWall(rock, turn, cell, direction, detailLevel);
            else if (isCave(cell + direction) && IsNarrow(cell, direction) && Noise.Hash(cell.column * 3 + direction.column, cell.row * 3 + direction.row, 4) < 0.7f)
            {
                timber.Transform = turn;
                AddFrame(timber, cell);
            }
        }
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            if (map.IsOpen(cell + new Cell(x, 0)) && map.IsOpen(cell + new Cell(0, z)) && !map.IsOpen(cell + new Cell(x, z)))
                AddCorner(rock, cell, x, z, detailLevel);
    }

    bool IsNarrow(Cell cell, Cell direction) => !map.IsOpen(cell + new Cell(direction.row, direction.column)) && !map.IsOpen(cell + new Cell(-direction.row, -direction.column));

    float RoofAt(Vector3 position) => 4.1f + 1.5f * Noise.Clouds(position.X * 0.28f + 50, position.Z * 0.28f + 50, 8) + LiftAt(position);

    /// <summary>Extra height of the ceiling in metres. It blends between neighbouring cells; at a shared corner, the lowest of them counts.</summary>
    float LiftAt(Vector3 position)
    {
        var cell = Cell.Under(position);
        Vector3 off = (position - cell.Centre) / Cell.Size;
        float right = SmoothStep(-0.25f, 0.25f, off.X), back = SmoothStep(-0.25f, 0.25f, off.Z);
        return float.Lerp(float.Lerp(Corner(-1, -1), Corner(1, -1), right), float.Lerp(Corner(-1, 1), Corner(1, 1), right), back);

        float Corner(int x, int z)
        {
            float lowest = map.CeilingLift(cell);
            foreach (Cell beside in (ReadOnlySpan<Cell>)[new(x, 0), new(0, z), new(x, z)])
                if (map.IsOpen(cell + beside))
                    lowest = Math.Min(lowest, map.CeilingLift(cell + beside));
            return lowest;
        }
    }

    /// <summary>Distance in metres between the rock surface and the flat wall: bumps, and an overhang near the ceiling.</summary>
    static float OutOf(Vector3 onWall, float lift)
    {
        float height = onWall.Y - lift, up = Math.Max(0, height) / 4.5f, lumps = Noise.Solid(onWall * 0.55f + new Vector3(40));
        return 0.04f + 0.85f * up * up * up + 0.8f * lumps * SmoothStep(5.2f, 3.6f, height);
    }

    void AddWall(MeshBuilder rock, Matrix4x4 turn, Cell cell, Cell direction, DetailLevel detailLevel)
    {
        const float Behind = Half + 0.06f;
        float height = 4.6f + map.CeilingLift(cell), top = height + 2;
        rock.Transform = turn;   // flat background, because curved walls leave gaps where two of them meet
        rock.Quad(new(-Half, 0, -Behind), new(Half, 0, -Behind), new(Half, top, -Behind), new(-Half, top, -Behind), Vector2.Zero, Vector2.One);

        rock.Transform = Matrix4x4.Identity;
        Vector3 inwards = new(-direction.column, 0, -direction.row);
        rock.Sheet(detailLevel.Steps(Cell.Size), detailLevel.Steps(height), (u, v) =>
        {
            Vector3 foot = Vector3.Transform(new((2 * u - 1) * Half, 0, -Half), turn);
            Vector3 position = foot with { Y = v * (RoofAt(foot + inwards * 0.8f) + AboveRoof) };
            // Objects that hang on a wall need a flat area.
            float share = map.IsBare(cell, direction) ? 1 : SmoothStep(0.9f, 2.4f, Math.Abs(2 * u - 1) * Half);
            return position + inwards * OutOf(position, LiftAt(foot + inwards * 0.8f)) * Math.Min(share, EndShare(cell, direction, u));
        }, (u, v) => new((Vector3.Dot(cell.Centre, new(-direction.row, 0, direction.column)) / Cell.Size + u) * 1.3f, -v * 0.24f * height));
    }

    /// <summary>Makes the rock flatter towards built rooms, so that it stays behind their arch.</summary>
    float EndShare(Cell cell, Cell direction, float u)
    {
        var right = new Cell(-direction.row, direction.column);
        float fade = 1;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            if (new Cell(cell.column + right.column * side, cell.row + right.row * side) is var next && map.IsOpen(next) && !isCave(next))
                fade = Math.Min(fade, 0.15f + SmoothStep(0, 0.35f, side > 0 ? 1 - u : u));
        return fade;
    }

    /// <summary>Rounds the corners of solid rock.</summary>
    void AddCorner(MeshBuilder rock, Cell cell, int x, int z, DetailLevel detailLevel)
    {
        rock.Transform = Matrix4x4.Identity;
        Vector3 foot = cell.Centre + new Vector3(x, 0, z) * Half;
        float from = x * z > 0 ? PI / 2 : 0, to = PI / 2 - from;
        float height = 4.6f + map.CeilingLift(cell);
        rock.Sheet(4, detailLevel.Steps(height), (u, v) =>
        {
            float turn = float.Lerp(from, to, u);
            Vector3 direction = new(-x * Cos(turn), 0, -z * Sin(turn)), position = foot with { Y = v * (RoofAt(foot + direction * 0.8f) + AboveRoof) };
            return position + direction * OutOf(position, LiftAt(foot + direction * 0.8f));
        }, (u, v) => new(u * 0.25f, -v * 0.24f * height));
    }

    /// <summary>Two posts and a beam at the north edge of the cell, which support the ceiling.</summary>
    static void AddFrame(MeshBuilder timber, Cell cell)
    {
        const float Height = 3.35f;
        float lean = (Noise.Hash(cell.column, cell.row, 6) - 0.5f) * 0.25f;
        foreach (int side in BothSides)
        {
            timber.Beam(new(side * 2.25f, -0.1f, -Half), new(side * 2.05f + lean, Height, -Half), 0.13f, 0.13f);
            timber.Beam(new(side * 2.1f + lean, Height - 0.8f, -Half), new(side * 1.35f + lean, Height + 0.05f, -Half), 0.07f, 0.07f);
        }
        timber.Beam(new(-2.6f + lean, Height + 0.12f, -Half), new(2.6f + lean, Height + 0.12f + lean * 0.3f, -Half), 0.15f, 0.14f);
    }
}
