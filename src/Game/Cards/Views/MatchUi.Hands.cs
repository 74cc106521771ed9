using Pell2;

namespace CardGame;

// Moving cards from the decks to the hands, and from the hands to the board.
public partial class MatchUi
{
    readonly List<CardUi> startingCards = [];

    // ---- Starting hand ----

    static Vector2 GetStartingPosition(int index) => new((index - 1) * 320, 24);

    void IMatchListener.StartingHandOffered(IReadOnlyList<Card> cards)
    {
        selectStartingHandPopupGo.Appear(0.2f);
        selectStartingHandContinueButtonGo.isPressable = true;
        for (int i = 0; i < cards.Count; i++)
            OfferStartingCard(cards[i], i).ShowBack();
        StartCoroutine(TurnCards());

        IEnumerator<Wait?> TurnCards()
        {
            yield return Wait.Seconds(0.4f);
            foreach (CardUi view in startingCards.ToArray())
                if (view.Exists() && view.whenTapped != null)
                {
                    CardGameAudioManager.CardDeal();
                    view.ShowFrontFace();
                    yield return Wait.Seconds(0.2f);
                }
        }
    }

    CardUi OfferStartingCard(Card card, int index)
    {
        CardUi view = NewCard(card, playerDeckContainerGo.position, CardUi.CardScalePlaced);
        view.gameObject.name = $"startingCard{index + 1}";
        view.widget.drawOrder = OrderInFront;
        view.isReadable = true;
        view.Get<HoldToRead>()!.holdSeconds = 0.4f;   // a slow click replaces the card, too
        view.FlyTo(GetStartingPosition(index), 0, CardUi.CardScaleForInfo, 0.25f);
        view.whenTapped = () => Discard(index);
        startingCards.Insert(index, view);
        return view;
    }

    void Discard(int index)
    {
        if (!match!.DiscardStartingCard(index))
            return;
        CardGameAudioManager.CardTurn();
        (startingCards[index].whenTapped, startingCards[index].isReadable) = (null, false);
        startingCards[index].ShowBackFace();
    }

    public void ContinueButtonAferStartingHand()
    {
        AudioManager2.UiCommonClick();
        selectStartingHandContinueButtonGo.isPressable = false;
        match?.TakeStartingHand();
    }

    void IMatchListener.StartingCardChanged(int index, Card card)
    {
        views.Remove(startingCards[index].card);
        startingCards[index].FadeAway();
        startingCards.RemoveAt(index);
        CardUi view = OfferStartingCard(card, index);
        view.whenTapped = null;
        view.ShowFront();
    }

    void IMatchListener.StartingHandTaken(IReadOnlyList<Card> cards)
    {
        selectStartingHandPopupGo.Vanish(0.3f);
        foreach (CardUi view in startingCards)
            TakeIntoHand(view);
        startingCards.Clear();
        UpdateNumberOfCardsInDecksText();
    }

    // ---- Drawing ----

    /// <summary>The large card in the middle that has just been drawn, or that the opponent plays.</summary>
    CardUi? shownCard;

    /// <summary>Tooltips of the hand would cover the text of the shown card.</summary>
    public bool IsShowingCard => shownCard.Exists();

    void IMatchListener.CardDrawn(Card card, float seconds)
    {
        CardGameAudioManager.CardDeal();
        UpdateNumberOfCardsInDecksText();
        if (!card.side!.isPlayer)
        {
            Widget back = cardInEnemyHandTemplate.Copy<Widget>(cardsGo);
            (back.position, back.scale) = (enemyDeckContainerGo.position, new(CardUi.CardScalePlaced));
            enemyHand.Add(back);
            UpdateLayoutForEnemyHand();
            return;
        }

        CardUi view = shownCard = NewCard(card, playerDeckContainerGo.position, CardUi.CardScalePlaced);
        view.widget.drawOrder = OrderInFront;
        view.ShowBack();
        view.ShowFrontFace();
        CardGameAudioManager.CardShow();
        view.FlyTo(showPosition, 0, CardUi.CardScaleForDealShow, 0.3f).Then(() => Tween.Pause(view.widget, seconds).Then(() => TakeIntoHand(view)));
    }

    void TakeIntoHand(CardUi view)
    {
        (view.isReadable, view.whenTapped) = (false, null);
        if (shownCard == view)
            shownCard = null;
        view.ShowFront();
        hand.Add(view);
        UpdateLayoutForPlayerHand();
    }

    public void UpdateLayoutForPlayerHand()
    {
        const int CrowdedHand = 7;
        const float StepAside = 30;
        HandLayout.Slot[] slots = HandLayout.GetCardsPositionInHandForPlayer(hand.Count);
        float shift = 0;
        for (int i = 0; i < hand.Count; i++)
        {
            HandLayout.Slot slot = slots[Math.Min(i, slots.Length - 1)];
            HandCard card = hand[i].Get<HandCard>()!;
            hand[i].gameObject.name = $"hand{i + 1}";
            card.SetHandPosition(playerHandPosition + new Vector2(slot.x + shift, slot.y), slot.turn, OrderOfHand + i);
            if (card.isHovered && hand.Count >= CrowdedHand)
                shift = StepAside;   // or the enlarged card would cover the next one
        }
        DimUnaffordableCards();
    }

