namespace MinigameClicker;

/// <summary>One sentence, or a question. The last one that was opened stays, whatever is closing just then.</summary>
public class Popups : Component
{
    public Fader commonAlertPopup, questionPopupGO;
    public Picture commonAlertPopupImage;
    public Text commonAlertPopupText, questionPopupText;
    public Button questionPopupYesButton, questionPopupNoButton;

    Action whenYes = () => { };

    /// <param name="picture">Of what the player has got, if it's about that.</param>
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

    /// <summary>Both answers are terms, such as "UI/Back".</summary>
    public void Ask(string question, string yes, Action act, string no = "UI/Back")
    {
        AudioManager.WindowAppear();
        (questionPopupText.text, questionPopupYesButton.term, questionPopupNoButton.term, whenYes) = (question, yes, no, act);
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

    /// <summary>With the way to the shop, if that is open yet.</summary>
    public void ShowDontHaveEnooughGemPopup()
    {
        string message = Texts.Get("Minigame/NO_GEMS");
        if (GameManager.instance!.featuresUnlockManager.IsUnlocked(RoadMenu.GemShop))
            Ask(message, "Minigame/GET_GEMS", () => MenuUi.instance!.Open(RoadMenu.GemShop));
        else
            OpenCommonAlertPopup(message);
    }

    public void OpenExitGamePopup() =>
        Ask(Texts.Get("Minigame/BACK_ASK"), "Minigame/BACK_YES", GameManager.instance!.BackToVarnholt_Click, no: "Minigame/BACK_NO");
}
