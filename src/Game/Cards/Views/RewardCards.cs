namespace CardGame;

/// <summary>Reward cards that lie face down. Each can be turned with a tap; the button turns the rest, and continues only after that.</summary>
public sealed class RewardCards : Component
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

    /// <summary>Turns over the remaining cards. Returns true if there were none.</summary>
    public bool TryContinue()
    {
        if (faceDown.Count == 0)
            return true;
        foreach (CardUi view in faceDown.ToArray())
            TurnOver(view);
        return false;
    }
}