    void UpdateLayoutForEnemyHand()
    {
        HandLayout.Slot[] slots = HandLayout.GetCardsPositionInHandForEnemy(enemyHand.Count);
        for (int i = 0; i < enemyHand.Count; i++)
        {
            HandLayout.Slot slot = slots[Math.Min(i, slots.Length - 1)];
            Tween.StopAll(enemyHand[i]);
            enemyHand[i].TurnTo(slot.turn, 0.2f);
            enemyHand[i].ScaleTo(CardUi.CardScaleForHand, 0.2f);
            enemyHand[i].MoveTo(enemyHandPosition + new Vector2(slot.x, slot.y), 0.2f);
        }
    }

    // ---- Playing a card ----

    public bool IsInHand(CardUi view) => hand.Contains(view);
    public bool IsDragging => hand.Exists(view => view.Get<HandCard>()!.isDragged);

    /// <summary>Tells the player why the card can't be played.</summary>
    public bool MayDrag(Card card)
    {
        if (match!.CanPlay(card))
            return true;
        CardManagerUi.instance!.ShowCommonMessagePopup(
            match.cardWaitingForTarget != null ? Texts.Get("CardGame/Select a target") + "!"
            : match.playState == PlayState.WaitingForPlayerMove && card.manaCost > match.player.mana ? Texts.Get("CardGame/Not enough mana.")
            : Texts.Get("CardGame/Please wait for your turn."), 0.7f);
        return false;
    }

    /// <summary>Explains dragging to players who haven't won a match yet.</summary>
    public void CardClicked(Card card)
    {
        bool isBeginner = CardManagerUi.instance!.cardManager.playerCardsData.maxLevelCompleted == 0;
        if (isBeginner && match!.playState == PlayState.WaitingForPlayerMove && MayDrag(card))
            CardManagerUi.instance.ShowCommonMessagePopup(Texts.Get("CardGame/RULE_3_DESC"), 4);
    }

    /// <summary>If the match refuses the card, it returns to the hand.</summary>
    public void Drop(CardUi view, CardPlaceDropZone lane)
    {
        lane.SetHighlighted(false);
        if (!IsInHand(view) || !match!.PlayCard(view.card, lane.placeIndex))
            return;
        hand.Remove(view);
        UpdateLayoutForPlayerHand();
        view.dimGo.SetActive(false);   // already paid, so the remaining mana doesn't matter
        view.FlyTo(lane.place, 0, CardUi.CardScalePlaced, 0.2f).With(Ease.QuadIn);
    }

    /// <summary>For drops on a card that covers the lane.</summary>
    public void DropOnLaneAt(Vector2 point, CardUi view)
    {
        if (Lanes(playerCardPlaces).FirstOrDefault(lane => lane.Get<Widget>()!.Contains(point)) is { } lane)
            Drop(view, lane);
    }

    /// <summary>Tells players who drop a spell on its target, or on a full lane, what it needs.</summary>
    public void ExplainRefusal(Card card, Vector2 point)
    {
        IEnumerable<Component> places = [playerHeroUi, enemyHeroUi, .. Lanes(playerCardPlaces), .. Lanes(enemyCardPlaces)];
        if (card.IsSpell && match!.CanPlay(card) && places.Any(place => place.Get<Widget>()!.Contains(point)))
            CardManagerUi.instance!.ShowCommonMessagePopup(Texts.Get("CardGame/RULE_7_DESC"), 4);
    }

    // ---- The opponent plays a card ----

    void IMatchListener.OpponentShows(Card card)
    {
        Widget back = GameRandom.Cosmetic.Pick(enemyHand);
        enemyHand.Remove(back);
        CardUi view = shownCard = NewCard(card, back.position, CardUi.CardScaleForHand);
        back.gameObject.Remove();
        UpdateLayoutForEnemyHand();
        view.widget.drawOrder = OrderInFront;
        view.ShowBack();
        view.FlyTo(showPosition, 0, CardUi.CardScaleForDealShow, 0.3f).Then(view.ShowFrontFace);
        CardGameAudioManager.CardShow();
    }

    void IMatchListener.OpponentPlays(Card card)
    {
        shownCard = null;
        views[card].FlyTo(LaneOf(card).place, 0, CardUi.CardScalePlaced, 0.3f).With(Ease.QuadIn);
    }

    void IMatchListener.CardPlaced(Card card)
    {
        CardUi view = views[card];
        CardGameAudioManager.CardPlaced();
        view.widget.scale = new(CardUi.CardScalePlaced * 1.15f);
        view.FlyTo(LaneOf(card).place, 0, CardUi.CardScalePlaced, 0.18f).With(Ease.QuadOut);
        view.widget.drawOrder = 0;
        view.gameObject.name = $"{(card.side!.isPlayer ? "my" : "enemy")}Card{card.placeIndex + 1}";
        view.ShowPlaced();
        view.whenPressed = () => match!.CardSelectedForTargeting(card);
        view.sleepingGo.SetActive(card.IsSleeping(match!.rounds));
    }
}
