namespace Engine.Desktop;

/// <summary>The valley behind the main menu, late in the evening. The scene file lists its objects.</summary>
static class Village
{
    public static readonly Skybox DuskSky = new(
        Horizon: new(0.96f, 0.60f, 0.40f), Zenith: new(0.17f, 0.20f, 0.40f), Cloud: new(0.90f, 0.52f, 0.42f), Glow: new(1, 0.62f, 0.28f))
    {
        GlowPosition = new(318, 6),
        HasMountains = true,
    };

    public static readonly Atmosphere Dusk = new()
    {
        Sky = new(0.15f, 0.19f, 0.36f),
        Ground = new(0.10f, 0.08f, 0.07f),
        Fog = new(0.48f, 0.26f, 0.20f),
        FogDensity = 0.0125f,
        SunDirection = Vector3.Normalize(new(-0.70f, 0.44f, -0.36f)),
        SunColour = new(2.6f, 1.25f, 0.50f),
        HaloStrength = 0.0022f,
        LanternColour = default,
        FigureBoost = 1,
        FigureAmbient = 1,
    };

    public static Scene Build()
    {
        var terrain = new Terrain(HeightAt, PathAt, new(Dusk, DuskSky) { GrassColour = new(0.32f, 0.40f, 0.15f) });
        var scene = new Scene { Atmosphere = Dusk, Sky = DuskSky, IsOpenAir = true, Terrain = terrain };
        var cells = from z in Enumerable.Range(-12, 15) from x in Enumerable.Range(-9, 19) select new Cell(x, z);
        foreach (StaticPart[] parts in DedicatedThreads.Make([.. cells], cell => BuildCell(terrain, cell).ToArray()))
            scene.StaticParts.AddRange(parts);
        scene.StaticParts.AddRange(PlantTrees(terrain));
        scene.Particles.Emitters.Add(new(ParticleRecipes.Firefly, new(0, 1, 5)));
        return scene;
    }

    static IEnumerable<StaticPart> BuildCell(Terrain terrain, Cell cell)
    {
        bool isNear = cell.row >= -2 && Math.Abs(cell.column) <= 2;
        foreach (StaticPart ground in terrain.BuildGround(cell, isNear))
            yield return ground;
        if (isNear)
            yield return terrain.BuildUndergrowth(cell, blades: cell.row >= 0 ? 420 : 220, ferns: 2, flowers: 12);
    }

    static float HeightAt(float x, float z)
    {
        float hills = Math.Max(0, Math.Abs(x + 2) - 8) * 0.15f + Math.Max(0, -z - 16) * 0.13f;
        float bumps = (Noise.Soft(x * 0.5f + 50, z * 0.5f + 50, 4) - 0.5f) * 0.25f * Math.Min(1, Math.Abs(x) / 4);
        return hills * (0.6f + 0.9f * Noise.Soft(x * 0.07f + 50, z * 0.07f + 50, 3)) + bumps;
    }

    static float PathAt(float x, float z)
    {
        float edgeNoise = (Noise.Clouds(x * 0.8f + 60, z * 0.8f + 60, 9) - 0.45f) * 2;
        return 1 - SmoothStep(1.1f, 2.4f, Math.Abs(x - Sin(z * 0.16f) * 1.4f) + edgeNoise);
    }

    /// <summary>Trees on the hills, but not in the valley.</summary>
    static IEnumerable<StaticPart> PlantTrees(Terrain terrain)
    {
        var random = new Random(11);
        for (int tree = 0; tree < 130; tree++)
        {
            float x = (random.NextSingle() * 2 - 1) * 48, z = 6 - random.NextSingle() * 66, size = 0.9f + 0.8f * random.NextSingle();
            bool isInValley = x > -24 && x < 13 && z > -44;
            if (!isInValley)
                foreach (StaticPart part in terrain.BuildFir(x, z, size, tree, isNear: z > -14 && Math.Abs(x) < 22))
                    yield return part;
        }
    }
}
