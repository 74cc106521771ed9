namespace MinigameClicker;

/// <summary>The road leads through several landscapes. Only the one around the player is there; on the way to the next it gets dark for a moment.</summary>
public class Landscapes : Component
{
    public Fader darkness, areaPanelGO;
    public Text areaNameText;

    static GameObject Around(Component place) => place.gameObject.parent!;

    public bool IsIn(Component place) => Around(place).isActive;

    public void Show(Component place)
    {
        foreach (GameObject landscape in gameObject.Children)
            landscape.SetActive(landscape == Around(place));
    }

    Routine? lifting;

    /// <param name="arrive">While it is dark.</param>
    /// <param name="whenSeen">When it gets light again.</param>
    public void Change(Action arrive, Action? whenSeen = null)
    {
        const float OutSeconds = 0.25f;
        lifting?.Stop();
        darkness.Appear(OutSeconds).Then(() =>
        {
            arrive();
            lifting = StartRoutine(LiftDarkness(whenSeen));
        });
    }

    /// <summary>Nobody fights before the landscape can be seen. The first time, that takes a while.</summary>
    IEnumerator<Wait?> LiftDarkness(Action? whenSeen)
    {
        const float InSeconds = 0.5f;
        GameTime.stoppedBy.Add(this);
        do
            yield return Wait.UnscaledSeconds(0.1f);
        while (Runtime.Current.Scenes.visible() < 1);
        GameTime.stoppedBy.Remove(this);
        darkness.Vanish(InSeconds);
        whenSeen?.Invoke();
    }

    protected override void OnDisabled() => GameTime.stoppedBy.Remove(this);

    public void ShowAreaNamePopup()
    {
        areaNameText.term = gameObject.Children.First(landscape => landscape.isActive).Get<Landscape>()!.areaName;
        areaPanelGO.Appear(1.5f).Then(() => areaPanelGO.Vanish(0.7f, after: 1.5f));
    }
}

/// <summary>The name of a landscape, beside its map.</summary>
public class Landscape : Component
{
    [TextTerm] public string areaName = "";
}
