namespace Pell2;

/// <summary>A pressure plate in the floor that moves down under a weight.</summary>
public abstract class FloorPlate : Component
{
    protected const float Rest = 0, MoveSeconds = 0.5f;

    /// <summary>The part that moves.</summary>
    public GameObject plateGo;

    /// <summary>Visible while the plate is down.</summary>
    public GameObject pushedGo;
    [SoundName] public string pushSound = "world/plate";

    protected override void OnCreated() => pushedGo.SetActive(false);

    protected Tween MoveTo(float height)
    {
        pushedGo.SetActive(height < Rest);
        Transform plate = plateGo.transform;
        Tween.StopAll(plate);
        return plate.MoveLocallyTo(plate.localPosition with { Y = height }, MoveSeconds);
    }

    protected static bool IsParty(GameObject other) => other.tag == "Player";
}

/// <summary>Pressure plates that have to be pushed in the right order. A lever resets them.</summary>
public class PressurePlateManager : ResetLever
{
    [NotSerialized] public List<PressurePlate> pressurePlates = [];
    public List<int> validOrder = [];
    public Door? doorToOpen;
    public SecretDoor? secretDoorToOpen;

    /// <summary>A second puzzle in the same cells. It begins when this one is solved, and this lever also resets it.</summary>
    public PressurePlateManager? next;

    PressurePlateManager? previous;
    readonly List<int> pressedOrder = [];

    /// <summary>Also true after loading, because only the state of the door is saved.</summary>
    bool IsSolved => Passage.IsOpen(doorToOpen, secretDoorToOpen);

    public bool IsActive => !IsSolved && previous is not { IsSolved: false };

    protected override Vector3 DownPose => new(30, 0, 0);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (next != null)
            next.previous = this;
    }

    public void PushedDown(int plate)
    {
        if (pressedOrder.Contains(plate))
            return;
        pressedOrder.Add(plate);
        if (pressedOrder.Take(validOrder.Count).SequenceEqual(validOrder))
            Solved(doorToOpen, secretDoorToOpen);
        else if (pressedOrder.Count == validOrder.Count)
            FloatingTextManager.Say("UI/PLATES_WRONG", 4);
    }

    /// <summary>Also raises the plates of a solved puzzle, which then stay up.</summary>
    protected override void ResetAll()
    {
        pressurePlates.ForEach(plate => plate.ResetPlate());
        pressedOrder.Clear();
        next?.ResetAll();
    }
}

public class PressurePlate : FloorPlate
{
    const float Pushed = -0.12f;

    public int pressurePlateId;
    public PressurePlateManager pressurePlateManager;

    bool isPushed;

    protected override void OnCreated()
    {
        base.OnCreated();
        pressurePlateManager.pressurePlates.Add(this);
    }

    protected override void OnTriggerEnter(GameObject other)
    {
        if (isPushed || !pressurePlateManager.IsActive || !IsParty(other))
            return;
        isPushed = true;
        AudioManager2.PlayAt(this, pushSound);
        MoveTo(Pushed).Then(() => pressurePlateManager.PushedDown(pressurePlateId));
    }

    public void ResetPlate()
    {
        isPushed = false;
        MoveTo(Rest);
    }
}

/// <summary>Lever that resets a puzzle of pressure plates.</summary>
public abstract class ResetLever : SpringLever
{
    protected override float PullSeconds => 0.4f;
    protected override float ReturnSeconds => 0.3f;

    protected abstract void ResetAll();

    protected override void OnCreated() => lever.transform.localAngles = -DownPose;

    protected override void Pulled()
    {
        ResetAll();
        FloatingTextManager.Say("UI/PLATES_RESET", 3);   // needed if no plate was pushed, as nothing visible changes
    }

    /// <summary>The solved state is not saved, so the puzzle can be solved again after loading, when the door is already open.</summary>
    protected static void Solved(Door? door, SecretDoor? secretDoor)
    {
        if (Passage.Open(door, secretDoor))
            FloatingTextManager.Say("Dynamic/You hear the sound of an opening door.");
    }
}

