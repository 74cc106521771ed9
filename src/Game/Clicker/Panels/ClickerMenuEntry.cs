namespace MinigameClicker;

/// <summary>A menu button and its panel. While it is locked, the tooltip says how to unlock it.</summary>
public class ClickerMenuEntry : Component
{
    public ClickerMenu menu;
    public Fader? shows;

    /// <summary>Updates the panel.</summary>
    public Action? opens;
    [TextTerm] public string howToGetThere = "";
    public GameObject newsBadge;

    string sign, tooltip;

    static FeaturesUnlockManager Unlocks => Clicker.featuresUnlockManager;

    protected override void OnFirstFrame()
    {
        (sign, tooltip) = (Get<Button>()!.sign, Get<Widget>()!.tooltip);
        Unlocks.Changed += UpdateLock;
        UpdateLock();
    }

    void UpdateLock()
    {
        bool isUnlocked = Unlocks.IsUnlocked(menu);
        (Get<Button>()!.isPressable, Get<Button>()!.sign) = (isUnlocked, isUnlocked ? sign : "Signs/locked");
        Get<Widget>()!.tooltip = isUnlocked ? tooltip : howToGetThere;
    }

    public bool ShowBadge()
    {
        newsBadge.SetActive(Unlocks.IsUnlocked(menu) && shows?.gameObject.isActive != true);
        return newsBadge.activeSelf;
    }

    public void Click()
    {
        AudioManager.Click();
        newsBadge.SetActive(false);
        opens?.Invoke();
        MenuUi.instance!.SwitchTo(shows);
    }
}
