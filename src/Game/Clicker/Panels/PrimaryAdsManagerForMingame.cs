namespace MinigameClicker;

/// <summary>
/// Where others would show advertisements, geese cross a line. Whoever stays for the whole scene gets what it was promised for; whoever
/// leaves finds everything as it was.
/// </summary>
public class PrimaryAdsManagerForMingame : Component
{
    const int SceneSeconds = 30;

    public ClipStage clipStage;
    public GameObject gameGO;
    public Fader clipPanelGO;
    public Text clipSecondsText;

    /// <summary>What a running scene brings, and what the diary says about whoever stays to its end.</summary>
    (Action reward, string diaryEvent)? promised;
    int secondsLeft;

    static GameManager Road => GameManager.instance!;

    /// <param name="whenSeen">What it was promised for, once the player is back on the road.</param>
    public void ShowAd(Action whenSeen, string diaryEvent)
    {
        if (promised != null)
            return;
        (promised, secondsLeft) = ((whenSeen, diaryEvent), SceneSeconds);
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
