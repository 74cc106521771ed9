namespace Engine;

/// <summary>A marker on a map at a position in the world (x and z): a coloured square or a sprite. Its size is in world units.</summary>
public readonly record struct MapMark(Vector2 position, float size, Colour colour, string sprite = "", float yaw = 0);

/// <summary>A map of the world from above. Code adds the markers.</summary>
public sealed class MapView : Graphic
{
    public readonly List<MapMark> marks = [];

    /// <summary>Half of the visible height, in world units.</summary>
    public float halfHeight = 35;

    /// <summary>Position in the world at the centre of the map, x and z.</summary>
    [NotSerialized]
    public Vector2 centre;

    /// <summary>Direction that is up on the map, as yaw in degrees; 0 is north.</summary>
    [NotSerialized]
    public float yaw;
}
