namespace Pell2;

/// <summary>A thing in the world that tells of a feature when somebody first touches it, and leads to it from then on.</summary>
public abstract class Landmark : Component, ITapRange
{
    public float TapRange => 6.5f;

    protected override void OnWorldTap()
    {
        if (WorldTap.ReachesOrSaysSo(this))
            Touched();
    }

    protected abstract void Touched();
}

/// <summary>Leads to the arena.</summary>
public class TrialStone : Landmark
{
    protected override void Touched() => TutorialManager.ShowTrialUnlocked();
}

/// <summary>Beside the last gate.</summary>
public class EliteModeStatue : Landmark
{
    protected override void Touched() => TutorialManager.ShowEliteModeUnlocked();
}
