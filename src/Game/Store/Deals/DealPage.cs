namespace Pell2;

/// <summary>The details of a deal: its contents, background, remaining time and price.</summary>
public class DealPage : Component
{
    public static DealPage? instance;

    public Fader detailsPageGo;
    public TitleBar detailsPageName;
    public Text detailsPageDiscountText, detailsPageCountdownText, detailsPageAvailableText;
    public Button detailsPageBuyButton;
    public LayoutGroup detailsPageElementsContainerTransform;
    public GameObject behindTheCounter;
    public Template DealThing, DealRibbon;

    IAPDealElement? openedIAPDealElement;
    bool isDealDetailsPopupAutoOpened;

    static FavourStore Store => IAPManager.instance!.store;

    public bool IsOpen => detailsPageGo.gameObject.isActive;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFirstFrame()
    {
        Game.dealsManager.Changed += CloseIfOver;
        IAPManager.instance!.Granted += OnGranted;
    }

    public void OpenDetailsPage(IAPDealElement deal, bool isAutoOpened = false)
    {
        (openedIAPDealElement, isDealDetailsPopupAutoOpened) = (deal, isAutoOpened);
        AnalyticsManager.CustomEvent("DealOpenDetails", ("dealId", deal.id));
        detailsPageName.title = deal.ColouredName;
        detailsPageDiscountText.text = deal.IsFree ? Texts.Get($"UI/GIFT_FROM_{deal.id}")
            : deal.discount > 0 ? Texts.Get("UI/x discount", deal.discount) : "";
        foreach (GameObject group in behindTheCounter.Children)
            group.SetActive(group.name == deal.bgImage);

        GameObject container = detailsPageElementsContainerTransform.gameObject;
        container.RemoveChildren();
        foreach (DealElementItem content in deal.items)
            if (content.Type == DealContent.FREE_SEPARATOR)
                DealRibbon.Copy(container);
            else
                DealThing.Copy<DealDetailPageItem>(container).Init(content);
        Refresh();
        detailsPageGo.Appear();
    }

    protected override void OnFrame()
    {
        if (IsOpen)
            Refresh();
    }

    void Refresh()
    {
        if (openedIAPDealElement is not { } deal)
            return;
        var purchase = new StorePurchase(deal.priceKey, deal.id);
        string? obstacle = deal.IsFree ? null : Store.GetObstacle(purchase);
        detailsPageCountdownText.text = GlobalGameManager.Countdown(deal.EndsAt - Clock.LocalNow);
        detailsPageAvailableText.text = deal.RemainingText;
        detailsPageBuyButton.text = deal.IsFree ? Texts.Get("UI/Free") : obstacle ?? Store.GetPriceText(purchase);
        detailsPageBuyButton.isPressable = obstacle == null;
        detailsPageBuyButton.Get<Widget>()!.tooltip = deal.IsFree ? "" : "UI/FAVOURS_DESC";
    }

    public void Close_Click()
    {
        AudioManager2.UiCommonClick();
        CloseDetailsPage();
    }

    void CloseDetailsPage()
    {
        openedIAPDealElement = null;
        detailsPageGo.Vanish();
    }

    void OnGranted()
    {
        if (isDealDetailsPopupAutoOpened && openedIAPDealElement is { } deal)
            AnalyticsManager.CustomEvent("DealBuyFromAutoPopup", ("dealId", deal.id));
        CloseDetailsPage();
    }

    void CloseIfOver()
    {
        if (openedIAPDealElement is { IsActive: false })
            CloseDetailsPage();
    }

    public void BuyElementButtonClick()
    {
        if (openedIAPDealElement is not { IsActive: true } deal)
            return;
        AudioManager2.UiCommonClick();
        AnalyticsManager.CustomEvent("DealBuyButtonClick", ("dealId", deal.id), ("buyCount", deal.buyCount));
        if (deal.SlotsNeeded > Bag.GetEmptySpaceCount())
        {
            AnalyticsManager.CustomEvent("DealBuyNotEnoughSpace");
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/Not enough space in inventory."));
            return;
        }
        if (!deal.IsFree)
        {
            IAPManager.instance!.Buy(new(deal.priceKey, deal.id));
            return;
        }
        Game.dealsManager.PurchaseCompleted(deal);
        FlyingGoods.instance!.Show(deal.items);
        SaveManager.SavePell2();
    }
}
