namespace MinigameClicker;

/// <summary>The landscapes along the road. Only the current one is active. The screen fades to black when it changes.</summary>
public class Landscapes : Component
{
    public Fader darkness, areaPanelGO;
    public Text areaNameText;

    static GameObject LandscapeOf(Component location) => location.gameObject.parent!;

    public bool IsIn(Component location) => LandscapeOf(location).isActive;

    public void Show(Component location)
    {
        foreach (GameObject landscape in gameObject.Children)
            landscape.SetActive(landscape == LandscapeOf(location));
    }

    Coroutine? fadeIn;

    /// <param name="whileBlack">Called while the screen is black.</param>
    /// <param name="whenVisible">Called when the screen becomes visible again.</param>
    public void Change(Action whileBlack, Action? whenVisible = null)
    {
        const float FadeOutSeconds = 0.25f;
        fadeIn?.Stop();
        darkness.Appear(FadeOutSeconds).Then(() =>
        {
            whileBlack();
            fadeIn = StartCoroutine(FadeIn(whenVisible));
        });
    }

    /// <summary>Stops game time until the landscape is ready to be drawn, which takes a while the first time.</summary>
    IEnumerator<Wait?> FadeIn(Action? whenVisible)
    {
        const float FadeInSeconds = 0.5f;
        GameTime.stoppedBy.Add(this);
        do
            yield return Wait.UnscaledSeconds(0.1f);
        while (Runtime.Current.Scenes.readyFraction() < 1);
        GameTime.stoppedBy.Remove(this);
        darkness.Vanish(FadeInSeconds);
        whenVisible?.Invoke();
    }

    protected override void OnDisabled() => GameTime.stoppedBy.Remove(this);

    public void ShowAreaNamePopup()
    {
        areaNameText.term = gameObject.Children.First(landscape => landscape.isActive).Get<Landscape>()!.areaName;
        areaPanelGO.Appear(1.5f).Then(() => areaPanelGO.Vanish(0.7f, after: 1.5f));
    }
}

/// <summary>Name of a landscape, on the same object as its map.</summary>
public class Landscape : Component
{
    [TextTerm] public string areaName = "";
}
