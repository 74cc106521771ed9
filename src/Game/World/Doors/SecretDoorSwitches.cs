namespace Pell2;

/// <summary>A hidden switch that opens a secret door once.</summary>
public class SecretDoorSwitch : Component
{
    public SecretDoor secretDoor;
    public Vector3 moveTo;

    /// <summary>After loading, the switch of an open door is in its final pose.</summary>
    protected override void OnFirstFrame()
    {
        if (!secretDoor.secretDoorData.isOpened)
            return;
        Move();
        Tween.CompleteAll(transform);
    }

    protected override void OnWorldTap()
    {
        if (secretDoor.secretDoorData.isOpened || !WorldTap.IsInRange(this))
            return;
        BeforeOpening();
        secretDoor.Open();
        Move();
    }

    protected virtual void BeforeOpening() { }
    protected virtual void Move() => transform.MoveBy(moveTo, 0.3f);
}

/// <summary>A switch that is pulled, turned or tipped over.</summary>
public class SecretDoorSwitchMoving : SecretDoorSwitch
{
    public enum MoveType { Pull, Turn, Rotate }

    public MoveType moveType;
    public float turnDegrees = 50;
    [SoundName] public string pullAudio = "";

    protected override void BeforeOpening()
    {
        if (pullAudio != "")
            AudioManager2.WorldSound(pullAudio);
    }

    protected override void Move()
    {
        switch (moveType)
        {
            case MoveType.Pull:
                transform.MoveBy(new(0, -0.5f, 0), 1).With(Ease.QuadInOut).BackAndForth(passes: 2);
                break;
            case MoveType.Turn:
                transform.TurnBy(new(0, turnDegrees, 0), 0.7f).With(Ease.Linear);
                break;
            case MoveType.Rotate:
                transform.TurnBy(new(20, 0, 0), 0.4f).With(Ease.Linear);
                break;
        }
    }
}
