namespace Engine.Desktop;

/// <summary>Turns a drawn map into a forest: paths where it is open, trees where it is not. A blank in the map is a clearing that nobody enters.</summary>
sealed class ForestMason(DungeonMap map)
{
    const int TreesACell = 4;
    const int ReachOfTrees = 3;      // cells beyond the last path
    const float GrassVisibleTo = 20;

    static readonly SkyPainting NightSky = new(
        Horizon: new(0.13f, 0.20f, 0.29f), Zenith: new(0.025f, 0.04f, 0.10f), Cloud: new(0.17f, 0.23f, 0.33f), Glow: new(0.20f, 0.26f, 0.36f))
    {
        GlowPlace = new(690, 105),
        HasMoonAndStars = true,
    };

    static readonly Atmosphere Night = new()
    {
        Sky = new(0.040f, 0.062f, 0.115f),
        Ground = new(0.016f, 0.020f, 0.026f),
        Fog = new(0.028f, 0.048f, 0.080f),
        FogDensity = 0.030f,
        SunDirection = Vector3.Normalize(new(0.35f, 0.6f, -0.55f)),
        SunColour = new(0.20f, 0.28f, 0.48f),
        HaloStrength = 0.0030f,
        Lantern = new(0.9f, 0.75f, 0.6f),
        FigureBoost = 1.3f,
    };

    public Scene Build()
    {
        var scene = new Scene { Atmosphere = Night, Sky = NightSky.PaintPanorama(), HasPanorama = true, Map = map, IsOpenAir = true };
        for (int z = -ReachOfTrees; z < map.Depth + ReachOfTrees; z++)
            for (int x = -ReachOfTrees; x < map.Width + ReachOfTrees; x++)
                if (StepsToPath(new(x, z)) is <= ReachOfTrees and var steps)
                    AddCell(scene, new(x, z), steps);
        return scene;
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
        var cell = new Cell((int)Round(x / Cell.Size), (int)Round(z / Cell.Size));
        float toPath = 12;
        for (int dz = -2; dz <= 2; dz++)
            for (int dx = -2; dx <= 2; dx++)
                if (map.IsOpen(cell + new Cell(dx, dz)))
                {
                    Vector3 centre = (cell + new Cell(dx, dz)).Centre;
                    toPath = Math.Min(toPath, Math.Max(Math.Abs(x - centre.X), Math.Abs(z - centre.Z)) - Cell.Size / 2);
                }
        float rise = SmoothStep(0.5f, 9, toPath);
        return rise * (1.2f + 2.4f * Noise.Soft(x * 0.13f + 90, z * 0.13f + 90, 5)) + (Noise.Soft(x * 0.6f + 50, z * 0.6f + 50, 4) - 0.5f) * 0.1f * Math.Min(1, Math.Max(0, toPath));
    }

    Vector3 Ground(float x, float z) => new(x, HeightAt(x, z), z);

