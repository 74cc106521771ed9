namespace CardGame;

/// <summary>
/// A card: what is printed on it, and during a match what has become of it. The catalogue keeps one of each kind; whoever plays works on
/// a <see cref="Copy"/>.
/// </summary>
public sealed partial class Card
{
    public enum CardType { Normal, Spell }
    public enum CardRarity { Common, Rare, Epic, Legendary, Relic }

    /// <summary>When an ability acts. <c>Special</c> ones hold all the time.</summary>
    public enum SpecialAbilityTime
    {
        Special, Placed, Die, Hurt, Attacked, Attacking, AttackingMinion, AttackingHero, StartTurn, OpponentUsesSpell, HeroTakesDamageFromMinion,
    }

    /// <summary>What an ability does; <see cref="Match"/> has the deeds, the texts tell them to the player.</summary>
    public enum SpecialAbilityType
    {
        None, DrawCard, GivesMana, GiveStatToRandomFriendlyMinion, DealDamageToEnemyMinon, DealDamageToRandomEnemyMinion,
        DealDamageToSelectedMinion, DealDamageToEnemyHero, DealDamageToAllEnemyMinion, GiveStatToSelectedFriendlyMinion,
        GiveStatToSelectedEnemyMinion, LifeLeachToSelf, LifeLeachToHero, CanAttackInstantly, HealSelectedFriendlyMinion,
        HealAllFriendlyCharacters, ReceiveStats, HealsHero, Assassinate, DoubleAttack, AoeDamage, DoubleDamageToHero,
        DestroyAllDamagedMinions, DestroyRandomDamagedEnemyMinion, DealDamageToAllMinion,
    }

    public readonly record struct SpecialAbility(SpecialAbilityType type, SpecialAbilityTime time, int amount = 0, int amount2 = 0);

    public IReadOnlyList<SpecialAbility> specialAbilities = [];
    public CardType cardType;
    public CardRarity cardRarity;
    public int id;
    public string name = "";
    public int manaCost = 1;
    public int basePower, power;
    public int health, maxhealth, baseHealth;
    public int maximumAmountInDeck = 2;

    /// <summary>Its picture, among those of the kind "Cards".</summary>
    public string image = "";

    // ---- During a match ----

    /// <summary>Who holds it or has placed it.</summary>
    public Side? side;

    /// <summary>Its lane, 0 to 4.</summary>
    public int placeIndex;
    public int placedAtRound;

    /// <summary>It has left the table, and nothing can change it any more.</summary>
    public bool isGone;

    public void Init() => (health, maxhealth, power) = (baseHealth, baseHealth, basePower);

    public Card Copy() => (Card)MemberwiseClone();

    // ---- Health and power ----

    public bool IsDead() => health < 1;
    public void Hurt(int amount) => health -= amount;
    public bool CanReceiveHeal() => health < maxhealth;

    public void Heal(int amount)
    {
        if (CanReceiveHeal())
            health = Math.Min(health + amount, maxhealth);
    }

    /// <summary>Negative ones weaken it, and may kill it.</summary>
    public void AddStats(int addedPower, int addedHealth)
    {
        maxhealth += addedHealth;
        power = Math.Max(0, power + addedPower);
        health = Math.Min(health + addedHealth, maxhealth);
    }

    // ---- What it can do ----

    public bool IsSpell => cardType == CardType.Spell;

    /// <summary>A creature sleeps in the round in which it arrives.</summary>
    public bool IsSleeping(int round) => !IsSpell && placedAtRound >= round && !Has(SpecialAbilityType.CanAttackInstantly);
    public bool CanAttack(int round) => !IsSpell && !IsSleeping(round) && !IsDead() && power > 0;

    public bool IsHealingAbility() => Has(SpecialAbilityType.HealSelectedFriendlyMinion);
    public bool NeedToSelectFriendlyTarget() => IsHealingAbility() || Has(SpecialAbilityType.GiveStatToSelectedFriendlyMinion);

    public bool NeedToSelectTarget() => NeedToSelectFriendlyTarget()
        || Has(SpecialAbilityType.DealDamageToSelectedMinion) || Has(SpecialAbilityType.GiveStatToSelectedEnemyMinion);

    public bool Has(SpecialAbilityType type)
    {
        foreach (SpecialAbility ability in specialAbilities)
            if (ability.type == type)
                return true;
        return false;
    }

    public IEnumerable<SpecialAbility> GetSpecialAbilitesWithTime(SpecialAbilityTime time) => specialAbilities.Where(ability => ability.time == time);
}
