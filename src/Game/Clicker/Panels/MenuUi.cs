namespace MinigameClicker;

/// <summary>The menu at the bottom of the screen. Opening a panel closes all others.</summary>
public class MenuUi : Component
{
    public static MenuUi? instance;

    /// <summary>The entries at the bottom, and the rebirth button above the companions.</summary>
    [NotSerialized] public List<ClickerMenuEntry> entries;

    protected override void OnCreated()
    {
        Singleton.KeepNewest(this, ref instance);
        entries = [.. World.FindAll<ClickerMenuEntry>(includeInactive: true)];
    }

    /// <summary>Same as pressing the menu button.</summary>
    public void Open(ClickerMenu menu)
    {
        ClickerMenuEntry entry = entries.Find(entry => entry.menu == menu)!;
        Get<RadioGroup>()!.Choose(entry.Get<Button>()!);
        entry.Click();
    }

    /// <summary>Shows a badge on the entry. Returns false if its panel is open or locked.</summary>
    public bool ShowBadge(ClickerMenu menu) => entries.Find(entry => entry.menu == menu)!.ShowBadge();

    /// <summary>Closes the open panel, so that the companions below it are visible.</summary>
    public void MenuSwitchToCompanions() => Open(ClickerMenu.Companions);

    public void SwitchTo(Fader? panel)
    {
        foreach (OverlayPanel overlayPanel in World.FindAll<OverlayPanel>())
            if (overlayPanel.gameObject != panel?.gameObject)
                overlayPanel.Get<Fader>()!.Vanish();
        panel?.Appear();
    }

    /// <summary>Closes the open panel. If none is open, offers to return to the main game.</summary>
    public void GoBack()
    {
        if (World.FindFirst<OverlayPanel>() != null)
            MenuSwitchToCompanions();
        else
            Clicker.popups.OpenExitGamePopup();
    }
}

/// <summary>A panel that covers the fight or the companions until the menu is used again.</summary>
public class OverlayPanel : Component;
