using CardGame;

namespace Game.Tests;

public class CardManagerTests
{
    [Test]
    public void StartingCollectionContainsTheStartingDeck()
    {
        var cards = new CardManager();
        Assert.That((cards.GetNumberOfOwnedCards(), CardManager.GetNumberOfCards(), cards.GetCurrentCharacterLevel()), Is.EqualTo((26, 134, 1)));
        Assert.That(cards.SelectedDeck.cards.Values.Sum(), Is.EqualTo(30));
        Assert.That(cards.SelectedDeck.cards.All(card => card.Value <= cards.GetMaxAmountAvailableForCard(CardManager.GetPrototype(card.Key))));
    }

    [TestCase(11, 1)]
    [TestCase(12, 2)]
    [TestCase(6068, 9)]
    [TestCase(6069, 10)]
    [TestCase(int.MaxValue, 100)]
    public void ExperienceDeterminesTheLevel(int experience, int level)
    {
        var cards = new CardManager();
        cards.playerCardsData.experienceEarned = experience;
        Assert.That(cards.GetCurrentCharacterLevel(), Is.EqualTo(level));
    }

    [Test]
    public void LevelRewardsAreGivenOnce()
    {
        var cards = new CardManager();
        var levels = new CardGame.LevelManager().levels;

        Assert.That(cards.LevelWon(levels[0]).Cards, Is.EqualTo(new[] { 1003, 1002 }));
        Assert.That(cards.LevelWon(levels[0]).Cards, Is.Empty);
        Assert.That(cards.GetAmountOwned(1003), Is.EqualTo(3));
        Assert.That(cards.LevelWon(levels[1]).Cards, Is.Empty, "This level has no cards as a reward.");
        Assert.That(cards.LevelWon(levels[84]).Coins, Is.EqualTo(500),
            "The coins for rising a level must be given once, even if the player rises several levels.");
        Assert.That((cards.playerCardsData.maxLevelCompleted, cards.playerCardsData.coins), Is.EqualTo((85, 500)));
    }

    [TestCase(2099, 50, 2099)]
    [TestCase(2100, 53, 0)]
    public void ThreeNewCardsCostCoins(int coins, int copies, int coinsLeft)
    {
        var cards = new CardManager();
        cards.playerCardsData.coins = coins;
        cards.BuyNewCards();
        Assert.That((cards.playerCardsData.foundCards.Values.Sum(), cards.playerCardsData.coins), Is.EqualTo((copies, coinsLeft)));
    }

    /// <summary>Save files may be old or edited: invalid entries are dropped, and there are always three decks.</summary>
    [Test]
    public void ASaveWithUnknownCardsStillOpens()
    {
        var cards = new CardManager();
        cards.LoadCardsDataFromSave(new()
        {
            selectedDeckId = 9, coins = 7, isCompensationCoinsGiven = false, experienceEarned = 57,
            foundCards = new() { [4] = 2, [5555] = 1, [6] = -3 },
            decks = [new() { id = 2, cards = new() { [4] = 1, [1] = 1, [5555] = 2 } }],
        });
        CardManager.PlayerCardsData data = cards.playerCardsData;
        Assert.That((data.selectedDeckId, data.coins, data.decks.Count), Is.EqualTo((1, 1007, 3)));
        Assert.That(data.foundCards.Keys, Is.EqualTo(new[] { 4 }));
        Assert.That(cards.GetDeckById(2).cards, Is.EqualTo(new Dictionary<int, int> { [4] = 1 }));
    }
}
