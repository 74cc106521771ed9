namespace Engine.Desktop;

/// <summary>
/// Builds the cells of mines and caves: rock walls that lean inwards, an uneven ceiling, and timber frames in narrow passages. All noise depends on
/// the world position, so that neighbouring cells fit together.
/// </summary>
/// <param name="roofUnevenness">Difference between the lowest and the highest ceiling, in metres.</param>
sealed class CaveBuilder(DungeonMap map, Func<Cell, bool> isCave, float roofUnevenness)
{
    public const float HighestRoof = 5.6f;
    const float Half = Vault.HalfCell;
    const float TextureRepeats = 1.3f;   // in each cell

    /// <summary>Height in metres by which walls continue above the ceiling, which may be higher where they meet it.</summary>
    const float WallOverlap = 0.5f;

    public void Add(MeshBuilder rock, MeshBuilder timber, Cell cell, DetailLevel detailLevel)
    {
        rock.Transform = Matrix4x4.CreateTranslation(cell.DrawingCentre);
        int steps = detailLevel.Steps(Cell.Size);
        Vector2 extraRepeats = ExtraRepeats(cell);
        rock.Sheet(steps, steps, (u, v) =>
        {
            const float InsideFactor = 0.999f;   // the border may belong to solid rock with a low ceiling, which would hang down in front of the wall
            float x = (2 * u - 1) * Half, z = (2 * v - 1) * Half;
            Vector3 offset = new(x, 0, z);
            return offset with { Y = RoofAt(cell.DrawingCentre + offset, ExtraHeightAt(cell.DrawingCentre + offset * InsideFactor)) };
        }, (u, v) => new Vector2(cell.column + u, cell.row + v) * TextureRepeats
            + new Vector2(extraRepeats.X * SmoothStep(0.25f, 0.75f, u), extraRepeats.Y * SmoothStep(0.25f, 0.75f, v)));

        foreach (Cell direction in Cell.Directions)
        {
            Matrix4x4 transform = Matrix4x4.CreateRotationY(direction.WallYaw) * Matrix4x4.CreateTranslation(cell.DrawingCentre);
            if (!map.IsOpen(cell + direction))
                AddWall(rock, transform, cell, direction, detailLevel);
            else if (BuildsFrame(cell, direction))
            {
                timber.Transform = transform;
                AddFrame(timber, cell);
            }
        }
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            if (map.IsOpen(cell + new Cell(x, 0)) && map.IsOpen(cell + new Cell(0, z)) && !map.IsOpen(cell + new Cell(x, z)))
                AddCorner(rock, cell, x, z, detailLevel);
    }

    /// <summary>
    /// How often the texture repeats on slopes between a low and a high ceiling, in addition to <see cref="TextureRepeats"/>: otherwise it would be
    /// stretched there. Whole numbers, so that it continues in the next cell.
    /// </summary>
    Vector2 ExtraRepeats(Cell cell)
    {
        float HeightAt(float x, float z) => ExtraHeightAt(cell.DrawingCentre + new Vector3(x, 0, z) * (Half * 0.99f));
        float RepeatsFor(float rise, float otherRise) => Round(Math.Max(Math.Abs(rise), Math.Abs(otherRise)) / Cell.Size * TextureRepeats);
        return new(RepeatsFor(HeightAt(1, -1) - HeightAt(-1, -1), HeightAt(1, 1) - HeightAt(-1, 1)),
            RepeatsFor(HeightAt(-1, 1) - HeightAt(-1, -1), HeightAt(1, 1) - HeightAt(1, -1)));
    }

    /// <summary>True if this cell builds the timber frame at its edge to the next cell. If both could, the western or northern one does.</summary>
    bool BuildsFrame(Cell cell, Cell direction) => CanBuildFrame(cell, direction)
        && (direction == Cell.East || direction == Cell.South || !CanBuildFrame(cell + direction, -direction));

    bool CanBuildFrame(Cell cell, Cell direction) => isCave(cell + direction) && IsNarrow(cell, direction)
        && Noise.Hash(cell.column * 3 + direction.column, cell.row * 3 + direction.row, 4) < 0.7f;

