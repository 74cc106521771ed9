namespace CardGame;

/// <summary>Drop-down list of the decks. The selected deck is the one to edit and to play with.</summary>
public sealed class DeckChoice : Component
{
    public event Action? Chosen;

    static CardManager Cards => CardManagerUi.instance!.cardManager;

    protected override void OnCreated() => Get<DropDown>()!.Changed += index =>
    {
        Cards.playerCardsData.selectedDeckId = Cards.playerCardsData.decks[index].id;
        Chosen?.Invoke();
    };

    public void Show() => Get<DropDown>()!.SetOptions(
        Cards.playerCardsData.decks.Select(deck => $"{Texts.Get("CardGame/Deck")} {deck.id}"),
        Cards.playerCardsData.decks.IndexOf(Cards.SelectedDeck));
}
