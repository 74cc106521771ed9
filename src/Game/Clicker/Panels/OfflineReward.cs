namespace MinigameClicker;

/// <summary>The companions go on while nobody looks on. Whoever comes back finds their gold.</summary>
public class OfflineReward : Component
{
    public Fader offlineRewardPopupGO, offlineFlyingTextGO;
    public Text offlineRewardText, offlineTimeText, offlineFlyingText;
    public Button doubleOfflineGoldButton;
    public PrimaryAdsManagerForMingame adsManager;

    /// <summary>Until somebody takes it. Whoever leaves before that finds it in the purse.</summary>
    public double currentLoginOfflineGold { get; private set; }

    static GameManager Road => GameManager.instance!;

    /// <summary>A clock that went back counts as no time at all.</summary>
    public void OpenOfflineRewardPopup(DateTime saveDateTime)
    {
        var away = TimeSpan.FromSeconds(Math.Max(0, (Clock.UtcNow - saveDateTime.ToUniversalTime()).TotalSeconds));
        double kills = GetKilledEnemiesWhileOffline(away.TotalSeconds);
        currentLoginOfflineGold += GetGoldForOfflineSeconds(away.TotalSeconds);   // some may still wait from the last time

        offlineTimeText.text = Texts.Get("Minigame/AWAY_X", (int)away.TotalHours, away.Minutes);
        offlineRewardText.text = Texts.Get("Minigame/OFLLINE_REWARD", $"{kills}", GameManager.ToScientificString(currentLoginOfflineGold));
        doubleOfflineGoldButton.isPressable = currentLoginOfflineGold > 0;
        AudioManager.WindowAppear();
        offlineRewardPopupGO.Appear();
    }

    static double GetKilledEnemiesWhileOffline(double offlineSeconds) => RoadRules.KillsWhileAway(
        offlineSeconds, Road.GetEnemyMaxHealth(), Road.GetDps(), Road.GetCurrentEnemySpawnLocation().enemyType);

    public static double GetGoldForOfflineSeconds(double seconds) => Road.GetGoldForEnemy(Road.currentLevel) * GetKilledEnemiesWhileOffline(seconds);

    public void CollectOfflineRewardGold() => Collect(times: 1);

    /// <summary>Nothing is paid yet, and who leaves before the end can still take it once.</summary>
    public void ClickOnDoubleOfflineGoldButton()
    {
        AudioManager.Click();
        Pell2.AnalyticsManager.CustomEvent("MinigameDoubleOfflineGold");
        adsManager.ShowAd(CollectDoubleOfflineRewardGold, "WatchAnyAdFinishedMinigameOffline");
    }

    public void CollectDoubleOfflineRewardGold() => Collect(times: 2);

    /// <summary>Once, however fast one taps while the popup fades.</summary>
    void Collect(int times)
    {
        double gold = currentLoginOfflineGold * times;
        currentLoginOfflineGold = 0;
        AudioManager.Click();
        offlineRewardPopupGO.Vanish();
        if (gold == 0)
            return;
        Road.EarnGold(gold, isOffline: true);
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
