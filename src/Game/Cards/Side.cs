namespace CardGame;

/// <summary>One side of a match: a hero with health and mana, a deck, a hand and five lanes.</summary>
public sealed class Side
{
    public const int Lanes = 5;

    public Side opponent { get; internal set; }
    public readonly bool isPlayer;
    public int health, baseHealth, mana;

    /// <summary>Card id to number of copies left.</summary>
    public readonly Dictionary<int, int> deck;
    public readonly List<Card> hand = [];

    /// <summary>
    /// Lane to card. The order matters, because some rules take the first entry: the oldest card, except that a new card takes the position of the
    /// last one removed.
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
    public IEnumerable<int> FreePlaces => Enumerable.Range(0, Lanes).Where(lane => !cardsAtPlaces.ContainsKey(lane));
    public bool CanReceiveHeal => health < baseHealth;

    // ---- The deck ----

    /// <summary>
    /// Picks among the different cards up to this mana cost, regardless of their number of copies. With fewer than two of them, picks from the whole
    /// deck.
    /// </summary>
    internal int GetRandomCard(int maxManaCost)
    {
        List<int> cheapIds = [.. deck.Keys.Where(id => CardManager.GetPrototype(id).manaCost <= maxManaCost)];
        int drawnId = GameRandom.Pick(cheapIds.Count > 1 ? cheapIds : [.. deck.Keys]);
        if (--deck[drawnId] < 1)
            deck.Remove(drawnId);
        return drawnId;
    }

    internal void PutBack(int cardId) => deck[cardId] = deck.GetValueOrDefault(cardId) + 1;
}
