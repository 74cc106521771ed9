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

    /// <param name="arrive">While it is dark.</param>
    public void Change(Action arrive)
    {
        const float OutSeconds = 0.25f, InSeconds = 0.5f;
        darkness.Appear(OutSeconds).Then(() =>
        {
            arrive();
            darkness.Vanish(InSeconds, after: 0.1f);
        });
    }

    public void ShowAreaNamePopup()
    {
        areaNameText.term = gameObject.Children.First(landscape => landscape.isActive).Get<Landscape>()!.areaName;
        areaPanelGO.Appear(1.5f).Then(() => areaPanelGO.Vanish(0.7f, after: 1.5f));
    }
}

/// <summary>Goes with the map of a landscape.</summary>
public class Landscape : Component
{
    [TextTerm] public string areaName = "";
}
