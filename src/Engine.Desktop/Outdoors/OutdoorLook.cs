namespace Engine.Desktop;

/// <summary>What fills the cells that can't be entered.</summary>
enum ObstacleType { Firs, Rocks, Houses, Hedges, GlassHedges }

/// <summary>Ground, plants, sky and light of an outdoor level.</summary>
sealed record OutdoorLook(Atmosphere Atmosphere, Skybox Sky)
{
    public ObstacleType Obstacles { get; init; }

    /// <summary>The second colour of this surface is used for paths.</summary>
    public Surface Ground { get; init; } = Surfaces.Meadow;
    public Vector3 GrassColour { get; init; } = new(0.26f, 0.40f, 0.16f);

    /// <summary>Blades of grass in each cell on or next to a path.</summary>
    public int GrassBlades { get; init; } = 190;

    /// <summary>Number in each cell next to a path. Cells on a path have at most one.</summary>
    public int Ferns { get; init; } = 5;

    /// <summary>Number in each cell on or next to a path.</summary>
    public int Flowers { get; init; } = 3;

    /// <summary>True for streets that are paved from wall to wall. Otherwise paths are worn into the grass.</summary>
    public bool IsPaved { get; init; }
    public bool HasRain { get; init; }

    /// <summary>Fraction of houses with lit windows, from 0 to 1.</summary>
    public float LitFraction { get; init; } = 0.75f;

    /// <summary>True if a space in the map is an abyss in place of a clearing.</summary>
    public bool HasAbyss { get; init; }
}
