namespace CardGame;

/// <summary>The player's cards, decks, coins and experience in the card game, and the rules for rewards and purchases.</summary>
public sealed class CardManager
{
    public const int MaximumCardsInDeck = 30, CoinsForLevelUp = 500, CoinPriceForNewCards = 2100, CardsInPack = 3;
    const int MaxLevel = 100;

    public sealed class PlayerDeckData
    {
        public int id;
        public string name = "";
        public bool isDeletable;

        /// <summary>Card id to number of copies.</summary>
        public Dictionary<int, int> cards = [];
    }

    /// <summary>Progress in the card game, as stored in the save file.</summary>
    public sealed class PlayerCardsData
    {
        public int selectedDeckId = 1;
        public List<PlayerDeckData> decks = [];

        /// <summary>Card id to number of copies, in the order in which the cards were found.</summary>
        public Dictionary<int, int> foundCards = [];
        public int maxLevelCompleted;
        public List<int> levelRewardCollected = [];
        public int experienceEarned;

        /// <summary>False only in save files from before coins existed. Loading one pays the coins for the levels reached.</summary>
        public bool isCompensationCoinsGiven = true;
        public int coins;
    }

    // ---- The catalogue ----

    static readonly List<Card> cards = CardCatalogue.CreateCards();
    static readonly Dictionary<int, Card> cardsById = cards.ToDictionary(card => card.id);
    static readonly ILookup<int, Card> cardsByMana = cards.ToLookup(card => card.manaCost);

    public static IReadOnlyList<Card> Cards => cards;
    public static int GetNumberOfCards() => cards.Count;

    /// <summary>The shared instance. Don't modify it.</summary>
    public static Card GetPrototype(int id) => cardsById[id];

    /// <summary>A copy for a match.</summary>
    public static Card GetCardById(int id) => GetPrototype(id).Copy();
    public static Card GetRandomCard() => GameRandom.Pick(cards);
    public static Card GetRandomCardWithMana(int mana) => GameRandom.Pick(cardsByMana[mana].ToList());

    // ---- Collection and decks ----

    static readonly (int id, int copies)[] defaultDeckContent =
    [
        (1001, 1), (1, 1), (2, 1), (3, 1), (1004, 1), (11, 1), (12, 1), (13, 2), (14, 1), (1002, 1), (27, 2), (28, 1), (29, 1),
        (1003, 1), (48, 1), (49, 2), (50, 2), (51, 1), (68, 1), (71, 1), (1000, 1), (85, 1), (86, 1), (97, 1), (98, 1), (105, 1),
    ];

    /// <summary>The starting collection has one copy of these cards, and two of all others.</summary>
    static readonly int[] singleCopyIds = [85, 105];

    public PlayerCardsData playerCardsData { get; private set; } = new();

    public CardManager() => InitCardManager();

    public static Dictionary<int, int> DefaultDeck() => defaultDeckContent.ToDictionary(card => card.id, card => card.copies);

    /// <summary>Resets to the state of a new player.</summary>
    public void InitCardManager() => playerCardsData = new()
    {
        decks = [new() { id = 1, name = "Deck 1", cards = DefaultDeck() }, new() { id = 2, name = "Deck 2" }, new() { id = 3, name = "Deck 3" }],
        foundCards = defaultDeckContent.ToDictionary(card => card.id, card => singleCopyIds.Contains(card.id) ? 1 : 2),
    };

    public PlayerDeckData GetDeckById(int deckId) => playerCardsData.decks.Find(deck => deck.id == deckId)!;
    public PlayerDeckData SelectedDeck => GetDeckById(playerCardsData.selectedDeckId);
    public int GetAmountOwned(int cardId) => playerCardsData.foundCards.GetValueOrDefault(cardId);
    public int GetNumberOfOwnedCards() => playerCardsData.foundCards.Count;
    public void AddNewFoundCard(int cardId) => playerCardsData.foundCards[cardId] = GetAmountOwned(cardId) + 1;

