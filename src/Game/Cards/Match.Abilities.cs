using static CardGame.Card.SpecialAbilityType;

namespace CardGame;

// Effects of abilities.
public partial class Match
{
    const int DeadlyWound = 99;

    /// <summary>The card whose ability is taking effect. Null during a normal attack.</summary>
    public Card? actingCard { get; private set; }

    void EventTurnStart(Side side)
    {
        foreach (Card card in side.cardsAtPlaces.Values.ToArray())
            PerformSpecialAbility(Card.SpecialAbilityTime.StartTurn, card);
    }

    /// <summary>Triggers the card's abilities for this event. All effects are immediate, except for drawing cards, which takes time.</summary>
    void PerformSpecialAbility(Card.SpecialAbilityTime time, Card source, Card? target = null)
    {
        foreach (Card.SpecialAbility ability in source.specialAbilities)
            if (ability.time == time && !isOver)
            {
                Card? before = actingCard;
                actingCard = source;
                listener.AbilityActs(source);
                Perform(ability.type, ability.amount, ability.amount2, source, target);
                actingCard = before;
            }
        EndIfOver();
    }

    void Perform(Card.SpecialAbilityType type, int amount, int amount2, Card source, Card? target)
    {
        Side own = source.side!, other = own.opponent;
        switch (type)
        {
            case DrawCard:                        time.Begin(DrawCards(own, amount)); break;
            case GivesMana:                       own.mana += amount; listener.ManaChanged(own); break;

            case DealDamageToEnemyHero:           HurtHero(other, amount); break;
            case HealsHero:                       HealHero(own, amount); break;
            case LifeLeachToHero:                 HealHero(own, source.power); break;

            case DealDamageToEnemyMinon or DealDamageToSelectedMinion when target != null: Hurt(target, amount); break;
            case HealSelectedFriendlyMinion when target != null: Heal(target, amount); break;
            case GiveStatToSelectedFriendlyMinion or GiveStatToSelectedEnemyMinion when target != null: GiveStats(target, amount, amount2); break;
            case Assassinate when target != null: target.health = 0; Leave(target); break;

            case ReceiveStats:                    GiveStats(source, amount, amount2); break;
            case LifeLeachToSelf:                 if (source.CanReceiveHeal()) Heal(source, amount); break;

            case GiveStatToRandomFriendlyMinion:  ToAny(All(own).Where(card => card != source), card => GiveStats(card, amount, amount2)); break;
            case DealDamageToRandomEnemyMinion:   ToAny(All(other), card => Hurt(card, amount)); break;
            case DestroyRandomDamagedEnemyMinion: ToAny(All(other).Where(IsDamaged), card => Hurt(card, DeadlyWound)); break;

            case DealDamageToAllEnemyMinion:      ToEach(All(other), card => Hurt(card, amount)); break;
            case DealDamageToAllMinion:           ToEach(All(enemy).Concat(All(player)), card => Hurt(card, amount)); break;
            case AoeDamage:                       ToEach(Around(other, source.placeIndex), card => Hurt(card, amount)); break;
            case HealAllFriendlyCharacters:       ToEach(All(own), card => Heal(card, amount)); HealHero(own, amount); break;
            case DestroyAllDamagedMinions:
                ToEach(All(enemy).Concat(All(player)).Where(card => card != source && IsDamaged(card)), card => Hurt(card, DeadlyWound));
                break;
        }
    }

    static IEnumerable<Card> All(Side side) => side.cardsAtPlaces.Values;
    static bool IsDamaged(Card card) => card.CanReceiveHeal();

    /// <summary>The opposite card, then its neighbours.</summary>
    static IEnumerable<Card> Around(Side side, int place) =>
        from lane in (int[])[place, place - 1, place + 1] where side.cardsAtPlaces.ContainsKey(lane) select side.cardsAtPlaces[lane];

    /// <summary>Iterates over a copy, because effects can remove cards from the board.</summary>
    static void ToEach(IEnumerable<Card> cards, Action<Card> act)
    {
        foreach (Card card in cards.ToArray())
            act(card);
    }

    static void ToAny(IEnumerable<Card> cards, Action<Card> act)
    {
        if (cards.ToArray() is { Length: > 0 } those)
            act(GameRandom.Pick(those));
    }
}
