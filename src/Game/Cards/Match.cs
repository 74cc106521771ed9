namespace CardGame;

/// <summary>The phases of a match, in their usual order.</summary>
public enum PlayState
{
    None, StartGameAnimatingBg, StartGameSelectingStartingCards, StartingNewRound,
    WaitingForPlayerMove, WaitingForPlayerTargetSelect, FightingAfterPlayerMove,
    WaitingForEnemyMove, WaitingForEnemyTargetSelect, EnemyTargetSelected, FightingAfterEnemyMove, GameOver,
}

/// <summary>
/// A match from the starting hand to the end. It advances with time, reports events to its listener, and waits only for the player's choices:
/// starting hand, moves and targets.
/// </summary>
public sealed partial class Match
{
    public const int MaximumCardsInHand = 8, PlayerHealth = 35;
    const int AnyCost = 99;

    readonly StepScheduler scheduler = new();
    readonly IMatchListener listener;

    public readonly Level selectedLevel;
    public readonly Side player, enemy;

    /// <summary>Decided once per match; the same side starts every round.</summary>
    public readonly bool isPlayerStartingTheRound = GameRandom.Range(0, 2) == 0;

    public PlayState playState { get; private set; }

    /// <summary>Counted from 1. Each side gets this much mana per turn.</summary>
    public int rounds { get; private set; }

    public Match(Level level, IReadOnlyDictionary<int, int> playerDeck, IMatchListener listener)
    {
        (selectedLevel, this.listener) = (level, listener);
        player = new(isPlayer: true, PlayerHealth, playerDeck);
        enemy = new(isPlayer: false, level.enemyHealth, level.isEnemyCardsRandomized ? GenerateRandomDeckForEnemy() : level.enemyCards);
        (player.opponent, enemy.opponent) = (enemy, player);
    }

    public void Begin() => scheduler.Begin(ShowSelectStartingHand());

    public void Advance(float seconds) => scheduler.Advance(seconds);

    /// <summary>Number of cards for each mana cost, starting with 0.</summary>
    static readonly int[] randomDeck = [1, 4, 5, 5, 5, 6, 2, 2, 1];

    static Dictionary<int, int> GenerateRandomDeckForEnemy()
    {
        var deck = new Dictionary<int, int>();
        for (int cost = 0; cost < randomDeck.Length; cost++)
            for (int i = 0; i < randomDeck[cost]; i++)
            {
                int id = CardManager.GetRandomCardWithMana(cost).id;
                deck[id] = deck.GetValueOrDefault(id) + 1;
            }
        return deck;
    }

    // ---- Starting hand ----

    readonly List<Card> startingHand = [];
    readonly bool[] isStartingHandCardDiscarded = new bool[3];

    IEnumerable<float> ShowSelectStartingHand()
    {
        playState = PlayState.StartGameAnimatingBg;
        yield return 0.5f;
        playState = PlayState.StartGameSelectingStartingCards;
        foreach (int limit in (int[])[3, 4, AnyCost])
            startingHand.Add(Draw(player, limit));
        listener.StartingHandOffered(startingHand);
    }

    /// <summary>Each of the three cards can be replaced once. Returns false if it can't.</summary>
    public bool DiscardStartingCard(int index)
    {
        if (playState != PlayState.StartGameSelectingStartingCards || isStartingHandCardDiscarded[index])
            return false;
        return isStartingHandCardDiscarded[index] = true;
    }

    public void TakeStartingHand()
    {
        if (playState != PlayState.StartGameSelectingStartingCards)
            return;
        playState = PlayState.StartingNewRound;
        scheduler.Begin(DealStartingHands());
    }

    IEnumerable<float> DealStartingHands()
    {
        for (int i = 0; i < startingHand.Count; i++)
            if (isStartingHandCardDiscarded[i])
            {
                player.PutBack(startingHand[i].id);
                listener.StartingCardChanged(i, startingHand[i] = Draw(player, AnyCost));
            }
        yield return isStartingHandCardDiscarded.Contains(true) ? 2 : 0;

        player.hand.AddRange(startingHand);
        listener.StartingHandTaken(startingHand);
        foreach (int limit in (int[])[2, 4, AnyCost])
        {
            DrawToHand(enemy, limit);
            yield return 0.2f;
        }
        scheduler.Begin(StartNewRound());
    }

