namespace MinigameClicker;

/// <summary>A button of the menu, and what it shows. As long as it's locked it says what opens it.</summary>
public class RoadMenuEntry : Component
{
    public RoadMenu menu;
    public Fader? shows;

    /// <summary>Brings what it shows up to date.</summary>
    public Action? opens;
    [TextTerm] public string howToGetThere = "";
    public GameObject newsBadge;

    string sign, tooltip;

    static FeaturesUnlockManager Unlocks => GameManager.instance!.featuresUnlockManager;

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

    public void ShowNews() => newsBadge.SetActive(Unlocks.IsUnlocked(menu) && shows?.gameObject.isActive != true);

    public void Click()
    {
        AudioManager.Click();
        newsBadge.SetActive(false);
        opens?.Invoke();
        MenuUi.instance!.SwitchTo(shows);
    }
}
