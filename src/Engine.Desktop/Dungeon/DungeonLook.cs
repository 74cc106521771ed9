using static Engine.Desktop.SurfaceRecipes;

namespace Engine.Desktop;

/// <summary>All that tells one dungeon from the next.</summary>
/// <param name="stone">Its colour.</param>
/// <param name="damp">What covers it here and there: moss, frost, lime.</param>
/// <param name="masonry">How the walls are laid.</param>
sealed class DungeonLook(int stone, int damp, SurfaceRecipes.Masonry masonry)
{
    public Atmosphere Atmosphere { get; init; } = new();
    public int FireColour { get; init; } = 0xFFCA98;

    /// <summary>The one cold light among the fires.</summary>
    public int AccentColour { get; init; } = 0x60D8FF;

    /// <summary>Of all bare walls, so many have a niche; family graves lie in them.</summary>
    public float NicheShare { get; init; } = 0.25f;
    public bool HasGravesInWalls { get; init; }

    /// <summary>How much of what falls off the walls stays where it is. At 0 there is no dirt at all.</summary>
    public float Litter { get; init; } = 0.6f;

    /// <summary>What its shelves are made of.</summary>
    public Surface Furniture { get; init; } = Surfaces.Wood;

    /// <summary>Beams and boards in place of a vault.</summary>
    public bool HasTimberCeiling { get; init; }

    /// <summary>Dug, not built.</summary>
    public bool IsCave { get; init; }

    public Surface Wall { get; init; } = new(new(1024, 5, Blocks(masonry)), stone, damp) { SecondGloss = 0.6f };
    // ---- Where it stands under the open sky ----

    /// <summary>Its outer walls, if they aren't like the inner ones.</summary>
    public Surface? HouseWall { get; init; }

    /// <summary>Posts and beams in its outer walls, and light in the windows.</summary>
    public bool IsTimberFramed { get; init; }
    public int RoofTint { get; init; } = 0x98A4B4;

    /// <summary>A flat roof has battlements.</summary>
    public float RoofSlope { get; init; } = 0.75f;

    public Surface Vault { get; } = new(new(512, 4, Blocks(masonry with { Rows = 12, Columns = 6, Seed = 2, Joint = 0.0026f })), stone, damp);
    public Surface Floor { get; init; } = new(new(1024, 3.6f, Blocks(masonry with { Rows = 5, Columns = 4, Seed = 3, Damp = 0.9f, Joint = 0.0036f })), stone, 0x3A3630)
    {
        SecondGloss = 2,
    };
    public Surface Trim { get; } = new(new(512, 3, CutStone(4, 4)), stone) { Gloss = 0.5f };
}