    /// <summary>Maximum number of copies in one deck.</summary>
    public int GetMaxAmountAvailableForCard(Card card) => Math.Min(GetAmountOwned(card.id), card.maximumAmountInDeck);

    // ---- Experience ----

    public int GetCurrentCharacterLevel()
    {
        int level = MaxLevel;
        while (level > 1 && GetXpNeededForLevel(level) > playerCardsData.experienceEarned)
            level--;
        return level;
    }

    /// <summary>Total experience from level 1, not from the previous level.</summary>
    public static float GetXpNeededForLevel(int level) => level == 1 ? 0 : MathF.Ceiling(MathF.Pow(level, 3.88f) * 4 / 5);

    public static int GetXpForLevelCompleted(int levelId) => (int)MathF.Ceiling(MathF.Pow(levelId / 1.75f, 2.82f));

    // ---- Rewards ----

    public sealed record Winnings(int Experience, int Coins, IReadOnlyList<int> Cards);

    /// <summary>Adds the rewards at once: experience for every win, the level's cards only for the first.</summary>
    public Winnings LevelWon(Level level)
    {
        Pell2.AnalyticsManager.CustomEvent("CardGameWin", ("level", level.id));
        int levelBefore = GetCurrentCharacterLevel(), experience = GetXpForLevelCompleted(level.id);
        playerCardsData.maxLevelCompleted = Math.Max(playerCardsData.maxLevelCompleted, level.id);
        playerCardsData.experienceEarned += experience;
        int coins = GetCurrentCharacterLevel() > levelBefore ? CoinsForLevelUp : 0;
        playerCardsData.coins += coins;

        bool hasCards = level.rewardType == Level.RewardType.Card && !IsRewardCollected(level.id);
        if (hasCards)
        {
            playerCardsData.levelRewardCollected.Add(level.id);
            foreach (int id in level.rewardIds)
                AddNewFoundCard(id);
        }
        return new(experience, coins, hasCards ? level.rewardIds : []);
    }

    public bool IsRewardCollected(int levelId) => playerCardsData.levelRewardCollected.Contains(levelId);

    // ---- Buying ----

    /// <summary>Adds three random cards. Returns null if there aren't enough coins.</summary>
    public List<Card>? BuyNewCards()
    {
        if (playerCardsData.coins < CoinPriceForNewCards)
            return null;
        playerCardsData.coins -= CoinPriceForNewCards;
        List<Card> pack = [.. Enumerable.Range(0, CardsInPack).Select(_ => GetRandomCard())];
        foreach (Card card in pack)
            AddNewFoundCard(card.id);
        return pack;
    }

    // ---- Saves ----

    /// <summary>Save files can be edited or damaged: unknown cards and invalid decks are dropped.</summary>
    public void LoadCardsDataFromSave(PlayerCardsData? data)
    {
        if (data == null)
            return;
        data.foundCards = KeepKnownCards(data.foundCards);
        foreach (PlayerDeckData deck in playerCardsData.decks)
        {
            Dictionary<int, int> saved = KeepKnownCards(data.decks?.Find(other => other?.id == deck.id)?.cards);
            deck.cards = saved.Where(entry => data.foundCards.ContainsKey(entry.Key)).ToDictionary();
        }
        data.decks = playerCardsData.decks;
        data.levelRewardCollected ??= [];
        if (data.decks.All(deck => deck.id != data.selectedDeckId))
            data.selectedDeckId = 1;
        playerCardsData = data;
        if (data.isCompensationCoinsGiven)
            return;
        data.isCompensationCoinsGiven = true;
        data.coins += CoinsForLevelUp * (GetCurrentCharacterLevel() - 1);
    }

    static Dictionary<int, int> KeepKnownCards(Dictionary<int, int>? copies) =>
        copies?.Where(entry => cardsById.ContainsKey(entry.Key) && entry.Value > 0).ToDictionary() ?? [];
}
