namespace Pell2;

/// <summary>Base of all gameplay events: something that the party did.</summary>
public abstract record Deed;

// Exploration.
public sealed record Arrived(string Level) : Deed;
public sealed record Opened(string Thing) : Deed;
public sealed record ItemFound(int Id, int Amount) : Deed;
public sealed record GoldFound(int Amount) : Deed;

/// <summary>An item was harvested from a source that grows back.</summary>
public sealed record Gathered(int Item) : Deed;
public sealed record ArcaneBoxFound : Deed;
public sealed record BookRead(int Item) : Deed;

// Fights and characters.
public sealed record EnemyKilled(EnemyRace Race, EnemyClass Class) : Deed;

/// <summary>Damage of a direct hit, without damage over time.</summary>
public sealed record EnemyHurt(int Damage) : Deed;
public sealed record FightWon : Deed;
public sealed record TrialWon(int Level) : Deed;

/// <summary>A hero survived with 1 health instead of dying, which only happens in the first level.</summary>
public sealed record Spared : Deed;
public sealed record DialogHeard(int Dialog) : Deed;
public sealed record Woken(CharacterNpcType Who) : Deed;
public sealed record Joined(CharacterNpcType Who) : Deed;

// Gear and skills.
public sealed record Equipped(int Item) : Deed;
public sealed record SkillImproved : Deed;

/// <summary><c>Recipe</c> is the class name of the recipe, such as "SmallHealthPotion".</summary>
public sealed record Forged(string Recipe) : Deed;
public sealed record TierRaised(int Tier, int ItemLevel) : Deed;
public sealed record GearSalvaged : Deed;
public sealed record RunestoneSet : Deed;

/// <summary>
/// Event bus for actions of the party. The code that performs an action reports it once, when it happens. Quests, missions, lessons and the diary
/// subscribe; the rules don't depend on them.
/// </summary>
public static class Deeds
{
    public static event Action<Deed>? Done;

    /// <summary>An exception in one listener doesn't affect the others or the caller.</summary>
    public static void Tell(Deed deed)
    {
        foreach (Action<Deed> listener in Delegate.EnumerateInvocationList(Done))
            Guard.Run($"{deed}", () => listener(deed));
    }

    /// <summary>Removes all listeners, which belong to the game that has ended.</summary>
    public static void Forget() => Done = null;
}
