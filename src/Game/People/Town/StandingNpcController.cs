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
    const string AtWork = "isWorking";

    Animator smith;
    int blowsLeft = 6;

    protected override void OnCreated()
    {
        smith = Get<Animator>()!;
        smith.EventReached += moment =>
        {
            if (moment == "anvil")
                Strike();
        };
    }

    void Strike()
    {
        PlayAnvilHitSound();
        smith.rate = GameRandom.ForShow.Range(0.85f, 1.2f);
        if (--blowsLeft > 0)
            return;
        blowsLeft = GameRandom.ForShow.Range(5, 9);
        smith.Set(AtWork, false);
        CallLater(GoOn, GameRandom.ForShow.Range(5f, 12f));
    }

    void GoOn() => smith.Set(AtWork, true);

    public void PlayAnvilHitSound() => AudioManager2.PlayAt(this, "forge/anvil");
}
