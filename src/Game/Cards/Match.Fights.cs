using static CardGame.Card.SpecialAbilityTime;
using static CardGame.Card.SpecialAbilityType;

namespace CardGame;

// Attacks, damage and deaths.
public partial class Match
{
    /// <summary>
    /// Duration of an attack, and the time until its damage is dealt to a card or a hero. In the rest of the time the attacker moves back.
    /// </summary>
    public const float AttackSeconds = 0.5f, SecondsToCard = 0.2f, SecondsToHero = 0.3f;

    /// <summary>In order of lanes, each card attacks the card opposite, or the hero if there is none. Defenders don't strike back.</summary>
    IEnumerable<float> Fight(Side side)
    {
        playState = side.isPlayer ? PlayState.FightingAfterPlayerMove : PlayState.FightingAfterEnemyMove;
        foreach (Card attacker in side.cardsAtPlaces.OrderBy(entry => entry.Key).Select(entry => entry.Value).ToArray())
        {
            if (!attacker.CanAttack(rounds))
                continue;
            Card? target = Opposite(attacker);
            IEnumerable<float> attack = Strike(attacker, target);
            if (target == null)
                PerformSpecialAbility(AttackingHero, attacker);
            else
            {
                PerformSpecialAbility(Attacked, target, attacker);
                PerformSpecialAbility(AttackingMinion, attacker, target);
            }
            if (attacker.Has(DoubleAttack))
            {
                foreach (float wait in attack)
                    yield return wait;
                attack = attacker.IsDead() ? [] : Strike(attacker, Opposite(attacker));
            }
            PerformSpecialAbility(Attacking, attacker);
            foreach (float wait in attack)
                yield return wait;
            if (IsGameOver())
                break;
        }

        EndIfOver();
        if (!isOver)
            AfterFight(side);
    }

    static Card? Opposite(Card card) => card.side!.opponent.cardsAtPlaces.GetValueOrDefault(card.placeIndex);

    /// <summary>The damage is dealt later, even if the attacker has died by then. Damage to a hero is calculated at the start.</summary>
    IEnumerable<float> Strike(Card attacker, Card? target)
    {
        listener.Strikes(attacker, target);
        int damageToHero = attacker.power * (attacker.Has(DoubleDamageToHero) ? 2 : 1);
        return DealDamage();

        IEnumerable<float> DealDamage()
        {
            float seconds = target == null ? SecondsToHero : SecondsToCard;
            yield return seconds;
            if (target == null)
                HurtHero(attacker.side!.opponent, damageToHero, attacker);
            else
                Hurt(target, attacker.power);
            yield return AttackSeconds - seconds;
        }
    }

    // ---- Cards ----

    void Hurt(Card card, int amount)
    {
        if (isOver || card.isGone || card.IsDead() && !card.IsSpell)   // already dying, hit by its own death ability
            return;
        card.Hurt(amount);
        listener.CardHurt(card, amount);
        if (!card.IsDead())
            return;
        PerformSpecialAbility(Card.SpecialAbilityTime.Die, card);
        RemoveFromBoard(card);
    }

    /// <summary>Removes the card from the board. Abilities at death are triggered only if damage killed the card.</summary>
    void RemoveFromBoard(Card card)
    {
        if (card.isGone)
            return;
        card.isGone = true;
        card.side!.cardsAtPlaces.Remove(card.placeIndex);
        listener.CardDies(card);
    }

    void GiveStats(Card card, int power, int health)
    {
        if (isOver || card.isGone)
            return;
        card.AddStats(power, health);
        listener.CardChanged(card);
        if (card.IsDead())
            RemoveFromBoard(card);
    }

    void Heal(Card card, int amount)
    {
        if (isOver || card.isGone)
            return;
        card.Heal(amount);
        listener.CardHealed(card);
    }

    // ---- Heroes ----

    /// <param name="attacker">The attacking card. Null for abilities, which trigger no reaction.</param>
    void HurtHero(Side side, int amount, Card? attacker = null)
    {
        if (attacker != null)
            foreach (Card friend in side.cardsAtPlaces.Values.ToArray())
                PerformSpecialAbility(HeroTakesDamageFromMinion, friend);
        if (isOver)
            return;
        side.health -= amount;
        listener.HeroHurt(side, amount);
    }

    void HealHero(Side side, int amount)
    {
        if (isOver || !side.CanReceiveHeal)
            return;
        side.health = Math.Min(side.health + amount, side.baseHealth);
        listener.HeroHealed(side);
    }
}
