namespace Pell2;

/// <summary>
/// Moves a camera from cell to cell for developers, with the keys W, S, A, D, Q and E. It passes through walls and only stops at enemies.
/// </summary>
public class GridMovementV2 : Component
{
    const float ProbeLength = 4, ProbeOffset = 2;

    public static GridMovementV2? instance;

    /// <summary>Set by other code: 1 forward, -1 back, 2 turn left, -2 turn right.</summary>
    public int MakeMove;
    public bool IsMoving;
    public int Facing = 2;
    public float WalkSpeed = 18, TurnSpeed = 3.5f, GridSize = Cell.Size, MoveToWallSize = 0.3f;

    /// <summary>Distance and size of the search for objects in front and behind.</summary>
    public float m_MaxDistance = 300;
    public Vector3 halfExtents = new(2, 1.2f, 2);

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFrame()
    {
        if (IsMoving)
            return;
        Vector3 forward = Facings.Forward(Facing), right = Facings.Right(Facing);
        if (Input.IsHeld("W") || MakeMove == 1)
            Step(forward);
        else if (Input.IsHeld("S") || MakeMove == -1)
            Step(-forward);
        else if (Input.IsHeld("A"))
            Step(-right);
        else if (Input.IsHeld("D"))
            Step(right);
        else if (Input.IsHeld("Q") || MakeMove == 2)
            Turn(-1);
        else if (Input.IsHeld("E") || MakeMove == -2)
            Turn(1);
        MakeMove = 0;
    }

    void Step(Vector3 direction)
    {
        if (GameManager.IsLevelChanging)
            return;
        IsMoving = true;
        Vector3 start = transform.position;
        if (Runtime.Current.Space.RaycastAll(start, direction, ProbeLength).Any(hit => hit.tag == "enemy"))
        {
            float seconds = MoveToWallSize / (WalkSpeed / 10);
            transform.MoveTo(start + direction * MoveToWallSize, seconds).Then(() => transform.MoveTo(start, seconds).Then(FinishMove));
        }
        else
            transform.MoveTo(start + direction * GridSize, GridSize / WalkSpeed).With(Ease.Linear).Then(FinishMove);
    }

    void Turn(int quarterTurns)
    {
        IsMoving = true;
        Facing = (Facing + quarterTurns + 4) % 4;
        transform.TurnTo(Facings.Yaw(Facing), 1 / TurnSpeed).With(Ease.Linear).Then(FinishMove);
    }

    void FinishMove()
    {
        IsMoving = false;
        LogHit("Hit forward : ", transform.position - transform.forward * ProbeOffset, transform.forward);
        LogHit("Hit hitDetectBack : ", transform.position, -transform.forward);
    }

    void LogHit(string label, Vector3 from, Vector3 direction)
    {
        if (Runtime.Current.Space.BoxCast(from, halfExtents, direction, m_MaxDistance, out Hit hit))
            Log.Info(label + hit.gameObject.name);
    }
}
