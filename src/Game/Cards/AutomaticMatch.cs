namespace CardGame;

/// <summary>Plays a match in which the AI controls both sides. Used to balance the levels and to find matches that never end.</summary>
public sealed class AutomaticMatch : IMatchListener
{
    const int MaxRounds = 500;
    const float StepSeconds = 0.5f;

    bool? hasWon;

    void IMatchListener.GameOver(bool won) => hasWon = won;

    /// <summary>True if the player won, null if the match didn't end within the round limit.</summary>
    public static bool? Play(Level level, IReadOnlyDictionary<int, int> playerDeck, out int rounds)
    {
        var automaticMatch = new AutomaticMatch();
        var match = new Match(level, playerDeck, automaticMatch);
        match.Begin();
        while (automaticMatch.hasWon == null && match.rounds < MaxRounds)
        {
            match.Advance(StepSeconds);
            automaticMatch.Move(match);
        }
        rounds = match.rounds;
        return automaticMatch.hasWon;
    }

    void Move(Match match)
    {
        var ai = new EnemyAi(match, match.player);
        if (match.playState == PlayState.StartGameSelectingStartingCards)
            match.TakeStartingHand();
        else if (match.cardWaitingForTarget is { } source)
            match.CardSelectedForTargeting(ai.GetTargetForSpell(source)!);
        else if (match.playState == PlayState.WaitingForPlayerMove && !(ai.WantToPlaceCard() && PlayCard(match, ai)))
            match.EndTurn();
    }

    static bool PlayCard(Match match, EnemyAi ai)
    {
        var (card, lane) = ai.GetAiResult();
        return match.PlayCard(card, lane);
    }
}
