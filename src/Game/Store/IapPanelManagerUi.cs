using static Pell2.IAPElement.TYPE;

namespace Pell2;

/// <summary>The shop, shown as a market stall. The selected tab decides which products are on its counter.</summary>
public class IapPanelManagerUi : Component
{
    public enum Tab { Deals, Gems, Storage, Forge, Consumables, Gold, Chests, Promo }

    /// <summary>With more products, the last visible one is cut off, as a hint that the list can be scrolled.</summary>
    const int VisibleSlots = 6;
    const float OverlapWhenFull = -23;

    public static IapPanelManagerUi? instance;

    public Fader iapPanelV2Go, iapElementsCommonCanvasGroup;
    public Text iapPanelV2GemText, iapPanelV2GoldText, iapPanelV2InventoryText, iapPanelV2StorageText, iapPanelV2NoDealsAvailablePanelGo;
    public GameObject iapTabs;
    public Text availableWatchCountText;
    public Button watchGo;
    public ScrollArea iapElementsCommonScrollRect;
    public LayoutGroup iapElementsCommonContainerTransform;
    public Template ShopPlace;
    public MenuEntry shopEntry;

    /// <summary>Decorative: sits on an empty place of the counter, or on her perch if there is none.</summary>
    public Figure hen;

    Tab shownTab;

    /// <summary>Number of slots in use on the counter. A deal takes two.</summary>
    int usedSlots;

    static PrimaryAdsManager Ads => Game.adsManager;
    static FavourStore Store => IAPManager.instance!.store;

    public bool IsOpen => iapPanelV2Go.gameObject.isActive;

    IEnumerable<ShopOfferUi> Offers => iapElementsCommonContainerTransform.gameObject.Children.Select(offer => offer.Get<ShopOfferUi>()!);

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFirstFrame()
    {
        Game.dealsManager.Changed += RefillDeals;
        IAPManager.instance!.Granted += Refresh;
    }

    // ---- Opening and closing ----

    /// <summary>The first time, opens the tab that contains a free product.</summary>
    public void OpenIapPanelV2() =>
        Open(!Game.tutorialData.isShopFirstOpenCompleted ? Tab.Storage : Game.dealsManager.GetActiveElements().Count > 0 ? Tab.Deals : Tab.Gems);

    public void Open(Tab tab)
    {
        if (!Game.isShopUnlocked)
            return;
        AudioManager2.UiCommonClick();
        MenuManagerUi.instance!.CloseMenu();
        iapPanelV2Go.Appear();
        ShowTab(tab);
        Game.tutorialData.isShopFirstOpenCompleted = true;
    }

    public void CloseIapPanelV2()
    {
        AudioManager2.UiCommonClick();
        iapPanelV2Go.Vanish();
    }

    // ---- Content ----

    public void Tab_Click(Tab tab)
    {
        AudioManager2.UiCommonClick();
        ShowTab(tab);
    }

    void ShowTab(Tab tab)
    {
        shownTab = tab;
        List<GameObject> buttons = [.. iapTabs.Children];
        for (int i = 0; i < buttons.Count; i++)
            buttons[i].Get<Button>()!.isChosen = i == (int)tab;

        iapElementsCommonContainerTransform.gameObject.RemoveChildren();
        if (tab == Tab.Deals)
            foreach (IAPDealElement deal in Game.dealsManager.GetActiveElements())
                Add(() => CreateOffer(deal), () => DealPage.instance!.OpenDetailsPage(deal));
        if (tab == Tab.Gems && OnlineServicesManager.instance.IsAdWatchAvailable())
            Add(CreateGiftChestOffer, () => WatchAdRewardManager.instance!.OpenGiftChest());
        foreach (IAPElement element in Game.iapElementManager.elements.Where(element => GetTab(element) == tab))
            Add(() => CreateOffer(element), () => Buy(element));

        usedSlots = Offers.Sum(offer => (int)(offer.Get<Widget>()!.size.X / 300));
        iapElementsCommonContainerTransform.spacing = new(usedSlots > VisibleSlots ? OverlapWhenFull : 0, 0);
        iapElementsCommonScrollRect.offset = 0;
        iapPanelV2NoDealsAvailablePanelGo.gameObject.SetActive(usedSlots == 0);
        iapPanelV2NoDealsAvailablePanelGo.text =
            Texts.Get(tab switch { Tab.Chests => "UI/SHOP_NO_CHESTS", Tab.Promo => "UI/SHOP_NO_SURPRISES", _ => "UI/SHOP_EMPTY" });
        iapElementsCommonCanvasGroup.Appear(0.4f);
        Refresh();
    }

