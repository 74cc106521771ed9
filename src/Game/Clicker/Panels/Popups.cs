namespace MinigameClicker;

/// <summary>One sentence, or the question whether to leave. The last one that was opened stays, whatever is closing just then.</summary>
public class Popups : Component
{
    public Fader commonAlertPopup, exitGamePopupGO;
    public Text commonAlertPopupText;

    public void OpenCommonAlertPopup(string message)
    {
        AudioManager.WindowAppear();
        commonAlertPopupText.text = message;
        commonAlertPopup.Appear();
    }

    public void CloseCommonAlertPopup()
    {
        AudioManager.Click();
        commonAlertPopup.Vanish();
    }

    public void OpenExitGamePopup()
    {
        AudioManager.WindowAppear();
        exitGamePopupGO.Appear();
    }

    public void CloseExitGamePopup()
    {
        AudioManager.Click();
        exitGamePopupGO.Vanish();
    }
}
