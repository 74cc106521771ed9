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
    Func<bool>? isObsolete;

    /// <summary>Question and answer are terms, such as "UI/Give up". The values fill the placeholders of the question.</summary>
    public static ConfirmDialog Ask(string question, string yes, Action action, params object[] values)
    {
        ConfirmDialog dialog = World.FindFirst<ConfirmDialog>()!;   // a running game that is hidden behind this scene has one, too
        AudioManager2.InfoPopupOpen();
        (dialog.questionText.text, dialog.questionYesButton.term) = (Texts.Get(question, values), yes);
        (dialog.whenYes, dialog.whenNo, dialog.isObsolete) = (action, null, null);
        dialog.questionNoButton.term = "UI/Back";
        dialog.questionOtherRow.SetActive(false);
        dialog.questionGo.Appear();
        return dialog;
    }

    /// <summary>Replaces the default answer "Back".</summary>
    public void OrElse(string no, Action? action = null) => (questionNoButton.term, whenNo) = (no, action);

    /// <summary>Adds a third answer above the others.</summary>
    public void Or(string other, Action action)
    {
        (questionOtherButton.term, whenOther) = (other, action);
        questionOtherRow.SetActive(true);
    }

    /// <summary>For questions about an item in the bag: true once the item is gone. Checked after every change of the bag.</summary>
    public void Unless(Func<bool> isItemGone) => isObsolete = isItemGone;

    /// <summary>Closes the dialog without an answer.</summary>
    public static void Close() => World.FindFirst<ConfirmDialog>()?.questionGo.Vanish();

    public static void CloseIfObsolete()
    {
        if (World.FindFirst<ConfirmDialog>() is { questionGo.gameObject.isActive: true, isObsolete: { } isObsolete } && isObsolete())
            Close();
    }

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
