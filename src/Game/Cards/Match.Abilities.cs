using static CardGame.Card.SpecialAbilityType;

namespace CardGame;

// Effects of abilities.
public partial class Match
{
    const int LethalDamage = 99;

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
                Card? previousActingCard = actingCard;
                actingCard = source;
                listener.AbilityActs(source);
                Perform(ability.type, ability.amount, ability.amount2, source, target);
                actingCard = previousActingCard;
            }
        EndIfOver();
    }

    void Perform(Card.SpecialAbilityType type, int amount, int amount2, Card source, Card? target)
    {
        Side ownerSide = source.side!, opponent = ownerSide.opponent;
        switch (type)
        {
            case DrawCard:                        scheduler.Begin(DrawCards(ownerSide, amount)); break;
            case GivesMana:                       ownerSide.mana += amount; listener.ManaChanged(ownerSide); break;

            case DealDamageToEnemyHero:           HurtHero(opponent, amount); break;
            case HealsHero:                       HealHero(ownerSide, amount); break;
            case LifeLeachToHero:                 HealHero(ownerSide, source.power); break;

            case DealDamageToEnemyMinon or DealDamageToSelectedMinion when target != null: Hurt(target, amount); break;
            case HealSelectedFriendlyMinion when target != null: Heal(target, amount); break;
            case GiveStatToSelectedFriendlyMinion or GiveStatToSelectedEnemyMinion when target != null: GiveStats(target, amount, amount2); break;
            case Assassinate when target != null: target.health = 0; RemoveFromBoard(target); break;

            case ReceiveStats:                    GiveStats(source, amount, amount2); break;
            case LifeLeachToSelf:                 if (source.CanReceiveHeal()) Heal(source, amount); break;

            case GiveStatToRandomFriendlyMinion:  ToRandom(All(ownerSide).Where(card => card != source),
                                                      card => GiveStats(card, amount, amount2)); break;
            case DealDamageToRandomEnemyMinion:   ToRandom(All(opponent), card => Hurt(card, amount)); break;
            case DestroyRandomDamagedEnemyMinion: ToRandom(All(opponent).Where(IsDamaged), card => Hurt(card, LethalDamage)); break;

            case DealDamageToAllEnemyMinion:      ToEach(All(opponent), card => Hurt(card, amount)); break;
            case DealDamageToAllMinion:           ToEach(All(enemy).Concat(All(player)), card => Hurt(card, amount)); break;
            case AoeDamage:                       ToEach(OppositeAndNeighbours(opponent, source.placeIndex), card => Hurt(card, amount)); break;
            case HealAllFriendlyCharacters:       ToEach(All(ownerSide), card => Heal(card, amount)); HealHero(ownerSide, amount); break;
            case DestroyAllDamagedMinions:
                ToEach(All(enemy).Concat(All(player)).Where(card => card != source && IsDamaged(card)), card => Hurt(card, LethalDamage));
                break;
        }
    }

    static IEnumerable<Card> All(Side side) => side.cardsAtPlaces.Values;
    static bool IsDamaged(Card card) => card.CanReceiveHeal();

    /// <summary>The opposite card, then its neighbours.</summary>
    static IEnumerable<Card> OppositeAndNeighbours(Side side, int oppositeLane) =>
        from lane in (int[])[oppositeLane, oppositeLane - 1, oppositeLane + 1]
        where side.cardsAtPlaces.ContainsKey(lane) select side.cardsAtPlaces[lane];

    /// <summary>Iterates over a copy, because effects can remove cards from the board.</summary>
    static void ToEach(IEnumerable<Card> cards, Action<Card> action)
    {
        foreach (Card card in cards.ToArray())
            action(card);
    }

    static void ToRandom(IEnumerable<Card> cards, Action<Card> action)
    {
        if (cards.ToArray() is { Length: > 0 } candidates)
            action(GameRandom.Pick(candidates));
    }
}
