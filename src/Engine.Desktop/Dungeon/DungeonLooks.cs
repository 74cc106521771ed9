using static Engine.Desktop.SurfaceRecipes;

namespace Engine.Desktop;

/// <summary>The looks of all dungeons. <see cref="LevelLooks"/> gives them the names that levels use.</summary>
static class DungeonLooks
{
    public static readonly DungeonLook Crypt = new(
        0x777069, 0x3C4228, new(9, 6) { Damp = 0.3f });

    /// <summary>Underground halls with ice mirrors.</summary>
    public static readonly DungeonLook IceLabyrinth = new(
        0x667D8A, 0x90B0C0, new(6, 3) { MortarTone = 1.1f, Damp = 0.2f })
    {
        AccentColour = 0x50F0B0,
        Floor = new(new(1024, 3, Blocks(new(5, 4) { Seed = 41, Damp = 1, Joint = 0.0030f, Bevel = 0.006f })), 0x4E6C78, 0x9CC8D4)
            { Gloss = 1.2f, SecondGloss = 2.4f },
        Atmosphere = new() { Sky = new(0.030f, 0.050f, 0.060f), Ground = new(0.012f, 0.022f, 0.024f), Fog = new(0.016f, 0.034f, 0.040f) },
    };

    /// <summary>A cave of old ice.</summary>
    public static readonly DungeonLook IceCave = new(0x8AB4C0, 0xC8E8F0, new(4, 3))
    {
        AccentColour = 0x50F0B0,
        IsCave = true,
        Wall = new(new(1024, 7, RockFace), 0x7AA8B8, 0xB8DCE8) { Gloss = 1.4f, SecondGloss = 1.8f },
        Floor = new(new(512, 4, Soil(19)), 0x88A8B4, 0xB0D0DC) { Gloss = 1.2f, SecondGloss = 1.8f },
    };

    /// <summary>An abandoned mine with reddish light.</summary>
    public static readonly DungeonLook StoneheartCavern = new(
        0x61544F, 0x2C1A16, new(4, 3) { MortarTone = 0.35f, Damp = 0.2f, Wear = 1.6f })
    {
        FireColour = 0xFFA870,
        AccentColour = 0xC070FF,
        IsCave = true,
        Wall = new(new(1024, 7, RockFace), 0x6E5E58, 0x4A3430) { Gloss = 0.8f, SecondGloss = 0.3f },
        Floor = new(new(512, 4, Soil(19)), 0x5C4E46, 0x46362E) { Gloss = 0.3f, SecondGloss = 0.7f },
        Atmosphere = new() { Sky = new(0.032f, 0.022f, 0.042f), Ground = new(0.030f, 0.012f, 0.010f), Fog = new(0.024f, 0.009f, 0.013f) },
    };

    /// <summary>A mine with warm lamp light.</summary>
    public static readonly DungeonLook SilverMine = new(
        0x6C6660, 0x2E2A26, new(4, 3) { MortarTone = 0.35f, Damp = 0.4f, Wear = 1.6f })
    {
        FireColour = 0xFFC070,
        AccentColour = 0xC8D8F0,
        IsCave = true,
        Wall = new(new(1024, 7, RockFace), 0x807A76, 0x4E4A48) { Gloss = 1, SecondGloss = 0.5f },
        Floor = new(new(512, 4, Soil(19)), 0x665C50, 0x4A443E) { Gloss = 0.4f, SecondGloss = 1.2f },
        Atmosphere = new() { Sky = new(0.040f, 0.038f, 0.036f), Fog = new(0.018f, 0.015f, 0.011f), FogDensity = 0.035f },
    };

    /// <summary>Family graves: clean pale stone, torches, and cold light from crystals.</summary>
    public static readonly DungeonLook Graves = new(
        0x6E7380, 0x3C4650, new(5, 3) { Damp = 0.15f, Wear = 0.6f })
    {
        Litter = 0.3f,
        FireColour = 0xFFC898,
        AccentColour = 0x58B8FF,
        NicheFraction = 0.6f,
        HasGravesInWalls = true,
        RoofSlope = 0.4f,
        Atmosphere = new() { Sky = new(0.046f, 0.066f, 0.120f), Ground = new(0.024f, 0.030f, 0.048f), Fog = new(0.012f, 0.018f, 0.032f) },
    };

    /// <summary>Wet pale stone below a well, lit from below.</summary>
    public static readonly DungeonLook Veins = new(
        0x5E6A78, 0x3A4650, new(6, 3) { Damp = 0.9f, Wear = 0.8f, Seed = 29 })
    {
        FireColour = 0xD8E4FF,
        AccentColour = 0x2A78FF,
        NicheFraction = 0,
        Atmosphere = new() { Sky = new(0.046f, 0.064f, 0.100f), Ground = new(0.026f, 0.040f, 0.066f), Fog = new(0.012f, 0.022f, 0.038f) },
    };

