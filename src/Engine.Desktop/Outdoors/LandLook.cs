namespace Engine.Desktop;

/// <summary>What stands where nobody walks.</summary>
enum Wilds { Firs, Rocks, Houses, Hedges, GlassHedges }

/// <summary>All that tells one place under the open sky from the next.</summary>
sealed record LandLook(Atmosphere Air, SkyPainting Sky)
{
    public Wilds Wilds { get; init; }

    /// <summary>Its second stuff is what people walk on.</summary>
    public Surface Ground { get; init; } = Surfaces.Meadow;
    public Vector3 GrassColour { get; init; } = new(0.26f, 0.40f, 0.16f);
    public int Blades { get; init; } = 190;

    /// <summary>In each cell beside the way.</summary>
    public int Ferns { get; init; } = 5;
    public int Flowers { get; init; } = 3;

    /// <summary>Streets are paved from wall to wall; elsewhere a path is worn into the grass.</summary>
    public bool IsPaved { get; init; }
    public bool HasRain { get; init; }

    /// <summary>Of all houses, so many have somebody up and a light in the window.</summary>
    public float LitShare { get; init; } = 0.75f;

    /// <summary>A blank in the map is no clearing but an abyss.</summary>
    public bool IsHigh { get; init; }
}