    /// <summary>True if there is a wall on both sides of the way in this direction.</summary>
    bool IsNarrow(Cell cell, Cell direction)
    {
        var aside = new Cell(direction.row, direction.column);
        return !map.IsOpen(cell + aside) && !map.IsOpen(cell - aside);
    }

    float RoofAt(Vector3 position) => RoofAt(position, ExtraHeightAt(position));

    float RoofAt(Vector3 position, float extraHeight) =>
        4.1f + roofUnevenness * Noise.Clouds(position.X * 0.28f + 50, position.Z * 0.28f + 50, 8) + extraHeight;

    /// <summary>Extra height of the ceiling in metres. It blends between neighbouring cells; at a shared corner, the lowest of them counts.</summary>
    float ExtraHeightAt(Vector3 position)
    {
        var cell = Cell.AtDrawingPosition(position);
        Vector3 offset = (position - cell.DrawingCentre) / Cell.Size;
        float blendX = SmoothStep(-0.25f, 0.25f, offset.X), blendZ = SmoothStep(-0.25f, 0.25f, offset.Z);
        return float.Lerp(float.Lerp(Corner(-1, -1), Corner(1, -1), blendX), float.Lerp(Corner(-1, 1), Corner(1, 1), blendX), blendZ);

        float Corner(int x, int z)
        {
            float lowest = map.ExtraCeilingHeight(cell);
            foreach (Cell neighbour in (ReadOnlySpan<Cell>)[new(x, 0), new(0, z), new(x, z)])
                if (map.IsOpen(cell + neighbour))
                    lowest = Math.Min(lowest, map.ExtraCeilingHeight(cell + neighbour));
            return lowest;
        }
    }

    /// <summary>Distance in metres between the rock surface and the flat wall: bumps, and an overhang near the ceiling.</summary>
    static float RockThickness(Vector3 onWall, float extraHeight)
    {
        float height = onWall.Y - extraHeight, heightFraction = Math.Max(0, height) / 4.5f, bumps = Noise.Solid(onWall * 0.55f + new Vector3(40));
        return 0.04f + 0.85f * heightFraction * heightFraction * heightFraction + 0.8f * bumps * SmoothStep(5.2f, 3.6f, height);
    }

    void AddWall(MeshBuilder rock, Matrix4x4 transform, Cell cell, Cell direction, DetailLevel detailLevel)
    {
        const float BackgroundZ = -Half - 0.06f;
        float height = 4.6f + map.ExtraCeilingHeight(cell), top = height + 2;
        rock.Transform = transform;   // flat background, because curved walls leave gaps where two of them meet
        rock.Quad(new(-Half, 0, BackgroundZ), new(Half, 0, BackgroundZ), new(Half, top, BackgroundZ), new(-Half, top, BackgroundZ),
            Vector2.Zero, Vector2.One);

        rock.Transform = Matrix4x4.Identity;
        Vector3 inwards = new(-direction.column, 0, -direction.row);
        rock.Sheet(detailLevel.Steps(Cell.Size), detailLevel.Steps(height), (u, v) =>
        {
            Vector3 groundPoint = Vector3.Transform(new((2 * u - 1) * Half, 0, -Half), transform);
            Vector3 position = groundPoint with { Y = v * (RoofAt(groundPoint + inwards * 0.8f) + WallOverlap) };
            return position + inwards * RockThickness(position, ExtraHeightAt(groundPoint + inwards * 0.8f))
                * Math.Min(BumpinessAt(cell, direction, (2 * u - 1) * Half), BumpinessAtEnd(cell, direction, u));
        }, (u, v) => new((Vector3.Dot(cell.DrawingCentre, new(-direction.row, 0, direction.column)) / Cell.Size + u) * 1.3f, -v * 0.24f * height));
    }

