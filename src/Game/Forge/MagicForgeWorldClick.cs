namespace Pell2;

/// <summary>A forge that stands somewhere. It does what the arcane box does.</summary>
public class MagicForgeWorldClick : Component, ITapRange
{
    public float TapRange => 12;

    protected override void OnWorldTap()
    {
        if (WorldTap.ReachesOrSaysSo(this))
            MagicForgeManager.instance!.OpenForgePanel();
    }
}
