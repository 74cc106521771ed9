namespace Pell2;

/// <summary>Moves the camera closer to the party in doorways. It would be inside the wall when the party looks sideways there.</summary>
public sealed class DoorwayCamera : Component
{
    const float MinDistance = 1.1f;

    /// <summary>Distances from the centre of the doorway at which the camera is still inside the wall, and at which it is clear of it.</summary>
    const float WallDistance = 0.7f, ClearDistance = 1.8f;

    float closeness;

    protected override void OnLateFrame()
    {
        Transform party = gameObject.parent!.transform;
        float current = Runtime.Current.Space.Ground.Level is { } map ? Closeness(map, party.position, party.forward) : 0;
        if (current == closeness)
            return;   // other code can move the camera, too
        closeness = current;
        transform.localPosition = GridMovement.CameraOffset with { Z = float.Lerp(GridMovement.CameraOffset.Z, -MinDistance, closeness) };
    }

    static float Closeness(LevelMap map, Vector3 position, Vector3 forward)
    {
        var cell = Cell.At(position);
        if (!map.IsGate(cell))
            return 0;
        Vector3 offset = position - cell.Centre;
        bool isNorthSouth = map.IsOpen(cell + Cell.North) || map.IsOpen(cell + Cell.South);
        var (distance, sidewaysView) = isNorthSouth ? (offset.Z, forward.X) : (offset.X, forward.Z);
        return Math.Clamp((ClearDistance - MathF.Abs(distance)) / (ClearDistance - WallDistance), 0, 1)
            * Math.Clamp((MathF.Abs(sidewaysView) - 0.5f) / 0.38f, 0, 1);
    }
}
