namespace Pell2;

/// <summary>Whether a tap on a thing in the world counts: nothing of the interface lies over it, and the party stands near enough.</summary>
public static class WorldTap
{
    /// <summary>How far a hand reaches: to all in this cell, or to the next one, too.</summary>
    public const float ThisCell = 5, NextCellToo = 8;

    public static bool Reaches(Component thing, float range = ThisCell) =>
        !Pointer.IsOverInterface && DistanceToParty(thing.transform.position) <= range;

    public static float DistanceToParty(Vector3 point) =>
        GridMovement.instance is { } party ? Vector3.Distance(party.transform.position, point) : float.PositiveInfinity;
}
