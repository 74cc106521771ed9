namespace CardGame;

/// <summary>One of the two at the table: a hero with health and mana, a deck, a hand and five lanes.</summary>
public sealed class Side
{
    public const int Lanes = 5;

    public Side opponent { get; internal set; }
    public readonly bool isPlayer;
    public int health, baseHealth, mana;

    /// <summary>Card id to copies left.</summary>
    public readonly Dictionary<int, int> deck;
    public readonly List<Card> hand = [];

    /// <summary>
    /// Lane to card. Some rules take the first one: the card that has lain there longest, where a new card takes over the turn of the one
    /// that left last.
    /// </summary>
    public readonly Dictionary<int, Card> cardsAtPlaces = [];

    internal Side(bool isPlayer, int health, IReadOnlyDictionary<int, int> deck)
    {
        this.isPlayer = isPlayer;
        this.health = baseHealth = health;
        this.deck = new(deck);
    }

    public int CardsInDeck => deck.Values.Sum();
    public bool HasNothingLeft => hand.Count == 0 && deck.Count == 0 && cardsAtPlaces.Count == 0;
    public IEnumerable<int> FreePlaces => Enumerable.Range(0, Lanes).Where(place => !cardsAtPlaces.ContainsKey(place));
    public bool CanReceiveHeal => health < baseHealth;

    // ---- The deck ----

    /// <summary>Draws among the kinds of cards that cost no more, however many copies there are; if that leaves no choice, among all.</summary>
    internal int GetRandomCard(int maxManaCost)
    {
        List<int> cheap = [.. deck.Keys.Where(id => CardManager.Look(id).manaCost <= maxManaCost)];
        int drawn = GameRandom.Pick(cheap.Count > 1 ? cheap : [.. deck.Keys]);
        if (--deck[drawn] < 1)
            deck.Remove(drawn);
        return drawn;
    }

    internal void PutBack(int cardId) => deck[cardId] = deck.GetValueOrDefault(cardId) + 1;
}
