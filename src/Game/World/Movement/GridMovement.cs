namespace Pell2;

/// <summary>
/// Moves the party cell by cell, turns it by 90 degrees and tilts its view. Runs the triggers of the new cell after each step. The
/// component is part of the party object, which exists for the whole game.
/// </summary>
public partial class GridMovement : Component
{
    public static GridMovement? instance;

    /// <summary>Local position of the camera: behind the centre of the cell, so that the walls of the cell are visible.</summary>
    public static readonly Vector3 CameraOffset = new(0, 0.4f, -2.3f);

    public const float LookUpPitch = 4, LookDownPitch = 30;

    /// <summary>Height of the party object above the floor. Obstacles block the party if they reach this height.</summary>
    public const float EyeHeight = 2.1f;

    public bool IsMoving;
    public int Facing = 2;
    public float WalkSpeed = 18;      // units a second
    public float TurnSpeed = 3.5f;    // quarter turns a second
    public float GridSize = Cell.Size;
    public float MoveToWallSize = 0.3f;
    public float lookSpeed = 3;
    public bool isLookingDown;
    public bool isLookRotationInChange;

    /// <summary>Pitch of the camera when it doesn't move, in degrees.</summary>
    public float Pitch => isLookingDown ? LookDownPitch : LookUpPitch;

    GameObject mainCamera;
    Coroutine? motion;

