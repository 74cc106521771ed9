namespace Engine.Desktop;

/// <summary>How one kind of particle is born, moves and fades. Lengths are in metres, times in seconds.</summary>
sealed record ParticleRecipe(Rectangle Sprite)
{
    public float PerSecond { get; init; }
    public float Life { get; init; } = 1;
    public (float from, float to) Size { get; init; }
    public (int from, int to) Colour { get; init; }
    public float Alpha { get; init; } = 1;

    public Vector3 Speed { get; init; }
    public float SpeedSpread { get; init; }
    public float StartSpread { get; init; }

    /// <summary>Starts on a circle of this radius and moves away from its middle.</summary>
    public float RingRadius { get; init; }
    public float SpeedOutwards { get; init; }

    /// <summary>Round the middle of the circle.</summary>
    public float SpeedAround { get; init; }

    public float Fall { get; init; }
    public float Swirl { get; init; }

    /// <summary>Lies on the ground in place of facing the eye.</summary>
    public bool IsFlat { get; init; }

    /// <summary>Fire and magic add light; smoke covers what lies behind.</summary>
    public bool IsLight { get; init; } = true;

    /// <summary>Comes from the sky, and no further than a roof.</summary>
    public bool IsWeather { get; init; }
}