    void Add(Func<ShopOffer> getOffer, Action whenClicked)
    {
        ShopOfferUi offer = ShopPlace.Copy<ShopOfferUi>(iapElementsCommonContainerTransform.gameObject);
        offer.Init(getOffer, whenClicked);
        offer.button.gameObject.name = $"place{Offers.Count()}";   // for play scripts
    }

    /// <summary>Null for products that aren't shown, such as the smallest jar of gems.</summary>
    static Tab? GetTab(IAPElement element) => element.type switch
    {
        GEM                                => element.id == 1 ? null : Tab.Gems,
        INVENTORY_SPACE or STORAGE_SPACE   => Tab.Storage,
        FORGE_ITEM                         => Tab.Forge,
        CONSUMABLE_ITEM                    => Tab.Consumables,
        GOLD                               => Tab.Gold,
        _                                  => null,
    };

    /// <summary>Keeps the scroll position.</summary>
    void RefillDeals()
    {
        if (!IsOpen || shownTab != Tab.Deals)
            return;
        float offset = iapElementsCommonScrollRect.offset;
        ShowTab(Tab.Deals);
        iapElementsCommonScrollRect.offset = offset;
    }

    void Refresh()
    {
        foreach (ShopOfferUi offer in Offers)
            offer.Refresh();
    }

    void UpdateIapPanelCurrencies()
    {
        iapPanelV2GemText.text = Texts.Amount(Game.gemAmount);
        iapPanelV2GoldText.text = Texts.Amount(Bag.inventory.goldAmount);
        iapPanelV2InventoryText.text = $"{Bag.inventory.GetUsedSpace()}/{Bag.inventory.numberOfSlots}";
        iapPanelV2StorageText.text = $"{StorageChestManager.Storage.GetUsedSpace()}/{StorageChestManager.Storage.numberOfSlots}";
    }

    // ---- Gems for watching a scene ----

    protected override void OnFrame()
    {
        if (!IsOpen)
            return;
        UpdateIapPanelCurrencies();
        SeatHen();
        Ads.Refresh();
        watchGo.isPressable = Ads.AdsLeftForGems > 0;
        watchGo.text = Texts.Get("UI/GEMS_FOR_A_SCENE", PrimaryAdsManager.GemsForAd);
        availableWatchCountText.text = Ads.AdsLeftForGems > 0
            ? Texts.Get("UI/LEFT_TODAY", Ads.AdsLeftForGems)
            : GlobalGameManager.Countdown(Ads.GetNextAdCanBeWatchedTime());
    }

    public void WatchAd_Click()
    {
        AudioManager2.UiCommonClick();
        AnalyticsManager.CustomEvent("WatchAdForGem");
        AnalyticsManager.CustomEvent("WatchAnyAdClick");
        Theatre.instance!.Show(() =>
        {
            Ads.CountForGems();
            Game.AddGems(PrimaryAdsManager.GemsForAd, overlayMessage: true);
            AudioManager2.GemFound();
            SaveManager.SavePell2();
        });
    }

