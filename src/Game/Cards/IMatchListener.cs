namespace CardGame;

/// <summary>Receives the events of a match in order to show them. The match leaves enough time between events to see each of them.</summary>
public interface IMatchListener
{
    void StartingHandOffered(IReadOnlyList<Card> cards) { }
    void StartingCardChanged(int index, Card card) { }
    void StartingHandTaken(IReadOnlyList<Card> cards) { }

    void RoundBegins() { }
    void TurnBegins(Side side) { }

    /// <summary>The player may play cards and end the turn.</summary>
    void PlayerMayMove() { }
    void PlayerMoveEnds() { }

    /// <param name="seconds">Time for which the card is shown before it moves to the hand.</param>
    void CardDrawn(Card card, float seconds) { }
    void ManaChanged(Side side) { }

    /// <summary>The opponent reveals a card from the hand.</summary>
    void OpponentShows(Card card) { }
    void OpponentPlays(Card card) { }

    /// <summary>The card is on its lane; its abilities take effect next.</summary>
    void CardPlaced(Card card) { }

    /// <summary>A spell was cast, and its lane is free again.</summary>
    void SpellLeaves(Card spell) { }

    void TargetWanted(Card source, IReadOnlyList<Card> targets) { }

    /// <summary>The opponent shows the target of a card, shortly before the effect.</summary>
    void OpponentTargetShown(Card source, Card target) { }

    /// <summary>The player or the opponent has chosen a target.</summary>
    void TargetChosen() { }

    /// <param name="target">Null if the hero is attacked.</param>
    void Strikes(Card attacker, Card? target) { }

    /// <summary>An ability of this card takes effect.</summary>
    void AbilityActs(Card source) { }

    void CardHurt(Card card, int amount) { }
    void CardHealed(Card card) { }
    void CardChanged(Card card) { }
    void CardDies(Card card) { }
    void HeroHurt(Side side, int amount) { }
    void HeroHealed(Side side) { }

    void GameOver(bool hasWon) { }
}
