namespace Engine;

/// <summary>A road on a drawn map, between two points of its sheet, y down.</summary>
/// <param name="bend">How far it leaves the straight line, as a share of its length.</param>
/// <param name="isKnown">Others are dotted.</param>
public readonly record struct ChartRoad(Vector2 from, Vector2 to, float bend, bool isKnown);

/// <summary>A drawn land on parchment. Mountains and trees leave room for whatever stands on it.</summary>
public sealed class Chart : Graphic
{
    [FilledByCode] public IReadOnlyList<Vector2> places = [];
    [FilledByCode] public IReadOnlyList<ChartRoad> roads = [];

    /// <summary>Grows with every change, so that it is drawn anew.</summary>
    public int version { get; private set; }

    public void Show(IReadOnlyList<Vector2> newPlaces, IReadOnlyList<ChartRoad> newRoads)
    {
        if (!newRoads.SequenceEqual(roads))
            version++;
        (places, roads) = (newPlaces, newRoads);
    }
}
