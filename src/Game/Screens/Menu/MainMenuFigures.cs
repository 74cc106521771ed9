namespace Pell2;

// Decorative figures on the main menu. They don't depend on a game, and ignore clicks on the interface in front of them.

/// <summary>Patrols between points.</summary>
public class MainMenuEnemy : Component
{
    const float ArrivalDistance = 0.5f;

    public List<GameObject> patrolPoints = [];
    public GameObject walkingGround;

    int destPatrolPoint;

    protected override void OnFirstFrame()
    {
        Runtime.Current.Space.Ground.Rebuild(walkingGround);
        Agent agent = Get<Agent>()!;
        (agent.brakes, agent.stoppingDistance) = (false, 0);
        Get<Animator>()!.Set("Walk", true);
    }

    protected override void OnFrame()
    {
        if (Get<Agent>()!.remainingDistance >= ArrivalDistance)
            return;
        Get<Agent>()!.SetDestination(patrolPoints[destPatrolPoint].transform.position);
        destPatrolPoint = (destPatrolPoint + 1) % patrolPoints.Count;
    }
}

/// <summary>Steps forward when it appears, and attacks when it is tapped.</summary>
public class MainMenuEnemyV2 : Component
{
    public float moveTime = 1, moveAmount = 2;

    Vector3 startPos;
    bool isMoving;

    Animator Animator => Get<Animator>()!;

    protected override void OnCreated()
    {
        startPos = transform.localPosition;
        Animator.EventReached += AttackAnimationReachTarget;
    }

    protected override void OnEnabled()
    {
        transform.localPosition = startPos;
        SetMoving(true);
        transform.MoveBy(transform.forward * moveAmount, moveTime).With(Ease.SineOut).Then(() => SetMoving(false));
    }

    void SetMoving(bool isWalking)
    {
        isMoving = isWalking;
        Animator.Set("Walk", isWalking);
    }

    protected override void OnWorldTap()
    {
        if (!Pointer.IsOverInterface && !isMoving)
            Animator.Trigger(GameRandom.Cosmetic.Range(0, 2) == 0 ? "Attack1" : "Attack2");
    }

    static void AttackAnimationReachTarget(string eventName)
    {
        if (eventName == nameof(AttackAnimationReachTarget))
            AudioManager2.WeaponAttackMiss();
    }
}

/// <summary>Runs to its hiding place when it is tapped.</summary>
public class MainMenuSpider : Component
{
    const float RunSeconds = 3;

    public GameObject hidingPlace;

    bool isHiding;

    protected override void OnWorldTap()
    {
        if (Pointer.IsOverInterface || isHiding)
            return;
        isHiding = true;
        Vector3 target = hidingPlace.transform.position;
        transform.yaw = Angles.YawTowards(target - transform.position);
        Get<Animator>()!.Set("Run", true);
        transform.MoveTo(target, RunSeconds).Then(() => Get<Animator>()!.Set("Run", false));
    }
}
