using Pell2;

namespace CardGame;

/// <summary>Deck editor: the album of owned cards next to the selected deck. Every change applies at once.</summary>
public sealed class ManageDeckUi : Component
{
    const int CardsPerPage = 8;

    public GameObject pockets, deckRows, flyingCards;
    public DeckChoice deckNameText;
    public Text cardsInDeckText, currentPageText;
    public Button buttonPagerLeft, buttonPagerRight;
    public Template cardInDeck;

    int currentPage = 1;

    static CardManager Cards => CardManagerUi.instance!.cardManager;
    static Dictionary<int, int> Deck => Cards.SelectedDeck.cards;

    protected override void OnCreated() => deckNameText.Chosen += OpenPanel;

    public void OpenPanel()
    {
        currentPage = 1;
        deckNameText.Show();
        ShowPage();
        deckRows.RemoveChildren();
        UpdateDeck();
    }

    public void SetDeckToDefault() => ConfirmDialog.Ask("CardGame/DECK_DEFAULT_ASK", "CardGame/DECK_DEFAULT_YES", () =>
    {
        Cards.SelectedDeck.cards = CardManager.DefaultDeck();
        OpenPanel();
    });

    // ---- The album ----

    int GetAvailablePages() => (Cards.GetNumberOfOwnedCards() + CardsPerPage - 1) / CardsPerPage;

    static IEnumerable<Card> OwnedCards => Cards.playerCardsData.foundCards.Keys.Select(CardManager.GetCardById).OrderBy(card => card.manaCost);

    public void CangePageForward()
    {
        AudioManager2.SwitchPage();
        currentPage++;
        ShowPage();
    }

    public void ChangePageBack()
    {
        AudioManager2.SwitchPage2();
        currentPage--;
        ShowPage();
    }

    void ShowPage()
    {
        Card[] cards = [.. OwnedCards.Skip((currentPage - 1) * CardsPerPage).Take(CardsPerPage)];
        for (int i = 0; i < CardsPerPage; i++)
            pockets.Children[i].Get<AlbumPocket>()!.Show(i < cards.Length ? cards[i] : null, this);
        currentPageText.text = $"{currentPage}/{GetAvailablePages()}";
        buttonPagerLeft.isPressable = currentPage > 1;
        buttonPagerRight.isPressable = currentPage < GetAvailablePages();
    }

    public bool MayAdd(Card card) => Deck.GetValueOrDefault(card.id) < Cards.GetMaxAmountAvailableForCard(card);

    /// <summary>For example "1/2 (3)": copies in the deck, maximum per deck, copies owned.</summary>
    public string CopiesOf(Card card) => $"{Deck.GetValueOrDefault(card.id)}/{card.maximumAmountInDeck} ({Cards.GetAmountOwned(card.id)})";

    public string ExplainCopiesOf(Card card) =>
        Texts.Get("CardGame/COPIES_DESC", Deck.GetValueOrDefault(card.id), card.maximumAmountInDeck, Cards.GetAmountOwned(card.id));

    // ---- The deck ----

    public void CardIsClicked(Card card, Widget from)
    {
        if (Deck.Values.Sum() >= CardManager.MaximumCardsInDeck)
        {
            CardManagerUi.instance!.ShowCommonMessagePopup(Texts.Get("CardGame/Only x cards allowed in the deck", CardManager.MaximumCardsInDeck), 1);
            return;
        }
        if (!MayAdd(card))
            return;
        CardGameAudioManager.CardDeal();
        Deck[card.id] = Deck.GetValueOrDefault(card.id) + 1;
        Fly(card, from);
        UpdateDeck();
    }

    /// <summary>Shows a small copy of the card flying to the deck.</summary>
    void Fly(Card card, Widget from)
    {
        CardInDeckUi flyingCard = cardInDeck.Copy<CardInDeckUi>(flyingCards);
        flyingCard.Show(card, 1);
        Widget widget = flyingCard.Get<Widget>()!;
        widget.screenPosition = from.screenCentre;
        widget.MoveOnScreenTo(deckRows.Get<Widget>()!.screenCentre, 0.2f).Then(flyingCard.gameObject.Remove);
    }

