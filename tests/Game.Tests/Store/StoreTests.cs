namespace Game.Tests;

/// <summary>Gems for favours, items for gems, and both for watching a clip.</summary>
public class StoreTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    static GameManager Game => GameManager.instance!;
    static IAPElement GetOffer(int id) => Game.iapElementManager.elements.Find(element => element.id == id)!;

    [SetUp]
    public void BeginNewGame()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginAdventure();
        Game.isShopUnlocked = true;
        Game.firstGameStart = Clock.LocalNow.AddDays(-4);   // gives five favours, the price of a jar of gems
        IntroManager.instance!.SkipButton_Click();
        game.Wait(3);
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void Open(IapPanelManagerUi.Tab tab)
    {
        IapPanelManagerUi.instance!.Open(tab);
        game.Settle();
    }

    void BuyJar()
    {
        Open(IapPanelManagerUi.Tab.Gems);
        game.Tap("place2");
        game.Settle();
        game.Expect("No real money is involved");
        game.Tap("questionYesButton");
    }

    [Test]
    public void GemsCostFavoursAndTheFirstPurchaseGivesMore()
    {
        BuyJar();
        game.Wait(2);

        Assert.That((Game.gemAmount, FavourStore.FavoursLeft, Game.purchases.Count), Is.EqualTo((900, 0, 0)));
        Assert.That(Game.iapElementManager.GetFirstBuyBonus(600), Is.Zero);
        Assert.That(IAPManager.instance!.store.GetObstacle(new("gem2")), Is.Not.Null, "No purchase may be possible before the next favour.");
    }

    /// <summary>Otherwise new players could buy more gold than they can spend.</summary>
    [Test]
    public void GemsCannotBeBoughtWithFavoursOnTheFirstDay()
    {
        Game.firstGameStart = Clock.LocalNow;
        FavourStore store = IAPManager.instance!.store;
        Assert.That(Game.iapElementManager.elements.Where(jar => jar.type == IAPElement.TYPE.GEM && store.GetObstacle(new(jar.product)) == null),
            Is.Empty);
        Assert.That(Game.dealsManager.GetActiveElements().Where(deal => !deal.IsFree && deal.AmountOf(DealContent.Gem) > 0
            && store.GetObstacle(new(deal.priceKey, deal.id)) == null), Is.Empty);
    }

    [Test]
    public void CancelledPurchaseReturnsTheFavours()
    {
        BuyJar();
        game.Wait(0.5f);
        game.Key("Escape");
        game.Wait(2);

        Assert.That((Game.gemAmount, FavourStore.FavoursLeft, Game.purchases.Count), Is.EqualTo((0, 5, 0)));
    }

    [Test]
    public void PurchaseThatCannotBeSavedFails()
    {
        Directory.CreateDirectory(DataFolder.Current.PathOf("savedGamePerV2.data.new"));
        BuyJar();
        game.Wait(0.5f);

        game.Expect("The purchase failed.");
        Assert.That((Game.gemAmount, FavourStore.FavoursLeft, Game.purchases.Count), Is.EqualTo((0, 5, 0)));
    }

    [Test]
    public void FirstStartInTheFutureCountsAsToday()
    {
        Game.firstGameStart = Clock.LocalNow.AddYears(3);
        Assert.That(FavourStore.FavoursLeft, Is.EqualTo(1));
    }

    [Test]
    public void InterruptedPurchaseIsDeliveredOnceAtTheNextStart()
    {
        BuyJar();
        game.Wait(0.2f);
        Assert.That(Game.purchases, Has.Count.EqualTo(1));

        for (int start = 0; start < 2; start++)   // the save file still contains the interrupted purchase
        {
            game = TestGame.In("mainMenu");
            SaveManager.Load();
            game.Wait(3);
            if (start == 0)
                game.Expect("has been completed: 600 gems");
            Assert.That((Game.gemAmount, FavourStore.FavoursLeft, Game.purchases.Count), Is.EqualTo((900, 0, 0)));
        }
    }

    /// <summary>If the player leaves the clicker game before the gems are delivered, the purchase waits there.</summary>
    [TestCase(0.2f, 1)]
    [TestCase(2, 0)]
    public void ClickerGameUsesTheSameFavours(float secondsInClickerGame, int waitingPurchases)
    {
        SaveManager.SavePell2();
        Game.EndGameAndLoad("minigameClicker");
        game.Wait(2);
        game.Tap("Start");
        game.Wait(2);
        game.Tap("OK");
        World.FindFirst<MinigameClicker.GemPackStore>()!.Ask(MinigameClicker.GemPackStore.packs[0]);
        game.Settle();
        game.Tap("questionPopupYesButton");
        game.Wait(secondsInClickerGame);
        MinigameClicker.GameManager.instance!.BackToVarnholt_Click();
        game.Wait(3);

        Assert.That((Game.gemAmount, FavourStore.FavoursLeft, Game.purchases.Count), Is.EqualTo((0, 4, waitingPurchases)));
        SaveManager.SavePell2();
        Assert.That(SaveManager.GetCurrentPermanentSaveFile().purchases.Count(purchase => purchase.IsForRoad), Is.EqualTo(waitingPurchases));
    }

    [Test]
    public void ShopItemsWithTheSameIdKeepTheirOwnCounters()
    {
        var manager = new IAPElementManager();
        IAPElement[] twins = [.. manager.elements.Where(element => element.id == 16)];
        (twins[0].buyCount, twins[1].buyCount) = (3, 5);
        var restored = new IAPElementManager();
        restored.UpdateFromSave(SaveText.FromJson<List<IAPElement>>(SaveText.ToJson(manager.elements)));

        Assert.That(restored.elements.Where(element => element.id == 16).Select(element => element.buyCount), Is.EqualTo(new[] { 3, 5 }));
    }

    [TestCase(800,  25, 15, false, 0, false)]
    [TestCase(800,  30, 15, false, 1, true)]    // the free one
    [TestCase(10,  190, 15, false, 0, false)]
    [TestCase(10,  191, 15, false, 0, true)]
    [TestCase(10,  161, 15, true,  0, true)]    // room is kept for the starter packs
    [TestCase(16,  25, 205, false, 0, false)]
    [TestCase(16,  25, 206, false, 0, true)]
    public void SlotsOfBagAndChestAreLimited(int id, int bagSlots, int chestSlots, bool areStarterPacksOffered, int timesBought, bool isSoldOut)
    {
        GetOffer(id).buyCount = timesBought;
        Assert.That(IAPElementManager.IsSoldOut(GetOffer(id), bagSlots, chestSlots, areStarterPacksOffered), Is.EqualTo(isSoldOut));
    }

    [Test]
    public void FreeMealIsAvailableAgainAfterADayAndAHalf()
    {
        Open(IapPanelManagerUi.Tab.Consumables);
        game.Tap("place2");
        game.Settle();
        Assert.That(Bag.inventory.GetItemCount(100), Is.EqualTo(2));

        DateTime taken = GetOffer(200).lastBoughtDateTime;
        Assert.That(IAPElementManager.GetWaitingTime(GetOffer(200), taken.AddHours(35)), Is.EqualTo(TimeSpan.FromHours(1)));
        Assert.That(IAPElementManager.GetWaitingTime(GetOffer(200), taken.AddHours(36)), Is.EqualTo(TimeSpan.Zero));
    }

    [Test]
    public void ItemsOfAGiftFlyToTheBag()
    {
        Open(IapPanelManagerUi.Tab.Deals);
        game.Tap("place1");
        game.Settle();
        game.Tap("detailsPageBuyButton");
        game.Wait(0.1f);
        Assert.That(FlyingGoods.instance!.gameObject.Children.Count(), Is.EqualTo(4));

        game.Settle();
        Assert.That(FlyingGoods.instance.gameObject.Children, Is.Empty);
        Assert.That((Game.gemAmount, Bag.inventory.GetUsedSpace()), Is.EqualTo((10, 3)));
    }

    /// <summary>The page closes so that the player sees the items fly to the bag, even if the deal can be bought again.</summary>
    [Test]
    public void DealPageClosesAfterThePurchase()
    {
        IAPDealElement firstAid = Game.dealsManager.GetById(130)!;
        Open(IapPanelManagerUi.Tab.Deals);
        ScrollArea scrollArea = game.Find<ScrollArea>("iapElementsCommonScrollRect");
        scrollArea.position = 1;
        DealPage.instance!.OpenDetailsPage(firstAid);
        foreach (string target in (string[])["detailsPageBuyButton", "questionYesButton"])
        {
            game.Settle();
            game.Tap(target);
        }
        game.Wait(2);
        Assert.That((firstAid.RemainingText, DealPage.instance.IsOpen), Is.EqualTo(("1/2", false)));
        Assert.That(scrollArea.position, Is.EqualTo(1), "The list must keep its scroll position.");
    }

    /// <summary>The button that leaves the clip is where the button that starts it was.</summary>
    [Test]
    public void DoubleClickOnlyStartsTheClip()
    {
        Open(IapPanelManagerUi.Tab.Gems);
        game.Tap("watchGo");
        game.Wait(0.2f);
        Input.Send(InputEvent.Press(Pointer.position));
        Input.Send(InputEvent.Release(Pointer.position));
        game.Wait(31);
        Assert.That(Game.gemAmount, Is.EqualTo(4));
    }

    [Test]
    public void OnlyACompleteClipGivesItsReward()
    {
        WatchAdRewardManager.instance!.OpenGiftChest();
        game.Settle();
        game.Tap("Watch");
        game.Wait(20);
        game.Tap("Leave");
        game.Settle();
        Assert.That((Game.gemAmount, Game.adsManager.numberOfAdsWatchedTodayForChest), Is.EqualTo((0, 0)));

        game.Tap("Watch");
        game.Wait(31);
        Assert.That((Game.gemAmount, Game.adsManager.numberOfAdsWatchedTodayForChest), Is.EqualTo((4, 1)));
    }

    /// <summary>The third drawer contains an item, the fourth one gems.</summary>
    [TestCase(3, 2)]
    [TestCase(4, 4)]
    public void DrawersWithItemsStayClosedWhileTheBagIsFull(int drawer, int openDrawers)
    {
        while (Bag.GetEmptySpaceCount() > 0)
            Bag.AddItemById(50);
        Game.adsManager.RemoveAdsPurchaseCompleted();
        Game.adsManager.numberOfAdsWatchedTodayForChest = drawer - 1;
        WatchAdRewardManager.instance!.WatchWithoutAdsButtonClick();
        Assert.That(Game.adsManager.numberOfAdsWatchedTodayForChest, Is.EqualTo(openDrawers));
    }
}
