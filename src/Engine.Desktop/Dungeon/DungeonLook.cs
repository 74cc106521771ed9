using static Engine.Desktop.SurfaceRecipes;

namespace Engine.Desktop;

/// <summary>Materials, colours and light of a dungeon.</summary>
/// <param name="stoneColour">Colour of the stone.</param>
/// <param name="patchColour">Colour of patches on the stone: moss, frost or lime.</param>
/// <param name="masonry">Layout of the stone blocks in walls, floor and vault.</param>
sealed class DungeonLook(int stoneColour, int patchColour, SurfaceRecipes.Masonry masonry)
{
    public Atmosphere Atmosphere { get; init; } = new();
    public int FireColour { get; init; } = 0xFFCA98;

    /// <summary>Colour of magical and cold light, in contrast to the fires.</summary>
    public int AccentColour { get; init; } = 0x60D8FF;

    /// <summary>Fraction of bare walls with a niche, from 0 to 1. Niches hold graves if <see cref="HasGravesInWalls"/> is set.</summary>
    public float NicheFraction { get; init; } = 0.25f;
    public bool HasGravesInWalls { get; init; }

    /// <summary>Amount of stone chips along the walls, from 0 to 1. At 0 the floor has no dirt at all.</summary>
    public float Litter { get; init; } = 0.6f;

    /// <summary>Material of shelves.</summary>
    public Surface Shelf { get; init; } = Surfaces.Wood;

    /// <summary>True for beams and boards in place of a vault.</summary>
    public bool HasTimberCeiling { get; init; }

    /// <summary>True for rough rock in place of masonry.</summary>
    public bool IsCave { get; init; }

    public Surface Wall { get; init; } = new(new(1024, 5, Blocks(masonry)), stoneColour, patchColour) { SecondGloss = 0.6f };

    /// <summary>Surface of the outer walls of rooms in outdoor levels, if it differs from <see cref="Wall"/>.</summary>
    public Surface? HouseWall { get; init; }

    /// <summary>In outdoor levels: true for a timber-framed house with windows and a chimney, false for a stone building.</summary>
    public bool IsTimberFramed { get; init; }
    public int RoofTint { get; init; } = 0x98A4B4;

    /// <summary>Rise of the roof for each horizontal metre. 0 makes a flat roof with battlements.</summary>
    public float RoofSlope { get; init; } = 0.75f;

    public Surface Vault { get; } = new(new(512, 4, Blocks(masonry with { Rows = 12, Columns = 6, Seed = 2, Joint = 0.0026f })), stoneColour, patchColour);
    public Surface Floor { get; init; } = new(
        new(1024, 3.6f, Blocks(masonry with { Rows = 5, Columns = 4, Seed = 3, Damp = 0.9f, Joint = 0.0036f })), stoneColour, 0x3A3630)
    {
        SecondGloss = 2,
    };
    public Surface Trim { get; } = new(new(512, 3, CutStone(4, 4)), stoneColour) { Gloss = 0.5f };
}
