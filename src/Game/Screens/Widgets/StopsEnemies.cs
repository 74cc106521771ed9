namespace Pell2;

/// <summary>Enemies don't move while this panel is shown, but can still detect the party.</summary>
public class StopsEnemies : Component
{
    static readonly HashSet<StopsEnemies> shown = [];

    public static bool IsAnyShown => shown.Count > 0;

    protected override void OnEnabled() => shown.Add(this);
    protected override void OnDisabled() => shown.Remove(this);
}
