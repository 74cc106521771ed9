namespace CardGame;

/// <summary>
/// Whoever shows a match. It is told what happens, at the moment when it happens; the match waits meanwhile as long as it takes to see it.
/// </summary>
public interface ITable
{
    void StartingHandOffered(IReadOnlyList<Card> cards) { }
    void StartingCardChanged(int index, Card card) { }
    void StartingHandTaken(IReadOnlyList<Card> cards) { }

    void RoundBegins() { }
    void TurnBegins(Side side) { }

    /// <summary>The player may play cards and end the turn.</summary>
    void PlayerMayMove() { }
    void PlayerMoveEnds() { }

    /// <param name="seconds">How long it is shown before it goes to the hand.</param>
    void CardDrawn(Card card, float seconds) { }
    void ManaChanged(Side side) { }

    /// <summary>The opponent takes a card from the hand, and everybody has a look at it.</summary>
    void OpponentShows(Card card) { }
    void OpponentPlays(Card card) { }

    /// <summary>It lies on its lane, and what it does comes next.</summary>
    void CardPlaced(Card card) { }

    /// <summary>A spell has been cast and leaves its lane empty.</summary>
    void SpellLeaves(Card spell) { }

    void TargetWanted(Card source, IReadOnlyList<Card> targets) { }
    void TargetMarked(Card source, Card target) { }
    void TargetChosen() { }

    /// <param name="target">Nobody when it strikes the hero.</param>
    void Strikes(Card attacker, Card? target) { }

    /// <summary>An ability of this card acts.</summary>
    void AbilityActs(Card source) { }

    void CardHurt(Card card, int amount) { }
    void CardHealed(Card card) { }
    void CardChanged(Card card) { }
    void CardDies(Card card) { }
    void HeroHurt(Side side, int amount) { }
    void HeroHealed(Side side) { }

    void GameOver(bool hasWon) { }
}
