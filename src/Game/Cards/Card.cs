namespace CardGame;

/// <summary>
/// A card with its printed values and its state during a match. The catalogue holds one instance of each card; matches use a <see cref="Copy"/>.
/// </summary>
public sealed partial class Card
{
    public enum CardType { Normal, Spell }
    public enum CardRarity { Common, Rare, Epic, Legendary, Relic }

    /// <summary>The trigger of an ability. <c>Special</c> abilities are always active.</summary>
    public enum SpecialAbilityTime
    {
        Special, Placed, Die, Hurt, Attacked, Attacking, AttackingMinion, AttackingHero, StartTurn, OpponentUsesSpell, HeroTakesDamageFromMinion,
    }

    /// <summary>The effect of an ability, implemented in <see cref="Match"/>.</summary>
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

    /// <summary>Name of the picture in the folder "Cards".</summary>
    public string image = "";

    // ---- During a match ----

    /// <summary>The owner.</summary>
    public Side? side;

    /// <summary>Lane, 0 to 4.</summary>
    public int placeIndex;
    public int placedAtRound;

    /// <summary>True after the card has left the board. Later effects ignore it.</summary>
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

    /// <summary>Negative values weaken the card and can kill it.</summary>
    public void AddStats(int addedPower, int addedHealth)
    {
        maxhealth += addedHealth;
        power = Math.Max(0, power + addedPower);
        health = Math.Min(health + addedHealth, maxhealth);
    }

    // ---- Abilities ----

    public bool IsSpell => cardType == CardType.Spell;

    /// <summary>Creatures can't attack in the round in which they are played.</summary>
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
