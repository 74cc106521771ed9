namespace Engine.Desktop;

/// <summary>A figure that stands somewhere and does something.</summary>
sealed record Actor(Figure Figure, Vector3 Position, float Yaw, Cell Cell = default)
{
    public string Clip { get; init; } = "idle";

    /// <summary>For pictures: shows this moment of the clip instead of playing it.</summary>
    public float? FrozenAt { get; init; }
    public float ShadowRadius { get; init; } = 0.95f;
}