/// <summary>Nine plates, three by three. A step toggles a plate and its neighbours. The puzzle is solved when all of them are lit.</summary>
public class PressurePlatePuzzleManager : ResetLever
{
    const int GridSize = 3;

    /// <summary>In rows.</summary>
    public List<PressurePlatePuzzle> pressurePlates = [];

    /// <summary>One number per plate: 1 for lit.</summary>
    public List<int> startState = [];
    public Door? doorToOpen;
    public SecretDoor? secretDoorToOpen;

    public bool isSolved { get; private set; }

    protected override Vector3 DownPose => new(-30, 0, 0);

    protected override void OnFirstFrame()
    {
        pressurePlates.ForEach(plate => plate.pressurePlateManager = this);
        ResetAll();
    }

    protected override void ResetAll()
    {
        for (int i = 0; i < pressurePlates.Count; i++)
            pressurePlates[i].Set(i < startState.Count && startState[i] != 0);
    }

    public void SteppingOn(PressurePlatePuzzle steppedPlate)
    {
        int index = pressurePlates.IndexOf(steppedPlate);
        if (isSolved || index < 0)
            return;
        for (int i = 0; i < pressurePlates.Count; i++)
            if (Math.Abs(i % GridSize - index % GridSize) + Math.Abs(i / GridSize - index / GridSize) <= 1)
                pressurePlates[i].Set(!pressurePlates[i].isPushed);
        steppedPlate.PlaySound();
        if (!pressurePlates.TrueForAll(plate => plate.isPushed))
            return;
        isSolved = true;
        Solved(doorToOpen, secretDoorToOpen);
    }
}

public class PressurePlatePuzzle : Component
{
    [NotSerialized] public PressurePlatePuzzleManager? pressurePlateManager;

    public GameObject shiningGo, darkGo;
    [SoundName] public string pushSound = "devices/plate shines";

    public bool isPushed { get; private set; }

    public void Set(bool pushed)
    {
        isPushed = pushed;
        shiningGo.SetActive(pushed);
        darkGo.SetActive(!pushed);
    }

    public void PlaySound() => AudioManager2.PlayAt(this, pushSound);

    protected override void OnTriggerEnter(GameObject other)
    {
        if (other.tag == "Player")
            pressurePlateManager?.SteppingOn(this);
    }
}

/// <summary>Controls doors, a shooter or guide lights while the party or a thrown stone is on it.</summary>
public class PressurePlateCommon : FloorPlate
{
    public enum DoorActionType { OpenAndClose, CloseOnly, Toggle, OpenOnly }

    const float Pushed = -0.06f;

    [NotSerialized] public PressurePlateCommonData pressurePlateCommonData = new();
    public DoorActionType doorActionType;

    /// <summary>Either one door or several.</summary>
    public Door? doorToOpen;
    public List<Door> doorsToOpen = [];
    public WallShooter? wallShooter;

    /// <summary>Started if there is no door.</summary>
    public GuideLightManager? guideLightManager;
    public bool isPushableByItems = true;

    bool isPlayerOnPlate;
    GameObject? itemOnPlateGo;

    bool IsHeldDown => isPlayerOnPlate || itemOnPlateGo.Exists();

    protected override void OnTriggerEnter(GameObject other)
    {
        if (IsParty(other))
            isPlayerOnPlate = true;
        else if (isPushableByItems && other.Get<ItemProjectile>() != null)
            itemOnPlateGo = other;
        if (!pressurePlateCommonData.isPushed && IsHeldDown)
            Push();
    }

    protected override void OnTriggerExit(GameObject other)
    {
        if (IsParty(other))
            isPlayerOnPlate = false;
        else if (other == itemOnPlateGo)
            itemOnPlateGo = null;
    }

    /// <summary>There is no exit event when a stone is picked up, so the plate checks every frame.</summary>
    protected override void OnFrame()
    {
        if (pressurePlateCommonData.isPushed && !IsHeldDown)
            ResetPlate();
    }

