namespace Pell2;

/// <summary>Shows all messages of the last fight, newest first.</summary>
public class CombatLogUi : Component
{
    public Text combatLogFullText;

    public void CombatLogOpen_Click()
    {
        combatLogFullText.text = CombatLog.lastCombatFullMessage.Count == 0 ? Texts.Get("UI/COMBAT_LOG_DESC")
            : string.Join('\n', CombatLog.lastCombatFullMessage);
        Get<Fader>()!.Appear();
    }

    public void CopyCombatLogToCliboard()
    {
        AudioManager2.UiCommonClick();
        if (CombatLog.lastCombatFullMessage.Count == 0)
            FloatingTextManager.Say("UI/COMBAT_LOG_DESC", 3);
        else if (Device.ShareText(string.Join('\n', CombatLog.lastCombatFullMessage.Select(TextLayout.WithoutMarkup))))
            FloatingTextManager.Say("UI/FIGHT_LOG_COPIED");
    }

    public void CombatLogClose_Click()
    {
        AudioManager2.UiCommonClick();
        Get<Fader>()!.Vanish();
    }
}
