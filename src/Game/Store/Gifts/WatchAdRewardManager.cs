namespace Pell2;

/// <summary>The drawers of the gift chest. Each one opens after a scene, or immediately in a week without scenes.</summary>
public class WatchAdRewardManager : Component
{
    public static WatchAdRewardManager? instance;

    public GameObject rewardsContainerTransform, notSubscribedContGo, subscribedContGo;
    public Button watchButtonGo, watchButtonWithoutAdsGo;
    public Text drawersText, menuDrawersText, nextCollectDateTimeText, subscribedContAdFreeTimeText;
    public Template GiftDrawer;

    [NotSerialized] public bool isPopupAutoOpened;

    static PrimaryAdsManager Ads => Game.adsManager;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void OpenGiftChest()
    {
        if (!Game.isShopUnlocked)
            return;
        isPopupAutoOpened = false;
        AudioManager2.UiCommonClick();
        MenuManagerUi.instance!.CloseMenu();
        if (!rewardsContainerTransform.Children.Any())
            foreach (WatchAdRewardElement reward in WatchAdRewardElement.All)
                GiftDrawer.Copy<WatchAdRewardElementUi>(rewardsContainerTransform).Init(reward);
        Theatre.instance!.Open(Ads.NextScene);
        Refresh();
    }

    public void ClosePanel()
    {
        AudioManager2.UiCommonClick();
        Theatre.instance!.Close();
    }

    protected override void OnFrame()
    {
        if (menuDrawersText.gameObject.isActive)
        {
            Ads.Refresh();
            menuDrawersText.text = !Game.isShopUnlocked ? ""
                : Ads.IsAdCanBeWatchedForChest() ? Ads.DrawersText
                : GlobalGameManager.Countdown(Ads.GetNextAdCanBeWatchedTimeForChest());
        }
        if (Theatre.instance!.IsChestShown)
            Refresh();
    }

    void Refresh()
    {
        Ads.Refresh();
        int index = 0;
        foreach (GameObject drawer in rewardsContainerTransform.Children)
            drawer.Get<WatchAdRewardElementUi>()!.UpdateState(index++ - Ads.numberOfAdsWatchedTodayForChest);
        drawersText.text = Ads.DrawersText;
        watchButtonGo.gameObject.SetActive(Ads.IsAdCanBeWatchedForChest() && !Ads.isRemoveAdsPurchased);
        watchButtonWithoutAdsGo.gameObject.SetActive(Ads.IsAdCanBeWatchedForChest() && Ads.isRemoveAdsPurchased);
        notSubscribedContGo.SetActive(Ads.IsAdCanBeWatchedForChest() && !Ads.isRemoveAdsPurchased);
        subscribedContGo.SetActive(Ads.isRemoveAdsPurchased);
        subscribedContAdFreeTimeText.text = $"{Texts.Get("UI/WITHOUT_SCENES_LEFT")} {CountdownInDays(Ads.GetAdFreeRemainingTime())}";
        nextCollectDateTimeText.text = Ads.IsAdCanBeWatchedForChest() ? ""
            : $"{Texts.Get("UI/GIFT_CHEST_DONE")}\n{GlobalGameManager.Countdown(Ads.GetNextAdCanBeWatchedTimeForChest())}";
    }

    /// <summary>Includes the days if there are at least two.</summary>
    static string CountdownInDays(TimeSpan remaining) =>
        remaining.Days >= 2 ? $"{remaining:dd\\:hh\\:mm\\:ss}" : GlobalGameManager.Countdown(remaining);

    // ---- Opening a drawer ----

    /// <summary>False if the next drawer contains an item and the bag is full.</summary>
    static bool CanOpenNextDrawer()
    {
        if (!Ads.IsAdCanBeWatchedForChest())
            return false;
        if (!WatchAdRewardElement.All[Ads.numberOfAdsWatchedTodayForChest].IsItem || Bag.GetEmptySpaceCount() > 0)
            return true;
        Gui.ShowOverlayInfoWithBg(Texts.Get("UI/Not enough space in inventory."));
        return false;
    }

    public void WatchButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (!CanOpenNextDrawer())
            return;
        AnalyticsManager.CustomEvent("WatchAdForChest");
        AnalyticsManager.CustomEvent("WatchAdV2", ("isPopupAutoOpened", isPopupAutoOpened));
        AnalyticsManager.CustomEvent("WatchAnyAdClick");
        Theatre.instance!.Show(() => OpenDrawer(isWatched: true));
    }

    public void WatchWithoutAdsButtonClick()
    {
        if (CanOpenNextDrawer())
            OpenDrawer(isWatched: false);
    }

    static void OpenDrawer(bool isWatched)
    {
        WatchAdRewardElement.All[Ads.numberOfAdsWatchedTodayForChest].Give();
        Ads.CountForChest(isWatched);
        Theatre.instance!.SelectScene(Ads.NextScene);
        SaveManager.SavePell2();
    }

    public void RemoveAdsButton_Click() => IAPManager.instance!.Buy(new(IAPManager.KeyRemoveAds));
}

/// <summary>A drawer with a picture of its content.</summary>
public class WatchAdRewardElementUi : Component
{
    public Picture image;
    public Text amountText;
    public Shade rarityGlow, nextGlow, collectedGo;

    public void Init(WatchAdRewardElement reward)
    {
        image.sprite = reward.Image;
        amountText.text = reward.Type == WatchAdRewardElement.WatchAdRewardElementType.Equipment ? "?"   // any gear of this rarity
            : reward.Type != WatchAdRewardElement.WatchAdRewardElementType.Gold && reward.Amount > 1 ? Texts.Amount(reward.Amount) : "";
        rarityGlow.gameObject.SetActive(reward.Type == WatchAdRewardElement.WatchAdRewardElementType.Equipment);
        if (reward.Type == WatchAdRewardElement.WatchAdRewardElementType.Equipment)
            rarityGlow.tint = Colour.Parse(Item.rarityColors[reward.Rarity]).WithAlpha(0.5f);
    }

    /// <param name="offset">Position relative to the next drawer; negative if the drawer is empty.</param>
    public void UpdateState(int offset)
    {
        collectedGo.gameObject.SetActive(offset < 0);
        nextGlow.gameObject.SetActive(offset == 0);
    }
}
