namespace Pell2;

/// <summary>Icon next to the menu button for a deal in the shop. It updates all deals twice a second and never opens anything by itself.</summary>
public class DealIcon : Component
{
    const float SecondsBetweenUpdates = 0.5f;
    static readonly TimeSpan pauseAfterClick = TimeSpan.FromMinutes(5);

    public GameObject dealIconGo;
    public Text dealIconCountdownText;

    double lastUpdate;
    int clickCount;
    DateTime lastClickedAt;

    static DealsManager Deals => Game.dealsManager;

    protected override void OnFrame()
    {
        if (GameTime.unscaledNow - lastUpdate < SecondsBetweenUpdates)
            return;
        lastUpdate = GameTime.unscaledNow;
        Deals.HandleDealsStatus(mayBegin: false);

        IAPDealElement? shownDeal = Game.isShopUnlocked && !TutorialManager.IsTutorialScene() && !CombatManagerUi.IsInCombat()
            ? FindShownDeal() : null;
        dealIconGo.SetActive(shownDeal != null);
        if (shownDeal != null)
            dealIconCountdownText.text = GlobalGameManager.Countdown(shownDeal.EndsAt - Clock.LocalNow);
        bool isMenuLeft = dealIconGo.parent!.GetInParents<Widget>()!.anchorMin.X == 0;
        Widget iconWidget = dealIconGo.Get<Widget>()!;
        iconWidget.position = iconWidget.position with { X = isMenuLeft ? Math.Abs(iconWidget.position.X) : -Math.Abs(iconWidget.position.X) };
    }

    /// <summary>
    /// Starter packs are always shown, because they come only once. Other deals are shown until the player has clicked the icon twice.
    /// </summary>
    IAPDealElement? FindShownDeal()
    {
        foreach (DealFamily family in (DealFamily[])[DealFamily.Starter, DealFamily.SecondStarter])
            if (Deals.elements.Find(deal => deal.family == family && deal.IsActive) is { } pack)
                return pack;
        return clickCount == 0 || clickCount == 1 && lastClickedAt + pauseAfterClick < Clock.LocalNow
            ? Deals.GetActiveElements().MinBy(deal => deal.EndsAt) : null;
    }

    public void IconClick()
    {
        (clickCount, lastClickedAt) = (clickCount + 1, Clock.LocalNow);
        AnalyticsManager.CustomEvent("DealIconClick");
        IapPanelManagerUi.instance!.OpenIapPanelV2();
    }
}