    void Push()
    {
        pressurePlateCommonData.isPushed = true;
        AudioManager2.PlayAt(this, pushSound);
        MoveTo(Pushed);
        if (doorToOpen == null && doorsToOpen.Count == 0)
            guideLightManager?.StartGuides();
        wallShooter?.TriggerShoot();
        ControlDoors(isPush: true);
    }

    void ResetPlate()
    {
        pressurePlateCommonData.isPushed = false;
        MoveTo(Rest);
        ControlDoors(isPush: false);
    }

    /// <summary>With several doors, only OpenOnly and Toggle have an effect. Toggle also acts when the plate is released.</summary>
    void ControlDoors(bool isPush)
    {
        foreach (Door door in doorToOpen != null ? [doorToOpen] : doorsToOpen)
        {
            bool isOpened = door.doorData.isOpened;
            bool? toOpen = doorActionType switch
            {
                DoorActionType.Toggle                                => !isOpened,
                DoorActionType.OpenOnly when isPush                  => true,
                DoorActionType.CloseOnly when isPush && door == doorToOpen => false,
                DoorActionType.OpenAndClose when door == doorToOpen  => isPush,
                _                                                    => null,
            };
            if (toOpen == true && !isOpened)
                door.Open();
            else if (toOpen == false && isOpened)
                door.Close();
        }
    }

    /// <summary>
    /// Doors save their own state. Checks here whether the party is on the plate, or the next frame would release it and close its door.
    /// </summary>
    public void UpdateStateAfterLoad(bool isPushed)
    {
        pressurePlateCommonData.isPushed = isPushed;
        plateGo.transform.localPosition = plateGo.transform.localPosition with { Y = isPushed ? Pushed : Rest };
        pushedGo.SetActive(isPushed);
        isPlayerOnPlate = isPushed && GridMovement.instance is { } party && Cell.At(party.transform.position) == Cell.At(transform.position);
    }
}

/// <summary>A plate on a wall that is pushed by a tap or by a thrown stone.</summary>
public class WallPressurePlate : Component, ITapRange
{
    public enum Type { Spell, Item }

    const float PushedDepth = -0.12f;

    public float TapRange => 4;

    public Type type = Type.Item;
    public Door? door;
    public SecretDoor? secretDoor;
    public bool showHearText = true;
    public int requiredPushAmount = 1;
    public GameObject plateGo;
    [SoundName] public string pushSound = "devices/rock hits target";

    int pushedTimes;

    protected override void OnFirstFrame()
    {
        if (Passage.IsOpen(door, secretDoor))   // opened before the game was saved
            plateGo.transform.localPosition = plateGo.transform.localPosition with { Z = PushedDepth };
    }

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRange(this))
            Push();
        else if (!Pointer.IsOverInterface)
            FloatingTextManager.Say("Dynamic/TargetTooFar", 2.5f);
    }

    public void ItemHit()
    {
        if (type == Type.Item)
            Push();
    }

    /// <summary>Swings with decreasing angles until the plate hangs still. Shows that a hit has counted if more hits are needed.</summary>
    void Sway(float degrees) => plateGo.transform.TurnLocallyTo(new(degrees, 0, 0), 0.25f).Then(() =>
    {
        if (degrees != 0)
            Sway(Math.Abs(degrees) < 3 ? 0 : degrees * -0.7f);
    });

    public void Push()
    {
        AudioManager2.PlayAt(this, pushSound);
        if (requiredPushAmount > 1)
        {
            Tween.StopAll(plateGo.transform);
            Sway(16);
        }
        if (++pushedTimes < requiredPushAmount)
            return;
        plateGo.transform.MoveLocallyTo(plateGo.transform.localPosition with { Z = PushedDepth }, 0.2f);
        if (!Passage.Open(door, secretDoor))
            return;
        pushedTimes = 0;
        if (showHearText)
            FloatingTextManager.Say("Dynamic/You hear the sound of an opening door.");
    }
}
