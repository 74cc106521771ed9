namespace CardGame;

// Visual effects of attacks, abilities and deaths.
public partial class MatchUi
{
    static readonly Colour healing = Colour.Parse("7AE08AA0"), strength = Colour.Parse("FFD070A0"), deed = Colour.Parse("FFD89058");

    // ---- Choosing a target ----

    void IMatchListener.TargetWanted(Card source, IReadOnlyList<Card> targets)
    {
        foreach (Card target in targets)
            views[target].ShowSelectableForTarget();
        selectATargetText.text = $"{Texts.Get("CardGame/Select a target")} - {source.GetDescription()}";
        selectATargetMessageGo.Appear(0.2f);
        buttonEndTurnGo.isPressable = false;
    }

    void IMatchListener.TargetMarked(Card source, Card target) => views[target].ShowSelectableForTarget();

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
    }

    // ---- Attacks ----

    void IMatchListener.Strikes(Card attacker, Card? target)
    {
        const float ToCard = 82;
        CardPlaceDropZone lane = LaneOf(attacker);
        bool isPlayer = attacker.side!.isPlayer;
        HeroUi hero = HeroOf(attacker.side.opponent);
        Vector2 at = target != null ? lane.place + new Vector2(0, isPlayer ? ToCard : -ToCard) : Vector2.Lerp(hero.place, lane.place, 0.12f);
        views[attacker].Strike(at, lane.place, target != null ? Match.SecondsToCard : Match.SecondsToHero);
        lane.Light(true);
        Tween.Pause(lane, Match.SecondsOfBlow).Then(() => lane.Light(false));
    }

    // ---- Abilities ----

    /// <summary>A spark flies from the acting card to its target, to show the cause of an effect.</summary>
    void ShowWhoDidIt(Vector2 to)
    {
        if (match!.actingCard is not { } source || !views.TryGetValue(source, out CardUi? view) || view.widget.position == to)
            return;
        Widget flying = spark.Copy<Widget>(cardsGo);
        (flying.position, flying.drawOrder) = (view.widget.position, OrderInFront);
        flying.MoveTo(to, 0.25f).With(Ease.QuadIn).Then(flying.gameObject.Remove);
    }

    void IMatchListener.AbilityActs(Card source)
    {
        if (views.TryGetValue(source, out CardUi? view))
            view.Shine(deed);
        if (source.IsSpell)
            CardGameAudioManager.Spell();
        if (source.Has(Card.SpecialAbilityType.DealDamageToAllEnemyMinion) || source.Has(Card.SpecialAbilityType.DealDamageToAllMinion))
            Sweep(source.side!.opponent);
    }

    /// <summary>Effect for abilities that hit a whole row: a blade sweeps across it.</summary>
    void Sweep(Side struck)
    {
        const float Seconds = 0.2f;
        Widget line = blade.Get<Widget>()!;
        Tween.StopAll(line);
        (line.position, line.scale) = (new(0, Lanes(struck).First().place.Y), new(0.05f, 1));
        Tween.Value(line, () => line.scale, scale => line.scale = scale, Vector2.One, Seconds);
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
        ShowWhoDidIt(views[card].widget.position);
        views[card].ShowHurt(amount);
        if (!card.IsDead())
            CardGameAudioManager.CardHurt();
    }

    void IMatchListener.CardHealed(Card card)
    {
        ShowWhoDidIt(views[card].widget.position);
        views[card].Shine(healing);
    }

    void IMatchListener.CardChanged(Card card)
    {
        ShowWhoDidIt(views[card].widget.position);
        views[card].ShowChange(strength);
    }

    void IMatchListener.CardDies(Card card)
    {
        CardGameAudioManager.CardDead();
        views[card].Die();
        views.Remove(card);
    }

    void IMatchListener.HeroHurt(Side side, int amount)
    {
        ShowWhoDidIt(HeroOf(side).place);
        HeroOf(side).Hurt(amount);
    }

    void IMatchListener.HeroHealed(Side side)
    {
        ShowWhoDidIt(HeroOf(side).place);
        HeroOf(side).Heal();
    }
}
