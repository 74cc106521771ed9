namespace Pell2;

/// <summary>Opens something once the party has stood in its volume for long enough. Patience counts in real time.</summary>
public abstract class WaitTrigger : Component
{
    double enteredAt;

    protected abstract int WaitSeconds { get; }
    protected abstract bool IsOpened { get; }
    protected abstract void Open();

    protected override void OnTriggerEnter(GameObject other)
    {
        if (other.tag == "Player")
            enteredAt = GameTime.unscaledNow;
    }

    protected override void OnTriggerExit(GameObject other) => enteredAt = 0;

    protected override void OnFrame()
    {
        if (enteredAt > 0 && GameTime.unscaledNow >= enteredAt + WaitSeconds && !IsOpened)
            Open();
    }
}

public class DoorWaitTrigger : WaitTrigger
{
    public Door doorToOpen;

    protected override int WaitSeconds => doorToOpen.waitTime;
    protected override bool IsOpened => doorToOpen.doorData.isOpened;
    protected override void Open() => doorToOpen.Open();
}

public class SecretDoorWaitTrigger : WaitTrigger
{
    public SecretDoor doorToOpen;

    protected override int WaitSeconds => doorToOpen.waitTime;
    protected override bool IsOpened => doorToOpen.secretDoorData.isOpened;
    protected override void Open() => doorToOpen.Open();
}
