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
    (Action reward, string diaryEvent)? promised;
    int secondsLeft;

    static GameManager Road => GameManager.instance!;

    /// <param name="whenSeen">Gives the reward, after the return to the fight.</param>
    public void ShowAd(Action whenSeen, string diaryEvent)
    {
        if (promised != null)
            return;
        (promised, secondsLeft) = ((whenSeen, diaryEvent), SceneSeconds);
        Road.landscapes.Change(() =>
        {
            gameGO.SetActive(false);
            clipPanelGO.Appear();
            Road.MoveCameraTo(clipStage);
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
        if (promised is not var (reward, diaryEvent))
            return;
        promised = null;
        CancelCalls();
        AudioManager.Click();
        Road.landscapes.Change(() =>
        {
            clipStage.End();
            clipPanelGO.Vanish();
            gameGO.SetActive(true);
            Road.InstantMoveToLevel();
            if (!hasSeenAll)
                return;
            reward();
            Pell2.AnalyticsManager.CustomEvent(diaryEvent);
        });
    }
}
