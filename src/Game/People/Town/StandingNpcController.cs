namespace Pell2;

/// <summary>Somebody at his post: a trader behind his table, a guest before his plate.</summary>
public class StandingNpcController : NpcClick
{
    public bool isTurningToPlayer = true;

    /// <summary>What he does as long as nobody talks to him, such as "isSitting" or "isWorking".</summary>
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

/// <summary>Her hammer is heard from far away. After some blows, never quite even ones, she looks at what has become of it.</summary>
public class BlacksmithNpc : Component
{
    const string AtWork = "isWorking";

    Animator smith;
    int blowsLeft = 6;

    protected override void OnCreated()
    {
        smith = Get<Animator>()!;
        smith.MomentReached += moment =>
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
