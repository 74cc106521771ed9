using CardGame;

namespace Game.Tests;

/// <summary>A match in its second round, with the player to move and an empty board that tests can fill.</summary>
sealed class TestMatch : IMatchListener
{
    const int UnaffordableCardId = 107;   // costs more mana than available

    public readonly Match match;
    public readonly List<bool> results = [];
    public int offeredTargets;

    public TestMatch(int enemyHealth = 30)
    {
        var deck = new Dictionary<int, int> { [UnaffordableCardId] = 30 };
        GameRandom.Seed(2);
        match = new(new() { id = 1, enemyHealth = enemyHealth, enemyCards = deck }, deck, this);
        match.Begin();
        match.Advance(1);
        match.TakeStartingHand();
        AdvanceToPlayerMove();
        match.EndTurn();
        match.Advance(0.5f);
        AdvanceToPlayerMove();
    }

    void IMatchListener.GameOver(bool hasWon) => results.Add(hasWon);
    void IMatchListener.TargetWanted(Card source, IReadOnlyList<Card> targets) => offeredTargets = targets.Count;

    public void AdvanceToPlayerMove()
    {
        for (int steps = 0; match.playState != PlayState.WaitingForPlayerMove && !match.isOver; steps++)
        {
            Assert.That(steps, Is.LessThan(1000), $"The match doesn't continue from the state {match.playState}.");
            match.Advance(0.1f);
        }
    }

    static Card CreateCard(string name, Side side)
    {
        Card card = CardManager.Cards.First(card => card.name == name).Copy();
        card.side = side;
        return card;
    }

    /// <summary>The creature can attack at once.</summary>
    public Card AddToBoard(string name, Side side, int lane)
    {
        Card card = CreateCard(name, side);
        card.placeIndex = lane;
        side.cardsAtPlaces.Add(lane, card);
        return card;
    }

    public Card AddToHand(string name, Side? side = null)
    {
        side ??= match.player;
        Card card = CreateCard(name, side);
        side.hand.Add(card);
        side.mana = Math.Max(side.mana, card.manaCost);
        return card;
    }

    public void Play(string name, int lane)
    {
        Assert.That(match.PlayCard(AddToHand(name), lane));
        match.Advance(0.3f);
    }

    /// <summary>Ends the turn and lets the player's creatures attack.</summary>
    public void Fight()
    {
        match.EndTurn();
        do
            match.Advance(0.05f);
        while (match.playState == PlayState.FightingAfterPlayerMove);
    }
}
