namespace Pell2;

// Help panels: first steps for players who are stuck, and tips for fights.
public partial class GuiManager
{
    public Fader needHelpPanelGo, combatTipsPanelGo;

    public void OpenNeedHelpPanel()
    {
        AudioManager2.UiCommonClick();
        MenuManagerUi.instance!.CloseMenu();
        needHelpPanelGo.blocksPointer = true;
        needHelpPanelGo.Appear();
    }

    public void CloseNeedHelpPanel()
    {
        AudioManager2.UiCommonClick();
        needHelpPanelGo.Vanish();
    }

    public void OpenCombatTipsPanel_Click()
    {
        AudioManager2.UiCommonClick();
        combatTipsPanelGo.Appear();
    }

    public void CloseCombatTipsPanel_Click()
    {
        AudioManager2.UiCommonClick();
        combatTipsPanelGo.Vanish();
    }

    public void MapCompletionHelpButton_Click() =>
        ShowOverlayInfoWithBg($"{Texts.Get("UI/FEATURE_MAP_COMPLETION_DESC")}\n\n{Texts.Get("UI/FEATURE_MAP_COMPLETION_DESC2")}");
}
