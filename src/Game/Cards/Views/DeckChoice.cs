namespace CardGame;

/// <summary>A list of the decks. The chosen one is both the one that is put together and the one that is played.</summary>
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
        Cards.playerCardsData.decks.Select(deck => $"{Texts.Get("CardGame/Deck")} {deck.id}"), Cards.playerCardsData.decks.IndexOf(Cards.SelectedDeck));
}
