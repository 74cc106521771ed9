namespace Engine.Desktop;

/// <summary>The looks of all outdoor levels. <see cref="LevelLooks"/> gives them the names that levels use.</summary>
static class OutdoorLooks
{
    static readonly Skybox ClearNight = new(
        Horizon: new(0.13f, 0.20f, 0.29f), Zenith: new(0.025f, 0.04f, 0.10f), Cloud: new(0.17f, 0.23f, 0.33f), Glow: new(0.20f, 0.26f, 0.36f))
    {
        GlowPosition = new(25, 26),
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
        LanternColour = new(0.55f, 0.46f, 0.36f),
        FigureBoost = 3.4f,
    };

    /// <summary>A forest on a clear night.</summary>
    public static readonly OutdoorLook NightForest = new(Night, ClearNight);

    /// <summary>A garden in the last sunlight.</summary>
    public static readonly OutdoorLook EveningGarden = new(
        Night with { Sky = new(0.19f, 0.19f, 0.27f), Ground = new(0.09f, 0.075f, 0.060f), Fog = new(0.130f, 0.105f, 0.125f), FogDensity = 0.015f,
            SunDirection = Vector3.Normalize(new(-0.50f, 0.60f, 0.45f)), SunColour = new(1.5f, 0.90f, 0.55f) },
        new(Horizon: new(0.66f, 0.40f, 0.32f), Zenith: new(0.10f, 0.14f, 0.30f),
            Cloud: new(0.42f, 0.28f, 0.34f), Glow: new(0.70f, 0.38f, 0.20f)) { GlowPosition = new(310, 6) })
    {
        GrassColour = new(0.28f, 0.40f, 0.16f),
        Flowers = 9,
    };

    /// <summary>Rain at night, with the lights of a town in the distance.</summary>
    public static readonly OutdoorLook RainyRoad = new(
        Night with { Sky = new(0.062f, 0.084f, 0.120f), Fog = new(0.030f, 0.040f, 0.056f),
            FogDensity = 0.036f, SunColour = new(0.10f, 0.14f, 0.20f) },
        new(Horizon: new(0.13f, 0.16f, 0.21f), Zenith: new(0.045f, 0.055f, 0.080f),
            Cloud: new(0.10f, 0.12f, 0.16f), Glow: new(0.20f, 0.15f, 0.08f)) { GlowPosition = new(90, 2), HasTown = true })
    {
        GrassColour = new(0.24f, 0.32f, 0.17f),
        HasRain = true,
    };

    public static readonly OutdoorLook EveningRoad = new(
        new()
        {
            Sky = new(0.105f, 0.135f, 0.27f),
            Ground = new(0.08f, 0.07f, 0.07f),
            Fog = new(0.20f, 0.125f, 0.17f),
            FogDensity = 0.009f,
            SunDirection = Vector3.Normalize(new(-0.70f, 0.40f, 0.36f)),
            SunColour = new(0.95f, 0.50f, 0.30f),
            HaloStrength = 0.0030f,
            LanternColour = default,
            FigureBoost = 1,
            FigureAmbient = 1,
        },
        new(Horizon: new(0.74f, 0.40f, 0.30f), Zenith: new(0.12f, 0.15f, 0.33f),
            Cloud: new(0.72f, 0.40f, 0.36f), Glow: new(1, 0.62f, 0.28f)) { GlowPosition = new(20, 4), HasMountains = true })
    {
        GrassColour = new(0.30f, 0.38f, 0.15f),
        Ferns = 0,
        Flowers = 14,
    };

    /// <summary>A town at dusk, with lanterns and wet roofs.</summary>
    public static readonly OutdoorLook Town = new(
        Night with
        {
            Sky = new(0.085f, 0.115f, 0.215f), Fog = new(0.060f, 0.070f, 0.115f), FogDensity = 0.022f, SunColour = new(0.20f, 0.20f, 0.32f),
            FigureBoost = 1.4f,   // the town has enough lamps of its own
        },
        new(Horizon: new(0.52f, 0.36f, 0.34f), Zenith: new(0.07f, 0.10f, 0.24f),
            Cloud: new(0.28f, 0.22f, 0.32f), Glow: new(0.55f, 0.28f, 0.16f)) { GlowPosition = new(285, 3) })
    {
        Obstacles = ObstacleType.Houses,
        Ground = Surfaces.Cobbles,
        GrassBlades = 0,
        IsPaved = true,
    };

    /// <summary>The same town behind pages of the interface: brighter, with less fog, and without the party's lantern.</summary>
    public static readonly OutdoorLook SquareAtNight = Town with
    {
        Atmosphere = Night with { Sky = new(0.12f, 0.145f, 0.25f), Fog = new(0.060f, 0.070f, 0.115f), FogDensity = 0.012f,
            SunColour = new(0.62f, 0.62f, 0.80f), SunDirection = Vector3.Normalize(new(-0.45f, 0.55f, 0.70f)), LanternColour = default },
    };

