namespace Pell2;

/// <summary>The one fight that can run at a time.</summary>
public partial class CombatManagerUi : Component
{
    public enum CombatState
    {
        NotInCombat, MovingToCombatArea, SummoningEnemies, WaitingForPlayerAction, WaitingForPlayersPlayerSelection,
        EnemyAction, SummonPlayerAction, End,
    }

    public static CombatManagerUi? instance;

    public CombatState combatState;

    /// <summary>None outside a fight.</summary>
    [FilledByCode] public Fight? fight;

    public static bool IsInCombat() => instance is { combatState: not CombatState.NotInCombat };

    protected override void OnCreated() => SingleInstance.FirstWins(this, ref instance);
}
