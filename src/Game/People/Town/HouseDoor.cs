namespace Pell2;

/// <summary>A front door that opens when one of its residents comes near, and closes afterwards.</summary>
public class HouseDoor : Component
{
    const float OpenDistance = 1.9f, MoveSeconds = 0.8f, TurnDegrees = -100;

    public List<WalkingNpcController> residents = [];
    public GameObject leaf;

    DoorMotion motion;
    bool isOpen;

    protected override void OnCreated() => motion = DoorMotion.Turn(leaf.transform, TurnDegrees);

    protected override void OnFrame()
    {
        bool isInUse = false;
        foreach (WalkingNpcController resident in residents)
            isInUse |= resident.isWalking && Vector3.Distance(resident.transform.position, transform.position) < OpenDistance;
        if (isInUse == isOpen)
            return;
        isOpen = isInUse;
        AudioManager2.PlayAt(this, isOpen ? "doors/wood open" : "doors/wood close");
        motion.Start(isOpen, MoveSeconds, () => { });
    }
}
