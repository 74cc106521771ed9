namespace Pell2;

/// <summary>Asks before something that can't be taken back. Escape says no.</summary>
public class Question : Component
{
    public Fader questionGo;
    public Text questionText;
    public Button questionYesButton, questionNoButton, questionOtherButton;
    public GameObject questionOtherRow;

    Action whenYes = () => { }, whenOther = () => { };
    Action? whenNo;

    /// <summary>Both are terms, such as "UI/Give up". The question may have places for values.</summary>
    public static Question Ask(string question, string yes, Action act, params object[] values)
    {
        Question box = World.FindFirst<Question>()!;   // a running game that waits behind the scene has one, too
        AudioManager2.InfoPopupOpen();
        (box.questionText.text, box.questionYesButton.term, box.whenYes, box.whenNo) = (Texts.Get(question, values), yes, act, null);
        box.questionNoButton.term = "UI/Back";
        box.questionOtherRow.SetActive(false);
        box.questionGo.Appear();
        return box;
    }

    /// <summary>For questions that deserve a better answer than "Back".</summary>
    public void OrElse(string no, Action? act = null) => (questionNoButton.term, whenNo) = (no, act);

    /// <summary>A third answer, above the others.</summary>
    public void Or(string other, Action act)
    {
        (questionOtherButton.term, whenOther) = (other, act);
        questionOtherRow.SetActive(true);
    }

    /// <summary>The answer no longer matters.</summary>
    public static void TakeBack() => World.FindFirst<Question>()?.questionGo.Vanish();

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
