namespace MinigameClicker;

/// <summary>The menu at the bottom of the screen. Opening a panel closes all others.</summary>
public class MenuUi : Component
{
    public static MenuUi? instance;

    /// <summary>The entries at the bottom, and the rebirth button above the companions.</summary>
    [FilledByCode] public List<RoadMenuEntry> entries;

    protected override void OnCreated()
    {
        SingleInstance.NewestWins(this, ref instance);
        entries = [.. World.FindAll<RoadMenuEntry>(includeInactive: true)];
    }

    /// <summary>Same as pressing the menu button.</summary>
    public void Open(RoadMenu menu)
    {
        RoadMenuEntry entry = entries.Find(entry => entry.menu == menu)!;
        Get<Selection>()!.Choose(entry.Get<Button>()!);
        entry.Click();
    }

    /// <summary>Shows a badge on the entry, unless its panel is open or locked.</summary>
    public void ShowNews(RoadMenu menu) => entries.Find(entry => entry.menu == menu)?.ShowNews();

    /// <summary>The companions are always there, below all panels.</summary>
    public void MenuSwitchToCompanions() => Open(RoadMenu.Companions);

    public void SwitchTo(Fader? panel)
    {
        foreach (Sheet sheet in World.FindAll<Sheet>())
            if (sheet.gameObject != panel?.gameObject)
                sheet.Get<Fader>()!.Vanish();
        panel?.Appear();
    }

    /// <summary>Closes the open panel. If none is open, offers to return to the main game.</summary>
    public void GoBack()
    {
        if (World.FindFirst<Sheet>() != null)
            MenuSwitchToCompanions();
        else
            GameManager.instance!.popups.OpenExitGamePopup();
    }
}

/// <summary>A panel that covers the fight or the companions until the menu is used again.</summary>
public class Sheet : Component;
