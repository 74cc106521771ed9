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

/// <summary>Her hammer is heard from far away.</summary>
public class BlacksmithNpc : Component
{
    protected override void OnCreated() => Get<Animator>()!.MomentReached += moment =>
    {
        if (moment == "anvil")
            PlayAnvilHitSound();
    };

    public void PlayAnvilHitSound() => AudioManager2.PlayAt(this, "forge/anvil");
}
