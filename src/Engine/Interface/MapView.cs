namespace Engine;

/// <summary>Something on a map, at its place in the world (x and z): a square of its colour, or a sign. Sizes are units of the world.</summary>
public readonly record struct MapMark(Vector2 place, float size, Colour colour, string sprite = "", float yaw = 0);

/// <summary>The world from above, as marks that code puts there.</summary>
public sealed class MapView : Graphic
{
    public readonly List<MapMark> marks = [];

    /// <summary>How much it shows: from its middle to its upper edge, in units of the world.</summary>
    public float halfHeight = 35;

    /// <summary>The place in its middle, x and z.</summary>
    [FilledByCode]
    public Vector2 centre;

    /// <summary>The direction that is up; 0 is north.</summary>
    [FilledByCode]
    public float yaw;
}
