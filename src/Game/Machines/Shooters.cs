namespace Pell2;

/// <summary>Flies straight ahead until it hits a wall, a door or the party. It does no damage.</summary>
public class TrapProjectile : Component
{
    public float speed = 12;

    /// <summary>True if it was created for a single shot. Otherwise it returns to its start position.</summary>
    public bool isDestroyedOnHit;
    public Effect? projectileHit;
    [SoundName] public string launchSound = "devices/fire dart";

    bool isMoving;
    Vector3 startPosition;

    protected override void OnCreated() => startPosition = transform.position;

    public void StartMove()
    {
        gameObject.SetActive(true);
        isMoving = true;
        AudioManager2.PlayAt(this, launchSound);
    }

    protected override void OnFrame()
    {
        if (isMoving)
            transform.position += transform.forward * (speed * GameTime.delta);
    }

    protected override void OnTriggerEnter(GameObject other)
    {
        if (isMoving && other.tag is "wall" or "door" or "Player")
            Hit(other.tag == "door" ? other.transform.position : transform.position + transform.forward);
    }

    void Hit(Vector3 position)
    {
        isMoving = false;
        if (projectileHit != null)
        {
            projectileHit.transform.position = position with { Y = transform.position.Y };
            projectileHit.Play();
        }
        if (isDestroyedOnHit)
        {
            gameObject.Remove();
            return;
        }
        gameObject.SetActive(false);
        transform.position = startPosition;
    }
}

/// <summary>Launches its projectile when the party or an enemy passes.</summary>
public class TrapTrigger : Component
{
    public TrapProjectile projectile;

    protected override void OnCreated() => projectile.gameObject.SetActive(false);

    protected override void OnTriggerEnter(GameObject other)
    {
        if (other.tag is "Player" or "enemy")
            projectile.StartMove();
    }
}

/// <summary>Shoots projectiles from a wall, at intervals or when a pressure plate is pushed.</summary>
public class WallShooter : Component
{
    public enum ShootType { Continuous, Trigger }

    const float ProjectileLifetimeSeconds = 5;

    public Template projectile;

    /// <summary>Effect at the point that a projectile hits.</summary>
    public Effect? projectileHit;
    public ShootType shootType;
    public float shootInterval = 1;
    public float delay;
    public float projectileSpeed = 15;
    public bool isActive = true;

    double nextShot;

    protected override void OnFirstFrame() => nextShot = delay;

    protected override void OnFrame()
    {
        if (!isActive || shootType != ShootType.Continuous || GameTime.now < nextShot)
            return;
        nextShot = GameTime.now + shootInterval;
        Shoot();
    }

    public void TurnOn() => isActive = true;
    public void TurnOff() => isActive = false;
    public void TriggerShoot() => Shoot();

    void Shoot()
    {
        TrapProjectile shot = projectile.Copy(gameObject).Get<TrapProjectile>()!;
        (shot.speed, shot.isDestroyedOnHit, shot.projectileHit) = (projectileSpeed, true, projectileHit);
        shot.CallLater(shot.gameObject.Remove, ProjectileLifetimeSeconds);   // in case it hits nothing
        shot.StartMove();
    }
}

public class WallShooterLever : SpringLever
{
    public WallShooter wallShooter;

    protected override void OnCreated() => lever.transform.localAngles = -DownPose;

    protected override void Pulled()
    {
        if (wallShooter.isActive)
            wallShooter.TurnOff();
        else
            wallShooter.TurnOn();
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
