namespace MinigameClicker;

/// <summary>Plays a short clip instead of an advertisement. The player gets the reward only for watching it to the end.</summary>
public class PrimaryAdsManagerForMingame : Component
{
    const int SceneSeconds = 30;

    public ClipStage clipStage;
    public GameObject gameGO;
    public Fader clipPanelGO;
    public Text clipSecondsText;

    /// <summary>Reward of the running clip, and the diary event to log when it was watched to the end.</summary>
    (Action reward, string diaryEvent)? pendingReward;
    int secondsLeft;

    /// <param name="whenWatched">Gives the reward, after the return to the fight.</param>
    public void ShowAd(Action whenWatched, string diaryEvent)
    {
        if (pendingReward != null)
            return;
        (pendingReward, secondsLeft) = ((whenWatched, diaryEvent), SceneSeconds);
        Clicker.landscapes.Change(() =>
        {
            gameGO.SetActive(false);
            clipPanelGO.Appear();
            Clicker.MoveCameraTo(clipStage);
            clipStage.Begin();
            CallRepeatedly(CountDown, 0, 1);
        });
    }

    void CountDown()
    {
        clipSecondsText.text = $"{secondsLeft}";
        if (secondsLeft-- <= 0)
            Close(wasWatchedToEnd: true);
    }

    public void LeaveScene_Click() => Close(wasWatchedToEnd: false);

    void Close(bool wasWatchedToEnd)
    {
        if (pendingReward is not var (reward, diaryEvent))
            return;
        pendingReward = null;
        CancelCalls();
        AudioManager.Click();
        Clicker.landscapes.Change(() =>
        {
            clipStage.End();
            clipPanelGO.Vanish();
            gameGO.SetActive(true);
            Clicker.InstantMoveToLevel();
            if (!wasWatchedToEnd)
                return;
            reward();
            Pell2.AnalyticsManager.CustomEvent(diaryEvent);
        });
    }
}
