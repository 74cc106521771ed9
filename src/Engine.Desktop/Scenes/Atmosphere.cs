namespace Engine.Desktop;

/// <summary>Ambient light, fog and sunlight of a level. Colours are linear and can exceed 1.</summary>
sealed record Atmosphere
{
    public Vector3 Sky { get; init; } = new(0.046f, 0.068f, 0.118f);
    public Vector3 Ground { get; init; } = new(0.022f, 0.027f, 0.040f);
    public Vector3 Fog { get; init; } = new(0.010f, 0.012f, 0.018f);
    public float FogDensity { get; init; } = 0.05f;

    /// <summary>Fog colour for distant objects above the horizon, usually that of the sky. If null, <see cref="Fog"/>.</summary>
    public Vector3? FogAbove { get; init; }

    public Vector3 SunDirection { get; init; } = Vector3.UnitY;
    public Vector3 SunColour { get; init; }
    public float HaloStrength { get; init; } = 0.0032f;

    /// <summary>The light that the party carries.</summary>
    public Vector3 LanternColour { get; init; } = new(0.75f, 0.72f, 0.70f);

    /// <summary>Factor for the party's lantern on figures, so that they stand out from the walls.</summary>
    public float FigureBoost { get; init; } = 3;

    /// <summary>Factor for the ambient light on figures.</summary>
    public float FigureAmbient { get; init; } = 1.7f;
}