    /// <summary>Progress of the current step, turn or bump, from 0 to 1.</summary>
    float t;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        mainCamera = gameObject.Child("Main Camera") ?? gameObject;
    }

    protected override void OnEnabled() => Pointer.Swiped += OnFingerSwipe;
    protected override void OnDisabled() => Pointer.Swiped -= OnFingerSwipe;

    // ---- Input ----

    public void ButtonForward()
    {
        FloatingTextManager.HideText();
        if (CanAct())
            Begin(Step(Facings.Forward(Facing)));
    }

    public void ButtonBack() => TryStep(-Facings.Forward(Facing));
    public void ButtonStepLeft() => TryStep(-Facings.Right(Facing));
    public void ButtonStepRight() => TryStep(Facings.Right(Facing));
    public void ButtonLeft() => TryTurn(-1);
    public void ButtonRight() => TryTurn(1);

    public void StartLookDown()
    {
        if (CanAct() && !isLookingDown)
            StartCoroutine(LookDown());
    }

    public void StartLookUp()
    {
        if (CanAct() && isLookingDown)
            StartCoroutine(LookUp());
    }

    void TryStep(Vector3 direction)
    {
        if (CanAct())
            Begin(Step(direction));
    }

    void TryTurn(int quarterTurns)
    {
        if (CanAct())
            Begin(Turn(quarterTurns));
    }

    public void TurnTowards(Vector3 position)
    {
        if (QuarterTurnsTo(position) is not 0 and var quarterTurns)
            Begin(Turn(quarterTurns));
    }

    int QuarterTurnsTo(Vector3 position)
    {
        float yaw = MathF.Round(Angles.YawTowards(position - transform.position) / 90) * 90;
        return Facings.FromYaw(yaw) is { } facing ? (facing - Facing + 5) % 4 - 1 : 0;
    }

    bool CanAct() => !IsMoving && !isLookRotationInChange && !GameManager.IsLevelChanging && !TutorialManager.IsMovingDisabled();

    /// <summary>The view follows the pointer: a swipe to the left turns the party to the right.</summary>
    void OnFingerSwipe(Vector2 direction, bool startedOverInterface)
    {
        if (startedOverInterface || CombatManagerUi.IsInCombat() || !PlayerSettings.IsSwipeFunctionsTurnedOn || PlayerHousingManager.IsPieceInHand
            || Gui.minimapFullContainer.activeSelf)   // the drag was probably meant for the large map
            return;
        if (direction.Y < -MathF.Abs(direction.X))
            StartLookDown();
        else if (direction.Y > MathF.Abs(direction.X))
            StartLookUp();
        // In the house, a turn would leave the piece in hand behind.
        else if (MathF.Abs(direction.X) > MathF.Abs(direction.Y) && PlayerHousingManager.instance == null)
            TryTurn(direction.X < 0 == PlayerSettings.IsSwipeInverted ? -1 : 1);
    }

    // ---- Movement ----

    /// <summary>Starts a movement that <see cref="Place"/> can stop. A blocked step is already over here and has started a bump instead.</summary>
    void Begin(IEnumerator<Wait?> routine)
    {
        Coroutine coroutine = StartCoroutine(routine);
        if (!coroutine.isDone)
            motion = coroutine;
    }

    IEnumerator<Wait?> Step(Vector3 direction)
    {
        if (!CanMove(direction))
            yield break;

        AudioManager2.StepSound();
        IsMoving = true;
        Vector3 start = transform.position, end = start + direction * GridSize;
        t = 0;
        while (t < 1)
        {
            t += GameTime.delta * WalkSpeed / GridSize;
            transform.position = Vector3.Lerp(start, end, Math.Clamp(t, 0, 1)) with { Y = transform.position.Y };
            yield return null;
        }
        transform.position = end with { Y = transform.position.Y };
        IsMoving = false;
        MoveCompleted();
    }

    IEnumerator<Wait?> Turn(int quarterTurns)
    {
        AudioManager2.StepSound();
        IsMoving = true;
        Facing = (Facing + quarterTurns + 4) % 4;
        float start = transform.yaw;
        for (t = 0; t <= 1; t += GameTime.delta * TurnSpeed)
        {
            transform.yaw = start + quarterTurns * 90 * t;
            GuiManager.instance?.SetCompass();
            yield return null;
        }
        transform.yaw = Facings.Yaw(Facing);
        GuiManager.instance?.SetCompass();
        IsMoving = false;
    }

    /// <summary>Moves a short way towards the obstacle and back.</summary>
    IEnumerator<Wait?> CantMoveAnim(Vector3 direction, float length)
    {
        IsMoving = true;
        Vector3 start = transform.position, end = start + direction * length;
        float speed = WalkSpeed / 10 / length;
        foreach (var (from, to) in new[] { (start, end), (end, start) })
        {
            t = 0;
            while (t < 1)
            {
                t += GameTime.delta * speed;
                transform.position = Vector3.Lerp(from, to, Math.Clamp(t, 0, 1));
                yield return null;
            }
        }
        transform.position = start;
        IsMoving = false;
    }

    IEnumerator<Wait?> LookDown() => Tilt(LookUpPitch, LookDownPitch, isDown: true);
    IEnumerator<Wait?> LookUp() => Tilt(LookDownPitch, LookUpPitch, isDown: false);

    IEnumerator<Wait?> Tilt(float from, float to, bool isDown)
    {
        isLookRotationInChange = true;
        for (float progress = 0; progress < 1;)
        {
            progress = Math.Min(1, progress + GameTime.delta * lookSpeed);
            mainCamera.transform.localAngles = new(float.Lerp(from, to, progress), 0, 0);
            yield return null;
        }
        isLookingDown = isDown;
        isLookRotationInChange = false;
    }

    /// <summary>Completes the current step in the next frame, including the triggers of the cell. Called by enemies that start a fight.</summary>
    public void FinishMovingImmediately()
    {
        t = 2;
        IsMoving = false;
    }

    /// <summary>Teleports the party. Stops any movement and sets position, view and direction. The height doesn't change.</summary>
    public void Place(Vector3 position, float yaw)
    {
        motion?.Stop();
        IsMoving = false;
        transform.position = position with { Y = transform.position.Y };
        transform.yaw = yaw;
        if (Facings.FromYaw(yaw) is { } facing)
        {
            Facing = facing;
            transform.yaw = Facings.Yaw(facing);
        }
        GuiManager.instance?.SetCompass();
    }

    // ---- Obstacles ----

    /// <summary>Obstacles in this direction, the nearest first.</summary>
    static IEnumerable<GameObject> GetObstacles(Vector3 eyePosition, Vector3 direction)
    {
        const float ProbeLength = 4;
        return from hit in Runtime.Current.Space.RaycastAll(eyePosition, direction, ProbeLength)
               where hit.tag is "wall" or "door" or "notWalkableTile" or "changeLevel" or "blacksmith" or "spikeTrap"
                   || hit.tag == "" && hit.gameObject.Get<EnterHouseTrigger>() != null
               select hit.gameObject;
    }

    /// <summary>Obstacles between a cell and its neighbour, without moving the party.</summary>
    public static IEnumerable<GameObject> GetObstacles(Cell cell, Cell direction) => GetObstacles(cell.Centre + new Vector3(0, EyeHeight, 0), direction.Centre);

    /// <summary>Returns true if nothing is in the way. Otherwise the nearest obstacle decides what happens, for example a level change.</summary>
    public bool CanMove(Vector3 direction)
    {
        if (GameManager.IsLevelChanging || CombatManagerUi.IsInCombat() || GameManager.IsPartyDead)
            return false;
        if (GameManager.IsGodModeActive)
            return true;

        GameObject? obstacle = GetObstacles(transform.position, direction).FirstOrDefault();
        switch (obstacle?.tag)
        {
            case null:
                return true;

            case "":
                EnterHouse(obstacle.Get<EnterHouseTrigger>()!, direction);
                return false;

            case "changeLevel":
                if (obstacle.Get<ChangeLevelTrigger>() is { } exit)
                    Game.LevelChangeFromPlayerMovement(exit.levelName, exit.startingPointName);
                return false;

            case "blacksmith" or "spikeTrap":
                return false;

            default:
                AudioManager2.CantMoveSound();
                Begin(CantMoveAnim(direction, MoveToWallSize));
                return false;
        }
    }

    /// <summary>Moves the party into the doorway of an empty house and back.</summary>
    public void EnterHouse(EnterHouseTrigger house, Vector3 direction)
    {
        const float DoorwayDistance = 1.5f;
        if (!CanAct())
            return;
        FloatingTextManager.Say(house.insideText, 3);
        Begin(CantMoveAnim(direction, DoorwayDistance));
    }

    // ---- Ground ----

    /// <summary>Follows the ground in levels with hills.</summary>
    protected override void OnLateFrame()
    {
        if (GameManager.instance is { } game && game.IsSetToGroundNeeded()
            && Runtime.Current.Space.GroundHeight(transform.position, out float groundHeight))
            transform.position = transform.position with { Y = groundHeight + game.GetSetToGroundHeight() };
    }
}
