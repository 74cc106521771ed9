namespace Legacy;

/// <summary>An opponent from an early version of the card game.</summary>
public sealed class Opponent
{
    public int id, level, neededWinAmountForReward;
    public string name = "", image = "";

    /// <summary>Number of copies by card id.</summary>
    public Dictionary<int, int>? cards;
}

public sealed class OpponentManager
{
    readonly List<Opponent> opponents =
    [
        new() { id = 1, name = "Opponent 1", level = 1, image = "image",   neededWinAmountForReward = 3, cards = new() { [1] = 3, [2] = 3, [3] = 3, [4] = 2, [5] = 2 } },
        new() { id = 2, name = "Opponent 1", level = 2, image = "image",   neededWinAmountForReward = 5 },
        new() { id = 3, name = "Opponent 2", level = 1, image = "image 2", neededWinAmountForReward = 6 },
    ];

    public List<Opponent> GetAllPlayableOpponent() => opponents;
    public Opponent? GetOpponentById(int id) => opponents.Find(opponent => opponent.id == id);
}

/// <summary>A spell of a hero, from an early version of the card game.</summary>
public sealed class Spell
{
    public enum Effect
    {
        DestroyFriendlyMinionAndDealItsDamageToEnemyHero, HealSelected, DealDamageToEnemyHero, DealDamageToAllEnemyMinion,
        DealDamageToSelected, DealDamageRandomlySplits, GainArmor, SummonMinionWithManaCost, DealDamageToMinionAndGiveAttack, DrawCards,
        SwapAttackWithHealth, SummonGainHealth,
    }

    public enum Type { Active, Passive }

    public int id, manaCost = 1, cooldown = 1;
    public string name = "";
    public string? image;
    public Effect effect;
    public Type type;

    public string GetDescription() => effect switch
    {
        Effect.DestroyFriendlyMinionAndDealItsDamageToEnemyHero => "Destroy a friendly minion and deal its damage to enemy hero",
        Effect.HealSelected => "Heal a friendly target",
        Effect.SummonGainHealth => "Whenever you summon a minion, gain +2 health",
        _ => "",
    };
}

public sealed class SpellsManager
{
    public readonly List<Spell> spells =
    [
        new() { name = "spell1", effect = Spell.Effect.DestroyFriendlyMinionAndDealItsDamageToEnemyHero, cooldown = 3 },
        new() { name = "spell2", effect = Spell.Effect.HealSelected },
        new() { name = "spell3", effect = Spell.Effect.SummonGainHealth, type = Spell.Type.Passive },
    ];

    public Spell? GetSpellById(int id) => spells.Find(spell => spell.id == id);
}
