namespace Engine;

/// <summary>A road on a <see cref="ParchmentMap"/>, between two points in canvas units, with y down.</summary>
/// <param name="bend">How far the road curves away from the straight line, as a fraction of its length.</param>
/// <param name="isKnown">True for roads that the party has walked. They are drawn dashed, others dotted.</param>
public readonly record struct ParchmentRoad(Vector2 from, Vector2 to, float bend, bool isKnown);

/// <summary>A painted map on parchment. Mountains and trees keep clear of the places on it.</summary>
public sealed class ParchmentMap : Graphic
{
    [NotSerialized] public IReadOnlyList<Vector2> places = [];
    [NotSerialized] public IReadOnlyList<ParchmentRoad> roads = [];

    /// <summary>Changes whenever the map has to be painted again.</summary>
    public int version { get; private set; }

    /// <summary>Paints a map in the background that may soon be visible. Set by the renderer.</summary>
    public static Action<ParchmentMap> Prepare { get; set; } = _ => { };

    public void Show(IReadOnlyList<Vector2> newPlaces, IReadOnlyList<ParchmentRoad> newRoads)
    {
        if (!newRoads.SequenceEqual(roads) || !newPlaces.SequenceEqual(places))
            version++;
        (places, roads) = (newPlaces, newRoads);
        Prepare(this);
    }
}