    // ---- Rounds and turns ----

    IEnumerable<float> StartNewRound()
    {
        rounds++;
        playState = PlayState.StartingNewRound;
        listener.RoundBegins();
        yield return PollSeconds;
        scheduler.Begin(isPlayerStartingTheRound ? StartPlayerTurn() : StartEnemyTurn());
    }

    IEnumerable<float> StartPlayerTurn()
    {
        listener.TurnBegins(player);
        yield return 1;
        if (GiveManaAndCard(player))
            yield return 1;
        EventTurnStart(player);
        if (isOver)
            yield break;
        playState = PlayState.WaitingForPlayerMove;
        listener.PlayerMayMove();
    }

    IEnumerable<float> StartEnemyTurn()
    {
        listener.TurnBegins(enemy);
        GiveManaAndCard(enemy);
        yield return 0.5f;
        EventTurnStart(enemy);
        if (!isOver)
            scheduler.Begin(EnemyMoves());
    }

    /// <summary>Unused mana of the last turn is lost. Returns false if no card was drawn because the deck is empty or the hand is full.</summary>
    bool GiveManaAndCard(Side side)
    {
        side.mana = rounds;
        listener.ManaChanged(side);
        if (!CanDraw(side))
            return false;
        DrawToHand(side, AnyCost, secondsOnShow: 1);
        return true;
    }

    void AfterFight(Side side)
    {
        bool isSecondOfRound = side.isPlayer != isPlayerStartingTheRound;
        scheduler.Begin(isSecondOfRound ? StartNewRound() : side.isPlayer ? StartEnemyTurn() : StartPlayerTurn());
    }

    // ---- Drawing ----

    static bool CanDraw(Side side) => side.hand.Count < MaximumCardsInHand && side.deck.Count > 0;

    static Card Draw(Side side, int maxManaCost)
    {
        Card card = CardManager.GetCardById(side.GetRandomCard(maxManaCost));
        card.side = side;
        return card;
    }

    void DrawToHand(Side side, int maxManaCost, float secondsOnShow = 0)
    {
        Card card = Draw(side, maxManaCost);
        side.hand.Add(card);
        listener.CardDrawn(card, secondsOnShow);
    }

    /// <summary>
    /// Draws only as many cards as there is room for at the beginning, even if the player makes more room in the meantime. The hand can also fill up,
    /// so this is checked again before each card.
    /// </summary>
    IEnumerable<float> DrawCards(Side side, int amount)
    {
        amount = Math.Min(amount, Math.Min(MaximumCardsInHand - side.hand.Count, side.CardsInDeck));
        float secondsOnShow = amount == 1 ? 1 : 0.4f;
        for (int i = 0; i < amount && CanDraw(side); i++)
        {
            DrawToHand(side, AnyCost, secondsOnShow);
            yield return side.isPlayer ? secondsOnShow + 0.5f : 0.3f;
        }
    }

    // ---- The end ----

    public bool isOver => playState == PlayState.GameOver;

    /// <summary>Also over when both sides have used up all cards. The player wins if still alive, even if the opponent is, too.</summary>
    bool IsGameOver() => player.health < 1 || enemy.health < 1 || player.HasNothingLeft && enemy.HasNothingLeft;

    void EndIfOver()
    {
        if (!isOver && IsGameOver())
            HandleGameOver();
    }

    /// <summary>Also cancels all actions in progress.</summary>
    public void HandleGameOver()
    {
        Stop();
        listener.GameOver(hasWon: player.health > 0);
    }

    public void GiveUp() => Stop();

    void Stop()
    {
        playState = PlayState.GameOver;
        scheduler.StopAll();
    }
}
