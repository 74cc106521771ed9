namespace Pell2;

/// <summary>Enemies stand still as long as this panel is shown. They go on looking.</summary>
public class StopsEnemies : Component
{
    static readonly HashSet<StopsEnemies> shown = [];

    public static bool IsAnyShown => shown.Count > 0;

    protected override void OnEnabled() => shown.Add(this);
    protected override void OnDisabled() => shown.Remove(this);
}
