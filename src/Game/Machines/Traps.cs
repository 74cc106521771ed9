namespace Pell2;

/// <summary>Blades and spikes. They do no damage. Parts with the tag "spikeTrap" block the way.</summary>
public class DeathTrap : Component
{
    public enum TrapType
    {
        CeilingToFloor, SideLeftToRight, SideRightToLeft, SideLefToRightHalf, SideRightToLeftHalf,
        RollingBladesOnFloor, SeparateTrigger, HangingBlade,
    }

    const float FloorHeight = 0.3f, PauseSeconds = 0.2f;

    public TrapType trapType;
    public float activationRate = 2;
    public float moveDownTime = 0.5f;
    public float moveUpTime = 1;
    public float startDelay;

    /// <summary>Rolling blades, visible while the trap is active.</summary>
    public List<GameObject> rollingBlades = [];
    public GameObject? animateTransform;
    [SoundName] public string strikeSound = "devices/saw wheel passes";

    Vector3 startPosition;

    public bool isActive { get; private set; }

    protected override void OnCreated()
    {
        startPosition = (animateTransform ?? gameObject).transform.position;
        TurnOn();
    }

    public void TurnOn()
    {
        isActive = true;
        rollingBlades.ForEach(blade => blade.SetActive(true));
        CancelCalls(nameof(Trigger));   // otherwise a trap that is turned on twice would have two timers
        if (trapType is not (TrapType.SeparateTrigger or TrapType.RollingBladesOnFloor or TrapType.HangingBlade))
            CallRepeatedly(Trigger, startDelay, activationRate);
    }

    /// <summary>A movement that has already started is completed.</summary>
    public void TurnOff()
    {
        isActive = false;
        rollingBlades.ForEach(blade => blade.SetActive(false));
        if (trapType is TrapType.SeparateTrigger or TrapType.RollingBladesOnFloor)
            return;
        CancelCalls(nameof(Trigger));
        if (animateTransform != null)
            animateTransform.transform.position = startPosition;
    }

    public void Trigger()
    {
        if (animateTransform == null)
            return;
        Transform part = animateTransform.transform;
        Vector3 target = trapType switch
        {
            TrapType.SideLeftToRight      => startPosition - new Vector3(5, 0, 0),
            TrapType.SideRightToLeft      => startPosition + new Vector3(4.5f, 0, 0),
            TrapType.SideLefToRightHalf   => startPosition - new Vector3(2.3f, 0, 0),
            TrapType.SideRightToLeftHalf  => startPosition + new Vector3(2.3f, 0, 0),
            _                             => startPosition with { Y = FloorHeight },
        };
        AudioManager2.PlayAt(this, strikeSound);
        Tween.StopAll(part);
        part.MoveTo(target, moveDownTime).With(Ease.QuadOut)
            .Then(() => part.MoveTo(startPosition, moveUpTime).After(PauseSeconds).With(Ease.QuadIn));
    }
}

/// <summary>Triggers its trap when the party passes.</summary>
public class DeathTrapTrigger : Component
{
    public DeathTrap deathTrap;

    protected override void OnTriggerEnter(GameObject other)
    {
        if (other.tag == "Player")
            deathTrap.Trigger();
    }
}

/// <summary>Lever that turns traps off and on.</summary>
public class TrapLever : Component
{
    static readonly Vector3 ActivePose = new(-30, 0, 0), InactivePose = new(30, 0, 0);

    [NotSerialized] public TrapLeverData trapLeverData = new() { isActive = true };
    public GameObject lever;
    public List<DeathTrap> deathTraps = [];

    protected override void OnCreated() => lever.transform.localAngles = ActivePose;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        bool isActive = !trapLeverData.isActive;
        AudioManager2.PlayAt(this, "world/lever");
        if (!isActive)
            AudioManager2.PlayAt(this, "devices/blades stop");
        Tween.StopAll(lever.transform);
        lever.transform.TurnLocallyTo(isActive ? ActivePose : InactivePose, isActive ? 0.5f : 1.5f);
        Switch(isActive);
        FloatingTextManager.Say("Dynamic/Something clicked.");
    }

    void Switch(bool isActive)
    {
        trapLeverData.isActive = isActive;
        foreach (DeathTrap trap in deathTraps)
            if (isActive)
                trap.TurnOn();
            else
                trap.TurnOff();
    }

    public void UpdateStateAfterLoad(bool isActive)
    {
        lever.transform.localAngles = isActive ? ActivePose : InactivePose;
        Switch(isActive);
    }
}

/// <summary>Rotates continuously.</summary>
public class Rotator : Component
{
    public float degreesPerSecond = 300;

    protected override void OnFrame() => transform.localAngles += new Vector3(0, 0, degreesPerSecond * GameTime.delta);
}
