namespace Pell2;

/// <summary>A character that stays in one place, for example a trader behind a table or a guest at a meal.</summary>
public class StandingNpcController : NpcClick
{
    public bool isTurningToPlayer = true;

    /// <summary>Animation outside of conversations, such as "isSitting" or "isWorking".</summary>
    public string pose = "";

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Animator.Set(pose, true);
    }

    public override void TurnToParty()
    {
        if (isTurningToPlayer)
            base.TurnToParty();
    }
}

/// <summary>Hammers at an irregular speed, and pauses after some hits.</summary>
public class BlacksmithNpc : Component
{
    const string WorkAnimation = "isWorking";

    Animator animator;
    int remainingHits = 6;

    protected override void OnCreated()
    {
        animator = Get<Animator>()!;
        animator.EventReached += eventName =>
        {
            if (eventName == "anvil")
                OnHammerHit();
        };
    }

    void OnHammerHit()
    {
        PlayAnvilHitSound();
        animator.rate = GameRandom.Cosmetic.Range(0.85f, 1.2f);
        if (--remainingHits > 0)
            return;
        remainingHits = GameRandom.Cosmetic.Range(5, 9);
        animator.Set(WorkAnimation, false);
        CallLater(ContinueWork, GameRandom.Cosmetic.Range(5f, 12f));
    }

    void ContinueWork() => animator.Set(WorkAnimation, true);

    public void PlayAnvilHitSound() => AudioManager2.PlayAt(this, "forge/anvil");
}