    /// <summary>Old stone under whitewash.</summary>
    public static readonly DungeonLook Whitewashed = new(0x7C756A, 0x3C4228, new(9, 6))
    {
        Litter = 0.15f,
        NicheFraction = 0.15f,
        HouseWall = Surfaces.Plaster,
        IsTimberFramed = true,
        RoofTint = 0xFFFFFF,
        Wall = new(new(1024, 4, WornPlaster(new(10, 6) { Seed = 5 })), 0x685E52, 0x726A5C) { SecondGloss = 0.2f },
    };

    /// <summary>Stone rooms with a timber ceiling: kitchens, cellars, guard rooms.</summary>
    public static readonly DungeonLook Timbered = new(0x7A6E5E, 0x8C7E68, new(10, 5) { Damp = 0.5f, Seed = 8 })
    {
        Litter = 0.2f,
        HasTimberCeiling = true,
        NicheFraction = 0,
        HouseWall = Surfaces.Wood,
        IsTimberFramed = true,
        RoofTint = 0xA8B498,
    };

    /// <summary>A cave of plain rock.</summary>
    public static readonly DungeonLook Cave = new(0x6E665C, 0x4A5038, new(5, 3))
    {
        IsCave = true,
        Wall = new(new(1024, 7, RockFace), 0x7A7268, 0x56603E) { Gloss = 0.6f, SecondGloss = 0.2f },
        Floor = new(new(512, 4, Soil(19)), 0x60564A, 0x4A4034) { Gloss = 0.3f, SecondGloss = 0.9f },
    };

    /// <summary>Wine cellars: dusty stone with a timber ceiling.</summary>
    public static readonly DungeonLook Cellar = new(0x74665A, 0x4A4438, new(8, 7) { Damp = 0.4f, Wear = 1.5f, Seed = 13, Bevel = 0.013f })
    {
        HasTimberCeiling = true,
        NicheFraction = 0,
        AccentColour = 0x90A8D0,
        HouseWall = Surfaces.FieldStone,
        RoofTint = 0xF0D8C8,
    };

    /// <summary>Heavy grey blocks.</summary>
    public static readonly DungeonLook Prison = new(0x666A6E, 0x323A34, new(7, 3) { Damp = 0.55f, Wear = 1.2f, Seed = 17 })
    {
        NicheFraction = 0,
        AccentColour = 0x88B0E0,
        RoofSlope = 0,
        Atmosphere = new() { Fog = new(0.012f, 0.016f, 0.022f), FogDensity = 0.055f },
    };

    /// <summary>Clean white tiles.</summary>
    public static readonly DungeonLook Laboratory = new(0xA8ACAC, 0x7C8A80,
        new(16, 16) { MortarTone = 0.72f, Damp = 0.25f, Wear = 0.25f, Halved = 0, Unevenness = 0.2f, Bevel = 0.004f, Joint = 0.0016f, Seed = 23 })
    {
        Litter = 0,
        NicheFraction = 0,
        FireColour = 0xFFDCC0,
        AccentColour = 0x70E8D0,
        Shelf = Surfaces.PaintedWood,
        Atmosphere = new() { Fog = new(0.020f, 0.028f, 0.030f), FogDensity = 0.04f },
    };

    /// <summary>Small black bricks with lighter mortar, and soot from a forge.</summary>
    public static readonly DungeonLook TollTunnel = new(
        0x423E3C, 0x2A2422, new(30, 12) { MortarTone = 2.6f, Damp = 0.2f, Wear = 1.4f, Seed = 29, Joint = 0.0034f, Bevel = 0.005f })
    {
        NicheFraction = 0,
        FireColour = 0xFF9850,
        AccentColour = 0x7FA8D8,
        Atmosphere = new() { Sky = new(0.044f, 0.032f, 0.030f), Ground = new(0.030f, 0.016f, 0.011f), Fog = new(0.022f, 0.010f, 0.007f) },
    };

    /// <summary>A small cloister with pale green light.</summary>
    public static readonly DungeonLook GlassVault = new(
        0x5C6870, 0x2E4844, new(5, 9) { Damp = 0.5f, Wear = 0.7f, Seed = 37 })
    {
        NicheFraction = 0.12f,
        FireColour = 0xFFD0A0,
        AccentColour = 0x7CE8C8,
        Atmosphere = new() { Sky = new(0.052f, 0.046f, 0.088f), Ground = new(0.030f, 0.022f, 0.036f), Fog = new(0.013f, 0.018f, 0.028f) },
    };
}
