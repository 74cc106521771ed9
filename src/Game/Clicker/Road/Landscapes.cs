namespace MinigameClicker;

/// <summary>The road leads through several landscapes. Only the one around the player is there; on the way to the next it gets dark for a moment.</summary>
public class Landscapes : Component
{
    public Fader darkness, areaPanelGO;
    public Text areaNameText;

    static GameObject Around(EnemySpawnLocation place) => place.gameObject.parent!;

    public bool IsIn(EnemySpawnLocation place) => Around(place).isActive;

    public void Show(EnemySpawnLocation place)
    {
        foreach (GameObject landscape in gameObject.Children)
            landscape.SetActive(landscape == Around(place));
    }

    public void Change(Action arrive)
    {
        const float OutSeconds = 0.25f, InSeconds = 0.5f;
        darkness.Appear(OutSeconds).Then(() =>
        {
            arrive();
            ShowAreaNamePopup();
            darkness.Vanish(InSeconds, after: 0.1f);
        });
    }

    void ShowAreaNamePopup()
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
