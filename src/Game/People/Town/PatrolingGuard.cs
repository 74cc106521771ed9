namespace Pell2;

/// <summary>
/// A guard who patrols in an endless loop and can open doors. The last point only closes the loop and is skipped: write A, B, C, A.
/// </summary>
public class PatrolingGuard : ClickableNpc
{
    const float Arrived = 0.5f;

    public List<GameObject> patrolPoints = [];

    int destPatrolPoint;
    Agent agent;

    protected override void OnCreated()
    {
        agent = Get<Agent>()!;
        Animator.EventReached += moment =>
        {
            if (moment == "step")
                AudioManager2.StepOfTownsfolk(this, GameRandom.ForShow.Range(0.8f, 0.9f));
        };
    }

    protected override void OnFirstFrame() => GotoNextPoint();

    /// <summary>The path to an unreachable point ends as near to it as possible, and the patrol continues from there.</summary>
    protected override void OnFrame()
    {
        if (!agent.isStopped && agent.remainingDistance < Arrived)
            GotoNextPoint();
    }

    public void GotoNextPoint()
    {
        if (patrolPoints.Count == 0)
            return;
        agent.SetDestination(patrolPoints[destPatrolPoint].transform.position);
        Animator.Set("isWalking", agent.remainingDistance >= Arrived);
        destPatrolPoint = destPatrolPoint + 1 < patrolPoints.Count - 1 ? destPatrolPoint + 1 : 0;
    }

    // ---- Talking to the party ----

    protected override void Listen() => Stand(true);

    public override void TalkPanelClosed()
    {
        base.TalkPanelClosed();
        Stand(false);
    }

    void Stand(bool still)
    {
        agent.isStopped = still;
        Animator.Set("isWalking", !still && agent.hasPath);
    }
}
