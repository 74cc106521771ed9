namespace Pell2;

/// <summary>A lever that springs back by itself. It can't be pulled again while it moves.</summary>
public abstract class SpringLever : Component
{
    public GameObject lever;

    bool isMoving;

    protected virtual Vector3 DownPose => new(-35, 0, 0);
    protected virtual float PullSeconds => 0.7f;
    protected virtual float ReturnSeconds => 0.7f;

    protected abstract void Pulled();

    protected override void OnWorldTap()
    {
        if (isMoving || !WorldTap.IsInRangeOrNotify(this))
            return;
        isMoving = true;
        Pulled();
        AudioManager2.PlayAt(this, "world/lever");
        Transform handle = lever.transform;
        handle.TurnLocallyTo(DownPose, PullSeconds).Then(() => handle.TurnLocallyTo(-DownPose, ReturnSeconds).Then(() => isMoving = false));
    }
}
