namespace Pell2;

/// <summary>Something that the party did.</summary>
public abstract record Deed;

// On the way.
public sealed record Arrived(string Level) : Deed;
public sealed record Opened(string Thing) : Deed;
public sealed record ItemFound(int Id, int Amount) : Deed;
public sealed record GoldFound(int Amount) : Deed;

/// <summary>From something that grows back.</summary>
public sealed record Gathered(int Item) : Deed;
public sealed record ArcaneBoxFound : Deed;
public sealed record BookRead(int Item) : Deed;

// With others.
public sealed record EnemyKilled(EnemyRace Race, EnemyClass Class) : Deed;

/// <summary>By a blow or a spell, not by what goes on burning.</summary>
public sealed record EnemyHurt(int Damage) : Deed;
public sealed record FightWon : Deed;
public sealed record TrialWon(int Level) : Deed;

/// <summary>In the chapel nobody dies: one point of health was left.</summary>
public sealed record Spared : Deed;
public sealed record DialogHeard(int Dialog) : Deed;
public sealed record Woken(CharacterNpcType Who) : Deed;
public sealed record Joined(CharacterNpcType Who) : Deed;

// With gear and skills.
public sealed record Equipped(int Item) : Deed;
public sealed record SkillImproved : Deed;

/// <summary>By the class name of the recipe, such as "SmallHealthPotion".</summary>
public sealed record Forged(string Recipe) : Deed;
public sealed record TierRaised(int Tier, int ItemLevel) : Deed;
public sealed record GearSalvaged : Deed;
public sealed record RunestoneSet : Deed;

/// <summary>
/// Deeds are told once, by whoever does them, at the moment when they happen. Quests, missions, lessons and the diary listen; the rules
/// know none of them.
/// </summary>
public static class Deeds
{
    public static event Action<Deed>? Done;

    /// <summary>If a listener stumbles, the others hear it all the same, and whoever did the deed goes on.</summary>
    public static void Tell(Deed deed)
    {
        foreach (Action<Deed> listener in Delegate.EnumerateInvocationList(Done))
            Guard.Run($"{deed}", () => listener(deed));
    }

    /// <summary>Whoever listened belonged to the game that is over.</summary>
    public static void Forget() => Done = null;
}