    void AddCell(Scene scene, Cell cell, int steps)
    {
        const float Half = Cell.Size / 2;
        Vector3 centre = cell.Centre;
        var ground = new MeshBuilder { Gloss = 0.05f };
        ground.Sheet(6, 6, (u, v) => Ground(centre.X + (2 * u - 1) * Half, centre.Z + (1 - 2 * v) * Half),
            (u, v) => new((centre.X + (2 * u - 1) * Half) / 6, (centre.Z + (1 - 2 * v) * Half) / 6));
        Add(ground, Surfaces.Grass);

        if (steps == 0)
            AddPath(cell);
        else if (!map.IsClearing(cell))
            AddTrees(cell, steps);
        if (steps <= 1)
            AddGrass(cell);

        void Add(MeshBuilder mesh, Surface surface) => scene.Still.Add(new(mesh.Build(), surface, Matrix4x4.Identity, cell));

        void AddPath(Cell at)
        {
            var path = new MeshBuilder { Gloss = 0.1f };
            foreach (Cell way in Cell.Directions)
                if (map.IsOpen(at + way))
                {
                    Vector3 along = new(way.X, 0, way.Z), aside = new(-way.Z, 0, way.X);
                    path.Sheet(6, 5, (u, v) =>
                    {
                        Vector3 point = at.Centre + along * (v * Half - 0.6f * (1 - v));
                        float halfWidth = 1.35f + 0.6f * Noise.Soft((point.X + (u > 0.5f ? 31 : 7)) * 0.5f + 40, point.Z * 0.5f + 40, 3);
                        return point + aside * ((2 * u - 1) * halfWidth) + new Vector3(0, 0.012f + 0.012f * Sin(u * PI), 0);
                    }, (u, v) => new((at.Centre + along * (v * Half) + aside * (2 * u - 1) * 1.7f).X / 4, (at.Centre + along * (v * Half) + aside * (2 * u - 1) * 1.7f).Z / 4));
                }
            if (!path.IsEmpty)
                Add(path, Surfaces.Dirt);
        }

        void AddTrees(Cell at, int far)
        {
            var trunks = new MeshBuilder { Gloss = 0.15f, Tint = Colours.Rgb(0x7A6050) };
            var leaves = new MeshBuilder { Gloss = 0.05f };
            for (int tree = 0; tree < TreesACell; tree++)
            {
                float Chance(int roll) => Noise.Hash(at.X * 31 + tree, at.Z * 17 + roll, 9);
                float size = 0.8f + 0.7f * Chance(3);
                float x = at.Centre.X + Beside(at, (tree % 2 - 0.5f) * 3 + (Chance(1) - 0.5f) * 1.9f, size, Cell.East);
                float z = at.Centre.Z + Beside(at, (tree / 2 - 0.5f) * 3 + (Chance(2) - 0.5f) * 1.9f, size, Cell.South);
                trunks.Transform = leaves.Transform = Matrix4x4.CreateRotationY(Chance(4) * Tau) * Matrix4x4.CreateTranslation(Ground(x, z) - new Vector3(0, 0.1f, 0));
                Pine.BuildTrunk(trunks, size);
                Pine.BuildTiers(leaves, size, (int)(Chance(5) * 17), sides: far == 1 ? 14 : 9);
            }
            Add(trunks, Surfaces.Wood);
            Add(leaves, Surfaces.Leaf);
        }

        void AddGrass(Cell at)
        {
            var random = new Random(at.X * 71 + at.Z);
            var patch = new MeshBuilder { Gloss = 0.04f };
            for (int blade = 0; blade < 260; blade++)
            {
                float x = at.Centre.X + (random.NextSingle() * 2 - 1) * Half, z = at.Centre.Z + (random.NextSingle() * 2 - 1) * Half;
                if (!IsPath(at, x, z))
                    Meadow.AddBlade(patch, Ground(x, z) - new Vector3(0, 0.02f, 0), random);
            }
            if (!patch.IsEmpty)
                scene.Still.Add(new(patch.Build(), Surfaces.Plain, Matrix4x4.Identity, at) { IsTwoSided = true, IsFine = true, VisibleTo = GrassVisibleTo });
        }
    }

    /// <summary>Moves a tree away from a path, so that its branches leave it free.</summary>
    float Beside(Cell cell, float place, float size, Cell way)
    {
        float farthest = Cell.Size / 2 - 1.45f * size;
        if (map.IsOpen(cell + way))
            place = Math.Min(place, farthest);
        if (map.IsOpen(new Cell(cell.X - way.X, cell.Z - way.Z)))
            place = Math.Max(place, -farthest);
        return place;
    }

    bool IsPath(Cell cell, float x, float z)
    {
        const float HalfWidth = 1.7f;
        if (!map.IsOpen(cell))
            return false;
        float right = x - cell.Centre.X, down = z - cell.Centre.Z;
        return Math.Abs(right) < HalfWidth && Math.Abs(down) < HalfWidth
            || Math.Abs(down) < HalfWidth && map.IsOpen(cell + new Cell(Math.Sign(right), 0))
            || Math.Abs(right) < HalfWidth && map.IsOpen(cell + new Cell(0, Math.Sign(down)));
    }
}
