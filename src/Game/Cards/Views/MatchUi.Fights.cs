namespace CardGame;

// Visual effects of attacks, abilities and deaths.
public partial class MatchUi
{
    static readonly Colour healingColour = Colour.Parse("7AE08AA0"), changeColour = Colour.Parse("FFD070A0"), abilityColour = Colour.Parse("FFD89058");

    // ---- Choosing a target ----

    void IMatchListener.TargetWanted(Card source, IReadOnlyList<Card> targets)
    {
        foreach (Card target in targets)
            views[target].ShowSelectableForTarget();
        selectATargetText.text = $"{Texts.Get("CardGame/Select a target")} - {source.GetDescription()}";
        selectATargetMessageGo.Appear(0.2f);
        buttonEndTurnGo.isPressable = false;
        giveUpButton.key = "";   // Escape would seem to take the card back, which isn't possible
    }

    void IMatchListener.OpponentTargetShown(Card source, Card target) => views[target].ShowSelectableForTarget();

    void IMatchListener.TargetChosen()
    {
        HideSelectATargetMessage();
        buttonEndTurnGo.isPressable = match!.IsPlayersMove;
    }

    void HideSelectATargetMessage()
    {
        foreach (CardUi view in views.Values)
            view.HideSelectableForTarget();
        selectATargetMessageGo.Vanish(0.1f);
        giveUpButton.key = "Escape";
    }

    // ---- Attacks ----

    void IMatchListener.Strikes(Card attacker, Card? target)
    {
        const float DistanceToCard = 82;
        CardPlaceDropZone lane = LaneOf(attacker);
        bool isPlayer = attacker.side!.isPlayer;
        HeroUi hero = HeroOf(attacker.side.opponent);
        Vector2 attackPosition = target != null ? lane.place + new Vector2(0, isPlayer ? DistanceToCard : -DistanceToCard)
            : Vector2.Lerp(hero.place, lane.place, 0.12f);
        views[attacker].Strike(attackPosition, lane.place, target != null ? Match.SecondsToCard : Match.SecondsToHero);
        lane.SetHighlighted(true);
        Tween.Pause(lane, Match.AttackSeconds).Then(() => lane.SetHighlighted(false));
    }

    // ---- Abilities ----

    /// <summary>A spark flies from the acting card to its target, to show the cause of an effect.</summary>
    void ShowEffectSource(Vector2 target)
    {
        if (match!.actingCard is not { } source || !views.TryGetValue(source, out CardUi? view) || view.widget.position == target)
            return;
        Widget sparkWidget = spark.Copy<Widget>(cardsGo);
        (sparkWidget.position, sparkWidget.drawOrder) = (view.widget.position, OrderInFront);
        sparkWidget.MoveTo(target, 0.25f).With(Ease.QuadIn).Then(sparkWidget.gameObject.Remove);
    }

    void IMatchListener.AbilityActs(Card source)
    {
        if (views.TryGetValue(source, out CardUi? view))
            view.ShowGlow(abilityColour);
        if (source.IsSpell)
            CardGameAudioManager.Spell();
        if (source.Has(Card.SpecialAbilityType.DealDamageToAllEnemyMinion) || source.Has(Card.SpecialAbilityType.DealDamageToAllMinion))
            Sweep(source.side!.opponent);
    }

    /// <summary>Effect for abilities that hit a whole row: a blade sweeps across it.</summary>
    void Sweep(Side side)
    {
        const float Seconds = 0.2f;
        Widget bladeWidget = blade.Get<Widget>()!;
        Tween.StopAll(bladeWidget);
        (bladeWidget.position, bladeWidget.scale) = (new(0, Lanes(side).First().place.Y), new(0.05f, 1));
        Tween.Value(bladeWidget, () => bladeWidget.scale, scale => bladeWidget.scale = scale, Vector2.One, Seconds);
        blade.Appear(Seconds / 2).Then(() => blade.Vanish(after: Seconds));
    }

    void IMatchListener.SpellLeaves(Card spell)
    {
        views[spell].FadeAway();
        views.Remove(spell);
    }

    // ---- Changes to cards and heroes ----

    void IMatchListener.CardHurt(Card card, int amount)
    {
        ShowEffectSource(views[card].widget.position);
        views[card].ShowHurt(amount);
        if (!card.IsDead())
            CardGameAudioManager.CardHurt();
    }

    void IMatchListener.CardHealed(Card card)
    {
        ShowEffectSource(views[card].widget.position);
        views[card].ShowGlow(healingColour);
    }

    void IMatchListener.CardChanged(Card card)
    {
        ShowEffectSource(views[card].widget.position);
        views[card].ShowChange(changeColour);
    }

    void IMatchListener.CardDies(Card card)
    {
        CardGameAudioManager.CardDead();
        views[card].Die();
        views.Remove(card);
    }

    void IMatchListener.HeroHurt(Side side, int amount)
    {
        ShowEffectSource(HeroOf(side).place);
        HeroOf(side).Hurt(amount);
    }

    void IMatchListener.HeroHealed(Side side)
    {
        ShowEffectSource(HeroOf(side).place);
        HeroOf(side).Heal();
    }
}
