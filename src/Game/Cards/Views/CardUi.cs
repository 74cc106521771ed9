namespace CardGame;

/// <summary>View of a card: its faces, movements and effects. The owner decides what a tap does.</summary>
public sealed class CardUi : Component, IPressable
{
    /// <summary>Relative to the full size.</summary>
    public const float CardScalePlaced = 0.25f, CardScaleForHand = 0.3f,
        CardScaleWhenDragged = 0.35f, CardScaleForInfo = 0.6f, CardScaleForDealShow = 0.65f;

    const float FlipSeconds = 0.1f;

    static readonly Dictionary<Card.CardRarity, string> frames = new()
    {
        [Card.CardRarity.Common] = "card", [Card.CardRarity.Rare] = "rare card", [Card.CardRarity.Epic] = "epic card",
        [Card.CardRarity.Legendary] = "legendary card", [Card.CardRarity.Relic] = "legendary card",
    };

    public GameObject cardBackFaceGo, cardFrontFaceGo, cardPlacedGo, selectableForTargetGo, sleepingGo, dimGo, hurtGo;
    public Plate frame, framePlaced;
    public Picture image, imageForPlaced, fire;
    public Text nameText, descriptionText, spellText, hurtAmountText;
    public CardGem manaGo, powerGo, healthGo, powerGoPlaced, healthGoPlaced;
    public Widget body;
    public Fader glow;

    [NotSerialized] public Card card;

    [NotSerialized] public Action? whenTapped;

    /// <summary>Called at once, however long the card is held.</summary>
    [NotSerialized] public Action? whenPressed;

    /// <summary>True if holding the card opens its page.</summary>
    [NotSerialized] public bool isReadable { get => HoldToRead.isOn; set => HoldToRead.isOn = value; }

    HoldToRead HoldToRead => Get<HoldToRead>()!;
    public Widget widget => Get<Widget>()!;
    public Fader fader => Get<Fader>()!;

    public void Init(Card newCard)
    {
        card = HoldToRead.card = newCard;
        frame.skin = framePlaced.skin = frames[card.cardRarity];
        image.sprite = imageForPlaced.sprite = "Cards/" + card.image;
        nameText.text = card.name;
        descriptionText.text = card.GetDescription();
        manaGo.Show(card.manaCost);
        spellText.gameObject.SetActive(card.IsSpell);
        foreach (CardGem gem in (CardGem[])[powerGo, healthGo, powerGoPlaced, healthGoPlaced])
            gem.gameObject.SetActive(!card.IsSpell);
        UpdateElements();
        ShowRule(true);
    }

    /// <summary>Updates the values that can change during a match.</summary>
    public void UpdateElements()
    {
        powerGo.Show(card.power, card.basePower);
        powerGoPlaced.Show(card.power, card.basePower);
        healthGo.Show(card.health, card.baseHealth);
        healthGoPlaced.Show(card.health, card.baseHealth);
    }

    /// <summary>
    /// The rule is hidden in a hand, where it would be too small to read: the name gets more space, and the rule becomes a tooltip.
    /// </summary>
    public void ShowRule(bool isShown)
    {
        descriptionText.gameObject.SetActive(isShown);
        widget.tooltipText = isShown ? "" : descriptionText.text;
        nameText.Get<Widget>()!.position = new(0, isShown ? -400 : -474);
        nameText.fontSize = isShown ? 36 : 48;
        foreach (CardGem gem in (CardGem[])[manaGo, powerGo, healthGo])
            gem.Get<Widget>()!.scale = new(isShown ? 0.8f : 1);
    }

    // ---- Faces ----

    public void ShowBack() => Show(cardBackFaceGo);
    public void ShowFront() => Show(cardFrontFaceGo);

    void Show(GameObject face)
    {
        foreach (GameObject other in (GameObject[])[cardBackFaceGo, cardFrontFaceGo, cardPlacedGo])
        {
            Tween.StopAll(other.Get<Widget>()!);
            other.Get<Widget>()!.scale = Vector2.One;
            other.SetActive(other == face);
        }
    }

    public void ShowFrontFace() => Turn(cardBackFaceGo, cardFrontFaceGo);
    public void ShowBackFace() => Turn(cardFrontFaceGo, cardBackFaceGo);

    void Turn(GameObject from, GameObject to)
    {
        Show(from);
        ScaleWidth(from, 1, 0).Then(() =>
        {
            Show(to);
            ScaleWidth(to, 0, 1);
        });
    }

    static Tween ScaleWidth(GameObject face, float from, float to)
    {
        Widget widget = face.Get<Widget>()!;
        widget.scale = new(from, 1);
        return Tween.Value(widget, () => widget.scale, scale => widget.scale = scale, new Vector2(to, 1), FlipSeconds);
    }

