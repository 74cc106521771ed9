namespace Pell2;

/// <summary>Asks before something that can't be taken back. Escape says no.</summary>
public class Question : Component
{
    static Question? instance;

    public Fader questionGo;
    public Text questionText;
    public Button questionYesButton;

    Action whenYes = () => { };

    protected override void OnCreated() => SingleInstance.FirstWins(this, ref instance);

    /// <summary>Both are terms, such as "UI/Give up". The question may have places for values.</summary>
    public static void Ask(string question, string yes, Action act, params object[] values)
    {
        Question box = instance!;
        AudioManager2.InfoPopupOpen();
        (box.questionText.text, box.questionYesButton.term, box.whenYes) = (Texts.Get(question, values), yes, act);
        box.questionGo.Appear();
    }

    public void QuestionYes_Click()
    {
        AudioManager2.UiCommonClick3();
        questionGo.Vanish();
        whenYes();
    }

    public void QuestionNo_Click()
    {
        AudioManager2.InfoPopupClose();
        questionGo.Vanish();
    }
}
