using static Pell2.Door;

namespace Pell2;

/// <summary>Moves one leaf of a door between its closed and its open pose. The closed pose is the one in the level file.</summary>
sealed class DoorMotion
{
    readonly Transform leaf;
    readonly Vector3 closedPosition, closedAngles, openPosition, openAngles;

    DoorMotion(Transform leaf, Vector3 offset, float yaw)
    {
        this.leaf = leaf;
        (closedPosition, closedAngles) = (leaf.localPosition, leaf.localAngles);
        (openPosition, openAngles) = (closedPosition + offset, closedAngles + new Vector3(0, yaw, 0));
    }

    public static DoorMotion Turn(Transform leaf, float degrees) => new(leaf, Vector3.Zero, degrees);

    public static DoorMotion For(Transform door, OpenDirection direction, float moveAmount) => direction switch
    {
        OpenDirection.HORIZONTAL                         => Turn(door, -125),
        OpenDirection.HORIZONTAL_RELATIVE                => Turn(door, 110),
        OpenDirection.HORIZONTAL_RELATIVE_OTHER_SIDE     => Turn(door, -110),
        OpenDirection.HORIZONTAL_MOVE_AMOUNT_DETERMINES  => Turn(door, moveAmount),
        OpenDirection.HORIZONTAL_SLIDE_LEFT
            or OpenDirection.HORIZONTAL_SLIDE_LEFT_RELATIVE => Slide(door, new(0, 0, -2.3f)),
        OpenDirection.HORIZONTAL_SLIDE_PROCEDURAL        => Slide(door, new(2.3f, 0, 0)),
        OpenDirection.VERTICAL_PROCEDURAL                => Slide(door, new(0, 4, 0)),
        OpenDirection.GOES_INTO_THE_FLOOR                => Slide(door, new(0, -6, 0)),
        OpenDirection.MAGIC                              => Slide(door, new(0, -7, 0)),
        _                                                => Slide(door, new(0, 5, 0)),
    };

    static DoorMotion Slide(Transform door, Vector3 offset) => new(door, offset, 0);

    /// <summary>Starts at the current pose, so a door that is stopped half-way still ends in the right one.</summary>
    public void Start(bool toOpen, float seconds, Action onFinished)
    {
        Tween.StopAll(leaf);
        if (seconds == 0)
        {
            Set(toOpen);
            onFinished();
            return;
        }
        Vector3 fromPosition = leaf.localPosition, fromAngles = leaf.localAngles;
        Vector3 toPosition = toOpen ? openPosition : closedPosition, toAngles = toOpen ? openAngles : closedAngles;
        float yawChange = RemainingYaw(fromAngles.Y, toAngles.Y, toOpen);
        Tween.Start(leaf, seconds, () => { }, t =>
        {
            leaf.localPosition = Vector3.Lerp(fromPosition, toPosition, t);
            leaf.localAngles = t == 1 ? toAngles : fromAngles + new Vector3(0, yawChange * t, 0);
        }).Then(onFinished);
    }

    float RemainingYaw(float from, float to, bool toOpen)
    {
        float fullYaw = openAngles.Y - closedAngles.Y, remaining = Angles.Difference(from, to);
        bool isWrongDirection = remaining != 0 && fullYaw != 0 && MathF.Sign(remaining) != (toOpen ? MathF.Sign(fullYaw) : -MathF.Sign(fullYaw));
        return isWrongDirection ? remaining - MathF.Sign(remaining) * 360 : remaining;
    }

    public void Set(bool isOpen)
    {
        Tween.StopAll(leaf);
        (leaf.localPosition, leaf.localAngles) = isOpen ? (openPosition, openAngles) : (closedPosition, closedAngles);
    }
}
