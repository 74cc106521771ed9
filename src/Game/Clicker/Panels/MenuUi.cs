namespace MinigameClicker;

/// <summary>The menu at the foot of the screen. Another choice closes whatever lies over the fight.</summary>
public class MenuUi : Component
{
    public Button menuCompanionsButtonGO;
    public Fader gameSettingsPanelGO, statisticsPanelGO, companionSkillsOverlayGO;

    public void MenuSwitchToCompanions() => SwitchTo(null);
    public void MenuSwitchToSettings() => SwitchTo(gameSettingsPanelGO);

    void SwitchTo(Fader? panel)
    {
        AudioManager.Click();
        foreach (Fader other in (Fader[])[gameSettingsPanelGO, statisticsPanelGO, companionSkillsOverlayGO])
            if (other != panel && other.gameObject.isActive)
                other.Vanish();
        panel?.Appear();
    }

    /// <summary>Back to the companions, who are always there.</summary>
    public void CloseGameSettingsPanel()
    {
        Get<Selection>()!.Choose(menuCompanionsButtonGO);
        MenuSwitchToCompanions();
    }
}
