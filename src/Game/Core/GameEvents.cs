namespace Pell2;

/// <summary>Base of all gameplay events: something that the party did.</summary>
public abstract record GameEvent;

// Exploration.
public sealed record Arrived(string Level) : GameEvent;

/// <summary>A door, secret wall or chest with this name was opened.</summary>
public sealed record Opened(string Name) : GameEvent;
public sealed record ItemFound(int Id, int Amount) : GameEvent;
public sealed record GoldFound(int Amount) : GameEvent;

/// <summary>An item was harvested from a source that grows back.</summary>
public sealed record Gathered(int Item) : GameEvent;

/// <summary>The party found the portable forge.</summary>
public sealed record ArcaneBoxFound : GameEvent;
public sealed record BookRead(int Item) : GameEvent;

// Fights and characters.
public sealed record EnemyKilled(EnemyRace Race, EnemyClass Class) : GameEvent;

/// <summary>Damage of a direct hit, without damage over time.</summary>
public sealed record EnemyHurt(int Damage) : GameEvent;
public sealed record FightWon : GameEvent;
public sealed record TrialWon(int Level) : GameEvent;

/// <summary>A hero survived with 1 health instead of dying, which only happens in the first level.</summary>
public sealed record DeathPrevented : GameEvent;
public sealed record DialogHeard(int Dialog) : GameEvent;
public sealed record CompanionWoken(CharacterNpcType Npc) : GameEvent;
public sealed record CompanionJoined(CharacterNpcType Npc) : GameEvent;

// Gear and skills.
public sealed record Equipped(int Item) : GameEvent;
public sealed record SkillImproved : GameEvent;

/// <summary><c>Recipe</c> is the key of the recipe, such as "SmallHealthPotion".</summary>
public sealed record Forged(string Recipe) : GameEvent;
public sealed record GearTierRaised(int Tier, int ItemLevel) : GameEvent;
public sealed record GearSalvaged : GameEvent;
public sealed record RunestoneSet : GameEvent;

/// <summary>
/// Event bus for actions of the party. The code that performs an action reports it once, when it happens. Quests, missions, lessons and the diary
/// subscribe; the rules don't depend on them.
/// </summary>
public static class GameEvents
{
    public static event Action<GameEvent>? Raised;

    /// <summary>An exception in one listener doesn't affect the others or the caller.</summary>
    public static void Raise(GameEvent gameEvent)
    {
        foreach (Action<GameEvent> listener in Delegate.EnumerateInvocationList(Raised))
            ErrorGuard.Run($"{gameEvent}", () => listener(gameEvent));
    }

    /// <summary>Removes all listeners, which belong to the game that has ended.</summary>
    public static void RemoveListeners() => Raised = null;
}
