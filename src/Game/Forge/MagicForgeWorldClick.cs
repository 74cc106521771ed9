namespace Pell2;

/// <summary>A forge in a level, with the same functions as the arcane box.</summary>
public class MagicForgeWorldClick : Component, ITapRange
{
    public float TapRange => 12;

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            MagicForgeManager.instance!.OpenForgePanel();
    }
}
