namespace Pell2;

/// <summary>Icon next to the menu button for a deal in the shop. It updates all deals twice a second and never opens anything by itself.</summary>
public class DealIcon : Component
{
    const float SecondsBetweenLooks = 0.5f;
    static readonly TimeSpan restAfterLook = TimeSpan.FromMinutes(5);

    public GameObject dealIconGo;
    public Text dealIconCountdownText;

    double lastLook;
    int looks;
    DateTime lastLookedAt;

    static DealsManager Deals => Game.dealsManager;

    protected override void OnFrame()
    {
        if (GameTime.unscaledNow - lastLook < SecondsBetweenLooks)
            return;
        lastLook = GameTime.unscaledNow;
        Deals.HandleDealsStatus(mayBegin: false);

        IAPDealElement? shown = Game.isShopUnlocked && !TutorialManager.IsTutorialScene() && !CombatManagerUi.IsInCombat() ? FindUrgent() : null;
        dealIconGo.SetActive(shown != null);
        if (shown != null)
            dealIconCountdownText.text = GlobalGameManager.Countdown(shown.EndsAt - Clock.LocalNow);
        bool isMenuLeft = dealIconGo.parent!.GetInParents<Widget>()!.anchorMin.X == 0;
        Widget place = dealIconGo.Get<Widget>()!;
        place.position = place.position with { X = isMenuLeft ? Math.Abs(place.position.X) : -Math.Abs(place.position.X) };
    }

    /// <summary>
    /// Starter packs are always shown, because they come only once. Other deals are shown until the player has clicked the icon twice.
    /// </summary>
    IAPDealElement? FindUrgent()
    {
        foreach (DealFamily family in (DealFamily[])[DealFamily.Starter, DealFamily.SecondStarter])
            if (Deals.elements.Find(deal => deal.family == family && deal.IsActive) is { } pack)
                return pack;
        return looks == 0 || looks == 1 && lastLookedAt + restAfterLook < Clock.LocalNow
            ? Deals.GetActiveElements().MinBy(deal => deal.EndsAt) : null;
    }

    public void IconClick()
    {
        (looks, lastLookedAt) = (looks + 1, Clock.LocalNow);
        AnalyticsManager.CustomEvent("DealIconClick");
        IapPanelManagerUi.instance!.OpenIapPanelV2();
    }
}
