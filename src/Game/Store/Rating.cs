namespace Pell2;

/// <summary>Asks the player for a rating. No web page opens and nothing is sent.</summary>
public static class RatePanel
{
    public static void Open(bool isAutoPopup)
    {
        AudioManager2.UiBookOpen1();
        AnalyticsManager.CustomEvent(isAutoPopup ? "RateV2InGameOpenRatePanelAuto" : "RateV2InGameOpenRatePanel");
        ConfirmDialog.Ask("UI/RATE_GAME", "UI/RATE_GAME_YES", () => Rate(isAutoPopup))
            .OrElse("UI/RATE_GAME_NO",
                () => AnalyticsManager.CustomEvent(isAutoPopup ? "RateV2InGameNoThanksButtonAuto" : "RateV2InGameNoThanksButton"));
    }

    static void Rate(bool isAutoPopup)
    {
        AnalyticsManager.CustomEvent(isAutoPopup ? "RateV2InGameRateButtonClickAuto" : "RateV2InGameRateButtonClick");
        SaveFileProfiles profiles = SaveManager.GetSaveProfiles();
        profiles.isRated = true;
        SaveManager.SetSaveProfiles(profiles);
        Gui.ShowOverlayInfoWithBg(Texts.Get("UI/RATE_GAME_THANKS"));
    }
}

/// <summary>Asks for a rating when the party passes: five times at most, with days in between, and never again after a positive answer.</summary>
public class RateGameTrigger : Component
{
    const int MaxRequests = 5, DaysBetweenRequests = 3;

    protected override void OnTriggerEnter(GameObject other)
    {
        SaveFileProfiles profiles = SaveManager.GetSaveProfiles();
        if (other.tag != "Player" || profiles.isRated || profiles.rateAskedCount >= MaxRequests
            || profiles.lastRateAskedAt.AddDays(DaysBetweenRequests) >= Clock.LocalNow)
            return;
        (profiles.lastRateAskedAt, profiles.rateAskedCount) = (Clock.LocalNow, profiles.rateAskedCount + 1);
        SaveManager.SetSaveProfiles(profiles);
        RatePanel.Open(isAutoPopup: true);
    }
}

/// <summary>A statue that asks for a rating when clicked, from any distance.</summary>
public class RateGameStatueClick : Component, ITapRange
{
    public float TapRange => float.PositiveInfinity;

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRange(this))
            RatePanel.Open(isAutoPopup: false);
    }
}
