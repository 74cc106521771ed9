namespace CardGame;

/// <summary>
/// The board during a match. Shows the events of the match and passes on the player's actions. Positions are relative to the middle of the board.
/// </summary>
public sealed partial class MatchUi : Component, IMatchListener
{
    public const int OrderInFront = 60;
    public const float FadeInSeconds = 0.4f;
    const int OrderOfHand = 20;

    static readonly Vector2 playerHandPosition = new(0, -354), enemyHandPosition = new(0, 526), showPosition = new(0, 30);

    /// <summary>Vertical position of a hand card while it is read.</summary>
    public const float HeightToRead = -158;

    public static MatchUi? instance;

    public GameObject cardsGo, enemyCardPlaces, playerCardPlaces, enemyTurnIconGo;
    public HeroUi playerHeroUi, enemyHeroUi;
    public Text numberOfCardsInPlayerDeckText, numberOfCardsInEnemyDeckText, selectATargetText;
    public Widget playerDeckContainerGo, enemyDeckContainerGo;
    public Button buttonEndTurnGo, giveUpButton, selectStartingHandContinueButtonGo;
    public Fader board, matchWords, blade, playerTurnPopupGo, selectATargetMessageGo, selectStartingHandPopupGo;
    public Template cardTemplate, cardInEnemyHandTemplate, spark;

    /// <summary>Called at the end of a match with true if the player has won.</summary>
    public Action<bool> ended = _ => { };

    public Match? match { get; private set; }

    readonly List<CardUi> hand = [];
    readonly List<Widget> enemyHand = [];
    readonly Dictionary<Card, CardUi> views = [];

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    /// <summary>Removes everything from the previous match and starts a new one.</summary>
    public void StartNewGame(Level level, IReadOnlyDictionary<int, int> deck, string portrait)
    {
        StopCoroutines();
        cardsGo.RemoveChildren();
        hand.Clear();
        enemyHand.Clear();
        views.Clear();
        startingCards.Clear();
        foreach (CardPlaceDropZone lane in Lanes(playerCardPlaces).Concat(Lanes(enemyCardPlaces)))
            lane.SetHighlighted(false);
        foreach (Fader message in (Fader[])[playerTurnPopupGo, selectATargetMessageGo, selectStartingHandPopupGo])
        {
            Tween.StopAll(message);
            message.gameObject.SetActive(false);
        }
        ShowTurn(isPlayerTurn: false, isEnemyTurn: false);
        (shownCard, giveUpButton.key) = (null, "Escape");

        match = new(level, deck, this);
        playerHeroUi.StartNewGame(match.player, portrait);
        enemyHeroUi.StartNewGame(match.enemy, level.opponent);
        UpdateNumberOfCardsInDecksText();
        board.Appear(FadeInSeconds);
        matchWords.Appear(FadeInSeconds);
        match.Begin();
    }

    public void LeaveTable()
    {
        board.Vanish();
        matchWords.Vanish();
    }

    public bool IsRunning => match is { isOver: false };

    public void GiveUp() => match?.GiveUp();

    /// <summary>For developers: ends the match in order to test what follows.</summary>
    public void EndAtOnce()
    {
        if (IsRunning)
            match!.HandleGameOver();
    }

    protected override void OnFrame() => match?.Advance(GameTime.delta);

    static IEnumerable<CardPlaceDropZone> Lanes(GameObject container) => container.Children.Select(child => child.Get<CardPlaceDropZone>()!);
    IEnumerable<CardPlaceDropZone> Lanes(Side side) => Lanes(side.isPlayer ? playerCardPlaces : enemyCardPlaces);
    CardPlaceDropZone LaneOf(Card card) => Lanes(card.side!).ElementAt(card.placeIndex);
    HeroUi HeroOf(Side side) => side.isPlayer ? playerHeroUi : enemyHeroUi;

    CardUi NewCard(Card card, Vector2 position, float scale)
    {
        var view = cardTemplate.Copy<CardUi>(cardsGo);
        view.Init(card);
        (view.widget.position, view.widget.scale) = (position, new(scale));
        return views[card] = view;
    }

    void UpdateNumberOfCardsInDecksText()
    {
        numberOfCardsInPlayerDeckText.text = $"{match!.player.CardsInDeck}";
        numberOfCardsInEnemyDeckText.text = $"{match.enemy.CardsInDeck}";
    }

    // ---- Whose turn it is ----

    /// <summary>Creatures placed in the last round wake up.</summary>
    void IMatchListener.RoundBegins()
    {
        foreach (Card card in match!.player.cardsAtPlaces.Values.Concat(match.enemy.cardsAtPlaces.Values))
        {
            views[card].UpdateElements();
            views[card].sleepingGo.SetActive(card.IsSleeping(match.rounds));
        }
    }

    void IMatchListener.TurnBegins(Side side)
    {
        ShowTurn(isPlayerTurn: false, isEnemyTurn: !side.isPlayer);
        if (!side.isPlayer)
            return;
        CardGameAudioManager.PlayerTurn();
        playerTurnPopupGo.Appear(0.2f).Then(() => playerTurnPopupGo.Vanish(after: 0.9f));
    }

    void IMatchListener.PlayerMayMove()
    {
        ShowTurn(isPlayerTurn: true, isEnemyTurn: false);
        UpdateLayoutForPlayerHand();
    }

    void IMatchListener.PlayerMoveEnds()
    {
        ShowTurn(isPlayerTurn: false, isEnemyTurn: false);
        DimUnaffordableCards();
    }

    void ShowTurn(bool isPlayerTurn, bool isEnemyTurn)
    {
        buttonEndTurnGo.isPressable = isPlayerTurn;
        buttonEndTurnGo.gameObject.SetActive(!isEnemyTurn);
        enemyTurnIconGo.SetActive(isEnemyTurn);
    }

    public void EndTurnButtonClick()
    {
        if (match?.EndTurn() == true)
            CardGameAudioManager.EndTurn();
    }

    void IMatchListener.ManaChanged(Side side)
    {
        ShowEffectSource(HeroOf(side).place);
        HeroOf(side).ManaChanged();
        DimUnaffordableCards();
    }

    void DimUnaffordableCards()
    {
        foreach (CardUi view in hand)
            view.Get<HandCard>()!.isUnaffordable = match!.IsPlayersMove && view.card.manaCost > match.player.mana;
    }

    // ---- The end ----

    void IMatchListener.GameOver(bool hasWon)
    {
        ShowTurn(isPlayerTurn: false, isEnemyTurn: false);
        HideSelectATargetMessage();
        ended(hasWon);
    }
}
