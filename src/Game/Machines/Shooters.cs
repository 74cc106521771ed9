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
