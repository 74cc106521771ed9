namespace Pell2;

/// <summary>
/// An enemy in a level. It patrols or sleeps, and follows the party when it sees it. Close to the party, the fight in
/// <see cref="combatDataSo"/> begins. Who has seen whom decides which side has the advantage.
/// </summary>
public class WalkingEnemy : Component, ITapRange
{
    public enum State { Peaceful, FollowingPlayer, GoingToLastKnownPosition }
    public enum WAKE_UP_STATE { None, NeedToWakeUp, WakeUpInProgress, WakedUp }

    const float EyeHeight = 2.1f, MaxViewAngle = 95, MaxPartyViewAngle = 70, PartyViewDistance = 25;
    const float EnemyAmbushDistance = 7, PartyAmbushDistance = 5, FrontalFightDistance = 3, ArrivalDistance = 0.5f;
    const float TurnSeconds = 0.5f, WakeUpSeconds = 0.6f, RespawnHours = 4;
    public float TapRange => 6;

    /// <summary>If false, the enemy ignores the party until it comes close.</summary>
    public bool canDetectPlayer = true;

    /// <summary>Sleeps until it sees the party or is tapped.</summary>
    public bool isNeedToWakeUp;
    public float seeInFrontLength = 25;

    /// <summary>Cells of the patrol route. Without any, the enemy stands still.</summary>
    public List<Cell> patrolPoints = [];

    [Inline] public CombatDataSo combatDataSo = new();

    [NotSerialized] public State state;
    [NotSerialized] public WAKE_UP_STATE wakeUpState;
    [NotSerialized] public bool isDead;
    [NotSerialized] public DateTime killedAt;

    Agent agent;
    Animator animator;
    int destPatrolPoint;
    bool isCombatTriggered, hasPreparedPortraits;

    public EnemyRace enemyType => EnemyTemplates.RaceOf(combatDataSo.enemyGroups[0].kind);
    bool IsMimic => enemyType == EnemyRace.Mimic;
    static GameObject PartyObject => Game.playerObject;

    protected override void OnCreated()
    {
        (agent, animator) = (Get<Agent>()!, Get<Animator>()!);
        Get<Figure>()!.body = combatDataSo.enemyGroups[0].body;
        if (combatDataSo.enemyGroups[0].rank == EnemyRank.Champion)
            transform.localScale *= Enemy.ChampionSize;
        animator.EventReached += eventName =>
        {
            if (eventName == "step" && !isCombatTriggered)
                AudioManager2.StepOf(this, AudioManager2.GetEnemyStepSound(enemyType));
        };
    }

    protected override void OnFirstFrame()
    {
        if (isDead || !isNeedToWakeUp)
            return;
        wakeUpState = WAKE_UP_STATE.NeedToWakeUp;
        animator.Play("beforeWakeUp");
    }

    protected override void OnFrame()
    {
        if (isDead || !agent.isOnGround || GameManager.instance == null)
            return;
        PreparePortraits();
        agent.isStopped = CombatManagerUi.IsInCombat() || StopsEnemies.IsAnyShown;
        if (isCombatTriggered || IsMimic || CombatManagerUi.IsInCombat())
            return;

        bool seesParty = CanSeeThePlayerInFront();
        if (wakeUpState == WAKE_UP_STATE.NeedToWakeUp && seesParty && canDetectPlayer)
            StartCoroutine(WakeUp());
        if (wakeUpState is WAKE_UP_STATE.NeedToWakeUp or WAKE_UP_STATE.WakeUpInProgress)
            return;

        Walk(seesParty);
        if (GetStartType(seesParty) is { } startType)
            Attack(startType);
    }

    /// <summary>Portraits for the turn order. They take some seconds to render, so this starts before the fight.</summary>
    void PreparePortraits()
    {
        if (hasPreparedPortraits || WorldTap.DistanceToParty(transform.position) > PartyViewDistance)
            return;
        hasPreparedPortraits = true;
        Pictures.Prepare(combatDataSo.enemyGroups.Select(enemyGroup => $"Portraits/{enemyGroup.body}"));
    }

    // ---- Walking ----

    void Walk(bool seesParty)
    {
        bool hasArrived = agent.remainingDistance < ArrivalDistance;
        switch (state)
        {
            case State.Peaceful when seesParty && canDetectPlayer:
            case State.GoingToLastKnownPosition when seesParty:
                state = State.FollowingPlayer;
                GoTo(PartyObject.transform.position);
                break;
            case State.FollowingPlayer:
                GoTo(PartyObject.transform.position);
                if (!seesParty)
                    state = State.GoingToLastKnownPosition;
                break;
            case State.Peaceful or State.GoingToLastKnownPosition when hasArrived:
                state = State.Peaceful;
                GotoNextPoint();
                break;
        }
    }

    void GotoNextPoint()
    {
        if (patrolPoints.Count == 0)
        {
            animator.Set("Walk", false);
            return;
        }
        GoTo(patrolPoints[destPatrolPoint].Centre);
        destPatrolPoint = (destPatrolPoint + 1) % patrolPoints.Count;
    }

