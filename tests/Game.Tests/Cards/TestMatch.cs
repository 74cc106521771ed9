using CardGame;

namespace Game.Tests;

/// <summary>A match in its second round, with the player to move and an empty board that tests can fill.</summary>
sealed class TestMatch : IMatchListener
{
    const int Unplayable = 107;   // costs more mana than available

    public readonly Match match;
    public readonly List<bool> results = [];
    public int offeredTargets;

    public TestMatch(int enemyHealth = 30)
    {
        var deck = new Dictionary<int, int> { [Unplayable] = 30 };
        GameRandom.Seed(2);
        match = new(new() { id = 1, enemyHealth = enemyHealth, enemyCards = deck }, deck, this);
        match.Begin();
        match.Advance(1);
        match.TakeStartingHand();
        UntilMyMove();
        match.EndTurn();
        match.Advance(0.5f);
        UntilMyMove();
    }

    void IMatchListener.GameOver(bool hasWon) => results.Add(hasWon);
    void IMatchListener.TargetWanted(Card source, IReadOnlyList<Card> targets) => offeredTargets = targets.Count;

    public void UntilMyMove()
    {
        for (int moments = 0; match.playState != PlayState.WaitingForPlayerMove && !match.isOver; moments++)
        {
            Assert.That(moments, Is.LessThan(1000), $"The match doesn't continue from the state {match.playState}.");
            match.Advance(0.1f);
        }
    }

    static Card New(string name, Side side)
    {
        Card card = CardManager.Cards.First(card => card.name == name).Copy();
        card.side = side;
        return card;
    }

    /// <summary>The creature can attack at once.</summary>
    public Card Put(string name, Side side, int place)
    {
        Card card = New(name, side);
        card.placeIndex = place;
        side.cardsAtPlaces.Add(place, card);
        return card;
    }

    public Card Hold(string name, Side? side = null)
    {
        side ??= match.player;
        Card card = New(name, side);
        side.hand.Add(card);
        side.mana = Math.Max(side.mana, card.manaCost);
        return card;
    }

    public void Play(string name, int place)
    {
        Assert.That(match.PlayCard(Hold(name), place));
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
