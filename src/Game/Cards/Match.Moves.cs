namespace CardGame;

// Playing cards from a hand to a lane, for both sides.
public partial class Match
{
    const float PollSeconds = 0.02f;

    /// <summary>Lanes to which a card is moving. They accept no other card.</summary>
    readonly List<int> reservedLanes = [];
    bool isTurnEnding;

    /// <summary>The player's card that needs a target.</summary>
    public Card? cardWaitingForTarget { get; private set; }

    // ---- The player ----

    public bool IsPlayersMove => playState is PlayState.WaitingForPlayerMove or PlayState.WaitingForPlayerTargetSelect && !isTurnEnding;

    public bool CanPlay(Card card) => playState == PlayState.WaitingForPlayerMove && !isTurnEnding
        && player.hand.Contains(card) && card.manaCost <= player.mana;

    /// <summary>Spells need a free lane, too. If this returns false, no mana is paid and the card stays in the hand.</summary>
    public bool PlayCard(Card card, int lane)
    {
        if (!CanPlay(card) || player.cardsAtPlaces.ContainsKey(lane) || reservedLanes.Contains(lane))
            return false;
        card.placeIndex = lane;
        reservedLanes.Add(lane);
        TakeFromHand(card);
        scheduler.Begin(MoveToLane(card));
        return true;
    }

    void TakeFromHand(Card card)
    {
        card.side!.hand.Remove(card);
        card.side.mana -= card.manaCost;
        listener.ManaChanged(card.side);
    }

    IEnumerable<float> MoveToLane(Card card)
    {
        card.placedAtRound = rounds;
        yield return 0.25f;
        while (cardWaitingForTarget != null)   // only one card at a time can wait for a target
            yield return PollSeconds;
        reservedLanes.Remove(card.placeIndex);
        CardPlacedToBoard(card);
        if (!NeedsTarget(card))
            ActWithoutTarget(card);
        else
        {
            playState = PlayState.WaitingForPlayerTargetSelect;
            cardWaitingForTarget = card;
            listener.TargetWanted(card, [.. PossibleTargets(card)]);
        }
    }

    /// <summary>Accepts any card on the right side, even if the effect does nothing for it.</summary>
    public bool CardSelectedForTargeting(Card target)
    {
        if (cardWaitingForTarget is not { } source || target.isGone || !target.side!.cardsAtPlaces.ContainsValue(target)
            || (target.side == source.side) != source.NeedToSelectFriendlyTarget())
            return false;
        cardWaitingForTarget = null;
        playState = PlayState.WaitingForPlayerMove;
        listener.TargetChosen();
        ActOnTarget(source, target);
        return true;
    }

    /// <summary>Waits until all cards have reached their lanes and got their targets.</summary>
    public bool EndTurn()
    {
        if (playState != PlayState.WaitingForPlayerMove || isTurnEnding)
            return false;
        isTurnEnding = true;
        listener.PlayerMoveEnds();
        scheduler.Begin(EndTurnWhenCardsHaveLanded());
        return true;
    }

    IEnumerable<float> EndTurnWhenCardsHaveLanded()
    {
        while (reservedLanes.Count > 0 || cardWaitingForTarget != null)
            yield return PollSeconds;
        isTurnEnding = false;
        scheduler.Begin(Fight(player));
    }

    // ---- The opponent ----

    IEnumerable<float> EnemyMoves()
    {
        playState = PlayState.WaitingForEnemyMove;
        var ai = new EnemyAi(this, enemy);
        while (!isOver && ai.WantToPlaceCard())
        {
            var (card, lane) = ai.GetAiResult();
            card.placeIndex = lane;
            TakeFromHand(card);
            listener.OpponentShows(card);
            yield return 2.1f;
            listener.OpponentPlays(card);
            yield return 0.5f;
            card.placedAtRound = rounds;
            CardPlacedToBoard(card);
            if (NeedsTarget(card))
            {
                playState = PlayState.WaitingForEnemyTargetSelect;
                Card target = ai.GetTargetForSpell(card)!;
                listener.OpponentTargetShown(card, target);
                yield return 0.5f;
                listener.TargetChosen();
                ActOnTarget(card, target);
                if (!isOver)
                    playState = PlayState.EnemyTargetSelected;
                yield return 0.3f;
            }
            else
            {
                ActWithoutTarget(card);
                yield return 0.1f + 0.35f * CountCardsDrawnBy(card) + (card.IsSpell ? 0.5f : 0);
            }
        }
        yield return PollSeconds;
        scheduler.Begin(Fight(enemy));
    }

    static int CountCardsDrawnBy(Card card) =>
        card.specialAbilities.FirstOrDefault(ability => ability.type == Card.SpecialAbilityType.DrawCard).amount;

    // ---- Effects of a placed card ----

    void CardPlacedToBoard(Card card)
    {
        card.side!.cardsAtPlaces.Add(card.placeIndex, card);
        listener.CardPlaced(card);
    }

    /// <summary>Without possible targets, a creature is placed without effect, and a spell is used up.</summary>
    bool NeedsTarget(Card card) => card.NeedToSelectTarget() && PossibleTargets(card).Any();

    void ActWithoutTarget(Card card)
    {
        if (!card.NeedToSelectTarget())
            PerformSpecialAbility(Card.SpecialAbilityTime.Placed, card);
        if (card.IsSpell)
            EventSpellCasted(card);
    }

    void ActOnTarget(Card card, Card target)
    {
        PerformSpecialAbility(Card.SpecialAbilityTime.Placed, card, target);
        if (card.IsSpell)
            EventSpellCasted(card);
    }

    void EventSpellCasted(Card spell)
    {
        foreach (Card opposingCard in spell.side!.opponent.cardsAtPlaces.Values.ToArray())
            PerformSpecialAbility(Card.SpecialAbilityTime.OpponentUsesSpell, opposingCard);
        spell.side.cardsAtPlaces.Remove(spell.placeIndex);
        if (!spell.isGone)
            listener.SpellLeaves(spell);
        spell.isGone = true;
    }

    /// <summary>The cards that are highlighted. For healing, only damaged ones.</summary>
    IEnumerable<Card> PossibleTargets(Card source) => source.NeedToSelectFriendlyTarget()
        ? source.side!.cardsAtPlaces.Values.Where(card => card != source && (!source.IsHealingAbility() || card.CanReceiveHeal()))
        : source.side!.opponent.cardsAtPlaces.Values;
}
