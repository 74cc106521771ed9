namespace Pell2;

/// <summary>
/// Shows conversations between party members while the game is paused. Dialogs started by a trigger in the level are shown only once, those started
/// by a click every time.
/// </summary>
public class DialogsManagerUi : Component, IPressable
{
    const float FadeSeconds = 0.2f;

    public static DialogsManagerUi? instance;

    public Fader containerGo, dialogTextCg;
    public Picture portraitImage;
    public Text dialogText;
    public Button nextButtonGo, skipButtonGo, closeButtonGo;

    Dialog? currentDialog;
    int currentDialogRowIndex;

    bool IsLastRow => currentDialogRowIndex == currentDialog!.rows.Length - 1;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void OpenDialogPanel(int id, bool fromClick = false)
    {
        if (currentDialog != null || DialogsManager.GetDialogById(id) is not { } dialog || !fromClick && DialogsManager.triggeredDialogs.Contains(id))
            return;
        (currentDialog, currentDialogRowIndex) = (dialog, 0);
        if (DialogsManager.GetCharacter(dialog.rows[0]).sex == 0)
            AudioManager2.MaleThinking();
        else
            AudioManager2.FemaleThinking();
        AudioManager2.UiCommonClick2();
        containerGo.Appear(FadeSeconds);
        ShowRow();
    }

    void ShowRow()
    {
        DialogRow row = currentDialog!.rows[currentDialogRowIndex];
        Character speaker = DialogsManager.GetCharacter(row);
        dialogText.text = $"<color=#F2C27A><i>{Text.Escape(speaker.name)}:</i></color> {Texts.Get("Dialogs/" + row.id)}";
        portraitImage.sprite = "Portraits/" + speaker.avatarImage;
        nextButtonGo.gameObject.SetActive(!IsLastRow);
        skipButtonGo.gameObject.SetActive(!IsLastRow);
        closeButtonGo.gameObject.SetActive(IsLastRow);
        dialogTextCg.FadeTo(1, FadeSeconds).Unscaled();
    }

    /// <summary>Also called by a click beside the buttons. Clicks during the text animation are ignored.</summary>
    public void ShowNextRow()
    {
        if (currentDialog == null || Tween.IsMoving(dialogTextCg))
            return;
        if (IsLastRow)
        {
            CloseDialogPanelButton();
            return;
        }
        AudioManager2.UiCommonClick();
        dialogTextCg.FadeTo(0, FadeSeconds).Unscaled().Then(() =>
        {
            currentDialogRowIndex++;
            ShowRow();
        });
    }

    public void PointerClick(Vector2 point) => ShowNextRow();

    /// <summary>Also called when the player skips the dialog. Only now does it count as heard.</summary>
    public void CloseDialogPanelButton()
    {
        if (currentDialog is not { } dialog)
            return;
        currentDialog = null;
        Tween.StopAll(dialogTextCg);
        AudioManager2.UiCommonClick();
        containerGo.Vanish(FadeSeconds);
        DialogsManager.triggeredDialogs.Add(dialog.id);
        if (dialog.recipe != "" && !Game.learnedRecipes.Contains(dialog.recipe))
            Game.learnedRecipes.Add(dialog.recipe);
        GameEvents.Raise(new DialogHeard(dialog.id));
    }
}
