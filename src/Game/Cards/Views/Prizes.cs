namespace CardGame;

/// <summary>Cards that lie face down until they are turned, each with a tap or all by the button below. Only then does the button lead on.</summary>
public sealed class Prizes : Component
{
    public GameObject prizeCards;
    public Button goOnButton;
    public Template cardTemplate;

    readonly List<CardUi> faceDown = [];

    public void Show(IEnumerable<Card> cards)
    {
        prizeCards.RemoveChildren();
        faceDown.Clear();
        foreach (Card card in cards)
        {
            CardUi view = cardTemplate.Copy<CardUi>(prizeCards);
            view.gameObject.name = $"prize{faceDown.Count + 1}";
            view.widget.scale = new(0.84f);
            view.Init(card);
            view.ShowBack();
            view.whenTapped = () => TurnOver(view);
            faceDown.Add(view);
        }
        prizeCards.SetActive(faceDown.Count > 0);
        UpdateButton();
    }

    void TurnOver(CardUi view)
    {
        if (!faceDown.Remove(view))
            return;
        CardGameAudioManager.CardShow();
        view.ShowFrontFace();
        view.isReadable = true;
        UpdateButton();
    }

    void UpdateButton() => goOnButton.term = faceDown.Count > 0 ? "CardGame/COLLECT" : "UI/Continue";

    /// <summary>Answers whether all cards lie open and one may go on.</summary>
    public bool GoOn()
    {
        if (faceDown.Count == 0)
            return true;
        foreach (CardUi view in faceDown.ToArray())
            TurnOver(view);
        return false;
    }
}