    // ---- Movement ----

    /// <summary>Cancels any other movement.</summary>
    public Tween FlyTo(Vector2 position, float angle, float scale, float seconds)
    {
        Tween.StopAll(widget);
        widget.TurnTo(angle, seconds);
        widget.ScaleTo(scale, seconds);
        return widget.MoveTo(position, seconds);
    }

    public void ShowPlaced()
    {
        Show(cardPlacedGo);
        dimGo.SetActive(false);
        isReadable = true;
        widget.tooltipText = descriptionText.text;
    }

    /// <summary>Moves to the target, strikes, and returns to its lane.</summary>
    public void Strike(Vector2 target, Vector2 lanePosition, float secondsToTarget)
    {
        const float SecondsToReturn = 0.2f;
        Tween.StopAll(widget);
        (widget.position, widget.scale) = (lanePosition, new(CardScalePlaced));
        widget.drawOrder = 40;
        float tilt = target.X < lanePosition.X ? 5 : target.X > lanePosition.X ? -5 : lanePosition.Y < target.Y ? -4 : 4;
        widget.TurnTo(tilt, secondsToTarget).With(Ease.QuadIn);
        widget.ScaleTo(CardScalePlaced * 1.08f, secondsToTarget);
        widget.MoveTo(target, secondsToTarget).With(Ease.QuadIn).Then(() =>
        {
            widget.TurnTo(0, SecondsToReturn);
            widget.ScaleTo(CardScalePlaced, SecondsToReturn);
            widget.MoveTo(lanePosition, SecondsToReturn).With(Ease.QuadIn).Then(() => widget.drawOrder = 0);
        });
    }

    // ---- Effects ----

    public void ShowSelectableForTarget()
    {
        HideSelectableForTarget();
        selectableForTargetGo.SetActive(true);
        selectableForTargetGo.Get<Widget>()!.ScaleTo(1.05f, 0.3f).BackAndForth();
    }

    public void HideSelectableForTarget()
    {
        Tween.StopAll(selectableForTargetGo.Get<Widget>()!);
        selectableForTargetGo.Get<Widget>()!.scale = Vector2.One;
        selectableForTargetGo.SetActive(false);
    }

    public void ShowHurt(int amount)
    {
        UpdateElements();
        hurtAmountText.text = $"{-amount}";
        Widget number = hurtGo.Get<Widget>()!;
        Tween.StopAll(number);
        number.scale = new(0.4f);
        hurtGo.SetActive(true);
        number.ScaleTo(1, 0.15f).With(Ease.BackOut).Then(() => number.ScaleTo(0, 0.25f).After(0.65f).Then(() => hurtGo.SetActive(false)));
        body.TurnTo(-5, 0.05f).Then(() => body.TurnTo(4, 0.08f).Then(() => body.TurnTo(0, 0.12f)));
    }

    /// <summary>Green for healing, gold for more power or health.</summary>
    public void ShowGlow(Colour colour)
    {
        UpdateElements();
        glow.Get<Shade>()!.tint = colour;
        glow.Appear(0.12f).Then(() => glow.Vanish(0.5f));
    }

    public void ShowChange(Colour colour)
    {
        ShowGlow(colour);
        powerGoPlaced.Pulse();
        healthGoPlaced.Pulse();
    }

    /// <summary>Turns grey, burns from the bottom up, and is removed once the last flames have faded.</summary>
    public void Die()
    {
        const float GreySeconds = 0.2f, BurningSeconds = 0.5f, FadeSeconds = 0.15f;
        isReadable = false;
        HoldToRead.Release();
        HideSelectableForTarget();
        fader.blocksPointer = false;
        dimGo.SetActive(true);
        sleepingGo.SetActive(false);

        fire.gameObject.SetActive(true);
        Widget flames = fire.Get<Widget>()!;
        float height = body.size.Y;
        Tween.Start(body, BurningSeconds, () => body.clips = true, progress =>
        {
            body.size = new(body.size.X, height * (1 - progress));
            flames.position = new(0, -height * (1 - progress) + 40);
        }).After(GreySeconds).With(Ease.Linear).Then(() => fader.FadeTo(0, FadeSeconds).Then(gameObject.Remove));
        flames.position = new(0, -height + 40);
    }

    public void FadeAway()
    {
        const float Seconds = 0.3f;
        fader.blocksPointer = false;
        widget.ScaleTo(widget.scale.X * 1.5f, Seconds);
        fader.FadeTo(0, Seconds).Then(gameObject.Remove);
    }

    // ---- The pointer ----

    public void PointerDown(Vector2 point) => whenPressed?.Invoke();

    public void PointerClick(Vector2 point)
    {
        if (!HoldToRead.wasRead)
            whenTapped?.Invoke();
    }
}
