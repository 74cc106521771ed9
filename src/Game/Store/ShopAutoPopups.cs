namespace Pell2;

/// <summary>Opens a deal or the gift chest after a level change, if the configuration allows it (off by default). Never after a purchase.</summary>
public class ShopAutoPopups : Component
{
    const int MostDeals = 2;
    static readonly TimeSpan betweenDeals = TimeSpan.FromMinutes(10), untilSameDeal = TimeSpan.FromHours(23);

    int dealsShown;
    DateTime lastDealShownAt;
    bool isChestShown;

    static OnlineServicesManager Configuration => OnlineServicesManager.instance;
    static DateTime Now => Clock.LocalNow;

    static bool IsWelcome(int level) => Game.isShopUnlocked && Party.player1.level >= level && Game.allTimeGemAmount <= 0
        && !Game.dealsManager.IsBoughtAnythingEver && !CombatManagerUi.IsInCombat();

    protected override void OnFirstFrame()
    {
        GameEvents.Raised += Hear;
        Invite();
    }

    void Hear(GameEvent gameEvent)
    {
        if (gameEvent is Arrived)
            Invite();
    }

    void Invite()
    {
        CallLater(ShowDeal, 1);
        CallLater(ShowChest, 1.3f);
    }

    void ShowDeal()
    {
        if (!IsWelcome(level: 3) || TutorialManager.IsTutorialScene() || dealsShown >= MostDeals || lastDealShownAt + betweenDeals > Now)
            return;
        IAPDealElement? deal = Game.dealsManager.GetActiveElements()
            .Where(deal => IsWanted(deal.family) && deal.lastPopupTime + untilSameDeal < Now).MinBy(deal => deal.lastPopupTime);
        if (deal == null)
            return;
        (deal.lastPopupTime, lastDealShownAt, dealsShown) = (Now, Now, dealsShown + 1);
        AnalyticsManager.CustomEvent("DealAutoPopup", ("dealId", deal.id));
        DealPage.instance!.OpenDetailsPage(deal);
    }

    static bool IsWanted(DealFamily family) => family switch
    {
        DealFamily.Starter or DealFamily.SecondStarter => Configuration.dealsPopupAtStart is 2 or 3,
        DealFamily.Adventure                           => Configuration.dealsPopupAtStart is 3 or 4,
        _                                              => false,
    };

    void ShowChest()
    {
        const int DaysAtFirst = 2, DaysAfterScene = 3;
        if (isChestShown || Configuration.adsPopupAtStart is 0 or 1 || !IsWelcome(level: 2)
            || Game.firstGameStart.AddDays(DaysAtFirst) > Now || Game.adsManager.lastAdWatchDateTimeForChest.AddDays(DaysAfterScene) > Now)
            return;
        if (DealPage.instance!.IsOpen)
        {
            CallLater(ShowChest, 1);
            return;
        }
        isChestShown = true;
        AnalyticsManager.CustomEvent("AdsAutoPopup");
        WatchAdRewardManager.instance!.OpenGiftChest();
    }
}
