namespace Pell2;

/// <summary>Moves the camera closer to the party in doorways. It would be inside the wall when the party looks sideways there.</summary>
public sealed class DoorwayCamera : Component
{
    const float Closest = 1.1f;

    /// <summary>Distances from the centre of the doorway at which the camera is still inside the wall, and at which it is clear of it.</summary>
    const float InWall = 0.7f, BesideWall = 1.8f;

    float closeness;

    protected override void OnLateFrame()
    {
        Transform party = gameObject.parent!.transform;
        float now = Runtime.Current.Space.Ground.Level is { } map ? Closeness(map, party.position, party.forward) : 0;
        if (now == closeness)
            return;   // other code can move the camera, too
        closeness = now;
        transform.localPosition = GridMovement.CameraOffset with { Z = float.Lerp(GridMovement.CameraOffset.Z, -Closest, closeness) };
    }

    static float Closeness(LevelMap map, Vector3 position, Vector3 view)
    {
        var cell = Cell.At(position);
        if (!map.IsGate(cell))
            return 0;
        Vector3 off = position - cell.Centre;
        bool isPassedNorthwards = map.IsOpen(cell + Cell.North) || map.IsOpen(cell + Cell.South);
        var (way, aside) = isPassedNorthwards ? (off.Z, view.X) : (off.X, view.Z);
        return Math.Clamp((BesideWall - MathF.Abs(way)) / (BesideWall - InWall), 0, 1) * Math.Clamp((MathF.Abs(aside) - 0.5f) / 0.38f, 0, 1);
    }
}
