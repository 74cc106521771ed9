namespace Pell2;

/// <summary>Opens a deal or the gift chest after a level change, if the configuration allows it (off by default). Never after a purchase.</summary>
public class ShopAutoPopups : Component
{
    const int MaxDeals = 2;
    static readonly TimeSpan timeBetweenDeals = TimeSpan.FromMinutes(10), timeUntilSameDeal = TimeSpan.FromHours(23);

    int dealsShown;
    DateTime lastDealShownAt;
    bool isChestShown;

    static OnlineServicesManager Configuration => OnlineServicesManager.instance;
    static DateTime Now => Clock.LocalNow;

    static bool CanAdvertise(int minLevel) => Game.isShopUnlocked && Party.player1.level >= minLevel && Game.allTimeGemAmount <= 0
        && !Game.dealsManager.IsBoughtAnythingEver && !CombatManagerUi.IsInCombat();

    protected override void OnFirstFrame()
    {
        GameEvents.Raised += OnGameEvent;
        SchedulePopups();
    }

    void OnGameEvent(GameEvent gameEvent)
    {
        if (gameEvent is Arrived)
            SchedulePopups();
    }

    void SchedulePopups()
    {
        CallLater(ShowDeal, 1);
        CallLater(ShowChest, 1.3f);
    }

    void ShowDeal()
    {
        if (!CanAdvertise(minLevel: 3) || TutorialManager.IsTutorialScene() || dealsShown >= MaxDeals || lastDealShownAt + timeBetweenDeals > Now)
            return;
        IAPDealElement? deal = Game.dealsManager.GetActiveElements()
            .Where(deal => IsPopupEnabled(deal.family) && deal.lastPopupTime + timeUntilSameDeal < Now).MinBy(deal => deal.lastPopupTime);
        if (deal == null)
            return;
        (deal.lastPopupTime, lastDealShownAt, dealsShown) = (Now, Now, dealsShown + 1);
        AnalyticsManager.CustomEvent("DealAutoPopup", ("dealId", deal.id));
        DealPage.instance!.OpenDetailsPage(deal, isAutoOpened: true);
    }

    static bool IsPopupEnabled(DealFamily family) => family switch
    {
        DealFamily.Starter or DealFamily.SecondStarter => Configuration.dealsPopupAtStart is 2 or 3,
        DealFamily.Adventure                           => Configuration.dealsPopupAtStart is 3 or 4,
        _                                              => false,
    };

    void ShowChest()
    {
        const int DaysAfterFirstStart = 2, DaysAfterLastClip = 3;
        if (isChestShown || Configuration.adsPopupAtStart is 0 or 1 || !CanAdvertise(minLevel: 2)
            || Game.firstGameStart.AddDays(DaysAfterFirstStart) > Now || Game.adsManager.lastAdWatchDateTimeForChest.AddDays(DaysAfterLastClip) > Now)
            return;
        if (DealPage.instance!.IsOpen)
        {
            CallLater(ShowChest, 1);
            return;
        }
        isChestShown = true;
        AnalyticsManager.CustomEvent("AdsAutoPopup");
        WatchAdRewardManager.instance!.OpenGiftChest();
        WatchAdRewardManager.instance!.isPopupAutoOpened = true;
    }
}
