namespace Pell2;

/// <summary>A lever that opens one or several doors somewhere else.</summary>
public class DoorLever : Component
{
    /// <summary>Saved for every lever of a level, under its name: 0 is up, 1 is down.</summary>
    public class DoorLeverData
    {
        public int position;
    }

    const float TurnSeconds = 0.7f;
    static readonly Vector3 UpPose = new(35, 0, 0), DownPose = new(-35, 0, 0);

    public DoorLeverData doorLeverData = new();
    public bool isResettingItself;
    public Door? door;
    public List<Door> doors = [];
    public bool showHearText = true;
    public bool canBeClosed = true;

    /// <summary>Projectiles that every pull launches.</summary>
    public List<TrapProjectile> trapProjectiles = [];

    /// <summary>Hidden below the floor until the lever is pulled.</summary>
    public List<WalkingEnemy> enemiesToSpawn = [];

    Transform lever;

    IReadOnlyList<Door> TargetDoors => doors.Count > 0 ? doors : door != null ? [door] : [];

    public bool IsMoving() => TargetDoors.Any(target => target.doorData.isMoving);
    public bool IsOpened() => TargetDoors.Any(target => target.doorData.isOpened);

    protected override void OnCreated()
    {
        lever = (gameObject.FindBelow("Lever") ?? gameObject).transform;
        lever.localAngles = UpPose;
        trapProjectiles.ForEach(projectile => projectile.gameObject.SetActive(false));
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this) || IsMoving() || ConditionalLock.Refuses(this))
            return;

        trapProjectiles.ForEach(projectile => projectile.StartMove());
        if (!IsOpened())
            PullDown();
        else if (canBeClosed)
            PushUp();
        else
            FloatingTextManager.Say("UI/The door is already opened.");
    }

    void PullDown()
    {
        doorLeverData.position = 1;
        AudioManager2.PlayAt(this, "world/lever");
        Tween tween = lever.TurnLocallyTo(DownPose, TurnSeconds);
        if (isResettingItself)
            tween.Then(() => lever.TurnLocallyTo(UpPose, TurnSeconds).Then(() => doorLeverData.position = 0));
        OpenDoor();
        ShowSoundHint("UI/You hear the sound of an opening door.");
        SpawnEnemies();
    }

    void SpawnEnemies()
    {
        List<WalkingEnemy> hiddenEnemies = enemiesToSpawn.FindAll(enemy => !enemy.gameObject.activeSelf);
        hiddenEnemies.ForEach(enemy => enemy.RiseFromTheFloor());
        if (hiddenEnemies.Count > 0)
            AudioManager2.EnemySpawn();
    }

    void PushUp()
    {
        doorLeverData.position = 0;
        AudioManager2.PlayAt(this, "world/lever");
        lever.TurnLocallyTo(UpPose, TurnSeconds);
        CloseDoor();
        ShowSoundHint("UI/You hear the sound of a closing door.");
    }

    void ShowSoundHint(string term)
    {
        if (showHearText)
            FloatingTextManager.Say(term);
    }

    public void OpenDoor()
    {
        foreach (Door target in TargetDoors)
            target.Open();
    }

    public void CloseDoor()
    {
        foreach (Door target in TargetDoors)
            target.Close();
    }

    public void SetToDown()
    {
        if (!isResettingItself)
            SetPose(1, DownPose);
    }

    public void SetToUp() => SetPose(0, UpPose);

    void SetPose(int position, Vector3 pose)
    {
        Tween.StopAll(lever);
        (doorLeverData.position, lever.localAngles) = (position, pose);
    }
}
