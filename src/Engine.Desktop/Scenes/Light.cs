namespace Engine.Desktop;

/// <summary>A light, such as a fire, a lamp or a glowing stone. Movable objects are lit by lights up to two walkable cells away.</summary>
sealed class Light(Vector3 position, Vector3 colour, float range)
{
    public Vector3 Position { get; set; } = position;
    public Vector3 Colour { get; set; } = colour;
    public float Range => range;
    public Cell Cell => Cell.AtDrawingPosition(Position);

    /// <summary>The effect that the light belongs to. Lights of effects are created again in every frame.</summary>
    public object? Owner { get; init; }

    /// <summary>True for lights that never change. Their light on static geometry is baked.</summary>
    public bool IsStatic { get; init; }

    public bool IsFire => Colour.X > Colour.Z * 1.5f;

    public float StrengthAt(float distance)
    {
        float fraction = distance / Range, fade = Math.Max(0, 1 - fraction * fraction * fraction * fraction);
        return fade * fade / (1 + 0.175f * distance * distance);
    }

    public float Flicker(float time) => !IsFire ? 1 :
        0.86f
        + 0.09f * Sin(time * 9.1f + Position.X * 3)
        + 0.06f * Sin(time * 23.7f + Position.Z * 7)
        + 0.05f * Sin(time * 3.3f + Position.X);
}
