namespace MinigameClicker;

/// <summary>
/// Where others would show advertisements, geese cross a line. Whoever stays for the whole scene gets what it was promised for; whoever
/// leaves finds everything as it was.
/// </summary>
public class PrimaryAdsManagerForMingame : Component
{
    public enum WATCH_TYPE { None, Offline }

    const int SceneSeconds = 30;

    public ClipStage clipStage;
    public GameObject gameGO;
    public Fader clipPanelGO;
    public Text clipSecondsText;
    public OfflineReward offlineReward;

    WATCH_TYPE watchType;
    int secondsLeft;

    static GameManager Road => GameManager.instance!;

    public void ShowAdForOffline() => ShowAd(WATCH_TYPE.Offline);

    void ShowAd(WATCH_TYPE type)
    {
        if (watchType != WATCH_TYPE.None)
            return;
        (watchType, secondsLeft) = (type, SceneSeconds);
        Road.landscapes.Change(() =>
        {
            gameGO.SetActive(false);
            clipPanelGO.Appear();
            Road.StandBefore(clipStage);
            clipStage.Begin();
            CallRepeatedly(Count, 0, 1);
        });
    }

    void Count()
    {
        clipSecondsText.text = $"{secondsLeft}";
        if (secondsLeft-- <= 0)
            Close(hasSeenAll: true);
    }

    public void LeaveScene_Click() => Close(hasSeenAll: false);

    void Close(bool hasSeenAll)
    {
        if (watchType == WATCH_TYPE.None)
            return;
        WATCH_TYPE seen = hasSeenAll ? watchType : WATCH_TYPE.None;
        watchType = WATCH_TYPE.None;
        CancelCalls();
        AudioManager.Click();
        Road.landscapes.Change(() =>
        {
            clipStage.End();
            clipPanelGO.Vanish();
            gameGO.SetActive(true);
            Road.ArriveAtLevel();
            if (seen == WATCH_TYPE.Offline)
                offlineReward.CollectDoubleOfflineRewardGold();
        });
    }
}