    public void RemoveCard(Card card)
    {
        CardGameAudioManager.CardDeal();
        // A new dictionary keeps the cards in order: after Remove, the next card added would take the position of the removed one.
        if (--Deck[card.id] < 1)
            Cards.SelectedDeck.cards = Deck.Where(entry => entry.Key != card.id).ToDictionary();
        UpdateDeck();
    }

    void UpdateDeck()
    {
        (Card card, int copies)[] rows =
            [.. Deck.Select(entry => (CardManager.GetPrototype(entry.Key), entry.Value)).OrderBy(row => row.Item1.manaCost)];
        foreach (GameObject hiddenRow in deckRows.Children.Where(row => !row.activeSelf).ToArray())
            hiddenRow.Remove();
        // The row of a removed card is only hidden at first, so that a double click doesn't reach the next card.
        foreach (GameObject row in deckRows.Children.Where(row => !Deck.ContainsKey(row.Get<HoldToRead>()!.card.id)))
            row.SetActive(false);
        List<GameObject> shown = [.. deckRows.Children.Where(row => row.activeSelf)];
        while (shown.Count < rows.Length)
            shown.Add(cardInDeck.Copy(deckRows));
        for (int i = 0; i < rows.Length; i++)
            shown[i].Get<CardInDeckUi>()!.Show(rows[i].card, rows[i].copies, RemoveCard);

        int cardCount = Deck.Values.Sum();
        cardsInDeckText.text = $"{cardCount}/{CardManager.MaximumCardsInDeck}";
        cardsInDeckText.tint = cardCount == CardManager.MaximumCardsInDeck ? TextColours.Bright : TextColours.Quiet;
        foreach (GameObject pocket in pockets.Children)
            pocket.Get<AlbumPocket>()!.UpdateCopies();
    }
}

/// <summary>A pocket of the album, with or without a card.</summary>
public sealed class AlbumPocket : Component
{
    public CardUi card;
    public Text copiesText;

    ManageDeckUi album;

    public void Show(Card? newCard, ManageDeckUi newAlbum)
    {
        album = newAlbum;
        card.gameObject.SetActive(newCard != null);
        copiesText.gameObject.SetActive(newCard != null);
        if (newCard == null)
            return;
        card.Init(newCard);
        card.ShowRule(false);
        card.isReadable = true;
        card.whenTapped = () => album.CardIsClicked(newCard, card.widget);
        card.fader.Appear();
        UpdateCopies();
    }

    public void UpdateCopies()
    {
        if (!card.gameObject.activeSelf)
            return;
        copiesText.text = album.CopiesOf(card.card);
        copiesText.Get<Widget>()!.tooltipText = album.ExplainCopiesOf(card.card);
        copiesText.tint = album.MayAdd(card.card) ? TextColours.Bright : TextColours.Disabled;
    }
}

/// <summary>A card in the deck list. A tap removes one copy, holding it opens its page.</summary>
public sealed class CardInDeckUi : Component
{
    public Picture image;
    public Text nameText, inDeckText;
    public CardGem manaGo, powerGo, healthGo;
    public GameObject inDeckGo;

    Action whenTapped = () => { };

    public void Show(Card card, int copies, Action<Card>? remove = null)
    {
        whenTapped = () => remove?.Invoke(card);
        (Get<HoldToRead>()!.card, Get<HoldToRead>()!.isOn) = (card, true);
        image.sprite = "Cards/" + card.image;
        nameText.text = card.name;
        inDeckText.text = $"{copies}";
        inDeckGo.SetActive(copies > 1);
        manaGo.Show(card.manaCost);
        powerGo.Show(card.power);
        healthGo.Show(card.health);
        powerGo.gameObject.SetActive(!card.IsSpell);
        healthGo.gameObject.SetActive(!card.IsSpell);
    }

    public void RemoveOne_Click()
    {
        if (!Get<HoldToRead>()!.wasRead)
            whenTapped();
    }
}
