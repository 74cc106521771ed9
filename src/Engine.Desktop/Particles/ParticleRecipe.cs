namespace Engine.Desktop;

/// <summary>How one kind of particle starts, moves and fades. Lengths are in metres, times in seconds.</summary>
sealed record ParticleRecipe(Rectangle Sprite)
{
    /// <summary>0 for single effects, such as spells.</summary>
    public float PerSecond { get; init; }
    public float Life { get; init; } = 1;
    public (float from, float to) Size { get; init; }
    public (int from, int to) Colour { get; init; }
    public float Alpha { get; init; } = 1;

    public Vector3 Velocity { get; init; }
    public float SpeedSpread { get; init; }
    public float StartSpread { get; init; }

    /// <summary>Starts on a circle of this radius and moves away from its centre.</summary>
    public float RingRadius { get; init; }
    public float SpeedOutwards { get; init; }

    /// <summary>Speed around the centre of the circle.</summary>
    public float SpeedAround { get; init; }

    public float Gravity { get; init; }
    public float Swirl { get; init; }

    /// <summary>Lies flat on the ground instead of facing the camera.</summary>
    public bool IsFlat { get; init; }

    /// <summary>
    /// Lowest height of its centre above the ground, which is at height 0, in halves of its own height. Otherwise, the ground would cut it off
    /// in a hard line. Soft shapes can be a little lower.
    /// </summary>
    public float GroundClearance { get; init; }

    /// <summary>Distance in metres by which it is drawn nearer to the camera. Otherwise, the wall behind a lamp would cut off its glow.</summary>
    public float CameraOffset { get; init; }

    /// <summary>True for fire and magic, which use additive blending. Smoke uses alpha blending.</summary>
    public bool IsAdditive { get; init; } = true;

    /// <summary>True for rain, which doesn't fall below roofs.</summary>
    public bool IsWeather { get; init; }
}
