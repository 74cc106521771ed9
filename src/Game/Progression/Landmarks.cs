namespace Pell2;

/// <summary>An object in the world that introduces a feature at the first touch and opens its panel afterwards.</summary>
public abstract class Landmark : Component, ITapRange
{
    public float TapRange => 6.5f;

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            Touched();
    }

    protected abstract void Touched();
}

/// <summary>Opens the board of the arena.</summary>
public class TrialStone : Landmark
{
    protected override void Touched() => TutorialManager.ShowTrialUnlocked();
}

/// <summary>Stands next to the last gate and opens the list of elite worlds.</summary>
public class EliteModeStatue : Landmark
{
    protected override void Touched() => TutorialManager.ShowEliteModeUnlocked();
}