    void GoTo(Vector3 position)
    {
        agent.SetDestination(position);
        animator.Set("Walk", true);
    }

    IEnumerator<Wait?> WakeUp()
    {
        wakeUpState = WAKE_UP_STATE.WakeUpInProgress;
        animator.Trigger("WakeUp");
        transform.LookTowards(PartyObject.transform.position, TurnSeconds);
        yield return Wait.Seconds(WakeUpSeconds);
        wakeUpState = WAKE_UP_STATE.WakedUp;
        canDetectPlayer = true;
    }

    public void RiseFromTheFloor()
    {
        const float Depth = 4, Seconds = 1.3f;
        Vector3 position = transform.localPosition;
        gameObject.SetActive(true);
        Effect dust = gameObject.Add(new Effect { look = "Spawn" });
        wakeUpState = WAKE_UP_STATE.WakeUpInProgress;
        transform.localPosition = position - new Vector3(0, Depth, 0);
        transform.MoveLocallyTo(position, Seconds).With(Ease.QuadOut).Then(() =>
        {
            wakeUpState = WAKE_UP_STATE.WakedUp;
            dust.Stop();
        });
    }

    // ---- Seeing ----

    Vector3 EyePosition => transform.position + new Vector3(0, EyeHeight, 0);

    public bool CanSeeThePlayerInFront() =>
        Sees(EyePosition, transform.forward, PartyObject.transform.position, seeInFrontLength, MaxViewAngle, PartyObject);

    public bool IsPlayerSeeTheEnemy() =>
        Sees(PartyObject.transform.position, PartyObject.transform.forward, EyePosition, PartyViewDistance, MaxPartyViewAngle, gameObject);

    /// <summary>True if the target is within the angle and nothing blocks the line of sight.</summary>
    public static bool Sees(Vector3 from, Vector3 forward, Vector3 to, float maxDistance, float maxAngle, GameObject target)
    {
        Vector3 direction = to - from;
        return Angles.Between(forward, direction) <= maxAngle
            && Runtime.Current.Space.Raycast(from, direction, maxDistance, out Hit hit, Layers.Mask(Layers.Default, Layers.Party))
            && hit.gameObject == target;
    }

    // ---- Fighting ----

    /// <summary>Null if the enemy and the party are not close enough for a fight.</summary>
    CombatManagerUi.CombatStartType? GetStartType(bool seesParty)
    {
        float distance = WorldTap.DistanceToParty(transform.position);
        if (!seesParty)
            return distance < PartyAmbushDistance ? CombatManagerUi.CombatStartType.PlayerAdvantage : null;
        if (distance >= EnemyAmbushDistance)
            return null;
        if (!IsPlayerSeeTheEnemy())
            return CombatManagerUi.CombatStartType.EnemyAdvantage;
        return distance < FrontalFightDistance ? CombatManagerUi.CombatStartType.NoAdvantage : null;
    }

    void Attack(CombatManagerUi.CombatStartType startType)
    {
        GridMovement.instance!.FinishMovingImmediately();
        StartCombat(startType);
    }

    public void StartCombat(CombatManagerUi.CombatStartType startType)
    {
        if (isCombatTriggered || isDead || GameManager.IsLevelChanging || CombatManagerUi.IsInCombat())
            return;
        isCombatTriggered = true;
        // The camera is behind the party, and the enemy may stand between them.
        transform.LookTowards(Game.mainCamera.transform.position, TurnSeconds);
        CombatManagerUi.instance!.CombatTriggerFromEnemyDistance(this, startType);
        agent.ClearPath();
        animator.Set("Walk", false);
    }

    protected override void OnWorldTap()
    {
        if (isDead || !WorldTap.IsInRange(this))
            return;
        if (IsMimic)
        {
            animator.Trigger("Open");
            Attack(CombatManagerUi.CombatStartType.EnemyAdvantage);
        }
        else if (wakeUpState == WAKE_UP_STATE.NeedToWakeUp)
        {
            wakeUpState = WAKE_UP_STATE.WakedUp;
            Attack(CombatManagerUi.CombatStartType.PlayerAdvantage);
        }
    }

    // ---- Death ----

    public void Killed()
    {
        killedAt = GlobalGameManager.GetCurrentDateTime(isLocal: false);
        SetToDead();
    }

    /// <summary>Shows the end of the death animation at once.</summary>
    public void SetToDead()
    {
        isDead = true;
        Get<Agent>()!.ClearPath();
        Get<Animator>()!.Play("Die01", from: 1);
        gameObject.layer = Layers.IgnoredByPointer;   // doesn't block taps or line of sight any more
    }

    /// <summary>If the player has turned it on for the level, enemies respawn after some hours.</summary>
    public static bool IsRespawnNeeded(DateTime killedAt, LevelData level) =>
        level.isEnemyRespawnTurnedOn && killedAt.AddHours(RespawnHours) < GlobalGameManager.GetCurrentDateTime(isLocal: false);
}