    /// <summary>The same town early in the morning, without lit windows.</summary>
    public static readonly OutdoorLook MorningForecourt = Town with
    {
        Atmosphere = new()
        {
            Sky = new(0.33f, 0.33f, 0.34f),
            Ground = new(0.17f, 0.16f, 0.14f),
            Fog = new(0.60f, 0.58f, 0.53f),
            FogDensity = 0.014f,
            SunDirection = Vector3.Normalize(new(0.70f, 0.36f, 0.45f)),
            SunColour = new(1.25f, 1.05f, 0.80f),
            HaloStrength = 0.001f,
            LanternColour = default,
            FigureBoost = 1,
            FigureAmbient = 1,
        },
        Sky = new(Horizon: new(0.85f, 0.83f, 0.77f), Zenith: new(0.62f, 0.68f, 0.74f),
            Cloud: new(0.92f, 0.90f, 0.86f), Glow: new(0.40f, 0.32f, 0.20f)) { GlowPosition = new(57, 12) },
        Ground = Surfaces.SweptStone,
        LitFraction = 0,
    };

    /// <summary>A cold morning between high rocks.</summary>
    public static readonly OutdoorLook MountainPath = new(
        new()
        {
            Sky = new(0.22f, 0.29f, 0.42f),
            Ground = new(0.10f, 0.09f, 0.08f),
            Fog = new(0.36f, 0.42f, 0.52f),
            FogAbove = new(0.155f, 0.205f, 0.315f),
            FogDensity = 0.012f,
            SunDirection = Vector3.Normalize(new(0.62f, 0.50f, 0.35f)),
            SunColour = new(1.55f, 1.20f, 0.85f),
            HaloStrength = 0.001f,
            LanternColour = default,
            FigureBoost = 1,
            FigureAmbient = 1,
        },
        new(Horizon: new(0.80f, 0.74f, 0.70f), Zenith: new(0.26f, 0.40f, 0.62f),
            Cloud: new(0.92f, 0.88f, 0.86f), Glow: new(0.55f, 0.42f, 0.25f)) { GlowPosition = new(120, 18), HasMountains = true })
    {
        Obstacles = ObstacleType.Rocks,
        LitFraction = 0,
        HasAbyss = true,
        GrassColour = new(0.38f, 0.42f, 0.22f),
        GrassBlades = 120,
    };

    /// <summary>The edge of a village on a warm evening.</summary>
    public static readonly OutdoorLook LastHouses = new(Village.Dusk, Village.DuskSky)
    {
        Obstacles = ObstacleType.Houses,
        GrassColour = new(0.32f, 0.40f, 0.15f),
    };

    /// <summary>A sunny forest in the late afternoon.</summary>
    public static readonly OutdoorLook DaylightWood = new(
        new()
        {
            Sky = new(0.27f, 0.35f, 0.34f),
            Ground = new(0.12f, 0.13f, 0.07f),
            Fog = new(0.44f, 0.44f, 0.28f),
            FogDensity = 0.012f,
            SunDirection = Vector3.Normalize(new(0.55f, 0.62f, 0.40f)),
            SunColour = new(2.9f, 2.1f, 1.1f),
            HaloStrength = 0.001f,
            LanternColour = default,
            FigureBoost = 1,
            FigureAmbient = 1.1f,
        },
        new(Horizon: new(0.86f, 0.80f, 0.58f), Zenith: new(0.30f, 0.50f, 0.62f),
            Cloud: new(0.95f, 0.90f, 0.75f), Glow: new(0.50f, 0.40f, 0.18f)) { GlowPosition = new(60, 24) })
    {
        GrassColour = new(0.34f, 0.46f, 0.16f),
    };

    /// <summary>Noon between high trimmed hedges.</summary>
    public static readonly OutdoorLook Garden = new(
        new()
        {
            Sky = new(0.26f, 0.34f, 0.46f),
            Ground = new(0.12f, 0.13f, 0.08f),
            Fog = new(0.50f, 0.56f, 0.58f),
            FogDensity = 0.008f,
            SunDirection = Vector3.Normalize(new(-0.45f, 0.80f, 0.35f)),
            SunColour = new(1.9f, 1.70f, 1.30f),
            HaloStrength = 0.0008f,
            LanternColour = default,
            FigureBoost = 1,
            FigureAmbient = 1,
        },
        new(Horizon: new(0.80f, 0.86f, 0.88f), Zenith: new(0.22f, 0.42f, 0.72f),
            Cloud: new(1, 0.98f, 0.95f), Glow: new(0.30f, 0.28f, 0.20f)) { GlowPosition = new(310, 40) })
    {
        Obstacles = ObstacleType.Hedges,
        GrassColour = new(0.30f, 0.50f, 0.17f),
        GrassBlades = 260,
    };

    /// <summary>A clear night, with hedges that glow.</summary>
    public static readonly OutdoorLook GlassGarden = new(
        Night with { Sky = new(0.045f, 0.085f, 0.100f), Ground = new(0.012f, 0.034f, 0.030f), Fog = new(0.016f, 0.052f, 0.050f),
            FogDensity = 0.024f, SunColour = new(0.52f, 0.62f, 0.72f), SunDirection = Vector3.Normalize(new(-0.45f, 0.70f, 0.30f)), FigureBoost = 3,
            FigureAmbient = 3 },
        new(Horizon: new(0.118f, 0.227f, 0.235f), Zenith: new(0.047f, 0.102f, 0.149f), Cloud: new(0.11f, 0.20f, 0.22f),
            Glow: new(0.12f, 0.24f, 0.24f)) { GlowPosition = new(325, 30), HasMoonAndStars = true })
    {
        Obstacles = ObstacleType.GlassHedges,
        Ground = Surfaces.Lawn,
        GrassColour = new(0.16f, 0.36f, 0.40f),
        Ferns = 0,
        Flowers = 0,
    };
}
