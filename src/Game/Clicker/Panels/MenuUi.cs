namespace MinigameClicker;

/// <summary>The menu at the foot of the screen. Another choice closes whatever lies over the fight.</summary>
public class MenuUi : Component
{
    public static MenuUi? instance;

    /// <summary>Those at the foot, and the way to another life at the head of the companions.</summary>
    [FilledByCode] public List<RoadMenuEntry> entries;

    protected override void OnCreated()
    {
        SingleInstance.NewestWins(this, ref instance);
        entries = [.. World.FindAll<RoadMenuEntry>(includeInactive: true)];
    }

    /// <summary>As if the player had pressed it.</summary>
    public void Open(RoadMenu menu)
    {
        RoadMenuEntry entry = entries.Find(entry => entry.menu == menu)!;
        Get<Selection>()!.Choose(entry.Get<Button>()!);
        entry.Click();
    }

    /// <summary>A dot on its button. Whoever is looking at it already, or can't open it yet, needs none.</summary>
    public void ShowNews(RoadMenu menu) => entries.Find(entry => entry.menu == menu)?.ShowNews();

    /// <summary>The companions are always there, below all others.</summary>
    public void MenuSwitchToCompanions() => Open(RoadMenu.Companions);

    public void SwitchTo(Fader? panel)
    {
        foreach (Sheet sheet in World.FindAll<Sheet>())
            if (sheet.gameObject != panel?.gameObject)
                sheet.Get<Fader>()!.Vanish();
        panel?.Appear();
    }

    /// <summary>A step back. With nothing open, that's the way back to the party.</summary>
    public void GoBack()
    {
        if (World.FindFirst<Sheet>() != null)
            MenuSwitchToCompanions();
        else
            GameManager.instance!.popups.OpenExitGamePopup();
    }
}

/// <summary>Lies over the fight or over the companions until the menu is used again.</summary>
public class Sheet : Component;
