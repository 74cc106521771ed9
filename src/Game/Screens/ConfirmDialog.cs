namespace Pell2;

/// <summary>Confirmation dialog for actions that can't be undone. Escape means no.</summary>
public class ConfirmDialog : Component
{
    public Fader questionGo;
    public Text questionText;
    public Button questionYesButton, questionNoButton, questionOtherButton;
    public GameObject questionOtherRow;

    Action whenYes = () => { }, whenOther = () => { };
    Action? whenNo;

    /// <summary>Question and answer are terms, such as "UI/Give up". The values fill the placeholders of the question.</summary>
    public static ConfirmDialog Ask(string question, string yes, Action act, params object[] values)
    {
        ConfirmDialog box = World.FindFirst<ConfirmDialog>()!;   // a running game that is hidden behind this scene has one, too
        AudioManager2.InfoPopupOpen();
        (box.questionText.text, box.questionYesButton.term, box.whenYes, box.whenNo) = (Texts.Get(question, values), yes, act, null);
        box.questionNoButton.term = "UI/Back";
        box.questionOtherRow.SetActive(false);
        box.questionGo.Appear();
        return box;
    }

    /// <summary>Replaces the default answer "Back".</summary>
    public void OrElse(string no, Action? act = null) => (questionNoButton.term, whenNo) = (no, act);

    /// <summary>Adds a third answer above the others.</summary>
    public void Or(string other, Action act)
    {
        (questionOtherButton.term, whenOther) = (other, act);
        questionOtherRow.SetActive(true);
    }

    /// <summary>Closes the dialog without an answer.</summary>
    public static void Close() => World.FindFirst<ConfirmDialog>()?.questionGo.Vanish();

    public void QuestionYes_Click()
    {
        AudioManager2.UiCommonClick3();
        questionGo.Vanish();
        whenYes();
    }

    public void QuestionOther_Click()
    {
        AudioManager2.UiCommonClick3();
        questionGo.Vanish();
        whenOther();
    }

    public void QuestionNo_Click()
    {
        AudioManager2.InfoPopupClose();
        questionGo.Vanish();
        whenNo?.Invoke();
    }
}
