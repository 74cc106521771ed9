namespace CardGame;

/// <summary>A card's own page, for as long as the card is held: the whole card as it is printed, and a line for each word that needs one.</summary>
public sealed class CardInfoUi : Component
{
    public static CardInfoUi? instance;

    public Fader cardInfoPopupGo;
    public CardUi cardInfoUi;
    public Text cardNameText, copiesText;
    public GameObject explanationsGo;
    public Template explanation;

    HoldToRead? heldCard;

    protected override void OnCreated() => SingleInstance.FirstWins(this, ref instance);

    public void Show(HoldToRead held)
    {
        heldCard = held;
        Card printed = CardManager.GetCardById(held.card.id);
        cardInfoUi.Init(printed);
        cardNameText.text = printed.name;
        copiesText.text = Texts.Get("CardGame/IN_DECK_AT_MOST", printed.maximumAmountInDeck);
        explanationsGo.RemoveChildren();
        foreach (var (term, isInRule) in printed.Explanations())
            explanation.Copy<CardExplanation>(explanationsGo).Init(term, isInRule);
        CardExplanation ground = explanation.Copy<CardExplanation>(explanationsGo);
        ground.Init(printed.GroundTerm, isInRule: false);
        ground.wordText.text = Texts.Get("CardGame/IN_THE_PICTURE", Texts.Get(printed.GroundTerm));
        cardInfoPopupGo.Appear(0.12f);
    }

    /// <summary>Other cards may be let go meanwhile.</summary>
    public void Hide(HoldToRead released)
    {
        if (heldCard != released)
            return;
        heldCard = null;
        cardInfoPopupGo.Vanish(0.1f);
    }
}

/// <summary>A word of a card's rule, and what it means.</summary>
public sealed class CardExplanation : Component
{
    public Text wordText, meaningText;

    /// <summary>Words of the rule have the colour that they have there.</summary>
    public void Init(string term, bool isInRule)
    {
        (wordText.term, meaningText.term) = (term, term + "Desc");
        if (isInRule)
            wordText.tint = TextColours.Shown(Colour.Parse(Card.TriggerColour));
    }
}
