namespace CardGame;

/// <summary>Shows a card in full size while it is held, with explanations of its terms.</summary>
public sealed class CardInfoUi : Component
{
    public static CardInfoUi? instance;

    public Fader cardInfoPopupGo;
    public CardUi cardInfoUi;
    public Text cardNameText, copiesText;
    public GameObject explanationsGo;
    public Template explanation;

    HoldToRead? heldCard;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void Show(HoldToRead held)
    {
        heldCard = held;
        Card originalCard = CardManager.GetCardById(held.card.id);
        cardInfoUi.Init(originalCard);
        cardNameText.text = originalCard.name;
        copiesText.text = Texts.Get("CardGame/IN_DECK_AT_MOST", originalCard.maximumAmountInDeck);
        explanationsGo.RemoveChildren();
        foreach (var (term, isInRule) in originalCard.Explanations())
            explanation.Copy<CardExplanation>(explanationsGo).Init(term, isInRule);
        CardExplanation groundExplanation = explanation.Copy<CardExplanation>(explanationsGo);
        groundExplanation.Init(originalCard.GroundTerm, isInRule: false);
        groundExplanation.wordText.text = Texts.Get("CardGame/IN_THE_PICTURE", Texts.Get(originalCard.GroundTerm));
        cardInfoPopupGo.Appear(0.12f);
    }

    /// <summary>Ignored if another card has been opened in the meantime.</summary>
    public void Hide(HoldToRead released)
    {
        if (heldCard != released)
            return;
        heldCard = null;
        cardInfoPopupGo.Vanish(0.1f);
    }
}

/// <summary>A term of a card's rule with its explanation.</summary>
public sealed class CardExplanation : Component
{
    public Text wordText, meaningText;

    /// <summary>Terms from the rule have the same colour as there.</summary>
    public void Init(string term, bool isInRule)
    {
        (wordText.term, meaningText.term) = (term, term + "Desc");
        if (isInRule)
            wordText.tint = TextColours.Readable(Colour.Parse(Card.TriggerColour));
    }
}
