namespace Pell2;

/// <summary>All that happened in the last fight, newest first: why somebody fell can be read afterwards, too.</summary>
public class CombatLogUi : Component
{
    public Text combatLogFullText;

    public void CombatLogOpen_Click()
    {
        combatLogFullText.text = CombatLog.lastCombatFullMessage.Count == 0 ? Texts.Get("UI/COMBAT_LOG_DESC")
            : string.Join('\n', CombatLog.lastCombatFullMessage);
        Get<Fader>()!.Appear();
    }

    /// <summary>For whoever wants to show somebody what happened.</summary>
    public void CopyCombatLogToCliboard()
    {
        AudioManager2.UiCommonClick();
        if (CombatLog.lastCombatFullMessage.Count == 0)
            FloatingTextManager.Say("UI/COMBAT_LOG_DESC", 3);
        else if (Device.ShareText(string.Join('\n', CombatLog.lastCombatFullMessage.Select(TextLayout.WithoutMarks))))
            FloatingTextManager.Say("UI/FIGHT_LOG_COPIED");
    }

    public void CombatLogClose_Click()
    {
        AudioManager2.UiCommonClick();
        Get<Fader>()!.Vanish();
    }
}
