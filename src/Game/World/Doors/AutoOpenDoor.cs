namespace Pell2;

/// <summary>A door that opens and closes for patrolling guards, but never for the party.</summary>
public class AutoOpenDoor : Component, ITapRange
{
    public enum OpenDirection { HORIZONTAL_RELATIVE, HORIZONTAL_RELATIVE_OTHER_SIDE }

    const float OpenAngle = 110;

    public float moveTime = 3.3f;
    public OpenDirection openDirection;
    public GameObject? leaf;

    /// <summary>If set, the door only opens for this guard.</summary>
    public GameObject? guard;

    [SoundName] public string openSound = "doors/wood open", closeSound = "doors/wood close", lockedSound = "doors/locked";

    bool isOpened, isMoving;
    DoorMotion motion;

    public float TapRange => 5.5f;

    protected override void OnCreated() => motion = DoorMotion.Turn(
        (leaf ?? gameObject).transform, openDirection == OpenDirection.HORIZONTAL_RELATIVE ? OpenAngle : -OpenAngle);

    /// <summary>Opens when the guard walks towards the door and closes when he walks away from it, on both sides.</summary>
    public void TriggerEnter(Agent agent)
    {
        bool isApproaching = Vector3.Dot(agent.velocity, transform.position - agent.transform.position) > 0;
        if (isApproaching == isOpened)
            return;
        (isOpened, isMoving) = (isApproaching, true);
        AudioManager2.PlayAt(this, isOpened ? openSound : closeSound);
        motion.Start(isOpened, moveTime, () => isMoving = false);
    }

    protected override void OnWorldTap()
    {
        if (isMoving || !WorldTap.IsInRangeOrNotify(this))
            return;
        if (isOpened)
        {
            FloatingTextManager.Say("NpcTalk/Busy");   // a guard is just passing
            return;
        }
        FloatingTextManager.Say("Dynamic/The door is locked.");
        AudioManager2.PlayAt(this, lockedSound);
    }
}

/// <summary>Trigger volume in front of or behind the door.</summary>
public class AutoOpenDoorCollider : Component
{
    protected override void OnTriggerEnter(GameObject other)
    {
        AutoOpenDoor door = gameObject.GetInParents<AutoOpenDoor>()!;
        if (other.tag == "PatrolingGuard" && (door.guard == null || door.guard == other))
            door.TriggerEnter(other.Get<Agent>()!);
    }
}
