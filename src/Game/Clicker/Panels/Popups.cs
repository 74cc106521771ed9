namespace MinigameClicker;

/// <summary>Popups for messages and questions. A popup that opens while the last one fades out stays open.</summary>
public class Popups : Component
{
    public Fader commonAlertPopup, questionPopupGO;
    public Picture commonAlertPopupImage;
    public Text commonAlertPopupText, questionPopupText;
    public Button questionPopupYesButton, questionPopupNoButton;

    Action whenYes = () => { };

    /// <param name="picture">Shown with the message, for example the item received.</param>
    public void OpenCommonAlertPopup(string message, string picture = "")
    {
        AudioManager.WindowAppear();
        (commonAlertPopupText.text, commonAlertPopupImage.sprite) = (message, picture);
        commonAlertPopupImage.gameObject.SetActive(picture != "");
        commonAlertPopup.Appear();
    }

    public void CloseCommonAlertPopup()
    {
        AudioManager.Click();
        commonAlertPopup.Vanish();
    }

    /// <summary>The answers are text keys, such as "UI/Back".</summary>
    public void Ask(string question, string yes, Action action, string no = "UI/Back")
    {
        AudioManager.WindowAppear();
        (questionPopupText.text, questionPopupYesButton.term, questionPopupNoButton.term, whenYes) = (question, yes, no, action);
        questionPopupGO.Appear();
    }

    public void QuestionYes_Click()
    {
        CloseQuestion();
        whenYes();
    }

    public void CloseQuestion()
    {
        AudioManager.Click();
        questionPopupGO.Vanish();
    }

    /// <summary>Offers to open the shop if it is unlocked.</summary>
    public void ShowDontHaveEnooughGemPopup()
    {
        string message = Texts.Get("Minigame/NO_GEMS");
        if (Clicker.featuresUnlockManager.IsUnlocked(ClickerMenu.GemShop))
            Ask(message, "Minigame/GET_GEMS", () => MenuUi.instance!.Open(ClickerMenu.GemShop));
        else
            OpenCommonAlertPopup(message);
    }

    public void OpenExitGamePopup() =>
        Ask(Texts.Get("Minigame/BACK_ASK"), "Minigame/BACK_YES", Clicker.BackToVarnholt_Click, no: "Minigame/BACK_NO");
}
