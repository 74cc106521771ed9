namespace Pell2;

/// <summary>
/// A guard who patrols in an endless loop and can open doors. The last point only closes the loop and is skipped: write A, B, C, A.
/// </summary>
public class PatrolingGuard : ClickableNpc
{
    const float ArrivalDistance = 0.5f;

    public List<GameObject> patrolPoints = [];

    int destPatrolPoint;
    Agent agent;

    protected override void OnCreated()
    {
        agent = Get<Agent>()!;
        Animator.EventReached += eventName =>
        {
            if (eventName == "step")
                AudioManager2.StepOfTownsfolk(this, GameRandom.Cosmetic.Range(0.8f, 0.9f));
        };
    }

    protected override void OnFirstFrame() => GotoNextPoint();

    /// <summary>The path to an unreachable point ends as near to it as possible, and the patrol continues from there.</summary>
    protected override void OnFrame()
    {
        if (!agent.isStopped && agent.remainingDistance < ArrivalDistance)
            GotoNextPoint();
    }

    public void GotoNextPoint()
    {
        if (patrolPoints.Count == 0)
            return;
        agent.SetDestination(patrolPoints[destPatrolPoint].transform.position);
        Animator.Set("isWalking", agent.remainingDistance >= ArrivalDistance);
        destPatrolPoint = destPatrolPoint + 1 < patrolPoints.Count - 1 ? destPatrolPoint + 1 : 0;
    }

    // ---- Talking to the party ----

    protected override void OnTalkStarted() => SetStanding(true);

    public override void TalkPanelClosed()
    {
        base.TalkPanelClosed();
        SetStanding(false);
    }

    void SetStanding(bool isStanding)
    {
        agent.isStopped = isStanding;
        Animator.Set("isWalking", !isStanding && agent.hasPath);
    }
}