    void SeatHen()
    {
        const float MetresPerUnit = 0.00484f, CentreX = 24, EdgeX = 27.6f;
        Vector3 counter = new(0, 1.5f, -12.6f), perch = new(25.55f, 2.41f, -11.35f);
        Widget page = iapPanelV2Go.Get<Widget>()!;
        hen.transform.position = Offers.FirstOrDefault(offer => offer.IsSoldOut)?.Get<Widget>() is { } soldOutWidget
            ? counter with { X = CentreX + (page.ToRelative(soldOutWidget.screenCentre).X - 0.5f) * page.currentSize.X * MetresPerUnit }
            : usedSlots >= VisibleSlots ? perch : counter with { X = usedSlots > 0 ? EdgeX : CentreX };
    }

    // ---- Products ----

    static void Buy(IAPElement element)
    {
        if (element.type == GEM)
            IAPManager.instance!.Buy(new(element.product));
        else if (IAPElementManager.Buy(element))
            instance!.Refresh();
    }

    static ShopOffer CreateOffer(IAPElement element)
    {
        if (element.type == GEM)
            return CreateJarOffer(element);
        Item? item = ItemManager.Catalogue.GetItemById(element.itemId);
        string ability = item?.GetAdditionalAbilitiesText().Trim() ?? "";
        TimeSpan waitingTime = IAPElementManager.GetWaitingTime(element, Clock.LocalNow);
        return new(element.type switch
        {
            INVENTORY_SPACE => Texts.Get("UI/Adds +x inventory space", element.amount),
            STORAGE_SPACE   => Texts.Get("UI/Adds +x storage chest space", element.amount),
            GOLD            => Texts.Get("UI/x gold", element.amount),
            _               => $"{(element.amount > 1 ? $"{Texts.Amount(element.amount)} × " : "")}{item!.GetColoredName()}",
        }, ability, "Items/" + element.image)
        {
            Tooltip = item?.GetDescription() ?? "",
            Button = Texts.Get("UI/Free"), Gems = element.price, IsGift = element.price == 0, Countdown = waitingTime,
            IsSoldOut = waitingTime > TimeSpan.Zero || IAPElementManager.IsSoldOut(element, Bag.GetNumberOfSlots(),
                StorageChestManager.Storage.numberOfSlots, Game.dealsManager.AreStarterPacksOffered),
        };
    }

    static ShopOffer CreateJarOffer(IAPElement jar)
    {
        int bonus = Game.iapElementManager.GetFirstBuyBonus(jar.amount);
        string? obstacle = Store.GetObstacle(new(jar.product));
        return new(Texts.Get("UI/X_GEMS", jar.amount), bonus > 0 ? $"+ {Texts.Get("UI/x gems", bonus)}" : "", "Items/gem")
        {
            Badge = bonus > 0 ? $"{Texts.Get("UI/First Buy")} +{Texts.Percent(100 * bonus / jar.amount)}"
                : jar.badge == "" ? "" : Texts.Get(jar.badge),
            Button = obstacle ?? Store.GetPriceText(new(jar.product)), IsPressable = obstacle == null, Tooltip = Texts.Get("UI/FAVOURS_DESC"),
        };
    }

    static ShopOffer CreateOffer(IAPDealElement deal) => new(deal.ColouredName,
        $"{GlobalGameManager.Countdown(deal.EndsAt - Clock.LocalNow)}   {deal.RemainingText}", "")
    {
        Contents = deal.items, Button = Texts.Get("UI/HAVE_A_LOOK"), IsGift = deal.IsFree,
        Badge = deal.IsFree ? Texts.Get("UI/Free") : deal.discount > 0 ? Texts.Get("UI/x discount", deal.discount) : "",
    };

    static ShopOffer CreateGiftChestOffer() => new(Texts.Get("UI/GIFT_CHEST"),
        Ads.IsAdCanBeWatchedForChest() ? Ads.DrawersText : GlobalGameManager.Countdown(Ads.GetNextAdCanBeWatchedTimeForChest()), "Signs/clip")
    {
        Button = Texts.Get("UI/HAVE_A_LOOK"), IsGift = Ads.IsAdCanBeWatchedForChest(),
    };
}
