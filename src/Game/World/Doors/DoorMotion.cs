using static Pell2.Door;

namespace Pell2;

/// <summary>Moves one leaf of a door between its closed and its open pose. The closed pose is the one in the level file.</summary>
sealed class DoorMotion
{
    readonly Transform leaf;
    readonly Vector3 closedPlace, closedTurn, openPlace, openTurn;

    DoorMotion(Transform leaf, Vector3 direction, float turn)
    {
        this.leaf = leaf;
        (closedPlace, closedTurn) = (leaf.localPosition, leaf.localAngles);
        (openPlace, openTurn) = (closedPlace + direction, closedTurn + new Vector3(0, turn, 0));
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

    static DoorMotion Slide(Transform door, Vector3 direction) => new(door, direction, 0);

    /// <summary>Starts at the current pose, so a door that is stopped half-way still ends in the right one.</summary>
    public void Start(bool toOpen, float seconds, Action done)
    {
        Tween.StopAll(leaf);
        if (seconds == 0)
        {
            Set(toOpen);
            done();
            return;
        }
        Vector3 fromPlace = leaf.localPosition, fromTurn = leaf.localAngles;
        Vector3 toPlace = toOpen ? openPlace : closedPlace, toTurn = toOpen ? openTurn : closedTurn;
        float turn = TurnLeft(fromTurn.Y, toTurn.Y, toOpen);
        Tween.Start(leaf, seconds, () => { }, share =>
        {
            leaf.localPosition = Vector3.Lerp(fromPlace, toPlace, share);
            leaf.localAngles = share == 1 ? toTurn : fromTurn + new Vector3(0, turn * share, 0);
        }).Then(done);
    }

    float TurnLeft(float from, float to, bool toOpen)
    {
        float whole = openTurn.Y - closedTurn.Y, left = Angles.Difference(from, to);
        bool isWrongWay = left != 0 && whole != 0 && MathF.Sign(left) != (toOpen ? MathF.Sign(whole) : -MathF.Sign(whole));
        return isWrongWay ? left - MathF.Sign(left) * 360 : left;
    }

    public void Set(bool open)
    {
        Tween.StopAll(leaf);
        (leaf.localPosition, leaf.localAngles) = open ? (openPlace, openTurn) : (closedPlace, closedTurn);
    }
}
