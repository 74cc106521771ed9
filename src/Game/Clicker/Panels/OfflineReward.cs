namespace MinigameClicker;

/// <summary>Gold that the companions earn while the player is away.</summary>
public class OfflineReward : Component
{
    public Fader offlineRewardPopupGO, offlineFlyingTextGO;
    public Text offlineRewardText, offlineTimeText, offlineFlyingText;
    public Button doubleOfflineGoldButton;
    public PrimaryAdsManagerForMingame adsManager;

    /// <summary>Gold to collect. If the player leaves without collecting it, it is saved with the rest of the gold.</summary>
    public double currentLoginOfflineGold { get; private set; }

    /// <summary>If the system clock was set back, the time away is 0.</summary>
    public void OpenOfflineRewardPopup(DateTime saveDateTime)
    {
        var timeAway = TimeSpan.FromSeconds(Math.Max(0, (Clock.UtcNow - saveDateTime.ToUniversalTime()).TotalSeconds));
        double kills = GetKilledEnemiesWhileOffline(timeAway.TotalSeconds);
        currentLoginOfflineGold += GetGoldForOfflineSeconds(timeAway.TotalSeconds);   // some may be left from the last time

        offlineTimeText.text = Texts.Get("Minigame/AWAY_X", (int)timeAway.TotalHours, timeAway.Minutes);
        offlineRewardText.text = Texts.Get("Minigame/OFLLINE_REWARD", $"{kills}", GameManager.ToScientificString(currentLoginOfflineGold));
        doubleOfflineGoldButton.isPressable = currentLoginOfflineGold > 0;
        AudioManager.WindowAppear();
        offlineRewardPopupGO.Appear();
    }

    static double GetKilledEnemiesWhileOffline(double offlineSeconds) => ClickerRules.KillsWhileAway(
        offlineSeconds, Clicker.GetEnemyMaxHealth(), Clicker.GetDps(), Clicker.GetCurrentEnemySpawnLocation().enemyType);

    public static double GetGoldForOfflineSeconds(double seconds) =>
        Clicker.GetGoldForEnemy(Clicker.currentLevel) * GetKilledEnemiesWhileOffline(seconds);

    public void CollectOfflineRewardGold() => Collect(times: 1);

    /// <summary>Pays nothing yet. If the player leaves the clip early, the normal amount can still be collected.</summary>
    public void ClickOnDoubleOfflineGoldButton()
    {
        AudioManager.Click();
        Pell2.AnalyticsManager.CustomEvent("MinigameDoubleOfflineGold");
        adsManager.ShowAd(CollectDoubleOfflineRewardGold, "WatchAnyAdFinishedMinigameOffline");
    }

    public void CollectDoubleOfflineRewardGold() => Collect(times: 2);

    /// <summary>Pays only once, even if the player taps again while the popup fades out.</summary>
    void Collect(int times)
    {
        double gold = currentLoginOfflineGold * times;
        currentLoginOfflineGold = 0;
        AudioManager.Click();
        offlineRewardPopupGO.Vanish();
        if (gold == 0)
            return;
        Clicker.EarnGold(gold, isOffline: true);
        ShowOfflineRewardFlyingText(gold);
    }

    void ShowOfflineRewardFlyingText(double gold)
    {
        const float Seconds = 3;
        offlineFlyingText.text = "+" + Texts.Get("Minigame/X_GOLD", GameManager.ToScientificString(gold));
        Tween.StopAll(offlineFlyingTextGO);
        offlineFlyingTextGO.alpha = 1;
        offlineFlyingTextGO.gameObject.SetActive(true);
        Widget text = offlineFlyingTextGO.Get<Widget>()!;
        text.position = new(0, 250);
        text.MoveYTo(900, Seconds).With(Ease.QuadIn);
        offlineFlyingTextGO.FadeTo(0, Seconds).With(Ease.QuadIn).Then(() => offlineFlyingTextGO.gameObject.SetActive(false));
    }
}
