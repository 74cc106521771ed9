namespace Engine;

/// <summary>A road on a <see cref="Chart"/>, between two points in canvas units, with y down.</summary>
/// <param name="bend">How far the road curves away from the straight line, as a share of its length.</param>
/// <param name="isKnown">True for roads that the party has walked. They are drawn dashed, others dotted.</param>
public readonly record struct ChartRoad(Vector2 from, Vector2 to, float bend, bool isKnown);

/// <summary>A painted map on parchment. Mountains and trees keep clear of the places on it.</summary>
public sealed class Chart : Graphic
{
    [FilledByCode] public IReadOnlyList<Vector2> places = [];
    [FilledByCode] public IReadOnlyList<ChartRoad> roads = [];

    /// <summary>Changes whenever the map has to be painted again.</summary>
    public int version { get; private set; }

    public void Show(IReadOnlyList<Vector2> newPlaces, IReadOnlyList<ChartRoad> newRoads)
    {
        if (!newRoads.SequenceEqual(roads))
            version++;
        (places, roads) = (newPlaces, newRoads);
    }
}
