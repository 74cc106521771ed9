namespace Engine.Desktop;

/// <summary>The light and haze that are everywhere in a place. Colours are linear and may exceed 1.</summary>
sealed record Atmosphere
{
    public Vector3 Sky { get; init; } = new(0.046f, 0.068f, 0.118f);
    public Vector3 Ground { get; init; } = new(0.022f, 0.027f, 0.040f);
    public Vector3 Fog { get; init; } = new(0.010f, 0.012f, 0.018f);
    public float FogDensity { get; init; } = 0.05f;

    /// <summary>What far things fade into that rise above the haze of the ground: the sky behind them. Without it, the same.</summary>
    public Vector3? FogAbove { get; init; }

    public Vector3 SunDirection { get; init; } = Vector3.UnitY;
    public Vector3 SunColour { get; init; }
    public float HaloStrength { get; init; } = 0.0032f;

    /// <summary>The light that the party carries.</summary>
    public Vector3 Lantern { get; init; } = new(0.75f, 0.72f, 0.70f);

    /// <summary>Figures get more of the party's lantern than walls, so that the player sees whom he meets...</summary>
    public float FigureBoost { get; init; } = 3;

    /// <summary>...and more of the light that is everywhere.</summary>
    public float FigureAmbient { get; init; } = 1.7f;
}
