using static CardGame.Card.SpecialAbilityType;

namespace CardGame;

/// <summary>The AI of the opponent, the same on every level. It decides only by the current state of the board, and can play either side.</summary>
public sealed class EnemyAi(Match match, Side ownSide)
{
    const int OppositeLanePercent = 80;

    readonly Side opponent = ownSide.opponent;

    static IEnumerable<Card> Minions(Side side) => side.cardsAtPlaces.Values.Where(card => !card.IsSpell);

    // ---- Choosing a card and a lane ----

    public bool WantToPlaceCard() => !match.isOver && GetPlayableCards().Count > 0;

    public (Card cardToPlace, int placeIndex) GetAiResult() => (GameRandom.Pick(GetPlayableCards()), GetPlaceIndex());

    public List<Card> GetPlayableCards() => !ownSide.FreePlaces.Any() ? []
        : [.. ownSide.hand.Where(card => card.manaCost <= ownSide.mana && (!card.IsSpell || card.specialAbilities.Any(IsUseful)))];

    bool IsUseful(Card.SpecialAbility ability) => ability.type switch
    {
        DrawCard or DealDamageToEnemyHero => true,
        DealDamageToSelectedMinion or DealDamageToAllEnemyMinion or GiveStatToSelectedEnemyMinion => Minions(opponent).Any(),
        DealDamageToAllMinion            => Minions(opponent).Count() > Minions(ownSide).Count(),
        DestroyRandomDamagedEnemyMinion  => opponent.cardsAtPlaces.Values.Any(card => card.CanReceiveHeal()),
        GiveStatToSelectedFriendlyMinion => Minions(ownSide).Any(),
        GivesMana                        => ownSide.hand.Any(card => card.manaCost <= ownSide.mana + ability.amount && !card.Has(GivesMana)),
        HealsHero                        => IsBadlyHurt,
        HealAllFriendlyCharacters        => ownSide.cardsAtPlaces.Values.Count(card => card.CanReceiveHeal()) switch
        {
            0 => IsBadlyHurt,
            1 => ownSide.CanReceiveHeal,
            2 => false,   // never played for exactly two damaged cards
            _ => true,
        },
        _ => false,
    };

    bool IsBadlyHurt => ownSide.baseHealth / 1.4f >= ownSide.health;

    /// <summary>Usually a lane opposite an enemy card.</summary>
    public int GetPlaceIndex()
    {
        List<int> freeLanes = [.. ownSide.FreePlaces];
        if (freeLanes.Count == 0)
            return -1;
        if (GameRandom.Range(0, 100) >= 100 - OppositeLanePercent)
            foreach (int lane in opponent.cardsAtPlaces.Keys)
                if (freeLanes.Contains(lane))
                    return lane;
        return GameRandom.Pick(freeLanes);
    }

    // ---- Choosing a target ----

    /// <summary>A random friendly minion if the card needs a friendly target, otherwise the first enemy minion.</summary>
    public Card? GetTargetForSpell(Card source)
    {
        if (!source.NeedToSelectFriendlyTarget())
            return Minions(opponent).FirstOrDefault();
        List<Card> friends = [.. Minions(ownSide).Where(card => card != source)];
        return friends.Count == 0 ? null : GameRandom.Pick(friends);
    }
}