    /// <summary>Makes the rock flat behind objects that hang on the wall, and in its middle. At both ends it fits the next wall.</summary>
    /// <param name="x">Position on the wall, in metres to the right of its centre.</param>
    float BumpinessAt(Cell cell, Cell direction, float x)
    {
        if (map.IsBare(cell, direction))
            return 1;
        float distance = map.ObjectsOnWall(cell, direction).Aggregate(Math.Abs(x), (nearest, objectX) => Math.Min(nearest, Math.Abs(x - objectX)));
        return Math.Max(SmoothStep(0.9f, 2.4f, distance), SmoothStep(2.2f, Half, Math.Abs(x)));
    }

    /// <summary>Makes the rock flatter towards built rooms, so that it stays behind their arch.</summary>
    float BumpinessAtEnd(Cell cell, Cell direction, float u)
    {
        var right = new Cell(-direction.row, direction.column);
        float bumpiness = 1;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            if ((side > 0 ? cell + right : cell - right) is var next && map.IsOpen(next) && !isCave(next))
                bumpiness = Math.Min(bumpiness, 0.15f + SmoothStep(0, 0.35f, side > 0 ? 1 - u : u));
        return bumpiness;
    }

    /// <summary>Rounds the corners of solid rock.</summary>
    void AddCorner(MeshBuilder rock, Cell cell, int x, int z, DetailLevel detailLevel)
    {
        rock.Transform = Matrix4x4.Identity;
        Vector3 groundPoint = cell.DrawingCentre + new Vector3(x, 0, z) * Half;
        float from = x * z > 0 ? PI / 2 : 0, to = PI / 2 - from;
        float height = 4.6f + map.ExtraCeilingHeight(cell);
        rock.Sheet(4, detailLevel.Steps(height), (u, v) =>
        {
            float angle = float.Lerp(from, to, u);
            Vector3 direction = new(-x * Cos(angle), 0, -z * Sin(angle));
            Vector3 position = groundPoint with { Y = v * (RoofAt(groundPoint + direction * 0.8f) + WallOverlap) };
            return position + direction * RockThickness(position, ExtraHeightAt(groundPoint + direction * 0.8f));
        }, (u, v) => new(u * 0.25f, -v * 0.24f * height));
    }

    /// <summary>
    /// Two posts and a beam at the north edge of the cell, which support the ceiling. The posts stand in front of the rock, and the beam ends in it.
    /// </summary>
    void AddFrame(MeshBuilder timber, Cell cell)
    {
        const float Height = 3.35f, BeamHeight = Height + 0.12f, HalfPost = 0.13f, MaxLean = 0.2f;
        const int Steps = 8;
        foreach (int side in BothSides)
        {
            // The top of the post is where the passage is narrowest. Its foot stands further outside, as far as the rock beside the post allows.
            float RoomAt(int step) => RockAt(side, Height * step / Steps) - HalfPost - 0.05f;
            float top = Enumerable.Range(0, Steps + 1).Min(RoomAt);
            float lean = Math.Min(MaxLean, Enumerable.Range(0, Steps).Min(step => (RoomAt(step) - top) * Steps / (Steps - step)));
            timber.Beam(new(side * (top + lean), -0.1f, -Half), new(side * top, Height, -Half), HalfPost, HalfPost);
            timber.Beam(new(side * (top + 0.05f), Height - 0.8f, -Half), new(side * (top - 0.7f), Height + 0.05f, -Half), 0.07f, 0.07f);
        }
        float slope = (Noise.Hash(cell.column, cell.row, 6) - 0.5f) * 0.08f;
        timber.Beam(new(-RockAt(-1, BeamHeight) - 0.12f, BeamHeight, -Half), new(RockAt(1, BeamHeight) + 0.12f, BeamHeight + slope, -Half),
            0.15f, 0.14f);

        // Distance from the middle of the passage to the rock.
        float RockAt(int side, float height)
        {
            Vector3 onWall = Vector3.Transform(new(side * Half, height, -Half), timber.Transform);
            return Half - RockThickness(onWall, ExtraHeightAt(Vector3.Transform(new(side * (Half - 0.8f), 0, -Half), timber.Transform)));
        }
    }
}
