namespace Game.Tests;

/// <summary>Offers of the shop that are available for a limited time.</summary>
public class DealTests
{
    DateTime now;

    static GameManager Game => GameManager.instance!;
    static string Active => string.Join(" ", Game.dealsManager.GetActiveElements().Select(deal => deal.id));

    [SetUp]
    public void UnlockTheShop()
    {
        TestGame.InCorridor("");
        now = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => now;
        Game.isShopUnlocked = true;
        Game.dealsManager.HandleDealsStatus(mayBegin: true);
    }

    [TearDown]
    public void ResetClockAndConfiguration()
    {
        Clock.utcNow = () => DateTime.UtcNow;
        (OnlineServicesManager.instance.dealsPopupAtStart, OnlineServicesManager.instance.adsPopupAtStart) = (0, 0);
    }

    void AdvanceHours(int hours)
    {
        now = now.AddHours(hours);
        Game.dealsManager.HandleDealsStatus(mayBegin: false);
        Game.dealsManager.HandleDealsStatus(mayBegin: true);
    }

    static void BuyDeal(int id) => Game.dealsManager.PurchaseCompleted(Game.dealsManager.GetById(id)!);

    [Test]
    public void NewPlayersFindAGiftAndStarterPacks()
    {
        Assert.That(Active, Is.EqualTo("200 1 2 3 130 131"));

        AdvanceHours(2);
        Assert.That(Active, Is.EqualTo("1 2 3 130 131"), "The next gift must come a day later.");
        AdvanceHours(21);
        Assert.That(Active, Does.StartWith("201 "));
    }

    [Test]
    public void DealsBeginOnlyAfterTheShopIsUnlocked()
    {
        TestGame game = TestGame.InCorridor("");
        AdvanceHours(200);
        Assert.That(Active, Is.Empty);
        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        game.Wait(1);
        Assert.That(Active, Is.EqualTo("200 1 2 3 130 131"));
    }

    [Test]
    public void SecondPacksAreOfferedOnlyIfNoneOfTheFirstWasTaken()
    {
        AdvanceHours(73);
        Assert.That(Active, Does.Not.Contain("10 11"));
        AdvanceHours(49);
        Assert.That(Active, Does.Contain("10 11"));
    }

    [Test]
    public void TakingOneStarterPackRemovesTheOthersAndUnlocksRegularDeals()
    {
        BuyDeal(2);
        Assert.That(Active.Split(' '), Has.None.AnyOf("1", "3"));
        Assert.That((Game.gemAmount, Bag.GetNumberOfSlots(), Game.storageInventory.numberOfSlots),
            Is.EqualTo((300, 45, 35)));

        AdvanceHours(150);
        Assert.That(Active, Does.Not.Contain("10 11").And.Contain("50 51 52").And.Contain("162"));
    }

    [Test]
    public void WrongClockDoesNotBlockDealsForYears()
    {
        AdvanceHours(24 * 900);
        AdvanceHours(-24 * 900);
        AdvanceHours(24 * 20);
        Assert.That(Active, Does.Match("^20[0-2] "), "A gift must be offered.");
    }

    /// <summary>Both are 0 in the default configuration.</summary>
    [TestCase(0, 0)]
    [TestCase(2, 0)]
    [TestCase(0, 2)]
    public void PopupsOpenByThemselvesOnlyIfTheConfigurationSaysSo(int deals, int clips)
    {
        TestGame game = TestGame.InCorridor("");
        OnlineServicesManager configuration = OnlineServicesManager.instance;
        (configuration.dealsPopupAtStart, configuration.adsPopupAtStart) = (deals, clips);
        Game.dealsManager.HandleDealsStatus(mayBegin: true);
        (Game.isShopUnlocked, Game.firstGameStart) = (true, Clock.LocalNow.AddDays(-3));
        Party.player1.level = 3;
        GameEvents.Raise(new Arrived("level2"));
        game.Wait(2);

        Assert.That((DealPage.instance!.IsOpen, Theatre.instance!.IsChestShown), Is.EqualTo((deals > 0, clips > 0)));
    }

    static void FillBag(int slots)
    {
        for (int slot = 0; slot < slots; slot++)
            Bag.inventory.Add(ItemManager.Catalogue.GetItemById(50)!, 1, slot);
    }

    [TestCase(23, 0)]
    [TestCase(22, 10)]
    public void GiftNeedsThreeFreeSlots(int usedSlots, int gems)
    {
        FillBag(usedSlots);
        DealPage.instance!.OpenDetailsPage(Game.dealsManager.GetById(200)!);
        DealPage.instance.BuyElementButtonClick();
        Assert.That(Game.gemAmount, Is.EqualTo(gems));
    }

    /// <summary>The bag may have filled up since the purchase.</summary>
    [Test]
    public void ItemsThatDoNotFitGoToTheMailbox()
    {
        FillBag(25);
        BuyDeal(130);
        Assert.That(Game.mailboxData.items.Select(entry => (entry.item.id, entry.amount)),
            Is.EqualTo(new[] { (7003, 20), (7004, 15), (7005, 10), (125, 8) }));
    }
}
