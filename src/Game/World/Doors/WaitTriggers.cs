namespace Pell2;

/// <summary>
/// Opens a door after the party has stood in the volume for some time, measured in real time. The wait ends when anything leaves the volume.
/// </summary>
public abstract class WaitTrigger : Component
{
    const float SecondsBetweenSounds = 3;

    /// <summary>Played at the door every few seconds while the party waits, as a hint.</summary>
    [SoundName] public string soundMeanwhile = "";

    double enteredAt, nextSoundAt;

    protected abstract int WaitSeconds { get; }
    protected abstract bool IsOpened { get; }
    protected abstract Component Barrier { get; }
    protected abstract void Open();

    protected override void OnTriggerEnter(GameObject other)
    {
        if (other.tag == "Player")
            (enteredAt, nextSoundAt) = (GameTime.unscaledNow, GameTime.unscaledNow + SecondsBetweenSounds);
    }

    protected override void OnTriggerExit(GameObject other) => enteredAt = 0;

    protected override void OnFrame()
    {
        if (enteredAt == 0 || IsOpened)
            return;
        if (GameTime.unscaledNow >= enteredAt + WaitSeconds)
            Open();
        else if (GameTime.unscaledNow >= nextSoundAt)
        {
            nextSoundAt += SecondsBetweenSounds;
            AudioManager2.PlayAt(Barrier, soundMeanwhile);
        }
    }
}

public class DoorWaitTrigger : WaitTrigger
{
    public Door doorToOpen;

    protected override int WaitSeconds => doorToOpen.waitTime;
    protected override bool IsOpened => doorToOpen.doorData.isOpened;
    protected override Component Barrier => doorToOpen;
    protected override void Open() => doorToOpen.Open();
}

public class SecretDoorWaitTrigger : WaitTrigger
{
    public SecretDoor doorToOpen;

    protected override int WaitSeconds => doorToOpen.waitTime;
    protected override bool IsOpened => doorToOpen.secretDoorData.isOpened;
    protected override Component Barrier => doorToOpen;
    protected override void Open() => doorToOpen.Open();
}
