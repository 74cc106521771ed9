namespace Engine.Desktop;

/// <summary>Turns a drawn map into a forest: paths where it is open, trees where it is not. A blank in the map is a clearing that nobody enters.</summary>
sealed class Forest
{
    const int ReachOfTrees = 3;      // cells beyond the last path

    static readonly SkyPainting NightSky = new(
        Horizon: new(0.13f, 0.20f, 0.29f), Zenith: new(0.025f, 0.04f, 0.10f), Cloud: new(0.17f, 0.23f, 0.33f), Glow: new(0.20f, 0.26f, 0.36f))
    {
        GlowPlace = new(25, 26),
        HasMoonAndStars = true,
    };

    static readonly Atmosphere Night = new()
    {
        Sky = new(0.050f, 0.080f, 0.150f),
        Ground = new(0.016f, 0.022f, 0.030f),
        Fog = new(0.026f, 0.046f, 0.080f),
        FogDensity = 0.030f,
        SunDirection = Vector3.Normalize(new(0.35f, 0.75f, -0.45f)),
        SunColour = new(0.30f, 0.44f, 0.74f),
        HaloStrength = 0.0030f,
        Lantern = new(0.55f, 0.46f, 0.36f),
        FigureBoost = 1.6f,
    };

    readonly DungeonMap map;
    readonly Land land;

    public Forest(DungeonMap map)
    {
        this.map = map;
        land = new(HeightAt, PathAt, new(0.26f, 0.40f, 0.16f));
    }

    public Scene Build()
    {
        var scene = new Scene { Atmosphere = Night, Sky = NightSky, Map = map, IsOpenAir = true, Land = land };
        var cells = from z in Enumerable.Range(-ReachOfTrees, map.Depth + 2 * ReachOfTrees)
                    from x in Enumerable.Range(-ReachOfTrees, map.Width + 2 * ReachOfTrees)
                    select new Cell(x, z);
        scene.Still.AddRange(cells.ToArray().AsParallel().AsOrdered().SelectMany(Build));
        return scene;
    }

    IEnumerable<StillPart> Build(Cell cell)
    {
        int steps = StepsToPath(cell);
        if (steps > ReachOfTrees)
            yield break;
        foreach (StillPart ground in steps == 0 ? land.BuildGround(cell, 12, 5) : land.BuildGround(cell, 4, 4))
            yield return ground;
        if (steps <= 1)
            yield return land.BuildUndergrowth(cell, blades: 190, ferns: steps == 0 ? 1 : 5, flowers: 3);
        if (steps == 0 || map.IsClearing(cell))
            yield break;

        const int TreesACell = 4;
        for (int tree = 0; tree < TreesACell; tree++)
        {
            float Chance(int roll) => Noise.Hash(cell.column * 31 + tree, cell.row * 17 + roll, 9);
            float size = 0.8f + 0.6f * Chance(3);
            float x = cell.Middle.X + Beside(cell, (tree % 2 - 0.5f) * 3 + (Chance(1) - 0.5f) * 1.9f, size, Cell.East);
            float z = cell.Middle.Z + Beside(cell, (tree / 2 - 0.5f) * 3 + (Chance(2) - 0.5f) * 1.9f, size, Cell.South);
            foreach (StillPart part in land.BuildPine(x, z, size, cell.column * 7 + cell.row * 3 + tree, isNear: steps == 1))
                yield return part;
        }
    }

    int StepsToPath(Cell cell)
    {
        for (int steps = 0; steps <= ReachOfTrees; steps++)
            for (int z = -steps; z <= steps; z++)
                for (int x = -steps; x <= steps; x++)
                    if (Math.Max(Math.Abs(x), Math.Abs(z)) == steps && map.IsOpen(cell + new Cell(x, z)))
                        return steps;
        return ReachOfTrees + 1;
    }

    /// <summary>Paths are flat; the ground rises behind the first trees.</summary>
    float HeightAt(float x, float z)
    {
        var cell = Cell.Under(new(x, 0, z));
        float toPath = 12;
        for (int dz = -2; dz <= 2; dz++)
            for (int dx = -2; dx <= 2; dx++)
                if (map.IsOpen(cell + new Cell(dx, dz)))
                {
                    Vector3 centre = (cell + new Cell(dx, dz)).Middle;
                    toPath = Math.Min(toPath, Math.Max(Math.Abs(x - centre.X), Math.Abs(z - centre.Z)) - Cell.Size / 2);
                }
        float rise = SmoothStep(0.5f, 9, toPath);
        return rise * (1.2f + 2.4f * Noise.Soft(x * 0.13f + 90, z * 0.13f + 90, 5)) + (Noise.Soft(x * 0.6f + 50, z * 0.6f + 50, 4) - 0.5f) * 0.1f * Math.Min(1, Math.Max(0, toPath));
    }

    /// <summary>A worn way leads from cell to cell; on open greens people walk as they like, and only patches are bare.</summary>
    float PathAt(float x, float z)
    {
        var cell = Cell.Under(new(x, 0, z));
        if (!map.IsOpen(cell))
            return 0;
        Vector2 place = new(x - cell.Middle.X, z - cell.Middle.Z);
        float toPath = 9;
        foreach (Cell way in Cell.Directions)
            if (map.IsOpen(cell + way) && !IsOnGreen(cell, way))
            {
                float along = Math.Clamp(place.X * way.column + place.Y * way.row, 0, Cell.Size / 2);
                toPath = Math.Min(toPath, Vector2.Distance(place, new Vector2(way.column, way.row) * along));
            }
        float ragged = (Noise.Clouds(x * 0.9f + 60, z * 0.9f + 60, 9) - 0.45f) * 1.6f;
        float patches = SmoothStep(0.52f, 0.68f, Noise.Clouds(x * 0.35f + 30, z * 0.35f + 30, 6)) * 0.8f;
        return Math.Max(1 - SmoothStep(0.9f, 1.9f, toPath + ragged), toPath > 8 ? patches : 0);
    }

    /// <summary>Both cells belong to an open square of four.</summary>
    bool IsOnGreen(Cell cell, Cell way)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            if (new Cell(-way.row * side, way.column * side) is var aside && map.IsOpen(cell + aside) && map.IsOpen(cell + aside + way))
                return true;
        return false;
    }

    /// <summary>Moves a tree away from a path, so that its branches leave it free.</summary>
    float Beside(Cell cell, float place, float size, Cell way)
    {
        float farthest = Cell.Size / 2 - 1.45f * size;
        if (map.IsOpen(cell + way))
            place = Math.Min(place, farthest);
        if (map.IsOpen(new Cell(cell.column - way.column, cell.row - way.row)))
            place = Math.Max(place, -farthest);
        return place;
    }
}
