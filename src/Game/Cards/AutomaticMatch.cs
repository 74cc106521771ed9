namespace CardGame;

/// <summary>Plays a match in which the AI controls both sides. Used to balance the levels and to find matches that never end.</summary>
public sealed class AutomaticMatch : IMatchListener
{
    const int MostRounds = 500;
    const float Moment = 0.5f;

    bool? hasWon;

    void IMatchListener.GameOver(bool won) => hasWon = won;

    /// <summary>True if the player won, null if the match didn't end within the round limit.</summary>
    public static bool? Play(Level level, IReadOnlyDictionary<int, int> playerDeck, out int rounds)
    {
        var table = new AutomaticMatch();
        var match = new Match(level, playerDeck, table);
        match.Begin();
        while (table.hasWon == null && match.rounds < MostRounds)
        {
            match.Advance(Moment);
            table.Move(match);
        }
        rounds = match.rounds;
        return table.hasWon;
    }

    void Move(Match match)
    {
        var mind = new EnemyAi(match, match.player);
        if (match.playState == PlayState.StartGameSelectingStartingCards)
            match.TakeStartingHand();
        else if (match.cardWaitingForTarget is { } source)
            match.CardSelectedForTargeting(mind.GetTargetForSpell(source)!);
        else if (match.playState == PlayState.WaitingForPlayerMove && !(mind.WantToPlaceCard() && PlayOne(match, mind)))
            match.EndTurn();
    }

    static bool PlayOne(Match match, EnemyAi mind)
    {
        var (card, place) = mind.GetAiResult();
        return match.PlayCard(card, place);
    }
}
