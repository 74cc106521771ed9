using static CardGame.Card.SpecialAbilityType;

namespace CardGame;

/// <summary>The AI of the opponent, the same on every level. It decides only by the current state of the board, and can play either side.</summary>
public sealed class EnemyAi(Match match, Side own)
{
    const int PercentOpposite = 80;

    readonly Side other = own.opponent;

    static IEnumerable<Card> Minions(Side side) => side.cardsAtPlaces.Values.Where(card => !card.IsSpell);

    // ---- Choosing a card and a lane ----

    public bool WantToPlaceCard() => !match.isOver && GetPlayableCards().Count > 0;

    public (Card cardToPlace, int placeIndex) GetAiResult() => (GameRandom.Pick(GetPlayableCards()), GetPlaceIndex());

    public List<Card> GetPlayableCards() => !own.FreePlaces.Any() ? []
        : [.. own.hand.Where(card => card.manaCost <= own.mana && (!card.IsSpell || card.specialAbilities.Any(IsUseful)))];

    bool IsUseful(Card.SpecialAbility ability) => ability.type switch
    {
        DrawCard or DealDamageToEnemyHero => true,
        DealDamageToSelectedMinion or DealDamageToAllEnemyMinion or GiveStatToSelectedEnemyMinion => Minions(other).Any(),
        DealDamageToAllMinion            => Minions(other).Count() > Minions(own).Count(),
        DestroyRandomDamagedEnemyMinion  => other.cardsAtPlaces.Values.Any(card => card.CanReceiveHeal()),
        GiveStatToSelectedFriendlyMinion => Minions(own).Any(),
        GivesMana                        => own.hand.Any(card => card.manaCost <= own.mana + ability.amount && !card.Has(GivesMana)),
        HealsHero                        => IsBadlyHurt,
        HealAllFriendlyCharacters        => own.cardsAtPlaces.Values.Count(card => card.CanReceiveHeal()) switch
        {
            0 => IsBadlyHurt,
            1 => own.CanReceiveHeal,
            2 => false,
            _ => true,
        },
        _ => false,
    };

    bool IsBadlyHurt => own.baseHealth / 1.4f >= own.health;

    /// <summary>Usually a lane opposite an enemy card.</summary>
    public int GetPlaceIndex()
    {
        List<int> free = [.. own.FreePlaces];
        if (free.Count == 0)
            return -1;
        if (GameRandom.Range(0, 100) >= 100 - PercentOpposite)
            foreach (int place in other.cardsAtPlaces.Keys)
                if (free.Contains(place))
                    return place;
        return GameRandom.Pick(free);
    }

    // ---- Choosing a target ----

    /// <summary>A random friendly creature, or the first enemy.</summary>
    public Card? GetTargetForSpell(Card source)
    {
        if (!source.NeedToSelectFriendlyTarget())
            return Minions(other).FirstOrDefault();
        List<Card> friends = [.. Minions(own).Where(card => card != source)];
        return friends.Count == 0 ? null : GameRandom.Pick(friends);
    }
}
