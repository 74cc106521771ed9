namespace Pell2;

/// <summary>The screen layer of a running game. It comes with the first level and stays until the player leaves for the main menu.</summary>
public partial class GuiManager : Component
{
    public static GuiManager? instance;

    /// <summary>News at the top of the screen: a place's name, a way that opened.</summary>
    public GameObject newsGo;
    public Text newsText;

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        newsGo.SetActive(false);
    }

    // ---- News ----

    public void ShowLevelTitleV2() => ShowNews(Texts.Get("Level/" + World.sceneName));
    public void ShowTeleportActivatedPopup(string text) => ShowNews(text);

    /// <summary>Who or what the news is about stands out.</summary>
    public static string NameInNews(string name) => $"<color=#FF7F37>{Text.Escape(name)}</color>";

    public void ShowNews(string text)
    {
        const float FadeSeconds = 0.3f, StaySeconds = 2.5f;
        Fader fader = newsGo.Get<Fader>()!;
        newsText.text = text;
        fader.Appear(FadeSeconds).Then(() => fader.Vanish(FadeSeconds, after: StaySeconds));
    }

    // ---- The opening ----

    /// <summary>All that belongs to walking about.</summary>
    public GameObject hudGo;
    public Widget inGameMenuButtonsGo;

    public void IntroStart() => hudGo.SetActive(false);
    public void IntroEnd() => hudGo.SetActive(true);
}
